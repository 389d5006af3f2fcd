/*
 * Answers one web request per connection: bytes gather until the head and the body it announces
 * are there, then one reply is queued and the line closes after it. Four paths have built-in
 * answers; the others are looked up as files below the site folder. A sign-in hands out the time
 * and sign by which the game connection later finds the same player. Registering takes two
 * requests, the captcha first, because its cookie leads to the digits that the form must repeat.
 */
#include "server/WebConnection.h"

#include "runtime/base/Json.h"
#include "runtime/base/numbers.h"
#include "runtime/display/Bitmap.h"
#include "runtime/net/address.h"
#include "runtime/package/pictures.h"
#include "runtime/storage/files.h"
#include "runtime/text/TextField.h"

#include <random>

using namespace rt;

void WebConnection::received()
{
    const size_t end = in.find("\r\n\r\n");
    if (end == std::string::npos) return;
    // The head keeps the line break of its last header. With the blank line found at 100, the body
    // starts at 104, and a length of 20 needs 124 bytes. Until then `in` stays as it is and the
    // next bytes start the parsing again.
    head_ = in.substr(0, end + 2);
    const auto length = static_cast<size_t>(toInt(header("content-length")));
    if (in.size() < end + 4 + length) return;
    form_ = readForm(in.substr(end + 4, length));

    // The first line of a request reads "GET /path?query HTTP/1.1".
    const std::string target = textAt(split(head_, " "), 1);
    answer(std::string_view(target).substr(0, target.find('?')));
    close();
}

std::string WebConnection::header(std::string_view name) const
{
    // Only the name in the request is lowered, so callers must pass theirs in lower case.
    for (const auto& line : split(head_, "\r\n"))
        if (const size_t colon = line.find(": "); lower(line.substr(0, colon)) == name) return line.substr(colon + 2);
    return {};
}

std::string WebConnection::field(std::string_view name) const
{
    for (const auto& [key, value] : form_)
        if (key == name) return value;
    return {};
}

void WebConnection::answer(std::string_view path)
{
    if (path == "/mobile_servers.php") return reply(serverList());
    if (path == "/mobile_flashvars.php") return reply(signIn());
    if (path == "/configuration/VerifyCode.php") return sendCaptcha();
    if (path == "/AjaxRequest/AccountHandler.php") return reply(account());

    // Normalizing folds inner steps, so "/a/../b.png" becomes "b.png", while a path that climbs
    // above the folder keeps ".." at its front and is refused. The bare "/" becomes empty and gets
    // 404 too.
    const auto file = std::filesystem::path(path).relative_path().lexically_normal();
    if (file.empty() || *file.begin() == "..") return reply("", 404);
    try {
        reply(readFile(world_->site / file).view());
    } catch (const Error&) {
        // Remembers only files that couldn't be read; the paths refused above aren't noted.
        world_->lackedFiles.insert(file);
        reply("", 404);
    }
}

// Each line in `headers` must bring its own line break, since the blank line that ends the head
// follows directly.
void WebConnection::reply(std::string_view content, int status, std::string_view headers)
{
    send("HTTP/1.1 " + std::to_string(status) + " -\r\nConnection: close\r\nContent-Length: "
         + std::to_string(content.size()) + "\r\n" + std::string(headers) + "\r\n");
    send(content);
}

// --- The operator's pages ---

std::string WebConnection::serverList() const
{
    return json::write(list({record({{"id", "1"}, {"name", "S1 Vila das Lanternas"}}),
                             record({{"id", "2"}, {"name", "S2 Ponte de Jade"}})}));
}

std::string WebConnection::signIn() const
{
    const auto* player = world_->signIn(field("u"), field("p"));
    if (!player) return json::write(record({{"ok", false}, {"error", "Login ou senha incorretos."}}));
    // The address reuses the host that the browser asked for, so it also fits a port picked by the
    // system.
    return json::write(record({{"ok", true},
                               {"recharge_url", "http://" + header("host") + "/festa.html"},
                               {"flashvars", record({{"username", player->name},
                                                     {"serverIP", "127.0.0.1"},
                                                     {"port", world_->gamePort},
                                                     {"site", "S" + field("server")},
                                                     {"platform", "sample"},
                                                     {"version", 1},
                                                     {"time", player->time},
                                                     {"sign", player->sign},
                                                     {"cm", "1"}})}}));
}

void WebConnection::sendCaptcha()
{
    std::random_device random;
    std::string digits;
    for (int i = 0; i < 4; ++i) digits += static_cast<char>('0' + random() % 10);
    const std::string visit = secret();
    // The digits stay on the server under a random key; the browser gets that key as a cookie and
    // the digits only as a picture.
    world_->captchas[visit] = digits;

    const auto text = create<TextField>();
    text->setAutoSize(TextField::AutoSize::left);
    text->setDefaultFormat({.size = 30, .color = 0x6B2F14, .bold = true, .letterSpacing = 8});
    text->setText(digits);
    const auto picture = Bitmap::make(128, 44, {.fill = 0xFFF4E6C4, .opaque = true});
    picture->draw(*text, {.matrix = Matrix::placing(10, 2, 1, 1, 2), .smooth = true});
    reply(pictures::writePng(*picture->shown()).view(), 200, "Set-Cookie: visit=" + visit + "; Path=/\r\n");
}

std::string WebConnection::account() const
{
    const std::string action = field("Action");
    if (action == "Register") return registration();
    if (action == "Login") return world_->signIn(field("uName"), field("uPas")) ? "Login confirmado" : "Senha errada";
    if (action == "BugMisson") return "Sucesso"; // nobody has a mission here
    return "Erro";
}

std::string WebConnection::registration() const
{
    // Extracting removes the entry, so each captcha serves for one try, and a wrong answer or a
    // taken login needs a new picture. An unknown visit yields an empty node, which must be tested
    // before its value is read.
    const auto captcha = world_->captchas.extract(textAt(split(header("cookie"), "visit="), 1));
    if (captcha.empty() || captcha.mapped() != field("sCode")) return "Captcha incorreto";
    if (world_->isTaken(field("uName"))) return "Esse login ja existe";
    // The same call serves ordinary logins, so the name has to be checked as free before it.
    world_->signIn(field("uName"), field("uPas"));
    return "Conta criada com sucesso";
}
