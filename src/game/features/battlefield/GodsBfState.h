#pragma once

#include "game/core/common/game.h"
#include "game/core/common/texts.h"

#include <limits>
#include <map>

// What the module of the gods' battlefield and the scene share while the player is there: game().godsBfState.
class GodsBfState : public Object {
public:
    static constexpr int noCamp = std::numeric_limits<int>::min();

    int getSelfGodsStatu() const { return selfGodsStatu_; }
    // Announced on the scene's channel, also when it is the same.
    void setSelfGodsStatu(int statu);

    // Announced likewise.
    void addGodsBfCampInfo(const std::string& platform, int64_t playerId, int campType);
    void removeGodsBfCampInfo(const std::string& platform, int64_t playerId) { camps_.erase({playerId, platform}); }
    const std::map<PlayerKey, int>& godsBfCampInfo() const { return camps_; }
    // `noCamp` for an unknown player.
    int getGodsBfCampType(const std::string& platform, int64_t playerId) const;
    // Whether that player is on the own side.
    bool getGodsBfIsSameCamp(const std::string& platform, int64_t playerId) const
    {
        return getGodsBfCampType(platform, playerId) == myCampType;
    }
    // The own one too.
    void clearGodsCampInfo();

    int myCampType = -1;  // −1 in none
    int godsBlessNum = 0; // percent
    Ref<List> godsBfRank3 = list();

private:
    int selfGodsStatu_ = -1;
    std::map<PlayerKey, int> camps_;
};

// The settlement of a battle of the gods.
struct GodsBFresultInfo : Object {
    static constexpr int LOW_TOKEN = 465201; // item templates
    static constexpr int HIGH_TOKEN = 465202;

    int winCamp = 0;
    int leftCampPointNum = 0;
    int rightCampPointNum = 0;
    // The player's own.
    int rankNum = 0;
    int myCamp = 0;
    int pointNum = 0;
    int killNum = 0;
    int lowLevTokenNum = 0;
    int hightLevTokenNum = 0;
    int honourNum = 0;
};
