#pragma once

#include "game/core/common/game.h"

// The rows of the leaderboards. Values that a ranking's reply doesn't contain stay 0 or empty.

struct BaseRankData : Object {
    int rank = 0; // from 1
};

// A row about a player.
struct BaseSelfRankData : BaseRankData {
    int64_t userID = 0;
    std::string nick;
    int sex = 0; // 1 male, 2 female
    int career = 0;
    std::string clubName;
    int level = 0;
    int vipType = 0;

    std::string careerName() const;
    std::string levelStr() const;
};

// --- Players ---

struct SelfFightingRankData : BaseSelfRankData {
    int fighting = 0;
};

struct SelfLevelRankData : BaseSelfRankData {};

struct SelfReputationRankData : BaseSelfRankData {
    int reputation = 0;
};

struct SelfHonorRankData : BaseSelfRankData {
    int honor = 0;
};

struct SpriteRankData : BaseSelfRankData {
    int spriteValue = 0; // power or level
};

// A row about a player's immortal weapon.
struct SelfSBFightingRankData : BaseSelfRankData {
    int fighting = 0;
};

struct TitlePowerRankData : BaseSelfRankData {
    double titlePower = 0;
};

// --- Instances ---

// A row of the challenge tower, or of the saint beasts' tower.
struct TowerRankData : BaseSelfRankData {
    int floor = 0;
};

struct EightImmortalRankData : BaseSelfRankData {
    int layer = 0;
    int floor = 0;
};

// A row of the demon hunt.
struct FumoRankData : BaseSelfRankData {
    int floor = 0;
};

// A row of the trial for teams. No message of the core fills it.
struct MultTestRankData : BaseRankData {
    std::string leaderNick;
    std::vector<std::string> memberNicks;
    int floor = 0;
};

struct SkyPalaceRankData : BaseSelfRankData {
    int layer = 0;
    int floor = 0;
};

// --- Mounts, guilds, flowers and saint beasts ---

// Has the mount's power or its growth, depending on the ranking.
struct RideRankData : BaseSelfRankData {
    std::string rideName;
    int rideLevel = 0;
    int rideFighting = 0;
    int rideChengZhang = 0;
};

// Has the guild's funds or its power, depending on the ranking.
struct ClubOverallRankData : BaseRankData {
    int64_t clubID = 0;
    std::string clubName;
    int level = 0;
    int clubMoney = 0;
    double fightValue = 0;
};

struct FlowerRankData : BaseSelfRankData {
    int value = 0;
};

// A couple. The names are plain text, with their server in front: "[12]Ann".
struct FlowerQinglvRankData : BaseRankData {
    static constexpr std::string_view heart = "<font color='#d43eff'>❤ </font>"; // stands between the names

    std::string boyNick;
    std::string girlNick;
    int honey = 0;
};

struct SaintBeastRankData : BaseSelfRankData {
    int index = 0; // same as `rank`
    double grade = 0;
    double value = 0;
};

struct SaintBeastIllusionRankData : BaseSelfRankData {
    double totalPower = 0;
    int floor = 0;
};
