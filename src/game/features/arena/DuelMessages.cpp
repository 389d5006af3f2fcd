#include "game/features/arena/DuelMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/busy.h"
#include "game/core/service/settings.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/panel/CountdownBox.h"
#include "game/world/scene/MapTemplateList.h"

namespace {

bool mayBeInvited()
{
    const bool goodPlace = (MapTemplateList::isInCommonScene() && !busy::escorting())
                           || MapTemplateList::isInClubPearlMap(game().currentMapId());
    const auto& modules = *api().moduleManager;
    return game().setting->getById(SettingType::REJUEST_QIECUO)->param() != 1 && !busy::godRoom() && goodPlace
           && !busy::towerSweep() && !modules.getModule(ModuleType::MULTI_ATHLETICS)
           && !modules.getModule(ModuleType::JUMP_POINT);
}

std::string refuseCaption(int secondsLeft)
{
    return ui::LanguageUI::captions().REFUSE_LABEL + '(' + std::to_string(secondsLeft) + ')';
}

} // namespace

QiecuoRequestHandler::QiecuoRequestHandler()
    : countdown_(create<ui::CountdownBox>(COUNT_TIME, ui::CountdownBox::Button::last, refuseCaption))
{
}

QiecuoRequestHandler::~QiecuoRequestHandler() = default;

void QiecuoRequestHandler::handlePackage(PackageIn& in)
{
    if (!mayBeInvited()) return;
    const int64_t inviter = in.readNumber();
    const std::string name = in.readString();

    AlertOptions box;
    box.text = LanguageManager::getWord("qiecuoInvite", escapeMarkup(name));
    box.title = LanguageManager::getAlertTitle();
    box.flags = MAlertFlag::ACCEPT | MAlertFlag::REFUSE;
    box.textAlign = "left";
    box.close = [inviter](CloseResult answer) {
        using Reply = QiecuoReplyHandler;
        Reply::sendReply(inviter, answer.detail == MAlertFlag::ACCEPT ? Reply::ACCEPT : Reply::REFUSE);
    };
    countdown_->close(); // first, or the new box would queue behind the old one
    countdown_->show(alert(std::move(box)));
}

void QiecuoRequestHandler::dispose()
{
    countdown_->close();
}

void QiecuoMsgHandler::handlePackage(PackageIn& in)
{
    notice("qiecuoErrTip_" + std::to_string(in.readByte()));
}
