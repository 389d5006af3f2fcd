/*
 * Turns a duel invitation into a timed question and sends the player's choice back to the inviter.
 * mayBeInvited() decides first, before anything is read from the package. A duel that fails on the
 * server is reported by a notice.
 */
#include "game/features/arena/DuelMessages.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/busy.h"
#include "game/core/service/settings.h"
#include "game/world/scene/MapTemplateList.h"

namespace {

bool mayBeInvited()
{
    // Escorting rules out only the common scene; on the pearl map it doesn't matter.
    const bool goodPlace = (MapTemplateList::isInCommonScene() && !busy::escorting())
                           || MapTemplateList::isInClubPearlMap(game().currentMapId());
    const auto& modules = *api().moduleManager;
    return game().setting->getById(SettingType::REJUEST_QIECUO)->param() != 1 && !busy::godRoom() && goodPlace
           && !busy::towerSweep() && !modules.getModule(ModuleType::MULTI_ATHLETICS)
           && !modules.getModule(ModuleType::JUMP_POINT);
}

} // namespace

void QiecuoRequestHandler::handlePackage(PackageIn& in)
{
    if (!mayBeInvited()) return;
    const int64_t inviter = in.readNumber();
    const std::string name = in.readString();

    // The id is captured by value because the answer can come after handlePackage() has returned.
    const auto reply = [inviter](bool accepted) {
        using Reply = QiecuoReplyHandler;
        Reply::sendReply(inviter, accepted ? Reply::ACCEPT : Reply::REFUSE);
    };
    question_.ask({.text = LanguageManager::getWord("qiecuoInvite", escapeMarkup(name)),
                   .title = LanguageManager::getAlertTitle(),
                   .textAlign = "left"},
                  reply);
}

void QiecuoMsgHandler::handlePackage(PackageIn& in)
{
    // The byte completes the key of the text: 3 gives "qiecuoErrTip_3".
    notice("qiecuoErrTip_" + std::to_string(in.readByte()));
}
