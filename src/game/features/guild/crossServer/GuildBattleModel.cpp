/*
 * Holds the state of a guild battle and emits events as it changes. Guilds and members each have a
 * Roster, which finds records by lasting id or by temporary id and keeps a list sorted by score.
 * Records from the battle carry a temporary id and those from a ranking don't, yet both kinds pass
 * through the same rosters. Updates of scores and states find their record by temporary id and
 * change it in place. Guilds must be stored before their members, whose guild names are copied
 * from them.
 */
#include "game/features/guild/crossServer/GuildBattleModel.h"

#include "game/core/app/GlobalData.h"
#include "game/features/guild/clubHelpers.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/lists.h"

namespace {

std::string configured(std::string_view key, std::string_view otherwise)
{
    // An empty value counts as not configured.
    const std::string value = configValue(key);
    return value.empty() ? std::string(otherwise) : value;
}

bool hasTempId(const GuildInfo& info)
{
    return info.tempId != GuildInfo::noTempId;
}

// Copies the fields that a ranking doesn't have from the held record.
void keepBattleFields(GuildInfo& ranked, const GuildInfo& held)
{
    ranked.tempId = held.tempId;
    ranked.joinTime = held.joinTime;
}

void keepBattleFields(GuildMemberInfo& ranked, const GuildMemberInfo& held)
{
    keepBattleFields(static_cast<GuildInfo&>(ranked), held);
    ranked.guildId = held.guildId;
    ranked.state = held.state;
}

} // namespace

// --- Rosters ---

template <class Info> Info* GuildBattleModel::Roster<Info>::withTempId(int tempId) const
{
    return rowAt(byTempId, tempId);
}

template <class Info> void GuildBattleModel::Roster<Info>::store(const Ref<Info>& info)
{
    // For a new id, operator[] makes an empty Ref, so `held` is null and the block is skipped.
    if (const auto held = std::exchange(byId[info->id], info)) {
        // The held record's temporary id may belong to another by now.
        if (held == withTempId(held->tempId)) {
            // A ranked record takes over the temporary id of the one it replaces. If 7 is held and
            // the ranking brings a new score, the new record gets 7, the old entry goes, and the
            // new record is entered under 7 below.
            if (!hasTempId(*info)) keepBattleFields(*info, *held);
            byTempId.erase(held->tempId);
        }
        std::erase(list, held);
    }
    if (hasTempId(*info)) byTempId[info->tempId] = info;
    // Appended unsorted; callers sort once they have stored what they have.
    list.push_back(info);
}

// Takes the temporary id over from its present holder, which leaves the list but stays in `byId`.
// If A has 3 and B joins with 3, B is listed and found under 3. Storing A again later leaves B's
// entry alone.
template <class Info> void GuildBattleModel::Roster<Info>::join(const Ref<Info>& info)
{
    std::erase(list, Ref<Info>(withTempId(info->tempId)));
    store(info);
    sort();
}

// `byTempId` needs no clearing, since store enters only records with a temporary id there.
template <class Info> void GuildBattleModel::Roster<Info>::dropRanked()
{
    std::erase_if(list, [](const auto& info) { return !hasTempId(*info); });
    std::erase_if(byId, [](const auto& entry) { return !hasTempId(*entry.second); });
}

template <class Info> void GuildBattleModel::Roster<Info>::sort()
{
    // With equal scores the earlier to join comes first: 50 joined at 10 stands before 50 joined
    // at 20.
    sortBy(list, desc(&GuildInfo::score), asc(&GuildInfo::joinTime));
}

// --- The battle ---

bool GuildBattleModel::needNewVersion()
{
    // The site number must be strictly below the limit: with the fallback of 3, site 2 passes and
    // site 3 doesn't.
    return game().platParams->get("isTw").text() != "1"
           && game().platform == configured("GUILD_BATTLE_PLATFORM", "quellor")
           && toInt(siteNumber()) < toInt(configured("GUILD_BATTLE_SITE_LIMIT", "3"));
}

int GuildBattleModel::killLevel() const
{
    // Counts the thresholds reached, starting from -1: 99 kills give -1, 100 give 0, 1000 give 1
    // and 2500 give 2.
    int level = -1;
    for (const int kills : {100, 1000, 2000})
        if (killAmount >= kills) ++level;
    return level;
}

void GuildBattleModel::setInBattleField(bool there)
{
    // Gathering stops on entering as well as on leaving, before the change is announced.
    setStopCollect(true);
    write(inBattleField_, there, EVENT_IN_BATTLE_FIELD_CHANGE);
}

int GuildBattleModel::restTime() const
{
    return club::secondsLeft(endTime_);
}

void GuildBattleModel::setResultInfo(std::optional<GuildBattleResultInfo> result)
{
    write(resultInfo_, std::move(result), EVENT_RESULT_CHANGE);
}

// Emits nothing, and leaves the result, the end time and the number of kills as they are.
void GuildBattleModel::clearAllInfo()
{
    guilds_ = {};
    members_ = {};
    skills_ = {};
    strongHolds_.clear();
}

// --- Guilds ---

void GuildBattleModel::addGuildInfo(const Ref<GuildInfo>& info)
{
    if (!info) return;
    guilds_.join(info);
    emit(EVENT_GUILD_INFO_CHANGE);
}

void GuildBattleModel::setGuildList(const Guilds& list)
{
    // Guilds with a temporary id stay even if the new list lacks them.
    guilds_.dropRanked();
    for (const auto& guild : list) guilds_.store(guild);
    guilds_.sort();
    emit(EVENT_GUILD_INFO_CHANGE);
}

void GuildBattleModel::updateGuildScore(int tempId, int score)
{
    auto* guild = guilds_.withTempId(tempId);
    if (!guild) return;
    guild->score = score;
    guilds_.sort();
    emit(EVENT_GUILD_INFO_CHANGE);
}

// --- Members ---

// Does nothing for records of a ranking: they have the guild's name already, and their `guildId` is no temporary id.
void GuildBattleModel::nameGuildOf(GuildMemberInfo& member) const
{
    if (const auto* guild = hasTempId(member) ? guilds_.withTempId(member.guildId) : nullptr)
        member.guildName = guild->name;
}

// Announces what the player has gained. Call it before the score is stored. Records of a ranking have no temporary id,
// and announce no gain.
void GuildBattleModel::noteOwnScore(int tempId, int score)
{
    const auto* self = selfInfo();
    if (!self || !hasTempId(*self) || self->tempId != tempId || score <= self->score) return;
    // Going from 120 to 150 announces 30; an equal or lower score has returned above.
    selfScoreAdd_ = club::difference(score, self->score);
    emit(EVENT_SELF_SCORE_ADD, selfScoreAdd_);
}

void GuildBattleModel::addMemberInfo(const Ref<GuildMemberInfo>& info)
{
    if (!info) return;
    nameGuildOf(*info);
    members_.join(info);
    emit(EVENT_MEMBER_INFO_CHANGE);
    emit(EVENT_MEMBER_STATE_CHANGE, info->id);
}

void GuildBattleModel::setMemberList(const Members& list)
{
    members_.dropRanked();
    for (const auto& member : list) {
        // Must come before store, which replaces the player's held record and with it the old
        // score to compare with.
        noteOwnScore(member->tempId, member->score);
        nameGuildOf(*member);
        members_.store(member);
        emit(EVENT_MEMBER_STATE_CHANGE, member->id);
    }
    members_.sort();
    emit(EVENT_MEMBER_INFO_CHANGE);
}

void GuildBattleModel::updateMemberScore(int tempId, int score)
{
    // Held by Ref because noteOwnScore emits before the score is written. Should a listener clear
    // the roster, the record still lives until the end of this method.
    const Ref<GuildMemberInfo> member = members_.withTempId(tempId);
    if (!member) return;
    noteOwnScore(tempId, score);
    member->score = score;
    members_.sort();
    emit(EVENT_MEMBER_INFO_CHANGE);
}

void GuildBattleModel::updateMemberState(int tempId, int state)
{
    auto* member = members_.withTempId(tempId);
    if (!member) return;
    member->state = state;
    // The state plays no part in the order, so no sort is needed. Listeners get the lasting id,
    // not the temporary one.
    emit(EVENT_MEMBER_STATE_CHANGE, member->id);
}

GuildMemberInfo* GuildBattleModel::selfInfo() const
{
    return getPlayerInfo(selfPlayer().userId);
}

int GuildBattleModel::selfIndex() const
{
    const auto self = std::ranges::find(members_.list, selfPlayer().userId, &GuildInfo::id);
    // The place in the sorted list, counted from 0, so it holds only until the next sort.
    return self == members_.list.end() ? -1 : static_cast<int>(self - members_.list.begin());
}

// False as soon as either of the two isn't in the roster.
bool GuildBattleModel::isSameCamp(int64_t playerId) const
{
    const auto* self = selfInfo();
    const auto* other = getPlayerInfo(playerId);
    // A temporary guild id can't be compared with a part of a real one.
    return self && other && hasTempId(*self) == hasTempId(*other) && self->guildId == other->guildId;
}

bool GuildBattleModel::playerInBattle(int64_t id) const
{
    const auto* member = getPlayerInfo(id);
    return member && member->state == EnumGuildBattle::PLAYER_STATE_BATTLE;
}

// --- Skills and strongholds ---

const GuildBattleSkillInfo* GuildBattleModel::getSkill(int id) const
{
    for (const auto& slot : skills_)
        if (slot && slot->id == id) return &*slot;
    // A pointer returned above leads into the slot itself, so later updates show through it.
    return nullptr;
}

void GuildBattleModel::updateSkillList(const std::vector<GuildBattleSkillInfo>& list)
{
    // A list of another length is ignored whole, as copying a longer one would write past the last
    // slot.
    if (list.size() != skills_.size()) return;
    std::ranges::copy(list, skills_.begin());
    emit(EVENT_SKILL_INFO_CHANGE);
}

void GuildBattleModel::updateSkill(const GuildBattleSkillInfo& info)
{
    for (auto& slot : skills_)
        if (slot && slot->id == info.id) return write(*slot, info, EVENT_SKILL_INFO_CHANGE);
}

const StrongHoldInfo* GuildBattleModel::getStrongHoldInfo(int id) const
{
    return rowAt(strongHolds_, id);
}
