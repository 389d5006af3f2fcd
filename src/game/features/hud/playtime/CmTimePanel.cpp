/*
 * Shows a button and, beside it, a box with the time online. configUI() builds the parts, writes
 * the first text and joins the tick manager, whose ticks then drive update(). The time comes from
 * playTime at each refresh, so nothing is counted here. dispose() must leave the tick manager
 * again.
 */
#include "game/features/hud/playtime/CmTimePanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/DateUtil.h"
#include "game/features/hud/playtime/playTime.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

using namespace ui;

CmTimePanel::CmTimePanel() : text_(staticText(formatWith(textFormat(12, 0xFFFFFF), {.align = Align::centre}))) {}

CmTimePanel::~CmTimePanel() = default;

void CmTimePanel::configUI()
{
    constexpr Rect box{0, 0, 100, 50};
    MSprite::configUI();
    const auto button = create<MBitmapButton>(AssetUtil::getAsset<Bitmap>("qorv.common.CmBtnAsset"), std::nullopt);
    button->move(0, halfDown(box.height - button->height()));
    button->on(ev::click, [] { playTime::openRegistration(); });
    add(button);

    const auto background = BackgroundUtils::setBackground({{"NewTipBg", box}});
    background->move(button->width() + 10, 0);
    add(background);

    text_->setMultiline(true);
    // The width and the offset together centre the text in the box: with a button 30 wide, the
    // text is 70 wide and begins 15 inside the box.
    text_->setWidth(box.width - button->width());
    text_->setHeight(36);
    text_->move(background->x() + halfDown(button->width()), halfDown(box.height - text_->height()));
    add(text_);
    refresh();
    api().tickManager->addTick(this);
}

void CmTimePanel::update(int, double)
{
    // Ticks may come much more often than once a second, so the clock decides when the text is
    // rewritten.
    if (clock::millis() - refreshed_ >= 1000) refresh();
}

void CmTimePanel::refresh()
{
    refreshed_ = clock::millis();
    text_->setText(LanguageManager::getWord("tarne.login.activeTime") + "\n"
                   + DateUtil::convertToStr(playTime::secondsOnline()));
}

void CmTimePanel::dispose()
{
    // Keeps the panel alive until the end, even if leaving the tick manager or its parent drops
    // the last reference.
    const Ref<CmTimePanel> held(this);
    api().tickManager->removeTick(this);
    DisposeUtil::dispose(*this);
    MSprite::dispose();
}
