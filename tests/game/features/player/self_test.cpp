// The player's own record: updates from the server, counters of the day, walking and flying.
#include "game/core/bus/ModuleEvents.h"
#include "game/core/module/ModuleType.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillItemList.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "support/LoggedInGame.h"
#include "support/questRows.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::IsNan;
using testing::SizeIs;

// Builds the text of a line that reports a gain, as it looks in these tests: the key with its
// arguments. The first parameter already joins colour and name with a comma, so gain("4EFF00,体力",
// 5) gives "qorv.common.eventStr(4EFF00,体力,5)".
std::string gain(std::string_view colourAndName, int64_t amount)
{
    return "qorv.common.eventStr(" + std::string(colourAndName) + ',' + std::to_string(amount) + ')';
}

// Collects every line that the scene bus is asked to show, so that a test can compare the gains
// told to the player with the values it sent.
struct Self : LoggedInGame {
    Self()
    {
        bus::scene().on("addEventList", [this](DataEvent& event) { lines_.push_back(event.data.text()); });
    }

    // Sends packet 20101 with a count of one, then the code and its value. T decides how the value
    // is written, so codes 4 and 13 need an i64 where the others take an int.
    template <class T> void field(int code, T value) { receive(20101, i16(1), i16(code), value); }
    // Hands over the collected lines and empties the list, so each check sees just what came since
    // the one before.
    Texts lines() { return std::exchange(lines_, {}); }

    SelfPlayerInfo& self = selfPlayer();

private:
    Texts lines_;
};

} // namespace

TEST_F(Self, TakesEachFieldOfTheServer)
{
    using P = SelfPlayerInfo;
    // A row gives the code, the member it sets, the event and its data, and the colour and name of
    // the line told on a gain. An empty event or an empty told means that none is expected.
    const struct {
        int code;
        int P::*member;
        std::string_view event;
        std::string_view data;
        std::string_view told;
        // True where the event is announced even if the same value arrives a second time.
        bool again = false;
    } cases[]{
        {6, &P::currentHP, "selfPlayer_HP_update", "", ""},
        {7, &P::currentPhysical, "selfPlayer_Physical_update", "", "4EFF00,体力"},
        {8, &P::reputation, "selfReputationUpdate", "10", "02DEFF,声望", true},
        {9, &P::honor, "selfHonorUpdate", "", "02DEFF,荣誉", true},
        {10, &P::lifeExperiences, "lifeExpUpdate", "10", "02DEFF,历练"},
        {12, &P::extraPhysical, "selfPlayer_ExtraPhysical_update", "", ""},
        {19, &P::teamFight, "teamFightUpdate", "10", ""},
        {20, &P::totalHuhua, "", "", ""},
        {21, &P::totalMeili, "", "", ""},
        {22, &P::todayHuhua, "meili_huhua", "", "4EFF00,护花值"},
        {23, &P::todayMeili, "meili_huhua", "", "4EFF00,魅力值"},
        {24, &P::usedPhysic, "used_physic", "", ""},
        {25, &P::curDayRideValue, "ride_value", "", ""},
        {101, &P::enterMultiDupTimes, "enterMultiDupTimesUpdate", "0", ""},
        {123, &P::enterChildrenDupTimes, "enterMultiDupTimesUpdate", "1", ""},
        {130, &P::qixiRestAwardTimes, "enterMultiDupTimesUpdate", "2", ""},
    };
    // The set starts with the empty name, so rows without an event are not watched. Names that
    // several rows share, such as "meili_huhua", are watched once, since a second listener would
    // record each event twice.
    std::set<std::string_view> watched{""};
    for (const auto& each : cases)
        if (watched.insert(each.event).second) watch(self, {each.event});

    for (const auto& each : cases) {
        SCOPED_TRACE(each.code);
        // Starting at 10 makes the 15 a gain of 5. Where the data is "10", the event carries the
        // old value; the "0", "1" and "2" tell apart the three counters that share one event.
        self.*each.member = 10;
        // Cleared so that data left by the row before can't satisfy the check, above all in rows
        // that announce nothing.
        data = {};
        field(each.code, 15);
        EXPECT_EQ(self.*each.member, 15);
        EXPECT_EQ(announced(), each.event.empty() ? Texts() : Texts{std::string(each.event)});
        EXPECT_EQ(data.text(), each.data);
        EXPECT_EQ(lines(), each.told.empty() ? Texts() : Texts{gain(each.told, 5)});

        field(each.code, 15);
        EXPECT_THAT(announced(), SizeIs(each.again ? 1 : 0));
        // A fall from 15 to 3 tells no line, and neither did the repeated 15. The last call in the
        // loop drops the event of the fall before the next row.
        field(each.code, 3);
        EXPECT_THAT(lines(), IsEmpty());
        announced();
    }
}

TEST_F(Self, CountsMoneyOnceForEachCode)
{
    auto& money = *self.userMoney;
    // The order is yuanBao, copper, liJin, godStone. The -10 is stored as 0, which makes the later
    // 4 a gain of 4.
    money.updateMoney(30, 300, -10, 7);
    EXPECT_EQ(money.liJin, 0);
    watch(money, {"moneyUpdata"});
    // The first number counts the pairs of code and amount that follow. Copper rises from 300 to
    // 500 and liJin from 0 to 4, so both are told; yuanBao falls from 30 to 20 without a line, and
    // the -5 for godStone is stored as 0. The six pairs bring four events.
    receive(20101, i16(6), i16(1), 500, i16(16), 9, i16(2), 20, i16(99), 9, i16(3), 4, i16(11), -5);
    EXPECT_THAT(announced(), SizeIs(4));
    EXPECT_THAT(lines(), ElementsAre(gain("4EFF00,铜钱", 200), gain("FE4E00,礼券", 4)));
    EXPECT_THAT((std::vector{money.yuanBao, money.copper, money.liJin, money.godStone}), ElementsAre(20, 500, 4, 0));
}

TEST_F(Self, TellsLargeGainsExactly)
{
    watch(self, {"selfPlayer_exp_update", "amimaUpdate"});
    // This lies 7 below the largest 32-bit integer, so the next value, 10 higher, passes that
    // limit and a sum or difference kept in 32 bits would go wrong.
    field(4, i64(2147483640));
    EXPECT_EQ(data.toInt64(), 2147483640);
    EXPECT_THAT(lines(), IsEmpty()); // the first value isn't a gain
    field(4, i64(2147483650));
    // From the second value on, the event carries the value before the change, so the data stays
    // what it was after the first packet.
    EXPECT_EQ(data.toInt64(), 2147483640);
    field(4, i64(2147483650));
    field(4, i64(5));
    // Unlike the first value of code 4, the first one here counts as a gain from 0, and is told in
    // full. The repeats of both codes add no event, which leaves four for six packets.
    field(13, i64(5000000000));
    field(13, i64(5000000000));
    EXPECT_EQ(data.toInt64(), 0);
    EXPECT_THAT(announced(), SizeIs(4));
    EXPECT_THAT(lines(), ElementsAre(gain("4EFF00,经验", 10), gain("4EFF00,兽魂", 5000000000)));
}

TEST_F(Self, PassesOnFieldsThatBelongToOtherModels)
{
    watch(bus::navigation(), {"showNavigationEffect"});
    field(14, 3);
    field(15, 1);
    EXPECT_EQ(game().skillInfo->restSkillPoint(), 3);
    EXPECT_EQ(game().skillInfo->openSkillState(), 1);
    // The event for the guide carries the number of points left, 3, as its parameter.
    EXPECT_EQ(data["type"].text() + ' ' + data["param"].text(), "12 3");

    // The first value of code 27 tells no line, as there is nothing to compare it with; the second
    // is a gain of 10.
    field(27, 5000);
    field(27, 5010);
    modules->there = {ModuleType::SAINT_BEAST};
    // While the module is there, its own "yueli" is the old value: 60 is a gain of 20 over the 40,
    // though the last packet said 5010.
    modules->module->data->set("yueli", 40);
    field(27, 60);
    modules->there.clear();
    // Without the module the last value from the server counts again, so this is a gain of 90 - 60
    // = 30.
    field(27, 90);
    EXPECT_THAT(lines(), ElementsAre(gain("4EFF00,阅历", 10), gain("4EFF00,阅历", 20), gain("4EFF00,阅历", 30)));
}

TEST_F(Self, RisesBeforeItsAttributesDo)
{
    questTable({{.id = 1, .type = 5}, {.id = 2, .type = 2}, {.id = 3, .type = 3}});
    watch(self, {"player_level_changed", "upgrade", "selfPlayer_exp_update", "selfPlayer_HP_update", "teamFightUpdate",
                 "selfPlayer_property_update"});
    watch(bus::task(), {"taskSetState", "taskCheckState"});
    watch(bus::common(), {"upgrade"});

    field(5, 30);
    // The same level again changes nothing, so the events and the request below come from the
    // first packet alone. "upgrade" is there twice because it is watched on the player and on the
    // common bus.
    field(5, 30);
    EXPECT_THAT(announced(), ElementsAre("upgrade", "taskSetState", "taskCheckState", "upgrade"));
    EXPECT_THAT(sent(), ElementsAre(written(24009, i8(0))));

    // Starts at -1 to show whether the listener ran at all. It must end at 0, since listeners of
    // "upgrade" run before the attributes of the same packet are stored.
    int strengthThen = -1;
    bus::common().on("upgrade", [&] { strengthThen = self.str; });
    // The full record also raises the level, from 30 to 31. Unlike the single field it announces
    // "player_level_changed" first, and experience, health and attributes follow once the upgrade
    // is done.
    receive(20004, i8(2), 31, i64(9), counting(1, 17));
    EXPECT_THAT(announced(), ElementsAre("player_level_changed", "upgrade", "taskSetState", "taskCheckState", "upgrade",
                                         "selfPlayer_exp_update", "selfPlayer_HP_update", "teamFightUpdate",
                                         "selfPlayer_property_update"));
    EXPECT_EQ(strengthThen, 0);
    // Daily, side and activity quests are asked for, then the bounty board.
    EXPECT_THAT(sent(), ElementsAre(written(24001, 3), written(24001, 2), written(24001, 1), written(24009, i8(0))));
}

TEST_F(Self, AnnouncesSomeFieldsAlsoWhenTheyStayTheSame)
{
    const struct {
        Fn write;
        std::string_view event;
        size_t times;
    } cases[]{
        {[&] { self.setSex(false); }, "sexUpdate", 2},
        {[&] { receive(46064, 5); }, "todayHonorUpdate", 2},
        {[&] { self.setIsFmzDead(false); }, "fumozhenStateUpdate", 2},
        {[&] { self.setSpaData({}); }, "spa_data_update", 2},
        {[&] { self.updateYuanBaoScore(0); }, "updateYuanBaoScore", 2},
        {[&] { self.taskAccept(4); }, "taskAccept", 2},
        {[&] { self.taskSubmit(4); }, "taskSubmit", 2},
        {[&] { self.setZhaocaiRemainNum(3); }, "zhaocai_num_update", 1},
        {[&] { self.setJuhunRemainNum(3); }, "juhun_num_update", 1},
    };
    // Each write runs twice with the same value. Two events mean that the setter announces without
    // comparing, one that it announces changes only.
    for (const auto& [write, event, times] : cases) {
        watch(self, {event});
        write();
        write();
        EXPECT_EQ(announced(), Texts(times, std::string(event)));
    }
    EXPECT_EQ(self.todayHonor(), 5);
}

TEST_F(Self, KnowsACounterThatHasntComeFromZero)
{
    watch(self, {"freeInfoUpdate"});
    // An unknown counter reads as NaN, which equals no number, not even itself; freeCount gives 0
    // for it instead.
    EXPECT_THAT(self.getFreeInfo(3), IsNan());
    EXPECT_EQ(self.freeCount(3), 0);
    // Going from unknown to 0 counts as a change and is announced. The second 0 isn't, so the
    // three calls make two events, whose data is the id of the counter.
    self.setFreeInfo(9, 0);
    self.setFreeInfo(9, 0);
    self.setFreeInfo(9, 2);
    EXPECT_THAT(announced(), SizeIs(2));
    EXPECT_EQ(data.toInt(), 9);

    // After a reset even a counter that was not set before reads 0. This lasts until the next
    // counter is set; then the ones without a value are unknown again.
    self.resetFreeInfo();
    EXPECT_EQ(self.getFreeInfo(3), 0);
    EXPECT_EQ(self.getFreeInfo(9), 0);
    self.setFreeInfo(9, 1);
    EXPECT_THAT(self.getFreeInfo(3), IsNan());
    EXPECT_EQ(self.getFreeInfo(9), 1);
}

TEST_F(Self, ActsOnSomeCounters)
{
    // Counter 1 holds a time in seconds and keeps it only if it belongs to the day of the login. A
    // time 86400 seconds, one day, earlier reads as 0, and so does the largest possible one.
    self.setFreeInfo(1, loginTime - 86400);
    EXPECT_EQ(self.getFreeInfo(1), 0);
    self.setFreeInfo(1, loginTime);
    EXPECT_EQ(self.getFreeInfo(1), loginTime);
    self.setFreeInfo(1, std::numeric_limits<int64_t>::max());
    EXPECT_EQ(self.getFreeInfo(1), 0);

    watch(self, {"used_physic", "tianfu_free_value", "freeInfoUpdate"});
    watch(*game().rideInfo, {"changePractiseTime"});
    // Counter 16 sets usedPhysic without announcing "used_physic", which code 24 of packet 20101
    // does. Counters 18 and 21 announce their own event before the general one, and repeat their
    // own, but not the general one, when the value stays the same.
    for (const int id : {16, 18, 18, 21, 21}) self.setFreeInfo(id, 40);
    EXPECT_THAT(announced(), ElementsAre("freeInfoUpdate", "tianfu_free_value", "freeInfoUpdate", "tianfu_free_value",
                                         "changePractiseTime", "freeInfoUpdate", "changePractiseTime"));
    EXPECT_EQ(self.usedPhysic, 40);
    EXPECT_EQ(self.tianfuFree, 40);
}

TEST_F(Self, ForbidsWhatTheBitsOfTheSettingsForbid)
{
    // A set bit forbids. In the order of the checks below the bits are 1, 2, 4, 8, 16 and 32, so
    // 37 forbids trade, private chat and the last kind of invitation.
    self.clientConfig = 1 + 4 + 32;
    EXPECT_THAT((std::vector{self.getAllowTrade(), self.getAllowAddFriend(), self.getAllowPrivateChat(),
                             self.getAllowGroupInvite(), self.getAllowClubInvite(), self.getAllowFrightInvite()}),
                ElementsAre(false, true, false, true, true, false));
}

TEST_F(Self, StopsWhenWalkingIsForbidden)
{
    // Stands in for the player's figure and counts how often it is told to stop.
    struct Walker : BaseSceneObj {
        Walker() : BaseSceneObj(nullptr) {}
        void stopMoving() override { ++stops; }
        int stops = 0;
    };
    const auto figure = create<Walker>();
    game().selfScenePlayer = figure;
    self.setCanWalk(false);
    // The second call finds walking already forbidden and doesn't stop the figure again. Together
    // with the variant below that leaves it alone, one stop remains.
    self.setCanWalk(false);
    EXPECT_FALSE(self.canWalk());
    self.setCanWalk(true);
    self.setCanWalkWithoutStopMoving(false);
    EXPECT_FALSE(self.canWalk());
    EXPECT_EQ(figure->stops, 1);

    self.setCanWalk(true);
    modules->there = {ModuleType::SAINT_BEAST};
    EXPECT_TRUE(self.canWalk());
    // The flag in the module's data forbids walking although the player's own setting allows it;
    // the module being there is not enough.
    modules->module->data->set("isFairying", true);
    EXPECT_FALSE(self.canWalk());
}

TEST_F(Self, RunsOneOfTheCallsThatWaitForTheNextScene)
{
    std::string done;
    auto& waiting = *self.sceneChangeCallBack;
    // Enters a map, with one step before and one after the scene is complete, and returns the
    // names of the calls that ran. Packet 12001 is what makes it a new map, even with the same id
    // 5; the repeated event alone must not run another call.
    const auto enterMap = [&](const Fn& before, const Fn& after) {
        receive(12001, 5, 10, 10, i16(0));
        before();
        bus::scene().emit("changeSceneComplete");
        after();
        frame();
        bus::scene().emit("changeSceneComplete"); // the same map again, as after a battle
        frame();
        return std::exchange(done, {});
    };
    const Fn nothing = [] {};
    const Fn goToNext = [&] { waiting.emit("goToNext"); };
    const Fn addAll = [&] {
        // The name is captured by value because the loop variable is gone by the time the call
        // runs.
        for (const char name : {'a', 'b', 'c', 'd', 'e'}) waiting.callBacks.emplace_back([&, name] { done += name; });
    };
    EXPECT_EQ(enterMap(nothing, addAll), ""); // they were added on this map, so they have to wait for the next
    EXPECT_EQ(enterMap(nothing, nothing), "a");
    // Asking for the next call before or after the scene is complete makes no difference: one call
    // runs for each map entered, so "b" and "c" come one at a time.
    EXPECT_EQ(enterMap(goToNext, nothing), "b");
    EXPECT_EQ(enterMap(nothing, goToNext), "c");
    // Calling excute directly while nothing has run yet must not get a second call out of the same
    // map either.
    bus::scene().on("changeSceneComplete", [&] { done.empty() ? waiting.excute() : void(); });
    EXPECT_EQ(enterMap(nothing, nothing), "d");
}

TEST_F(Self, FliesForFreeOrWithAnItem)
{
    // The flights of each kind are in the eighth column, after the kind and the fillers 2 to 7; -1
    // stands for no limit.
    const auto vip = [](int kind, int flights) { return Fields(kind, counting(2, 7), flights, counting(9, 24)); };
    table("VipGrowthTemplateList.txt", {vip(1, 1), vip(2, 5), vip(3, -1)});
    EXPECT_TRUE(self.canfly());
    // Without a vip in force 3 flights are free, so 2 used still allow one and 3 don't, whatever
    // the kind says. A smaller number in the table doesn't lower this: kind 1 has 1 but may fly
    // after 2. Kind 2 may fly after 4, not after 5. The last row has to end in false, as the item
    // below is tested from that state.
    const struct {
        VipPlayerInfo vip;
        int used;
        bool may;
    } cases[]{{{0, false}, 2, true}, {{3, false}, 3, false}, {{1, true}, 2, true},
              {{2, true}, 4, true},  {{3, true}, 99, true},  {{2, true}, 5, false}};
    for (const auto& each : cases) {
        self.vipPlayerInfo = each.vip;
        self.setFreeInfo(FreeInfoConst::USE_FLY_SHOE_COUNT, each.used);
        EXPECT_EQ(self.canfly(), each.may) << &each - cases;
    }

    // With the free flights used up, one of these items in the bag is enough to fly.
    const auto shoe = create<ItemInfo>();
    shoe->templateId = 354001;
    shoe->count = shoe->bagType = 1;
    shoe->isExist = true;
    self.bagMaxCount = 36;
    game().bagInfo->updateItems({shoe});
    EXPECT_TRUE(self.canfly());
}
