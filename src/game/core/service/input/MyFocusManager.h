/*
 * Listens to the stage's focus events from init() to dispose(), and switches the input method
 * accordingly.
 */
#pragma once

#include "game/core/service/input/inputs.h"
#include "runtime/display/Stage.h"

class MyFocusManager : public IFocusApi {
public:
    void init() override;
    void dispose() override;

private:
    void follow(FocusEvent& event);
    void focused(FocusEvent& event);

    Weak<Stage> stage_;
};
