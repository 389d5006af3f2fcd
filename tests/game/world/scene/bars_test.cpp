/*
 * Checks the blood bars and the two views of battle buffs, the row (BuffList) and the stack
 * (BuffContainer). The bars come from a shared pool: collectBloodBar puts one back and getBloodBar
 * hands it out again with new values. The buff tests add and remove records by onlyId and read the
 * cells through shown; the stack also needs to be registered with the ticks, since it changes its
 * icon with time. The last test follows the tooltip of a buff while icons, rows and other views go
 * away.
 */
#include "SceneTest.h"
#include "game/core/common/characters.h"
#include "game/core/service/LayerManager.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/cell/buffCells.h"
#include "game/widgets/skin/Component.h"
#include "game/world/scene/objects/BloodBars.h"
#include "game/world/scene/objects/buffViews.h"

using testing::ElementsAre;

namespace {

struct Bars : SceneTest {
    static Ref<BattleBuffItemInfo> buff(int onlyId, bool active = true)
    {
        auto info = create<BattleBuffItemInfo>();
        info->onlyId = onlyId;
        info->templateId = 500;
        info->active = active;
        return info;
    }
    // The buffs that it shows, each with its x.
    static std::vector<std::pair<int, double>> shown(const Container& view)
    {
        std::vector<std::pair<int, double>> cells;
        for (const auto& child : view.children())
            cells.emplace_back(cast<BattleBuffCell>(child)->battleBuffItemInfo()->onlyId, child->x());
        return cells;
    }
};

TEST_F(Bars, AHundredAreKeptAndComeBackOldestFirstWithNewValues)
{
    using namespace BloodBars;
    const auto red = plain(0xFFFF0000, 100, 8);
    const auto grey = plain(0xFF808080, 100, 8);
    std::vector<Ref<ui::ProgressBar>> bars;
    while (bars.size() < 101) stage->add(bars.emplace_back(getBloodBar(red.get(), grey.get(), 10, 10)));
    // This bar is collected here and once more in the loop. Had the pool entered it twice, both
    // requests below would return it.
    collectBloodBar(bars[0]);
    for (const auto& bar : bars) collectBloodBar(bar);
    // The one child left is the viewport that SceneTest adds, so all 101 bars have left the stage,
    // while the pool keeps no more than 100 of them.
    EXPECT_EQ(stage->count(), 1);
    EXPECT_EQ(barList().size(), 100U);

    // Without pictures the bar keeps its old ones. 30 of 60 fills half of the 100 pixels, so x 45
    // is red and x 55 grey.
    const auto again = getBloodBar(nullptr, nullptr, 30, 60);
    EXPECT_EQ(again, bars[0]);
    EXPECT_EQ(getBloodBar(nullptr, nullptr, 1, 1), bars[1]) << "the first was handed back twice";
    stage->add(again);
    EXPECT_EQ(std::pair(stage.pixel(45, 4), stage.pixel(55, 4)), std::pair(0xFFFF0000, 0xFF808080));
    // The bar lets the pointer through to what lies beneath it.
    EXPECT_NE(stage->targetAt({45, 4}), again.get());
}

TEST_F(Bars, AMaskedBarEmptiesOnlyWithASide)
{
    const auto red = plain(0xFFFF0000, 100, 8);
    const auto grey = plain(0xFF808080, 100, 8);
    stage->add(BloodBars::getBloodBarII(red.get(), grey.get(), 1, 2));
    // The value is 1 of 2, yet without a side the bar stays full even at x 90. The next bar, laid
    // over it, names a side and loses its right half.
    EXPECT_EQ(stage.pixel(90, 4), 0xFFFF0000);
    stage->add(BloodBars::getBloodBarII(red.get(), grey.get(), 1, 2, DirectType::RIGHT));
    EXPECT_EQ(std::pair(stage.pixel(10, 4), stage.pixel(90, 4)), std::pair(0xFFFF0000, 0xFF808080));
}

TEST_F(Bars, ARowOfBuffsClosesItsGaps)
{
    for (const auto& [dir, sign] : {std::pair{DirectType::RIGHT, 1}, {DirectType::LEFT, -1}}) {
        const auto row = create<BuffList>(dir);
        // The second 3 gets no cell of its own.
        for (const int id : {1, 2, 3, 3}) row->addBuff(buff(id));
        // An inactive buff is ignored by addBuff but accepted by addIMBuff.
        row->addBuff(buff(4, false));
        row->addIMBuff(buff(5, false));
        // Buff 5, added through addIMBuff, survives its removal here. 500 is the templateId that
        // all these buffs share; it must match nothing, as removal goes by onlyId.
        for (const int id : {2, 5, 500}) row->removeBuff(id);
        const double step = sign * 34.0;
        // With 2 gone, the cells close up to 0, 34 and 68, or 0, -34 and -68 when the row grows to
        // the left.
        EXPECT_THAT(shown(*row), ElementsAre(std::pair(1, 0), std::pair(3, step), std::pair(5, 2 * step)));
        row->removeAll();
        EXPECT_EQ(row->count(), 0);
    }
}

TEST_F(Bars, AStackOfBuffsShowsOneAfterTheOther)
{
    const auto stack = create<BuffContainer>();
    stage->add(stack);
    ticks->addTick(stack.get());
    stage.move(900, 500);
    stack->addBuff(buff(9, false));
    stack->addBuff(buff(1));
    stack->addBuff(buff(2));
    // The change falls between 4900 and 5200 milliseconds. The inactive buff 9 never takes a turn.
    stage.pass(4900);
    EXPECT_THAT(shown(*stack), ElementsAre(std::pair(1, 0)));
    stage.pass(300);
    EXPECT_THAT(shown(*stack), ElementsAre(std::pair(2, 0)));
    stack->removeBuff(2);
    stage.pass(5200);
    EXPECT_THAT(shown(*stack), ElementsAre(std::pair(1, 0)));
}

TEST_F(Bars, ABuffsTooltipIsThereWhileThePointerIs)
{
    const auto root = create<Container>();
    stage->add(root);
    api().layerManager = create<LayerManager>(*root);
    skin::Component::setDomain(Domain::program());
    TipsUtil::getInstance().addKind<BattleBuffItemInfo>([](BattleBuffItemInfo&, const TipsExtraData&) {
        return BuiltTips{create<NewBaseDynamicTips>(), nullptr};
    });
    // Moves the pointer and waits 200 milliseconds for the tip to open or close before asking
    // which one is shown.
    const auto tipAt = [&](double x, double y) {
        stage.move(x, y);
        stage.pass(200);
        return TipsUtil::getInstance().shown().main;
    };
    const auto stack = create<BuffContainer>();
    const auto row = create<BuffList>(DirectType::RIGHT);
    stack->addBuff(buff(1));
    stack->addBuff(buff(2));
    row->addBuff(buff(3));
    row->move(200, 0);
    stage->add(stack);
    stage->add(row);
    ticks->addTick(stack.get());

    const auto first = tipAt(10, 10);
    EXPECT_TRUE(first);
    stage.pass(5200);
    EXPECT_EQ(tipAt(10, 10), first) << "though the icon has changed";
    EXPECT_FALSE(tipAt(100, 300));
    // The row leaves the stage first and loses its buff second, because after the second way there
    // is nothing left to point at.
    for (const Fn& end : {Fn([&] { row->removeFromParent(); }), Fn([&] { row->removeBuff(3); })}) {
        stage->add(row);
        EXPECT_TRUE(tipAt(210, 10));
        end();
        // No time passes between the end and this check, so the tip must close at once and not at
        // the next tick.
        EXPECT_FALSE(TipsUtil::getInstance().shown().main);
        // Takes the pointer away, so that the next round enters the icon anew.
        tipAt(100, 300);
    }

    // Another fighter's buffs may go meanwhile.
    const auto other = create<BuffList>(DirectType::RIGHT);
    other->addBuff(buff(4));
    stage->add(other);
    row->addBuff(buff(3));
    const auto shown = tipAt(210, 10);
    // Neither the other row nor the stack owns the open tip, so emptying them must leave the very
    // same tip in place.
    other->removeFromParent();
    other->removeAll();
    stack->removeBuff(1);
    EXPECT_TRUE(shown);
    EXPECT_EQ(TipsUtil::getInstance().shown().main, shown);
}

} // namespace
