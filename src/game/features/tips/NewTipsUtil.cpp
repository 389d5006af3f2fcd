/*
 * Shows one tooltip at a time. show() stores a request and starts a delay, after which open() has
 * build() choose a builder by the kind of `info`, puts the tip on its layer and places it beside
 * the requested rectangle. hide() undoes whichever of these steps has been reached, and show()
 * begins with it, so the request, the tips and the hovered object always belong together. Objects
 * registered with addTipShow() use the same path through their pointer events.
 */
#include "game/features/tips/NewTipsUtil.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/service/ILayerManager.h"
#include "runtime/display/Stage.h"
#include "runtime/tween/Timeline.h"

namespace {

// Converts a rectangle on the stage to the layer, because the launcher scales and shifts the game. Sizes keep their
// signs: some callers pass −1.
Rect inLayer(const Container& layer, const Rect& onStage)
{
    // A point that was converted to the stage and back may lie a hair below its whole pixel.
    const auto back = [&](double x, double y) {
        // Rounds to 1/1024 of a pixel: 99.9999 becomes 102399.9, then 102400, then 100. Otherwise
        // the truncation in setTipPos() would make it 99.
        const Point point = layer.fromStage({x, y}) * 1024;
        return Point{std::round(point.x), std::round(point.y)} * (1.0 / 1024);
    };
    const Point corner = back(onStage.x, onStage.y);
    // Converting both corners scales the size but leaves out the shift. With a scale of 2, a width
    // of 40 becomes 20.
    const Point size = back(onStage.right(), onStage.bottom()) - corner;
    return {corner.x, corner.y, size.x, size.y};
}

// Fades out a picture of the tip, because the tip's own parts go back to the pool at once.
void fadeOut(NewBaseTips& tip)
{
    const auto [picture, offset] = snapshot(tip);
    if (!picture) return;
    const auto ghost = create<BitmapView>(picture);
    ghost->move(tip.position() + offset);
    // At index 0 the picture lies beneath the other things on the layer, so it does not cover the
    // next tip.
    api().layerManager->getTipLayer().addAt(ghost, 0);
    Tween::to(ghost, 0.2, {.alpha = 0}, {.ease = Ease::circOut, .onEnd = {ghost.get(), &BitmapView::removeFromParent}});
}

} // namespace

BuiltTips plainTip(std::string_view text, int forceWidth)
{
    // `forceWidth` only sets where the text wraps. The width for show() stays −1, so the
    // background still follows the widest line.
    auto tip = create<NewBaseDynamicTips>(forceWidth);
    tip->setTips(text);
    return {std::move(tip)};
}

NewTipsUtil& NewTipsUtil::getInstance()
{
    static PerGame<NewTipsUtil> service;
    return service();
}

NewTipsUtil::NewTipsUtil() = default;

NewTipsUtil::~NewTipsUtil()
{
    // The callback of a pending delay is open() on this object.
    if (delay_) delay_->stop();
}

void NewTipsUtil::addKind(std::type_index type, Builder build)
{
    // A replaced builder keeps its place in the list, and with it its precedence in build().
    const auto known = std::ranges::find(kinds_, type, &decltype(kinds_)::value_type::first);
    if (known == kinds_.end())
        kinds_.emplace_back(type, std::move(build));
    else
        known->second = std::move(build);
}

// --- Showing ---

void NewTipsUtil::show(const Value& info, const Value&, const Rect& rect, const TipsExtraData& data, int forceWidth)
{
    // The arguments are copied first, because hide() may release what they belong to.
    Request request{info, rect, data, forceWidth};
    // Must come before request_ is set, because it resets that. It also stops the last delay, so
    // of several quick requests only the last one opens.
    hide();
    request_ = std::move(request);
    delay_ = delayed(0.1, {this, &NewTipsUtil::open});
    // A click during the delay cancels the tip too, since hide() stops the delay.
    if (auto* stage = Stage::current()) stage->on(ev::click, this, &NewTipsUtil::hide);
}

BuiltTips NewTipsUtil::build(const Request& request) const
{
    const auto& [info, rect, data, forceWidth] = request;
    if (info.isNothing()) return plainTip("\n\n   Loading...\n\n\n");
    if (info.kind() == Value::Kind::text) {
        const auto kind = textKinds_.find(data.type);
        return kind == textKinds_.end() ? plainTip(info.text(), forceWidth) : kind->second(info.text());
    }
    // If `data.info` is no ready-built tip, the second one is null and the main tip stands alone.
    if (auto ready = info.as<NewBaseDynamicTips>()) return {std::move(ready), data.info.as<NewBaseDynamicTips>()};
    // The first builder that returns a value ends the search, even if its main tip is null.
    for (const auto& [type, builder] : kinds_)
        if (auto tips = builder(info, data)) return std::move(*tips);
    return {};
}

void NewTipsUtil::open()
{
    // The copy stays whole even if hide() runs and resets request_ in the meantime.
    const Request request = request_;
    const BuiltTips tips = build(request);
    if (!tips.main) return;
    tips_ = tips;
    // Both tips must be shown before setTipPos(), which reads the sizes that show() gives their
    // backgrounds.
    tips.main->show(tips.width);
    if (tips.compare) tips.compare->show(tips.width);
    setTipPos(request.rect);
    if (ENABLE_EFFECT) glideIn();
}

void NewTipsUtil::setTipPos(const Rect& onStage)
{
    const auto& [main, compare, width] = tips_;
    const Rect rect = inLayer(main->myParent(), onStage);
    const double mainWidth = std::trunc(main->width());
    const double compareWidth = compare ? std::trunc(compare->width()) : 0;
    const double height = std::trunc(std::max(main->height(), compare ? compare->height() : 0));

    // Both tips must fit on the right, or both go left. In a game 1000 wide, with a target from
    // 900 to 940 and a main tip of 100, 1045 is too far, so x is 900 - 5 - 100 = 795.
    const bool left = rect.right() + OFFSET + mainWidth + compareWidth > config().GAME_WIDTH;
    const bool above = rect.bottom() + OFFSET + height > config().GAME_HEIGHT;
    // On the left the compared tip stands further out, so x is at least its width and it never
    // starts below 0.
    const double x = left ? std::max(rect.x - OFFSET - mainWidth, compareWidth) : rect.right() + OFFSET;
    const double y = std::trunc(above ? std::max(rect.y - OFFSET - height, 0.0) : rect.bottom() + OFFSET);
    main->move(std::trunc(x), y);
    if (compare) compare->move(std::trunc(left ? x - compareWidth : x + mainWidth), y);
}

// Lets the tip glide in from the side on which the last tip stood.
void NewTipsUtil::glideIn()
{
    constexpr double way = 25;
    const auto glide = [this](const Ref<NewBaseDynamicTips>& tip, Point by) {
        // The tween runs from here to the place that setTipPos() chose, so that place must be set
        // already.
        const Point start = tip->position() - by;
        showLine_->append(Tween::from(tip, 0.25, {.x = start.x, .y = start.y, .alpha = 0}, {.ease = Ease::cubicOut}));
    };
    const Point moved = lastPlace_ ? tips_.main->position() - *lastPlace_ : Point{};
    showLine_ = create<Timeline>();
    // Only the axis with the larger move counts, or both if equal. After a move of 200 across and
    // −30 down, the tip starts 25 to the left. The first tip has no last place and only fades in.
    glide(tips_.main, {std::abs(moved.x) >= std::abs(moved.y) ? std::clamp(moved.x, -way, way) : 0,
                       std::abs(moved.x) <= std::abs(moved.y) ? std::clamp(moved.y, -way, way) : 0});
    if (tips_.compare) glide(tips_.compare, {way, 0});
    showLine_->play();
}

void NewTipsUtil::hide()
{
    if (const auto delay = std::exchange(delay_, nullptr)) delay->stop();
    request_ = {};
    hoveredNow_ = nullptr;
    if (const auto line = std::exchange(showLine_, nullptr)) line->clear();
    // tips_ is emptied first, so a nested call of hide() would find no tip to hide again.
    const BuiltTips tips = std::exchange(tips_, {});
    // A request cancelled before its tip opened leaves the last place as it was.
    if (tips.main) lastPlace_ = tips.main->position();
    for (const auto& tip : {tips.main, tips.compare}) {
        if (!tip) continue;
        // The picture must be taken before the tip's hide() gives its parts back to the pool.
        if (ENABLE_EFFECT) fadeOut(*tip);
        tip->hide();
    }
}

// --- Tips that show by themselves ---

void NewTipsUtil::addTipShow(DisplayObject* obj, const Value& info, const Rect& rect, const TipsExtraData& data)
{
    if (!obj) return;
    hovered_[obj] = {info, rect, data};
    obj->on(ev::rollOver, this, &NewTipsUtil::rolledOver);
    // Rolling out closes whatever tip shows, while leaving the stage closes only the object's own,
    // as left() checks.
    obj->on(ev::rollOut, this, &NewTipsUtil::hide);
    obj->on(ev::leaveStage, this, &NewTipsUtil::left);
}

void NewTipsUtil::removeTipShow(DisplayObject* obj)
{
    if (!hovered_.erase(obj)) return;
    obj->off(ev::rollOver, this, &NewTipsUtil::rolledOver);
    obj->off(ev::rollOut, this, &NewTipsUtil::hide);
    obj->off(ev::leaveStage, this, &NewTipsUtil::left);
}

void NewTipsUtil::rolledOver(PointerEvent& event)
{
    const auto* request = hovered_.find(event.currentTarget());
    if (!request) return;
    // The small rectangle stands for the pointer. With OFFSET, the tip begins 3 + 5 = 8 pixels
    // right of it and below, if the layer is not scaled.
    show(request->info, nullptr, {event.stagePoint.x, event.stagePoint.y, 3, 3}, request->data);
    // Must follow show(), whose call of hide() clears this.
    hoveredNow_ = event.currentTarget();
}

void NewTipsUtil::left(Event& event)
{
    // An object that vanishes while another one's tip shows must not close that tip.
    if (hoveredNow_ == event.currentTarget()) hide();
}
