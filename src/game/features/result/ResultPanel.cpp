/*
 * Carries a result panel through its life, from waiting to closed. queueResult() hands over the
 * rewards and sends the panel to the battle module, whose call of setResult() fixes the outcome,
 * creates the content and lets the subclass fill it through build(). A click, the countdown and
 * the close event all end in onPanelClose(), which announces the end and then disposes of the
 * panel. state_ keeps these steps in order, and content_ is set just between setResult() and
 * dispose().
 */
#include "game/features/result/ResultPanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/SoundManager.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/world/effect/titleEffects.h"
#include "runtime/base/lists.h"
#include "runtime/input/events.h"

namespace {

Ref<ui::MAssetLabel> label(std::string_view text, const ui::LabelStyle& style)
{
    return create<ui::MAssetLabel>(text, style, TextField::AutoSize::left);
}

} // namespace

void queueResult(const Ref<ResultPanel>& panel, RewardList rewards)
{
    // The rewards go in first, because a receiver may call setResult() while the event is still
    // running, and build() reads them there.
    panel->setData(std::move(rewards));
    bus::battle().emit(BattleModuleEvent::BATTLE_CHECK_NEXT_CACHE, panel);
}

ResultPanel::ResultPanel(int ticks, bool autoClose) : lastTime_(ticks), autoClose_(autoClose) {}
ResultPanel::~ResultPanel() = default;

void ResultPanel::init()
{
    Container::init();
    bus::battle().on(BattleModuleEvent::CLOSE_BATTLE_REUSLT, this, &ResultPanel::onPanelClose);
}

void ResultPanel::setData(RewardList rewards)
{
    rewards_ = std::move(rewards);
    // The order decides which lines appear when a panel stops after its maximum: ids 300, 11, 30
    // become 11, 30, 300, so the lowest ids win.
    sortBy(rewards_, asc(&RewardEntry::templateID));
}

void ResultPanel::setResult(int result)
{
    // A second call would build the content twice and register the tick and click again.
    if (state_ != State::waiting) return;
    state_ = State::shown;
    won_ = result == 1;
    // Both lookups run before base_ is assigned, so they still use its initial value. The win
    // names serve for a defeat too, which gives both outcomes the same origin.
    base_ = {placeOf("battleResult.winBg").x, placeOf("battleResult.winTitle").y};
    // build() needs the container, since addPiece() adds to it.
    add(content_ = create<Container>());
    build();
    SoundManager::instance().playSound(won_ ? SoundManager::battleSuccess : SoundManager::battleFail, 0, false);
    if (title_) title_->play();
    if (autoClose_) api().tickManager->addTick(this);
    on(ev::click, this, &ResultPanel::onMouseClick);
}

void ResultPanel::gameSizeChange()
{
    if (stage() && content_) place();
}

void ResultPanel::update(int times, double)
{
    // One call may cover several ticks: 100 left and `times` 3 gives 97. The count can pass below
    // zero, hence the comparison with <=.
    lastTime_ -= times;
    if (lastTime_ <= 0) onPanelClose();
}

void ResultPanel::onPanelClose()
{
    if (state_ != State::shown) return;
    // The battle module may answer by dropping this panel, or by closing it again.
    const Ref<ResultPanel> self = this;
    // Set before the event goes out, so that a nested close stops at the check above and the event
    // isn't sent twice.
    state_ = State::closing;
    try {
        bus::battle().emit(BattleModuleEvent::BATTLE_CHECK_NEXT_CACHE);
    } catch (...) {
        dispose(); // or it would cover the game for good
        throw;
    }
    // If a receiver has already disposed of the panel, content_ is null and this call returns at
    // once.
    dispose();
}

void ResultPanel::dispose()
{
    if (!content_) return;
    // Leaving the parent, as a subclass may do in disposed(), can drop the last outside reference
    // while this method still runs.
    const Ref<ResultPanel> self = this;
    state_ = State::closed;
    bus::battle().off(BattleModuleEvent::CLOSE_BATTLE_REUSLT, this, &ResultPanel::onPanelClose);
    off(ev::click, this, &ResultPanel::onMouseClick);
    api().tickManager->removeTick(this);

    // Emptying the member first makes a nested dispose() return early, while the local reference
    // keeps the container alive until its pieces are out.
    const auto content = std::exchange(content_, nullptr);
    remove(content);
    while (const auto piece = content->removeAt(0))
        if (auto* disposable = cast<IDispose>(piece)) disposable->dispose();
    title_ = nullptr;
    rewards_.clear();
    disposed();
}

// --- Pieces ---

Point ResultPanel::placeOf(std::string_view name) const
{
    const auto place = AssetUtil::getAssetPos(base_, name);
    return place ? Point{place->x, place->y} : Point{};
}

void ResultPanel::addPiece(const Ref<DisplayObject>& piece, Point at)
{
    piece->move(at);
    content_->add(piece);
}

void ResultPanel::addArt(std::string_view name, Point at)
{
    // A bitmap needs a view of its own to be displayed, while a display object is added as it is.
    // Anything else, including missing art, adds nothing.
    const auto art = AssetUtil::getAsset(name);
    if (auto* picture = cast<Bitmap>(art)) return addPiece(create<BitmapView>(picture), at);
    if (auto* clip = cast<DisplayObject>(art)) addPiece(clip, at);
}

void ResultPanel::addBackground()
{
    addArt(won_ ? "battleResult.winBg" : "battleResult.loseBg", placeOf("battleResult.winBg"));
}

void ResultPanel::addLight(std::optional<Point> at)
{
    const auto* name = won_ ? "battleResult.winLight" : "battleResult.loseLight";
    addArt(name, at.value_or(placeOf(name)));
}

void ResultPanel::addTitle(std::optional<Point> at)
{
    constexpr Point centre{100, 70};
    const auto* name = won_ ? "battleResult.winTitle" : "battleResult.loseTitle";
    const auto picture = AssetUtil::getAsset<Bitmap>(name);
    // title_ stays null here, which is why setResult() checks it before play().
    if (!picture) return;
    if (won_)
        title_ = create<TitleVictEffect>(picture, centre);
    else
        title_ = create<TitleFailEffect>(picture, centre);
    addPiece(title_, at.value_or(placeOf(name)));
}

Point ResultPanel::addLine(Point at, std::string_view name)
{
    // For `at` (10, 20) the name stands at (55, 26). Callers place the amount relative to this
    // returned point.
    const Point nameAt = at + Point{45, 6};
    addArt(won_ ? "battleResult.winExpBg" : "battleResult.loseexpBg", at);
    addPiece(label(name, ui::MAssetLabel::LABELTYPE_12), nameAt);
    return nameAt;
}

void ResultPanel::addAmount(int64_t amount, Point at)
{
    addPiece(label(std::to_string(amount), ui::MAssetLabel::LABELTYPE_11), at);
}

void ResultPanel::addHint(std::string_view key)
{
    addPiece(label(LanguageManager::getWord(key), ui::MAssetLabel::LABELTYPE_11), placeOf("battleResult.clickDesc"));
}
