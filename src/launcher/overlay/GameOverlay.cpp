#include "launcher/overlay/GameOverlay.h"

#include "launcher/TarneStarter.h"
#include "launcher/login/OperatorLogin.h"
#include "launcher/overlay/Ping.h"
#include "launcher/overlay/RechargePanel.h"
#include "launcher/overlay/TextTranslator.h"
#include "runtime/base/clock.h"

#include <algorithm>

namespace launcher {

namespace {

// The launcher's menu over the game.
class FunctionsPanel : public Panel {
public:
    explicit FunctionsPanel(TarneStarter& shell) : Panel({520, 330, 0.96, 0.94, 0.34, 1.18}, "MENU"), shell_(shell) {}

    void init() override
    {
        Panel::init();
        setName("mobileMainFunctionsPanel");
        addText("Orvandel Mobile", 54, 24, 14);
        addButton("FECHAR", {410, 18, 92, 32}, [this] { shell_.overlay->removeFunctionsPanel(); });

        drawMobileInputFrame(*this, {50, 90, 420, 62});
        add(mobileLabel("PING DO SERVIDOR", {68, 110, 200, 26}, {.size = 15, .bold = true}));
        auto readOut = mobileLabel("", {268, 105, 184, 34}, {.size = 23, .bold = true});
        readOut->setDefaultFormat({.align = Align::right});
        add(readOut);

        addButton("ABRIR RECARGA", {50, 168, 420, 54}, [this] { shell_.overlay->showRechargePanel(); });
        addText("Pagamento seguro no navegador oficial. O jogo recebe somente saldo confirmado.", 232, 40, 13);
        status = addText("", 280, 36, 13, look::gold);

        ping_ = create<Ping>(readOut);
        ping_->measureMobilePing(shell_.operatorLogin->currentGameSocketHost,
                                 shell_.operatorLogin->currentGameSocketPort);
    }

private:
    TarneStarter& shell_;
    Ref<Ping> ping_;
};

} // namespace

GameOverlay::GameOverlay(TarneStarter& shell) : rechargePage(create<RechargePage>(shell)), shell_(shell) {}

GameOverlay::~GameOverlay()
{
    cancel(hiding_);
}

void GameOverlay::showGameControls()
{
    shell_.addTopButtons(shell_);
    shell_.layoutTopButtons();
    shell_.translator->start();
}

// --- Panels ---

void GameOverlay::open(Ref<Panel> panel)
{
    removeFunctionsPanel();
    panel_ = std::move(panel);
    shell_.add(panel_);
    panel_->layout();
}

void GameOverlay::showFunctionsPanel()
{
    open(create<FunctionsPanel>(shell_));
}

void GameOverlay::showRechargePanel()
{
    open(create<RechargePanel>(shell_));
}

void GameOverlay::openFunctionsFromMenu(Event& event)
{
    event.stopNow();
    if (clock::millis() < opensAgain_) return;
    opensAgain_ = clock::millis() + 350;
    showFunctionsPanel();
}

void GameOverlay::rechargeFromGame(Event& event)
{
    event.stopNow();
    showRechargePanel();
}

void GameOverlay::removeFunctionsPanel()
{
    if (const auto panel = std::exchange(panel_, nullptr)) panel->removeFromParent();
}

void GameOverlay::layoutFunctionsPanel()
{
    if (panel_) panel_->layout();
}

// --- Messages ---

void GameOverlay::showGameActionStatus(std::string_view text, int seconds)
{
    if (panel_ && panel_->status) return panel_->status->setText(text);

    if (!statusBox_) {
        statusBox_ = create<Container>();
        drawBox(statusBox_->graphics(), {0, 0, 420, 44}, look::night, 0.95, 3);
    }
    statusBox_->removeAll();
    statusBox_->add(
        mobileLabel(text, {8, 0, 404, 44}, {.size = 13, .color = look::white, .bold = true, .centred = true}));
    shell_.add(statusBox_);
    layoutGameActionStatus();
    cancel(hiding_);
    hiding_ = after(int64_t{1000} * seconds, [this] { hideGameActionStatus(); });
}

void GameOverlay::hideGameActionStatus()
{
    if (statusBox_) statusBox_->removeFromParent();
}

void GameOverlay::layoutGameActionStatus()
{
    if (!statusBox_ || !statusBox_->parent()) return;
    statusBox_->move(std::max(8.0, stageSize(shell_).x - 432), 80);
    shell_.add(statusBox_);
}

} // namespace launcher
