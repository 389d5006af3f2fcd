/*
 * Fills the player's own bond from server packets and works out the player's part in a couple.
 * Fields are read in the order the packet has them, so the reads must not be reordered.
 * engageData() and guestData() share readBooking(), as both packets carry the same four booking
 * fields. engageData() also sends the request whose answer guestData() reads.
 */
#include "game/features/marriage/MarryInfo.h"

#include "game/core/bus/bus.h"
#include "game/core/net/readList.h"
#include "game/features/marriage/MarryMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/base/numbers.h"

using namespace MarryIdentityType;

namespace {

void readBooking(MarrySelfInfo& self, PackageIn& in)
{
    self.weddingTimeId = in.readByte();
    self.weddingKindId = in.readByte();
    self.weddingAppointId = in.readNumber();
    // Only the low 32 bits are kept: 4294967301 would be stored as 5.
    self.weddingAppointTimeStam = toInt32(in.readNumber());
}

} // namespace

void MarrySelfInfo::clearMarryStateData()
{
    state = weddingTimeId = weddingKindId = weddingAppointTimeStam = paradeTimeId = paradeKindId = 0;
    engageId = engageTimeStam = weddingAppointId = spouseId = marryTimeStam = paradeAppointId = paradeTimeStam = 0;
    engageNick.clear();
    spouseNick.clear();
}

void MarrySelfInfo::engageData(PackageIn& in)
{
    engageId = in.readNumber();
    engageNick = in.readString();
    engageTimeStam = in.readNumber();
    readBooking(*this, in);
    // Has to follow readBooking(), which sets the weddingTimeId sent here.
    MarryGuestInfoHandler::send(weddingTimeId);
}

void MarrySelfInfo::marryData(PackageIn& in)
{
    // The stamp is turned from seconds into milliseconds below. Clamping it to this bound first
    // keeps the product from overflowing: 5 becomes 5000, and a larger value than the bound stops
    // at latest * 1000.
    constexpr int64_t latest = INT64_MAX / 1000;
    spouseId = in.readNumber();
    spouseNick = in.readString();
    marryTimeStam = std::clamp(in.readNumber(), -latest, latest) * 1000;
    paradeEver = in.readByte();
    paradeTimeId = in.readByte();
    paradeKindId = in.readByte();
    paradeAppointId = in.readNumber();
    paradeTimeStam = in.readNumber();
}

void MarrySelfInfo::guestData(PackageIn& in)
{
    // The copy carries over what this packet does not tell, such as the spouse and the
    // anniversaries. The bond itself changes in one step, after the last read and before the
    // event.
    MarrySelfInfo read = *this;
    readBooking(read, in);
    read.maxInviteNum = in.readShort();
    read.guestList = readList(in, &PackageIn::readNumber);
    read.maxBuyInvitaion = in.readShort();
    read.hasBuyInvitaion = in.readShort();
    *this = std::move(read);
    bus::marry().emit(MarryModuleEvent::UPDATE_GUEST_LIST);
}

int MarryCouple::identity() const
{
    const int64_t self = selfPlayer().userId;
    // Without this check a player id of 0 would match an empty groomId, which is 0 as well, and
    // make the player the groom.
    if (self == 0) return IDENTITY_GUEST;
    if (self == groomId) return IDENTITY_GROOM;
    return self == brideId ? IDENTITY_BRIDE : IDENTITY_GUEST;
}

bool MarryParade::isSelfReady() const
{
    // The partner's readiness does not count: a groom gets false while only isBrideReady is set.
    const int part = identity();
    return (part == IDENTITY_GROOM && isGroomReady) || (part == IDENTITY_BRIDE && isBrideReady);
}
