#pragma once

#include "game/core/common/game.h"

// The keys that are held now.
class IKeyboardApi : public Object, public virtual IDispose {
public:
    virtual bool hasKeyDown(const std::vector<int>& keys) const = 0;
    virtual bool keyIsDown(int keyCode) const = 0;
    // Returns the dispatcher at which all key events arrive. A listener of priority 1 runs before the held keys are
    // brought up to date.
    virtual Dispatcher* getKeyListener() const = 0;
};

// Switches the input method on in text fields, and off elsewhere.
class IFocusApi : public Object, public virtual IDispose {};
