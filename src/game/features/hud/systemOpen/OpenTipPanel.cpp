/*
 * Shows the panels for newly opened systems one after another. show() counts a panel as loading
 * until its art is there, then appends it to a queue that all panels of the game share. The first
 * in the queue is on the screen; its dispose() takes it out, tells its callback and brings up the
 * next. When nothing is queued or loading any more, the finish callback runs.
 */
#include "game/features/hud/systemOpen/OpenTipPanel.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/Words.h"
#include "game/features/hud/systemOpen/SystemOpenIcon.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "game/world/effect/NavigationEffect.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"

using namespace ui;

namespace {

constexpr Words word{"qorv.core.view.systemOpen.OpenTipPanel."};

struct Queue {
    std::vector<Ref<OpenTipPanel>> panels; // the first is on the screen
    int loading = 0;                       // panels that still wait for their art
    Fn finished;
};
PerGame<Queue> queue;

// A callback that throws mustn't hold the other panels up.
void tellClosed(const OpenTipPanel::Closed& closed, int systemId, Point from)
{
    if (closed) guarded([&] { closed(systemId, true, from); });
}

} // namespace

// --- The queue ---

void OpenTipPanel::show(const SystemOpenTemplate& system, Closed closed)
{
    // Counted before the load begins, so that a queue that runs empty in the meantime isn't taken
    // for finished.
    ++queue->loading;
    const auto arrived = [system = Ref(&system), closed] {
        --queue->loading;
        queue->panels.push_back(create<OpenTipPanel>(*system, closed));
        // A size of 1 means that nothing else is showing. Otherwise the panel waits until the one
        // before it is disposed of.
        if (queue->panels.size() == 1) showOpenTipPanel();
    };
    loadArt("systemOpen.swf", arrived, [systemId = system.systemId, closed = std::move(closed)] {
        --queue->loading;
        // There is no panel whose place could be told, so the middle of the game serves as the
        // starting point.
        tellClosed(closed, systemId, {config().GAME_WIDTH / 2.0, config().GAME_HEIGHT / 2.0});
        showOpenTipPanel();
    });
}

void OpenTipPanel::showOpenTipPanel()
{
    if (showing()) return api().layerManager->addPopPanel(queue->panels.front().get());
    // The callback is taken out before the call. It therefore runs once, and may set a new one
    // itself.
    if (queue->loading == 0 && queue->finished) std::exchange(queue->finished, nullptr)();
}

bool OpenTipPanel::showing()
{
    return !queue->panels.empty();
}

Fn& OpenTipPanel::finishCallBack()
{
    return queue->finished;
}

// --- One panel ---

OpenTipPanel::OpenTipPanel(const SystemOpenTemplate& system, Closed closed)
    : MPanel(AssetUtil::getView("systemOpen.FontSystemOpen"), false, 0.5, false, true, false),
      systemId_(system.systemId), name_(system.systemName), shortcut_(system.shortCuts), closed_(std::move(closed))
{
}

OpenTipPanel::~OpenTipPanel() = default;

void OpenTipPanel::configUI()
{
    MPanel::configUI();
    setContentSize(SIZE.x, SIZE.y);
    addContent(BackgroundUtils::setBackground({
        {BackgroundType::NEW_SUB_TITLE, {16, 15, 331, 159}},
        {BackgroundType::DISPLAY, {22, 21, 319, 147}, AssetUtil::getView("systemOpen.Main")},
        {BackgroundType::NEW_BORDER2_1, {22, 113, 319, 25}},
        {BackgroundType::DISPLAY, SystemOpenIcon::frame, AssetUtil::getView("systemOpen.Cell")},
    }));
    addContent(create<SystemOpenIcon>(systemId_));

    const LabelStyle title(textFormat(20, 0xFFFB02, FontType::FONT_HEITI), {outline(4.5)});
    addCentred(create<MAssetLabel>(word("lan1", name_), title), 114);
    if (!shortcut_.empty()) addCentred(create<MAssetLabel>(word("lan2", shortcut_), MAssetLabel::LABELTYPE_12), 140);
    button_ = create<MCacheAsset1Btn>(0, word("lan3"));
    addCentred(button_, 179);
    NavigationEffect::addEffect(button_.get());
    on(ev::click, this, &OpenTipPanel::clicked);
}

void OpenTipPanel::dispose()
{
    // A second call ends here, so the panel tells its callback only once.
    if (isDisposed()) return;
    // The queue may hold the last reference, and members are still used after the erase.
    const Ref<OpenTipPanel> held(this);
    // Taken before the base's disposal, while the panel still has its place on the stage.
    const Point from = toStage({100, 100});
    MPanel::dispose();
    NavigationEffect::removeEffect(button_.get());
    DisposeUtil::dispose(*subContainer_);
    // Must come before showOpenTipPanel(), which would otherwise put this same panel up again. The
    // callback, too, already finds the queue without it.
    std::erase(queue->panels, held);
    tellClosed(std::exchange(closed_, nullptr), systemId_, from);
    showOpenTipPanel();
}
