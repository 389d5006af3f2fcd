#pragma once

#include "launcher/Launch.h"
#include "launcher/widgets.h"

namespace launcher {

// Starts a game by hand, for launches that lack some of what is needed. Enter in a field sends it.
class LaunchForm : public Container {
public:
    // What the form doesn't ask for stays as it is in `launch`.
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
