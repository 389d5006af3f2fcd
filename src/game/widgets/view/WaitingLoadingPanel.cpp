/*
 * Shows a box with a text, a percentage and, if the caller gives a callback, a button to cancel.
 * setup() asks for the art and artArrived() builds the box from it; until then show() only stores
 * the request. A new request replaces the one before, and setProgress() writes behind its
 * description.
 */
#include "game/widgets/view/WaitingLoadingPanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/display.h"
#include "game/core/loader/untilLoaded.h"
#include "game/core/module/ModuleList.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/skin/layout/layouts.h"
#include "runtime/base/numbers.h"

void WaitingLoadingPanel::setup()
{
    const auto& paths = *api().pathManager;
    loadUiForGame(paths.getUiPath(paths.getUiNameByPlatform("logo.swf")), {this, &WaitingLoadingPanel::artArrived});
}

void WaitingLoadingPanel::artArrived()
{
    auto box = create<skin::Container>();
    box->setSkin(skin::layout(api().pathManager->getUiNameByPlatform("logoSkin")));
    label_ = skin::part<skin::Label>(*box, "txtDescript");
    closeBtn_ = skin::part<skin::Button>(*box, "closeBtn");
    hitArea(box->graphics(), {0, 0, 3000, 3000});
    // From here on show() displays a request at once. centre() uses box_ without a check, so the
    // call and the size event have to come after this.
    box_ = std::move(box);

    centre();
    closeBtn_->on(ev::click, this, &WaitingLoadingPanel::cancelled);
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &WaitingLoadingPanel::centre);
    if (pending_) show(std::move(request_));
}

void WaitingLoadingPanel::centre()
{
    // Passes the size of the skin, because the hit area of 3000 by 3000 is far larger than the
    // visible box.
    centreInGame(*box_, {box_->skin()->width, box_->skin()->height});
}

void WaitingLoadingPanel::showLoading(std::string_view text, Fn cancel)
{
    show({std::string(text), true, std::move(cancel)});
}

void WaitingLoadingPanel::showModuleLoading(int moduleId, Fn cancel)
{
    const auto* module = ModuleList::getInfo(moduleId);
    show({module ? module->name() : "", false, std::move(cancel)});
}

void WaitingLoadingPanel::show(Request request)
{
    request_ = std::move(request);
    pending_ = !box_;
    if (pending_) return;
    api().layerManager->getTipLayer().add(box_);
    closeBtn_->setVisible(request_.cancel != nullptr);
    if (request_.writesLabel) label_->setText(request_.description);
}

void WaitingLoadingPanel::setProgress(double loaded, double total, std::string_view text)
{
    // Progress that is reported before the art has arrived is dropped.
    if (!label_) return;
    // 1 of 3 gives 33.3%; a total of 0 gives 0.0% and avoids the division.
    label_->setText(request_.description + std::string(text)
                    + LanguageManager::getWord("qorv.core.view.WaitingLoadingPanel.lan0")
                    + fixedText(total > 0 ? loaded / total * 100 : 0, 1) + "%");
}

void WaitingLoadingPanel::cancelled()
{
    // A copy, because hide() clears the stored callback.
    const auto cancel = request_.cancel;
    hide(); // comes first, because the callback may show the box for something else
    if (cancel) cancel();
}

void WaitingLoadingPanel::hide()
{
    if (box_) box_->removeFromParent();
    request_.cancel = nullptr;
    // Otherwise a request that was hidden early would still show up when the art arrives.
    pending_ = false;
}
