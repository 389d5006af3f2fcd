#include "launcher/login/SkipMission.h"

#include "launcher/TarneStarter.h"
#include "launcher/login/LoginView.h"
#include "launcher/overlay/GameOverlay.h"
#include "launcher/web.h"
#include "runtime/host/loop.h"

namespace launcher {

namespace {

class ConfirmPanel : public Panel {
public:
    explicit ConfirmPanel(SkipMission& mission)
        : Panel({480, 230, 0.92, 0.72, 0.78, 1.25}, "PULAR MISSAO"), mission_(mission)
    {
    }
    void init() override
    {
        Panel::init();
        addText("Ir para a tela de login para pular a missao?", 68, 60, 18);
        addButton("SIM", {48, 152, 180, 48}, [this] {
            mission_.removeConfirmPanel();
            mission_.skipMissionAndRelog();
        });
        addButton("NAO", {252, 152, 180, 48}, [this] { mission_.removeConfirmPanel(); });
    }

private:
    SkipMission& mission_;
};

bool succeeded(const std::string& reply, bool isLogin)
{
    // The second text is the first one, encoded twice by the site.
    if (replySucceeds(reply, {"成功", "æˆ\u0090åŠŸ", "Sucesso", "sucesso", "confirmado"})) return true;
    // After a login the site answers with "Login" or "登" too, but a refusal also holds one of the words below.
    return isLogin && replyHas(reply, {"Login", "登"})
           && !replyHas(lower(cleanServerMessage(reply)),
                        {"失败", "错误", "falha", "erro", "incorret", "inval", "invál", "fail"});
}

} // namespace

void SkipMission::showSkipMissionConfirm()
{
    removeConfirmPanel();
    confirm_ = create<ConfirmPanel>(*this);
    shell_.add(confirm_);
    confirm_->layout();
}

void SkipMission::removeConfirmPanel()
{
    if (const auto panel = std::exchange(confirm_, nullptr)) panel->removeFromParent();
}

void SkipMission::layoutConfirmPanel()
{
    if (confirm_) confirm_->layout();
}

template <class... Args> auto SkipMission::ifCurrent(void (SkipMission::*call)(Args...))
{
    const auto login = shell_.operatorLogin;
    return [call = Callback<Args...>(this, call), login, count = login->count](const auto&... args) {
        if (login->count == count) call(args...);
    };
}

void SkipMission::skipMissionAndRelog()
{
    auto& login = *shell_.operatorLogin;
    const auto& view = *shell_.mobileLogin;
    const auto account = login.accepted.value_or(
        OperatorLogin::Account{view.user->value(), view.password->value(), view.servers->selected});
    if (account.name.empty() || account.password.empty())
        return shell_.overlay->showGameActionStatus("Entre com login e senha antes de pular missao.", 8);

    account_ = account;
    running_ = ++login.count;
    returnToMobileLoginAfterSkip("Pulando missao...");
    after(1100, ifCurrent(&SkipMission::loginBeforeSkipMission));
}

bool SkipMission::isRunning() const
{
    return running_ == shell_.operatorLogin->count;
}

void SkipMission::loginBeforeSkipMission()
{
    postAccountAction({{"Action", "Login"}, {"uName", account_.name}, {"uPas", account_.password}},
                      &SkipMission::loginAnswered);
}

void SkipMission::loginAnswered(bool ok, const std::string& reply)
{
    if (!ok) {
        running_.reset();
        return shell_.mobileSetStatus("Falha no login do reparo: " + cleanServerMessage(reply));
    }
    shell_.mobileSetStatus("Login confirmado. Pulando missao...");
    after(700, ifCurrent(&SkipMission::callSkipMissionAction));
}

void SkipMission::callSkipMissionAction()
{
    // The site knows the account by the cookies of the login.
    postAccountAction({{"Action", "BugMisson"}, {"servid", account_.server}, {"rolename", ""}},
                      &SkipMission::skipAnswered);
}

void SkipMission::skipAnswered(bool ok, const std::string& reply)
{
    running_.reset();
    returnToMobileLoginAfterSkip(ok ? "Missao pulada. Entre novamente no jogo."
                                    : "Nao consegui pular missao: " + cleanServerMessage(reply));
}

void SkipMission::returnToMobileLoginAfterSkip(std::string_view text)
{
    auto& view = *shell_.mobileLogin;
    view.fill(account_.name, account_.password);
    view.servers->selected = account_.server;
    view.server->updateMobileServerText();
    shell_.returnToLogin(text);
}

void SkipMission::postAccountAction(TextPairs fields, Answer answer)
{
    const bool isLogin = fields.front().second == "Login";
    const auto tell = ifCurrent(answer);
    const auto failed = [tell](const NoReply& why) {
        const std::string text =
            why.security ? "Bloqueio de seguranca ao chamar o painel." : "Erro de conexao com o painel.";
        tell(false, why.reason.empty() ? text : why.reason);
    };
    // In a whole web page only words of success count, because any page may have a link to log in.
    if (!askSite(
            withTime(shell_.settings.GAME_SITE + "AjaxRequest/AccountHandler.php"), std::move(fields),
            [tell, isLogin](const std::string& reply) { tell(succeeded(reply, isLogin), reply); }, failed,
            [tell](const std::string& page) { tell(succeeded(page, false), page); }))
        failed({});
}

} // namespace launcher
