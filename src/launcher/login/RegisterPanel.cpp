#include "launcher/login/RegisterPanel.h"

#include "launcher/TarneStarter.h"
#include "launcher/login/LoginView.h"
#include "launcher/web.h"
#include "runtime/event/types.h"
#include "runtime/net/HttpRequest.h"
#include "runtime/package/Package.h"

#include <algorithm>

namespace launcher {

namespace {

constexpr Rect captchaPlace{264, 452, 128, 44};
constexpr std::string_view whatToDo = "Preencha os dados e digite o captcha.";
constexpr std::string_view noCaptcha = "Nao foi possivel carregar captcha.";

// Returns the message for a player whose registration the site has refused.
std::string_view refusal(const std::string& reply)
{
    const std::string text = lower(reply);
    if (replyHas(text, {"验证", "captcha", "verifica"})) return "Captcha incorreto. Tente outro.";
    if (replyHas(text, {"占用", "ocup", "existe", "em uso"})) return "Esse login ja existe.";
    if (replyHas(text, {"失败", "falha", "erro"})) return "Cadastro recusado. Confira os dados.";
    return "Resposta nao confirmada. Confira o captcha.";
}

bool isLetterOrDigit(char c)
{
    return (c >= '0' && c <= '9') || (c >= 'A' && c <= 'Z') || (c >= 'a' && c <= 'z');
}

} // namespace

RegisterPanel::RegisterPanel(TarneStarter& shell)
    : Panel({520, 640, 0.94, 0.94, 0.62, 1.18, 0.42}, "CRIAR CONTA"), shell_(shell)
{
}

void RegisterPanel::init()
{
    Panel::init();
    addButton("FECHAR", {404, 18, 92, 32}, [this] { removeFromParent(); });
    user_ = addField("USUARIO", 62, "Digite seu login", 16);
    email_ = addField("EMAIL", 136, "Digite seu email", 40);
    code_ = addField("CODIGO DE SEGURANCA", 210, "6 digitos ou letras", 6);
    password_ = addField("SENHA", 284, "Digite sua senha", 16, true);
    again_ = addField("CONFIRMAR SENHA", 358, "Repita sua senha", 16, true);
    captcha_ = addField("CAPTCHA", 432, "Captcha", 6, false, 216);

    captchaBox_ = create<Container>();
    captchaBox_->move(captchaPlace.x, captchaPlace.y);
    captchaBox_->graphics().fill(look::white);
    captchaBox_->graphics().rect(0, 0, captchaPlace.width, captchaPlace.height);
    captchaBox_->graphics().endFill();
    add(captchaBox_);
    addButton("TROCAR", {402, 452, 82, 44}, [this] { loadRegisterCaptcha(); });

    status = addText("", 506, 40, 14);
    auto submit = createMobilePlayButton("CRIAR!");
    submit->setScaleX(0.72);
    submit->setScaleY(0.64);
    submit->move((520 - 326 * 0.72) / 2, 566);
    onClick(*submit, [this] { submitRegisterAccount(); });
    add(submit);
}

Ref<MobileInput> RegisterPanel::addField(std::string_view label, double y, std::string_view hint, int maxChars,
                                         bool secret, double width)
{
    add(mobileLabel(label, {38, y, 300, 20}, {.size = 12, .color = look::gold, .bold = true}));
    drawMobileInputFrame(*this, {36, y + 20, width, 44});
    auto field = create<MobileInput>(hint, secret, maxChars);
    field->move(48, y + 27);
    field->setWidth(width - 24);
    add(field);
    return field;
}

void RegisterPanel::showRegisterPanel()
{
    const bool shown = parent() != nullptr;
    shell_.add(this);
    if (shown) return;
    layout();
    status->setText(whatToDo);
    loadRegisterCaptcha();
}

// --- Captcha ---

void RegisterPanel::loadRegisterCaptcha()
{
    captchaBox_->removeAll();
    if (captchaRequest_) captchaRequest_->close();
    captchaRequest_ = create<HttpRequest>();
    captchaRequest_->noCache = true;
    captchaRequest_->longest = longestReply;
    captchaRequest_->on(ev::complete, this, &RegisterPanel::showCaptcha);
    captchaRequest_->on(ev::ioError, this, &RegisterPanel::captchaFailed);
    captchaRequest_->on(ev::securityError, this, &RegisterPanel::captchaFailed);
    try {
        captchaRequest_->load(withTime(shell_.settings.GAME_SITE + "configuration/VerifyCode.php"));
    } catch (const Error&) {
        captchaFailed();
    }
}

void RegisterPanel::showCaptcha()
{
    captchaLoader_ = create<PackageLoader>();
    captchaLoader_->on(ev::complete, [this] {
        const auto picture = captchaLoader_->content();
        if (!picture) return captchaFailed();
        fitPicture(*picture, {0, 0, captchaPlace.width, captchaPlace.height}, PictureFit::stretch);
        captchaBox_->removeAll();
        captchaBox_->add(picture);
        if (status->text() == noCaptcha) status->setText(whatToDo);
    });
    captchaLoader_->on(ev::ioError, this, &RegisterPanel::captchaFailed);
    captchaLoader_->load(captchaRequest_->bytes());
}

void RegisterPanel::captchaFailed()
{
    status->setText(noCaptcha);
}

// --- The account ---

void RegisterPanel::submitRegisterAccount()
{
    if (registerBusy_) return;
    const auto read = [](const Ref<MobileInput>& field) { return trimString(field->value()); };
    const std::string code = read(code_);
    const TextPairs fields{{"Action", "Register"},
                           {"uName", read(user_)},
                           {"uEmail", read(email_)},
                           {"uScode", code},
                           {"uPas", read(password_)},
                           {"sCode", lower(read(captcha_))},
                           {"Sid", ""}};
    const bool complete =
        std::all_of(fields.begin(), fields.end() - 1, [](const auto& f) { return !f.second.empty(); });
    if (!complete || read(again_).empty()) return status->setText("Preencha todos os campos.");
    if (read(password_) != read(again_)) return status->setText("As senhas nao conferem.");
    if (!std::all_of(code.begin(), code.end(), isLetterOrDigit))
        return status->setText("Codigo de seguranca: use letras e numeros.");

    status->setText("Criando conta...");
    asked_ = {read(user_), read(password_), {}};
    login_ = shell_.operatorLogin->count;
    registerBusy_ =
        askSite(shell_.settings.GAME_SITE + "AjaxRequest/AccountHandler.php", fields,
                {this, &RegisterPanel::onRegisterAccountLoaded}, {this, &RegisterPanel::onRegisterAccountError},
                {this, &RegisterPanel::onRegisterAccountLoaded});
    if (!registerBusy_) status->setText("Falha ao enviar cadastro.");
}

void RegisterPanel::onRegisterAccountLoaded(const std::string& reply)
{
    registerBusy_ = false;
    if (replySucceeds(lower(reply),
                      {"成功", "sucesso", "success", "cadastro conclu", "conta criada", "registro conclu"}))
        return registered();
    refused(reply);
}

void RegisterPanel::onRegisterAccountError(const NoReply& why)
{
    registerBusy_ = false;
    if (why.reason.empty()) return status->setText("Falha de conexao no cadastro.");
    refused(why.reason);
}

void RegisterPanel::refused(const std::string& reply)
{
    loadRegisterCaptcha();
    status->setText(refusal(reply));
}

void RegisterPanel::registered()
{
    removeFromParent();
    // The player has logged in meanwhile, and that game goes on.
    if (login_ != shell_.operatorLogin->count) return;
    auto& view = *shell_.mobileLogin;
    view.fill(asked_.name, asked_.password);
    view.remember = true;
    view.drawRememberBox();
    view.saveMobileLoginMemory();
    view.setStatus("Conta criada. Entrando...");
    ++shell_.operatorLogin->count; // ends a mission skip, even if the server's password is asked for first
    shell_.operatorLogin->loadOperatorLogin();
}

} // namespace launcher
