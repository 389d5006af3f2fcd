/*
 * Checks which pictures the numbers over a target are composed of, how they rise, fade and return
 * to their pool, and how head icons are scaled and loaded. The fixture puts bitmaps of known sizes
 * into fake loaders and then sets up the number cache and the pools, so positions can be worked
 * out from widths. Frames are run by hand, and pictures that the code asks for arrive when a test
 * delivers them.
 */
#include "game/core/art/BloodMoviePool.h"
#include "game/core/art/NumberCache.h"
#include "game/core/art/headIcons.h"
#include "game/core/art/register.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/characters.h"
#include "game/core/service/PathManager.h"
#include "game/widgets/skin/register.h"
#include "runtime/base/Xml.h"
#include "runtime/base/numbers.h"
#include "runtime/package/Package.h"
#include "support/FakeLoaders.h"
#include "support/TickingGame.h"

namespace {

using namespace AttackTargetResultType;

struct Numbers : TickingGame {
    Numbers()
    {
        Registrar registrar;
        registerArt(registrar);
        api().loaderAPI = loaders;
        api().pathManager = create<PathManager>(Xml());
        // A digit measures 10 × 20, the plus sign is narrower.
        for (const std::string set : {"r", "g", "b", "c", "x", "ct", "p"})
            for (int digit = 0; digit < 10; ++digit) draw(set + std::to_string(digit), 10, 20);
        draw("g+", 6, 20);
        draw("crit", 40, 30);
        draw("block", 40, 30);
        draw("X", 12, 30);
        draw("ctBg", 100, 60);
        NumberCache::setup();
        ScenePoolManager::setup();
    }

    void draw(const std::string& name, int width, int height)
    {
        loaders->art["qorv.common." + name] = Bitmap::make(width, height, {.fill = 0xFF808080});
    }

    // Returns the pictures of the sprite from left to right, each as "name@x,y".
    std::string parts(const Ref<NumberSprite>& sprite) const
    {
        std::string text;
        for (const auto& child : sprite->children()) {
            // The cast is unchecked, so this is only for sprites whose children are all bitmap
            // views.
            const auto* picture = static_cast<BitmapView&>(*child).bitmap();
            // Art is recognised by its address, which works because the sprites show the loaded
            // bitmaps themselves and not copies. The 12 characters cut off are the prefix that
            // draw() adds.
            for (const auto& [name, art] : loaders->art)
                if (art == picture)
                    text += name.substr(12) + '@' + numberText(child->x()) + ',' + numberText(child->y()) + ' ';
        }
        return text;
    }

    Ref<BloodMoviePool> holder(const Value& param)
    {
        // The same calls serve new and reused objects: take one from the pool, put it on the
        // layer, move it to (100, 200).
        auto holder = ScenePoolManager::bloodMovieManager()->get<BloodMoviePool>(param);
        layer->add(holder);
        holder->move(100, 200);
        return holder;
    }

    Ref<FakeLoaders> loaders = create<FakeLoaders>();
    Ref<Container> layer = create<Container>();
};

} // namespace

TEST_F(Numbers, AreMadeOfTheirPictures)
{
    // Most rows are centred on 0: four digits of 10 start at -20, and a plus of 6 with two digits
    // is 26 wide and starts at -13. The plus goes with a green hit, but not with POP. MULTI starts
    // at 0, its digit following the 12 wide X. For CRITICAL, a last argument of 1 leaves just the
    // word and -1 just the digits. MISS has no pictures.
    const struct {
        int value;
        int type;
        std::string color;
        int pure;
        std::string parts;
    } cases[] = {
        {1234, HIT, "", 0, "r1@-20,-10 r2@-10,-10 r3@0,-10 r4@10,-10 "},
        {-50, HIT, "green", 0, "g+@-13,-10 g5@-7,-10 g0@3,-10 "},
        {50, ADDBLOOD, "", 0, "g5@-10,-10 g0@0,-10 "},
        {50, POP, "green", 0, "p5@-10,-10 p0@0,-10 "},
        {7, MULTI, "", 0, "X@0,0 x7@12,5 "},
        {8, COUNT, "", 0, "c8@-5,-10 "},
        {9, BLOCK, "", 0, "b9@-25,-15 block@-15,-20 "},
        {300, CRITICAL, "", 1, "ctBg@-50,-30 crit@-20,-30 "},
        {3, CRITICAL, "", -1, "ctBg@-50,-30 ct3@-5,-10 "},
        {100, MISS, "", 0, ""},
    };
    for (const auto& number : cases)
        EXPECT_EQ(parts(NumberCache::getNumber(number.value, number.type, number.color, 1, number.pure)), number.parts)
            << number.type;
    // The magnitude of INT32_MIN, 2147483648, does not fit an int; it must still come out as ten
    // digits without a sign.
    EXPECT_EQ(NumberCache::getNumber(INT32_MIN, HIT)->count(), 10);
}

TEST_F(Numbers, RiseAndGoBackToTheirPool)
{
    const auto hit = holder(list({12, HIT, "", 1, 0}));
    // The holder was moved to y = 200, and the number starts 40 above that.
    EXPECT_EQ(hit->y(), 160);
    frame();
    EXPECT_EQ(hit->y(), 150);
    for (int i = 0; i < 12; ++i) frame();
    EXPECT_EQ(hit->alpha(), 0.75);
    frame(70); // on slow frames the number moves every second time, by two steps
    EXPECT_EQ(hit->y(), 20);
    // The first of these two slow frames is skipped and the second moves two steps, from 20 to 0.
    frame(70);
    frame(70);
    EXPECT_EQ(hit->y(), 0);
    // This makes 39 frames in all, 1 + 12 + 3 + 23. The number is still on the layer and leaves
    // with the 40th.
    for (int i = 0; i < 23; ++i) frame();
    EXPECT_EQ(hit->parent(), layer.get());
    frame();
    EXPECT_EQ(hit->parent(), nullptr);
    EXPECT_FALSE(ticks->inTick(hit.get()));

    const auto again = holder(list({5, COUNT}));
    // The pool hands out the same object, so the opacity lowered by its first use has to be reset.
    EXPECT_EQ(again, hit);
    EXPECT_EQ(again->alpha(), 1);
    frame();
    EXPECT_EQ(again->y(), 160);
}

TEST_F(Numbers, AppearBesideTheirTarget)
{
    // Fixed random values make the positions exact.
    const FakeRandom random({0.75, 0.5});
    // Indexed by side + 1: left of the target, on it, right of it.
    const double left[] = {-50, 0, 50};
    for (const int side : {-1, 0, 1}) {
        const auto critical = holder(list({1, CRITICAL, "", side}));
        EXPECT_EQ(critical->child(0)->x(), left[side + 1]);
        EXPECT_EQ(critical->child(0)->y(), -30);
        EXPECT_EQ(critical->alpha(), 0.4);
        // Four frames take the opacity from 0.4 to 1. The sums of fractions are not exact, hence
        // the tolerance.
        for (int i = 0; i < 4; ++i) frame();
        EXPECT_NEAR(critical->alpha(), 1, 1e-9);
        EXPECT_NEAR(critical->scaleX(), 0.72, 1e-9);
    }
}

TEST_F(Numbers, WaitForTheNameOfABuff)
{
    // The last 1 makes the value a buff whose name is a picture, and the 1 after "2000" asks for a
    // second picture, 2010, to go with it.
    const auto pop = holder(list({"2000", 1, "", 1, 0, 1}));
    frame();
    EXPECT_EQ(pop->count(), 0);
    loaders->arrive("artResources/fx/buff/2000.png", Bitmap::make(30, 10));
    // One picture is not enough: the sprite is added once both are there, as its layout depends on
    // both widths.
    EXPECT_EQ(pop->count(), 0);
    loaders->arrive("artResources/fx/buff/2010.png", Bitmap::make(10, 20));
    ASSERT_EQ(pop->count(), 1);
    const auto* sprite = static_cast<Container*>(pop->child(0));
    // The two are 10 + 30 = 40 wide and centred. Picture 2010 comes first, at -20, though it
    // arrived last, and 2000 follows at -10.
    EXPECT_EQ(sprite->bounds(), (Rect{-20, -10, 40, 20}));
    EXPECT_EQ(sprite->child(1)->x(), -10);
    frame();
    EXPECT_EQ(pop->y(), 158);
    EXPECT_NEAR(pop->scaleX(), 0.6, 1e-9);
    for (int i = 0; i < 39; ++i) frame();
    EXPECT_EQ(pop->parent(), nullptr);
    EXPECT_TRUE(loaders->pictures.empty());
}

TEST_F(Numbers, ForgetABuffWhoseNameCameTooLate)
{
    const auto pop = holder(list({"2000", 1, "", 1, 0, 1}));
    // A reset to a plain number withdraws the pending requests, so a late picture cannot appear in
    // an object that now shows something else. Collecting it does the same.
    pop->reset(list({5, HIT}));
    EXPECT_TRUE(loaders->pictures.empty());
    EXPECT_EQ(parts(Ref(cast<NumberSprite>(pop->child(0)))), "r5@-5,-10 ");
    pop->reset(list({"2000", 0, "", 1, 0, 1}));
    pop->collect();
    EXPECT_TRUE(loaders->pictures.empty());
}

TEST_F(Numbers, MayBeASinglePicture)
{
    const auto picture = create<BloodMovies>(5, HIT);
    layer->add(picture);
    picture->setBitmap(Bitmap::make(10, 20));
    picture->move(100, 200);
    // The picture climbs 40 between frames 1 and 9, rests until 19, has climbed 48 more by 25 and
    // rests again.
    const double y[] = {155, 115, 115, 67, 67};
    const int frames[] = {1, 9, 19, 25, 39};
    int now = 0;
    for (int i = 0; i < 5; ++i) {
        // update() takes the frames passed since the last call, not the total, so the steps are 1,
        // 8, 10, 6 and 14.
        picture->update(frames[i] - now, 40);
        now = frames[i];
        EXPECT_EQ(picture->y(), y[i]) << now;
    }
    // This goes on to frame 44, past the end, and the picture removes itself.
    picture->update(5, 40);
    EXPECT_EQ(picture->parent(), nullptr);
}

TEST_F(Numbers, HeadsComeInThreeSizes)
{
    using namespace PlayerIconCaches;
    // Before setup() there are no icons to give.
    EXPECT_FALSE(getIcon(BIG, 1, true));
    const auto head = Bitmap::make(60, 50, {.fill = 0xFFFF0000});
    loaders->art["common.feiYuHeadIcon2"] = head;
    setup();
    EXPECT_EQ(getIcon(BIG, CareerType::FEIYU, false), head);
    const auto middle = getIcon(MIDDLE, CareerType::FEIYU, false);
    EXPECT_EQ(middle->rect(), (Rect{0, 0, 43, 43}));
    // The head of 60 × 50 is scaled by 0.7 to 42 × 35. It keeps its proportions, so part of the 43
    // × 43 square stays empty.
    EXPECT_EQ(middle->visibleBounds(), (Rect{0, 0, 42, 35}));
    EXPECT_EQ(getIcon(SMALL, CareerType::FEIYU, false)->visibleBounds(), (Rect{0, 0, 19, 16}));
    const auto missing = getIcon(SMALL, CareerType::INIT_CAREER, true);
    EXPECT_EQ(missing->rect(), (Rect{0, 0, 19, 19}));
    // A career without art gets a translucent black square of the right size, while an unknown
    // size gets nothing.
    EXPECT_EQ(missing->pixel(0, 0), 0x70000000U);
    EXPECT_FALSE(getIcon(3, 1, true));
}

TEST_F(Numbers, HeadsAreLoadedForTheirIcons)
{
    using namespace PlayerIconCaches;
    skin::TarneUIManager::setup();
    const auto package = create<Package>();
    package->define("shared.pubScaleImg6", Class::Kind::picture, [] { return Bitmap::make(40, 40); });
    Domain::program()->add(*package);
    // The program domain is not part of the fixture, so the package is cleared from it when the
    // game ends.
    pergame::onEnd([] { Domain::program()->clear(); });
    const auto big = getRoleHeadIcon(RoleHeadIcon::SIZE_BIG, 2, true);
    const auto small = getRoleHeadIcon(RoleHeadIcon::SIZE_SMALL, 2, false, false);
    const auto partner = getParnterHeadIcon(RoleHeadIcon::SIZE_MIDDLE, 77);
    EXPECT_EQ(loaders->takeLog(), "p:2/headIcon_1.png p:other/108204.png p:77/headIcon.png");
    // The icon has its size before its picture has arrived.
    EXPECT_EQ(small->bounds(), (Rect{0, 0, 28, 28}));
    EXPECT_EQ(big->count(), 1);
    // The requests are in the order of the calls above, so the first belongs to the big icon.
    loaders->arrive(loaders->pictures[0].path, Bitmap::make(100, 200));
    EXPECT_EQ(big->bounds(), (Rect{0, 0, 75, 75}));
    // The 100 × 200 picture is forced into a square of 70, with a margin of 2.5 on each side of
    // the 75.
    EXPECT_EQ(big->child(1)->bounds(big.get()), (Rect{2.5, 2.5, 70, 70}));
    for (const auto& icon : {big, small, partner}) icon->dispose();
    // Two requests were still open; disposing of the icons withdraws them.
    EXPECT_TRUE(loaders->pictures.empty());
}
