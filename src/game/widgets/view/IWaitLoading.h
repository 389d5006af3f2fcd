#pragma once

#include "game/core/common/game.h"

// The waiting panel, with a close button where the wait can be cancelled.
class IWaitLoading : public Object {
public:
    virtual void showLoading(std::string_view text, std::function<void()> cancel = {}) = 0;
    virtual void showModuleLoading(int moduleId, std::function<void()> cancel = {}) = 0;
    virtual void showLogin(std::string_view text, std::function<void()> cancel = {}) = 0;
    virtual void setProgress(double loaded, double total, std::string_view text = {}) = 0;
    virtual void hide() = 0;
};
