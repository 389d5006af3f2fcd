/*
 * Drives LocationHelper, which lets the elements of a panel be arranged on screen and copies the
 * result as C++ code. The fixture shows a panel with two boxes; set() puts each element into a
 * wrapper and appends a menu of five items, so additions begin at index 7. Cases act with mouse
 * and keys and read the position text, the clipboard and the quick tips. The helper is one
 * instance shared by the cases.
 */
#include "game/features/deploy/layout/LocationHelper.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/view/IUiPostionManager.h"
#include "runtime/base/Class.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Bitmap.h"
#include "runtime/host/clipboard.h"
#include "support/ShownGame.h"

using testing::ElementsAre;

namespace {

// A panel at (400, 100) with two boxes of 50 × 40.
struct Layout : ShownGame {
    // The members below are built before this body runs. A stage position is the panel position
    // plus (400, 100), so the first box begins at (500, 200).
    Layout()
    {
        api().quickTips = tips;
        panel->add(first);
        panel->add(second);
        LocationHelper::getInstance().set(*panel);
        shown(panel, 400, 100);
    }

    static Ref<Shape> box(double x, double y)
    {
        auto shape = create<Shape>();
        shape->graphics().fill(0x3080FF);
        shape->graphics().rect(0, 0, 50, 40);
        shape->move(x, y);
        return shape;
    }

    // The helper's text lies on top, as the last child of the stage. It tells class, x, y, width,
    // height and the index in the panel.
    std::string positionText() const { return cast<TextField>(stage->child(stage->count() - 1))->text(); }

    void drag(Point from, Point to)
    {
        stage.move(from.x, from.y);
        stage.press();
        stage.move(to.x, to.y);
        stage.release();
    }

    // Aims 5 pixels inside, as a point on the edge could miss the object.
    void click(const DisplayObject& object)
    {
        const Point at = object.toStage({5, 5});
        stage.click(at.x, at.y);
    }

    // Fills the inputs of an item of the menu, then presses one of the item's buttons.
    void use(int item, const Texts& texts, size_t button = 0)
    {
        // The two boxes come first, hence 2 + item.
        auto& entry = *cast<Container>(panel->child(2 + item));
        auto text = texts.begin();
        // Inputs beyond the given texts keep what they hold. Item 0 is pressed as a whole, without
        // a button of its own.
        for (auto* field : all<TextField>(entry))
            if (field->input() && text != texts.end()) field->setText(*text++);
        click(item == 0 ? entry : *all<Container>(entry).at(1 + button));
    }

    Ref<FakeTips> tips = create<FakeTips>();
    Ref<Container> panel = create<Container>();
    Ref<Shape> first = box(100, 100);
    Ref<Shape> second = box(200, 100);
};

TEST_F(Layout, ElementsAreDraggedSizedAndPutBack)
{
    // Moves by 10.7 and -4.5, to 110.7 and 95.5; the fractions are dropped.
    drag({510, 210}, {520.7, 205.5});
    EXPECT_EQ(positionText(), "Shape 110, 95, 50, 40 0");
    EXPECT_EQ(first->parent()->filters().size(), 1U);
    // The corner now lies at 400 + 110 + 50 = 560 and 100 + 95 + 40 = 235. Dragging it by 30 and
    // 20 makes 80 × 60, and the wrapper takes the pointer over the new area too.
    drag({560, 235}, {590, 255}); // by the handle at the corner
    EXPECT_EQ(positionText(), "Shape 110, 95, 80, 60 0");
    EXPECT_EQ(stage->targetAt({585, 200}), first->parent());

    click(*second);
    EXPECT_TRUE(first->parent()->filters().empty());
    // Key 113 goes back step by step across elements: the press on the second box, then the
    // sizing, then the move. With nothing left it changes nothing.
    for (const char* restored : {"Shape 200, 100, 50, 40 1", "Shape 110, 95, 50, 40 0", "Shape 100, 100, 50, 40 0",
                                 "Shape 100, 100, 50, 40 0"}) {
        stage.key(113);
        EXPECT_EQ(positionText(), restored);
    }
}

TEST_F(Layout, KeysMoveSizeAndReorder)
{
    click(*first);
    // An arrow moves by 1, with ctrl by 5 and with shift by 20; with both it changes the size by
    // 1. Comma and full stop lower and raise the index, and comma stops at 0. Key 113 restores the
    // height but not the index, as reordering is not a step it takes back.
    const std::tuple<int, Modifiers, const char*> steps[]{
        {key::right, {}, "101, 100, 50, 40 0"},
        {key::up, {.ctrl = true}, "101, 95, 50, 40 0"},
        {key::left, {.shift = true}, "81, 95, 50, 40 0"},
        {key::down, {.ctrl = true, .shift = true}, "81, 95, 50, 41 0"},
        {key::comma, {}, "81, 95, 50, 41 0"},
        {key::fullStop, {}, "81, 95, 50, 41 1"},
        {key::del, {}, "81, 95, 50, 41 1"}, // only elements that were added here can be deleted
        {113, {}, "81, 95, 50, 40 1"}};
    for (const auto& [code, keys, expected] : steps) {
        stage.key(code, keys);
        EXPECT_EQ(positionText(), std::string("Shape ") + expected);
    }
}

TEST_F(Layout, AddedLabelsAreCopiedFromBackToFrontUntilDeleted)
{
    // With nothing added, a single space is copied.
    use(0, {});
    EXPECT_EQ(clipboard::get(), " ");
    // A label of unknown type or with blank text is dropped without a tip; the two "not exist"
    // tips come from the unknown class and asset. The count of 7 shows that nothing was added.
    use(1, {"99", "none"});
    use(1, {"01", " \t"});
    use(2, {"qorv.ui.Nothing"});
    use(3, {"Nothing"});
    EXPECT_THAT(tips->shown, ElementsAre("copy", "not exist", "not exist"));
    ASSERT_EQ(panel->count(), 7);

    use(1, {"01", "a \"{1}"});
    use(1, {"002", "b"});
    const Ref<DisplayObject> front = panel->child(8);
    click(*front);
    // Sends the label from index 8 to 7, behind the other one, so it comes first in the copy.
    stage.key(key::comma);
    stage.key(key::down, {.shift = true});
    use(0, {});
    // The place is taken from the wrapper, the size from the element inside it.
    const auto entry = [](const DisplayObject& wrapper, const std::string& label) {
        const auto* element = cast<const Container>(&wrapper)->child(0);
        return "{BackgroundType::DISPLAY, {" + numberText(wrapper.x()) + ", " + numberText(wrapper.y()) + ", "
               + numberText(element->width()) + ", " + numberText(element->height()) + "}, create<MAssetLabel>(" + label
               + ")}";
    };
    // In the copy the quote is escaped and the space of the text is gone.
    const std::string other = entry(*panel->child(8), R"("a\"{1}", MAssetLabel::LABELTYPE_01)");
    EXPECT_EQ(front->y(), 20);
    EXPECT_EQ(clipboard::get(), entry(*front, R"("b", MAssetLabel::LABELTYPE_002)") + ",\n" + other);

    // The first key deletes the selected label; the other two find no selection and must leave the
    // remaining label alone.
    for (const int code : {key::del, key::del, key::comma}) stage.key(code);
    EXPECT_EQ(positionText(), "");
    use(0, {});
    EXPECT_EQ(clipboard::get(), other);
}

TEST_F(Layout, PicturesAreAddedWithinReachAndOtherKindsNotAtAll)
{
    // Names a place at x = 700, but the picture loaded as an asset is put at 500; y stays 20, and
    // the size is the picture's own.
    struct Places : IUiPostionManager {
        void parserModuleUiPos(int, std::function<void()>) override {}
        bool setControlPos(Point, std::string_view, DisplayObject*) const override { return false; }
        void parserUiPos(std::string_view, std::function<void()>) override {}
        std::optional<Rect> getControlPos(Point, std::string_view) const override { return Rect{700, 20, 1, 1}; }
    };
    api().uiPostionManager = create<Places>();
    classes::add("art.Gem", typeid(Bitmap), [](const Class::Arguments&) { return Bitmap::make(8, 6); });
    classes::add<Shape>("art.Box");
    loaders->art["art.Gem"] = Bitmap::make(8, 6);
    loaders->art["art.Box"] = create<Shape>();
    for (const int item : {2, 3})
        for (const char* name : {"art.Gem", "art.Box"}) use(item, {name});
    // The registry outlives the case, so the classes are taken out again. The copy made afterwards
    // can still name them.
    for (const char* name : {"art.Gem", "art.Box"}) classes::remove(name);

    use(0, {});
    EXPECT_EQ(clipboard::get(), "{BackgroundType::DISPLAY, {0, 0, 8, 6}, create<BitmapView>(create<Gem>())},\n"
                                "{BackgroundType::DISPLAY, {500, 20, 8, 6}, "
                                "create<BitmapView>(AssetUtil::getAsset<Bitmap>(\"art.Gem\"))}");
}

TEST_F(Layout, AnEarlierMenuStillWorksWhenTheLaterPanelHasBeenClosed)
{
    {
        // This panel goes away at the end of the scope, and the first panel's menu must not depend
        // on it.
        const auto later = shown(create<Container>());
        LocationHelper::getInstance().set(*later);
        later->removeFromParent();
    }
    stage.pass(100);
    use(1, {"01", "a"});
    use(0, {});
    EXPECT_THAT(clipboard::get(), testing::HasSubstr("MAssetLabel"));
}

TEST_F(Layout, ButtonsGetTheirStatements)
{
    // Type 77 does not exist and adds nothing. For the next button "1, Close" becomes the
    // arguments 1 and "Close", and of its three events just click leads to a handler.
    use(4, {"77", "_none", "1", "click"});
    use(4, {"1", "_closeBtn", "1, Close", "click, hover,over"});
    use(4, {"13", "ok", "0", "out"});
    EXPECT_EQ(all<ui::MCacheAsset1Btn>(*panel).size(), 1U);
    // Positions are read when the statements are copied, so this move shows up in them.
    panel->child(8)->move(7, 9);
    use(4, {}, 1);
    // Handler names drop a leading underscore and go on with a capital: _closeBtn with click gives
    // onCloseBtnClick, and ok with out gives onOkOut.
    EXPECT_EQ(clipboard::get(), R"(Ref<MCacheAsset1Btn> _closeBtn;
Ref<MCacheAsset13Btn> ok;

_closeBtn = create<MCacheAsset1Btn>(1, "Close");
_closeBtn->move(0, 0);
addContent(_closeBtn);
ok = create<MCacheAsset13Btn>(0, "");
ok->move(7, 9);
addContent(ok);

_closeBtn->on(ev::click, this, &Self::onCloseBtnClick);
ok->on(ev::pointerOut, this, &Self::onOkOut);

_closeBtn->off(ev::click, this, &Self::onCloseBtnClick);
ok->off(ev::pointerOut, this, &Self::onOkOut);

void onCloseBtnClick(PointerEvent& event) {

}

void onOkOut(PointerEvent& event) {

})");
}

TEST_F(Layout, TheChildrenOfAClipTakeItsPlace)
{
    const auto other = shown(create<Container>()), clip = create<Container>();
    const std::array boxes{box(0, 0), box(1, 2), box(3, 4), box(5, 6)};
    clip->move(10, 20);
    for (const int i : {1, 2}) clip->add(boxes[i]);
    other->add(boxes[0]);
    other->add(clip);
    other->add(boxes[3]);
    LocationHelper::getInstance().set(*other, clip.get());

    // The clip is taken out and its two children fill its index, between the first and the last
    // box. They gain the clip's offset so that they stay where they were: (3, 4) plus (10, 20) is
    // (13, 24).
    EXPECT_EQ(clip->parent(), nullptr);
    for (int i = 0; i < 4; ++i) EXPECT_EQ(boxes[i]->parent(), other->child(i));
    EXPECT_EQ(other->child(2)->position(), (Point{13, 24}));
}

} // namespace
