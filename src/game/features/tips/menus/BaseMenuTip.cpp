/*
 * Runs a small popup menu of text rows. openAt() waits briefly, then open() filters the rows,
 * setLabels() builds them and initEvent() connects them, after which the menu is placed on its
 * layer. A click on a row reaches clickHandler() with the row's id, and a click or closeMenus
 * event at the stage disposes of the menu. On touch platforms a row that gets no click after a
 * touch is sent one.
 */
#include "game/features/tips/menus/BaseMenuTip.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/display.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/widgets/skin/Image.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/clock.h"
#include "runtime/display/Stage.h"
#include "runtime/host/app.h"
#include "runtime/input/events.h"

// --- MenuItem ---

MenuItem::MenuItem(std::string_view label, int id, TextField::AutoSize alignment)
    : id(id), field_(ui::staticText(ui::textFormat(12, 0xFFFFFF)))
{
    field_->setText(label);
    // Measured after setText(), because the centring below depends on this width.
    field_->setWidth(field_->textWidth() + 4);
    field_->setHeight(18);
    field_->move(alignment == TextField::AutoSize::centre ? std::floor((WIDTH - field_->width()) / 2) : XOFFSET,
                 YOFFSET);
}

void MenuItem::init()
{
    hitArea(graphics(), {0, 0, WIDTH, HEIGHT});
    setHandCursor(true);
    paintRect(highlight_->graphics(), {0, 0, WIDTH, HEIGHT}, 0x158B95, 0xB2 / 255.0);
    dim();
    add(highlight_);
    add(field_);
    on(ev::pointerOver, this, &MenuItem::light);
    on(ev::pointerOut, this, &MenuItem::dim);
}

void MenuItem::setEnabled(bool enabled)
{
    // Only disabling does anything: the row turns grey and stops lighting up.
    if (enabled) return;
    setColor(0x72777B);
    endHover();
}

void MenuItem::setSelected(bool selected)
{
    selected_ = selected;
    field_->setX(selected ? XOFFSET + 5 : XOFFSET);
    if (!selected) return remove(selectPicture_);
    // Loaded at the first selection and then kept for later ones.
    if (!selectPicture_) selectPicture_ = AssetUtil::getView("SelectBgAsset");
    selectPicture_->move(0, 4);
    add(selectPicture_);
}

void MenuItem::endHover()
{
    off(ev::pointerOver, this, &MenuItem::light);
    off(ev::pointerOut, this, &MenuItem::dim);
    dim();
}

void MenuItem::dispose()
{
    endHover();
    removeAll();
    removeFromParent();
}

// --- BaseMenuTip ---

namespace {

constexpr int menuWidth = 77;
constexpr Point margin{5, 10};
// noteClick() must run before clicked(), and touched() uses the same priority.
constexpr int first = 1000; // a priority
const EventType closeMenus("closeMenus");

} // namespace

BaseMenuTip::BaseMenuTip() = default;
BaseMenuTip::~BaseMenuTip() = default;

Container& BaseMenuTip::layer() const
{
    return api().layerManager->getTipLayer();
}

void BaseMenuTip::openAt(Point pos, std::function<Rows()> prepare)
{
    // A second request replaces the one still waiting, so only the latest opens. prepare() runs at
    // the opening, not now, and so sees the state of that moment. The Ref keeps the menu alive
    // until then.
    cancel(opening_);
    opening_ = afterInGame(50, [menu = Ref(this), pos, prepare = std::move(prepare)] { menu->open(pos, prepare()); });
}

void BaseMenuTip::open(Point pos, const Rows& rows)
{
    Texts labels;
    std::vector<int> ids;
    for (const auto& [id, key, shown] : rows) {
        if (!shown) continue;
        labels.push_back(LanguageManager::getWord(key));
        ids.push_back(id);
    }
    setLabels(labels, ids);
    // Needs the size that setLabels() has just set. At x 950 with a width of 77 in a game 1000
    // wide, 1027 is too far, so the menu moves to 873.
    if (pos.x + bg_->width() > config().GAME_WIDTH) pos.x -= bg_->width();
    if (pos.y + bg_->height() > config().GAME_HEIGHT) pos.y -= bg_->height();
    move(std::round(pos.x), std::round(pos.y));
    layer().add(this);
}

void BaseMenuTip::setLabels(const Texts& labels, const std::vector<int>& ids)
{
    dropRows();
    if (!bg_) bg_ = ui::BackgroundType::createScaleImage("pubScaleImg30");
    // Added before the rows, so that they lie above it.
    add(bg_);
    double y = margin.y;
    // Stops at the shorter list, so a label without an id makes no row.
    for (size_t i = 0; i < std::min(labels.size(), ids.size()); ++i, y += MenuItem::HEIGHT) {
        const auto& row = menus_.emplace_back(create<MenuItem>(labels[i], ids[i]));
        row->move(margin.x, y);
        add(row);
    }
    bg_->setSize(menuWidth, y + margin.y);
    initEvent();
}

void BaseMenuTip::dropRows()
{
    // Must come first, since it finds the listeners to remove through menus_, which the next line
    // empties.
    removeEvent();
    for (const auto& row : std::exchange(menus_, {})) row->dispose();
}

void BaseMenuTip::dispose()
{
    dropRows();
    remove(std::exchange(bg_, nullptr));
    removeFromParent();
}

void BaseMenuTip::closeAll()
{
    // Reaches each open menu through the listener that initEvent() puts on the stage, so no list
    // of menus is needed.
    if (auto* stage = Stage::current()) stage->emit(closeMenus);
}

void BaseMenuTip::initEvent()
{
    for (const auto& row : menus_) {
        row->on(ev::click, this, &BaseMenuTip::noteClick, {.priority = first});
        row->on(ev::click, this, &BaseMenuTip::clicked);
        if (!platform::touch) continue;
        row->on(ev::touchEnd, this, &BaseMenuTip::touched, {.priority = first});
        row->on(ev::touchTap, this, &BaseMenuTip::touched, {.priority = first});
    }
    if (auto* stage = Stage::current())
        for (const auto& type : {ev::click, closeMenus}) stage->on(type, this, &BaseMenuTip::dispose);
}

void BaseMenuTip::removeEvent()
{
    // Keeps a waiting touch from clicking a row after the menu has closed.
    cancel(std::exchange(touchTimer_, 0));
    for (const auto& row : menus_) {
        row->off(ev::click, this, &BaseMenuTip::noteClick);
        row->off(ev::click, this, &BaseMenuTip::clicked);
        row->off(ev::touchEnd, this, &BaseMenuTip::touched);
        row->off(ev::touchTap, this, &BaseMenuTip::touched);
    }
    if (auto* stage = Stage::current())
        for (const auto& type : {ev::click, closeMenus}) stage->off(type, this, &BaseMenuTip::dispose);
}

void BaseMenuTip::clicked(Event& event)
{
    clickHandler(cast<MenuItem>(event.currentTarget())->id);
}

// --- A touch that the system makes no click of gets one from here ---

bool BaseMenuTip::Contact::isRecent(const MenuItem* on, int64_t milliseconds) const
{
    return row == on && clock::millis() - time <= milliseconds;
}

void BaseMenuTip::noteClick(Event& event)
{
    lastClick_ = {cast<MenuItem>(event.currentTarget()), clock::millis()};
}

void BaseMenuTip::touched(Event& event)
{
    auto* row = cast<MenuItem>(event.currentTarget());
    if (lastTouch_.isRecent(row, 120)) return; // one touch is both an end and a tap
    lastTouch_ = {row, clock::millis()};
    cancel(touchTimer_);
    // Leaves a real click 90 milliseconds to arrive. A touch on another row in that time restarts
    // the wait for that row.
    touchTimer_ = afterInGame(90, [menu = Ref(this)] { menu->clickForTouch(); });
}

void BaseMenuTip::clickForTouch()
{
    touchTimer_ = 0;
    const auto row = lastTouch_.row.lock();
    // Does nothing if the row is gone or no longer displayed, or was clicked lately: with a touch
    // at 0 and a click at 40, the click is 50 old when this runs at 90, within the 350 allowed.
    if (!row || !row->parent() || lastClick_.isRecent(row.get(), 350)) return;
    // Goes through the same listeners as a real click, placed at the middle of the row.
    row->emit(PointerEvent(ev::click, row->toStage({MenuItem::WIDTH / 2.0, MenuItem::HEIGHT / 2.0})));
}
