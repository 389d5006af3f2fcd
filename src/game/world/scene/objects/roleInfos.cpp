/*
 * Holds the data behind players and NPCs on the map. A player's answers come from the player's
 * record, and for some activities from that activity's own model, looked up at each question so
 * that they follow its present state. An NPC's answers come from its table row, and its quest mark
 * is worked out from the task lists. Changes are announced as events, which the display can
 * follow.
 */
#include "game/world/scene/objects/roleInfos.h"

#include "game/core/app/GlobalData.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/modules.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/battlefield/BattleFieldInfo.h"
#include "game/features/guild/crossServer/GuildBattleModel.h"
#include "game/features/guild/war/ClubBattleInfo.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/NpcTemplateList.h"
#include "game/world/scene/objects/walking.h"
#include "runtime/base/lists.h"

// --- Players ---

BaseScenePlayerInfo::BaseScenePlayerInfo(Ref<FigurePlayerInfo> record, Ref<CharacterWalkActionII> walkAction)
    : BaseRoleInfo(std::move(walkAction)), info(std::move(record))
{
    // Copied once, when the object is made. getName() reads the record's own field instead.
    if (info) platform = info->platform;
}

BaseScenePlayerInfo::~BaseScenePlayerInfo() = default;

std::string BaseScenePlayerInfo::getName() const
{
    if (!info) return {};
    // On the gods' battlefield the module's flag alone decides about the tag. Elsewhere the
    // battlefield's info does, and it may be absent.
    const bool amongGods = MapTemplateList::isInGodsBFMap(game().currentMapId());
    const auto& field = game().battleFieldInfo;
    const bool mixedPlatforms = amongGods ? moduleData(ModuleType::GODS_BATTLE_FIELD, "isMixPlatform").truth()
                                          : MapTemplateList::isInBattleFieldMap() && field && field->isMixPlatform;
    // A server id of 0 means that no server is known, so it gets no tag on this ground.
    const bool mixedServers = !amongGods && getServerId() != 0 && MapTemplateList::isInCSMap();
    if (!mixedPlatforms && !mixedServers) return info->nick;
    // With platform "ab", server 7 and the name "Tom" this gives "[ab-7", the word for server,
    // then "]Tom". Where only servers are mixed, "ab-" is left out.
    return "[" + (mixedPlatforms ? info->platform + "-" : "") + std::to_string(getServerId())
           + LanguageManager::getWord("qorv.common.serverShort") + "]" + info->nick;
}

void BaseScenePlayerInfo::doUpgrade(int level, double totalHP, int maxPhysical, double currentHP, int currentPhysical)
{
    if (info) info->setLevel(level);
    // The totals are set first, because they limit the current values.
    setTotalHp(totalHP);
    setMaxPhysical(maxPhysical);
    setCurrentHp(currentHP);
    setCurrentPhysical(currentPhysical);
    // The event comes last, so that listeners find the level and all four values up to date.
    emit(BaseRoleInfoUpdateEvent::UPGRADE);
}

bool BaseScenePlayerInfo::updateSpecMoveState(int value)
{
    // A change from 2 to 0 announces itself and returns true. From 0 to 2 it is announced too but
    // returns false, and from 0 to 0 nothing happens.
    if (!changed(specMoveState_, value)) return false;
    emit(BaseRoleInfoUpdateEvent::SPEC_MOVE_STATE_UPDATE);
    return value == 0;
}

void BaseScenePlayerInfo::setSit(int value)
{
    // The state lives in the record alone. Nothing is kept or announced here.
    if (info) info->setSit(value);
}

int BaseScenePlayerInfo::getServerId() const
{
    return info ? info->serverId() : 0;
}

int BaseScenePlayerInfo::getLevel() const
{
    return info ? info->level() : 0;
}

int64_t BaseScenePlayerInfo::getObjId() const
{
    return info ? info->userId : 0;
}

int BaseScenePlayerInfo::getCareer() const
{
    return info ? info->career : 0;
}

bool BaseScenePlayerInfo::getSex() const
{
    return info && info->sex();
}

int BaseScenePlayerInfo::isSit() const
{
    return info ? info->isSit() : 0;
}

bool BaseScenePlayerInfo::isMount() const
{
    return info && info->getMounts();
}

bool BaseScenePlayerInfo::isWing() const
{
    return info && info->isWing();
}

int BaseScenePlayerInfo::quality() const
{
    return info ? info->transportInfo.quality : 0;
}

bool BaseScenePlayerInfo::isRobbed() const
{
    return info && info->transportInfo.isRobbed;
}

bool BaseScenePlayerInfo::isFighting() const
{
    return info && info->transportInfo.isFighting;
}

bool BaseScenePlayerInfo::isBfTransporting() const
{
    return info && info->battlefieldInfo.isBfTransporting;
}

bool BaseScenePlayerInfo::isBfDead() const
{
    return info && info->battlefieldInfo.isBfDead;
}

bool BaseScenePlayerInfo::isBfFighting() const
{
    return info && info->battlefieldInfo.isBfFighting;
}

bool BaseScenePlayerInfo::isDLFighting() const
{
    return info && info->dreamLakeInfo.isInBattle;
}

bool BaseScenePlayerInfo::isDLTransport() const
{
    return info && info->dreamLakeInfo.isTransporting;
}

bool BaseScenePlayerInfo::isWBDead() const
{
    return info && info->worldBossInfo.isWBDead;
}

bool BaseScenePlayerInfo::isWBFighting() const
{
    return info && info->worldBossInfo.isWBFighting;
}

int BaseScenePlayerInfo::allStrengthLv() const
{
    return info ? info->strengthLevel : 0;
}

int BaseScenePlayerInfo::allGodcastLv() const
{
    return info ? info->godcastLevel : 0;
}

bool BaseScenePlayerInfo::isTransForm() const
{
    // Without a record this is false as well, so false alone doesn't prove that the player is
    // transformed.
    return info && info->transformId() == 0;
}

bool BaseScenePlayerInfo::isClubBattleDead() const
{
    // A player who isn't in the battle's list gives nullptr, and so counts as not dead.
    const auto* player = info ? game().clubBattleInfo->playersList.getPlayer(info->userId) : nullptr;
    return player && player->isDead();
}

bool BaseScenePlayerInfo::isClubBattleFighting() const
{
    // As above, a player who isn't listed counts as not fighting.
    const auto* player = info ? game().clubBattleInfo->playersList.getPlayer(info->userId) : nullptr;
    return player && player->isFighting();
}

bool BaseScenePlayerInfo::isGuildBattleFighting() const
{
    return info && game().guildBattleModel->playerInBattle(info->userId);
}

// --- NPCs ---

NpcRoleInfo::NpcRoleInfo(Ref<NpcTemplateInfo> row) : npcTemplate(std::move(row)) {}
NpcRoleInfo::~NpcRoleInfo() = default;

Point NpcRoleInfo::scenePos() const
{
    // The row is read without a test, here and in the methods below, so an NPC must be made with
    // one.
    return npcTemplate->scenePos();
}

int NpcRoleInfo::getScene() const
{
    return npcTemplate->sceneId;
}

int64_t NpcRoleInfo::getObjId() const
{
    return npcTemplate->templateId;
}

std::string NpcRoleInfo::getName() const
{
    return npcTemplate->name;
}

void NpcRoleInfo::setTaskState(int mark)
{
    // Only a different mark is announced, so the checks below may run often without disturbing
    // listeners.
    if (changed(taskState_, mark)) emit(UPDTAE_STATE);
}

void NpcRoleInfo::checkNotSubmitTask()
{
    // One finished quest is enough for CAN_SUBMIT, however many are unfinished. With neither kind
    // the mark is NO_TASK, and the quests on offer aren't looked at; for these
    // checkCanAcceptTask() is called directly. With unfinished ones only, that method sets the
    // mark first, and UNDER_WAY replaces it when nothing is on offer.
    const auto [finished, unfinished] = game().taskInfo->getTaskNotSubmitByNpcId(npcTemplate->templateId);
    if (!finished.empty())
        setTaskState(CAN_SUBMIT);
    else if (unfinished.empty())
        setTaskState(NO_TASK);
    else if (!checkCanAcceptTask())
        setTaskState(UNDER_WAY);
}

bool NpcRoleInfo::checkCanAcceptTask()
{
    // The highest mark wins, which relies on CAN_ACCEPT_MAINLINE (4) being above CAN_ACCEPT (2). A
    // side quest followed by a main one gives 0, 2, 4, and the other order 0, 4, 4. An empty list
    // leaves NO_TASK, which also clears an earlier mark.
    int mark = NO_TASK;
    for (const auto& quest : game().taskInfo->getCanAcceptTaskByNpcId(npcTemplate->templateId))
        mark = std::max<int>(mark, quest->type == TaskType::MAINLINE ? CAN_ACCEPT_MAINLINE : CAN_ACCEPT);
    setTaskState(mark);
    return mark != NO_TASK;
}
