/*
 * Checks soul hunting, the soul bag, equipped souls and their descriptions against server
 * messages. Most tests call state() first, because the model in game().soulInfo exists only after
 * message 43002 and soul messages and requests do nothing without it. Later messages change the
 * hunt, bag and equipment parts of that model and are announced on bus::soul(), where the fixture
 * listens. A running hunt holds back further hunt, pickup and sell requests until a reply, an
 * error, a reconnect or a timeout ends it, so the order of calls matters in tests that send.
 */
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulHtmlUtils.h"
#include "game/features/soul/SoulMessages.h"
#include "game/features/soul/SoulTables.h"
#include "runtime/base/Json.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using Ints = std::vector<int>;
using Caught = std::map<int, int>;

// The first six count up from 1, so they can stand directly as table ids. The value unknown has no
// row, to test lookups that fail.
enum : int { tiger = 1, wind, wall, grey, all, spaced, unknown = 99, hunYuan = 826002 };

Fields soulRow(int id, int quality, const char* types, const char* base = "", const char* growth = "",
               const char* description = "", int funcType = 1)
{
    return {id, "S", "pic", funcType, 2, types, quality, base, description, growth, 100, 4, 5, 6, "more"};
}

// Each soul has 30 experience of its own; with the base of 100 from soulRow() this gives the 130
// that the tests expect per soul.
Fields bagSlot(int pos, int soul, int level = 1, int lock = 0)
{
    return {i8(pos), soul, 30, i8(level), i8(lock)};
}

// An owner type and a 64-bit owner id in front of the same record that the bag uses.
Fields equipSlot(int ownerType, int64_t owner, int pos, int soul, int level = 1, int lock = 0)
{
    return {i8(ownerType), owner, bagSlot(pos, soul, level, lock)};
}

struct Souls : LoggedInGame {
    Souls()
    {
        // The lists come in braces or brackets, and the rows cover special cases: wall has another
        // funcType, grey an empty list, spaced a blank after the comma, and hunYuan only a
        // description.
        table("SoulTemplateList.txt",
              {soulRow(tiger, 4, "{4,8}", "{100,52}", "{10,4.9}"), soulRow(wind, 5, "[8,16]", "[0,7]", "", "swift"),
               soulRow(wall, 2, "{5}", "{3}", "{1}", "", 3), soulRow(grey, 0, "{}"),
               soulRow(all, 2, "{6,7,21,9,11,12,13,14}", "{10,1,0,1,1,1,1,2}"), soulRow(spaced, 1, "{5, 8}"),
               soulRow(hunYuan, 2, "", "", "", "food")});
        watch(bus::soul(),
              {"SoulModuleEvent_CatchSouls", "SoulModuleEvent_SellSouls", "SoulModuleEvent_ConjureImmrotal",
               "SoulModuleEvent_PickupSouls", "SoulModuleEvent_UpdateCatchList", "SoulModuleEvent_UpdateBagSoulList",
               "HighSpeedSoulHunt"});
    }
    // Sends a state with four open places, 12 fragments, a caught tiger, and the immortals 1 and 3.
    void state(const std::vector<Fields>& inBag = {}, const std::vector<Fields>& equipped = {}, int caughtAt = 1)
    {
        // Each 16-bit number is the length of the list behind it: one caught soul, then two
        // immortals. The login time is the moment from which the daily reset of conjuring is
        // counted.
        receive(43002, 4, 12, loginTime, i16(1), i8(caughtAt), int{tiger}, i16(2), 1, 3, counted(inBag),
                counted(equipped));
    }
    static SoulCatchInfo& hunt() { return *game().soulInfo->soulCatchInfo; }
    static SoulBagInfo& bag() { return *game().soulInfo->soulBagInfo; }
    static SoulEquipInfo& worn() { return *game().soulInfo->soulEquipInfo; }
    // Returns the last event with its data.
    std::string heard()
    {
        // Taking the names also clears them, so each call reports on one step. Any number of
        // events other than one gives a text like "2 events", which makes the comparison fail
        // readably.
        const Texts types = announced();
        return types.size() == 1 ? types[0] + json::write(data) : std::to_string(types.size()) + " events";
    }
};

} // namespace

TEST_F(Souls, TablesAreRead)
{
    using SoulTemplateList::getSoulProp;
    const auto& t = *getSoulProp(tiger);
    EXPECT_EQ((Ints{t.openLevel, t.baseExp, t.maxLevel, t.price, t.exchangeCost}), (Ints{2, 100, 4, 5, 6}));
    EXPECT_EQ(t.iconPath() + t.description2, "picmore");
    // An empty list must give no entries, not one empty entry.
    EXPECT_THAT(getSoulProp(grey)->attrTypes, IsEmpty());
    // The blank is kept as part of the second entry. The comparison of types in a later test
    // relies on this.
    EXPECT_THAT(getSoulProp(spaced)->attrTypes, ElementsAre("5", " 8"));
    EXPECT_EQ(getSoulProp(wall)->colorStr(), "ffae00");
    // 59648 is 0xE900. The soul has quality 2 like wall, whose colour is ffae00, so quality alone
    // does not decide the colour.
    EXPECT_EQ(SoulTemplateList::getSoulHunYuanProp()->color(), 59648U);
    EXPECT_FALSE(SoulTemplateList::getSoulFragmentProp());

    // Read out of order on purpose: the levels must come back sorted as numbers, 1, 2, 10, and the
    // row belonging to 3 must stay out.
    table("SoulExpTemplateList.txt", {{2, 10, 0, 0}, {2, 2, 50, 30}, {3, 1, 0, 0}, {2, 1, 0, 0}});
    Ints levels;
    for (const auto* row : SoulExpTemplateList::getSoulExpProps(2)) levels.push_back(row->level);
    EXPECT_THAT(levels, ElementsAre(1, 2, 10));
    EXPECT_THAT(*SoulExpTemplateList::getSoulExpProp(2, 2), FieldsAre(2, 2, 50, 30));
    table("SoulImmortalTemplateList.txt", {{1, "Li", 2, 800}});
    EXPECT_THAT(*SoulImmortalTemplateList::getSoulImmortalProp(1), FieldsAre(1, "Li", 2, 800));
}

TEST_F(Souls, AreFetchedBeforeTheirModuleOpens)
{
    // Without a model these messages and requests do nothing.
    receive(43009, 5);
    receive(43003, 1, i8(1), 1, 2);
    CatchSoulHandler::send(1);
    receive(20024, i8(0), false, 0);
    EXPECT_FALSE(game().soulInfo);
    EXPECT_THAT(sent(), ElementsAre(written(24009, i8(0)))); // the bounty board asks again when the VIP state changes

    // Each click asks the server again, but nothing opens until the state arrives, and then the
    // module opens once.
    for (int clicks = 0; clicks < 2; ++clicks) SetModuleUtils::addSoul({.panelType = 2});
    EXPECT_THAT(sent(), ElementsAre(written(43002), written(43002)));
    EXPECT_THAT(modules->opened, IsEmpty());
    state({bagSlot(2, wind, 3, 2)}, {equipSlot(1, 77, 1, tiger), equipSlot(2, 5, 1, wall)});
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, 121);
    EXPECT_EQ(modules->opened[0].second["panelType"].toInt(), 2);
    // The total of 130 is the base of 100 plus 30 of its own; no experience table is loaded in
    // this test. The lock byte 2 counts as locked here.
    const auto& slot = *bag().getSoulBagInfo(2);
    EXPECT_EQ((Ints{bag().openNum, game().soulInfo->soulFragment, slot.soulLevel, slot.isLock, slot.totleExp()}),
              (Ints{4, 12, 3, 1, 130}));
    // Owner type 1 is the player, whose souls are found under owner 0 whatever id was sent, here
    // 77. Partners keep their id.
    EXPECT_EQ(worn().getEquipInfo(1, 0, 1)->soulID, tiger);
    EXPECT_EQ(worn().getEquipInfo(2, 5, 1)->soulID, wall);

    // A second state replaces the caught souls, and the immortals are not doubled. The bag keeps
    // slot 2 although the new list is empty, and the module does not open again.
    state({}, {}, 7);
    EXPECT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(hunt().souls, (Caught{{7, tiger}}));
    EXPECT_THAT(hunt().immortals, ElementsAre(1, 3));
    EXPECT_TRUE(bag().getSoulBagInfo(2));
    EXPECT_THAT(announced(), IsEmpty());
}

TEST_F(Souls, AreCaughtPickedUpAndSold)
{
    state();
    receive(43003, 1, i8(2), 5, 3);
    EXPECT_EQ(heard(), R"(SoulModuleEvent_CatchSouls[{"currentImmortalID":1,"pos":2,"soulID":5,"nextImmortalID":3}])");
    // Immortal 1 remains after being used, and 3 was already there, so the set does not change.
    EXPECT_THAT(hunt().immortals, ElementsAre(1, 3));

    // Two catches in one message: using 3 brings 4, and using 4 brings 2, which turns {1,3} into
    // {1,2}. The message text is attached to the last catch only.
    receive(43004, i8(1), i16(2), 3, i8(3), 6, 4, 4, i8(4), 7, 2);
    EXPECT_EQ(heard(), R"(SoulModuleEvent_CatchSouls[{"currentImmortalID":3,"pos":3,"soulID":6,"nextImmortalID":4,)"
                       R"("isOneKeyCatch":true},{"currentImmortalID":4,"pos":4,"soulID":7,"nextImmortalID":2,)"
                       R"("isOneKeyCatch":true,"message":"tarne.soul.tip_catchImmortal"}])");
    // Results without a catch announce no event; of these two, one shows a notice.
    receive(43004, i8(0), i16(0));
    receive(43004, i8(3), i16(0));
    EXPECT_THAT(noticed(), ElementsAre("tarne.soul.tip_spaceNotEnough"));

    receive(43005, i8(5), 4);
    EXPECT_EQ(heard(), R"(SoulModuleEvent_ConjureImmrotal{"pos_1":5,"nextImmortalID":4})");
    // The conjured 4 joins the {1,2} left by the two catches.
    EXPECT_THAT(hunt().immortals, ElementsAre(1, 2, 4));
    // Position 9 holds no soul; removing it does no harm, and it is still passed on in the event.
    receive(43006, i16(2), i8(1), i8(9));
    EXPECT_EQ(heard(), "SoulModuleEvent_PickupSouls[1,9]");
    receive(43011, i16(1), i8(2), 800);
    EXPECT_EQ(heard(), R"(SoulModuleEvent_SellSouls[{"pos":2,"copper":800}])");
    // Position 4 is both removed and added, so removals must be applied first or the new soul 8
    // would be lost.
    receive(43007, i16(2), i8(3), i8(4), i16(1), i8(4), 8);
    EXPECT_EQ(heard(), R"(SoulModuleEvent_UpdateCatchList{"removedList":[3,4],"addedList":[{"pos":4,"soulID":8}]})");
    // The soul at 5 comes from the conjuring above, which puts 825001 at the position it names.
    EXPECT_EQ(hunt().souls, (Caught{{4, 8}, {5, 825001}}));
}

TEST_F(Souls, OneHuntWaitsForTheOther)
{
    state();
    // Probes with a request that a running hunt holds back but that does not start a hunt itself.
    // Calling sent() first throws away older requests, so only this one is counted.
    const auto mayHunt = [&] {
        sent();
        OneKeySellSoulHandler::send();
        return !sent().empty();
    };
    // Conjuring starts the hunt, so the six requests after it are dropped, not queued: only 43005
    // goes out.
    ConjureImmortalHandler::send();
    CatchSoulHandler::send(1);
    OneKeyCatchSoulHandler::send();
    PickupSoulHandler::send(1, true);
    OneKeyPickupSoulHandler::send(true);
    SellSoulHandler::send(1);
    EXPECT_THAT(sent(), ElementsAre(written(43005)));

    // Only listeners to a catch of many souls may hunt again at once: the others are called while the hunt still runs.
    Ints inEvents;
    for (const char* type : {"SoulModuleEvent_CatchSouls", "SoulModuleEvent_ConjureImmrotal"})
        bus::soul().on(type, [&] { inEvents.push_back(mayHunt()); });
    // The ways a hunt can end: three replies, two error codes, a reconnect, and the passing of
    // time. The last one adds 1 ms to the 9999 of the loop, so the limit is 10 seconds.
    const std::vector<Fn> ends{[&] { receive(43005, i8(1), 1); },
                               [&] { receive(43003, 1, i8(1), 1, 1); },
                               [&] { receive(43004, i8(0), i16(1), 1, i8(1), 1, 1); },
                               [&] { receive(43001, 34); },
                               [&] { receive(43001, 999); },
                               [&] { bus::common().emit("reconnectSuccess"); },
                               [&] { time.advance(1); }};
    for (const auto& end : ends) {
        // The timer of the hunt before must be gone by now; if it were still running, it would
        // fire during this wait and free the new hunt too early.
        time.advance(9999);
        EXPECT_FALSE(mayHunt());
        end();
        EXPECT_TRUE(mayHunt());
        CatchSoulHandler::send(1);
    }
    EXPECT_THAT(inEvents, ElementsAre(0, 0, 1));
    EXPECT_THAT(noticed(), ElementsAre("tarne.soul.tip_hasEquipSameSoul"));

    receive(43001, 0);
    // A request that cannot be sent must not count as a running hunt, or the player would be held
    // back with no reply to come.
    connection->connected = false;
    OneKeyCatchSoulHandler::send();
    connection->connected = true;
    EXPECT_TRUE(mayHunt());
}

TEST_F(Souls, AFastHuntWaitsForTheModule)
{
    state();
    const auto result = [&](int fragments) {
        receive(43021, i16(2), 7, 8, fragments, i16(1), i8(4), 9, i16(1), 2, counted({bagSlot(3, wind, 1, 2)}));
    };
    // Two results arrive before the module is open. The first opening request is checked below,
    // and only the later result is handed over, so its fragments are 2.
    result(1);
    result(2);
    EXPECT_EQ(json::write(readOpenData<ToSoulData>(modules->opened.at(0).second)->fields()),
              R"({"panelType":1,"userID":0,"fouceOpen":false})");
    // Another module finishing must not release the waiting result; only the soul module does.
    modules->finish(ModuleType::RIDE);
    EXPECT_THAT(announced(), IsEmpty());
    modules->finish(ModuleType::SOUL);
    EXPECT_THAT(announced(), ElementsAre("HighSpeedSoulHunt"));
    const auto brought = data.as<SoulHighSpeedVo>();
    EXPECT_EQ(brought->fragment, 2);
    EXPECT_THAT(brought->playArr, ElementsAre(FieldsAre(1, 7, true), FieldsAre(2, 8, true)));
    EXPECT_THAT(brought->spaceArr, ElementsAre(FieldsAre(4, 9, false)));
    EXPECT_THAT(brought->godsArr, ElementsAre(2));
    EXPECT_TRUE(brought->bagArr.at(0)->isLock);
    // The bag in the message belongs to the result alone; the model's bag is left as it was.
    EXPECT_THAT(bag().slotsInfo, IsEmpty());
    // With the module open, a result is announced at once.
    result(3);
    EXPECT_EQ(data.as<SoulHighSpeedVo>()->fragment, 3);
}

TEST_F(Souls, ConjuringIsCountedByDayAndVip)
{
    table("VipGrowthTemplateList.txt", {{3, counting(2, 22), 0, 0}});
    state();
    EXPECT_FALSE(hunt().checkCanReset());
    time.advance(86'400'000);
    // A full day after the last conjuring the reset is due. Once VIP level 3 arrives it no longer
    // is, even when another day has passed.
    EXPECT_TRUE(hunt().checkCanReset());
    receive(20024, i8(3), false, 0);
    EXPECT_THAT(sent(), testing::Contains(written(43020)).Times(1));
    EXPECT_FALSE(hunt().checkCanReset());
    time.advance(86'400'000);
    receive(43020, 3);
    EXPECT_FALSE(hunt().checkCanReset());
    // The row for VIP 3 allows 19, and message 43020 reports 3 as used, which leaves 16.
    EXPECT_EQ(hunt().conjureNum(), 19 - 3);
}

TEST_F(Souls, BagAndEquipmentFollowTheServer)
{
    state({bagSlot(1, tiger), bagSlot(2, wind)}, {equipSlot(1, 77, 1, tiger), equipSlot(2, 5, 1, wall)});
    // Bag slot 2 is removed and updated in the same message and ends up holding wall, so removals
    // go first. Partner 6 wears nothing, and removing from it has no effect.
    receive(43008, i16(2), i8(1), i8(2), counted({bagSlot(2, wall, 1, 2), bagSlot(3, wall, 1, 1)}),
            counted({{i8(1), i64(0), i8(1)}, {i8(2), i64(6), i8(1)}}), counted({equipSlot(2, 5, 2, wind, 1, 2)}));
    EXPECT_THAT(announced(), ElementsAre("SoulModuleEvent_UpdateBagSoulList"));
    EXPECT_EQ(json::write(data["bagRemovedList"]) + json::write(data["equipRemovedList"]),
              R"([1,2][{"posType":1,"ownerID":0,"pos":1},{"posType":2,"ownerID":6,"pos":1}])");
    // The event carries the very objects the model holds, not copies.
    EXPECT_EQ(data["bagUpdateList"][0].as<SoulBagSlotInfo>(), bag().getSoulBagInfo(2));
    EXPECT_EQ(data["equipUpdateList"][0].as<SoulEquipSlotInfo>(), worn().getEquipInfo(2, 5, 2));
    // In this message only the lock byte 1 means locked, while 2 does not. The state message, the
    // fast hunt and the list of another player take 2 as locked.
    EXPECT_FALSE(bag().getSoulBagInfo(2)->isLock);
    EXPECT_TRUE(bag().getSoulBagInfo(3)->isLock);
    EXPECT_EQ(bag().findEmptySlotPos(), 1);
    EXPECT_THAT(worn().selfEquipInfo(), IsEmpty());
    EXPECT_EQ(worn().getPartnerEquipInfo(5).size(), 2U);

    Texts changes;
    const auto note = [&](SoulDataEvent& e) { changes.push_back(e.name + e.oldVal.text() + ">" + e.newVal.text()); };
    game().soulInfo->on("SoulDataEvent_SoulInfoChanged", note);
    bag().on("SoulDataEvent_SoulBagInfoChanged", note);
    // The first value of each pair equals the present one and brings no event. The names differ in
    // their first letter, "Changed" and "changed", and listeners compare them as they are.
    for (const int fragments : {12, 13}) receive(43009, fragments);
    for (const int open : {4, 5}) receive(43018, open);
    EXPECT_THAT(changes, ElementsAre("Changed_soulFragment12>13", "changed_openNum4>5"));
}

TEST_F(Souls, TheBagIsSearched)
{
    state({bagSlot(1, grey), bagSlot(4, unknown), bagSlot(16, wind)});
    // Nothing is found: grey has quality 0, unknown has no row, and the soul at position 16 is not
    // considered.
    EXPECT_FALSE(bag().getMaxQualitySoul(true));
    // Adds to the slots of the first state, since a second state does not clear the bag. Of two
    // equal tigers the earlier position wins, and true lets the locked wind at 2 take part.
    state({bagSlot(2, wind, 1, 1), bagSlot(3, tiger), bagSlot(7, tiger)});
    EXPECT_EQ(bag().getMaxQualitySoul(false)->pos, 3);
    EXPECT_EQ(bag().getMaxQualitySoul(true)->pos, 2);
    // Positions 1, 3, 7 and 16 count with 130 each; unknown adds nothing, and true adds the locked
    // soul at 2.
    EXPECT_EQ(bag().getTotleSoulExp(false), 4 * 130);
    EXPECT_EQ(bag().getTotleSoulExp(true), 5 * 130);
    // The four open places 1 to 4 are all taken, and 0 means that none is free.
    EXPECT_EQ(bag().findEmptySlotPos(), 0);
}

TEST_F(Souls, EquippedOnesHaveSlotsAndPower)
{
    state({}, {equipSlot(1, 77, 1, tiger, 3), equipSlot(2, 5, 1, wind, 3), equipSlot(2, 5, 2, wall, 9),
               equipSlot(2, 5, 4, all, 5), equipSlot(2, 5, 5, unknown)});
    // The tested levels fit one place for every ten levels, up to eight: 19 gives 1 and 95 gives 8
    // instead of 9. Place 1 is taken, so the first free one is 2 once two are open.
    for (const auto& [level, open, empty] : {std::tuple{9, 0, 0}, {19, 1, 0}, {20, 2, 2}, {95, 8, 2}}) {
        selfPlayer().setLevel(level);
        EXPECT_EQ((Ints{worn().getSlotOpenNum(1, 0), worn().findEmptySlotPos(1, 0)}), (Ints{open, empty})) << level;
    }
    // Until the record of partner 5 arrives, no place is open for it. At its level 50, places 1,
    // 2, 4 and 5 are taken and 3 is free.
    EXPECT_EQ(worn().findEmptySlotPos(2, 5), 0);
    receive(31001, i8(0), partnerRecord(5, 50));
    EXPECT_EQ(worn().findEmptySlotPos(2, 5), 3);

    EXPECT_EQ(worn().getSoulPower(1, 1, 0), 156);
    EXPECT_EQ(worn().getSoulPower(3, 1, 0), 12);
    EXPECT_EQ(worn().getSoulPower(3, 2, 5), 12 + 11 + 1 + 14 + 20 + 40);
    EXPECT_EQ(worn().getSoulPower(1, 2, 6), 0);
    Ints levels;
    for (const auto& slot : worn().getEquipInfoList(2, 5)) levels.push_back(slot->soulLevel);
    // Sorted from the highest level down, not by position.
    EXPECT_THAT(levels, ElementsAre(9, 5, 3, 1));
    // The player wears a tiger with types 4 and 8. Wind shares the 8, but the " 8" of spaced, with
    // its blank, is a different text.
    for (const auto& [soul, same] : {std::pair{wind, true}, {wall, false}, {spaced, false}, {unknown, false}})
        EXPECT_EQ(worn().checkSameTypeSoul(1, 0, soul), same) << soul;
}

TEST_F(Souls, OfOthersAreAskedForTwiceAMinute)
{
    connection->connected = false;
    // This attempt fails for want of a connection and must not start the waiting time, so the next
    // one goes out.
    GetPlayerSoulInfoHandler::send(78);
    connection->connected = true;
    GetPlayerSoulInfoHandler::send(78, "op");
    time.advance(30'000);
    // At exactly 30 seconds the request for 78 is still dropped; it takes 1 ms more. The wait is
    // kept per player, so 79 is not affected.
    GetPlayerSoulInfoHandler::send(78);
    GetPlayerSoulInfoHandler::send(79);
    time.advance(1);
    GetPlayerSoulInfoHandler::send(78);
    EXPECT_THAT(sent(), ElementsAre(written(20205, i64(78), "op"), written(20205, i64(79)), written(20205, i64(78))));

    const auto& others = *game().playerEquipSoulsList;
    receive(20205, i64(78), counted({equipSlot(1, 78, 1, tiger)}));
    // A new list replaces the old one whole, so slot 1 is gone.
    receive(20205, i64(78), counted({equipSlot(1, 78, 2, wind, 1, 2)}));
    EXPECT_FALSE(others.getSoulInfo(78)->getEquipInfo(1, 0, 1));
    EXPECT_TRUE(others.getSoulInfo(78)->getEquipInfo(1, 0, 2)->isLock);
    EXPECT_FALSE(others.getSoulInfo(selfId));
    state();
    // For the player's own id the list gives the model's own equipment, not a second record.
    EXPECT_EQ(others.getSoulInfo(selfId), &worn());
}

TEST_F(Souls, AreDescribed)
{
    using namespace SoulHtmlUtils;
    const std::string prefix = "qorv.core.data.soul.desc.SoulHtmlUtils.lan";
    // Shows each text key as its bracketed number, so the expected texts reveal which keys were
    // used and in what order. Keys without the prefix appear in full.
    LanguageManager::onMissing(
        [prefix](std::string_view key, const Texts&) { return "[" + replaceFirst(key, prefix, "") + "]"; });
    const std::string opening = "<p><font size='12' color='#3de173'>";
    // Level 4 adds three steps of growth: 100 + 3 * 10 = 130, and 52 + 3 * 4 = 64, because the 4.9
    // counts as 4 here. The growth description below still shows 4.9.
    EXPECT_EQ(getSoulDesc(tiger, 4), opening + "[21][3]130[7]64</font></p>");
    // The soul's own description comes first. Without growth the values stay 0 and 7 at level 2,
    // and the colour is written without leading zeros.
    EXPECT_EQ(getSoulDesc(wind, 2, 0xE900), "<p><font size='12' color='#e900'>swift<br/>[21][7]0[15]7</font></p>");
    EXPECT_THAT(getSoulDesc(all, 1), testing::HasSubstr("[21][5]10[6]1[20]0[21][8]1[10]1"));
    EXPECT_EQ(getSoulDesc(unknown, 1) + getGrowDesc(unknown), "");

    EXPECT_EQ(getGrowDesc(wall), "<font size='12' color='#ffae00[23]S[24][25][26][21][4]1[0]");
    // A soul without attributes shows its description, "food", in place of the list.
    EXPECT_EQ(getGrowDesc(hunYuan), "<font size='12' color='#e900[23]S[24][25]food[0]");
    EXPECT_EQ(getGrowDesc(tiger, true), "<font size='13' color='#F8ff8c'>[21][3]10[27][7]4.9</font>");
    EXPECT_THAT(getGrowDesc(all, true), testing::EndsWith("[11][28][12][27][13]</font>"));

    // No state has arrived yet, so there is no model to describe and a single text stands in.
    EXPECT_EQ(getRoleEquipSoulDesc(1, 0, 1, 0), "[29]");
    state({}, {equipSlot(1, 77, 1, wall, 2)});
    const std::string head = "<p align='left'><font size='14' color='#fff6ca'><b>[tarne.soul.common_soulPower]";
    EXPECT_EQ(getRoleEquipSoulDesc(1, 0, 2, 5), head + "0</b></font></p>");
    // Wall at level 2 has 3 + 1 * 1 = 4, both as its attribute and as the total power.
    EXPECT_EQ(getRoleEquipSoulDesc(1, 0, 1, 0), head + "4</b></font><br/><font size='12' color='#ffae00'>SLv.2</font> "
                                                    + opening + "[21][4]4</font></p></p>");
    // Set on the object that the model holds, so the next description sees it; the stars appear
    // only when there are any.
    worn().getEquipInfo(1, 0, 1)->starLv = 3;
    EXPECT_THAT(getRoleEquipSoulDesc(1, 0, 1, 0), testing::HasSubstr("Lv.2（+3）</font>"));
}

TEST_F(Souls, RequestsHaveTheRightCodesAndFields)
{
    state();
    // The pickups and sales come before the catch because a running hunt would hold them back;
    // they do not hold back one another.
    PickupSoulHandler::send(2, true);
    OneKeyPickupSoulHandler::send(false);
    SellSoulHandler::send(3);
    OneKeySellSoulHandler::send();
    CatchSoulHandler::send(4);
    // Ends the hunt begun by the catch; without it the next request would be dropped.
    receive(43001, 0);
    OneKeyCatchSoulHandler::send();
    // The eight numbers are all different, so a swapped argument would show. The two owner ids
    // travel as 64-bit numbers, the rest as bytes. This and the requests after it go out although
    // a hunt is running.
    SoulMoveHandler::send(1, 2, 3, 4, 5, 6, 7, 8, true);
    OneKeyMergeSoulHandler::send();
    OneKeyTakeOffSoulHandler::send(2, 5);
    LockSoulHandler::send(1, 2, 3, 4);
    ResolveSoulHandler::send(4, 3, 2, 1);
    ExpandSoulBagHandler::send(9);
    ExchangeSoulHandler::send(826002);
    HighSpeedHuntHandler::send();
    EXPECT_THAT(sent(),
                ElementsAre(written(43006, i8(2), i8(1)), written(43010, i8(0)), written(43011, i8(3)), written(43012),
                            written(43003, 4), written(43004),
                            written(43013, i8(1), i8(2), i64(3), i8(4), i8(5), i8(6), i64(7), i8(8), i8(1)),
                            written(43014), written(43015, i8(2), i64(5)), written(43016, i8(1), i8(2), i64(3), i8(4)),
                            written(43017, i8(4), i8(3), i64(2), i8(1)), written(43018, i8(9)), written(43019, 826002),
                            written(43021)));
}
