/*
 * Fills two tables from binary rows, one of skill effects and one of skill actions, and finds rows
 * by id. The movies must be there first, then the effects, then the actions: while an action row
 * is read, its cast, bullet and hit effects are looked up with their movies to decide whether the
 * row is legitimate and which movies it needs. The answer is stored in the row and not worked out
 * again on lookup.
 */
#include "game/world/battle/SkillTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"
#include "game/world/effect/MovieTemplateList.h"
#include "runtime/base/numbers.h"

#include <set>

namespace {

PerGame<Table<int, SkillEffectTemplateInfo>> effects;
PerGame<Table<int, SkillActionTemplateInfo>> actions;

// Cuts the next "[…]" off the text; "[0]" when there is none.
std::string_view takeShakeGroup(std::string_view& text)
{
    // "[1][2]" gives "[1]" and leaves "[2]". Without a "[" the second search starts past the end
    // and fails too, so one test covers both brackets.
    const size_t begin = text.find('[');
    const size_t end = text.find(']', begin);
    if (end == std::string_view::npos) return "[0]";
    const auto group = text.substr(begin, end + 1 - begin);
    text.remove_prefix(end + 1);
    return group;
}

// Returns the effect that another one names in an extra parameter, or nullptr.
const SkillEffectTemplateInfo* named(const SkillEffectTemplateInfo& effect, std::string_view key)
{
    const Value id = effect.param(key);
    return id.isMissing() ? nullptr : effects->find(id.toInt());
}

bool listMovie(const SkillEffectTemplateInfo* effect, std::vector<int>& movies)
{
    if (!effect || !MovieTemplateList::getMovie(effect->path)) return false;
    movies.push_back(effect->path);
    return true;
}

// Lists the movies of an effect. Returns false when the effect or its movie is missing; its shuttles and the end of a
// bullet may be missing.
bool listMovies(int effectId, std::vector<int>& movies, bool withEnd = false)
{
    const auto* effect = effects->find(effectId);
    // Id 0 means no effect and passes; another unknown id fails.
    if (!effect) return effectId == 0;
    if (!listMovie(effect, movies)) return false;
    // Shuttles may name each other in a circle: with 7 naming 8 and 8 naming 7, the walk ends when
    // 7 comes up again.
    std::set seen{effect};
    for (const auto* shuttle = named(*effect, "shuttleId"); shuttle && seen.insert(shuttle).second;
         shuttle = named(*shuttle, "shuttleId"))
        listMovie(shuttle, movies);
    if (withEnd) listMovie(named(*effect, "endId"), movies);
    return true;
}

} // namespace

// --- Effects ---

void SkillEffectTemplateInfo::parseData(ByteReader& in)
{
    effectId = in.i32();
    type = in.i32();
    callbackFrames = intList(in.text(), "|");
    layer = in.i32();
    cycleTime = in.i32();
    path = in.i32();
}

void SkillEffectTemplateInfo::setExParam(std::string_view text)
{
    exParamDict.clear();
    // Not keyValues(): here "speed:" is 0 and "speed" alone is nothing.
    for (const auto& entry : split(text, ",")) {
        const Texts fields = split(entry, ":");
        if (fields[0].empty()) continue;
        // "speed:12,tint:red,loop" gives a number, a text and a missing value. The reset lets a
        // later bare key undo an earlier value.
        Value& value = exParamDict[fields[0]] = {};
        if (fields.size() < 2) continue;
        const double real = toNumber(fields[1]);
        value = std::isnan(real) ? Value(fields[1]) : Value(real);
    }
}

Value SkillEffectTemplateInfo::param(std::string_view key) const
{
    const auto found = exParamDict.find(key);
    return found == exParamDict.end() ? Value() : found->second;
}

double SkillEffectTemplateInfo::number(std::string_view key, double otherwise) const
{
    const double real = param(key).real();
    return std::isfinite(real) ? real : otherwise;
}

void SkillEffectTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SkillEffectTemplateInfo effect;
        effect.parseData(row);
        // The extra parameters follow the fields that parseData() takes from the reader, so this
        // must come second.
        effect.setExParam(row.text());
        const int id = effect.effectId;
        effects->add(id, std::move(effect));
    });
}

const SkillEffectTemplateInfo* SkillEffectTemplateList::getSkillEffectInfo(int effectId)
{
    return effects->find(effectId);
}

// --- Actions ---

void SkillActionTemplateInfo::parseData(ByteReader& in)
{
    skillId = in.i32();
    chargeMode = in.i32();
    attackMode = in.i32();
    retreatMode = in.i32();
    chargeParam.parse(in.text());
    attackParam.parse(in.text());
    meleeRange = in.i32();
    callbackFrames = intList(in.text(), "|");
    actionIndex = in.i32();
    castEffectId = in.i32();
    bulletEffectId = in.i32();
    friendlyHitEffectId = in.i32();
    hitEffectId = in.i32();
    // The groups are views into this text, so it must outlive both parses. The hit's group comes
    // first; if it is the only one, the cast gets "[0]", a single offset of 0.
    const std::string shakeText = in.text();
    std::string_view shakes = shakeText;
    hitShakeParam.parse(takeShakeGroup(shakes));
    castShakeParam.parse(takeShakeGroup(shakes));
    isEsoteric = in.i8();
    hitTimes = in.i32();
    blackParam.parse(in.text());
    deadType = in.i8();
    attackOverDelay = in.i8();

    effectIdList.clear();
    // The checks stop at the first failure, so a missing cast effect leaves the movies of bullet
    // and hit unlisted. Only the bullet also lists the movie of its end.
    isLegitimate = listMovies(castEffectId, effectIdList) && listMovies(bulletEffectId, effectIdList, true)
                   && listMovies(hitEffectId, effectIdList);
}

void SkillActionTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        SkillActionTemplateInfo action;
        action.parseData(row);
        for (auto& [key, value] : keyValues(row.text(), Pair::loose)) action.extraParam[key] = std::move(value);
        const int id = action.skillId;
        actions->add(id, std::move(action));
    });
}

const SkillActionTemplateInfo* SkillActionTemplateList::getSkillActionInfo(int skillId)
{
    const auto* action = actions->find(skillId);
    // The result is nullptr when the default row is absent too.
    return action ? action : actions->find(DEFAULT_SKILL);
}
