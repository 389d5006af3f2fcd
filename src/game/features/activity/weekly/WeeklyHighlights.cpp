/*
 * Draws the window of weekly events and replaces an open window by a new one.
 * showWeeklyHighlights() adds the window and then asks for the art and the weekly data; when
 * either changes, an event makes redraw() throw away the whole content and build it again from
 * weeklyEvents(). The chosen event is an index in `kept`, which outlives the window, so a click on
 * an event or an arrow just changes that index and redraws. Plain boxes and texts stand in for the
 * main parts of the art while it is missing.
 */
#include "game/features/activity/weekly/WeeklyHighlights.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/activity/weekly/WeeklyArt.h"
#include "game/features/activity/weekly/WeeklyMessages.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/player/PlayerCodes.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/panel/MPanel.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

using Tier = WeeklyEvent::Tier;

// Five buttons, 58 apart from y = 58 on, end at y = 343. The arrows start at 496, so the column
// has room for up to seven.
constexpr int eventsPerPage = 5;
constexpr uint32_t heading = 0xFFE394;
constexpr uint32_t caption = 0xF4CC66;
constexpr uint32_t buttonBrown = 0x503019;

enum Weight { regular, bold };

struct TextLook {
    uint32_t color;
    double size;
    Weight weight = regular;
    Align align = Align::left;
};

struct BoxLook {
    double radius;
    uint32_t fill;
    double alpha;
    double border;
    uint32_t borderColor;
    double borderAlpha = 1;
};

// `color` is that of the plain box which stands in for the skin.
struct ButtonLook {
    std::string_view skin;
    uint32_t color;
    uint32_t labelColor;
};

constexpr ButtonLook selectedButton{"leftBtn2", 0x873C12, 0xFFF0A6};
constexpr ButtonLook eventButton{"leftBtn1", buttonBrown, 0xE5C988};
constexpr ButtonLook pagerButton{"getBack1", buttonBrown, heading};
constexpr ButtonLook claimButton{"tiroFunnyGetBtn", 0x956111, 0xFFF2A6};
constexpr ButtonLook idleButton{"getBack1", 0x4A3726, 0xB7AA94};

// The three card looks belong to the states in drawGoal(); openCard is for a goal that is neither
// claimable nor collected.
constexpr BoxLook openCard{4, 0x160F09, 0.38, 1, 0x76542D, 0.95};
constexpr BoxLook claimableCard{4, 0x5A2E0A, 0.58, 2, 0xFFD45C, 0.95};
constexpr BoxLook collectedCard{4, 0x164721, 0.58, 1, 0x58B96A, 0.95};

void addText(Container& parent, std::string_view text, const Rect& area, const TextLook& look)
{
    const auto format =
        ui::formatWith(ui::textFormat(look.size, look.color), {.bold = look.weight == bold, .align = look.align});
    const auto field = ui::wrappedText(format, {glow(0x180D06, 1, 2, 2, 3)});
    setBox(*field, area);
    field->setText(text);
    parent.add(field);
}

// The returned reference is good only while the parent holds the shape, so use it before the
// content is cleared.
Shape& addBox(Container& parent, const Rect& area, const BoxLook& look)
{
    const auto box = create<Shape>();
    box->graphics().line(look.border, look.borderColor, look.borderAlpha);
    box->graphics().fill(look.fill, look.alpha);
    // The corners are given by their full width and height, hence twice the radius.
    box->graphics().roundRect(area.x, area.y, area.width, area.height, 2 * look.radius, 2 * look.radius);
    box->graphics().endFill();
    parent.add(box);
    return *box;
}

// Ingots, mounts and fashion sparkle.
bool isSpecial(const ItemTemplateInfo& item)
{
    using namespace CategoryType;
    return item.templateId() == PlayerFieldType::YB
           || holds(std::array<int, 4>{MOUNT_CARD, FASHION_CARD, FASHION_CLOTH, FASHION_WEAPON}, item.sub_category_id);
}

class WeeklyPanel;

// Holds what must outlive a window: the art, so that a new window can use what has loaded, and the
// selection. The panel is held weakly, so that this doesn't keep a closed window alive.
struct Kept {
    const Ref<WeeklyArt> art = create<WeeklyArt>();
    Weak<WeeklyPanel> panel;
    // Counts through all pages: 7 is the third event on the second page.
    int selected = 0;
};
PerGame<Kept> kept;

class WeeklyPanel : public ui::MPanel {
public:
    WeeklyPanel()
        : MPanel(create<ui::MAssetLabel>("Eventos magníficos", ui::MAssetLabel::PANEL_TITLE), true, 0.45, true, true,
                 false)
    {
    }

    void dispose() override
    {
        // Both senders outlive the window, so it stops listening before anything is torn down.
        // Otherwise an update could call redraw() on a disposed panel.
        RankMultiTestHandler::weeklyDispatcher().off(RankMultiTestHandler::WEEKLY_UPDATE, this, &WeeklyPanel::redraw);
        kept->art->off(ev::change, this, &WeeklyPanel::redraw);
        clear();
        MPanel::dispose();
    }

protected:
    void configUI() override
    {
        MPanel::configUI();
        setContentSize(748, 590);
        addContent(content_);
        RankMultiTestHandler::weeklyDispatcher().on(RankMultiTestHandler::WEEKLY_UPDATE, this, &WeeklyPanel::redraw);
        kept->art->on(ev::change, this, &WeeklyPanel::redraw);
        // Shows the data that is already there, or the loading text. Later drawings come from the
        // two events and from select().
        redraw();
    }

private:
    void clear()
    {
        // The cells are disposed one by one, while the other children are just removed. The
        // exchange leaves cells_ empty for the next drawing.
        for (const auto& cell : std::exchange(cells_, {})) cell->dispose();
        content_->removeAll();
    }

    // Takes the index by value, because redraw() removes the button whose click handler is still
    // running.
    void select(int index)
    {
        kept->selected = index;
        redraw();
    }

    void redraw();
    void drawFrame();
    void drawEventList(const std::vector<WeeklyEvent>& events);
    void drawEvent(const WeeklyEvent& event);
    void drawGoal(const WeeklyEvent& event, int number, double y, double height);
    void drawRewards(const Tier& goal, double y);
    void drawSeal(double y);

    void text(std::string_view words, const Rect& area, const TextLook& look) { addText(*content_, words, area, look); }
    void skin(std::string_view name, const Rect& area)
    {
        if (const auto part = kept->art->skinPart(name, area)) content_->add(part);
    }
    Container& button(std::string_view label, const Rect& area, const ButtonLook& look, Fn click = {});

    const Ref<Container> content_ = create<Container>();
    std::vector<Ref<ItemTemplateCell>> cells_;
};

// The container is moved to the area, and its children use coordinates that start at 0, 0. Without
// a `click` no listener is added, as for the button of an unfinished goal.
Container& WeeklyPanel::button(std::string_view label, const Rect& area, const ButtonLook& look, Fn click)
{
    const Rect own{0, 0, area.width, area.height};
    const auto made = create<Container>();
    made->move(area.x, area.y);
    made->setHandCursor(true);
    // With the children out of the way, the whole area reacts as one button, whatever the shape of
    // its face.
    made->setChildrenTakePointer(false);
    hitArea(made->graphics(), own);
    if (const auto face = kept->art->skinPart(look.skin, own))
        made->add(face);
    else
        addBox(*made, own, {6, look.color, 1, 1, 0xD6A84E});
    // Centres the label but leaves at least 1 above it: a height of 53 puts it at y = 16, a height
    // of 34 at 6.5.
    if (!label.empty())
        addText(*made, label, {4, std::max(1.0, (area.height - 21) / 2), area.width - 8, 23},
                {look.labelColor, 12, bold, Align::centre});
    if (click) made->on(ev::click, std::move(click));
    content_->add(made);
    return *made;
}

void WeeklyPanel::redraw()
{
    clear();
    // The frame comes first, because what is added later lies on top.
    drawFrame();
    const auto& events = RankMultiTestHandler::weeklyEvents();
    if (events.empty())
        return text("Carregando eventos semanais...", {224, 118, 480, 25}, {0xE7D7AD, 15, regular, Align::centre});

    // The index may stem from a longer list. Index 0 exists, since the empty list has already
    // returned, and the access below relies on this check.
    if (kept->selected >= std::ssize(events)) kept->selected = 0;
    drawEventList(events);
    drawEvent(events[static_cast<size_t>(kept->selected)]);
    text("Reinício semanal automático • Progresso salvo por personagem", {224, 514, 486, 19},
         {0x4DD6E8, 11, bold, Align::centre});
}

void WeeklyPanel::drawFrame()
{
    constexpr Rect left{8, 46, 192, 492};
    constexpr Rect right{200, 46, 533, 493};
    addBox(*content_, {4, 3, 740, 582}, {8, 0x110C08, 0.99, 2, 0xB68435});
    // The skin and the plain boxes fill the same two areas, so the rest of the drawing can use
    // fixed positions in both cases.
    if (kept->art->hasSkin()) {
        skin("leftBack", left);
        skin("funnyRightViewBack1", right);
        skin("funnyRightViewBack2", {201, 46, 531, 53});
        skin("tiroFunnyBotton", {201, 499, 531, 40});
    } else {
        addBox(*content_, left, {5, 0x3B2515, 0.98, 1, 0xD0A34B, 0.85});
        addBox(*content_, right, {5, 0x2B1C12, 0.98, 1, 0xD0A34B, 0.85});
    }
    text("DESTAQUES SEMANAIS", {20, 12, 708, 25}, {heading, 17, bold, Align::centre});
}

void WeeklyPanel::drawEventList(const std::vector<WeeklyEvent>& events)
{
    const int count = static_cast<int>(events.size());
    // Rounds up, so 11 events make (11 + 4) / 5 = 3 pages. The page isn't stored but follows from
    // the selection: index 7 is on page 1, whose buttons start at index 5.
    const int pages = (count + eventsPerPage - 1) / eventsPerPage;
    const int page = kept->selected / eventsPerPage;
    const int first = page * eventsPerPage;
    for (int index = first; index < std::min(count, first + eventsPerPage); ++index)
        button(events[static_cast<size_t>(index)].name, {8, 58 + 58.0 * (index - first), 192, 53},
               index == kept->selected ? selectedButton : eventButton, [this, index] { select(index); });

    // Turning the page means selecting its first event. The wanted page is clamped: with 3 pages,
    // the right arrow on the last one asks for page 3, gets page 2 and selects index 10.
    const auto turnTo = [this, pages](int wanted) -> Fn {
        return [this, index = std::clamp(wanted, 0, pages - 1) * eventsPerPage] { select(index); };
    };
    button("◀", {18, 496, 46, 34}, pagerButton, turnTo(page - 1));
    button("▶", {144, 496, 46, 34}, pagerButton, turnTo(page + 1));
    text(std::to_string(page + 1) + " / " + std::to_string(pages), {64, 503, 78, 22},
         {heading, 13, bold, Align::centre});
}

void WeeklyPanel::drawEvent(const WeeklyEvent& event)
{
    skin("rewardTitleBack", {538, 54, 182, 37});
    text("Introdução do Evento", {218, 55, 310, 24}, {heading, 16, bold, Align::centre});
    text(event.name, {542, 55, 173, 34}, {0xFFE8A3, 12, bold, Align::centre});
    text(event.description, {218, 102, 496, 38}, {0xF0E3C1, 12});
    text("Condições", {218, 143, 88, 20}, {caption, 12, bold});
    text("Progresso semanal: " + std::to_string(event.progress), {306, 143, 220, 20}, {0x58D7FF, 12, bold});
    text("Colete somente após concluir a meta.", {488, 143, 226, 20}, {caption, 11, regular, Align::right});
    skin("rewardTitleBack", {211, 163, 255, 37});
    skin("rewardTitle", {228, 174, 121, 17});
    // Stands where the skin would draw rewardTitle, so it is shown only without a skin.
    if (!kept->art->hasSkin()) text("VISUALIZAR PRÊMIOS", {218, 170, 245, 23}, {heading, 14, bold});

    const int goals = static_cast<int>(event.tiers.size());
    // More goals get lower cards, so that they end above the strip at y = 499. Three end at 201 +
    // 3 * 86 - 3 = 456, four at 470 and five at 498, which is the most that fits.
    const int height = goals >= 5 ? 60 : goals == 4 ? 68 : 86;
    for (int goal = 0; goal < goals; ++goal) drawGoal(event, goal + 1, 201 + goal * height, height);
}

void WeeklyPanel::drawGoal(const WeeklyEvent& event, int number, double y, double height)
{
    // `number` starts at 1, both on the card and in the claim that is sent, so the index is one
    // less.
    const Tier& goal = event.tiers[static_cast<size_t>(number - 1)];
    const bool claimable = goal.state == Tier::CLAIMABLE;
    const bool collected = goal.state == Tier::COLLECTED;
    const std::string threshold = std::to_string(goal.threshold);

    auto& card = addBox(*content_, {207, y, 518, height - 3},
                        claimable   ? claimableCard
                        : collected ? collectedCard
                                    : openCard);
    if (claimable) card.setFilters({glow(0xE8A72E, 0.65, 6, 6, 2)});
    text("META " + std::to_string(number) + " • " + threshold, {218, y + 3, 270, 19}, {0xF8DB72, 12, bold});
    // Progress beyond the goal is capped: 120 for a goal of 100 shows as 100 / 100.
    text("Progresso: " + std::to_string(std::min(event.progress, goal.threshold)) + " / " + threshold,
         {486, y + 3, 126, 19}, {collected ? 0x83E48BU : 0x66D8FFU, 11, bold, Align::right});
    drawRewards(goal, y + height - 45);

    // Centres the button on the card's height: 60 leaves 26, so it starts 13 below the top.
    const Rect end{626, y + halfDown(height - 34), 91, 34};
    if (collected)
        drawSeal(y + halfDown(height - 40));
    else if (claimable)
        button("", end, claimButton, [id = event.id, number] {
            // The id and the number are captured instead of the event, because the list may have
            // changed by the time of the click. The card itself stays as it is until an update
            // brings the new state.
            RankMultiTestHandler::sendWeeklyClaim(id, number);
        }).setFilters({glow(0xFFD45C, 0.85, 7, 7, 2)});
    else
        button(std::to_string(event.progress) + "/" + threshold, end, idleButton);
}

void WeeklyPanel::drawRewards(const Tier& goal, double y)
{
    text("Prêmios:", {218, y + 9, 66, 18}, {caption, 11});
    for (int place = 0; place < std::ssize(goal.items); ++place) {
        const auto& reward = goal.items[static_cast<size_t>(place)];
        const auto* item = ItemTemplateList::getTemplate(reward.id);
        // An item without a template still shows its id and amount, and it uses up its place in
        // the row.
        if (!item) {
            text("#" + std::to_string(reward.id) + " x" + std::to_string(reward.amount),
                 {285 + 48.0 * place, y + 9, 46, 17}, {0xFFFFFF, 9, regular, Align::centre});
            continue;
        }
        // Seven rewards fit in front of the button at x = 626, as the seventh ends at 285 + 6 * 49
        // + 40 = 619.
        const double x = 285 + 49 * place;
        const bool special = isSpecial(*item);
        // Added before the cell and so beneath it, whereas the sparkle comes after the cell and
        // lies on top. Special items sparkle in every state; the others get this effect only while
        // the goal can be claimed.
        if (goal.state == Tier::CLAIMABLE && !special) skin("TiroItemEffect", {x - 4, y - 4, 48, 48});
        const auto cell = cells_.emplace_back(create<ItemTemplateCell>(place, reward.amount, false, 40, 40));
        cell->setInfo(item);
        cell->move(x, y);
        content_->add(cell);
        if (const auto sparkle = special ? kept->art->sparkle({x - 5, y - 5, 50, 50}) : nullptr) content_->add(sparkle);
    }
}

void WeeklyPanel::drawSeal(double y)
{
    const Rect box{626, y, 91, 40};
    // The word takes the place of the seal until the picture has loaded and its "change" event
    // leads to a redraw.
    if (!kept->art->seal()) return text("COLETADO", {box.x, y + 9, box.width, 22}, {0x60E777, 11, bold, Align::centre});
    const auto seal = create<BitmapView>(kept->art->seal());
    seal->move(box.x + (box.width - seal->width()) / 2, box.y + (box.height - seal->height()) / 2);
    content_->add(seal);
}

} // namespace

void showWeeklyHighlights()
{
    closeWeeklyHighlights();
    const auto panel = create<WeeklyPanel>();
    kept->panel = panel;
    api().layerManager->getPopLayer().add(panel);
    // Art that has loaded isn't fetched again, but the weekly data is asked for at each opening.
    kept->art->request();
    RankMultiTestHandler::sendWeeklyInfo();
}

void closeWeeklyHighlights()
{
    // The weak pointer may be empty, or the panel may be disposed but still referenced elsewhere,
    // so both are checked. The strong reference holds the panel during the call.
    const Ref<WeeklyPanel> panel(kept->panel.get());
    if (panel && !panel->isDisposed()) panel->disposeWithEffect();
}
