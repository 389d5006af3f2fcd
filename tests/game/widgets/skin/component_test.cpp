/*
 * Checks the ground that skinned components stand on: building a tree from markup, the factory's
 * class names, disposal, tooltips, the cache of scaled bitmaps, and how images and labels change
 * with their state. Markup is turned into components through the factory, and pictures are looked
 * up by name in the domain, where a test may add a package of its own art. Several tests first ask
 * for something that is absent and then supply it, or hold a bitmap while others are made, so
 * their steps can't be reordered.
 */
#include "SkinTest.h"
#include "game/widgets/skin/AdjustLabelUtil.h"
#include "game/widgets/skin/ComponentFactory.h"
#include "game/widgets/skin/Image.h"
#include "game/widgets/skin/Label.h"
#include "game/widgets/skin/layout/BitmapDataCache.h"
#include "runtime/base/numbers.h"
#include "runtime/host/app.h"

namespace skin {

namespace {

// Counts the calls of the hook, which must come once for a build, however many children there are.
struct Probe : Container {
    void configChildren() override { ++configured; }
    int configured = 0;
};

} // namespace

TEST_F(SkinTest, BuildsFromTheBottomUp)
{
    const auto box = build<Probe>(R"(<Container name="box" at="5 6" size="70 80">
        <Label name="a" at="1 0"/><Container name="b"><Image name="deep"/></Container><Label name="a" at="3 0"/>
        <Image use="pubImage27" name="gone"/></Container>)");
    // Four children are written, but pubImage27 has no template and is left out without an error.
    ASSERT_EQ(box->count(), 3);
    EXPECT_EQ(box->child(1)->name(), "b");
    EXPECT_EQ(box->child(0)->x(), 3); // the last child of a layout lies lowest
    // Two labels share the name, and the lowest one is found. The type has to match as well, so
    // asking for an Image named "a" gives null.
    EXPECT_EQ(skin::child<Label>(*box, "a"), box->child(0));
    EXPECT_EQ(skin::child<Image>(*box, "a"), nullptr);
    EXPECT_EQ(box->configured, 1);
    EXPECT_EQ(box->name(), "box");
    EXPECT_EQ(box->x(), 5);
    EXPECT_EQ(box->width(), 70); // nothing is drawn yet, so the layout's size counts
    box->graphics().fill(0);
    box->graphics().rect(0, 0, 90, 10);
    EXPECT_EQ(box->width(), 90);

    EXPECT_EQ(box->getDescendant("b/deep")->name(), "deep");
    EXPECT_EQ(box->getDescendant("b/none"), nullptr);
    const platform::Restore restore;
    // The path leads through "a", which is a Label and has no children to search. With debugging
    // on, that throws.
    platform::debugging = true;
    EXPECT_THROW(box->getDescendant("a/deep"), Error);
}

TEST_F(SkinTest, FactoryKeepsItsNames)
{
    // A name that is taken keeps its first class: "Image" still makes an Image, and "Probe" makes
    // a Probe although Container is registered for it later.
    ComponentFactory::registerComponentClass<Probe>("Image");
    ComponentFactory::registerComponentClass<Probe>("Probe");
    ComponentFactory::registerComponentClass<Container>("Probe");
    EXPECT_TRUE(cast<Image>(ComponentFactory::createComponentByType("Image")));
    pergame::end(); // a library registers its classes once, for all games
    EXPECT_TRUE(cast<Probe>(ComponentFactory::createComponentByType("Probe")));
    // The registration outlives a game, so it has to be removed here or later tests would still
    // find it.
    ComponentFactory::unregisterComponentClass("Probe");
    EXPECT_THROW(ComponentFactory::createComponentByType("Probe"), Error);
    // An unknown template name throws, unlike pubImage27, which is skipped.
    EXPECT_THROW(build<Container>(R"(<Container><Image use="none"/></Container>)"), Error);
}

TEST_F(SkinTest, EveryTemplateAndLayoutCanBeBuilt)
{
    for (const auto* name :
         {"logoSkin", "logoSkin_tovrin", "coolDownSkin", "friendAddSkin", "rewardsPanelSkin", "clubPearEnterPanelSkin"})
        create<Container>()->setSkin(layout(name));
    EXPECT_THROW(create<Container>()->setSkin(layout("none")), Error);
    Component::setDomain(Domain::child()); // layouts can be built without art too
    for (const auto* name : {"friendAddSkin", "rewardsPanelSkin"}) create<Container>()->setSkin(layout(name));
}

TEST_F(SkinTest, DisposesWhatItHolds)
{
    const auto box = build<Container>(R"(<Container><Container name="in"/></Container>)");
    // The reference keeps the child alive after its parent lets go of it, so that its flag can
    // still be read.
    const Ref<Container> inner = skin::child<Container>(*box, "in");
    const auto plain = create<Shape>();
    box->add(plain);
    stage->add(box);
    box->dispose();
    // A second call must do no harm.
    box->dispose();
    EXPECT_TRUE(inner->isDisposed());
    // The shape is taken off the box as well, not left pointing to a disposed parent.
    EXPECT_EQ(plain->parent(), nullptr);
    EXPECT_EQ(stage->count(), 0);
}

TEST_F(SkinTest, TooltipsFollowThePointerAndAreAskedForEachTime)
{
    std::string heard;
    Component::setupToolTip(
        [&](const std::string& text, const Value&, const Rect& at) {
            heard += text + "@" + numberText(at.x) + "," + numberText(at.y) + " ";
        },
        [&] { heard += "- "; });
    const auto box =
        build<Container>(R"(<Container at="10 10" size="20 20"><Image size="20 20" normal="a.b"/></Container>)");
    int asked = 0;
    // The number in the text shows how often the function was asked: once for each time the
    // pointer enters.
    box->setTooltip([&] { return std::to_string(++asked); });
    stage->add(box);
    // The box covers 10 to 30 both ways, so the pointer enters, leaves and enters again. The last
    // "- " comes from disposing the box while its tooltip is shown.
    for (const auto& [x, y] : {std::pair{15, 16}, {5, 5}, {15, 15}}) stage.move(x, y);
    box->dispose();
    EXPECT_EQ(heard, "1@15,16 - 2@15,15 - ");
}

TEST_F(SkinTest, NineSlicesKeepTheirCorners)
{
    // Red, with a green middle 14 wide and 4 high that starts at 8, 8. Insets of 8 cut exactly
    // along its edges.
    const auto picture = Bitmap::make(30, 20, {.fill = 0xFFFF0000});
    picture->fill({8, 8, 14, 4}, 0xFF00FF00);
    const auto package = create<Package>();
    package->define("t.frame", Class::Kind::picture, [=] { return picture->clone(); });
    art->add(*package);

    const Insets eight{8, 8, 8, 8};
    const auto wide = BitmapDataCache::getScaleBitmapData("t.frame", 100, 50, eight);
    EXPECT_EQ(wide->rect(), (Rect{0, 0, 100, 50}));
    // The middle grows to 100 - 16 = 84 by 50 - 16 = 34, so green runs from 8 to 91 across and
    // from 8 to 41 down. The points lie just inside and just outside these edges.
    for (const auto& [x, y, middle] :
         {std::tuple{7, 25, false}, {8, 8, true}, {91, 41, true}, {92, 25, false}, {50, 42, false}})
        EXPECT_EQ(wide->pixel(x, y), middle ? 0xFF00FF00 : 0xFFFF0000) << x << " " << y;
    // Name and size alone find a cached picture. Other insets still give the same bitmap.
    EXPECT_EQ(BitmapDataCache::getScaleBitmapData("t.frame", 100, 50, {1, 1, 1, 1}), wide);
    // The corners are never squeezed: 10 is less than 8 + 8, so each side becomes 16.
    EXPECT_EQ(BitmapDataCache::getScaleBitmapData("t.frame", 10, 10, eight)->rect(), (Rect{0, 0, 16, 16}));
    // This size has not been asked for before. A cached one would be returned without a look at
    // the insets.
    EXPECT_THROW(BitmapDataCache::getScaleBitmapData("t.frame", 9, 9, {10, 1, 10, 1}), Error);

    // Scaled pictures that nobody holds are dropped. One that is held is shared by all who ask for its size.
    const Weak<Bitmap> idle = BitmapDataCache::getScaleBitmapData("t.frame", 220, 100, eight);
    // Letting go of a picture doesn't drop it at once. It goes when the twenty other sizes below
    // are made.
    EXPECT_TRUE(idle);
    for (int height = 400; height < 420; ++height) BitmapDataCache::getScaleBitmapData("t.frame", 220, height, eight);
    EXPECT_FALSE(idle);
    EXPECT_EQ(BitmapDataCache::getScaleBitmapData("t.frame", 100, 50, eight), wide);
}

TEST_F(SkinTest, MissingArtIsLookedForAgain)
{
    // This failed lookup must not be remembered, or the art added below would never be found.
    EXPECT_FALSE(BitmapDataCache::getBitmapData("late.Art"));
    const auto image = build<Image>(R"(<Image size="40 30" normal="late.Art"/>)");
    // Without art the image takes the size from its layout.
    EXPECT_EQ(image->width(), 40);
    const auto package = create<Package>();
    define(*package, "late.Art", 20, 10);
    art->add(*package);
    // Setting the same state again is enough to repeat the lookup.
    image->setState("normal");
    // The bitmap keeps its own 20 pixels and is stretched to the 40 of the layout.
    EXPECT_EQ(image->bitmap()->width(), 20);
    EXPECT_EQ(image->width(), 40);
    // Having no domain at all is an error, whereas a missing name only gives null.
    Component::setDomain(nullptr);
    EXPECT_THROW(BitmapDataCache::getBitmapData("other.Art"), Error);
}

TEST_F(SkinTest, ScaleImagesKeepTheirFactors)
{
    const auto image = build<ScaleImage>(R"(<ScaleImage size="50 20" insets="2 2 2 2" normal="shared.pubScaleImg1"/>)");
    // 100 / 50 gives a factor of 2, which must survive the state being set again.
    image->setWidth(100);
    EXPECT_EQ(image->scaleX(), 2);
    image->setState("normal");
    EXPECT_EQ(image->width(), 100);
    // A state the image has no look for is ignored, and the previous one stays.
    image->setState("none");
    EXPECT_EQ(image->state(), "normal");
    // Bitmaps have whole pixels, so the fraction is cut off and not rounded up to 101.
    image->setWidth(100.9);
    EXPECT_EQ(image->bitmap()->rect(), (Rect{0, 0, 100, 20}));

    // In doubles, 46 × (61/46) is slightly less than 61.
    const auto narrow = build<ScaleImage>(R"(<ScaleImage size="46 46" normal="shared.pubScaleImg6"/>)");
    // Cut off in the same way, that product would give 60.
    narrow->setWidth(61);
    EXPECT_EQ(narrow->width(), 61);
}

TEST_F(SkinTest, LabelsDressForEachState)
{
    const auto label = build<Label>(R"(<Label at="4 5" size="80 19" color="ffffff" text="one">
        <over color="0" text="two"/><down color="ff00" outline="no"/></Label>)");
    // The outline is the label's first filter, so this may only be called while there is one.
    const auto outline = [&] { return std::get<GlowFilter>(label->filters().at(0)).color; };
    EXPECT_EQ(label->text(), "one");
    EXPECT_EQ(outline(), 0u);
    // Content set from code replaces the text of every state, but not the colours.
    label->setSkinContent("+9");
    label->setState("over");
    EXPECT_EQ(label->text(), "+9");
    EXPECT_EQ(label->textColor(), 0u);
    // The outline contrasts with the text: dark around white, white around black.
    EXPECT_EQ(outline(), 0xFFFFFFu);
    label->setState("down");
    EXPECT_TRUE(label->filters().empty());
    // An empty string is content too and shows nothing, while {} takes the content away and brings
    // back the texts of the layout.
    label->setSkinContent("");
    EXPECT_EQ(label->text(), "");
    label->setSkinContent({});
    // The down look names no text of its own and so has the label's first one.
    EXPECT_EQ(label->text(), "one");
    label->setState("over");
    EXPECT_EQ(label->text(), "two");
    // A colour set from code lasts until the next state change, which applies that state's format
    // again.
    label->setTextColor(0x123456);
    EXPECT_EQ(label->formatAt(0).color, 0x123456u);
    label->setState("normal");
    EXPECT_EQ(label->formatAt(0).color, 0xFFFFFFu);
    EXPECT_EQ(label->x(), 4);

    label->setNoFilterFlag(true);
    EXPECT_TRUE(label->filters().empty());
    // On the label itself outline="no" works like the flag: it rules out the outline in every
    // state, even where a state asks for one, until the flag is cleared.
    const auto bare = build<Label>(R"(<Label outline="no"><over outline="yes"/></Label>)");
    bare->setState("over");
    EXPECT_TRUE(bare->filters().empty());
    bare->setNoFilterFlag(false);
    bare->setState("normal");
    EXPECT_EQ(bare->filters().size(), 1u);
}

TEST_F(SkinTest, ShortensALabelThatOverflows)
{
    const auto fitted = [](std::string_view text, double width) {
        auto label = create<Label>();
        // The width has to stay as set, or the field would grow with its text and nothing would
        // overflow.
        label->setAutoSize(TextField::AutoSize::none);
        label->setWidth(width);
        label->setText(text);
        AdjustLabelUtil::autoAdjustLabel(*label);
        return label;
    };
    const auto cut = fitted("一二三四五六七", 64);
    EXPECT_EQ(cut->text(), "一二三四...");
    // A shortened label is enabled and one that fits is disabled, so the flag tells whether text
    // was cut.
    EXPECT_TRUE(cut->enabled());
    EXPECT_FALSE(fitted("一二三四五", 64)->enabled());
    // Five characters stay whole even at 40, with no dots put in.
    EXPECT_EQ(fitted("一二三四五", 40)->text(), "一二三四五");
}

} // namespace skin
