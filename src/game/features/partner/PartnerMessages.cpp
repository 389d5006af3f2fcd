/*
 * Applies the server's partner messages to the game's partner list and passes formation replies on
 * to the panel. A formation request first stores in `replies` who is to get the answer, and the
 * handler reads that flag when a reply comes. For the panel it hands out the packet itself,
 * unread, and listeners fetch it through MatrixModuleEvent::reply(). Otherwise it reads the packet
 * here and marks the partners.
 */
#include "game/features/partner/PartnerMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/SelfPlayerInfo.h"

namespace {

struct FormationReplies {
    bool forPanel = false;
    size_t firstField = 0; // position in the packet that listeners are reading
};
PerGame<FormationReplies> replies;

} // namespace

void PartnerAddSocketHandler::handlePackage(PackageIn& in)
{
    constexpr ResultText refusals[]{{1, "tarne.partner.armyFull"},
                                    {2, "tarne.partner.noHonorToInvite"},
                                    {3, "qorv.common.copperNotEnoughshort"},
                                    {4, "tarne.partner.noPartner"}};
    const int result = in.readByte();
    // Results 1 to 4 are refusals, and no partner record is read after them. Any other value, such
    // as 0 or 5, goes on to the record below.
    if (result >= 1 && result <= std::ssize(refusals)) return noticeByResult(result, refusals);

    const auto partner = create<PartnerInfo>();
    PackageUtil::readPartnerInfo(*partner, in, selfPlayer().userId);
    auto& partners = *game().partnerList;
    if (partners.getPartnerById(partner->partnerId))
        partners.setPartnerById(partner);
    else
        partners.addPartner(partner);
    bus::partner().emit(PartnerModuleEvent::PARTNER_ADD, partner->partnerId);
}

void UpdatePartnerInfoSocketHandler::handlePackage(PackageIn& in)
{
    // The id comes first in the packet, so updatePartnerInfo() continues at the field after it.
    // For an id that isn't in the list the rest stays unread.
    if (auto* partner = game().partnerList->getPartnerById(in.readInt())) partner->updatePartnerInfo(in);
}

// --- Formation ---

void MatrixGetListSocketHandler::sendGetList(int64_t userId, bool openMatrix)
{
    replies->forPanel = openMatrix;
    sendPacket(code, userId);
}

void MatrixGetListSocketHandler::handlePackage(PackageIn& in)
{
    if (replies->forPanel) {
        // Noted before the event, because each listener that calls reply() starts again from here,
        // however far another one has read.
        replies->firstField = in.position();
        bus::matrix().emit(MatrixModuleEvent::ENTER_MATRIX, &in);
        return;
    }
    constexpr int partnerKind = 4;
    // Read only to move on to the count of entries.
    in.readNumber(); // the owner
    for (int left = in.readShort(); left > 0; --left) {
        const int64_t id = in.readNumber();
        const int place = in.readByte();
        // The kind is the last field of an entry. Id and place must be read before an entry is
        // skipped, or the next one would start in the wrong spot.
        if (in.readByte() != partnerKind) continue;
        game().partnerList->setIsInMatrix(id, true);
        game().partnerList->setMatrixPos(id, place);
    }
}

PackageIn& MatrixModuleEvent::reply(const DataEvent& event)
{
    const auto packet = event.data.as<PackageIn>();
    if (!packet) throw Error("the event carries no formation");
    packet->setPosition(replies->firstField);
    return *packet;
}
