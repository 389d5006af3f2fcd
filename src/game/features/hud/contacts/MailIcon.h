#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace rt {
class TextField;
}
class BaseLoadEffect;

// Tells of unread mail. The module that hears "showMailEffect" puts it on the screen.
class MailIcon : public Container, public virtual IDispose {
public:
    MailIcon();
    ~MailIcon() override;
    void init() override;

    // Nothing for 0 or less.
    void show(int count);
    void hide();
    void updateCount(int count);
    void dispose() override;

    bool mailOpen = false; // set by the mail module while its panel is open

private:
    void clicked();

    Ref<BaseLoadEffect> effect_;
    Ref<TextField> count_;
};
