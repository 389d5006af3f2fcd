#pragma once

#include "game/core/bus/FieldModel.h"
#include "game/core/common/rows.h"
#include "game/features/guild/crossServer/GuildBattleRecords.h"

#include <array>
#include <map>
#include <optional>

// The battle of guilds across servers.
class GuildBattleModel : public FieldModel {
public:
    static constexpr std::string_view EVENT_BATTLE_STATE_CHANGE = "eventBattleStateChange";
    static constexpr std::string_view EVENT_CROSS_SERVER_CHANGE = "eventCrossServer";
    static constexpr std::string_view EVENT_IS_OPEN_CHANGE = "eventIsOpenChange";
    static constexpr std::string_view EVENT_GUILD_INFO_CHANGE = "eventGuildInfoChange";
    static constexpr std::string_view EVENT_MEMBER_INFO_CHANGE = "eventMemberInfoChange";
    static constexpr std::string_view EVENT_SKILL_INFO_CHANGE = "eventSkillInfoChange";
    static constexpr std::string_view EVENT_IN_BATTLE_FIELD_CHANGE = "eventInBattleFieldChange";
    static constexpr std::string_view EVENT_COLLECT_STATE_CHANGE = "eventCollectStateChange";
    static constexpr std::string_view EVENT_REQUIRE_RANK_PANEL = "eventRequireRankPanel";
    static constexpr std::string_view EVENT_TIME_CHANGE = "eventTimeChange";
    static constexpr std::string_view EVENT_RESULT_CHANGE = "eventResultChange";
    static constexpr std::string_view EVENT_SELF_SCORE_ADD = "eventSelfScoreAdd";           // with the increase
    static constexpr std::string_view EVENT_MEMBER_STATE_CHANGE = "eventMemberStateChange"; // with the user's id

    using Guilds = std::vector<Ref<GuildInfo>>;
    using Members = std::vector<Ref<GuildMemberInfo>>;
    using Skills = std::array<std::optional<GuildBattleSkillInfo>, 4>;

    // True when this server plays this battle instead of the guild war in brackets. That holds for servers of the
    // operator GUILD_BATTLE_PLATFORM whose number is below GUILD_BATTLE_SITE_LIMIT, but not in the traditional Chinese
    // edition. The configuration may set both values.
    static bool needNewVersion();

    bool initialized = false; // the module has set itself up
    bool singleRank = true;   // whether the last ranking of members was of kind 0
    int killAmount = 0;
    // Returns −1 below 100 kills, 0 from 100, 1 from 1,000 and 2 from 2,000.
    int killLevel() const;
    void requireRankPanel() { emit(EVENT_REQUIRE_RANK_PANEL); }

    // --- These setters announce every write ---
    int battleState() const { return battleState_; }
    void setBattleState(int state) { write(battleState_, state, EVENT_BATTLE_STATE_CHANGE); }
    bool isCrossServer() const { return isCrossServer_; }
    void setIsCrossServer(bool across) { write(isCrossServer_, across, EVENT_CROSS_SERVER_CHANGE); }
    bool isOpen() const { return isOpen_; }
    void setIsOpen(bool open) { write(isOpen_, open, EVENT_IS_OPEN_CHANGE); }
    bool stopCollect() const { return stopCollect_; }
    void setStopCollect(bool stop) { write(stopCollect_, stop, EVENT_COLLECT_STATE_CHANGE); }
    bool inBattleField() const { return inBattleField_; }
    // Also stops gathering, whether the player enters or leaves.
    void setInBattleField(bool there);
    int restTime() const;
    void setEndTime(int serverSeconds) { write(endTime_, serverSeconds, EVENT_TIME_CHANGE); }
    const std::optional<GuildBattleResultInfo>& resultInfo() const { return resultInfo_; }
    void setResultInfo(std::optional<GuildBattleResultInfo> result);

    // --- Guilds and members. The lists are copies, sorted by points, then by the time of joining ---
    GuildInfo* getGuildInfo(int64_t id) const { return guilds_.withId(id); }
    Guilds getGuildList() const { return guilds_.list; }
    void addGuildInfo(const Ref<GuildInfo>& info);
    // Adds these guilds to those in the battle. Drops guilds that only the last ranking had.
    void setGuildList(const Guilds& list);
    void updateGuildScore(int tempId, int score);

    GuildMemberInfo* getPlayerInfo(int64_t id) const { return members_.withId(id); }
    Members getMemberList() const { return members_.list; }
    void addMemberInfo(const Ref<GuildMemberInfo>& info);
    // Adds these members to those in the battle. Drops members that only the last ranking had.
    void setMemberList(const Members& list);
    void updateMemberScore(int tempId, int score);
    void updateMemberState(int tempId, int state);

    GuildMemberInfo* selfInfo() const;
    // Returns the player's place in the list of members, from 0, or −1 when the player isn't listed.
    int selfIndex() const;
    // The last increase of the player's points.
    int selfScoreAdd() const { return selfScoreAdd_; }
    bool isSameCamp(int64_t playerId) const;
    // Whether that user takes part and is in a fight.
    bool playerInBattle(int64_t id) const;

    // --- Skills and strongholds ---
    Skills getSkilList() const { return skills_; }
    const GuildBattleSkillInfo* getSkill(int id) const;
    // Does nothing unless the list has all four skills.
    void updateSkillList(const std::vector<GuildBattleSkillInfo>& list);
    void updateSkill(const GuildBattleSkillInfo& info);

    const StrongHoldInfo* getStrongHoldInfo(int id) const;
    void updateStrongHoldInfo(const StrongHoldInfo& info) { strongHolds_[info.id] = info; }

    // Drops guilds, members, skills and strongholds without announcing it.
    void clearAllInfo();

private:
    // Holds records by each of their two ids, and in the order of their rank.
    template <class Info> struct Roster {
        Info* withId(int64_t id) const { return rowAt(byId, id); }
        Info* withTempId(int tempId) const;
        // Adds `info` at the end of the list, and drops the record with the same id.
        void store(const Ref<Info>& info);
        // Adds somebody who has just come and sorts the list. Whoever had the same temporary id is taken off the list.
        void join(const Ref<Info>& info);
        // Drops the records without a temporary id.
        void dropRanked();
        void sort();

        std::map<int64_t, Ref<Info>> byId;
        std::map<int, Ref<Info>> byTempId;
        std::vector<Ref<Info>> list;
    };

    void nameGuildOf(GuildMemberInfo& member) const;
    void noteOwnScore(int tempId, int score);

    int battleState_ = 0;
    bool isCrossServer_ = false;
    bool isOpen_ = false;
    bool inBattleField_ = false;
    bool stopCollect_ = false;
    int endTime_ = 0;
    int selfScoreAdd_ = 0;
    std::optional<GuildBattleResultInfo> resultInfo_;
    Roster<GuildInfo> guilds_;
    Roster<GuildMemberInfo> members_;
    Skills skills_;
    std::map<int, StrongHoldInfo> strongHolds_;
};
