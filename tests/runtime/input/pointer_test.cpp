#include "runtime/host/TestStage.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

template <class T = Container> Ref<T> box(std::string_view name, const Rect& area)
{
    auto object = create<T>();
    object->setName(name);
    object->graphics().fill(0xFF0000, 0);
    object->graphics().rect(area.x, area.y, area.width, area.height);
    return object;
}

} // namespace

TEST(Pointer, HitsTheFrontmost)
{
    TestStage stage;
    const auto a = box("a", {0, 0, 100, 100});
    const auto b = box("b", {50, 0, 100, 100});
    stage->add(a);
    stage->add(b);
    EXPECT_EQ(stage->targetAt({60, 10}), b.get());
    EXPECT_EQ(stage->targetAt({10, 10}), a.get());
    EXPECT_EQ(stage->targetAt({300, 10}), &*stage);
}
