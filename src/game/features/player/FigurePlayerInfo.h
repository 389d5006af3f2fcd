#pragma once

#include "game/features/battlefield/BfBasePlayerInfo.h"
#include "game/features/battlefield/DreamLakePlayerInfo.h"
#include "game/features/boss/WorldBossPlayerInfo.h"
#include "game/features/marriage/MarryPlayerInfo.h"
#include "game/features/player/BasePlayerInfo.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/player/TransportInfo.h"
#include "game/features/vip/VipPlayerInfo.h"

// All that is needed to draw and label a player. Writing a member emits no event; the setters and updates do.
class FigurePlayerInfo : public BasePlayerInfo, public ICharacterInfo {
public:
    // The indexes of the ids in style(). An id of 0 or −1 leaves its place empty, but a cloth of 0 shows as the default
    // cloth.
    enum Slot : size_t { clothSlot, weaponSlot, mountSlot, wingSlot, fashionClothSlot, fashionWeaponSlot, styleLength };
    enum : int { noSit = 0, sit = 1, doubleSit = 2 };
    static constexpr int titleLength = 4;
    static constexpr int defaultCloseId = 400000; // cloth of a player who wears none
    static constexpr int defaultWeaponId = 400001;
    static constexpr int defaultPicWidth = 500;
    static constexpr int defaultPicHeight = 500;
    static constexpr int mountPicWidth = 800;
    static constexpr int mountPicHeight = 800;

    int career = 0;
    int partnerTemplateId = 0;
    int isSweep = 0;
    int isTeam = 0;

    // Emits events only for a change.
    void updateBaseInfo(bool male, int newCareer, std::string newNick);
    std::string careerName() const;

    // --- Guild ---
    int64_t clubId = 0;
    std::string clubName;
    int clubLevel = 0;
    int clubPosition = 0;           // ClubConst
    std::vector<int> clubEnemyList; // guilds at war with the player's

    bool hasJoinClub() const { return clubId > 0; }
    // Tells whether the player is the guild's master. Without `isMain` the vice master counts too.
    bool isClubMaster(bool isMain = false) const;
    bool canInviteJoinClub() const { return isClubMaster(); }
    bool hasMemberManageRight() const;
    void updateClubInfo(int64_t id, std::string name, int level, int position);
    void cleanClubInfo() { updateClubInfo(0, {}, 0, 0); }
    void updateClubEnemyList(std::vector<int> guildIds);
    void clearClubEnemyList() { updateClubEnemyList({}); }
    bool isClubEnemy(int64_t guildId) const;

    // --- Look ---
    // Returns the ids that the figure shows, by Slot. In another shape these are `transformAvatar` and five zeros.
    const std::vector<int>& style() const override { return style_; }
    // Returns the player's own look, even while the figure shows another shape.
    const std::vector<int>& styleNormal() const { return showsOwnLook_ ? style_ : styleNormal_; }
    void updateStyle(int cloth, int weapon, int mounts, int wing, int fashionCloth, int fashionWeapon);
    void updateCloth(int cloth) { updateSlot(clothSlot, cloth); }
    void updateMount(int mountId) { updateSlot(mountSlot, mountId); }
    bool getMounts() const override { return style_[mountSlot] > 0; }
    bool isWing() const { return style_[wingSlot] > 0; }

    // Returns 0 for the player's own shape. After setTransformId() the look changes with the next updateStyle().
    int transformId() const { return transformId_; }
    void setTransformId(int id);
    int transformAvatar = 0;
    bool forceUpdateNext = false; // the next updateStyle() counts as a change

    int saintPetId() const { return saintPetId_; }
    void setSaintPetId(int id);

    std::vector<int> titleArr; // ids of the titles over the figure
    void updateTitle(std::vector<int> titleIds);

    // Levels that the whole equipment has reached. They bring the auras.
    int strengthLevel = 0;
    int godcastLevel = 0;
    void updateStrengthLevel(int level);
    void updateGodcast(int level);

    // --- Pose ---
    int dir = -1; // DirectType; −1 while unknown
    // Does nothing for −1.
    void updateDirection(int direction);
    int isSit() const { return sit_; }
    void setSit(int state);
    int spaPlayState = 0;
    void setSpaPlayState(int state);

    // --- States in other features. Each update emits an event, but updateDreamLake() only after a change. ---
    TransportInfo transportInfo;
    BfBasePlayerInfo battlefieldInfo;
    WorldBossPlayerInfo worldBossInfo;
    DreamLakePlayerInfo dreamLakeInfo;
    VipPlayerInfo vipPlayerInfo;
    MarryPlayerInfo marryPlayerInfo;

    void updateTransport(int quality, bool isRobbed, bool isFighting);
    void updateBattleField(bool isBfTransporting, bool isBfDead, bool isBfFighting);
    void updateWorldBoss(bool isWBDead, bool isWBFighting);
    void updateDreamLake(bool isTransporting, bool isInBattle);
    virtual void updateVipInfo(int type, bool isVip, int vipTime);
    void updateMarryInfo(int state, int64_t spouseId, std::string spouseNick);

    // --- For the figure ---
    int64_t characterId() const override { return userId; }
    int getSex() const override { return sex() ? 1 : 2; }
    int getCareer() const override { return career; }
    int getPicWidth(std::string_view layerType) const override;
    int getPicHeight(std::string_view layerType) const override;
    const ILayerInfo* getLayerInfoById(int id) const override;
    const ILayerInfo* getDefaultLayer(int) const override { return getLayerInfoById(defaultCloseId); }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;
    // Returns nullptr for a look that doesn't fit the player's career and sex.
    const ILayerInfo* getFashionInfo(int id) const;

private:
    void updateSlot(Slot slot, int id);

    std::vector<int> style_ = std::vector<int>(styleLength);
    std::vector<int> styleNormal_ = std::vector<int>(styleLength);
    bool hasLook_ = false;      // set by the first updateStyle(): six zeros are a look too
    bool showsOwnLook_ = false; // styleNormal() is `style_`, not `styleNormal_`
    int transformId_ = 0;
    int saintPetId_ = 0;
    int sit_ = noSit;
};

// Returns the name of the career. Any number but 1 and 2 gives the third one.
std::string careerName(int career);
// Returns the level within a sentence, as lists of players show it.
std::string levelText(int level);
