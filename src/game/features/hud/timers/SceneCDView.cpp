/*
 * Shows a folding panel of timer entries, each a clickable text that also counts down while a wait
 * lasts. addData() puts an entry under its id, disposes of the one it replaces and lays the list
 * out again. A waiting entry turns itself ready when its countdown completes. Clicks end in the
 * handlers of the entry's SceneCDinfo, for two ids only after a check of the player's state.
 * init() must run before data comes, because it finds the container that the entries go into.
 */
#include "game/features/hud/timers/SceneCDView.h"

#include "game/core/common/display.h"
#include "game/core/common/notice.h"
#include "game/core/module/busy.h"
#include "game/features/arena/JJCMessages.h"
#include "game/features/arena/JJClist.h"
#include "game/features/hud/timers/CountDownView.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/layout/layouts.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "game/world/effect/NavigationEffect.h"
#include "runtime/event/types.h"
#include "runtime/tween/Tween.h"

namespace {

constexpr uint32_t white = 0xFFFFFF;
constexpr uint32_t green = 0x00FF00;
constexpr Point textCorner{20, 2};

// Returns why the player can't go to the arena or the garden now, or none.
std::optional<std::string> refusal()
{
    using LanguageManager::getWord;
    // The first reason that holds wins, so during a parade the other two are never looked at.
    if (busy::paradeBlocks()) return getWord("qrov.common.canNotDoByState");
    if (busy::sweepPanel()) return getWord("qorv.common.sweepingNAOP");
    if (busy::towerPanel()) return busy::towerPanelRefusal();
    return std::nullopt;
}

} // namespace

// --- OneSceneCD ---

OneSceneCD::OneSceneCD(SceneCDinfo info)
    : info_(std::move(info)),
      label_(create<ui::MAssetLabel>("", ui::MAssetLabel::LABELTYPE_03, TextField::AutoSize::left))
{
}

OneSceneCD::~OneSceneCD() = default;

void OneSceneCD::init()
{
    label_->move(textCorner);
    label_->setFilters({ui::outline()});
    add(label_);
    if (info_.time > 0)
        showWaiting();
    else
        showReady();

    // `end` is an x, not a length. A label 60 wide gives 77 without a countdown, and a click area
    // 77 - 20 - 3 = 54 wide. With a countdown 40 wide they are 117 and 94.
    const double end = label_->width() + (countdown_ ? countdown_->width() : 0) + 17;
    underline_->setFilters({ui::outline()});
    underline(end, label_->textColor());
    add(underline_);
    if (const auto bullet = ui::makeArt("OtherAsset038")) add(bullet);
    clickArea_->move(textCorner);
    clickArea_->setHandCursor(true);
    clickArea_->on(ev::click, this, &OneSceneCD::clicked);
    setClickWidth(end - textCorner.x - 3);
    add(clickArea_);
    checkGuildHighlights();
}

void OneSceneCD::showWaiting()
{
    label_->setTextColor(white);
    label_->setText(textAt(info_.textArr, 1));
    countdown_ = create<CountDownView>();
    countdown_->start(info_.time);
    countdown_->on(ev::complete, this, &OneSceneCD::counted);
    countdown_->move(label_->x() + label_->width() + 5, label_->y());
    add(countdown_);
    clearButton_ = create<skin::Button>();
    clearButton_->setSkin(SceneCDView::getSkin("accBtn"));
    // The place depends on the countdown's x and width, so the countdown must be moved first. With
    // a label of 60 and a countdown of 40 the button starts at 121, past the click area, which
    // ends at 114.
    clearButton_->move(countdown_->x() + countdown_->width() - 4, 0);
    clearButton_->on(ev::click, this, &OneSceneCD::clearClicked);
    add(clearButton_);
}

// Runs from init() when there is no wait, and from counted() at the end of one. The text goes in
// before the colour, because setLabelColor() draws the underline to the label's new width.
void OneSceneCD::showReady()
{
    label_->setText(textAt(info_.textArr, 0));
    setLabelColor(info_.openNum > 0 ? green : white);
}

void OneSceneCD::counted()
{
    showReady();
    setClickWidth(label_->width() + 18);
    ui::disposePart(countdown_);
    ui::disposePart(clearButton_);
    checkGuildHighlights();
}

int OneSceneCD::cdTime() const
{
    return countdown_ ? countdown_->getTimeToInt() : 0;
}

void OneSceneCD::setLabelColor(uint32_t color)
{
    label_->setTextColor(color);
    underline(label_->width() + 18, color);
}

void OneSceneCD::underline(double end, uint32_t color)
{
    auto& line = underline_->graphics();
    line.clear();
    line.line(0.5, color);
    line.moveTo(textCorner.x, label_->height());
    line.lineTo(end, label_->height());
}

void OneSceneCD::setClickWidth(double width)
{
    // The area's own origin lies at textCorner, so the width counts from the start of the text.
    hitArea(clickArea_->graphics(), {0, 0, width, 18});
}

void OneSceneCD::checkGuildHighlights() const
{
    if (info_.id == SceneCDId::CLUB_TASK) NavigationEffect::checkCanShowClubEffect();
}

// The two click handlers call a copy, because the call may replace this entry.
void OneSceneCD::clicked() const
{
    // Only these two entries depend on the player's state. A refusal shows its reason, and the
    // handler isn't called.
    if (info_.id == SceneCDId::JJC || info_.id == SceneCDId::GARDEN)
        if (const auto reason = refusal()) return noticeText(*reason);
    if (const Fn open = info_.clickHandler) open();
}

// Leaves the entry as it is: it stays in its waiting look until the countdown completes or new
// data replaces it.
void OneSceneCD::clearClicked() const
{
    if (const Fn clear = info_.clearCDHandler) clear();
}

void OneSceneCD::dispose()
{
    // Leaving the parent may drop the last other reference, so this one keeps the entry alive to
    // the end of the method.
    const Ref<OneSceneCD> held(this);
    ui::disposePart(countdown_);
    ui::disposePart(clearButton_);
    info_ = {};
    removeAll();
    removeFromParent();
}

// --- SceneCDView ---

skin::NodeRef SceneCDView::getSkin(std::string_view name)
{
    const auto layout = skin::layout("coolDownSkin");
    const auto top = layout->child(name);
    // The top level wins when both hold the name. For a name that isn't there, the layout must
    // have an "others" node.
    return top ? top : layout->child("others")->child(name);
}

void SceneCDView::init()
{
    Container::init();
    setSkin(getSkin("coolDown"));
    setTakesPointer(false);
    main_ = skin::part<skin::Container>(*this, "main");
    main_->setTakesPointer(false);
    main_->setVisible(false);
    skin::part<skin::Button>(*main_, "minBtn")->on(ev::click, this, &SceneCDView::fold);
    unfoldButton_ = skin::part<skin::Button>(*this, "maxBtn");
    unfoldButton_->setVisible(false);
    unfoldButton_->on(ev::click, this, &SceneCDView::unfold);
}

void SceneCDView::addData(const SceneCDinfo& info)
{
    main_->setVisible(true);
    const auto entry = create<OneSceneCD>(info);
    // A new id gets an empty slot first, so nothing is disposed of. For a known id the map already
    // holds the new entry when the old one goes.
    if (const auto old = std::exchange(entries_[entry->id()], entry)) old->dispose();
    main_->add(entry);
    layOut();
}

void SceneCDView::removeData(int id)
{
    if (const auto entry = entries_.extract(id)) entry.mapped()->dispose();
    layOut();
}

void SceneCDView::layOut()
{
    // The map sorts by id, so ids 3, 7 and 9 stand at y 40, 60 and 80, and a removed entry leaves
    // no gap.
    double y = 40;
    for (const auto& [id, entry] : entries_) entry->move(15, std::exchange(y, y + 20));
}

void SceneCDView::setState(SceneCDGlobal::State state)
{
    // Setting the same state again starts no tween and sends no request.
    if (std::exchange(state_, state) == state) return;
    const bool open = state == SceneCDGlobal::shown;
    unfoldButton_->setVisible(state == SceneCDGlobal::folded);
    Tween::to(main_, 1, {.x = open ? 0 : -main_->width(), .alpha = open ? 1 : 0});
    // Opening asks for the arena's data only while its entry or its list is missing.
    if (open && (!entries_.contains(SceneCDId::JJC) || !JJClist::inst()._list)) EnterJJCSocketHandler::send(false);
}

int SceneCDView::getCDTime(int id) const
{
    const auto found = entries_.find(id);
    return found == entries_.end() ? 0 : found->second->cdTime();
}

void SceneCDView::setColor(int id, uint32_t color)
{
    if (const auto found = entries_.find(id); found != entries_.end()) found->second->setLabelColor(color);
}
