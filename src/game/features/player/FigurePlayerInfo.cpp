/*
 * Keeps the state from which a player is drawn and labelled, and emits an event when it is
 * updated. The look is the intricate part: `style_` is what the figure shows, and `styleNormal_`
 * keeps the player's own look while another shape is shown. setTransformId() only prepares a
 * change of shape; the next updateStyle() carries it out. Most other updates store their values
 * first and then emit, so that listeners read the new state. The functions at the end give the
 * figure its picture sizes, layers and resting poses.
 */
#include "game/features/player/FigurePlayerInfo.h"

#include "game/core/service/LanguageManager.h"
#include "game/features/guild/ClubConst.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mount/FashionTemplateList.h"
#include "game/features/player/PlayerTables.h"
#include "game/world/figure/CharacterEvent.h"
#include "game/world/figure/actionSets.h"
#include "runtime/base/lists.h"

std::string careerName(int career)
{
    return LanguageManager::getWord(career == 1   ? "qorv.common.shangWu"
                                    : career == 2 ? "qorv.common.xiaoYao"
                                                  : "qorv.common.liuXing");
}

std::string levelText(int level)
{
    return LanguageManager::getWord("tarne.club.common_level", level);
}

std::string FigurePlayerInfo::careerName() const
{
    // Without the `::` the name would mean this member, which takes no argument.
    return ::careerName(career);
}

void FigurePlayerInfo::updateBaseInfo(bool male, int newCareer, std::string newNick)
{
    // Worked out before anything is stored, as it compares with the old values.
    const bool otherFigure = male != sex() || newCareer != career;
    // The nick is tested first because changed() also stores it. With the operands swapped, a new
    // career or sex would skip that call and the new nick would be lost.
    if (!changed(nick, std::move(newNick)) && !otherFigure) return;
    // A listener of the first event may drop the last reference to this player. Holding one keeps
    // the object alive for the second event.
    const Ref<FigurePlayerInfo> held(this);
    if (otherFigure) {
        // Set before setSex(), which is virtual, so that an override already finds the new career.
        career = newCareer;
        setSex(male);
        emit(CharacterEvent::CHARACTER_UPDATE);
    }
    emit(PlayerInfoUpdateEvent::PLAYER_BASE_INFO_UDPATE);
}

// --- Guild ---

bool FigurePlayerInfo::isClubMaster(bool isMain) const
{
    return ClubConst::isMaster(clubPosition, isMain);
}

bool FigurePlayerInfo::hasMemberManageRight() const
{
    return ClubConst::hasMemberManageRight(clubPosition);
}

// Leaving a guild takes this path too: cleanClubInfo() passes zeros and an empty name, so
// listeners get the same event and hasJoinClub() turns false.
void FigurePlayerInfo::updateClubInfo(int64_t id, std::string name, int level, int position)
{
    clubId = id;
    clubName = std::move(name);
    clubLevel = level;
    clubPosition = position;
    emit(PlayerInfoUpdateEvent::UPDATE_BASE_CLUB_INFO);
}

void FigurePlayerInfo::updateClubEnemyList(std::vector<int> guildIds)
{
    clubEnemyList = std::move(guildIds);
    emit(TitleNameEvents::TITLE_NAME_UPDATE);
}

bool FigurePlayerInfo::isClubEnemy(int64_t guildId) const
{
    return holds(clubEnemyList, guildId);
}

// --- Look ---

void FigurePlayerInfo::updateStyle(int cloth, int weapon, int mounts, int wing, int fashionCloth, int fashionWeapon)
{
    std::vector<int> look{cloth, weapon, mounts, wing, fashionCloth, fashionWeapon};
    // Compares the ids as they were sent, before a missing weapon is filled in below.
    if (hasLook_ && !forceUpdateNext && look == style_) return;
    // A weapon of 0 or −1 becomes 400001, so the stored look has a weapon in either branch.
    if (weapon <= 0) look[weaponSlot] = defaultWeaponId;

    // Decides where the look goes. With transform id 0 it is shown directly; otherwise it is only
    // kept for styleNormal().
    showsOwnLook_ = transformId_ == 0;
    if (showsOwnLook_) {
        style_ = std::move(look);
    } else {
        // In another shape the cloth that the server sends isn't the player's own.
        look[clothSlot] = styleNormal_[clothSlot];
        styleNormal_ = std::move(look);
        // With avatar 9 the figure shows {9, 0, 0, 0, 0, 0}, so getMounts() and isWing() are false
        // during the transformation, whatever the player's own look holds.
        style_ = {transformAvatar, 0, 0, 0, 0, 0};
    }
    hasLook_ = true;
    forceUpdateNext = false;
    emit(CharacterEvent::CHARACTER_UPDATE);
}

void FigurePlayerInfo::updateSlot(Slot slot, int id)
{
    // While another shape is shown, the id goes into the saved look without an event, since the
    // visible figure stays the same.
    if (transformId_ != 0)
        styleNormal_[slot] = id;
    else if (changed(style_[slot], id))
        emit(CharacterEvent::CHARACTER_UPDATE);
}

void FigurePlayerInfo::setTransformId(int id)
{
    if (!changed(transformId_, id)) return;
    // Saves the own look only on the way out of it. From shape 5 to shape 7 the flag is already
    // false and nothing is copied; `style_` then holds the avatar, which would overwrite the saved
    // look.
    if (std::exchange(showsOwnLook_, false)) styleNormal_ = style_;
    // Makes the next updateStyle() go through even if its ids equal those in `style_`; otherwise
    // the new shape might not be shown.
    forceUpdateNext = true;
    transformAvatar = TransformStyleTemplate::getAvatarId(id);
    emit(PlayerInfoUpdateEvent::TRANSFORM_UPDATE);
}

void FigurePlayerInfo::setSaintPetId(int id)
{
    if (changed(saintPetId_, id)) emit(PlayerInfoUpdateEvent::SAINT_PET_CHANGE);
}

void FigurePlayerInfo::updateTitle(std::vector<int> titleIds)
{
    titleArr = std::move(titleIds);
    emit(PlayerInfoUpdateEvent::TITLE_UPDATE);
}

void FigurePlayerInfo::updateStrengthLevel(int level)
{
    if (changed(strengthLevel, level)) emit(PlayerInfoUpdateEvent::UPDATE_STRENGTH);
}

void FigurePlayerInfo::updateGodcast(int level)
{
    if (changed(godcastLevel, level)) emit(PlayerInfoUpdateEvent::UPDATE_GODCAST);
}

// --- Pose ---

void FigurePlayerInfo::updateDirection(int direction)
{
    if (direction != -1 && changed(dir, direction)) emit(CharacterEvent::DIR_UPDATE);
}

void FigurePlayerInfo::setSit(int state)
{
    if (!changed(sit_, state)) return;
    // Keeps the player alive between the two events, as in updateBaseInfo().
    const Ref<FigurePlayerInfo> held(this);
    emit(PlayerInfoUpdateEvent::UPDATE_SIT_STATE);
    emit(CharacterEvent::CHARACTER_UPDATE);
}

void FigurePlayerInfo::setSpaPlayState(int state)
{
    if (changed(spaPlayState, state)) emit(SpaSceneEvent::PLAY_STATE_CHANGE);
}

// --- States in other features ---

void FigurePlayerInfo::updateTransport(int quality, bool isRobbed, bool isFighting)
{
    // Sets fields one by one, so anything else in transportInfo would stay. The updates below
    // assign a whole new value, in which fields that aren't named go back to their defaults.
    transportInfo.quality = quality;
    transportInfo.isRobbed = isRobbed;
    transportInfo.isFighting = isFighting;
    emit(TransportEvents::TRANSPORT_UPDATE);
}

void FigurePlayerInfo::updateBattleField(bool isBfTransporting, bool isBfDead, bool isBfFighting)
{
    battlefieldInfo = {.isBfTransporting = isBfTransporting, .isBfDead = isBfDead, .isBfFighting = isBfFighting};
    emit(BattleFieldEvents::BATTLE_FIELD_UPDATE);
}

void FigurePlayerInfo::updateWorldBoss(bool isWBDead, bool isWBFighting)
{
    worldBossInfo = {.isWBDead = isWBDead, .isWBFighting = isWBFighting};
    emit(WorldBossEvent::WORLDBOSS_UPDATE);
}

void FigurePlayerInfo::updateDreamLake(bool isTransporting, bool isInBattle)
{
    if (dreamLakeInfo.isTransporting == isTransporting && dreamLakeInfo.isInBattle == isInBattle) return;
    dreamLakeInfo = {.isTransporting = isTransporting, .isInBattle = isInBattle};
    emit(DreamLakeEvents::DREAM_LAKE_UPDATE);
}

void FigurePlayerInfo::updateVipInfo(int type, bool isVip, int vipTime)
{
    // Emits even when nothing differs, so listeners must cope with repeated events.
    vipPlayerInfo = {.type = type, .isVip = isVip, .vipTime = vipTime};
    emit(VipCommonEvent::VIPSTATECHANGE);
}

void FigurePlayerInfo::updateMarryInfo(int state, int64_t spouseId, std::string spouseNick)
{
    marryPlayerInfo = {.marryState = state, .marryId = spouseId, .marryNickName = std::move(spouseNick)};
    emit(MarryCommonEvent::MARRY_STATE_CHANGE);
}

// --- For the figure ---

int FigurePlayerInfo::getPicWidth(std::string_view layerType) const
{
    return layerType == "sceneMount" ? mountPicWidth : defaultPicWidth;
}

int FigurePlayerInfo::getPicHeight(std::string_view layerType) const
{
    return layerType == "sceneMount" ? mountPicHeight : defaultPicHeight;
}

const ILayerInfo* FigurePlayerInfo::getLayerInfoById(int id) const
{
    return ItemTemplateList::getTemplate(id);
}

const ILayerInfo* FigurePlayerInfo::getFashionInfo(int id) const
{
    const auto* fashion = FashionTemplateList::getInfoById(id);
    // The null test comes first, as an unknown id may give no fashion. The sex is compared in the
    // form of getSex(), 1 for male and 2 for female, not as the bool of sex().
    return fashion && fashion->isMatchCareer(career) && fashion->isMatchSex(getSex()) ? fashion : nullptr;
}

Ref<CharacterActionInfo> FigurePlayerInfo::getDefaultAction(std::string_view layerType, int) const
{
    // The layer type alone picks the pose; the scene type is ignored here, unlike in
    // PartnerTemplateInfo. An unknown layer type ends in nullptr, so a new layer needs its own
    // line.
    if (layerType == "scenePlayer") return SceneCharacterActions::stand();
    if (layerType == "sceneMount") return SceneMountsActionInfo::stand();
    if (layerType == "sceneSit") return SceneSitActions::sit();
    if (layerType == "spa") return SceneSpaActions::STAND;
    if (layerType == "swim") return SceneSwimActions::STAND;
    if (layerType == "battleScenePlayer" || layerType == "battleSceneMonster")
        return SceneCharacterActions::battleStand();
    if (layerType == "showPlayer") return SceneCharacterActions::showPlayerStand();
    if (layerType == "marryPlayer") return SceneMarryWeddingActions::stand();
    return nullptr;
}
