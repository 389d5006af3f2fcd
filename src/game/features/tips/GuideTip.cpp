#include "game/features/tips/GuideTip.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/art/IMovieManager.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/loader/untilLoaded.h"
#include "game/core/service/PathManager.h"
#include "runtime/display/Stage.h"
#include "runtime/package/Clip.h"
#include "runtime/text/TextField.h"

namespace {

// The four sides, in the order of show()'s `dir`. The origin of a bubble is its point. The bare arrow points left until
// it is turned.
constexpr struct {
    std::string_view bubble;
    Point middle; // the middle of that side, in parts of the target's size
    double rotation;
    Point centring; // what centres the arrow there, in parts of its turned size
} sides[]{
    {"qorv.common.GuideTipAsset3_right", {0, 0.5}, 180, {0, 0.5}},
    {"qorv.common.GuideTipAsset3_left", {1, 0.5}, 0, {0, -0.5}},
    {"qorv.common.GuideTipAsset3_up", {0.5, 1}, 90, {0.5, 0}},
    {"qorv.common.GuideTipAsset3_down", {0.5, 0}, -90, {-0.5, 0}},
};

Point partOf(Point size, Point part)
{
    return {size.x * part.x, size.y * part.y};
}

} // namespace

GuideTip& GuideTip::getInstance()
{
    static PerGame<GuideTip> guide;
    return guide();
}

GuideTip::GuideTip() = default;
GuideTip::~GuideTip() = default;

void GuideTip::init()
{
    setTakesPointer(false);
    // Has a low priority, because the views must move first.
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &GuideTip::follow, {.priority = -1});
    loadForGame(api().pathManager->getUiPath("guide.swf"), {this, &GuideTip::artArrived});
}

void GuideTip::artArrived(ILoader* loader)
{
    light_ = AssetUtil::getAssetOr<Clip>("qorv.common.GuideTipAsset4");
    ignorePointer(*light_);

    constexpr double swing = 50; // room for the arrow's way to and fro
    if (const auto arrow = AssetUtil::getAsset<DisplayObject>("qorv.common.GuideTipAsset2");
        arrow && arrow->height() >= 1)
        arrow_ = api().movieManagerApi->getMovieWrapper(arrow, arrow->width() + swing, arrow->height());

    for (size_t side = 0; side < bubbles_.size(); ++side) {
        bubbles_[side] = AssetUtil::getAssetOr<Clip>(sides[side].bubble);
        bubbles_[side]->on(ev::click, this, &GuideTip::clicked);
    }
    arrange();
    loader->dispose();
}

void GuideTip::show(std::string_view mes, int dir, const Rect& rect, const std::function<void(GuideTip&)>& callBack,
                    bool addLight, const Callback<>& clickCallBack)
{
    hide();
    shown_ = {std::string(mes), {rect.width, rect.height}, addLight, clickCallBack};
    if (dir >= 1 && dir <= std::ssize(sides)) side_ = static_cast<size_t>(dir) - 1;
    move(rect.x, rect.y);
    arrange();
    if (callBack) callBack(*this);
    findTarget();
}

// Finds the object under the middle of the rectangle, which the guide follows from then on.
void GuideTip::findTarget()
{
    target_ = nullptr;
    if (!shown_ || !stage()) return;
    const auto beneath = stage()->objectsAt(toStage(partOf(shown_->size, {0.5, 0.5})));
    const auto found = std::ranges::find_if(beneath, [this](const auto& object) { return !contains(object.get()); });
    if (found == beneath.end() || *found == stage()) return;
    target_ = *found;
    fromTarget_ = position() - parent()->fromStage(target_->toStage({}));
}

void GuideTip::follow()
{
    if (const auto target = target_.lock(); target && target->stage() && stage())
        move(parent()->fromStage(target->toStage({})) + fromTarget_);
}

void GuideTip::hide()
{
    shown_.reset();
    if (arrow_) arrow_->stop();
    removeAll();
    removeFromParent();
}

void GuideTip::arrange()
{
    if (!shown_ || !light_) return;
    light_->goTo(1);
    light_->setWidth(shown_->size.x);
    light_->setHeight(shown_->size.y);
    if (shown_->mes.empty()) {
        add(light_);
        addArrow(shown_->size);
    } else {
        addBubble(shown_->mes, shown_->size);
        if (shown_->addLight) add(light_);
    }
}

void GuideTip::addArrow(Point size)
{
    if (!arrow_) return;
    const auto& side = sides[side_];
    arrow_->setRotation(side.rotation);
    arrow_->move(partOf(size, side.middle) + partOf({arrow_->width(), arrow_->height()}, side.centring));
    arrow_->gotoAndPlay(1, true);
    add(arrow_);
}

void GuideTip::addBubble(const std::string& mes, Point size)
{
    const auto& bubble = bubbles_[side_];
    bubble->move(partOf(size, sides[side_].middle));
    add(bubble);

    const auto* body = cast<Container>(bubble->childByName("tipMc"));
    auto* text = body ? cast<TextField>(body->childByName("txt")) : nullptr;
    if (!text) return;
    // The text stays centred where the art has it.
    const double middle = text->y() + text->height() / 2;
    text->setHtmlText(mes);
    text->setHeight(text->textHeight() + 4);
    text->setY(middle - text->height() / 2);
}

void GuideTip::clicked()
{
    if (shown_) shown_->clickCallBack();
}
