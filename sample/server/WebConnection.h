#pragma once

#include "runtime/base/text.h"
#include "server/Connection.h"
#include "server/World.h"

// One web request. It is answered with one of the operator's pages that the launcher asks for, or with a file of the
// resource site.
class WebConnection : public Connection {
public:
    WebConnection(int socket, rt::Ref<World> world) : Connection(socket), world_(std::move(world)) {}

private:
    void received() override;
    std::string header(std::string_view name) const;
    std::string field(std::string_view name) const;
    void answer(std::string_view path);

    std::string serverList() const;
    std::string signIn() const;
    // Sends a picture of four digits, which the visitor has to type in to register.
    void sendCaptcha();
    std::string account() const;
    std::string registration() const;

    void reply(std::string_view content, int status = 200, std::string_view headers = {});

    rt::Ref<World> world_;
    std::string head_;
    rt::TextPairs form_;
};
