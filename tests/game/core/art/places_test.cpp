/*
 * Checks how objects are placed from stored rectangles, what replaces missing art, and how tints
 * change colours. A fake position manager knows one name with one rectangle, and the helpers under
 * test get it through the global API. Each expected place is thus that rectangle after pivot,
 * panel origin, centring and adjustments.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/common/PerGame.h"
#include "game/widgets/view/IUiPostionManager.h"
#include "runtime/display/Bitmap.h"
#include "runtime/package/Clip.h"
#include "support/FakeLoaders.h"

#include <gtest/gtest.h>

namespace {

struct StoredPlaces : IUiPostionManager {
    void parserModuleUiPos(int, std::function<void()>) override {}
    bool setControlPos(Point, std::string_view, DisplayObject*) const override { return false; }
    void parserUiPos(std::string_view, std::function<void()> done) override { done(); }
    std::optional<Rect> getControlPos(Point pivot, std::string_view name) const override
    {
        if (name != "result.winBg") return {};
        // The pivot becomes the origin, so it is subtracted: (1, 2) turns 100, 50 into 99, 48.
        return Rect{100, 50, 60, 30}.moved(-pivot.x, -pivot.y);
    }
};

struct Places : testing::Test {
    Places() { api().uiPostionManager = create<StoredPlaces>(); }
    ~Places() override { pergame::end(); }

    Rect place() const { return {object->x(), object->y(), object->width(), object->height()}; }

    Ref<BitmapView> object = create<BitmapView>(Bitmap::make(20, 10));
};

} // namespace

TEST_F(Places, AreCountedFromThePivot)
{
    AssetUtil::setXY({1, 2}, "unknown", *object);
    // An unknown name leaves the object where it was.
    EXPECT_EQ(place(), (Rect{0, 0, 20, 10}));
    AssetUtil::setXY({1, 2}, "result.winBg", *object);
    EXPECT_EQ(place(), (Rect{99, 48, 20, 10}));
    // Unlike setXY(), this also gives the object the stored size.
    AssetUtil::setAssetPos({}, "result.winBg", *object);
    EXPECT_EQ(place(), (Rect{100, 50, 60, 30}));
}

TEST_F(Places, AreAdjustedInsideAPanel)
{
    const std::string name = "result.winBg";
    const AdjustUtil panel({0, 0}, {0, 0});
    // Centres the object within the rectangle: 100 + (60 - 20) / 2 = 120 and 50 + (30 - 10) / 2 =
    // 60.
    panel.setAssetXYEx(name, *object, {.centreX = true, .centreY = true});
    EXPECT_EQ(place(), (Rect{120, 60, 20, 10}));
    // Here the object's own width does not count: its left edge goes to the middle, 100 + 60 / 2 =
    // 130.
    panel.setAssetXY(name, *object, {.centreX = true});
    EXPECT_EQ(place(), (Rect{130, 50, 20, 10}));
    // This one moves the rectangle left by half its width, 100 - 30 = 70.
    EXPECT_EQ(panel.getAssetPos(name, {.centreX = true}), (Rect{70, 50, 60, 30}));

    const AdjustUtil inner({10, 20}, {1, 2});
    EXPECT_EQ(inner.absPos(), (Point{11, 22}));
    // The absolute position (11, 22) is subtracted and the adjustments are added: x = 100 - 11 + 5
    // = 94, y = 50 - 22 = 28, width = 60 - 10 = 50.
    inner.setAssetPos(name, *object, {.x = 5, .width = -10});
    EXPECT_EQ(place(), (Rect{94, 28, 50, 30}));
    // For an unknown name the adjustments must not be applied either, so the object keeps its last
    // place.
    for (const auto set : {&AdjustUtil::setAssetXY, &AdjustUtil::setAssetXYEx, &AdjustUtil::setAssetPos})
        (inner.*set)("unknown", *object, {.x = 7, .centreX = true});
    EXPECT_EQ(place(), (Rect{94, 28, 50, 30}));
    EXPECT_FALSE(inner.getAssetPos("unknown"));
}

TEST_F(Places, HaveStandInsForMissingArt)
{
    const auto loaders = create<FakeLoaders>();
    api().loaderAPI = loaders;
    loaders->art["picture"] = object->bitmap();
    EXPECT_EQ(AssetUtil::getPicture("picture", 100, 40).get(), object->bitmap());
    EXPECT_EQ(AssetUtil::getPicture("none", 100, 40)->rect(), (Rect{0, 0, 100, 40}));
    // The name exists, but as a bitmap and not as a container, so the result is empty.
    EXPECT_FALSE(AssetUtil::getAsset<Container>("picture"));
    EXPECT_TRUE(AssetUtil::getAssetOr<Clip>("none"));
    EXPECT_FALSE(AssetUtil::getDomainAsset("picture", nullptr));
}

TEST(Tints, TurnThingsGreyOrGreen)
{
    const auto view = create<BitmapView>(Bitmap::make(1, 1, {.fill = 0xFFC86400}));
    const auto seen = [&] {
        const auto picture = Bitmap::make(1, 1);
        // Drawing the view applies its filters; the pixel of its bitmap would stay the same.
        picture->draw(*view);
        return picture->pixel(0, 0);
    };
    ColorUtils::setGray(*view);
    // The channels 200, 100 and 0 all become 123.
    EXPECT_EQ(seen(), 0xFF7B7B7B);
    ColorUtils::setGreen(*view);
    EXPECT_EQ(seen(), 0xFF508200);
    ColorUtils::setFiltersNull(*view);
    // The original colour returns, as the tints sit on the view and leave the bitmap unchanged.
    EXPECT_EQ(seen(), 0xFFC86400);
}
