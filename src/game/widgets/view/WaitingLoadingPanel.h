#pragma once

#include "game/widgets/skin/Button.h"
#include "game/widgets/view/IWaitLoading.h"

// The box with the logo that tells what is loading. A request that comes before the box's own art has loaded is kept,
// and shows after that.
class WaitingLoadingPanel : public IWaitLoading {
public:
    void init() override { setup(); }

    void showLoading(std::string_view text, Fn cancel = {}) override;
    // The label names the module only from the next setProgress() on.
    void showModuleLoading(int moduleId, Fn cancel = {}) override;
    void showLogin(std::string_view text, Fn cancel = {}) override { showLoading(text, std::move(cancel)); }
    void setProgress(double loaded, double total, std::string_view text = {}) override;
    void hide() override;

private:
    struct Request {
        std::string description;
        bool writesLabel = false;
        Fn cancel;
    };

    void setup();
    void artArrived();
    void centre();
    void show(Request request);
    void cancelled();

    Ref<skin::Container> box_;
    Ref<skin::Label> label_;
    Ref<skin::Button> closeBtn_;
    Request request_;
    bool pending_ = false;
};
