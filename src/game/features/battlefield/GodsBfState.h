#pragma once

#include "game/core/common/game.h"
#include "game/core/common/texts.h"

#include <limits>
#include <map>

// What the module of the gods' battlefield shares with the scene while the player is there. Found at
// game().godsBfState.
class GodsBfState : public Object {
public:
    static constexpr int noCamp = std::numeric_limits<int>::min();

    int getSelfGodsStatu() const { return selfGodsStatu_; }
    // Emits CHANGE_GODS_SELF_STATU on bus::scene(), even when the status stays the same.
    void setSelfGodsStatu(int statu);

    // Adds a player or changes the player's camp. Emits CHANGE_GODS_CAMP_INFO on bus::scene(), even when the camp stays
    // the same.
    void addGodsBfCampInfo(const std::string& platform, int64_t playerId, int campType);
    void removeGodsBfCampInfo(const std::string& platform, int64_t playerId) { camps_.erase({playerId, platform}); }
    const std::map<PlayerKey, int>& godsBfCampInfo() const { return camps_; }
    // Returns `noCamp` for an unknown player.
    int getGodsBfCampType(const std::string& platform, int64_t playerId) const;
    // Returns whether that player is in the own camp.
    bool getGodsBfIsSameCamp(const std::string& platform, int64_t playerId) const
    {
        return getGodsBfCampType(platform, playerId) == myCampType;
    }
    // Forgets the camps of all players, and the own camp.
    void clearGodsCampInfo();

    int myCampType = -1;  // −1 without a camp
    int godsBlessNum = 0; // percent
    Ref<List> godsBfRank3 = list();

private:
    int selfGodsStatu_ = -1;
    std::map<PlayerKey, int> camps_;
};

struct GodsBFresultInfo : Object {
    static constexpr int LOW_TOKEN = 465201; // item templates
    static constexpr int HIGH_TOKEN = 465202;

    int winCamp = 0;
    int leftCampPointNum = 0;
    int rightCampPointNum = 0;
    // These belong to the player.
    int rankNum = 0;
    int myCamp = 0;
    int pointNum = 0;
    int killNum = 0;
    int lowLevTokenNum = 0;
    int hightLevTokenNum = 0;
    int honourNum = 0;
};
