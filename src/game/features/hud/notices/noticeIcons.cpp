/*
 * Decides what a click on each kind of notice does. Several icons ask the player about the oldest
 * record and send the answer from the callback of the box. ClubIcon and DoubleSitIcon take the
 * record off the bar as soon as the box is up, so their callbacks hold the record and not the
 * icon. MarryDivorceIcon stays until its answer, while FriendIcon and MarryIcon hand over all
 * their requests together.
 */
#include "game/features/hud/notices/noticeIcons.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/guild/membership/ClubJoinMessages.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/notices/FriendAddPanel.h"
#include "game/features/marriage/MarryMessages.h"
#include "game/features/quest/TaskItemList.h"
#include "game/widgets/skin/HoverTip.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/panel/MAlert.h"

using LanguageManager::getWord;
using MAlertFlag::AGREE;
using MAlertFlag::REFUSE;

namespace {

// The box outlives the icon: let `answered` hold the record.
AlertOptions question(std::string text, std::function<void(CloseResult)> answered)
{
    return {.text = std::move(text),
            .title = LanguageManager::getAlertTitle(),
            .flags = AGREE | REFUSE,
            .close = std::move(answered)};
}

} // namespace

void ClubIcon::onClickIcon()
{
    const auto invitation = oldest();
    if (!invitation) return;
    alert(question(getWord("tarne.club.mainPanel_inviteJoinTip", escapeMarkup(invitation->masterName),
                           escapeMarkup(invitation->clubName)),
                   [invitation](CloseResult answer) {
                       // The box can close without either answer. Then nothing is sent, though the
                       // invitation has left the bar.
                       if (answer.detail == AGREE || answer.detail == REFUSE)
                           ResponesInviteJoinClubHandler::send(invitation->clubID, answer.detail == AGREE);
                   }));
    // Done without waiting for the answer, so the next click asks about the next invitation.
    SetIconBar::removeClubIcon(invitation);
}

// The requests are those that wait when the art is in: there may be others by then, or none.
void FriendIcon::onClickIcon()
{
    // The callback captures nothing and looks the icon up again, because this icon may be gone
    // when the art arrives.
    ui::loadArt("friendAdd.swf", [] {
        const auto* bar = SetIconBar::iconBar();
        if (const auto icon = bar ? bar->getIcon<FriendIcon>() : nullptr) FriendAddPanel::show(icon->records());
    });
}

// --- Meditating side by side ---

void DoubleSitIcon::init()
{
    KeyedIcon::init();
    bus::scene().on(SceneModuleEvent::DOUBLE_STI_BTN_HIDE, this, &DoubleSitIcon::withdrawn);
}

void DoubleSitIcon::onClickIcon()
{
    const auto invitation = oldest();
    if (!invitation) return;
    // Captures the record and not `this`: the icon can go with its last record while the box is
    // still open.
    const auto answered = [invitation](CloseResult answer) {
        if (answer.detail != AGREE && answer.detail != REFUSE) return;
        // Accepting one invitation takes all the others off the bar too. A refusal leaves them
        // waiting.
        if (answer.detail == AGREE) SetIconBar::removeAllDoubleSit();
        // The result is 0 for yes and 1 for no: refusing player 7 emits id 7 with result 1.
        bus::scene().emit(SceneModuleEvent::DOUBLE_SIT_ANSWER, record({{"id", invitation->playerID},
                                                                       {"result", answer.detail == AGREE ? 0 : 1},
                                                                       {"platform", invitation->platform}}));
    };
    auto options = question(
        escapeMarkup(invitation->playerName) + getWord("qorv.core.view.iconBar.icon.DoubleSitIcon.lan0"), answered);
    options.mode = -1;
    ui::MTimerAlert::show(10, 0, std::move(options));
    SetIconBar::removeDoubleSitIcon(invitation);
}

void DoubleSitIcon::withdrawn(DataEvent& event)
{
    const auto invitation = oldest();
    if (invitation && invitation->playerID == event.data["playerId"].toInt64())
        SetIconBar::removeDoubleSitIcon(invitation);
}

void DoubleSitIcon::dispose()
{
    // The bus isn't part of the icon, so the listener from init() has to be taken off here, or a
    // later event would reach a disposed icon.
    bus::scene().off(SceneModuleEvent::DOUBLE_STI_BTN_HIDE, this, &DoubleSitIcon::withdrawn);
    KeyedIcon::dispose();
}

// --- Marriage ---

void MarryIcon::onClickIcon()
{
    const auto askers = listOf(dataList());
    SetModuleUtils::addMarry({.panelId = ToMarryData::ASK_FOR_INVITATION_PANEL_ID, .data = askers});
    // Comes last, because the icon may be destroyed with its removal. No member may be used after
    // it.
    SetIconBar::removeIcon(this);
}

void MarryDivorceIcon::onClickIcon()
{
    // Stops a second box while the first exists. The weak reference empties by itself when the box
    // is gone, and a click can ask again.
    if (question_) return;
    const auto request = oldest();
    // An icon without a record has nothing to ask and is taken off the bar.
    if (!request) return SetIconBar::removeIcon(this);
    const std::string name = escapeMarkup(request->nickname);
    // Uid and name are copied and the icon is held by a Ref, since the request can expire while
    // the box is open. IconBar::removeIcon() ignores an icon that it no longer holds.
    const auto answered = [icon = Ref<BaseIcon>(this), uid = request->uid, name](CloseResult answer) {
        // Unlike in the other questions, closing the box in any way but AGREE counts as a refusal
        // and is sent.
        const bool refused = answer.detail != AGREE;
        MarryAgreeDivorceAnswerHandler::send(refused, uid);
        const auto& captions = ui::LanguageUI::captions();
        // The notice repeats the caption of the chosen answer without its first space, so "O K"
        // would read "OK".
        notice("tarne.marry.agreeDivorceRequestAnswer",
               replaceFirst(refused ? captions.REFUSE_LABEL : captions.AGREE_LABEL, " ", ""), name);
        SetIconBar::removeIcon(icon.get());
    };
    const auto spouse =
        getWord(request->sex == CareerType::FEMALE ? "qorv.core.view.iconBar.icon.MarryDivorceIcon.lan0"
                                                   : "qorv.core.view.iconBar.icon.MarryDivorceIcon.lan1");
    // The box holds the callback, and the callback holds the icon. A strong reference back to the
    // box would close the ring and keep both alive.
    question_ = alert(question(getWord("tarne.marry.agreeDivorceRequest", name, spouse), answered));
}

void MarryDivorceAnswerIcon::onClickIcon()
{
    // This alert only tells the player something and sends nothing, so the icon can go at once.
    if (const auto answer = oldest())
        alert({.text = getWord(answer->notagree ? "tarne.marry.agreeDivorceRequestAnswerRefuse"
                                                : "tarne.marry.agreeDivorceRequestAnswerAgree",
                               escapeMarkup(answer->nickname)),
               .title = LanguageManager::getAlertTitle()});
    SetIconBar::removeIcon(this);
}

// --- Escort ---

TransportIcon::TransportIcon()
    : BaseIcon("184001"), tip_(textTip(*this, [] { return getWord("qorv.common.transportAssetTip"); }))
{
}

TransportIcon::~TransportIcon() = default;

// The record stays on the bar, so the player can click again during the escort. Without a
// transport quest the click does nothing.
void TransportIcon::onClickIcon()
{
    const auto quest = game().taskInfo->getTransportTask();
    if (quest) bus::scene().emit(SceneModuleEvent::WALKTONPC, quest->getTemplate()->submitNpc);
}
