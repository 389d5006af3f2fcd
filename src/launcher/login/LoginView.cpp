/*
 * Builds the login screen and keeps its fields in step with the remembered login. The panel is
 * drawn at a fixed size and then scaled as a whole by layout. The buttons pass the work on to the
 * shell's operatorLogin, skipMission and registerPanel. Loading, saving and the late arrival of a
 * password share awaitedFor_, which is set while a remembered password is still unknown. In init
 * the fields must exist before the remembered login is loaded into them.
 */
#include "launcher/login/LoginView.h"

#include "game/core/common/display.h"
#include "launcher/TarneStarter.h"
#include "launcher/login/LoginInfo.h"
#include "launcher/login/OperatorLogin.h"
#include "launcher/login/RegisterPanel.h"
#include "launcher/login/SkipMission.h"
#include "runtime/event/types.h"

#include <algorithm>

namespace launcher {

namespace {

// These are sizes before scaling. With 48 on either side, 48 + 334 + 48 gives the panel's 430, so
// the fields are centred.
constexpr double panelWidth = 430;
constexpr double panelHeight = 628;
constexpr double left = 48;
constexpr double fieldWidth = 334;

} // namespace

LoginView::LoginView(TarneStarter& shell) : servers(create<ServerList>()), shell_(shell) {}

void LoginView::init()
{
    background_ = create<Container>();
    background_->setTakesPointer(false);
    add(background_);
    const Point stage = stageSize(shell_);
    loadPicture(*background_, {"login_bg.png"}, {0, 0, stage.x, stage.y}, PictureFit::cover,
                {this, &LoginView::layout});

    buildPanel();
    language = create<LanguageChoice>();
    language->onChoice = [this] {
        saveMobileLoginMemory();
        setStatus("Idioma: " + language->capitals());
    };
    add(language);
    shell_.addTopButtons(*this);

    // Comes after the panel and the language choice, which it fills, and before the server list is
    // requested, so the remembered server is already selected when the list arrives.
    loadMobileLoginMemory();
    // Saves only the server here. The whole login is saved when the player chooses a server in the
    // field.
    servers->on(ev::change, [this] {
        server->updateMobileServerText();
        LoginInfo::saveMobileServer(shell_.settings.GAME_SITE, servers->selected);
    });
    servers->loadMobileServerList(shell_.settings.SERVER_LIST_URL);
}

void LoginView::buildPanel()
{
    panel_ = create<Container>();
    auto& g = panel_->graphics();
    drawBox(g, {0, 0, panelWidth, panelHeight}, look::night, 0.9, 6);
    g.line(1, look::gold, 0.3);
    g.rect(12, 12, panelWidth - 24, panelHeight - 24);
    g.line();
    add(panel_);

    const auto caption = [this](std::string_view text, double y) {
        panel_->add(mobileLabel(text, {left, y, fieldWidth, 28}, {.size = 20, .color = look::gold, .bold = true}));
    };
    const auto input = [this](Ref<MobileInput> field, double y) {
        drawMobileInputFrame(*panel_, {left, y, fieldWidth, 48});
        field->move(left + 12, y + 9);
        panel_->add(field);
        return field;
    };
    caption("SERVIDOR", 36);
    caption("LOGIN", 126);
    user = input(create<MobileInput>("Digite seu login"), 154);
    caption("SENHA", 216);
    password = input(create<MobileInput>("Digite sua senha", true), 244);
    createRememberBox();

    addButton(createMobilePlayButton("JOGAR!"), 348, [this] {
        // Ignored while a mission is being skipped, so that the two don't run at once.
        if (!shell_.skipMission->isRunning()) shell_.operatorLogin->loadOperatorLogin();
    });
    addButton(createSmallButton("PULAR MISSAO", 326, 42, 16), 440,
              [this] { shell_.skipMission->showSkipMissionConfirm(); });
    addButton(createSmallButton("CRIAR CONTA", 326, 42, 16), 494,
              [this] { shell_.registerPanel->showRegisterPanel(); });
    status_ = mobileLabel("", {50, 550, 330, 52}, {.size = 13});
    panel_->add(status_);

    // The server field comes last, because its list covers the rest.
    server = create<ServerField>(servers);
    server->onChoice = [this] { saveMobileLoginMemory(); };
    server->move(left, 64);
    panel_->add(server);
}

void LoginView::addButton(const Ref<Container>& button, double y, std::function<void()> act)
{
    // The number 326 is the width of the buttons made above, which puts them at x = 52. A button
    // of another width would be off centre.
    button->move((panelWidth - 326) / 2, y);
    onClick(*button, std::move(act));
    panel_->add(button);
}

// --- Remembering ---

void LoginView::createRememberBox()
{
    rememberBox_ = create<Container>();
    rememberBox_->setHandCursor(true);
    rememberBox_->move(left, 308);
    rememberBox_->add(mobileLabel("Lembrar login e senha", {32, 0, 220, 24}, {.size = 15, .bold = true}));
    onClick(*rememberBox_, [this] {
        remember = !remember;
        drawRememberBox();
        // Saves at once, so unticking the box removes the kept user and password without waiting
        // for a login. What the fields show stays.
        saveMobileLoginMemory();
    });
    panel_->add(rememberBox_);
    drawRememberBox();
}

void LoginView::drawRememberBox()
{
    auto& g = rememberBox_->graphics();
    hitArea(g, {0, 0, 240, 24}); // the caption can be clicked too
    g.line(2, look::gold);
    g.fill(0, 0.72);
    g.rect(0, 0, 22, 22);
    g.endFill();
    if (!remember) return;
    g.line(3, look::white);
    g.moveTo(5, 11);
    g.lineTo(10, 17);
    g.lineTo(18, 5);
}

void LoginView::loadMobileLoginMemory()
{
    const auto login = LoginInfo::loadMobileLoginMemory(shell_.settings.GAME_SITE, {this, &LoginView::passwordComes});
    remember = login.remember;
    // Without a remembered server, the list keeps the selection it has.
    if (!login.server.empty()) servers->selected = login.server;
    language->select(login.language);
    // A remembered login without a password means that the key service hasn't told it yet. The
    // name is noted so that passwordComes can check whom the password is for.
    if (remember && !login.password) awaitedFor_ = login.user;
    fill(login.user, login.password.value_or(""));
    drawRememberBox();
    server->updateMobileServerText();
}

// The player may have typed another login meanwhile.
void LoginView::passwordComes(const std::string& kept)
{
    // Ends the waiting whatever the outcome. If "player1" was awaited and the field now says
    // "player2", the password is dropped. The same happens if waiting had already ended, because
    // none equals no text.
    const bool fits = std::exchange(awaitedFor_, std::nullopt) == user->value();
    if (fits && !kept.empty() && password->value().empty()) password->setValue(kept);
}

void LoginView::saveMobileLoginMemory()
{
    LoginInfo::Remembered login{remember, servers->selected, language->selected(), user->value(), password->value()};
    // Waiting ends once the player has typed a password or turned remembering off: what the fields
    // say then counts.
    if (!remember || !password->value().empty()) awaitedFor_.reset();
    // Say "player1" is awaited and the field says "player2". With an empty password field,
    // "player1" is saved again and its kept password is left alone. With a password typed, the
    // line above has ended the waiting, and "player2" is saved with that password.
    if (awaitedFor_) {
        // An empty field mustn't erase a password that isn't known yet, and no other login may get it.
        login.password.reset();
        if (!awaitedFor_->empty()) login.user = *awaitedFor_;
    }
    LoginInfo::saveMobileLoginMemory(shell_.settings.GAME_SITE, login);
}

void LoginView::fill(std::string_view name, std::string_view secret)
{
    user->setValue(name);
    password->setValue(secret);
}

// --- Layout ---

void LoginView::layout()
{
    const Point stage = stageSize(shell_);
    blackOut(graphics(), stage);
    // The container stays empty until the picture is there, and layout may run before that.
    if (background_->count() > 0) fitPicture(*background_->child(0), {0, 0, stage.x, stage.y}, PictureFit::cover);

    const bool upright = stage.x < stage.y;
    const double across = stage.x * (upright ? 0.88 : 0.36) / panelWidth;
    const double down = stage.y * (upright ? 0.68 : 0.86) / panelHeight;
    // One scale for both directions keeps the panel's shape. On a stage of 1600 x 900, across is
    // 576 / 430 = 1.34 and down is 774 / 628 = 1.23, so 1.23 is used. The panel then stands at x =
    // 128 and y = 63.
    const double scale = std::clamp(std::min(across, down), 0.72, 1.35);
    panel_->setScaleX(scale);
    panel_->setScaleY(scale);
    panel_->move(upright ? (stage.x - panelWidth * scale) / 2 : std::max(28.0, stage.x * 0.08),
                 (stage.y - panelHeight * scale) / 2);
}

} // namespace launcher
