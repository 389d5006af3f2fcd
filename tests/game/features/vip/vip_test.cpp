/*
 * Checks VIP in three settings: the player's own, with a clock that the tests move by hand; the
 * records kept for players of several operators; and the buff and badge as drawn on a stage. State
 * comes in mostly through receive() and is read back from the player, the model or the requests
 * sent, while the drawn tests call the objects directly. A new reply about the player's own VIP
 * replaces the former one along with the recheck it had planned.
 */
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulInfo.h"
#include "game/features/vip/SelfVipPlayerInfo.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/features/vip/VipBrennTemplateList.h"
#include "game/features/vip/VipIcon.h"
#include "game/features/vip/VipMessages.h"
#include "game/features/vip/VipTemplateList.h"
#include "runtime/host/Page.h"
#include "support/ShownGame.h"
#include "support/playerRecords.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;

struct OwnVip : LoggedInGame {
    // Moving the clock alone runs nothing; the turn of the loop lets timers that are due do their
    // work. With 0 seconds it runs just what is due already.
    void jump(int64_t seconds)
    {
        time.advance(seconds * 1000);
        loop::turn();
    }
    // Counts only these requests, since time that passes causes others too.
    int64_t rechecks() { return std::ranges::count(sent(), written(20024)); }
};

} // namespace

TEST_F(OwnVip, RaisesTheLimitsWhileItIsInForce)
{
    // The columns count up so that a value read from the wrong column shows. The last two are in
    // ten-thousandths: 2500 becomes 0.25 and 5000 becomes 0.5.
    table("VipGrowthTemplateList.txt", {{3, counting(2, 13), 1, counting(15, 22), 2500, 5000}});
    const auto limits = [] {
        using namespace SelfVipPlayerInfo;
        return std::tuple(maxVigour(), selfPlayer().getMaxPhysical(), maxVigourBuyNum(), maxAwardTaskNum(),
                          maxZhaocaiNum(), dipLuckAdd(), ruyiUpLuckAdd(), gardenAutoPick());
    };
    receive(20024, i8(3), false, 0);
    EXPECT_THAT(limits(), FieldsAre(200, 200, 2, 20, 5, 0, 0, false));
    Texts privileges;
    // The row of kind 3 is found although the VIP isn't in force; only the limits depend on that.
    for (const auto column : VipTemplateInfo::VIP_PRI)
        privileges.push_back(SelfVipPlayerInfo::selfVipTemplate().property(column).text());
    EXPECT_THAT(privileges, ElementsAre("", "5", "6", "7", "8", "9.0", "10", "false", "false", "false", "true", "15",
                                        "16", "17", "false", "19", "false", "false"));
    receive(20024, i8(3), true, 0);
    EXPECT_THAT(limits(), FieldsAre(15, 15, 16, 5, 6, 0.25, 0.5, true));
    // Kind 4 is in force but has no row, so physical strength falls back to 200, while tasks
    // become 0 and not the 20 of a player without VIP.
    receive(20024, i8(4), true, 0);
    EXPECT_THAT(limits(), FieldsAre(200, 200, 3, 0, 0, 0, 0, false));
}

TEST_F(OwnVip, IsAskedForWhenItEndsAndOnceADay)
{
    // An end that has already passed plans no recheck.
    receive(20024, i8(2), true, loginTime - 1);
    jump(0);
    receive(20024, i8(2), true, loginTime + 5);
    // The same end, no longer in force, cancels the recheck planned by the line before.
    receive(20024, i8(2), false, loginTime + 5);
    jump(5);
    EXPECT_EQ(rechecks(), 0);

    receive(20024, i8(2), true, loginTime + 6);
    // The clock is at 5 seconds and this end replaces the one at 6. Nothing may be asked at 14
    // seconds, after the old end, and one request follows at 15.
    receive(20024, i8(2), true, loginTime + 15);
    jump(9);
    EXPECT_EQ(rechecks(), 0);
    jump(1);
    EXPECT_EQ(rechecks(), 1);

    // The end is ten days off, yet a recheck comes after a full day of 86400 seconds and not a
    // second sooner.
    receive(20024, i8(2), true, loginTime + 10 * 86400);
    jump(86399);
    EXPECT_EQ(rechecks(), 0);
    jump(1);
    EXPECT_EQ(rechecks(), 1);
}

TEST_F(OwnVip, IsAskedForAfterAnEndWithoutALine)
{
    receive(20024, i8(2), true, loginTime + 5);
    // The end passes while the line is down. The recheck must not get lost: it is seen once the
    // line is back and 20091 has come in.
    connection->connected = false;
    jump(5);
    connection->connected = true;
    receive(20091);
    EXPECT_EQ(rechecks(), 1);
}

TEST_F(OwnVip, IsAskedForAtOnceOnlyOnceInItsLastSecond)
{
    // The end is the present second. The answer to a recheck may bring the same end again, and if
    // each one caused another request, they would go back and forth until the second was over. So
    // the repetitions stay quiet and one more request follows a second later.
    for (const int expected : {1, 0, 0}) {
        receive(20024, i8(2), true, loginTime);
        jump(0);
        EXPECT_EQ(rechecks(), expected);
    }
    jump(1);
    EXPECT_EQ(rechecks(), 1);
}

TEST_F(OwnVip, AsksForTheConjuringsOnceThereAreSouls)
{
    receive(20024, i8(2), false, 0);
    EXPECT_THAT(sent(), testing::Contains(written(43020)).Times(0));
    // The same reply asks for 43020 only when this object exists; before that nothing could take
    // the answer.
    game().soulInfo = create<SoulInfo>();
    receive(20024, i8(2), false, 0);
    EXPECT_THAT(sent(), testing::Contains(written(43020)).Times(1));
}

TEST_F(OwnVip, FetchesAwardsAndEntersTheVipMap)
{
    watch(selfPlayer(), {"awardStateChange", "effectTipChange"});
    selfPlayer().vipAwardInfo.buffEffTip = false;
    receive(20025, false, true);
    EXPECT_THAT(announced(), ElementsAre("awardStateChange", "effectTipChange"));
    EXPECT_THAT(selfPlayer().vipAwardInfo, FieldsAre(false, true, true, false));

    PlayerVipAwardSocketHandler::send(1);
    VipMapEnterSocketHandler::send(2);
    VipMapLeaveSocketHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(20025, i8(1)), written(12050, 2), written(12051)));
}

using OperatorVip = LoggedInGame;

TEST_F(OperatorVip, KeepsARecordForEachPlayerOfEachOperator)
{
    auto& model = *game().vipBrennModel;
    watch(model, {"eventOneOffUpdate"});
    // Number and platform must stay apart in the key: joined as text, "a1" with 23 and "a" with
    // 123 would both give "a123" and share a record.
    receive(20028, i64(23), "a1", 1, i8(1), 1, i8(1));
    receive(20028, i64(123), "a", 5, i8(-1), 0, i8(2));
    receive(20028, i64(23), "Brenn", 1, i8(0), 0, i8(0));
    // Updates the record made by the line before, so the level ends as 7, and it is still
    // announced.
    receive(20028, i64(23), "Brenn", 7, i8(1), 2, i8(0));
    EXPECT_EQ(announced().size(), 4);
    EXPECT_EQ(data.as<VipBrennInfo>(), model.getVipInfo(23, "Brenn"));

    const auto standing = [&](int64_t id, const char* platform) {
        const auto& info = *model.getVipInfo(id, platform);
        return std::tuple(info.vipLevel, info.isValid, info.isVip(), info.awardGot, info.isBrennUser());
    };
    EXPECT_THAT(standing(23, "a1"), FieldsAre(1, true, true, true, false));
    EXPECT_THAT(standing(123, "a"), FieldsAre(5, false, false, true, false));
    EXPECT_THAT(standing(23, "Brenn"), FieldsAre(7, true, true, false, true));
    EXPECT_TRUE(VipBrennInfo::isBrenn("brenn"));
    // 23 and "a" both occur above, but not together, so there is no record.
    EXPECT_FALSE(model.getVipInfo(23, "a"));
}

TEST_F(OperatorVip, ShowsEightItemsOfAnAwardAtMost)
{
    // An award joins the first and third lists, 11, 12 and 13, and leaves out 99 from the second.
    // Row 2 has nine items, one more than fits.
    table("DropCatalogTemplateList.txt", {{1, "[{11,1},{12,1}]", "[{99,1,1}]", "[{13,1}]"},
                                          {2, "", "", "[{1,1},{2,1},{3,1},{4,1},{5,1},{6,1},{7,1},{8,1},{9,1}]"}});
    // Level 7 points to a row that doesn't exist; its award still has eight slots, all empty.
    table("RedVipTemplateList.txt", {{5, 1}, {6, 2}, {7, 404}});
    const auto items = [](int level) {
        std::vector<int> ids;
        for (const auto& slot : VipBrennTemplateList::getAwardInfo(level)->dropList)
            ids.push_back(slot ? slot->itemID : -1);
        return ids;
    };
    EXPECT_THAT(items(5), ElementsAre(11, 12, 13, -1, -1, -1, -1, -1));
    EXPECT_THAT(items(6), ElementsAre(1, 2, 3, 4, 5, 6, 7, 8));
    EXPECT_EQ(items(7), std::vector(8, -1));
}

TEST_F(OperatorVip, AsksThePageAndTellsTheServer)
{
    const FakePage page;
    receive(20026);
    EXPECT_THAT(page.calls, ElementsAre(testing::Key("checkTopVip")));

    VipBrennInfoUpdateHandler::send(23, "");
    VipBrennGetRequest::send();
    TopVipClickHandler::send();
    // The fields are sent as single bytes, so 262 arrives as 262 - 256 = 6.
    GetTolvaneRewardInfoHandler::send(1, 2, 3, 4, 5, 262);
    EXPECT_THAT(sent(), ElementsAre(written(20028, i64(23), ""), written(20029), written(20027),
                                    written(36004, i8(1), i8(2), i8(3), i8(4), i8(5), i8(6))));
}

using ShownVip = ShownGame;

TEST_F(ShownVip, ShowsOnlyTheDungeonBuffOfItsKind)
{
    SetBuffIcon::setup(*root);
    const auto buffs = [](int kind, bool inForce) {
        selfPlayer().updateVipInfo(kind, inForce, 0);
        std::vector<int> ids{317101, 317102, 317103};
        // A negative position means that the buff isn't shown, so the ids that remain are those on
        // display.
        std::erase_if(ids, [](int id) { return SetBuffIcon::getById(id) < 0; });
        return ids;
    };
    // Kind 2 gives 317101 and kind 4 gives 317103. Kind 3 comes twice, since a repeated update
    // must neither remove its buff nor leave an older one behind.
    for (const int kind : {2, 3, 3, 4}) EXPECT_THAT(buffs(kind, true), ElementsAre(317099 + kind));
    EXPECT_THAT(buffs(4, false), testing::IsEmpty());
    EXPECT_THAT(buffs(1, true), testing::IsEmpty());
}

TEST_F(ShownVip, TheBadgeNamesItsKindUnderThePointer)
{
    loaders->art["VIPIcon2Asset"] = Bitmap::make(20, 20, {.fill = 0xFF00FF00});
    const auto badge = shown(create<VipIcon>(3));
    const auto tip = [&] {
        // The pointer has to leave first, so that its return counts as a new hover and the tip is
        // built afresh; it then needs time to appear.
        stage.move(500, 400);
        stage.move(5, 5);
        stage.pass(200);
        return textsIn(tipLayer());
    };
    EXPECT_THAT(tip(), ElementsAre("黄金VIP"));
    badge->setIsVip(false);
    EXPECT_THAT(tip(), ElementsAre("非VIP"));
    badge->setHasTip(false);
    EXPECT_THAT(tip(), testing::IsEmpty());

    badge->setHasTip(true);
    EXPECT_THAT(tip(), ElementsAre("非VIP"));
    // The tip is showing at this moment and the pointer doesn't move, so the badge itself must
    // take it away.
    badge->dispose();
    EXPECT_THAT(textsIn(tipLayer()), testing::IsEmpty());
}

TEST_F(ShownVip, TheBadgeShowsItsGradeAndTurnsGrey)
{
    constexpr uint32_t colours[]{0xFFFF0000, 0xFF00FF00, 0xFF0000FF};
    for (int grade = 1; grade <= 3; ++grade)
        loaders->art["VIPIcon" + std::to_string(grade) + "Asset"] = Bitmap::make(20, 20, {.fill = colours[grade - 1]});
    const auto badge = shown(create<VipIcon>());
    // A frame has to be drawn before the pixel is read, or it would show the previous state.
    const auto seen = [&] { return stage.frame(), stage.pixel(5, 5); };

    // Kinds 1 and 2 share the first grade. Kind 2 follows kind 3, so its picture has to change
    // back and can't just be left over.
    for (const auto& [kind, grade] : {std::pair{1, 1}, {3, 2}, {2, 1}, {4, 3}}) {
        badge->setVipType(kind);
        EXPECT_EQ(seen(), colours[grade - 1]) << kind;
    }
    badge->setIsVip(false);
    EXPECT_TRUE(badge->visible());
    // The badge was pure blue, so equal blue and red bytes show that the colour is gone.
    EXPECT_EQ(seen() & 0xFF, (seen() >> 16) & 0xFF);
    // Made without VIP, a badge is hidden unless the last argument asks for it to be shown.
    EXPECT_FALSE(create<VipIcon>(2, false)->visible());
    EXPECT_TRUE(create<VipIcon>(2, false, true, true)->visible());

    badge->dispose();
    badge->dispose();
    EXPECT_FALSE(badge->parent());
}
