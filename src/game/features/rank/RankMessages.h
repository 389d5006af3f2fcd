#pragma once

#include "game/core/net/Handler.h"
#include "game/features/rank/RankInfo.h"

// Reads a whole leaderboard in the layout of its code, and keeps it in game().rankInfo.
void readRanking(int code, PackageIn& in);

template <int Code> struct RankHandler : Handler<Code> {
    void handlePackage(PackageIn& in) override { readRanking(Code, in); }
};

// --- Filtered by career and sex ---

template <int Code> struct FilteredRankHandler : RankHandler<Code> {
    static void send(uint32_t condition) { sendPacket(Code, i8(condition)); }
};

struct RankSelfFightingHandler : FilteredRankHandler<ProtocolType::PP_RANK_FIGHTING> {};
struct RankSelfLevelHandler : FilteredRankHandler<ProtocolType::PP_RANK_LEVEL> {};
struct RankSelfReputationHandler : FilteredRankHandler<ProtocolType::PP_RANK_REPUTATION> {};
struct RankSelfHonorHandler : FilteredRankHandler<ProtocolType::PP_RANK_HONOR> {};
struct RankTowerHandler : FilteredRankHandler<ProtocolType::PP_RANK_TOWER> {};
struct RankEightImmortalHandler : FilteredRankHandler<ProtocolType::PP_RANK_EIGHT_IMMORTAL> {};
struct RankFumoHandler : FilteredRankHandler<ProtocolType::PP_RANK_DUP_HUNT> {};
struct RankSkyPalaceHandler : FilteredRankHandler<ProtocolType::PP_RANK_SKY_PALACE> {};
struct RankRideFightingHander : FilteredRankHandler<ProtocolType::PP_RANK_RIDE_FIGHTING> {};
struct RankRideChengZhangHandler : FilteredRankHandler<ProtocolType::PP_RANK_RIDE_CHENGZHANG> {};

// --- One list for all: a condition isn't sent ---

template <int Code> struct UnfilteredRankHandler : RankHandler<Code> {
    static void send(uint32_t /*condition*/ = 0) { sendPacket(Code); }
};

struct RankSelfSBFightingHandler : UnfilteredRankHandler<ProtocolType::PP_RANK_SHEN_BIN> {};
struct RankTitlePowerSocketHandler : UnfilteredRankHandler<ProtocolType::PP_RANK_TITLE_POWER> {};
struct RankFlowerQinglvHandler : UnfilteredRankHandler<ProtocolType::PP_RANK_FLOWER_QINGLV> {};
struct RankSaintBeastIllusionSocketHandler : UnfilteredRankHandler<ProtocolType::PP_RANK_SAINT_ILLUSION> {};

// --- Several sorts under one code ---

struct RankClubOverallHandler : RankHandler<ProtocolType::PP_RANK_CLUB> {
    // `type` is 1 for funds, 2 for power.
    static void send(int type) { sendPacket(code, i8(type)); }
};

struct RankSpriteHandler : RankHandler<ProtocolType::PP_RANK_SPRITE> {
    // `type` is 4 for power, 5 for level.
    static void send(int type) { sendPacket(code, i8(type - 3)); }
};

struct RankSaintBeastHandler : RankHandler<ProtocolType::PP_RANK_SAINT_BEAST> {
    // `type` is 0 for power, 1 for growth, 2 for talent.
    static void send(int type) { sendPacket(code, i8(type + 1)); }
};

struct RankSaintBeastTowerSocketHandler : RankHandler<ProtocolType::PP_RANK_SAINT_BEAST_TOWER> {
    // `value` is the condition under which the list will be kept.
    static void send(uint32_t value)
    {
        sendPacket(code, i8(value % RankInfo::perSubType), i8(value / RankInfo::perSubType));
    }
};

struct RankFlowerHandler : RankHandler<ProtocolType::PP_RANK_FLOWER> {
    static void send(int sort, uint32_t condition) { sendPacket(code, i8(condition), i8(sort)); }
    static void sendZongMeili(uint32_t condition) { send(0, condition); }
    static void sendZongHuhua(uint32_t condition) { send(1, condition); }
    static void sendRiMeili(uint32_t condition) { send(2, condition); }
    static void sendRiHuhua(uint32_t condition) { send(3, condition); }
};
