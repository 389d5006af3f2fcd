/*
 * Turns the short texts of a skill's row into numbers, frame tables and moves by splitting them at
 * their separators. Darkening and shake are read straight into fields. SkillActionParamInfo
 * instead keeps the raw texts by key, and its getters read them anew on each call, so before
 * parse() they find nothing and fall back to defaults or empty results.
 */
#include "game/world/battle/SkillParams.h"

#include "game/core/app/CommonConfig.h"
#include "game/world/effect/particle/moves.h"
#include "runtime/base/numbers.h"

namespace {

double numberOr(double number, double otherwise)
{
    return std::isfinite(number) ? number : otherwise;
}

uint32_t hexAt(const Texts& fields, size_t i)
{
    return static_cast<uint32_t>(std::strtoul(textAt(fields, i).c_str(), nullptr, 16));
}

} // namespace

void SkillBlackParamInfo::parse(std::string_view text)
{
    const Texts fields = split(text, ",");
    if (fields.size() != 6) return;
    type = intAt(fields, 0);
    color = hexAt(fields, 1);
    alpha = numberOr(numberAt(fields, 2), alpha);
    frames = intAt(fields, 3);
    delayEase = intAt(fields, 4);
    delayBlack = intAt(fields, 5);
    needBlack = true;
}

int SkillBlackParamInfo::totalEaseOutFrame() const
{
    return wrappedSum(frames, delayEase);
}

// The offsets end at 0, so the shake comes to rest in place; no frame darkens or zooms.
const SkillShakeParamInfo SkillShakeParamInfo::DefaultShakeParam{{5, -5, 5, -5, 5, -5, 5, -5, 5, 0}, {}, {}};

void SkillShakeParamInfo::parse(std::string_view text)
{
    *this = {};
    const Texts sections = split(inner(text), "$");
    // An offset that does not read counts as 0 and is not left out, so the later ones keep their
    // frames.
    for (const auto& offset : split(sections[0], ",")) shakeFrames.push_back(numberOr(toNumber(offset), 0));
    for (const auto& entry : braceRuns(textAt(sections, 1), Empty::skip)) {
        const Texts fields = split(entry, ",");
        SkillBlackParamInfo black;
        black.color = hexAt(fields, 1);
        black.alpha = numberOr(numberAt(fields, 2), black.alpha);
        black.needBlack = true;
        blackDic[intAt(fields, 0)] = black;
    }
    for (const auto& entry : braceRuns(textAt(sections, 2), Empty::skip)) {
        const Texts fields = split(entry, ",");
        zoomDic[intAt(fields, 0)] = numberOr(numberAt(fields, 1), 1);
    }
    dontShakeEffect = intAt(sections, 3) > 0;
}

void ActionRoleBlurParam::parseParams(const std::vector<double>& values)
{
    constexpr double widestBlur = 255;
    const auto at = [&](size_t i, double otherwise) {
        return i < values.size() ? numberOr(values[i], otherwise) : otherwise;
    };
    const auto take = [&](size_t i, int& field) {
        // A 0 leaves the default, so an `endFrame` given as 0 still means −1. at() has checked the
        // index before the value is read here.
        if (at(i, 0) != 0) field = toInt32(values[i]);
    };
    *this = {};
    apply = at(0, 0) != 0;
    take(1, startFrame);
    take(2, endFrame);
    take(3, delayTime);
    take(4, frameFix);
    take(5, offTime);
    take(6, transformTime);
    // Here 0 is a real factor: zeros for red, green and blue turn the copies black.
    colorTransform = {.red = at(7, 1), .green = at(8, 1), .blue = at(9, 1), .alpha = at(10, 0.8)};
    // A power of 3 gives 8, and 0 gives 1, which means no filter. The limit comes before the
    // conversion, so a huge power cannot overflow the integer.
    const int strength = toInt32(std::min(std::exp2(at(11, 0)), widestBlur));
    if (strength != 1) blurFilter = blur(strength, strength);
}

void SkillActionParamInfo::parse(std::string_view text)
{
    // Keys from an earlier call stay unless this text names them again.
    for (auto& [key, value] : keyValues(text, Pair::exact)) values_[key] = std::move(value);
}

Texts SkillActionParamInfo::items(std::string_view key) const
{
    const auto found = values_.find(key);
    return found == values_.end() ? Texts{} : split(found->second, "|");
}

double SkillActionParamInfo::getMoveSpeed() const
{
    const Texts fields = items("moveSpeed");
    const double speed = fields.size() == 1 ? numberOr(numberAt(fields, 0), 0) : 0;
    // An absent, malformed or zero speed gets the phase's default; at() throws for a phase outside
    // 0 to 2.
    return speed != 0 ? speed : DEFAULT_MOVE_SPEED.at(static_cast<size_t>(phase_));
}

Point SkillActionParamInfo::getMoveOffset() const
{
    const Texts fields = items("moveOffset");
    if (fields.size() != 2) return {};
    return {numberOr(numberAt(fields, 0), 0), numberOr(numberAt(fields, 1), 0)};
}

SkillActionParamInfo::VanishFrames SkillActionParamInfo::getVanishFrames() const
{
    const Texts fields = items("vanishFrames");
    if (fields.size() != 2) return {};
    return {.hide = intAt(fields, 0), .show = intAt(fields, 1)};
}

SkillActionParamInfo::ActionMove SkillActionParamInfo::getActionMove() const
{
    const Texts fields = items("actionMove");
    if (fields.size() != 4) return {};
    return {.type = intAt(fields, 0),
            .stopFrame = intAt(fields, 1),
            .stopLength = intAt(fields, 2),
            .endFrame = intAt(fields, 3)};
}

Ref<BaseMove> SkillActionParamInfo::getActionMoveFomula(Point from, Point to) const
{
    constexpr double tick = CommonConfig::tick;
    const ActionMove plan = getActionMove();
    // With a stop frame of 5, a stop length of 10 and an end frame of 12 the move takes 17 ticks,
    // after a wait of 5. The factor 1.0 makes the sum in doubles, where large frames cannot
    // overflow.
    const double time = (1.0 * plan.endFrame - plan.stopFrame + plan.stopLength) * tick;
    Ref<BaseMove> move;
    if (plan.type == ActionMove::LINE) move = create<LinearMove>(from, to, time);
    if (plan.type == ActionMove::CURVE)
        move = create<SimpleBezierLinearMove>(from, to, -(to - from).length() / 4, time);
    if (!move) return nullptr;
    const Ref<BaseMove> wait = create<DelayProxyMove>(from, from, plan.stopFrame * tick);
    return create<BaseCombineMove>(std::vector{wait, move});
}

std::map<std::string, double, std::less<>> SkillActionParamInfo::getEsotericParam() const
{
    std::map<std::string, double, std::less<>> params;
    // "a$3|b" gives 3 for a and not-a-number for b; an item without a name is skipped.
    for (const auto& item : items("esoteric"))
        if (const Texts fields = split(item, "$"); !fields[0].empty()) params[fields[0]] = numberAt(fields, 1);
    return params;
}

ActionRoleBlurParam SkillActionParamInfo::getRoleBlur() const
{
    std::vector<double> values;
    // An item that does not read keeps its place as not-a-number, which parseParams() turns into a
    // default. An absent key gives no values, hence no afterimage.
    for (const auto& item : items("ghostParam")) values.push_back(toNumber(item));
    ActionRoleBlurParam param;
    param.parseParams(values);
    return param;
}
