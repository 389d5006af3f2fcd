/*
 * Holds the pressed keys between init() and dispose(): the private listeners change the list, and
 * the public queries read it.
 */
#pragma once

#include "game/core/service/input/inputs.h"
#include "runtime/display/Stage.h"

class KeyboardManager : public IKeyboardApi {
public:
    void init() override;
    void dispose() override;

    bool hasKeyDown(const std::vector<int>& keys) const override;
    bool keyIsDown(int keyCode) const override;
    Dispatcher* getKeyListener() const override { return stage_.get(); }

private:
    void keyDown(KeyEvent& event);
    void keyUp(KeyEvent& event);
    void clear() { downKeys_.clear(); }

    /* Weak, so the manager doesn't keep the stage alive. */
    Weak<Stage> stage_;
    std::vector<int> downKeys_;
};
