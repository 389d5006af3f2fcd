/*
 * Brings texts to the player as floating tips, message boxes or lines of the event list. The boxes
 * all go through alert(), which hands their options to the alert service. Both confirm functions
 * take the look of the box from question() and differ in the close handler, which acts on the
 * player's answer.
 */
#include "game/core/common/notice.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/settings.h"
#include "game/widgets/view/IQuickTips.h"

namespace {

AlertOptions question(std::string_view html, const ConfirmOptions& options)
{
    AlertOptions box;
    box.text = html;
    box.title = LanguageManager::getWord(options.titleKey);
    box.flags = MAlertFlag::OK | MAlertFlag::CANCEL;
    box.textAlign = options.textAlign;
    box.textType = options.textType;
    return box;
}

} // namespace

void noticeText(std::string_view html)
{
    if (!html.empty()) api().quickTips->show(html);
}

Ref<Container> alert(AlertOptions options)
{
    return api().alerts->show(std::move(options));
}

void alertTableError(std::string_view text, AlertTitle title)
{
    AlertOptions box;
    box.text = text;
    // With AlertTitle::none the title keeps the default of AlertOptions.
    if (title == AlertTitle::common) box.title = LanguageManager::getAlertTitle();
    alert(std::move(box));
}

void alertFileError(std::string_view path, std::function<void()> whenGone)
{
    // "a/b/c.swf?v=1/2" gives "c.swf". The query is cut off first, because it may hold slashes
    // itself.
    const std::string file = split(split(path, "?").front(), "/").back();
    AlertOptions box{.text = "加载数据出错: " + escapeMarkup(file), .title = "提示"};
    // The handler is set only when there is something to call, because calling an empty
    // std::function throws.
    if (whenGone) box.clickClose = [whenGone = std::move(whenGone)](int) { whenGone(); };
    alert(std::move(box));
}

void confirm(std::string_view html, std::function<void()> onOk, const ConfirmOptions& options)
{
    AlertOptions box = question(html, options);
    box.close = [onOk = std::move(onOk)](CloseResult answer) {
        if (answer.detail == MAlertFlag::OK) onOk();
    };
    alert(std::move(box));
}

void confirmBySetting(int settingId, std::string_view html, std::function<bool()> act, Remember remember,
                      const ConfirmOptions& options)
{
    if (game().setting->getById(settingId)->param() == 0) {
        // The result isn't used here, so the setting stays 0 even when `act` returns false.
        act();
        return;
    }
    AlertOptions box = question(html, options);
    box.showTip = true;
    box.close = [settingId, act = std::move(act), remember](CloseResult answer) {
        // `act` runs only after OK. After any other answer `done` is false, and the setting
        // changes only with Remember::always.
        const bool done = answer.detail == MAlertFlag::OK && act();
        if (done || remember == Remember::always)
            game().setting->getById(settingId)->setParam(answer.noShowAngin == 1 ? 0 : 1);
    };
    alert(std::move(box));
}

Container* alertLayer()
{
    return game().isInBattleScene ? &api().layerManager->getBattleTip() : nullptr;
}

void sceneLine(std::string_view html)
{
    bus::scene().emit(SceneModuleEvent::ADD_EVENTLIST, html);
}
