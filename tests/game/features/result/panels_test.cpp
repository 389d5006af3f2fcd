#include "game/core/app/CommonConfig.h"
#include "game/widgets/cell/ImmortalsCell.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/view/IUiPostionManager.h"
#include "game/widgets/view/UiPostionManager.h"
#include "support/QueuedResults.h"
#include "support/ShownGame.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// All places are counted from the point (100, 50).
struct Places : IUiPostionManager {
    void parserModuleUiPos(int, Fn) override {}
    void parserUiPos(std::string_view, Fn) override {}
    bool setControlPos(Point, std::string_view, DisplayObject*) const override { return false; }
    std::optional<Rect> getControlPos(Point pivot, std::string_view name) const override
    {
        const auto found = known.find(name.substr(name.find('.') + 1));
        if (found == known.end()) return std::nullopt;
        return Rect{found->second.x - pivot.x, found->second.y - pivot.y, 1, 1};
    }

    std::map<std::string_view, Point> known{
        {"winBg", {100, 150}},        {"winTitle", {200, 50}},   {"loseTitle", {210, 50}},
        {"winLight", {150, 50}},      {"loseLight", {160, 50}},  {"winExpBg", {120, 200}},
        {"winCopperBg", {120, 230}},  {"winItemBg", {120, 270}}, {"cell1", {220, 260}},
        {"getItemText", {130, 275}},  {"clickDesc", {250, 320}}, {"desc", {140, 160}},
        {"reputationBg", {125, 210}}, {"loseexpBg", {125, 240}}};
};

struct Results : ShownGame {
    Results()
    {
        api().uiPostionManager = create<Places>();
        for (const std::string name :
             {"winLight", "loseLight", "winTitle", "loseTitle", "winExpBg", "loseexpBg", "getItemText"})
            loaders->art["battleResult." + name] = Bitmap::make(200, 100);
        for (const std::string name : {"winBg", "loseBg"})
            loaders->art["battleResult." + name] = Bitmap::make(501, 250);
        for (const int id : {1, 4, 8, 301}) addItem(id);
    }

    template <class Panel, class... Args> Ref<Panel> show(int result, const RewardList& rewards, Args... arguments)
    {
        const auto panel = create<Panel>(arguments...);
        panel->setData(rewards);
        panel->setResult(result);
        shown(panel)->gameSizeChange();
        return panel;
    }
    static Container& content(Container& panel) { return *cast<Container>(panel.child(0)); }
    static Point at(Container& panel, const DisplayObject& piece)
    {
        return piece.toStage({}) - content(panel).toStage({});
    }

    // Returns the pictures of the panel from the back to the front, as "winBg 0,100".
    Texts art(Container& panel) const
    {
        Texts found;
        for (const auto* view : all<BitmapView>(panel))
            for (const auto& [name, picture] : loaders->art) {
                if (picture != view->bitmap()) continue;
                const DisplayObject* piece = view;
                const Point place = at(panel, name.ends_with("Title") ? *view->parent() : *piece);
                found.push_back(name.substr(name.find('.') + 1) + " " + pointText(place));
            }
        return found;
    }
    // Returns the texts that lie directly in the content, as "text@x,y".
    static Texts labels(Container& panel)
    {
        Texts found;
        for (const auto& piece : content(panel).children())
            if (const auto* field = cast<TextField>(piece))
                found.push_back(field->text() + "@" + pointText(at(panel, *field)));
        return found;
    }
    static std::string pointText(Point point) { return Value(point.x).text() + "," + Value(point.y).text(); }

    Ref<QueuedResults> queue = create<QueuedResults>();
};

// --- Against monsters ---

TEST_F(Results, AVictoryShowsTheTwoLowestKindsOfMoneyAndAllItems)
{
    const auto panel =
        show<PveBattleResultPanel>(1, {{301, 12}, {8, 80}, {404, 3}, {4, 5'000'000'000}, {2, 20}, {28, 7001}, {1, 10}});
    EXPECT_THAT(art(*panel), ElementsAre("winBg 0,100", "winLight 50,0", "winTitle 100,0", "winExpBg 20,150",
                                         "winExpBg 20,180", "winExpBg 20,220", "getItemText 30,225"));
    EXPECT_THAT(labels(*panel), ElementsAre("[lan1]item 1: @65,156", "10@175,156", "[lan1]item 4: @65,186",
                                            "5000000000@175,186", "[lan0]@150,270"));

    const auto cells = all<BaseCell>(*panel);
    ASSERT_EQ(cells.size(), 3U);
    EXPECT_TRUE(cast<ImmortalsCell>(cells[0]));
    EXPECT_EQ(cells[1]->info(), ItemTemplateList::getTemplate(301));
    EXPECT_EQ(cells[2]->info(), nullptr);
    const char* counts[]{"1", "12", "3"};
    for (size_t i = 0; i < cells.size(); ++i) {
        EXPECT_EQ(at(*panel, *cells[i]), (Point{120.0 + 50 * static_cast<double>(i), 210}));
        EXPECT_THAT(textsIn(*cells[i]->parent()), ElementsAre(counts[i]));
        const auto* count = cells[i]->parent()->child(1);
        EXPECT_NEAR(count->x() + count->width(), 44, 0.5);
    }
}

TEST_F(Results, TheItemsCloseUpUnderTheMoney)
{
    for (const auto& [rewards, y] : {std::pair(RewardList{{301, 1}}, 150), {RewardList{{301, 1}, {1, 5}}, 180}}) {
        const auto panel = show<PveBattleResultPanel>(1, rewards);
        EXPECT_EQ(at(*panel, *all<BaseCell>(*panel).at(0)).y, y);
        EXPECT_EQ(art(*panel).back(), "getItemText 30," + std::to_string(y + 15));
    }
    EXPECT_EQ(art(*show<PveBattleResultPanel>(1, {{1, 5}})).back(), "winExpBg 20,150");
}

TEST_F(Results, ADefeatHasRewardsOnlyAtTheWorldBossAndTheDreamLake)
{
    const auto plain = show<PveBattleResultPanel>(0, {{1, 5}});
    EXPECT_THAT(art(*plain), ElementsAre("loseLight 60,0", "loseTitle 110,0"));
    EXPECT_THAT(textsIn(*plain), IsEmpty());
    EXPECT_EQ(content(*plain).toStage({}), (Point{375 - 40, 200 - 140}));

    for (const auto& [kind, place] : {std::pair("worldBoss", Point{249.5, 75}), {"dreamLake", Point{209.5, -65}}}) {
        const auto panel = show<PveBattleResultPanel>(2, {{1, 5}}, kind);
        EXPECT_THAT(art(*panel), ElementsAre("loseBg 0,100", "loseLight 60,0", "loseTitle 110,0", "loseexpBg 20,150"));
        EXPECT_THAT(textsIn(*panel), ElementsAre("[lan1]item 1: ", "5", "[lan0]"));
        EXPECT_EQ(content(*panel).toStage({}), place) << kind;
    }
}

// --- Against players ---

TEST_F(Results, AFightBetweenPlayersNamesTwoRewards)
{
    const RewardList rewards{{8, 80}, {-999, 0, "nought"}, {-998, 7, "荣誉"}, {-5, 3}, {1, 10, "other"}};
    const auto panel = show<PvpBattleResultPanel>(-1, rewards, "<b>Lost</b>");
    EXPECT_THAT(art(*panel), ElementsAre("loseBg 0,100", "loseLight 60,0", "loseTitle 110,0", "loseexpBg 25,160",
                                         "loseexpBg 25,190"));
    EXPECT_THAT(labels(*panel), ElementsAre("Lost@40,110", "荣誉: @70,166", "7@119,167", "item 1: @70,196",
                                            "10@133,197", "[lan0]@150,270"));
    EXPECT_THAT(labels(*show<PvpBattleResultPanel>(1, {})), ElementsAre("[lan0]@150,270"));
}

TEST_F(Results, APanelClosesWithAnyClickAndCallsBackAfterItsAnnouncement)
{
    std::vector<int> closedBefore;
    const auto panel = show<PvpBattleResultPanel>(1, {}, "", Fn([&] { closedBefore.push_back(queue->closed); }), false);
    stage.frame(150);
    EXPECT_EQ(queue->closed, 0);

    stage.click(990, 490);
    stage.click(990, 490);
    bus::battle().emit("closeBattleResult");
    panel->dispose();
    EXPECT_EQ(queue->closed, 1);
    EXPECT_THAT(closedBefore, ElementsAre(1));
    EXPECT_TRUE(panel->parent());
    EXPECT_EQ(panel->width(), 0);
}

// --- All of them ---

TEST_F(Results, EachClosesAfterItsTicks)
{
    const auto simple = show<SimpleResultPanel>(0, {{1, 5}});
    EXPECT_THAT(art(*simple), ElementsAre("loseLight 0,0", "loseTitle 112,27"));
    EXPECT_EQ(simple->toStage({}), (Point{344 + 5, 186.5 - 140}));
    show<PveBattleResultPanel>(1, {{301, 1}});
    show<PvpBattleResultPanel>(1, {});
    show<PveBattleResultPanel>(1, {})->setLastTime(0);

    for (const auto& [frames, closed] : {std::pair(1, 1), {33, 1}, {1, 2}, {64, 2}, {1, 4}, {200, 4}}) {
        stage.frame(frames);
        EXPECT_EQ(queue->closed, closed);
    }
    EXPECT_FALSE(simple->parent());
    EXPECT_THAT(all<BitmapView>(*root), IsEmpty());
}

TEST_F(Results, ANewBattleClosesTheShownPanelAndNotTheNextOne)
{
    const auto waiting = create<PveBattleResultPanel>();
    Weak<ResultPanel> first = show<PveBattleResultPanel>(1, {});
    Ref<ResultPanel> next;
    // Closes the panel again, removes it and shows the next result, as the battle module does.
    bus::battle().once("nextCache", [&] {
        first->onPanelClose();
        first->removeFromParent();
        next = show<PvpBattleResultPanel>(1, {});
    });
    bus::battle().emit("closeBattleResult");
    EXPECT_EQ(queue->closed, 1);
    stage.frame();
    EXPECT_FALSE(first);
    EXPECT_THAT(textsIn(*next), ElementsAre("[lan0]"));

    waiting->setResult(1);
    bus::battle().emit("closeBattleResult");
    EXPECT_EQ(queue->closed, 3);
}

TEST_F(Results, APanelGoesAlsoWhenTheNextResultFails)
{
    const auto panel = show<PvpBattleResultPanel>(1, {});
    bus::battle().once("nextCache", [] { throw Error("bad packet"); });
    EXPECT_THROW(panel->onPanelClose(), Error);
    EXPECT_EQ(panel->width(), 0);
}

TEST_F(Results, APanelThatNobodyTakesIsGone)
{
    queue = nullptr;
    Ref<ResultPanel> panel = create<PvpBattleResultPanel>();
    const Weak<ResultPanel> weak = panel;
    queueResult(std::exchange(panel, nullptr), {{1, 5}});
    EXPECT_FALSE(weak);
}

TEST_F(Results, WithoutArtAndPlacesTheTextsStillShow)
{
    loaders->art.clear();
    api().uiPostionManager = create<UiPostionManager>();
    const auto panel = show<PveBattleResultPanel>(1, {{1, 5}, {301, 2}});
    EXPECT_THAT(labels(*panel), ElementsAre("[lan1]item 1: @45,6", "5@155,6", "[lan0]@0,0"));
    stage.frame(100);
    EXPECT_EQ(queue->closed, 1);
}

} // namespace
