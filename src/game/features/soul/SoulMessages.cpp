/*
 * Sends the soul requests and turns the server's replies into changes of the soul models and
 * events on bus::soul(). GetSoulInfoHandler creates game().soulInfo, and until then the hunting
 * requests aren't sent and the updates are dropped. Catching and conjuring share one wait in
 * SoulCatchInfo: sending starts it, a reply or an error ends it, and meanwhile pickups and sales
 * are held back too. Handlers that change the model do so before they emit, so listeners find it
 * up to date. A hunt at high speed is passed on without touching the model.
 */
#include "game/features/soul/SoulMessages.h"

#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/net/readList.h"
#include "game/features/soul/SoulInfo.h"
#include "game/features/soul/SoulTables.h"

namespace {

// The panel to open once the soul data has arrived. Each new request overwrites it, even with
// none, and the reply takes it out.
PerGame<std::optional<ToSoulData>> openWith;

// Returns nullptr before the model exists.
Ref<SoulCatchInfo> hunting()
{
    return game().soulInfo ? game().soulInfo->soulCatchInfo : nullptr;
}

// Returns false before the model exists, during a wait, or when the packet couldn't be sent.
// Pickups and sales use this directly, so they respect a wait but don't begin one.
template <class... Fields> bool sendUnlessWaiting(int code, const Fields&... fields)
{
    const auto hunt = hunting();
    return hunt && !hunt->optUnfinish() && sendPacket(code, fields...);
}

template <class... Fields> void sendAndWait(int code, const Fields&... fields)
{
    // The wait begins only after the packet has gone out. Otherwise a failed sending would block
    // hunting for ten seconds with no reply to come. The model surely exists here, because
    // sendUnlessWaiting has checked it.
    if (sendUnlessWaiting(code, fields...)) hunting()->setOptUnfinish(true);
}

// --- Records ---

// In the update of bag and equipment only a 1 means locked. Elsewhere any number but 0 does.
enum class Lock { anyButZero, one };

void readSlot(SoulSlotInfo& slot, PackageIn& in, Lock lock)
{
    // The reads must keep this order, which is that of the message, and bag and equipment records
    // share it.
    slot.pos = in.readByte();
    slot.soulID = in.readInt();
    slot.feedExp = in.readInt();
    slot.soulLevel = in.readByte();
    const int locked = in.readByte();
    // A 2, for instance, means locked with anyButZero but not with one.
    slot.isLock = lock == Lock::one ? locked == 1 : locked != 0;
}

std::vector<Ref<SoulBagSlotInfo>> readBagSlots(PackageIn& in, Lock lock = Lock::anyButZero)
{
    return readList(in, [lock](PackageIn& entry) {
        auto slot = create<SoulBagSlotInfo>();
        readSlot(*slot, entry, lock);
        return slot;
    });
}

SoulEquipInfo::SlotList readEquipSlots(PackageIn& in, Lock lock = Lock::anyButZero)
{
    return readList(in, [lock](PackageIn& entry) {
        auto slot = create<SoulEquipSlotInfo>();
        // The owner's two fields come before the common part of the record, so they are read
        // before readSlot is called.
        slot->ownerType = entry.readByte();
        slot->ownerID = entry.readNumber();
        readSlot(*slot, entry, lock);
        return slot;
    });
}

SoulHighSpeedVo::Soul readCaught(PackageIn& in)
{
    SoulHighSpeedVo::Soul soul;
    soul.pos = in.readByte();
    soul.soulID = in.readInt();
    return soul;
}

// One caught soul as the replies to a single catch and to a catch of many both carry it.
struct Catch {
    int currentImmortalID = 0;
    int pos = 0;
    int soulID = 0;
    int nextImmortalID = 0;
};

Catch readCatch(PackageIn& in)
{
    Catch made;
    made.currentImmortalID = in.readInt();
    made.pos = in.readByte();
    made.soulID = in.readInt();
    made.nextImmortalID = in.readInt();
    return made;
}

// Adds the catch to the model and returns it in the form that the soul module reads.
Ref<Record> enter(const Catch& made, SoulCatchInfo& hunt)
{
    hunt.addSoul(made.pos, made.soulID);
    // The first immortal is never removed.
    if (made.currentImmortalID > 1) hunt.removeImmortal(made.currentImmortalID);
    // Adding comes after removing, so an immortal who is both current and next stays listed. With
    // 1 and 3 listed, a catch with 3 whose next is 4 leaves 1 and 4.
    hunt.addImmortal(made.nextImmortalID);
    return record({{"currentImmortalID", made.currentImmortalID},
                   {"pos", made.pos},
                   {"soulID", made.soulID},
                   {"nextImmortalID", made.nextImmortalID}});
}

// These codes are separate from those in catchEnds: a lack of space is 1 here but 3 there.
constexpr ResultText errors[]{{1, "tarne.soul.tip_spaceNotEnough"},
                              {2, "tarne.soul.tip_moneyNotEnough"},
                              {10, "tarne.soul.tip_conjureNumFull"},
                              {11, "tarne.soul.tip_spaceNeedTwoGrap"},
                              {12, "tarne.soul.tip_conjureYuaobaoNotEnough"},
                              {13, "tarne.soul.tip_noNeedConjure"},
                              {21, "tarne.soul.tip_soulBagIsFull"},
                              {22, "tarne.soul.tip_noSoulPickup"},
                              {31, "tarne.soul.tip_soulCannotEquip"},
                              {32, "tarne.soul.tip_equipSlotNotOpen"},
                              {33, "tarne.soul.tip_soulMaxLevel"},
                              {34, "tarne.soul.tip_hasEquipSameSoul"},
                              {41, "tarne.soul.tip_bagNotEnough"},
                              {51, "tarne.soul.tip_notEnoughYuanbao"},
                              {61, "tarne.soul.tip_exchangeLevelLimit"},
                              {62, "tarne.soul.tip_soulFragmentNotEnough"},
                              {63, "tarne.soul.tip_bagNotEnough"},
                              {71, "tarne.soul.tip_soulBagIsFull"}};

// Why a catch of many has stopped.
constexpr ResultText catchEnds[]{
    {1, "tarne.soul.tip_catchImmortal"}, {3, "tarne.soul.tip_spaceNotEnough"}, {4, "tarne.soul.tip_moneyNotEnough"}};

} // namespace

void GetSoulInfoHandler::send(const std::optional<ToSoulData>& toData)
{
    // This is stored before sending, so that it is in place when the reply is handled.
    openWith() = toData;
    sendPacket(code);
}

void GetSoulInfoHandler::handlePackage(PackageIn& in)
{
    // The whole message is read, field by field in its order, before the model is created or
    // changed.
    const int openNum = in.readInt();
    const int fragments = in.readInt();
    const int conjureResetTime = in.readInt();
    const auto caught = readList(in, readCaught);
    auto immortals = readList(in, &PackageIn::readInt);
    const auto bag = readBagSlots(in);
    const auto worn = readEquipSlots(in);

    // A later reply refills the same model, so references to it and its parts stay valid.
    if (!game().soulInfo) game().soulInfo = create<SoulInfo>();
    SoulInfo& souls = *game().soulInfo;
    SoulCatchInfo& hunt = *souls.soulCatchInfo;
    // The bag's size and the fragments are written directly, so this reply emits no change events
    // for them, unlike the separate updates of the two.
    souls.soulBagInfo->openNum = openNum;
    souls.soulFragment = fragments;
    hunt.conjureResetTime = conjureResetTime;
    // The catch list is replaced as a whole, so souls that the server no longer reports disappear.
    hunt.souls.clear();
    for (const auto& soul : caught) hunt.addSoul(soul.pos, soul.soulID);
    hunt.immortals = std::move(immortals);
    // This reply empties no slot. Only the update of bag and equipment does.
    for (const auto& slot : bag) souls.soulBagInfo->updateBagInfo(slot);
    for (const auto& slot : worn) souls.soulEquipInfo->updateEquipInfo(slot);

    // The stored panel is cleared as it is taken, so one request opens it once. This stands last,
    // so the panel opens on a filled model.
    if (const auto toData = std::exchange(openWith(), std::nullopt)) SetModuleUtils::addSoul(*toData);
}

void SoulErrorRetHandler::handlePackage(PackageIn& in)
{
    // The reply names no request, so an error of any soul action ends a running wait.
    if (const auto hunt = hunting()) hunt->setOptUnfinish(false);
    noticeByResult(in.readInt(), errors);
}

void UpdateSoulFragmentHandler::handlePackage(PackageIn& in)
{
    // Going through changeSoulFragment makes listeners hear of the new number, but only if it
    // differs.
    if (game().soulInfo) game().soulInfo->changeSoulFragment(in.readInt());
}

void GetPlayerSoulInfoHandler::send(int64_t userID, std::string_view platform)
{
    // Asking again for the same player within thirty seconds does nothing, and what is stored for
    // him stays in use.
    auto& asked = *game().playerEquipSoulsList;
    // A request that couldn't be sent doesn't delay the next one.
    if (asked.checkCanGetSoulInfo(userID) && !sendPlayerQuery(code, userID, platform))
        asked.playerGetSoulTimer.erase(userID);
}

void GetPlayerSoulInfoHandler::handlePackage(PackageIn& in)
{
    const int64_t userID = in.readNumber();
    // A fresh object replaces the stored one, so souls that the player has taken off since the
    // last reply don't linger.
    const auto equipped = create<SoulEquipInfo>();
    for (const auto& slot : readEquipSlots(in)) equipped->updateEquipInfo(slot);
    game().playerEquipSoulsList->setSoulInfo(userID, equipped);
}

// --- Hunting ---

void CatchSoulHandler::send(int immortalID)
{
    sendAndWait(code, immortalID);
}

void CatchSoulHandler::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    bus::soul().emit(SoulModuleEvent::CATCH_SOULS, list({enter(readCatch(in), *hunt)}));
    // The wait ends after the event, so a listener that tries to catch or conjure during the event
    // is still held back.
    hunt->setOptUnfinish(false);
}

void OneKeyCatchSoulHandler::send()
{
    sendAndWait(code);
}

void OneKeyCatchSoulHandler::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    // Unlike in the other handlers this comes before the event, because a listener may go on hunting at once.
    hunt->setOptUnfinish(false);
    const int result = in.readByte();
    std::vector<Ref<Record>> catches;
    // The entries are applied in the order of the message, because each one removes its current
    // immortal and adds the next.
    for (const auto& made : readList(in, readCatch))
        catches.emplace_back(enter(made, *hunt))->set("isOneKeyCatch", true);
    // With no soul caught there is no event, and the reason for stopping is shown as a notice at
    // once.
    if (catches.empty()) return noticeByResult(result, catchEnds);

    const auto* end = std::ranges::find(catchEnds, result, &ResultText::result);
    // Otherwise the reason travels with the last catch. After two catches and result 4, the first
    // record has no message and the second has the one about money. A result that isn't in
    // catchEnds gives null.
    catches.back()->set("message", end == std::end(catchEnds) ? Value(nullptr) : LanguageManager::getWord(end->key));
    bus::soul().emit(SoulModuleEvent::CATCH_SOULS, listOf(catches));
}

void ConjureImmortalHandler::send()
{
    sendAndWait(code);
}

void ConjureImmortalHandler::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    const int pos = in.readByte();
    const int nextImmortalID = in.readInt();
    // A conjuring also fills a position of the catch list, with the soul of fragmentId. It removes
    // no immortal, while a catch may.
    hunt->addSoul(pos, SoulTemplateList::fragmentId);
    hunt->addImmortal(nextImmortalID);
    bus::soul().emit(SoulModuleEvent::CONJURE_IMMORTAL, record({{"pos_1", pos}, {"nextImmortalID", nextImmortalID}}));
    hunt->setOptUnfinish(false);
}

void PickupSoulHandler::send(int pos, bool autoMerge)
{
    // No wait begins here, so several pickups can be sent one after another without awaiting
    // replies.
    sendUnlessWaiting(code, i8(pos), autoMerge);
}

void PickupSoulHandler::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    const auto positions = readList(in, &PackageIn::readByte);
    // Removing a position that is already empty does no harm, so a repeated position is fine.
    for (const int pos : positions) hunt->removeSoul(pos);
    bus::soul().emit(SoulModuleEvent::PICKUP_SOULS, listOf(positions));
}

void OneKeyPickupSoulHandler::send(bool autoMerge)
{
    sendUnlessWaiting(code, autoMerge);
}

void SellSoulHandler::send(int pos)
{
    sendUnlessWaiting(code, i8(pos));
}

void SellSoulHandler::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    const auto sold = readList(in, [](PackageIn& row) {
        // The position stands before the price in each row, so it is read first.
        const int pos = row.readByte();
        return record({{"pos", pos}, {"copper", row.readInt()}});
    });
    // The model needs just the position. The copper is merely passed on to the listeners.
    for (const auto& sale : sold) hunt->removeSoul(sale->get("pos").toInt());
    bus::soul().emit(SoulModuleEvent::SELL_SOULS, listOf(sold));
}

void OneKeySellSoulHandler::send()
{
    sendUnlessWaiting(code);
}

void UpdateSoulCatchListHandler::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    const auto removed = readList(in, &PackageIn::readByte);
    const auto caught = readList(in, readCaught);

    // Removals come first, so a position that is in both lists ends up with its new soul. In the
    // other order that soul would be lost.
    for (const int pos : removed) hunt->removeSoul(pos);
    const auto added = list();
    for (const auto& soul : caught) {
        hunt->addSoul(soul.pos, soul.soulID);
        added->items.emplace_back(record({{"pos", soul.pos}, {"soulID", soul.soulID}}));
    }
    bus::soul().emit(SoulModuleEvent::UPDATE_CATCH_LIST,
                     record({{"removedList", listOf(removed)}, {"addedList", added}}));
}

void UpdateSoulConjureCount::send()
{
    const auto hunt = hunting();
    // The time is set only if the request was sent. Otherwise the new day's count would never be requested again.
    if (hunt && sendPacket(code)) hunt->conjureResetTime = GameTime::currServerTime();
}

void UpdateSoulConjureCount::handlePackage(PackageIn& in)
{
    const auto hunt = hunting();
    if (!hunt) return;
    hunt->restConjureNum = in.readInt();
    // The time is set again on arrival, so that the count just received is dated by its reply and
    // not by the request.
    hunt->conjureResetTime = GameTime::currServerTime();
}

HighSpeedHuntHandler::HighSpeedHuntHandler()
    : toModule_(moduleGate(ModuleType::SOUL, [] { SetModuleUtils::addSoul({.panelType = 1, .fouceOpen = false}); }),
                [](const Ref<SoulHighSpeedVo>& hunt) { bus::soul().emit(SoulModuleEvent::HIGH_SPEED_HUNT, hunt); })
{
}

HighSpeedHuntHandler::~HighSpeedHuntHandler() = default;

void HighSpeedHuntHandler::handlePackage(PackageIn& in)
{
    const auto hunt = create<SoulHighSpeedVo>();
    // The message lists bare soul ids here, so positions are counted up: three ids get 1, 2 and 3.
    // They give the order of the catches and aren't positions in the catch list, which spaceArr
    // carries.
    int pos = 0;
    for (const int soulID : readList(in, &PackageIn::readInt))
        hunt->playArr.push_back({.pos = ++pos, .soulID = soulID, .isHighSpeed = true});
    hunt->fragment = in.readInt();
    hunt->spaceArr = readList(in, readCaught);
    hunt->godsArr = readList(in, &PackageIn::readInt);
    hunt->bagArr = readBagSlots(in);
    toModule_.put(hunt);
}

// --- Bag and equipment ---

void UpdateSoulBagHandler::handlePackage(PackageIn& in)
{
    const Ref<SoulInfo> souls = game().soulInfo;
    if (!souls) return;
    // All four lists are read before anything changes, in the order of the message: bag removals,
    // bag slots, equipment removals, equipment slots.
    const auto bagRemoved = readList(in, &PackageIn::readByte);
    const auto bag = readBagSlots(in, Lock::one);
    const auto takenOff = readList(in, [](PackageIn& row) {
        const int posType = row.readByte();
        const int64_t ownerID = row.readNumber();
        return Value(record({{"posType", posType}, {"ownerID", ownerID}, {"pos", row.readByte()}}));
    });
    const auto worn = readEquipSlots(in, Lock::one);

    // In bag and equipment alike, removals go before updates, so a position that is emptied and
    // refilled in one message keeps its new soul. If a soul moves from bag position 3 to the
    // player, 3 is cleared here and the worn slot is set below.
    for (const int pos : bagRemoved) souls->soulBagInfo->removeBagInfo(pos);
    for (const auto& slot : bag) souls->soulBagInfo->updateBagInfo(slot);
    for (const auto& slot : takenOff)
        souls->soulEquipInfo->removeEquipInfo(slot["posType"].toInt(), slot["ownerID"].toInt64(), slot["pos"].toInt());
    for (const auto& slot : worn) souls->soulEquipInfo->updateEquipInfo(slot);
    // One event covers bag and equipment together, so a listener doesn't see a moved soul in both
    // places or in neither.
    bus::soul().emit(SoulModuleEvent::UPDATE_BAG_SOUL_LIST, record({{"bagRemovedList", listOf(bagRemoved)},
                                                                    {"bagUpdateList", listOf(bag)},
                                                                    {"equipRemovedList", listOf(takenOff)},
                                                                    {"equipUpdateList", listOf(worn)}}));
}

void ExpandSoulBagHandler::handlePackage(PackageIn& in)
{
    // This sets the new total of open positions, not the number added, and changeOpenNum tells
    // listeners if it differs.
    if (game().soulInfo) game().soulInfo->soulBagInfo->changeOpenNum(in.readInt());
}
