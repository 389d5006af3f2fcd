/*
 * Turns the server's messages about the bond and the wedding into stored state, panels and icons.
 * Handlers that change the bond write it through ownBond() first and then emit on bus::marry(), so
 * that listeners find the new values. Proposals, bookings and invitations are packed into a record
 * for a panel of the marriage module, while divorce messages and requests for an invitation go to
 * SetIconBar. The reads follow the packet's layout, so their order matters.
 */
#include "game/features/marriage/MarryMessages.h"

#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/marriage/MarryPlayerInfo.h"

namespace {

// Returns the stored bond itself: writing through the reference changes it, and a handler that
// wants a draft has to copy it.
MarrySelfInfo& ownBond()
{
    return game().marryInfo->marrySelfInfo;
}

void openPanel(int panelId, const Ref<Record>& data = nullptr)
{
    SetModuleUtils::addMarry({.panelId = panelId, .data = data});
}

} // namespace

// --- The bond ---

void MarrySelfInfoHandler::handlePackage(PackageIn& in)
{
    // The draft starts from the stored bond because clearMarryStateData() leaves guests,
    // anniversaries and paradeEver alone, and these have to survive the message. The stored bond
    // is replaced once everything is read.
    MarrySelfInfo bond = ownBond();
    bond.clearMarryStateData();
    bond.state = in.readByte();
    // Only these two states have more data to read. For any other the cleared fields stay empty.
    if (bond.state == MarryPlayerInfo::ENGAGE) bond.engageData(in);
    if (bond.state == MarryPlayerInfo::MARRY) bond.marryData(in);
    ownBond() = std::move(bond);
    bus::marry().emit(MarryModuleEvent::UPDATE_MARRY_STATE);
}

void MarryBeProposalSocketHandler::handlePackage(PackageIn& in)
{
    const auto proposal = record();
    proposal->set("playerId", in.readNumber());
    proposal->set("nick", in.readString());
    openPanel(ToMarryData::PASSIVE_PROPOSAL_PANEL_ID, proposal);
}

void MarryProposalResultSocketHandler::handlePackage(PackageIn& in)
{
    const auto answer = record();
    answer->set("result", in.readByte());
    answer->set("playerId", in.readNumber());
    answer->set("nick", in.readString());
    openPanel(ToMarryData::PROPOSAL_RESULT_PANEL_ID, answer);
}

void MarryAgreeDivorceGetRequestHandler::handlePackage(PackageIn& in)
{
    // The fields are read into locals first because C++ leaves the order of evaluating function
    // arguments open. Reads inside the create() call could take them in the wrong order.
    const int64_t userId = in.readNumber();
    const std::string nick = in.readString();
    const int sex = in.readByte();
    SetIconBar::addMarryDivorceIcon(create<MarryDivorceData>(userId, nick, sex));
}

void MarryAgreeDivorceAnswerResultHandler::handlePackage(PackageIn& in)
{
    // The flag comes first in this packet, although it is the last argument below.
    const bool refused = in.readBoolean();
    const int64_t userId = in.readNumber();
    const std::string nick = in.readString();
    SetIconBar::addMarryDivorceAnswerIcon(create<MarryDivorceAnswerData>(userId, nick, refused));
}

void MarryDateListHandler::handlePackage(PackageIn& in)
{
    // Any first byte but 0 ends the handling: no state changes and no event goes out.
    if (in.readByte() != 0) return;
    // The new states are merged into the known ones, so a gift that the message does not name
    // keeps its state.
    auto states = ownBond().dateState;
    // Looks at the entries of this message alone. The pairs (1, 0) and (2, 1) give true; an empty
    // list gives false, even if an older gift in dateState is still at 0.
    bool waiting = false;
    for (int left = in.readShort(); left > 0; --left) {
        const int index = in.readByte();
        const int state = in.readByte();
        states[index] = state;
        waiting = waiting || state == 0;
    }
    ownBond().dateState = std::move(states);
    ownBond().hasDateGift = waiting;
    bus::marry().emit(MarryModuleEvent::UPDATE_MARRY_DATE);
}

// --- The wedding ---

void MarryAppointWeddingSucessHandler::handlePackage(PackageIn& in)
{
    const auto booking = record({{"isAppoint", false}});
    booking->set("timeId", in.readByte());
    booking->set("kindId", in.readByte());
    openPanel(ToMarryData::APPOINT_WEDDING_SUCESS_ALERT, booking);
}

void MarryGuestInfoHandler::handlePackage(PackageIn& in)
{
    ownBond().guestData(in);
}

void MarryBeInviteSocketHandler::handlePackage(PackageIn& in)
{
    const auto invitation = record();
    invitation->set("timeId", in.readByte());
    // Read only to step over it, so that the partners' fields start in the right place.
    in.readByte(); // the kind of wedding
    // The two rounds fill Id1, Nick1, sex1 and then Id2, Nick2, sex2.
    for (const std::string partner : {"1", "2"}) {
        invitation->set("Id" + partner, in.readNumber());
        invitation->set("Nick" + partner, in.readString());
        invitation->set("sex" + partner, in.readByte());
    }
    openPanel(ToMarryData::WEDDING_INVITATION_PANEL_ID, invitation);
}

void MarryBeAskForInvitationHandler::handlePackage(PackageIn& in)
{
    const int64_t userId = in.readNumber();
    const std::string nick = in.readString();
    const int level = in.readInt();
    const bool male = in.readByte() == 1;
    const int career = in.readByte();
    SetIconBar::addMarryIcon(create<MarryIconData>(userId, nick, male, career, level));
}

void MarryEnterWeddingHandler::handlePackage(PackageIn& in)
{
    constexpr ResultText refusals[]{{1, "tarne.marry.weddingUnInvited"},
                                    {2, "tarne.marry.weddingNotIncommonScene"},
                                    {3, "tarne.marry.weddingIsOver"}};
    const int result = in.readByte();
    // Results 1 to 3 show a notice and stop. Any other value, 0 as well as 4, opens the wedding
    // scene. The upper bound is the number of rows, so the rows have to be numbered from 1 without
    // gaps.
    if (result >= 1 && result <= std::ssize(refusals)) return noticeByResult(result, refusals);
    openPanel(ToMarryData::WEDDING_SCENE_VIEW);
}

void MarryLeaveWeddingHandler::handlePackage(PackageIn&)
{
    bus::marry().emit(MarryModuleEvent::LEAVE_MARRY_SCENE); // its listeners still find the wedding
    game().marryInfo->marryWeddingSceneInfo = nullptr;
    // Emitted after the wedding is dropped, so these listeners find none.
    bus::marry().emit(MarryModuleEvent::MARRY_STAGE_UPDATE);
}
