/*
 * Turns the packets of the guild battle into calls on the game's GuildBattleModel. The readers
 * take records off the wire field by field, so their statements must keep the order of the packet,
 * and the handlers pass the results on to the model, which sorts and announces. Entering the
 * battle rebuilds the rosters; later packets with scores and states name guilds and members by
 * temporary id only. Handlers for unasked packets are local here, while those with a send are
 * declared in the header.
 */
#include "game/features/guild/crossServer/GuildBattleMessages.h"

#include "game/core/common/Registrar.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/readList.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/guild/crossServer/GuildBattleModel.h"

namespace {

GuildBattleModel& battle()
{
    return *game().guildBattleModel;
}

// --- Records on the wire ---

// The rankings come without temporary ids.
enum class From { battle, ranking };

template <class Info> Ref<Info> readIdentity(PackageIn& in, From from)
{
    auto info = create<Info>();
    info->id = in.readNumber();
    info->platform = in.readString();
    info->serverId = in.readShort();
    // Reading this from a ranking would eat the start of the name. Left unread, the id marks the
    // record as ranked for the model.
    if (from == From::battle) info->tempId = in.readShort();
    info->name = in.readString();
    return info;
}

Ref<GuildInfo> readGuild(PackageIn& in)
{
    auto guild = readIdentity<GuildInfo>(in, From::battle);
    guild->joinTime = in.readInt();
    guild->score = in.readInt();
    return guild;
}

Ref<GuildInfo> readRankedGuild(PackageIn& in)
{
    auto guild = readIdentity<GuildInfo>(in, From::ranking);
    guild->score = in.readInt();
    guild->power = in.readUnsignedInt();
    return guild;
}

Ref<GuildMemberInfo> readMember(PackageIn& in)
{
    auto member = readIdentity<GuildMemberInfo>(in, From::battle);
    // The guild's temporary id, by which the model finds the guild's name.
    member->guildId = in.readShort();
    member->joinTime = in.readInt();
    member->score = in.readInt();
    member->state = in.readByte();
    return member;
}

Ref<GuildMemberInfo> readRankedMember(PackageIn& in)
{
    auto member = readIdentity<GuildMemberInfo>(in, From::ranking);
    // Only the low 32 bits of the real id are kept, so 4294967301 becomes 5. Don't look it up as a
    // temporary id; the guild's name comes with the record instead.
    member->guildId = toInt32(in.readNumber());
    member->guildName = in.readString();
    member->score = in.readInt();
    return member;
}

GuildBattleSkillInfo readSkill(PackageIn& in)
{
    GuildBattleSkillInfo skill;
    skill.id = in.readByte();
    skill.cd = in.readInt();
    skill.usedTimes = in.readByte();
    return skill;
}

struct Score {
    static Score read(PackageIn& in)
    {
        Score score;
        score.tempId = in.readShort();
        score.points = in.readInt();
        return score;
    }

    int tempId = 0;
    int points = 0;
};

// --- What the server tells unasked ---

struct AddGuildHandler : Handler<ProtocolType::GUILD_BATTLE_ADD_GUILD> {
    void handlePackage(PackageIn& in) override { battle().addGuildInfo(readGuild(in)); }
};

struct AddGuildMemberHandler : Handler<ProtocolType::GUILD_BATTLE_ADD_PLAYER> {
    void handlePackage(PackageIn& in) override { battle().addMemberInfo(readMember(in)); }
};

struct GuildScoreUpdateHandler : Handler<ProtocolType::GUILD_BATTLE_GUILD_UPDATE> {
    void handlePackage(PackageIn& in) override
    {
        const auto score = Score::read(in);
        battle().updateGuildScore(score.tempId, score.points);
    }
};

struct GuildMemberUpdateHandler : Handler<ProtocolType::GUILD_BATTLE_PLAYER_UPDATE> {
    void handlePackage(PackageIn& in) override
    {
        for (int count = in.readShort(); count > 0; --count) {
            // The reads go into locals because C++ doesn't fix the order in which the arguments of
            // a call are evaluated. The model skips an unknown id, but its state has been read by
            // then, so the next pair still starts in the right place.
            const int tempId = in.readShort();
            const int state = in.readByte();
            battle().updateMemberState(tempId, state);
        }
    }
};

struct GuildSkillUpdateHandler : Handler<ProtocolType::GUILD_BATTLE_SKILL_UPDATE> {
    void handlePackage(PackageIn& in) override { battle().updateSkill(readSkill(in)); }
};

struct GuildScoreListHandler : Handler<ProtocolType::GUILD_BATTLE_SCORE_LIST> {
    void handlePackage(PackageIn& in) override
    {
        const auto ofGuilds = readList(in, Score::read);
        const auto ofMembers = readList(in, Score::read);
        for (const auto& score : ofGuilds) battle().updateGuildScore(score.tempId, score.points);
        for (const auto& score : ofMembers) battle().updateMemberScore(score.tempId, score.points);
    }
};

struct StrongHoldUpdateHandler : Handler<ProtocolType::GUILD_BATTLE_STRONG_HOLD_UPDATE> {
    void handlePackage(PackageIn& in) override { battle().updateStrongHoldInfo(StrongHoldInfo::read(in)); }
};

struct GuildBattleResultHandler : Handler<ProtocolType::GUILD_BATTLE_RESULT> {
    void handlePackage(PackageIn& in) override { battle().setResultInfo(GuildBattleResultInfo::read(in)); }
};

} // namespace

void GuildListHandler::handlePackage(PackageIn& in)
{
    const bool across = in.readBoolean();
    const bool open = in.readBoolean();
    const auto guilds = readList(in, readRankedGuild);
    // Both flags are set before the list, since setGuildList emits and its listeners should find
    // them up to date.
    battle().setIsCrossServer(across);
    battle().setIsOpen(open);
    battle().setGuildList(guilds);
}

void GuildBattleEnterHandler::handlePackage(PackageIn& in)
{
    constexpr int usualLength = 6000; // seconds
    const bool across = in.readBoolean();
    const auto guilds = readList(in, readGuild);
    const auto members = readList(in, readMember);
    const auto skills = readList(in, readSkill);
    const auto strongHolds = readList(in, StrongHoldInfo::read);
    // The end time may be missing from the packet. The battle then counts as ending 6000 seconds
    // from now: at server time 1000 that gives 7000.
    const int endTime = in.bytesAvailable() >= 4 ? in.readInt() : club::sum(GameTime::currServerTime(), usualLength);

    if (!battle().initialized) SetModuleUtils::addGuildBattle();
    // Needed because the list setters drop only records without a temporary id. Those of an
    // earlier battle would otherwise stay among the new ones.
    battle().clearAllInfo();
    battle().setIsCrossServer(across);
    // Guilds go in before members, because setMemberList copies each guild's name from the guilds
    // held at that moment.
    battle().setGuildList(guilds);
    battle().setMemberList(members);
    for (const auto& hold : strongHolds) battle().updateStrongHoldInfo(hold);
    battle().updateSkillList(skills);
    // Set after the rosters and skills, so listeners to this change find them filled.
    battle().setInBattleField(true);
    battle().setEndTime(endTime);
}

void GuildBattleExitHandler::handlePackage(PackageIn&)
{
    // Listeners to this change can still read the rosters, which are emptied afterwards without an
    // event.
    battle().setInBattleField(false);
    battle().clearAllInfo();
}

void GuildBattleCollectHandler::handlePackage(PackageIn&)
{
    battle().setStopCollect(true);
}

void GuildMemberListHandler::handlePackage(PackageIn& in)
{
    const int kind = in.readByte();
    const auto members = readList(in, readRankedMember);
    // Kind 0 is the single ranking. The flag is set first because setMemberList emits.
    battle().singleRank = kind == 0;
    battle().setMemberList(members);
}

void GuildBattleKillHandler::handlePackage(PackageIn& in)
{
    battle().killAmount = in.readInt();
}

void addGuildBattleHandlers(Registrar& add)
{
    // The local handlers can be registered only here, as the unnamed namespace hides them from
    // other files.
    add.handler<AddGuildHandler>();
    add.handler<AddGuildMemberHandler>();
    add.handler<GuildBattleCollectHandler>();
    add.handler<GuildBattleEnterHandler>();
    add.handler<GuildBattleExitHandler>();
    add.handler<GuildListHandler>();
    add.handler<GuildMemberListHandler>();
    add.handler<GuildMemberUpdateHandler>();
    add.handler<GuildScoreListHandler>();
    add.handler<GuildScoreUpdateHandler>();
    add.handler<GuildSkillUpdateHandler>();
    add.handler<GuildBattleResultHandler>();
    add.handler<StrongHoldUpdateHandler>();
    add.handler<GuildBattleKillHandler>();
}
