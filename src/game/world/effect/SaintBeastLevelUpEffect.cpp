/*
 * Shows a celebration over the whole game: two animated clips and two lines of text on a dark
 * layer. play() starts the clock and the art load together, so build() may come late or not at
 * all. update() counts the time and then starts the shrinking, whose end calls dispose(). showing_
 * links these steps, for it tells a late build() that the show is over.
 */
#include "game/world/effect/SaintBeastLevelUpEffect.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/display.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/service/FontType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "runtime/base/numbers.h"
#include "runtime/tween/Tween.h"

namespace {

constexpr double showTime = 5000;

Point middleOfGame()
{
    return {1.0 * halfDown(config().GAME_WIDTH), 1.0 * halfDown(config().GAME_HEIGHT)};
}

} // namespace

void SaintBeastLevelUpEffect::play(Container& container)
{
    showing_ = true;
    api().tickManager->addTick(this);
    container.add(this);
    api().loaderAPI->loadUiSwf(api().pathManager->getUiPath("SaintBeastLevelUpEffect.swf"),
                               {this, &SaintBeastLevelUpEffect::build}, 3);
}

void SaintBeastLevelUpEffect::build()
{
    // The load can finish after the time is up or after dispose(). Building then would fill an
    // effect that is shrinking or gone.
    if (!showing_) return;
    paintRect(graphics(), {0, 0, 1.0 * config().GAME_WIDTH, 1.0 * config().GAME_HEIGHT}, 0, 0.8);

    const Point middle = middleOfGame();
    sun_ = addClip("SaintBeastLevelUpEffect.sun", middle);
    // Jumping back to 1 leaves frame 0 out of the repeats, and a clip of one frame has no frame 1.
    // The handler holds a plain pointer, since a Ref inside the clip's own handler would keep the
    // clip alive.
    if (sun_ && sun_->frames() > 1) sun_->onFrame(sun_->frames() - 1, [sun = sun_.get()] { sun->goTo(1); });
    partner_ = addClip("SaintBeastLevelUpEffect.partner", middle + Point{10, 20});
    if (partner_) partner_->onFrame(partner_->frames() - 1, Callback<>(this, &SaintBeastLevelUpEffect::partnerEnded));
    addLabel("tarne.common.saintBeastLevelUp1", middle.y - 200);
    addLabel("tarne.common.saintBeastLevelUp2", middle.y + 100);
}

Ref<Clip> SaintBeastLevelUpEffect::addClip(std::string_view name, Point at)
{
    auto clip = AssetUtil::getAsset<Clip>(name);
    if (!clip) return nullptr;
    clip->move(at);
    add(clip);
    return clip;
}

void SaintBeastLevelUpEffect::partnerEnded()
{
    partner_->stop();
    if (partner_->frames() > 1) partner_->goTo(partner_->frames() - 1);
    Tween::to(partner_, 0.2,
              {.filter = glow(CategoryType::getQualityColor(CategoryType::QUALITY_purple), 0.8, 8, 8, 4)});
}

void SaintBeastLevelUpEffect::addLabel(std::string_view key, double y)
{
    const ui::LabelStyle style(ui::textFormat(30, 0xFFFFFF, FontType::FONT_LISHU), {glow(0xC80CC2, 1, 6, 6, 3, 3)});
    const auto label = create<ui::MAssetLabel>(LanguageManager::getWord(key), style);
    label->move((config().GAME_WIDTH - label->textWidth()) / 2.0, y);
    add(label);
    Tween::from(label, 2, {.alpha = 0});
}

void SaintBeastLevelUpEffect::update(int, double dt)
{
    count_ += dt;
    if (count_ < showTime) return;
    showing_ = false;
    if (sun_) sun_->stop();
    graphics().clear();
    const Point middle = middleOfGame();
    // Moving to the middle while scaling to 0 keeps the middle in place: with a middle of 500,
    // halfway gives 250 + 0.5 * 500 = 500.
    Tween::to(this, 0.5, {.x = middle.x, .y = middle.y, .scaleX = 0, .scaleY = 0, .alpha = 0},
              {.ease = Ease::cubicInOut, .onEnd = {this, &SaintBeastLevelUpEffect::dispose}});
    // count_ stays above the limit, so a further tick would start a second shrinking.
    api().tickManager->removeTick(this);
}

void SaintBeastLevelUpEffect::dispose()
{
    // Leaving the tick manager and the parent may drop the last other references, so this one
    // lasts until the method ends.
    const Ref<SaintBeastLevelUpEffect> held(this);
    showing_ = false;
    api().tickManager->removeTick(this);
    for (const auto& clip : {sun_, partner_})
        if (clip) clip->stop();
    Tween::stopAll(held, true);
    removeFromParent();
}
