/*
 * Tests the login view, the panel for new accounts and the skipping of a mission, against a faked
 * site and a faked key service. A test puts bodies into `replies`, builds the shell with start(),
 * presses buttons by their labels, lets time pass on the stage, then checks the texts shown and
 * the requests logged in `asked`. The four secret_password functions take the place of libsecret's
 * and work on the global `keys`, which Remembering fills for the length of one test. A reply must
 * be set before the request that needs it, and its effect shows only after stage->pass or waitFor.
 */
#include "Shell.h"
#include "launcher/login/LoginInfo.h"
#include "launcher/web.h"
#include "runtime/input/events.h"
#include "runtime/package/pictures.h"
#include "runtime/storage/SecretStore.h"
#include "support/wait.h"

#include <libsecret/secret.h>
#include <thread>

namespace {

// Stands in for the system's key service. While `keys` is empty, the system has no such service.
struct Keys {
    // An empty text counts as no secret, since keptText adds an empty entry for a value it hasn't
    // met and clearing leaves one behind. Entries of a std::map don't move when others are added,
    // so the pointer from keptText stays good.
    std::map<std::string, std::string> texts;
    // Atomic, because a test clears it on its own thread while a call on another thread may be
    // waiting in keptText.
    std::atomic<bool> slow = false; // the service waits, as for the user to unlock it
};
// Stays empty in the tests that use Login or Registration, which therefore run without a key
// service.
std::optional<Keys> keys;

// Returns the text for the attribute that is asked for, or nullptr when the service doesn't answer.
std::string* keptText(GError** error, va_list attributes)
{
    while (keys && keys->slow) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    if (!keys) {
        // The error is what tells a missing service from a missing secret, for which the lookup
        // returns null and leaves the error unset.
        g_set_error(error, SECRET_ERROR, SECRET_ERROR_PROTOCOL, "no answer");
        return nullptr;
    }
    // The attributes come as pairs of name and value. The first name is skipped and its value is
    // the key in `texts`. Further pairs aren't read, so secrets that differ only in those would
    // share one text.
    va_arg(attributes, const char*);
    return &keys->texts[va_arg(attributes, const char*)];
}

} // namespace

extern "C" GList* secret_password_search_sync(const SecretSchema*, SecretSearchFlags, GCancellable*, GError**, ...)
{
    // A null GList is an empty list, so a search finds nothing and reports no error, even while
    // the service is slow.
    return nullptr;
}

extern "C" gchar* secret_password_lookup_sync(const SecretSchema* schema, GCancellable*, GError** error, ...)
{
    // A locked service finds nothing by the schema's name.
    if (keys && keys->slow && schema->flags != SECRET_SCHEMA_DONT_MATCH_NAME) return nullptr;
    va_list attributes;
    // va_start needs the last named parameter, and va_end must run in the same function, so the
    // list is opened and closed here, around the call that reads it.
    va_start(attributes, error);
    const auto* text = keptText(error, attributes);
    va_end(attributes);
    // The caller owns the result and frees it, so it gets a copy made by GLib and not a pointer
    // into `texts`.
    return text && !text->empty() ? g_strdup(text->c_str()) : nullptr;
}

extern "C" gboolean secret_password_store_sync(const SecretSchema*, const gchar*, const gchar*, const gchar* password,
                                               GCancellable*, GError** error, ...)
{
    va_list attributes;
    va_start(attributes, error);
    auto* text = keptText(error, attributes);
    va_end(attributes);
    // Overwrites an earlier text for the same value, so there is at most one secret for each.
    if (text) *text = password;
    return text != nullptr;
}

extern "C" gboolean secret_password_clear_sync(const SecretSchema*, GCancellable*, GError** error, ...)
{
    va_list attributes;
    va_start(attributes, error);
    auto* text = keptText(error, attributes);
    va_end(attributes);
    // The emptied entry stays in the map and the next lookup takes it for absent. The call
    // succeeds even if there was nothing to clear.
    if (text) text->clear();
    return text != nullptr;
}

namespace launcher {

namespace {

// The smallest changes to this reply make the refused ones in SaysWhyItFails. Its name "Ana" and
// language "EN" differ in case from what the tests type and expect, which shows where a value was
// taken from.
const std::string accepted = R"({"ok": 1, "language": "EN", "recharge_url": "https://pay.test/buy", "flashvars": {
    "username": "Ana", "serverIP": "LOCALHOST", "port": 8010, "site": "S3", "platform": "", "version": 12, "time": 5,
    "sign": "abc", "cm": ""}})";

// Adds to Shell the steps that the login tests share. A test that needs something to happen
// between the press and the reply can't use enter(), which already waits for the reply.
struct Login : Shell {
    void enter(std::string_view user, std::string_view password)
    {
        shell->mobileLogin->fill(user, password);
        press("JOGAR!");
        stage->pass(40);
    }
    // Looks only at the latest request, so it must be called before another one goes out, and at
    // least one must have been made. A field that wasn't sent gives "none", which keeps it apart
    // from one sent empty.
    std::string sent(std::string_view field) const
    {
        for (const auto& [name, value] : asked.back().second)
            if (name == field) return value;
        return "none";
    }
};

// The service is there before the test's body starts, so start() already finds it. It is gone
// again before the destructors of Login and Shell run, and the next test begins without secrets.
struct Remembering : Login {
    Remembering() { keys.emplace(); }
    ~Remembering() override { keys.reset(); }
};

} // namespace

TEST_F(Login, StartsAGame)
{
    replies["mobile_flashvars.php"] = accepted;
    start();
    shell->settingsPanel->mobileGameWidth = 1600;
    // The spaces around the name must go, while those in the password belong to it and are sent as
    // typed.
    shell->mobileLogin->fill(" ana ", " se nha ");
    press("JOGAR!");
    shell->mobileLogin->fill("caio", "outra"); // typed before the reply arrives
    stage->pass(40);
    // The name of the login under way was taken at the press, so the later "caio" doesn't change
    // it.
    EXPECT_EQ(shell->operatorLogin->current.name, "ana");
    EXPECT_EQ(asked.back().first, "mobile_flashvars.php");
    // No server list was given, so the server is the default "1". The language is still the view's
    // own "pt", as the "EN" of the reply comes later.
    const std::pair<const char*, const char*> fields[] = {
        {"u", "ana"},       {"p", " se nha "},        {"server", "1"},   {"server_password", ""},
        {"language", "pt"}, {"app_version", "1.7.3"}, {"key", "KVTR-0"},
    };
    for (const auto& [name, value] : fields) EXPECT_EQ(sent(name), value) << name;

    // An accepted login takes the view off its parent.
    EXPECT_FALSE(shell->mobileLogin->parent());
    EXPECT_EQ(shell->mobileLogin->language->selected(), "en");
    EXPECT_EQ(shell->operatorLogin->currentRechargeUrl, "https://pay.test/buy");
    EXPECT_EQ(shell->operatorLogin->currentGameSocketPort, 8010);
    // The name is the one from the reply and not the typed "ana".
    EXPECT_EQ(LoginInfo::getLoginCacheInfo("name"), "Ana");
    EXPECT_EQ(LoginInfo::getLoginCacheInfo("ip"), "game.test"); // without a game host, the site's host is used
}

TEST_F(Login, SaysWhyItFails)
{
    const auto without = [](const std::string& part) { return replaceFirst(accepted, part, ""); };
    // Each reply fails at a different check: not JSON, JSON but no object with the wanted content,
    // accepted but without flashvars, and flashvars with a field missing or "undefined". The
    // site's own error is shown only if it is a text that isn't blank, so an object or " \n" gives
    // the general message.
    const std::pair<std::string, const char*> cases[] = {
        {"<html>", "Resposta invalida do servidor."},
        {"[]", "Nao foi possivel entrar. Tente novamente."},
        {R"({"ok": true})", "Nao foi possivel entrar. Tente novamente."},
        {R"({"ok": 0, "error": "Conta bloqueada", "flashvars": {"a": 1}})", "Conta bloqueada"},
        {R"({"ok": 0, "error": {"code": 7}})", "Nao foi possivel entrar. Tente novamente."},
        {R"({"ok": 0, "error": " \n"})", "Nao foi possivel entrar. Tente novamente."},
        {without(R"("sign": "abc", )"), "Servidor retornou dados incompletos. Tente novamente."},
        {replaceFirst(accepted, "abc", "undefined"), "Dados de acesso invalidos recebidos do servidor."},
    };
    start();
    // No reply has been set yet, so this attempt covers a site that fails to answer.
    enter("ana", "senha");
    EXPECT_TRUE(shows("Nao foi possivel entrar. Tente novamente.")); // the site doesn't answer
    for (const auto& [reply, message] : cases) {
        replies["mobile_flashvars.php"] = reply;
        enter("ana", "senha");
        EXPECT_TRUE(shows(message)) << reply;
    }
    // With an empty name the view must complain by itself, so the number of requests may not grow.
    const size_t before = asked.size();
    enter("", "senha");
    EXPECT_TRUE(shows("Preencha login e senha."));
    EXPECT_EQ(asked.size(), before);
}

TEST_F(Login, SendsOneRequestForSeveralPresses)
{
    start();
    const size_t before = asked.size();
    shell->mobileLogin->fill("ana", "senha");
    press("JOGAR!");
    // The first request is still unanswered here because no time has passed between the presses.
    // Waiting in between would make this a second login of its own.
    press("JOGAR!");
    stage->pass(40);
    EXPECT_EQ(asked.size(), before + 1);
}

TEST_F(Login, AsksForTheServersPassword)
{
    // "YES" is one of several spellings of a protected server; ReadsEveryFormOfServerList has
    // others.
    replies["mobile_servers.php"] = R"([{"id": 1, "protected": "YES"}])";
    replies["mobile_flashvars.php"] = R"({"ok": false, "error": "SENHA DO SERVIDOR errada"})";
    start();
    enter("ana", "senha");
    EXPECT_TRUE(shows("SERVIDOR PROTEGIDO"));
    // The field is still empty, so the panel must ask for a password and stay open for the typing
    // that follows.
    press("ENTRAR");
    EXPECT_TRUE(shows("Informe a senha do servidor."));
    (*stage)->focus()->type("lua");
    press("ENTRAR");
    stage->pass(40);
    EXPECT_EQ(sent("server_password"), "lua");
    EXPECT_TRUE(shows("SENHA DO SERVIDOR errada")); // the password is asked for again
    // The refused password is dropped, so it can't go out again with the next attempt.
    EXPECT_EQ(shell->mobileLogin->servers->password, "");
    press("CANCELAR");
    // Cancelling must also take away the message that a login is under way, or the view would seem
    // busy for good.
    EXPECT_FALSE(shows("Verificando conta e entrando..."));
}

TEST_F(Login, ReadsARefusalThatComesWithAnErrorStatus)
{
    // The server isn't marked as protected here, so it is the wording of the refusal that opens
    // the panel for its password. Upper and lower case don't matter, as AsksForTheServersPassword
    // has the same words in capitals.
    replies["mobile_flashvars.php"] = R"({"ok": false, "error": "Senha do servidor errada"})";
    start();
    // Set after start(), so that what the shell loads at its start is still answered normally.
    status = 403;
    enter("ana", "senha");
    EXPECT_TRUE(shows("SERVIDOR PROTEGIDO"));
    press("CANCELAR");
    // The body of an error may explain a refusal but can't let anyone in: with status 403 even an
    // accepted login fails.
    replies["mobile_flashvars.php"] = accepted;
    enter("ana", "senha");
    EXPECT_TRUE(shows("Nao foi possivel entrar. Tente novamente."));
}

TEST_F(Login, KeepsTabInsideAModalPanel)
{
    start();
    const auto tabStaysIn = [&](const Container& view) {
        // Ten presses go forward and ten back, so the focus is tried at both ends of the panel. It
        // is checked after each press, since it could leave and come back.
        for (int i = 0; i < 20; ++i) {
            stage->key(key::tab, {.shift = i >= 10});
            if (!view.contains((*stage)->focus())) return false;
        }
        return true;
    };
    press("CRIAR CONTA");
    EXPECT_TRUE(tabStaysIn(*shell->registerPanel));
    press("FECHAR");
    // Once the panel is closed, the login view has to hold the focus in the same way.
    EXPECT_TRUE(tabStaysIn(*shell->mobileLogin));
}

TEST_F(Login, DoesWithoutItsDataFolder)
{
    // Not even root can enter a link to itself.
    std::filesystem::create_symlink("stores", folder.path / "stores");
    // A login must succeed even though nothing can be kept under "stores".
    replies["mobile_flashvars.php"] = accepted;
    start();
    enter("ana", "senha");
    EXPECT_FALSE(shell->mobileLogin->parent());
}

TEST_F(Login, ReadsEveryFormOfServerList)
{
    struct Case {
        const char* reply;
        std::vector<std::string> labels;
    };
    // The first reply has plain ids, which get a made-up name (3 becomes "Orvandel - S3"), and
    // entries without a usable id, which are dropped. In the second, "[SENHA]" isn't added twice
    // and "no" means unprotected. Text lines are cut at each "=", so "1 = Vila = x" gives "Vila",
    // and "=y" has no id. The other replies leave the default server, also the last two, whose "="
    // must not make them pass for text lines.
    const Case cases[] = {
        {R"([3, "4", {"id": 5, "name": "Lago", "protected": true}, null, {"name": "x"}, {"id": null}])",
         {"Orvandel - S3", "Orvandel - S4", "Lago [SENHA]"}},
        {R"({"servers": [{"id": 1, "name": "A [SENHA]", "protected": 1}, {"id": 2, "protected": "no"}]})",
         {"A [SENHA]", "Orvandel - S2"}},
        {"1 = Vila = x\r\n\r\n=y\n2=", {"Vila", "Orvandel - S2"}},
        {"7", {"Orvandel - S1"}},
        {"[]", {"Orvandel - S1"}},
        {R"([{"id": 2, "name": "A=B)", {"Orvandel - S1"}}, // a list that is cut off
        {"<script>top.location='http://portal.test/?to=1'</script>", {"Orvandel - S1"}},
    };
    for (const auto& [reply, labels] : cases) {
        replies["mobile_servers.php"] = reply;
        // A new list for each reply, so that no servers of the case before are left when a reply
        // is useless.
        auto list = create<ServerList>();
        TestStage time;
        list->loadMobileServerList("http://site.test/mobile_servers.php");
        time.pass(40);
        std::vector<std::string> shown;
        for (const auto& entry : list->servers) shown.push_back(entry.label());
        EXPECT_EQ(shown, labels) << reply;
        // The first server is selected. The list is never empty in these cases, as the default
        // server stands in, so front() is allowed.
        EXPECT_EQ(list->selected, list->servers.front().id);
    }
}

TEST_F(Login, RemembersOnlyWhatItMay)
{
    // These values are written before start(), because the view reads its memory while it is
    // built.
    const auto store = Store::open("LoginInfo");
    store->set("mobileUser", "ana");
    store->set("mobilePass", "antiga"); // earlier versions stored this
    store->set("mobileServer", "7");
    store->set("mobileLanguage", "ES");
    start();
    auto& view = *shell->mobileLogin;
    EXPECT_EQ(view.user->value(), "ana");
    EXPECT_EQ(view.password->value(), "antiga");
    EXPECT_TRUE(view.password->password());
    // No list has come from the site, yet the remembered id 7 is kept and shown under a made-up
    // name.
    EXPECT_TRUE(shows("Orvandel - S7"));
    EXPECT_TRUE(shows("ES v"));

    view.saveMobileLoginMemory();
    // Without a key service there is no place for a password, so saving removes the old plain one
    // and keeps just the name.
    EXPECT_EQ(store->get("mobilePass").text(), "");
    EXPECT_EQ(store->get("mobileUser").text(), "ana");
    // The box was ticked, so this press unticks it. That erases the stored name at once but leaves
    // the form as the player filled it.
    press("Lembrar login e senha");
    EXPECT_EQ(store->get("mobileUser").text(), "");
    EXPECT_TRUE(store->get("mobileRemember").same(false));
    EXPECT_EQ(view.user->value(), "ana");
}

TEST_F(Remembering, KeepsALoginForEachSite)
{
    // Earlier versions stored one login, without its site.
    const auto store = Store::open("LoginInfo");
    store->set("mobileUser", "ana");
    store->set("mobilePass", "antiga");
    // An empty site must not claim the old login, or the first real site would no longer find it.
    LoginInfo::loadMobileLoginMemory(""); // as after a start without readable settings
    replies["mobile_servers.php"] = "[7]";
    // Starts the shell anew for a site, as a later launch would. Take the view from the latest
    // call, as a reference from before belongs to an earlier start.
    const auto at = [&](const char* site) -> LoginView& {
        app::setParameters({{"GAME_SITE", site}});
        start();
        return *shell->mobileLogin;
    };
    const auto shown = [](const LoginView& view) { return view.user->value() + ' ' + view.password->value(); };

    // The first site that asks takes over the login that was stored without one.
    EXPECT_EQ(shown(at("http://site.test/")), "ana antiga");
    EXPECT_EQ(store->get("mobileServer").text(), "7");
    auto& other = at("http://other.test/");
    // Name and password are joined by a space, so a lone space means that both are empty.
    EXPECT_EQ(shown(other), " ");
    other.fill("bia", "lua");
    other.saveMobileLoginMemory();
    auto& first = at("http://site.test/");
    EXPECT_EQ(shown(first), "ana antiga");
    first.saveMobileLoginMemory();
    // Saving moves the password from the plain store to the key service; the next start for this
    // site still shows it.
    EXPECT_EQ(store->get("mobilePass").text(), "");
    EXPECT_EQ(shown(at("http://other.test/")), "bia lua");
    // Pressed in the view of other.test, so only that site's login is erased.
    press("Lembrar login e senha");
    EXPECT_EQ(shown(at("http://other.test/")), " ");
    // The scheme isn't part of what a login is kept under: the one saved for http is found for
    // https.
    EXPECT_EQ(shown(at("https://site.test/")), "ana antiga"); // has moved
}

TEST_F(Remembering, WaitsForALockedKeyService)
{
    replies["mobile_servers.php"] = "[7]";
    const auto password = [this] { return shell->mobileLogin->password->value(); };
    // The service must be locked before the start, as the view asks for the password then.
    const auto startLocked = [this] {
        keys->slow = true;
        start();
    };
    startLocked();
    (*stage)->setFocus(shell->mobileLogin->password.get());
    keys->slow = false;
    // This call waits its turn behind the one made by the view, so that one has its answer by now.
    // The pass below brings the answer to the view.
    EXPECT_EQ(SecretStore::get("mobilePass"), "");
    stage->pass(40);
    // text() is what the field displays and value() what was entered. No password was stored, and
    // an empty field that has the focus must stay blank.
    EXPECT_EQ(shell->mobileLogin->password->text(), "") << "no hint gets between the player's letters";

    start();
    shell->mobileLogin->fill("ana", "senha");
    shell->mobileLogin->saveMobileLoginMemory();

    startLocked();
    EXPECT_EQ(password(), "");
    // Changing the language while the password is still unknown must not store an empty one over
    // it. The password has to arrive afterwards and be there at the next start as well.
    press("PT v");
    press("EN - English");
    keys->slow = false;
    EXPECT_TRUE(waitFor([&] { return password() == "senha"; }));
    start();
    EXPECT_EQ(password(), "senha");
    EXPECT_TRUE(shows("EN v"));

    // What the player typed while the service was locked stays, and can still be forgotten.
    startLocked();
    shell->mobileLogin->fill("ana", "nova");
    keys->slow = false;
    shell->mobileLogin->saveMobileLoginMemory();
    stage->pass(40);
    // The late answer is the old "senha", which must not replace what was typed.
    EXPECT_EQ(password(), "nova");
    // Saving an empty password removes the secret, so the next start has none to show.
    shell->mobileLogin->fill("ana", "");
    shell->mobileLogin->saveMobileLoginMemory();
    start();
    EXPECT_EQ(password(), "");

    shell->mobileLogin->fill("ana", "senha");
    shell->mobileLogin->saveMobileLoginMemory();
    startLocked();
    // Forgetting is asked for while the view's lookup still waits. The secret must be gone
    // afterwards, and the answer to that lookup must not fill the field.
    press("Lembrar login e senha");
    keys->slow = false;
    EXPECT_EQ(SecretStore::get("mobilePass"), "");
    stage->pass(40);
    EXPECT_EQ(password(), "");
}

TEST_F(Remembering, KeepsALateKeyServicesPasswordToItsLogin)
{
    const auto shown = [this] {
        return shell->mobileLogin->user->value() + ' ' + shell->mobileLogin->password->value();
    };
    const auto startLocked = [this] {
        keys->slow = true;
        start();
    };
    // Brings the view to the point where the late answer has arrived. Without the extra call, the
    // pass could end before the waiting lookup does.
    const auto unlock = [this] {
        keys->slow = false;
        SecretStore::get(""); // is answered after the earlier calls
        stage->pass(40);
    };
    start();
    shell->mobileLogin->fill("ana", "senha");
    shell->mobileLogin->saveMobileLoginMemory();

    startLocked();
    shell->mobileLogin->fill("bia", "");
    press("PT v");
    press("EN - English");
    unlock();
    // The answer belongs to "ana", so it isn't put beside the name "bia".
    EXPECT_EQ(shown(), "bia ");
    start();
    // The change of language saved no login, since the view didn't know yet what it would
    // overwrite. The stored one is still whole.
    EXPECT_EQ(shown(), "ana senha");

    // Unticked, the box erases that login, so it mustn't come back.
    startLocked();
    shell->mobileLogin->fill("bia", "");
    // The first press unticks the box and erases the login of "ana". The second ticks it again and
    // stores "bia", which has no password.
    for (int times = 0; times < 2; ++times) press("Lembrar login e senha");
    unlock();
    start();
    EXPECT_EQ(shown(), "bia ");

    // Saving an empty form leaves no stored login, the starting point for the next case.
    shell->mobileLogin->fill("", "");
    shell->mobileLogin->saveMobileLoginMemory();
    startLocked();
    shell->mobileLogin->fill("caio", "");
    shell->mobileLogin->saveMobileLoginMemory();
    unlock();
    start();
    EXPECT_EQ(shown(), "caio ") << "there was no other login to keep";

    // Leaves the box unticked, so at the start below a password exists that belongs to no
    // remembered name. Ticking the box for "bia" must not take it over.
    press("Lembrar login e senha");
    SecretStore::set("mobilePass", "senha"); // stays there if the player doesn't unlock the service for its removal
    start();
    shell->mobileLogin->fill("bia", "");
    press("Lembrar login e senha");
    start();
    EXPECT_EQ(shown(), "bia ");
}

// --- Registration ---

namespace {

struct Registration : Login {
    // Opens the panel for a new account and fills its fields in their order.
    void fillIn(const std::vector<std::string>& values)
    {
        press("CRIAR CONTA");
        size_t i = 0;
        // The inputs are found by their type, in the order of the panel's children. `values` needs
        // an entry for each, as the index isn't checked.
        for (const auto& child : shell->registerPanel->children())
            if (auto* input = cast<MobileInput>(child)) input->setValue(values[i++]);
    }
    void send()
    {
        press("CRIAR!");
        stage->pass(40);
    }
    // Sends the form and returns what the panel says about the reply. The panel may also report that a new captcha
    // failed.
    std::string outcome()
    {
        press("CRIAR!");
        const auto field = shell->registerPanel->status;
        // Stops at the first turn that changes the text and copies it before more time passes,
        // since the message about the captcha could replace it. The limit of 20 turns ends the
        // wait if no reply comes.
        for (int i = 0; i < 20 && field->text() == "Criando conta..."; ++i) loop::turn();
        const std::string text = field->text();
        stage->pass(40);
        return text;
    }
};

// In the order of the inputs: login, mail, security code, password, password again and captcha.
// The spaces and capitals are there on purpose: "lua " and " lua" must match and go out as "lua",
// and "XY9" as "xy9".
const std::vector<std::string> good{"bia", "bia@x.test", "Ab1", "lua ", " lua", "XY9"};

} // namespace

TEST_F(Registration, ChecksTheForm)
{
    start();
    const auto with = [](size_t i, const char* value) {
        auto values = good;
        values[i] = value;
        return values;
    };
    // Each case spoils one value of `good`. The last shows that a letter outside ASCII isn't
    // accepted in the security code either.
    const std::pair<std::vector<std::string>, const char*> cases[] = {
        {with(4, ""), "Preencha todos os campos."},
        {with(5, ""), "Preencha todos os campos."},
        {with(4, "sol"), "As senhas nao conferem."},
        {with(2, "a-1"), "Codigo de seguranca: use letras e numeros."},
        {with(2, "ç1"), "Codigo de seguranca: use letras e numeros."},
    };
    for (const auto& [values, message] : cases) {
        fillIn(values);
        stage->pass(40); // the panel reports the missing captcha
        send();
        EXPECT_TRUE(shows(message)) << message;
        // Closed so that the next fillIn can open the panel again by its button.
        press("FECHAR");
    }
    // A form that fails its check must not reach the site.
    for (const auto& [name, fields] : asked) EXPECT_NE(name, "AccountHandler.php");
}

TEST_F(Registration, LogsInWithTheNewAccount)
{
    // The word of success is found through the markup and in capitals, and the mention of a
    // captcha doesn't turn it into a refusal.
    replies["AccountHandler.php"] = "<b>Cadastro com SUCESSO</b> (captcha ok)";
    start();
    fillIn(good);
    send();
    EXPECT_FALSE(shell->registerPanel->parent());
    // Guards the index below, which would wrap around with fewer than two requests.
    ASSERT_GE(asked.size(), 2U);
    // The last request is the login that follows by itself, so the registration is the one before.
    EXPECT_EQ(asked[asked.size() - 2].second, (TextPairs{{"Action", "Register"},
                                                         {"uName", "bia"},
                                                         {"uEmail", "bia@x.test"},
                                                         {"uScode", "Ab1"},
                                                         {"uPas", "lua"},
                                                         {"sCode", "xy9"},
                                                         {"Sid", ""}}));
    EXPECT_EQ(asked.back().first, "mobile_flashvars.php");
    EXPECT_EQ(sent("p"), "lua");
}

TEST_F(Registration, TellsRefusalsApart)
{
    // A word of success isn't enough. "sem sucesso" and "注册不成功" deny it, and in the JSON replies
    // it is merely the name of a field set to false. A mention of the captcha decides the message
    // even beside such a field.
    const std::pair<const char*, const char*> cases[] = {
        {"验证码错误", "Captcha incorreto. Tente outro."},
        {"Login em uso", "Esse login ja existe."},
        {"Internal Error", "Cadastro recusado. Confira os dados."},
        {"注册不成功", "Resposta nao confirmada. Confira o captcha."},
        {"sem sucesso: erro", "Cadastro recusado. Confira os dados."},
        {R"({"success":false})", "Resposta nao confirmada. Confira o captcha."},
        {R"({"success": false})", "Resposta nao confirmada. Confira o captcha."},
        {R"({"sucesso": false})", "Resposta nao confirmada. Confira o captcha."},
        {R"({"sucesso":false,"erro":"captcha"})", "Captcha incorreto. Tente outro."},
    };
    start();
    // Filled once, as a refusal leaves the panel open with its values.
    fillIn(good);
    for (const auto& [reply, message] : cases) {
        replies["AccountHandler.php"] = reply;
        EXPECT_EQ(outcome(), message) << reply;
    }
}

TEST_F(Registration, BelievesWhatAPageSaysOfTheAccount)
{
    start();
    fillIn(good);
    // Success counts as text of the page, even with tags inside the sentence, or as the message of
    // a plain alert() in a script.
    for (const char* said : {"<p>Pedido feito com <b>Sucesso</b></p>",
                             "<script type=\"text/javascript\">\n alert('Sucesso!');history.back()</script>",
                             "<script>alert(\"Sucesso!\")</script>"}) {
        SCOPED_TRACE(said);
        replies["AccountHandler.php"] = "<!DOCTYPE html>\n<html><body>" + std::string(said) + "</body></html>";
        press("CRIAR CONTA");
        send();
        EXPECT_EQ(asked.back().first, "mobile_flashvars.php");
    }
    // The last of these pages is still the reply, and both steps of the skip must believe it too.
    shell->skipMission->skipMissionAndRelog();
    stage->pass(3000);
    EXPECT_TRUE(shows("Missao pulada. Entre novamente no jogo."));
}

// Each request to the site gets wrong pages in place of its answer.
TEST_F(Registration, TakesNoOtherPageForAnAnswer)
{
    // Has the word of success where it says nothing about the account: in a style, a comment, the
    // name of a function and an alert under a condition. The visible cells read "Sem sucesso", a
    // denial split over two tags.
    const std::string page = "\n<!DOCTYPE html>\n<html lang=\"pt\">\n<STYLE>.btn-success {}</STYLE>\n"
                             "<!-- <p>Sucesso</p> --><script>sucesso()</script>"
                             "<script>if (done) alert('Sucesso')</script>"
                             "<a href=\"/\">Login</a><td>Sem</td>\n<td>sucesso</td>\n</html>";
    // One body answers all three actions, which judge it differently. With status 500, "9=Login
    // com sucesso" would pass for a server line or a success by its text alone, but the status
    // rules that out. Status 403 still lets the text about the captcha through.
    const struct {
        int status;
        std::string body;
        const char* login;
        const char* registration;
        const char* skip;
    } cases[] = {
        {200, page, "Resposta invalida do servidor.", "Resposta nao confirmada. Confira o captcha.",
         "Login Sem sucesso"},
        {502, page, "Nao foi possivel entrar. Tente novamente.", "Falha de conexao no cadastro.",
         "Erro de conexao com o painel."},
        {200, "", "Resposta invalida do servidor.", "Resposta nao confirmada. Confira o captcha.",
         "Sem resposta do servidor."},
        {500, "9=Login com sucesso", "Nao foi possivel entrar. Tente novamente.",
         "Resposta nao confirmada. Confira o captcha.", "9=Login com sucesso"},
        {403, "<b>captcha</b> errado", "Nao foi possivel entrar. Tente novamente.", "Captcha incorreto. Tente outro.",
         "captcha errado"},
    };
    // A good list first, so that the loop can show that a wrong page leaves server 7 in place.
    replies["mobile_servers.php"] = "[7]";
    start();
    const auto& servers = *shell->mobileLogin->servers;
    for (const auto& c : cases) {
        SCOPED_TRACE(std::to_string(c.status) + ' ' + c.body);
        // Set after start(), and from here on it holds for each request, whatever its address.
        status = c.status;
        for (const char* name : {"mobile_servers.php", "mobile_flashvars.php", "AccountHandler.php", "VerifyCode.php"})
            replies[name] = c.body;

        shell->mobileLogin->servers->loadMobileServerList(shell->settings.SERVER_LIST_URL);
        enter("ana", "senha");
        EXPECT_TRUE(shows(c.login));
        EXPECT_EQ(servers.servers.size(), 1U);
        EXPECT_EQ(servers.selected, "7");

        fillIn(good);
        EXPECT_EQ(outcome(), c.registration);
        // Clears the old message, so that the one awaited after TROCAR has to be new.
        shell->registerPanel->status->setText("");
        press("TROCAR");
        EXPECT_TRUE(waitFor([&] { return shows("Nao foi possivel carregar captcha."); }));
        press("FECHAR");

        shell->skipMission->skipMissionAndRelog();
        stage->pass(1200);
        EXPECT_TRUE(shows(std::string("Falha no login do reparo: ") + c.skip));
    }
}

TEST_F(Registration, SaysAgainWhatToDoOnceACaptchaHasCome)
{
    const auto says = [this](const char* text) { return [this, text] { return shows(text); }; };
    const auto whatToDo = says("Preencha os dados e digite o captcha.");
    start();
    press("CRIAR CONTA");
    EXPECT_TRUE(whatToDo());
    // No captcha has been set as a reply, so the first one fails and its message replaces the
    // instructions.
    ASSERT_TRUE(waitFor(says("Nao foi possivel carregar captcha.")));
    replies["VerifyCode.php"] = pictures::writePng(Pixels(4, 3)).view();
    press("TROCAR");
    EXPECT_TRUE(waitFor(whatToDo));

    press("CRIAR!");
    press("TROCAR");
    // A new captcha may bring back the instructions only in place of its own failure, not over the
    // complaint about the empty form. The wait is short because nothing should happen.
    EXPECT_FALSE(waitFor(whatToDo, 100));
    EXPECT_TRUE(shows("Preencha todos os campos."));
}

TEST_F(Registration, LeavesANewerLoginAlone)
{
    replies["AccountHandler.php"] = "sucesso";
    start();
    fillIn(good);
    press("CRIAR!");
    // Acts as a newer login that began while the registration was on its way. Its success must
    // then neither send a login nor fill in the view.
    ++shell->operatorLogin->count;
    stage->pass(40);
    EXPECT_EQ(asked.back().first, "AccountHandler.php");
    EXPECT_EQ(shell->mobileLogin->user->value(), "");
}

TEST_F(Registration, EndsAMissionSkip)
{
    // The protected server stops the new account's login at the password panel, where its state
    // can be seen.
    replies["mobile_servers.php"] = R"([{"id": 1, "protected": true}])";
    replies["AccountHandler.php"] = "sucesso";
    start();
    shell->mobileLogin->fill("ana", "senha");
    shell->skipMission->skipMissionAndRelog();
    fillIn(good);
    send();
    // Long enough for both steps of the skip. Had it gone on, "sucesso" would have answered them
    // and its message would have come up.
    stage->pass(3000);
    EXPECT_TRUE(shows("SERVIDOR PROTEGIDO"));
    EXPECT_EQ(shell->mobileLogin->user->value(), "bia");
}

// --- Skipping a mission ---

TEST_F(Login, SkipsAMission)
{
    // Naming the login is enough for the first step, without a word of success.
    replies["AccountHandler.php"] = "Login: ana";
    start();
    shell->mobileLogin->fill("ana", "senha");
    press("PULAR MISSAO");
    press("SIM");
    EXPECT_TRUE(shows("Pulando missao..."));
    stage->pass(1200);
    EXPECT_EQ(sent("Action"), "Login");
    EXPECT_EQ(sent("uPas"), "senha");
    EXPECT_TRUE(shows("Login confirmado. Pulando missao..."));
    // The first step is confirmed but the second isn't sent yet, so the new reply is the answer to
    // the second.
    replies["AccountHandler.php"] = "<p>Sucesso</p>";
    stage->pass(800);
    EXPECT_EQ(sent("Action"), "BugMisson");
    EXPECT_EQ(sent("servid"), "1"); // the server that is selected
    EXPECT_TRUE(shows("Missao pulada. Entre novamente no jogo."));
}

TEST_F(Login, SkipsForWhatTheViewSaysUntilALoginIsAccepted)
{
    replies["AccountHandler.php"] = "Sucesso";
    start();
    // Runs a whole skip and returns "password@server". The password is read after the first
    // request and the server after the second, since sent() sees just the latest.
    const auto skip = [&](const char* password, const char* server) {
        shell->mobileLogin->fill("ana", password);
        shell->mobileLogin->servers->selected = server;
        shell->skipMission->skipMissionAndRelog();
        stage->pass(1200);
        const std::string used = sent("uPas");
        stage->pass(1000);
        return used + '@' + sent("servid");
    };
    // This login fails for want of a reply, so its password must not be used by the skips below.
    enter("ana", "errada");
    EXPECT_EQ(skip("uma", "2"), "uma@2");
    EXPECT_EQ(skip("outra", "4"), "outra@4");

    replies["mobile_flashvars.php"] = accepted;
    enter("ana", "certa");
    stage->pass(200);
    // The accepted login was made with "certa" while server 4 was selected. The skip uses these
    // and not the empty password and server 5 of the view.
    EXPECT_EQ(skip("", "5"), "certa@4");
    replies["mobile_flashvars.php"] = "[]";
    // A newer login that is refused ends the use of the accepted one, so the view counts again.
    enter("bia", "errada");
    EXPECT_EQ(skip("nova", "5"), "nova@5");
}

TEST_F(Login, EndsASkipThatIsRefusedOrOvertaken)
{
    start();
    // The site's text is shown without tags, with line breaks and &nbsp; as plain spaces:
    // "<b>Login</b>\n failed&nbsp;!" becomes "Login failed !". The word "Login" beside "failed"
    // doesn't count as acceptance.
    const std::pair<const char*, const char*> refusals[] = {
        {"<b>Login</b>\n failed&nbsp;!", "Falha no login do reparo: Login failed !"},
        {"登录失败", "Falha no login do reparo: 登录失败"},
        {"Sem Sucesso", "Falha no login do reparo: Sem Sucesso"},
        {"ä¸\u008dæˆ\u0090åŠŸ", "Falha no login do reparo: ä¸\u008dæˆ\u0090åŠŸ"},
        {"", "Falha no login do reparo: Sem resposta do servidor."},
    };
    for (const auto& [reply, message] : refusals) {
        replies["AccountHandler.php"] = reply;
        shell->mobileLogin->fill("ana", "senha");
        shell->skipMission->skipMissionAndRelog();
        // Time enough for a second step, so the check of "Action" shows that none was sent after
        // the refusal.
        stage->pass(3000);
        EXPECT_TRUE(shows(message)) << reply;
        EXPECT_EQ(sent("Action"), "Login");
    }
    shell->skipMission->skipMissionAndRelog();
    const size_t before = asked.size();
    // A changed count tells the waiting skip that a newer login has begun, and it must send
    // nothing more.
    ++shell->operatorLogin->count;
    stage->pass(3000);
    EXPECT_EQ(asked.size(), before);

    // Meanwhile the button to play does nothing, but the login with a new account ends the skip.
    shell->skipMission->skipMissionAndRelog();
    press("JOGAR!");
    stage->pass(1200);
    EXPECT_EQ(asked.back().first, "AccountHandler.php");
    shell->skipMission->skipMissionAndRelog();
    // Called directly, as the registration does after its success, and unlike the button it isn't
    // held up by the skip.
    shell->operatorLogin->loadOperatorLogin();
    stage->pass(3000);
    EXPECT_EQ(asked.back().first, "mobile_flashvars.php");

    // When a login is already on its way, its game must not be ended by the skipped mission.
    replies["mobile_flashvars.php"] = accepted;
    press("JOGAR!");
    shell->skipMission->skipMissionAndRelog();
    stage->pass(3000);
    EXPECT_EQ(asked.back().first, "mobile_flashvars.php");
}

} // namespace launcher
