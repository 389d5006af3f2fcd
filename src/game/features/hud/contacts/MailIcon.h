#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace rt {
class TextField;
}
class BaseLoadEffect;

// An icon that tells of unread mail. A module puts it on the screen when bus::common() emits "showMailEffect".
class MailIcon : public Container, public virtual IDispose {
public:
    MailIcon();
    ~MailIcon() override;
    void init() override;

    // Shows the number of unread mails. Does nothing when `count` is 0 or less.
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
