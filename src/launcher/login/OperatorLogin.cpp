/*
 * Checks the player's account with the site and turns a good reply into a Launch. Control runs
 * from loadOperatorLogin through the request to accept and start, or else to refused and fail,
 * which bring the message back to the player. The flag mobileLoginBusy_ admits one request at a
 * time; fail and accept clear it. A protected server needs its password first: the panel stores it
 * in the server list and then calls loadOperatorLogin again.
 */
#include "launcher/login/OperatorLogin.h"

#include "launcher/SettingsPanel.h"
#include "launcher/TarneStarter.h"
#include "launcher/TarneStarterUtil.h"
#include "launcher/login/LoginInfo.h"
#include "launcher/login/LoginView.h"
#include "launcher/web.h"
#include "runtime/base/Json.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Stage.h"
#include "runtime/host/errors.h"

namespace launcher {

namespace {

constexpr std::string_view notNow = "Nao foi possivel entrar. Tente novamente.";

// Returns the host alone, without scheme, port and path, in lower case.
std::string hostOf(std::string_view address)
{
    // Without a scheme nothing is cut off in front. The rest ends at the first colon, slash or
    // question mark, so "Host:8080/play" becomes "host"; if there is none, all of it is kept.
    const size_t scheme = address.find("://");
    if (scheme != std::string_view::npos) address.remove_prefix(scheme + 3);
    return lower(address.substr(0, address.find_first_of(":/?")));
}

bool isNothing(const std::string& text)
{
    // Besides empty text, this catches a missing value that was turned into a word on its way
    // here.
    return text.empty() || text == "null" || text == "undefined";
}

// Asks for a server's password and hands it to the given function. It removes itself only on
// CANCELAR; after ENTRAR the owner decides whether it goes or is replaced. The field is made in
// init, so input is null before that.
class ServerPasswordPanel : public Panel {
public:
    ServerPasswordPanel(std::string_view message, std::function<void(const std::string&)> confirm)
        : Panel({470, 270, 0.94, 0.76, 0.78, 1.25, 0.55}, "SERVIDOR PROTEGIDO"),
          message_(message.empty() ? "Digite a senha do servidor selecionado." : message), confirm_(std::move(confirm))
    {
    }

    void init() override
    {
        Panel::init();
        addText(message_, 62, 44, 15);
        drawMobileInputFrame(*this, {68, 116, 334, 48});
        input = create<MobileInput>("Senha do servidor", true);
        input->move(80, 125);
        add(input);
        addButton("ENTRAR", {40, 194, 188, 44}, [this] { confirm_(input->value()); });
        addButton("CANCELAR", {242, 194, 188, 44}, [this] { removeFromParent(); });
    }

    Ref<MobileInput> input;

private:
    // A copy, because the constructor gets only a view, and init reads the text later.
    std::string message_;
    std::function<void(const std::string&)> confirm_;
};

} // namespace

void OperatorLogin::loadOperatorLogin()
{
    auto& view = *shell_.mobileLogin;
    const auto& servers = *view.servers;
    // Comes before the check of the fields, so the player is asked for this password even if login
    // or password is still empty.
    if (servers.isSelectedServerProtected() && servers.password.empty()) return showMobileServerPasswordPanel();

    // Blanks around the login name are dropped, but the password is taken as typed.
    const Account account{trimString(view.user->value()), view.password->value(), servers.selected};
    if (account.name.empty() || account.password.empty() || account.server.empty())
        return view.setStatus("Preencha login e senha.");
    // A second press while a request is under way changes nothing: current still belongs to that
    // request.
    if (mobileLoginBusy_) return;
    current = account;
    // The account of an earlier success mustn't pass for this one; it is set again only when a
    // reply has been checked.
    accepted.reset();
    mobileLoginBusy_ = true;
    // Goes up with each attempt and again in start, so a number noted earlier no longer matches
    // afterwards.
    ++count;
    view.setStatus("Verificando conta e entrando...");
    // Saved before the answer is known, so a refused login is remembered too.
    view.saveMobileLoginMemory();
    requestOperatorLogin();
}

void OperatorLogin::requestOperatorLogin()
{
    // Login, password and server come from current, fixed when the attempt began. The server's
    // password and the language are read from the view at this moment.
    const auto& view = *shell_.mobileLogin;
    const TextPairs fields{{"u", current.name},
                           {"p", current.password},
                           {"server", current.server},
                           {"server_password", view.servers->password},
                           {"language", view.language->selected()},
                           {"app_version", shell_.settings.APP_VERSION},
                           {"key", shell_.settings.MOBILE_APP_KEY}};
    // If askSite returns false, fail has to run here, or the busy flag would stay set and block
    // further attempts.
    if (!askSite(withTime(shell_.settings.GAME_SITE + "mobile_flashvars.php"), fields,
                 {this, &OperatorLogin::onOperatorLoginLoaded}, {this, &OperatorLogin::onOperatorLoginError}))
        fail(notNow);
}

void OperatorLogin::onOperatorLoginError(const NoReply& why)
{
    try {
        // A failed request may still carry a JSON reply with the site's own message, which is then
        // treated like an ordinary refusal. Any other text leads to the general message.
        refused(json::read(why.reason));
    } catch (const BadData&) {
        fail(notNow);
    }
}

void OperatorLogin::fail(std::string_view message)
{
    mobileLoginBusy_ = false;
    shell_.mobileSetStatus(message);
}

void OperatorLogin::onOperatorLoginLoaded(const std::string& text)
{
    Value reply;
    try {
        reply = json::read(text);
    } catch (const BadData&) {
        return fail("Resposta invalida do servidor.");
    }
    const Value data = reply["flashvars"];
    // A reply counts as a success only if "ok" is true and "flashvars" has content; one without
    // the other is a refusal.
    if (!reply["ok"].truth() || !data.truth()) return refused(reply);

    // Emptied when the reply has none, so the address from an earlier account doesn't linger.
    currentRechargeUrl = reply["recharge_url"].truth() ? reply["recharge_url"].text() : "";
    // The path of the configuration and the language aren't in this list, so a reply without them
    // still passes.
    for (const char* key : {"username", "serverIP", "port", "site", "platform", "version", "time", "sign", "cm"})
        if (data[key].isNothing()) return fail("Servidor retornou dados incompletos. Tente novamente.");
    accept(data, reply["language"].text());
}

void OperatorLogin::refused(const Value& reply)
{
    std::string message = reply["error"].truth() ? trimString(reply["error"].text()) : "";
    if (message.empty()) message = notNow;
    fail(message);
    // Recognises a wrong server password by the wording of the message, in any letter case: "Senha
    // do servidor incorreta" matches. If the site words it differently, the player sees the
    // message but gets no panel.
    if (lower(message).find("senha do servidor") == std::string::npos) return;
    // Cleared so that the refused password isn't sent again; with it empty, the next attempt on a
    // protected server asks first.
    shell_.mobileLogin->servers->password.clear();
    showMobileServerPasswordPanel(message);
}

void OperatorLogin::accept(const Value& data, const std::string& language)
{
    auto& view = *shell_.mobileLogin;
    // Done before launch is built, so the site's choice of language is the one that the game gets.
    if (!language.empty()) view.language->select(language);

    std::string host = data["serverIP"].text();
    const std::string site = hostOf(shell_.settings.GAME_SITE);
    const std::string named = lower(host);
    const bool isSite = named == "127.0.0.1" || named == "localhost" || named == site || named == "www." + site;
    if (isSite && !shell_.settings.GAME_SOCKET_HOST.empty()) host = shell_.settings.GAME_SOCKET_HOST;

    const Launch launch{.name = data["username"].text(),
                        .server = host,
                        .port = data["port"].text(),
                        .site = data["site"].text(),
                        .platform = data["platform"].text(),
                        .version = data["version"].text(),
                        .time = data["time"].text(),
                        .sign = data["sign"].text(),
                        .cm = data["cm"].text(),
                        .gameWidth = shell_.settingsPanel->mobileGameWidth,
                        .gameHeight = shell_.settingsPanel->mobileGameHeight,
                        .configPath = data["configpath"].text(),
                        .language = view.language->selected()};
    // The earlier check only finds missing values; this one also stops empty text and words such
    // as "null" before anything of the running session is touched.
    if (isNothing(launch.name) || isNothing(launch.server) || isNothing(launch.port) || isNothing(launch.sign)
        || launch.site.empty())
        return fail("Dados de acesso invalidos recebidos do servidor.");
    accepted = current;
    currentGameSocketHost = launch.server;
    currentGameSocketPort = toInt(launch.port);
    // Cleared before start, because a start that fails leads back to the login screen, where the
    // player must be able to try again.
    mobileLoginBusy_ = false;
    start(launch);
}

void OperatorLogin::start(const Launch& launch)
{
    ++count;
    try {
        // The old session ends before anything of the new one is set up. This cleanup spares the
        // login view, so that is removed separately.
        shell_.cleanupBeforeGameStart();
        shell_.mobileLogin->removeFromParent();
        LoginInfo::setLoginCacheInfo(launch);
        TarneStarterUtil::gameStarts();
        shell_.startWhenReady(launch);
    } catch (const std::exception& error) {
        trace(error);
        // Brings back the view that was removed above, for an exception at any step of the start.
        shell_.showLogin();
        shell_.mobileSetStatus("Falha ao iniciar o jogo. Tente novamente.");
    }
}

// --- Protected servers ---

void OperatorLogin::showMobileServerPasswordPanel(std::string_view message)
{
    // At most one such panel is open: a new message replaces the old panel instead of covering it.
    if (serverPassword_) serverPassword_->removeFromParent();
    const auto panel = create<ServerPasswordPanel>(
        message, [this](const std::string& password) { confirmMobileServerPassword(password); });
    serverPassword_ = panel;
    shell_.add(panel);
    panel->layout();
    // The panel has been added by now, so its field can take the focus. Without a stage this is
    // skipped.
    if (auto* stage = shell_.stage()) stage->setFocus(panel->input.get());
}

void OperatorLogin::confirmMobileServerPassword(const std::string& password)
{
    if (password.empty()) return showMobileServerPasswordPanel("Informe a senha do servidor.");
    // Stored before the new attempt, which would otherwise find it empty and open the panel again.
    shell_.mobileLogin->servers->password = password;
    serverPassword_->removeFromParent();
    loadOperatorLogin();
}

void OperatorLogin::layoutMobileServerPasswordPanel()
{
    if (serverPassword_) serverPassword_->layout();
}

} // namespace launcher
