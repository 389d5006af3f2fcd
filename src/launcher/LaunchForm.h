#pragma once

#include "launcher/Launch.h"
#include "launcher/widgets.h"

namespace launcher {

// Asks for the launch values by hand when the launch parameters lack some of them. Enter in any field sends the form.
class LaunchForm : public Container {
public:
    // Suggests `host` as the server. `start` gets `launch` with the player's entries in it.
    LaunchForm(Launch launch, std::string host, std::function<void(const Launch&)> start);
    void init() override;

private:
    Ref<TextField> getInput(double y, std::string_view caption, std::string_view key, std::string_view fallback = {});
    void submit();

    Launch launch_;
    std::string host_;
    std::function<void(const Launch&)> start_;
    Ref<TextField> name_;
    Ref<TextField> server_;
    Ref<TextField> port_;
    Ref<TextField> platform_;
    Ref<TextField> site_;
};

} // namespace launcher
