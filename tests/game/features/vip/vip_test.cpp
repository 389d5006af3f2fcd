#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/vip/SelfVipPlayerInfo.h"
#include "game/features/vip/VipIcon.h"
#include "game/features/vip/VipMessages.h"
#include "game/features/vip/VipTemplateList.h"
#include "runtime/host/TestStage.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;

struct OwnVip : LoggedInGame {
    void jump(int64_t seconds)
    {
        time.advance(seconds * 1000);
        loop::turn();
    }
    // Other messages go out meanwhile, as time passes.
    int64_t rechecks() { return std::ranges::count(sent(), written(20024)); }
};

} // namespace

TEST_F(OwnVip, RaisesTheLimitsWhileItIsInForce)
{
    table("VipGrowthTemplateList.txt", {{3, counting(2, 13), 1, counting(15, 22), 2500, 5000}});
    const auto limits = [] {
        using namespace SelfVipPlayerInfo;
        return std::tuple(maxVigour(), selfPlayer().getMaxPhysical(), maxVigourBuyNum(), maxAwardTaskNum(),
                          maxZhaocaiNum(), dipLuckAdd(), ruyiUpLuckAdd(), gardenAutoPick());
    };
    receive(20024, i8(3), false, 0);
    EXPECT_THAT(limits(), FieldsAre(200, 200, 2, 20, 5, 0, 0, false));
    EXPECT_EQ(SelfVipPlayerInfo::selfVipTemplate().cultivationnumber, "9.0");
    receive(20024, i8(3), true, 0);
    EXPECT_THAT(limits(), FieldsAre(15, 15, 16, 5, 6, 0.25, 0.5, true));
    receive(20024, i8(4), true, 0);
    EXPECT_THAT(limits(), FieldsAre(200, 200, 3, 0, 0, 0, 0, false));
}

TEST_F(OwnVip, IsAskedForWhenItEndsAndOnceADay)
{
    receive(20024, i8(2), true, loginTime - 1);
    jump(0);
    receive(20024, i8(2), true, loginTime + 5);
    receive(20024, i8(2), false, loginTime + 5);
    jump(5);
    EXPECT_EQ(rechecks(), 0);

    receive(20024, i8(2), true, loginTime + 6);
    receive(20024, i8(2), true, loginTime + 15);
    jump(9);
    EXPECT_EQ(rechecks(), 0);
    jump(1);
    EXPECT_EQ(rechecks(), 1);

    receive(20024, i8(2), true, loginTime + 10 * 86400);
    jump(86399);
    EXPECT_EQ(rechecks(), 0);
    jump(1);
    EXPECT_EQ(rechecks(), 1);
}

TEST_F(OwnVip, HasAwardsAndAMap)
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

TEST(VipBadge, ShowsItsGradeAndTurnsGrey)
{
    TestStage stage;
    const auto loaders = create<FakeLoaders>();
    api().loaderAPI = loaders;
    constexpr uint32_t colours[]{0xFFFF0000, 0xFF00FF00, 0xFF0000FF};
    for (int grade = 1; grade <= 3; ++grade)
        loaders->art["VIPIcon" + std::to_string(grade) + "Asset"] = Bitmap::make(20, 20, {.fill = colours[grade - 1]});
    const auto badge = create<VipIcon>();
    stage->add(badge);
    const auto seen = [&] { return stage.frame(), stage.pixel(5, 5); };

    for (const auto& [kind, grade] : {std::pair{1, 1}, {3, 2}, {2, 1}, {4, 3}}) {
        badge->setVipType(kind);
        EXPECT_EQ(seen(), colours[grade - 1]) << kind;
    }
    badge->setIsVip(false);
    EXPECT_TRUE(badge->visible());
    EXPECT_EQ(seen() & 0xFF, (seen() >> 16) & 0xFF);
    EXPECT_FALSE(create<VipIcon>(2, false)->visible());
    EXPECT_TRUE(create<VipIcon>(2, false, true, true)->visible());

    badge->dispose();
    badge->dispose();
    EXPECT_EQ(stage->count(), 0);
    pergame::end();
}
