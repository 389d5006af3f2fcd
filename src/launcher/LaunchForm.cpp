/*
 * Asks for the values a game is started with and passes them on as a Launch. A field begins with
 * what LoginInfo remembers under its key. submit(), reached by the button or Enter, copies the
 * fields over the given Launch, stores it and calls `start_`.
 */
#include "launcher/LaunchForm.h"

#include "launcher/login/LoginInfo.h"
#include "runtime/input/events.h"

namespace launcher {

LaunchForm::LaunchForm(Launch launch, std::string host, std::function<void(const Launch&)> start)
    : launch_(std::move(launch)), host_(std::move(host)), start_(std::move(start))
{
}

void LaunchForm::init()
{
    drawBox(graphics(), {0, 0, 999, 580}, look::night, 1);
    name_ = getInput(150, "", "name");
    server_ = getInput(190, "", "ip", host_);
    port_ = getInput(230, "", "port", "8010");
    platform_ = getInput(270, "平台（可选）", "platform");
    site_ = getInput(310, "服务器区号（可选）", "site");

    auto button = createSmallButton("开始登录", 200, 40, 16);
    button->move(400, 360);
    onClick(*button, [this] { submit(); });
    add(button);
}

Ref<TextField> LaunchForm::getInput(double y, std::string_view caption, std::string_view key, std::string_view fallback)
{
    const std::string last = LoginInfo::getLoginCacheInfo(key);
    auto field = create<TextField>();
    field->setInput(true);
    field->setDefaultFormat({.size = 14, .color = look::white});
    field->setBorder(true);
    field->setBorderColor(look::gold);
    field->move(400, y);
    field->setWidth(200);
    field->setHeight(24);
    // The remembered value wins over the fallback, so `host_` and port 8010 show only while
    // nothing is stored for their keys.
    field->setText(last.empty() ? fallback : last);
    field->on(ev::keyDown, [this](KeyEvent& event) {
        if (event.code == key::enter) submit();
    });
    add(field);
    add(mobileLabel(caption, {612, y + 1, 240, 24}, {}));
    return field;
}

void LaunchForm::submit()
{
    if (!parent()) return; // already sent
    launch_.name = name_->text();
    launch_.server = server_->text();
    launch_.port = port_->text();
    // An optional field left empty keeps the value that the Launch came with.
    if (!platform_->text().empty()) launch_.platform = platform_->text();
    if (!site_->text().empty()) launch_.site = site_->text();
    // Comes before the start, so a further press meets the parent check above and doesn't start a
    // second game.
    removeFromParent();
    LoginInfo::setLoginCacheInfo(launch_);
    start_(launch_);
}

} // namespace launcher
