// Buttons, bars, panes, labels and dialogs.

#include "widgets/pages.h"

#include "game/core/common/characters.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/CellCaches.h"
#include "game/widgets/ui/background/Draw.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/background/ornaments.h"
#include "game/widgets/ui/bar/NumberBar.h"
#include "game/widgets/ui/bar/PageView.h"
#include "game/widgets/ui/bar/ProgressBar.h"
#include "game/widgets/ui/button/MBitmapButton.h"
#include "game/widgets/ui/button/MSurfaceButton.h"
#include "game/widgets/ui/button/RadioGroup.h"
#include "game/widgets/ui/controls.h"
#include "game/widgets/ui/label/BaseNumberPainter.h"
#include "game/widgets/ui/label/labels.h"
#include "game/widgets/ui/pane/MAccordion.h"
#include "game/widgets/ui/panel/MInputPanel.h"
#include "game/widgets/ui/panel/dialogs.h"
#include "runtime/display/Stage.h"

using namespace ui;

namespace {

constexpr auto left = TextField::AutoSize::left;
// A string_view can't be joined with +, so showPanes turns it into a std::string wherever it puts
// several together.
constexpr std::string_view story = "Na primeira lua cheia do ano a vila acende mil lanternas. Quem decifra o enigma de "
                                   "uma delas leva a sua luz para casa, e com ela a sorte do ano inteiro.";

// Shows the widget four times: at rest, under the pointer, pressed and disabled.
template <class T, class... Args> void showStates(Container& here, double x, double y, const Args&... arguments)
{
    // Each state gets a button of its own, made from the same arguments. The pressed one is sent
    // rollOver before pointerDown, as a real pointer would do it.
    for (int state = 0; state < 4; ++state) {
        const auto button = place(here, x, y, create<T>(arguments...));
        if (state == 1 || state == 2) button->emit(PointerEvent(ev::rollOver));
        if (state == 2) button->emit(PointerEvent(ev::pointerDown));
        if (state == 3) button->setEnabled(false);
        // The width is rounded up, so a button with a broken width still leaves the next one on a
        // whole pixel. x is the function's own copy, and the caller's position doesn't change.
        x += std::ceil(button->width()) + 6;
    }
}

void showButtons(Container& here)
{
    showStates<MCacheAsset1Btn>(here, 0, 0, 0, "Confirmar");
    showStates<MCacheAsset4Btn>(here, 0, 34, 0, "Batalha", 1);
    showStates<MCacheAsset13Btn>(here, 0, 72, 0, "Usar");
    showStates<MCachePage1Btn>(here, 320, 73, 2);
    showStates<MBitmapButton>(here, 0, 104, sharedPicture("shared.pubBtn101Normal"));
    showStates<MBitmapButton3>(here, 150, 106, sharedPicture("shared.pubBtn100Normal"),
                               sharedPicture("shared.pubBtn100Over"), sharedPicture("shared.pubBtn100down"));
    SurfaceButtonBinder::inst().bind(here);
    // The two buttons differ only in the last call, which disables the second; both have a tip.
    for (int i = 0; i < 2; ++i) {
        const auto button =
            place(here, 320 + i * 56, 103, create<MSurfaceCoreButton>(sharedPicture("shared.pubBtn107Normal")));
        button->setLabel(create<MAssetLabel>("GM", MAssetLabel::LABELTYPE_06));
        button->tip = {"Fale com a equipe", DirectType::BOTTOM};
        button->setEnabled(i == 0);
    }
}

// The first tab is selected; a click selects another.
template <class T, class... Args> void showTabs(Container& here, double y, const Args&... arguments)
{
    const auto row = place(here, 0, y, create<Container>());
    for (const char* name : {"Herói", "Montaria", "Almas"}) {
        // The tab goes behind all that the row holds so far: the first at 0, the others 2 to the
        // right of the row's present width.
        const auto tab = place(*row, row->width() + (row->count() > 0 ? 2 : 0), 0, create<T>(arguments..., name));
        // place has already added the tab, so the count is 1 for the first tab and for no other.
        tab->setSelected(row->count() == 1);
    }
    // The handler keeps a plain pointer, because a counted reference to the row in the row's own
    // listener would keep it alive for good. Each child is cast to ISelectable, so nothing but
    // tabs may be added to this row. A tab stays selected only if it is the target of the click
    // itself.
    row->on(ev::click, [row = row.get()](Event& event) {
        for (const auto& tab : row->children()) cast<ISelectable>(tab)->setSelected(tab == event.target());
    });
}

void showChoices(Container& here)
{
    // The three boxes are off, on, and on but disabled.
    for (int i = 0; i < 3; ++i) {
        const auto box = place(here, i * 80, 0, create<MCheckBox>());
        box->setLabel(std::array{"Som", "Música", "Chuva"}[static_cast<size_t>(i)]);
        box->setWidth(76);
        box->setSelected(i > 0);
        box->setEnabled(i < 2);
    }
    const auto combo = place(here, 0, 28, create<MComboBox>());
    for (const char* name : {"Todos os itens", "Armas", "Joias"}) combo->addItem(name);
    // Index 1 is the second entry, so the entries have to be added before this. The list is then
    // opened, to be seen without a click.
    combo->setSelectedIndex(1);
    combo->open();
    place(here, 186, 30, create<NumberBar>(40, 3, 1, 999, 25))->setIsInputType(true);
    const auto pager = place(here, 216, 68, create<PageView>(10, true));
    pager->setTotalRecord(95);
    pager->setPage(3);
    // The same widget with no records at all, to show the empty case.
    place(here, 216, 104, create<PageView>(10))->setTotalRecord(0);
}

// The color is given as RGB only; the upper byte is filled in here, so that the bitmap is opaque.
Ref<BitmapView> fillOf(uint32_t color, int width = 160)
{
    return create<BitmapView>(Bitmap::make(width, 12, {.fill = 0xFF000000 | color}));
}

void showBars(Container& here)
{
    // A function and not one shared object, because a display object can have only one parent and
    // each bar needs its own trough.
    const auto trough = [] { return BackgroundType::createScaleImage("pubScaleImg15", {0, 0, 166, 18}); };
    const auto mark = Bitmap::make(1, 12, {.fill = 0xFF17100D});
    place(here, 0, 3,
          create<ProgressBar>(fillOf(0x2F7D66), 90, 120, 166, 12, true, false, fillOf(0x17100D, 166), mark, 6));
    place(here, 180, 3,
          create<ProgressBar>(fillOf(0xC08A2A), 1, 3, 166, 12, true, true, fillOf(0x17100D, 166), nullptr, 1,
                              ProgressBar::plain, "Exp "));
    for (const int dir : {DirectType::RIGHT, DirectType::LEFT}) {
        const auto bar =
            create<ProgressBarII>(fillOf(0xC8402A), 100, 100, true, false, trough(), nullptr, 1, 1, "", dir, true);
        // The bar is made with 100 and 100 and then given 100 and 40, so it also goes through the
        // path of a later change. The two directions stand side by side, with 180 - 166 = 14
        // between them.
        place(here, dir == DirectType::RIGHT ? 0 : 180, 26, bar)->setValue(100, 40);
    }
    // Three fills of one width, one for each layer of the bar.
    const std::vector<Ref<DisplayObject>> layers{fillOf(0xA8341F, 346), fillOf(0xE2AE4A, 346), fillOf(0x2F7D66, 346)};
    place(here, 0, 56, create<ProgressBarIII>(300, 260, nullptr, layers, 3));
}

void showLabels(Container& here)
{
    using Style = MAssetLabel;
    const auto strip = place(here, 0, 0, create<MAssetBgLabel>("", Style::LABELTYPE_12));
    // The text is given after the strip is made with an empty one, and centered once it is there.
    strip->assignText("Atributos");
    strip->setCenter();
    // One row for each value of the flag: 80 wide at x 0 without it, 140 wide at x 160 with it.
    for (const bool full : {false, true}) {
        const auto row = create<MLabelText>(Style::LABELTYPE_03, Style::LABELTYPE_11, BackgroundType::NEW_BORDER_TEXT,
                                            full ? 140 : 80, 21, full);
        row->setLabel(full ? "Defesa:" : "Ataque:");
        row->setContent("1280");
        place(here, full ? 160 : 0, 28, row);
    }
    const auto coin = create<BitmapView>(sharedPicture("shared.pubImage7"));
    place(here, 0, 56, create<MDisplayLabelText>(coin, Style::LABELTYPE_06, BackgroundType::NEW_BORDER_TEXT, 80, 21))
        ->setContent("500");
    const auto gain =
        create<MTipLabelText>(Style::LABELTYPE_03, 44, Style::LABELTYPE_11, BackgroundType::NEW_BORDER_TEXT, 60, 21,
                              sharedPicture("shared.pubImage24"), 110, Style::LABELTYPE_19, true);
    gain->setLabel("Vida:");
    gain->setTipText("+35");
    gain->setContent("900");
    gain->setTipVisible(true);
    place(here, 160, 56, gain);
    place(here, 0, 88, create<MCacheSplit2Line>(300));
    const auto help = place(here, 0, 94, create<HelpTextField>("Regras", Style::LABELTYPE_29, 0, 8));
    help->setContentSize(180, 40);
    help->setHtmlText("<p>1. Acenda uma lanterna.</p><p>2. Decifre o enigma.</p>");
    place(here, 200, 110, create<BaseNumberPainter>())
        ->render("20480", BaseNumberPainter::PRE_FIX_1, BaseNumberPainter::ONE_NUMBER_SIZE_1, 0, 0, -5);
    place(here, 50, 156, create<MCacheSplit3Line>());
}

void showStyles(Container& here)
{
    using Style = MAssetLabel;
    int count = 0;
    // Pointers keep the styles from being copied, and give the list one element type.
    for (const auto* style : {&Style::LABELTYPE1, &Style::LABELTYPE_03, &Style::LABELTYPE_08, &Style::LABELTYPE25,
                              &Style::LABELTYPE_33, &Style::TYPE_WHITE_YELLOW_GRADIENTGLOW, &Style::PANEL_TITLE,
                              &Style::LABELTYPE_15, &Style::TYPE_WHITE_YELLOW_GRADIENTGLOW_2}) {
        // The row is worked out before the count is raised in the next statement; within one call
        // the order of the arguments wouldn't be fixed. With count at 4 this gives row 1 and
        // column 1, so the label is at 116, 22.
        const int row = count / 3;
        place(here, count++ % 3 * 116, row * 22, create<MAssetLabel>("Lanterna", *style, left));
    }
}

struct Slot : RadioItem {
    // The background is inserted at index 0 after the base init, so it lies beneath everything
    // that the base has added.
    void init() override
    {
        RadioItem::init();
        setLightAssetSize({0, 0, 46, 46});
        addAt(create<BitmapView>(CellCaches::getCellBg()), 0);
    }
    bool hasData() const override { return true; }
};

void showBackgrounds(Container& here)
{
    // The entries are listed from back to front: the border, the title bar, and then the two
    // ready-made objects that lie on them.
    here.add(BackgroundUtils::setBackground({
        {BackgroundType::BORDER_3, {0, 0, 250, 140}},
        {BackgroundType::TitleBar, {8, 8, 234, 24}},
        {BackgroundType::DISPLAY, {16, 11, -1, -1}, create<MAssetLabel>("Mochila", MAssetLabel::LABELTYPE_12, left)},
        {BackgroundType::DISPLAY, {8, 38, -1, -1}, create<BitmapView>(CellCaches::getMultiCellBg(2, 5, 1, 1))},
    }));
    Draw::Grid9(here, 260, 0, 104, 85, "MiddleCell");
    const auto group = create<RadioGroup>();
    for (int i = 0; i < 3; ++i) {
        const auto slot = place(here, 260 + i * 48, 94, create<Slot>());
        // The slot joins the group before it may be selected in it. The middle one is chosen at
        // the start.
        slot->setGroup(group.get());
        if (i == 1) group->setSelectedItem(slot.get());
    }
}

void showPanes(Container& here)
{
    // The panes are of two kinds, but are held by the common base, so one loop can fill both.
    const std::pair<double, Ref<MScrollPanel>> panes[]{{0, create<MScrollPanel>()}, {190, create<MScrollPanel2>()}};
    for (const auto& [x, pane] : panes) {
        const auto text = staticText(textFormat(13, 0xF6E7C1));
        // Wrapping, width and auto size are set before the text, so that the height read further
        // down is the height of the wrapped lines.
        text->setWordWrap(true);
        text->setWidth(150);
        text->setAutoSize(left);
        text->setText(std::string(story) + " " + std::string(story));
        pane->getContainer()->add(text);
        pane->setSize(170, 190);
        // The pane is told the size of its content after the text is in; taken earlier, the height
        // wouldn't cover it.
        pane->update(text->width(), text->height());
        place(here, x, 0, pane);
    }

    const auto tile = place(here, 390, 0, create<MTile>(46, 46, 4));
    tile->setSize(208, 190);
    // 22 cells of 46 by 46 take 46,552 square pixels, more than the 39,520 of the 208 by 190 view,
    // so they can't all be seen at once.
    for (int i = 0; i < 22; ++i) tile->appendItem(create<BitmapView>(CellCaches::getCellBg()));

    // Turns plain names into the data objects of a group. An empty list is allowed, and the third
    // group uses that.
    const auto group = [](std::string_view title, std::initializer_list<const char*> rows) {
        AccordionItems items;
        for (const char* row : rows) items.emplace_back(create<BaseAccordionItemData>(row));
        return create<BaseAccordionGroupData>(title, items);
    };
    const MAccordion::Groups groups{
        group("Principais", {"O festival"}),
        group("Secundárias", {"Papel de arroz", "A ponte de jade", "O enigma", "Chá frio", "Fogos"}),
        group("Guilda", {})};
    const auto accordion = place(here, 620, 0, create<MAccordion>(groups, 200, 20, 4));
    accordion->setSize(216, 190);
    // The second entry of the second group, "A ponte de jade". The groups are indexed without a
    // check, so this has to follow a change of the lists above.
    accordion->setSelectedItem(accordion->groups()[1]->itemList()[1].get());

    const auto area = place(here, 860, 0, create<MTextArea>());
    area->setSize(280, 190);
    area->setTextFormat(formatWith(textFormat(13, 0xF6E7C1), {.leading = 6}));
    area->setText(std::string(story) + "\n" + std::string(story) + "\n" + std::string(story));
}

} // namespace

void showControls(Container& page)
{
    showButtons(section(page, 24, 44, "Buttons: at rest, under the pointer, pressed, disabled"));
    // The three rows of tabs share this section and are set apart by their y. The numbers after it
    // go to the constructor of each tab, in front of its name.
    auto& tabs = section(page, 500, 44, "Tabs");
    showTabs<MCacheTab1Btn>(tabs, 0, 0, 0);
    showTabs<MCacheTab1Btn>(tabs, 38, 1, 0);
    showTabs<MTab6Button>(tabs, 74, 0);
    showChoices(section(page, 850, 44, "Choices and numbers"));
    showLabels(section(page, 24, 230, "Labels"));
    showBackgrounds(section(page, 380, 230, "Backgrounds and radio items"));
    showBars(section(page, 830, 230, "Progress bars"));
    showStyles(section(page, 830, 340, "Some of the labels' styles"));
    showPanes(section(page, 24, 450, "Scroll panes, tiles, accordion, text area"));
}

void showDialogs(Container& page)
{
    // The count lives inside the lambda, which is why it is mutable; a copy of the lambda would
    // count on its own. The fifth panel has count 4, so it goes to row 1 and column 1, at 440,
    // 232. Nine panels fill three rows.
    auto show = [&page, count = 0](const Ref<MPanel>& panel) mutable {
        const auto [row, column] = std::div(count++, 3);
        arrange(page, 60 + column * 380, 8 + row * 224, panel);
    };
    // The button flags are bits, so several are joined with | into one value.
    const int question = MAlert::OK | MAlert::CANCEL;
    show(create<MAlert>(AlertOptions{.text = "Sua mochila está cheia.", .title = "Aviso"}));
    show(create<MAlert>(
        AlertOptions{.text = "Comprar <font color='#fffc00'>20</font> de vigor por 10 lingotes? Restam 3 compras hoje.",
                     .title = "Vigor",
                     .flags = question,
                     .showTip = true,
                     .tipSelect = true}));
    show(create<MTimerAlert>(
        60, MAlert::AGREE,
        AlertOptions{.text = "Mei convida você para meditar.", .flags = MAlert::AGREE | MAlert::REFUSE}));
    show(create<MCutDownTimeAlert>(
        60, "A batalha começa em", "Prepare a sua formação.",
        AlertOptions{.text = "Adversário encontrado!", .title = "Arena", .flags = MAlert::COME_ON}));
    show(create<WarningMAler>(
        WarningMAler::Options{.message = "Vender a Espada de Jade?", .title = "Aviso", .matchStr = Texts{"Y"}}));
    show(create<MSelectPayAlert>(MSelectPayAlert::Options{
        .message = "Como deseja pagar?", .title = "Pagamento", .yuanbao = 20, .lijin = 25, .showTip = true}));
    // Two captions but no handlers: the panel is here to be looked at, and the page has nothing to
    // run for its buttons.
    show(create<MInputPanel>("Amigos", "Nome:", "", "Quem você procura?", "Até 12 letras",
                             Texts{"Procurar", "Cancelar"}, std::vector<MInputPanel::Handler>{}));
    show(create<RenamePanel>("Novo nome", "Custa um cartão de nome.", "Renomear"));
    const auto panel = create<MPanel2>(create<MCacheTitle1>("Festival"));
    panel->setContentSize(305, 165);
    show(panel);
    // Done last, when all the dialogs are on the page, so that none of them keeps the focus it may
    // have taken.
    page.stage()->setFocus(nullptr);
}
