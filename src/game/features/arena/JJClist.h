#pragma once

#include "game/core/common/game.h"

#include <optional>
#include <vector>

class PackageIn;

// An opponent whom the player can challenge.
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

// The player's state in the single arena. It also keeps the arena's line in the timers panel.
class JJClist : public Object {
public:
    static constexpr int DAILY_CHALLENGES = 20;
    static constexpr int COOLDOWN = 5 * 60; // seconds from one challenge to the next

    static JJClist& inst();
    void init() override { registerRefreshTime(); }

    // Reads the whole state, then opens the arena or emits ENTER_JJC.
    void initData(PackageIn& in, bool isOpenJJC);
    // Reads only the opponents, which are the last part of the state.
    void initOpponent(PackageIn& in);
    // Builds the line in the timers panel anew, or removes it when no challenge is left.
    void initCD();

    // Returns whether the player is a VIP who may end the cooldown for free.
    static bool clearsForFree();
    static JJCAward getAwardByRank(int rank);
    // Returns the entry with the best rank in the top list, of equal ranks the last; nullptr when the list is empty.
    const JJCRankInfo* getFirst() const;
    // Returns the first entry of that career in the top list, or nullptr.
    const JJCRankInfo* getNo1(int career) const;

    std::optional<std::vector<JJCInfo>> _list; // opponents, best rank first; none before the state has come
    int _selfRank = 0;                         // 0 without a rank
    int _isChallengeNum = 0;                   // challenges used today
    int _restChallengeNum = 0;                 // challenges left today
    int64_t _lastChallengeTime = 0;            // server seconds
    std::vector<JJCRankInfo> _rankingArr;      // the top list
    int buytimes = 0;                          // challenges bought today
    int _coldTime = 0;                         // seconds of cooldown left when the state came
    int _honorReward = 0;                      // what the player's rank earns
    int _souhunReward = 0;

private:
    void registerRefreshTime();
    void beginDay();
};
