#include "UiTest.h"
#include "game/core/common/characters.h"
#include "game/widgets/ui/background/CellCaches.h"
#include "game/widgets/ui/background/Draw.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/bar/ProgressBar.h"
#include "game/widgets/ui/controls.h"
#include "game/widgets/ui/label/BaseNumberPainter.h"
#include "game/widgets/ui/label/labels.h"
#include "game/widgets/ui/layout.h"
#include "game/widgets/ui/pane/MAccordion.h"
#include "game/widgets/ui/pane/StackContainer.h"

namespace ui {

namespace {

constexpr uint32_t red = 0xFFFF0000;
constexpr uint32_t green = 0xFF00FF00;
constexpr uint32_t blue = 0xFF0000FF;

struct Views : UiTest {
    static Ref<BitmapView> block(double width, double height, uint32_t argb = red)
    {
        return create<BitmapView>(picture(width, height, argb));
    }
    // How many pixels of a row of the stage have that colour.
    int lengthOf(uint32_t argb, int y = 5)
    {
        const auto shot = Bitmap::of(std::make_shared<Pixels>(stage.picture()));
        int length = 0;
        for (int x = 0; x < shot->width(); ++x) length += shot->pixel(x, y) == argb;
        return length;
    }
    template <class T> static std::vector<Point> placesOf(const std::vector<Ref<T>>& objects)
    {
        std::vector<Point> places;
        places.reserve(objects.size());
        for (const auto& object : objects) places.push_back(object->position());
        return places;
    }
    void turnWheel(double x, double y, int notches)
    {
        stage.move(x, y);
        stage->input().wheel(notches);
    }
};

// --- Labels ---

TEST_F(Views, AStyleIsSpacedForAllOnceALabelHasTakenItButOnlyInThatGame)
{
    const auto& style = MAssetLabel::LABELTYPE_11;
    const auto label = create<MAssetLabel>("a", MAssetLabel::LABELTYPE1);
    label->setLabelType(style);
    EXPECT_FALSE(style.format().letterSpacing);
    label->setStyle(style);
    EXPECT_EQ(style.format().letterSpacing, 1);
    EXPECT_FALSE(MAssetLabel::LABELTYPE4.format().letterSpacing);
    pergame::end();
    EXPECT_FALSE(style.format().letterSpacing);
}

TEST_F(Views, ALabelKeepsItsMiddleAndLosesItsRimOnlyWithSetStyle)
{
    const auto label = create<MAssetLabel>("", MAssetLabel::LABELTYPE_11);
    const double middle = label->x() + label->width() / 2;
    label->setValue("a longer text");
    EXPECT_NEAR(label->x() + label->width() / 2, middle, 0.5);
    label->setLabelType(MAssetLabel::LABELTYPE2);
    EXPECT_THAT(label->filters(), ElementsAre(MAssetLabel::GLOW_FILTER));
    label->setStyle(MAssetLabel::LABELTYPE2);
    EXPECT_THAT(label->filters(), IsEmpty());
    label->setTextSize(20);
    EXPECT_EQ(label->formatAt(0).size, 12);
    label->setValue("b");
    EXPECT_EQ(label->formatAt(0).size, 20);
    EXPECT_EQ(label->formatAt(0).color, 0xEDDB60U);
}

TEST_F(Views, AContentStandsBehindItsCaption)
{
    const auto& style = MAssetLabel::LABELTYPE1;
    const auto box = BackgroundType::NEW_BORDER_TEXT;
    const struct {
        std::string_view background;
        bool full;
        double alone;
        double afterCaption;
    } cases[]{{box, false, 2, 3}, {"", false, -6, -5}, {box, true, 0, 2}};
    for (const auto& [background, full, alone, afterCaption] : cases) {
        const auto row = create<MLabelText>(style, style, background, 80, 20, full);
        row->setContent("1");
        EXPECT_EQ(row->textField()->x(), alone);
        row->setLabel("life");
        EXPECT_EQ(row->textField()->x(), row->labelTextField()->width() + afterCaption);
    }
    const auto tipped = create<MTipLabelText>(style, 30, style, box, 150, 20);
    tipped->setLabel("a long caption");
    EXPECT_NEAR(tipped->child(0)->width(), 163 - tipped->labelTextField()->textWidth(), 0.01);
}

TEST_F(Views, ANumberIsCutToItsDigits)
{
    definePicture("shared.pubImage11", picture(10, 20, red));
    definePicture("shared.pubImage12", picture(10, 10, green));
    const auto painter = create<BaseNumberPainter>();
    const auto size = [&] { return Point{painter->width(), painter->height()}; };
    painter->render("121", BaseNumberPainter::OLD_SOURCE, {18, 23}, 0, 1, -5);
    for (const char* bad : {"", "-1", "1.2"}) painter->render(bad, BaseNumberPainter::PRE_FIX_1, {18, 23});
    EXPECT_EQ(size(), (Point{36, 20}));
    EXPECT_EQ(painter->bitmap()->pixel(13, 19), green);
    painter->render("12", BaseNumberPainter::PRE_FIX_1, {18, 24}, 1);
    EXPECT_EQ(size(), (Point{10, 39}));
    painter->render("7", BaseNumberPainter::PRE_FIX_1, {18, 23});
    EXPECT_FALSE(painter->bitmap());
}

// --- Backgrounds ---

TEST_F(Views, ABackgroundReachesAsFarAsItsPieces)
{
    definePicture("shared.pubScaleImg1", picture(154, 121, green));
    const auto label = shown(block(10, 10));
    const auto background = BackgroundUtils::setBackground({{BackgroundType::BORDER_3, {7, 7, 575, 294}},
                                                            {BackgroundType::DISPLAY, {-5, 0, 30, -1}, label},
                                                            {BackgroundType::DISPLAY, {900, 900, 1, 1}},
                                                            {"missing", {900, 900, 1, 1}}});
    EXPECT_EQ(background->bounds(), (Rect{0, 0, 582, 301}));
    EXPECT_EQ(background->bitmap()->pixel(23, 8), red);
    EXPECT_EQ(background->bitmap()->pixel(26, 8), green);
    EXPECT_FALSE(label->stage());
    EXPECT_EQ(BackgroundUtils::setBackground({{BackgroundType::NEW_SUB_TITLE, {0, 0, -1, 20}}})->width(), 140);
    EXPECT_NO_THROW(BackgroundUtils::setBackground({}));
    EXPECT_TRUE(BackgroundType::isScaleImage(BackgroundType::NEW_BORDER2_1));
    EXPECT_FALSE(BackgroundType::isScaleImage(BackgroundType::TitleBar));
}

TEST_F(Views, OnePictureServesFramesOfThreeAndOfNineParts)
{
    const auto art = picture(90, 90, green);
    art->fill({0, 0, 30, 90}, red);
    art->fill({60, 0, 30, 90}, blue);
    definePicture("frame", art);
    const auto view = shown(create<Container>());
    Draw::Grid3X(*view, 10, 0, 100, "frame");
    Draw::Grid9(*view, 0, 100, 200, 100, "frame");
    Draw::Grid9(*view, 0, 300, 200, 100, "missing");
    EXPECT_THAT((std::array{lengthOf(red), lengthOf(green), lengthOf(blue)}), ElementsAre(30, 40, 30));
    EXPECT_EQ(lengthOf(green, 195), 140);
    for (const int y : {200, 300}) Draw::Grid9(*view, 0, y, 100, 100, art);
    EXPECT_EQ(art->width(), 0);
    EXPECT_EQ(lengthOf(green, 350), 40);
}

TEST_F(Views, RowsOfCellsWaitForTheirArt)
{
    EXPECT_FALSE(CellCaches::getCellBgPanel5());
    definePicture("shared.pubScaleImg6", picture(40, 40, red));
    const auto row = CellCaches::getCellBgPanel5();
    EXPECT_EQ(row, CellCaches::getCellBgPanel5());
    EXPECT_EQ(row->pixel(367, 0), 0U);
    EXPECT_EQ(row->pixel(368, 0), red);
    EXPECT_EQ(CellCaches::getMultiCellBg(2, 3, 4, 4)->visibleBounds(), (Rect{0, 0, 128, 84}));
}

TEST_F(Views, ARowLiesAroundTheMiddle)
{
    const auto parent = create<Container>();
    std::vector<Ref<DisplayObject>> row{block(20, 5), block(20, 5)};
    LayOutUtils::layOutCenterChild(parent.get(), row, 10, 3, 200);
    EXPECT_THAT(placesOf(row), ElementsAre(Point{70, 3}, Point{100, 3}));
    row.emplace_back(create<MSprite>());
    LayOutUtils::layOutCenterChild(parent.get(), row, 10, 0, 200);
    EXPECT_THAT(placesOf(row), ElementsAre(Point{60, 0}, Point{90, 0}, Point{120, 0}));
    parent->add(block(1, 1));
    DisposeUtil::dispose(*parent);
    EXPECT_EQ(parent->count(), 0);
}

// --- Bars ---

TEST_F(Views, ABarShowsItsShareItsMarksAndItsNumbers)
{
    const auto bar =
        shown(create<ProgressBar>(block(7, 7), 0, 0, 100, 60, true, false, nullptr, picture(1, 60, blue), 4));
    const struct {
        int total, value;
        const char* text;
        int filled, marks;
    } cases[]{{120, 30, "30/120", 25, 0},
              {120, 90, "90/120", 75, 2},
              {100, 150, "100/100", 100, 3},
              {100, -5, "0/100", 0, 0}};
    for (const auto& [total, value, text, filled, marks] : cases) {
        bar->setValue(total, value);
        EXPECT_THAT(textsIn(*bar), ElementsAre(text));
        EXPECT_EQ(lengthOf(blue), marks);
        EXPECT_EQ(lengthOf(red) + marks, filled);
    }
    bar->setValue(100, 40, false);
    EXPECT_THAT(textsIn(*bar), ElementsAre(R"(??????/??????)"));
    const auto percent = create<ProgressBar>(block(7, 7), 1, 8, 100, 10, true, true, nullptr, nullptr, 1, 1, "x");
    EXPECT_THAT(textsIn(*percent), ElementsAre("x13%"));
}

TEST_F(Views, ALossLeavesATrailThatFollowsASecondLater)
{
    for (const int dir : {DirectType::RIGHT, DirectType::LEFT}) {
        const auto bar = shown(
            create<ProgressBarII>(block(100, 40), 100, 100, true, false, nullptr, nullptr, 1, 1, "", dir, true, true));
        const auto trail = [&] { return 1000 - lengthOf(0xFFFFFFFF, 30) - lengthOf(red, 30); };
        bar->setValue(100, 40);
        EXPECT_EQ(stage.pixel(dir == DirectType::RIGHT ? 39 : 60, 30), red);
        for (int i = 0; i < 25; ++i) bar->update(1, 40);
        EXPECT_EQ(trail(), 60);
        bar->update(1, 40);
        EXPECT_EQ(trail(), 50);
        bar->setCurrentValue(10);
        EXPECT_EQ(trail(), 0);
        bar->setCurrentValue(150);
        EXPECT_THAT(textsIn(*bar), ElementsAre("150/100"));
        EXPECT_EQ(lengthOf(red, 30), 100);
        bar->dispose();
        bar->update(1, 40);
    }
}

TEST_F(Views, ALayeredBarCutsItsTopmostLayer)
{
    const std::vector<Ref<DisplayObject>> layers{block(100, 10, red), block(100, 10, green), block(100, 10, blue)};
    const auto bar = shown(create<ProgressBarIII>(300, 300, nullptr, layers, 3));
    const struct {
        int total, value, split;
        std::array<int, 3> lengths;
    } cases[]{{300, 250, 3, {0, 50, 50}},
              {300, 200, 3, {0, 100, 0}},
              {300, 0, 3, {}},
              {1000, 1000, 3, {0, 0, 100}},
              {5, 5, 3, {0, 0, 100}},
              {2, 2, 3, {}},
              {300, 300, 0, {}},
              {200, 130, 2, {70, 30, 0}}};
    for (const auto& [total, value, split, lengths] : cases) {
        bar->reset(total, value, split);
        EXPECT_EQ((std::array{lengthOf(red), lengthOf(green), lengthOf(blue)}), lengths) << value << " of " << total;
    }
    bar->setCurrentValue(25);
    EXPECT_EQ(lengthOf(red) + lengthOf(green), 25);
}

// --- Panes ---

TEST_F(Views, APaneScrollsByWholeLinesAndOnceForEachTurn)
{
    for (const auto& pane : std::initializer_list<Ref<MScrollPanel>>{create<MScrollPanel>(), create<MScrollPanel2>()}) {
        shown(pane)->update(50, 195);
        stage.frame();
        for (const auto& [position, top] : {std::pair{13, 20}, {91, 95}, {-5, 0}}) {
            pane->verticalBar().setPosition(position);
            EXPECT_EQ(pane->getContainer()->window(), (Rect{0, 1.0 * top, 85, 100}));
        }
        turnWheel(40, 40, -1);
        EXPECT_EQ(pane->verticalBar().position(), 30);
        pane->dispose();
        pane->update(1, 1);
        pane->drawNow();
    }
}

TEST_F(Views, APaneMayBeClosedByWhoHearsOfItsScrolling)
{
    const auto pane = shown(create<MScrollPanel>());
    pane->update(50, 300);
    stage.frame();
    pane->verticalBar().setPosition(200);
    pane->on(ev::scroll, pane.get(), &MScrollPanel::dispose);
    pane->update(50, 120); // which scrolls it back
    stage.frame();
    EXPECT_FALSE(pane->parent());
}

TEST_F(Views, ATileHasItsBarsInTheFrameThatLaysItsItemsOut)
{
    for (const bool reversed : {false, true}) {
        const auto tile = shown(create<MTile>(50, 40, 3, reversed));
        for (int i = 0; i < 4; ++i) tile->appendItem(block(1, 1));
        tile->setSize(300, 60);
        stage.frame();
        const std::vector<Point> plain{{0, 0}, {52, 0}, {104, 0}, {0, 42}};
        const std::vector<Point> mirrored{{156, 0}, {104, 0}, {52, 0}, {156, 42}};
        EXPECT_EQ(placesOf(tile->getItems()), reversed ? mirrored : plain);
        EXPECT_EQ(tile->verticalBar().highest(), 22);
        EXPECT_EQ(tile->getHeight(), 84);
    }
}

TEST_F(Views, ATileOrdersItsItemsByTheirProperties)
{
    const auto tile = create<MTile>(10, 10);
    for (const char* name : {"9", "b", "10", "A"}) {
        const auto item = block(1, 1);
        item->setName(name);
        tile->appendItemAt(item, -1);
    }
    const auto names = [&] {
        std::string all;
        for (const auto& item : tile->getItems()) all += item->name() + " ";
        return all;
    };
    EXPECT_EQ(names(), "b 10 A 9 ");
    tile->sortOn({{.name = "name", .descending = true, .caseInsensitive = true}});
    EXPECT_EQ(names(), "b A 9 10 ");
    tile->sortOn({{.name = "name", .numeric = true}, {.name = "name"}});
    EXPECT_EQ(names(), "9 10 A b ");
    tile->moveItemTo("name", "9", 2);
    tile->removeItemAt(4);
    tile->removeItemAt(0);
    EXPECT_EQ(names(), "A 9 b ");
}

TEST_F(Views, AStackTurnsEveryFiveSeconds)
{
    const auto stack = create<StackContainer>();
    const std::array items{block(1, 1), block(1, 1), block(1, 1)};
    for (const auto& item : items) stack->appendItem(item);
    const auto after = [&](int milliseconds) {
        stage.time.advance(milliseconds);
        stack->update(1, 40);
        return stack->child(0);
    };
    EXPECT_EQ(after(5000), items[0].get());
    EXPECT_EQ(after(1), items[1].get());
    stack->removeItem(items[1].get());
    EXPECT_FALSE(after(5000));
    EXPECT_EQ(after(1), items[0].get());
}

TEST_F(Views, ATextAreaMakesRoomForTheBarsItNeeds)
{
    const auto area = shown(create<MTextArea>());
    area->setSize(200, 100);
    const auto room = [&] {
        stage.frame();
        return Point{area->textField->width(), area->textField->height()};
    };
    area->setHtmlText("<font color='#ff0000' size='30'>a</font>");
    EXPECT_EQ(room(), (Point{200, 100}));
    area->appendText("\n<\n\n\n\n\n\n\n\n" + std::string(100, 'x'));
    EXPECT_EQ(room(), (Point{175, 100}));
    EXPECT_EQ(area->textField->formatAt(0).color, 0xFF0000U);
    EXPECT_EQ(area->textField->formatAt(0).size, 12);
    turnWheel(50, 50, -1);
    EXPECT_EQ(area->verticalScrollPosition(), 4);
    area->setWordWrap(false);
    EXPECT_EQ(room(), (Point{175, 75}));

    int changes = 0;
    root->on(ev::change, [&] { ++changes; });
    stage.click(50, 20);
    stage.type("b");
    EXPECT_EQ(changes, 1);
}

// A pop-up that closes when its field loses the focus.
TEST_F(Views, AWidgetMayGoWhileItLetsGoOfItsContent)
{
    struct Row : BaseAccordionItemData {
        explicit Row(Ref<TextField> field) : field(std::move(field)) {}
        Ref<DisplayObject> getAccordionItem(int) override { return field; }
        Ref<TextField> field;
    };
    const auto expectSound = [&](const Ref<TextField>& field, auto widget, auto letGo) {
        auto& held = *shown(widget);
        stage.frame();
        stage->setFocus(field.get());
        field->on(ev::focusOut, [&] {
            widget->removeFromParent();
            widget = nullptr;
        });
        letGo(held);
        EXPECT_FALSE(widget);
    };
    const auto dispose = [](auto& widget) { widget.dispose(); };

    auto field = create<TextField>();
    auto sprite = create<MSprite>();
    sprite->add(field);
    expectSound(field, std::move(sprite), dispose);

    field = create<TextField>();
    auto accordion = create<MAccordion>(
        MAccordion::Groups{create<BaseAccordionGroupData>("A", AccordionItems{create<Row>(field)})}, 200, 20, 5, true);
    accordion->setSize(220, 400);
    accordion->openAllGroup();
    expectSound(field, std::move(accordion), dispose);

    field = create<TextField>();
    auto stack = create<StackContainer>();
    stack->appendItem(field);
    expectSound(field, std::move(stack), dispose);

    for (const auto letGo :
         {+[](MTile& tile) { tile.clearItems(); }, +[](MTile& tile) { tile.removeItem(tile.getItemAt(0)); }}) {
        field = create<TextField>();
        auto tile = create<MTile>(50, 20);
        tile->setSize(100, 100);
        tile->appendItem(field);
        expectSound(field, std::move(tile), letGo);
    }
}

struct Accordions : Views {
    // Groups "A", "B" and "C" of 3, 8 and no items, named "A0" and so on.
    Ref<MAccordion> accordion(bool severalOpen)
    {
        MAccordion::Groups groups;
        for (const auto& [title, count] : {std::pair{"A", 3}, {"B", 8}, {"C", 0}}) {
            AccordionItems items;
            for (int i = 0; i < count; ++i)
                items.emplace_back(create<BaseAccordionItemData>(title + std::to_string(i)));
            groups.emplace_back(create<BaseAccordionGroupData>(title, items));
        }
        auto made = shown(create<MAccordion>(groups, 200, 20, 5, severalOpen));
        made->setSize(220, 400);
        return made;
    }
    std::vector<double> tops(const MAccordion& shown)
    {
        stage.frame();
        std::vector<double> all;
        for (const auto& group : shown.groups()) all.push_back(group->y());
        all.push_back(shown.getContainer()->height());
        return all;
    }
};

TEST_F(Accordions, OpenOneGroupOrSeveral)
{
    for (const bool several : {false, true}) {
        const auto list = accordion(several);
        int told = 0;
        list->on(MAccordion::GROUP_SELECT, [&] { ++told; });
        EXPECT_THAT(tops(*list), ElementsAre(0, 26, 52, 78));
        click("A");
        click("B");
        EXPECT_EQ(tops(*list),
                  several ? (std::vector<double>{0, 92, 228, 254}) : (std::vector<double>{0, 26, 162, 188}));
        click(*all<MCacheSelect1Btn>(*list)[1]);
        EXPECT_FALSE(list->groups()[1]->selected() || all<MCacheSelect1Btn>(*list)[1]->selected());
        EXPECT_EQ(told, 3);
        list->dispose();
    }
}

TEST_F(Accordions, MayBeClosedByWhoHearsOfTheirGroups)
{
    const auto list = accordion(false);
    click("A");
    all<AccordionGroupTitleView>(*list)[0]->on("select", list.get(), &MAccordion::dispose);
    click("B");
    EXPECT_FALSE(list->parent());
}

TEST_F(Accordions, HighlightOneItemAmongAll)
{
    const auto list = accordion(true);
    list->openAllGroup();
    stage.frame();
    const auto& first = *list->groups()[0];
    click("A1");
    click("B0");
    EXPECT_EQ(first.selectedItemIndex(), 1);
    EXPECT_FALSE(first.selectedItem()->selected());
    EXPECT_EQ(list->selectedItem(), list->groups()[1]->itemList()[0].get());

    list->once(MAccordion::ITEM_SELECT, [&] { list->removeItem(0, list->selectedItem()); });
    click("A0");
    EXPECT_FALSE(list->selectedItem());
    EXPECT_EQ(tops(*list)[1], 70);
}

} // namespace

} // namespace ui
