/*
 * Reads a list of start frames and places from the effect's row and plays one copy of the movie
 * for each entry. playEffect() creates all copies at once, but update() starts them one by one as
 * frame_ reaches their start frames. The start of the last copy triggers the report and the
 * follow-on effects. Copies that end or fail are removed through copyOver(), and when none is
 * left, update() disposes of the whole.
 */
#include "game/world/battle/skill/SkillCopyRoundEffect.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

// For each copy its start frame and its place.
constexpr std::string_view defaultStyle = "{f$2&pos$(320|590);f$4&pos$(150|500);f$6&pos$(450|500);f$8&pos$(280|430)}";
constexpr Point cellSize{130, 60};

} // namespace

SkillCopyRoundEffect::SkillCopyRoundEffect(MovieRef movie, const SkillEffectTemplateInfo& effectInfo, Point target)
    : CallbackEffect(effectInfo), movie_(std::move(movie))
{
    // Divided by the scale, so that the cells keep their size on the screen.
    Point shift;
    const std::string format = effectInfo.param(SkillEffectType::FORMAT).text();
    // Columns count from 1 and rows from 0. With an x scale of 2, column 3 adds 130 / 2 * 2 = 130,
    // which the scale turns into 260 on the screen, two cells.
    if (format == "col") shift.x = cellSize.x / effectInfo.number("xScale", 1) * (target.x - 1);
    if (format == "row") shift.y = cellSize.y / effectInfo.number("yScale", 1) * target.y;

    const Value given = effectInfo.param("style");
    const std::string style = given.isMissing() ? std::string(defaultStyle) : given.text();
    // An entry such as f$2&pos$(320|590) gives startFrame 2 and the place 320, 590 before the
    // shift.
    for (const auto& item : split(inner(style), ";")) {
        Copy& copy = copies_.emplace_back();
        Texts place;
        for (const auto& part : split(item, "&")) {
            const Texts pair = split(part, "$");
            if (pair[0] == "f") copy.startFrame = intAt(pair, 1);
            if (pair[0] == "pos") place = split(inner(textAt(pair, 1)), "|");
        }
        copy.at = {1.0 * toInt32(intAt(place, 0) + shift.x), 1.0 * toInt32(intAt(place, 1) + shift.y)};
    }
}

void SkillCopyRoundEffect::playEffect()
{
    endCopies();
    started_ = true;
    finished_ = false;
    next_ = 0;
    frame_ = 0;
    for (auto& copy : copies_) {
        copy.effect = create<BaseLoadEffect>(movie_);
        copy.effect->on(ev::complete, this, &SkillCopyRoundEffect::copyOver);
        copy.effect->move(copy.at);
        add(copy.effect);
    }
    move(CommonConfig::BATTLE_MAX_WIDTH / 2.0 + effectInfo_.number("xCalibration"), effectInfo_.number("yCalibration"));
    setScaleX(scaleX() * effectInfo_.number("xScale", 1));
    setScaleY(effectInfo_.number("yScale", 1));
    api().tickManager->addTick(this);
    if (layer_) layer_->add(this);
}

void SkillCopyRoundEffect::update(int times, double)
{
    frame_ += times;
    // Looks only at the next copy, so entries must be listed by start frame. At most one starts
    // per tick: if frame_ jumps to 6, copies due at 2, 4 and 6 start on three ticks in a row.
    if (next_ < copies_.size() && frame_ >= copies_[next_].startFrame) {
        // The local reference keeps the copy alive if it ends inside play() and copyOver() empties
        // the field.
        if (const auto effect = copies_[next_++].effect) effect->play();
        if (next_ == copies_.size()) {
            doCallback(false);
            doNextEffectCallBack();
        }
    }
    // Copies still to be started hold their effect too, so a gap between two copies doesn't end
    // the whole.
    if (std::ranges::none_of(copies_, [](const Copy& copy) { return copy.effect != nullptr; })) dispose();
}

// Called when a copy is over, also because its art can't be loaded.
void SkillCopyRoundEffect::copyOver(Event& event)
{
    for (auto& copy : copies_)
        if (copy.effect == event.target()) std::exchange(copy.effect, nullptr)->dispose();
}

void SkillCopyRoundEffect::endCopies()
{
    for (auto& copy : copies_)
        if (const auto effect = std::exchange(copy.effect, nullptr)) effect->dispose();
}

void SkillCopyRoundEffect::doCallback(bool isSkip, int, bool)
{
    // The function is taken out before the call. After the last copy's start has been reported,
    // dispose() therefore finds none and reports no skip.
    if (const Report report = std::exchange(report_, {})) report({isSkip, false, targetId_});
}

void SkillCopyRoundEffect::doNextEffectCallBack(int, bool)
{
    CallbackEffect::doNextEffectCallBack(1, true);
}

void SkillCopyRoundEffect::pause()
{
    // Copies from next_ on haven't been started, so there is nothing to stop.
    for (size_t i = 0; i < next_; ++i)
        if (copies_[i].effect) copies_[i].effect->stop();
    api().tickManager->removeTick(this);
}

void SkillCopyRoundEffect::resume()
{
    if (!started_ || finished_) return;
    api().tickManager->addTick(this);
    for (size_t i = 0; i < next_; ++i) api().tickManager->addTick(copies_[i].effect.get());
}

void SkillCopyRoundEffect::dispose()
{
    if (std::exchange(finished_, true)) return;
    const Ref held(this);
    api().tickManager->removeTick(this);
    endCopies();
    // Ending early drops the follow-on effects without starting them.
    nextEffects_.clear();
    removeFromParent();
    doCallback(true);
    emit(ev::complete);
}
