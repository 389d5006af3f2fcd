/*
 * Drives a MoveCircleObjUtil frame by frame with an effect that notes the places it is moved to,
 * and checks its wait, the diamond it walks and its end.
 */
#include "game/world/effect/BaseEffect.h"
#include "game/world/effect/MoveCircleObjUtil.h"
#include "support/TickingGame.h"

namespace {

struct Traced : Object, IEffect {
    void play(int, int) override {}
    void stop() override {}
    void update(int, double) override {}
    void dispose() override {}
    void move(double x, double y) override { path.push_back({x, y}); }

    std::vector<Point> path;
};

using Diamond = TickingGame;

} // namespace

TEST_F(Diamond, IsWalkedRoundAfterEachPause)
{
    const auto effect = create<Traced>();
    const auto mover = create<MoveCircleObjUtil>();
    int circuits = 0;
    mover->setOriginPos(100, 50);
    mover->notMoveCircle = true;
    mover->startMoveObj(effect, 20, 30, 120, [&] { ++circuits; });
    for (int i = 0; i < 10; ++i) frame();
    mover->notMoveCircle = false;
    for (int i = 0; i < 3; ++i) frame();
    EXPECT_TRUE(mover->isInPlayCircle() && effect->path.empty());

    // Three of these frames pass without a step. The other 60 walk four sides of 15 steps, each 1
    // across and 2 up or down, so the first corner is (100 - 15, 50 - 30).
    for (int i = 0; i < 63; ++i) frame();
    ASSERT_EQ(effect->path.size(), 60U);
    EXPECT_EQ(circuits, 1);
    const std::pair<int, Point> places[] = {{1, {99, 48}},  {15, {85, 20}}, {29, {71, 48}}, {30, {70, 50}},
                                            {31, {71, 52}}, {45, {85, 80}}, {60, {100, 50}}};
    for (const auto& [step, place] : places) EXPECT_EQ(effect->path[step - 1], place) << step;
    frame();
    mover->endMoveObj();
    frame();
    EXPECT_EQ(effect->path.size(), 61U);
}
