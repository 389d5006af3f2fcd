#pragma once

#include "game/core/common/game.h"

#include <optional>
#include <vector>

class PackageIn;

// An opponent on offer.
struct JJCInfo {
    int64_t id = 0;
    std::string name;
    int lv = 0;
    int ranking = 0;
    int teamFight = 0; // fighting power
    int career = 0;
    int64_t cloth = 0;
    int64_t weapon = 0;
    int64_t wing = 0;
    bool sex = false; // true is male
    int fashionCloth = 0;
    int fashionWeapon = 0;
};

// An entry of the top list.
struct JJCRankInfo {
    int64_t id = 0;
    std::string name;
    int career = 0;
    int ranking = 0;
};

// What a rank earns.
struct JJCAward {
    bool operator==(const JJCAward&) const = default;

    int honour = 0;
    int beastSouls = 0;
};

// The player's state in the single arena, and its line in the timers panel.
class JJClist : public Object {
public:
    static constexpr int DAILY_CHALLENGES = 20;
    static constexpr int COOLDOWN = 5 * 60; // seconds after a challenge

    static JJClist& inst();
    void init() override { registerRefreshTime(); }

    // Reads the state. Then it opens the arena, or only announces it.
    void initData(PackageIn& in, bool isOpenJJC);
    // Its last part alone: the opponents.
    void initOpponent(PackageIn& in);
    // Builds the line anew, or takes it away with the last challenge.
    void initCD();

    // The player is a VIP with the privilege of not waiting.
    static bool clearsForFree();
    static JJCAward getAwardByRank(int rank);
    // The best of the top list; of equal ranks the later.
    const JJCRankInfo* getFirst() const;
    // The first of that career in the top list.
    const JJCRankInfo* getNo1(int career) const;

    std::optional<std::vector<JJCInfo>> _list; // the opponents, best first; none before the first state
    int _selfRank = 0;                         // 0 is not ranked
    int _isChallengeNum = 0;                   // challenges used today
    int _restChallengeNum = 0;                 // and left
    int64_t _lastChallengeTime = 0;            // server seconds
    std::vector<JJCRankInfo> _rankingArr;      // the top list
    int buytimes = 0;                          // challenges bought today
    int _coldTime = 0;                         // seconds of cooldown that were left when the state came
    int _honorReward = 0;                      // what the own rank earns
    int _souhunReward = 0;

private:
    void registerRefreshTime();
    void beginDay();
};
