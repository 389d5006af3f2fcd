// The game connection's part in what the player owns: the bag, and what is worn.

#include "server/GameConnection.h"

#include "game/core/net/ProtocolType.h"
#include "game/core/net/messages/SystemMessages.h"
#include "game/features/item/BagInfo.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/player/PlayerCodes.h"

using namespace ProtocolType;
using namespace CommonBagType;

namespace {

const atlas::Gear* gearOf(int templateId)
{
    const auto* piece = std::ranges::find(atlas::gear, templateId, &atlas::Gear::id);
    return piece == std::end(atlas::gear) ? nullptr : piece;
}

// Nobody has two stacks of one kind, so an item's id is the id of its template.
void writeItem(PackageOut& out, int64_t owner, const Stack& item)
{
    const auto* piece = gearOf(item.id);
    writeFields(out, i64(item.id), owner, item.id, 1, piece ? piece->quality : 2); // … template, level, quality
    writeFields(out, 0, 0, item.count, 0, Date::now(), 0);                         // not improved … price, date, free
    writeFields(out, 0, -1, -1, -1, -1, -1, -1, -1);                               // closed sockets
    writeFields(out, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, "", "");                     // no values of its own
    writeFields(out, 0, false, false, 0, 0, 0, i16(0), i16(0), 0, 0, 0);           // stall, forge, polish, map
}

} // namespace

void GameConnection::sendPlaces(const std::vector<Spot>& spots)
{
    PackageOut out(ITEM_PLACE_UPDATE);
    out.writeShort(static_cast<int>(spots.size()));
    for (const Spot spot : spots) {
        const auto item = player_->items.find(spot);
        const bool taken = item != player_->items.end();
        writeFields(out, player_->id, spot.worn ? int{BAG_TYPE_EQUIP} : int{BAG_TYPE}, spot.place, taken);
        if (taken) writeItem(out, player_->id, item->second);
    }
    reply(out);
}

// Sends the empty places too, since what lay there may have gone while the line was down.
void GameConnection::sendBelongings()
{
    std::vector<Spot> spots;
    for (const bool worn : {false, true})
        for (int place = 0; place < (worn ? BagInfo::EQUIP_PLACES : Player::bagPlaces); ++place)
            spots.push_back({worn, place});
    sendPlaces(spots);
}

void GameConnection::pay(int coins)
{
    player_->copper += coins;
    reply(DYNAMIC_UPDATE_USER_INFO, i16(1), i16(PlayerFieldType::COPPER), player_->copper);
}

void GameConnection::give(int item, int count)
{
    constexpr int fullStack = 99;
    const Spot spot = player_->spotOf(item).value_or(player_->freeSpot());
    auto& stack = player_->items[spot];
    stack = {item, std::min(stack.count + count, fullStack)};
    sendPlaces({spot});
}

// Everything is free, but only the tea is delivered.
void GameConnection::buy(PackageIn& in)
{
    constexpr int bought = 19;
    const int offer = in.readInt();
    reply(PP_MALL_ERROR, bought);
    if (offer == atlas::teaOffer) give(atlas::tea, std::clamp(in.readInt(), 1, 99));
}

// Puts equipment on or takes it off. What was worn before goes to where the new piece lay.
void GameConnection::moveItem(PackageIn& in)
{
    auto& items = player_->items;
    const auto from = player_->spotOf(in.readNumber());
    const bool putOn = in.readInt() == BAG_TYPE_EQUIP;
    const auto* piece = from ? gearOf(items[*from].id) : nullptr;
    if (!piece || from->worn == putOn) return;
    const Spot to = putOn ? Spot{true, piece->place} : player_->freeSpot();
    std::swap(items[*from], items[to]);
    if (items[*from].count == 0) items.erase(*from);
    sendPlaces({*from, to});
}

void GameConnection::useItem(int64_t id)
{
    const auto spot = player_->spotOf(id);
    if (!spot || id != atlas::tea) return;
    if (--player_->items[*spot].count == 0) player_->items.erase(*spot);
    sendPlaces({*spot});
    reply(SYS_MESS, false, i8(SystemMessageType::FLOAT), 0, i8(0), 0, "O chá aquece a alma."); // also in a battle
}

// Answers a click on an item's link in the chat. For items of other players the client shows the template.
void GameConnection::describeItem(PackageIn& in)
{
    const int64_t owner = in.readNumber();
    const auto spot = player_->spotOf(in.readNumber());
    if (owner != player_->id || !spot) return reply(ITEM_REFER, false, in.readInt());
    PackageOut out(ITEM_REFER);
    out.writeBoolean(true);
    writeItem(out, owner, player_->items[*spot]);
    reply(out);
}
