#pragma once

#include "game/core/common/game.h"
#include "game/core/common/texts.h"

#include <map>
#include <vector>

// Data of the camp battlefield. Its module creates and fills all of these objects; the core only reads them.

struct BfCampInfo {
    enum : int { NONE_CAMP = 0, LEFT_CAMP = 1, RIGHT_CAMP = 2 };

    uint32_t playersNum = 0;
    int points = 0;
    Ref<List> reviveArea;
};

struct BfPlayerInfo {
    int64_t userId = 0;
    std::string nick;
    std::string platform;
    std::string site;
    int point = 0;
    int killNum = 0;
    int reputation = 0;
    int honor = 0;
    int camp = BfCampInfo::NONE_CAMP;
};

struct BfNpcInfo {
    enum : int { DEFENSE_TYPE = 1, RESOURCE_TYPE = 2 };
    static constexpr std::string_view RESOURCE_TITLE_ICON = "185201";

    int id = 0; // the NPC's id in the scene
    int monterTemplateId = 0;
    int type = 0;
    int camp = BfCampInfo::NONE_CAMP;
};

class BfSceneInfo : public Object {
public:
    BfPlayerInfo* getPlayer(const std::string& platform, int64_t userId);
    // Replaces the player with the same operator and id.
    void addPlayer(const BfPlayerInfo& info) { players_[{info.userId, info.platform}] = info; }
    void removePlayer(const std::string& platform, int64_t userId) { players_.erase({userId, platform}); }
    void clearPlayerList() { players_.clear(); }

    int bfMapId = 0;
    int bfLevel = 0;
    int bfStartTime = 0;
    int bfEndTime = 0;
    BfCampInfo leftCampInfo;
    BfCampInfo rightCampInfo;
    int selfPoint = 0;
    int selfReputation = 0;
    int selfHonor = 0;
    std::map<int, BfNpcInfo> npcList; // keyed by BfNpcInfo::id

private:
    std::map<PlayerKey, BfPlayerInfo> players_;
};

struct BfRankItemInfo {
    int64_t id = 0;
    std::string name;
    std::string site;
    std::string platform;
    int point = 0;
    int killNum = 0;
    int reputation = 0;
    int honor = 0;
    int camp = BfCampInfo::NONE_CAMP;
};

struct BfRankInfo {
    // Sorts `items` in place by kills, then honour, then reputation, the highest first.
    std::vector<BfRankItemInfo>& sort();

    std::vector<BfRankItemInfo> items;
};

// The battlefield that the player has entered.
class BattleFieldInfo : public Object {
public:
    // Players and NPCs that the scene doesn't know count as one camp of their own.
    bool isSameCamp(const std::string& platform1, int64_t userId1, const std::string& platform2, int64_t userId2) const;
    bool isNpcSameCamp(int npcId, const std::string& platform, int64_t userId) const;
    // These return the name and the points of the player's camp, or "" and 0 when the player has none.
    std::string getCampName(const std::string& platform, int64_t userId) const;
    int getCampPoints(const std::string& platform, int64_t userId) const;

    int bfType = 0;
    bool isMixPlatform = false; // players of several operators meet in it
    BfRankInfo rankInfo;
    Ref<BfSceneInfo> sceneInfo;
};
