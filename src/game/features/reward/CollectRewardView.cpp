/*
 * Builds a panel with a picture, a caption, an explanation and a claim button, and sends the claim
 * when the button is clicked. configUI() lays the pieces out around one box and connects the
 * button, and dispose() disconnects it before the base class cleans up.
 */
#include "game/features/reward/CollectRewardView.h"

#include "game/core/app/GlobalData.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/deploy/JSUtils.h"
#include "game/features/reward/gifts.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"

CollectRewardView::CollectRewardView() : MPanel(create<BitmapView>(ui::sharedPicture("collect.title")), true, 0.5) {}

CollectRewardView::~CollectRewardView() = default;

void CollectRewardView::configUI()
{
    // Heights are derived from this box: its bottom is 4 + 124 = 128, so the explanation, 48 high,
    // starts at 80 and ends on the edge, and the button starts at 133.
    constexpr Rect box{10, 4, 292, 124};
    MPanel::configUI();
    setPanelSize(320, 205);

    addContent(ui::BackgroundUtils::setBackground({{"qorv.ui.BorderAsset001", box}}));
    const auto picture = create<BitmapView>(ui::sharedPicture("collect.icon"));
    addCentred(picture, box.y + 12);

    const auto line = create<ui::MAssetLabel>(LanguageManager::getWord("qorv.core.view.collect.CollectRewardView.lan1"),
                                              ui::MAssetLabel::LABELTYPE_0014, TextField::AutoSize::left);
    // The caption takes its x from the picture, so the picture must have been centred by now.
    line->move(picture->x() + picture->width() + 6, box.y + 30);
    addContent(line);

    const auto explanation =
        ui::wrappedText(ui::formatWith(ui::textFormat(12, 0xFFFFFF), {.align = Align::centre, .leading = 6}));
    explanation->setWidth(contentWidth());
    explanation->setHeight(48);
    explanation->setHtmlText(LanguageManager::getWord(game().platform == "tovrin"
                                                          ? "qorv.core.view.collect.CollectRewardView.lan0tovrin"
                                                          : "qorv.core.view.collect.CollectRewardView.lan0"));
    addCentred(explanation, box.bottom() - 48);

    claimBtn_ =
        create<ui::MCacheAsset1Btn>(0, LanguageManager::getWord("qorv.core.view.collect.CollectRewardView.lan2"));
    claimBtn_->on(ev::click, this, &CollectRewardView::claim);
    addCentred(claimBtn_, box.bottom() + 5);
}

// The view stays open until the server has answered.
void CollectRewardView::claim()
{
    CollectRewardSocketHandler::send(CollectRewardSocketHandler::claim);
    JSUtils::addFavorite();
}

void CollectRewardView::dispose()
{
    // The button is null if configUI() hasn't run.
    if (claimBtn_) claimBtn_->off(ev::click, this, &CollectRewardView::claim);
    ui::disposePart(claimBtn_);
    MPanel::dispose();
}
