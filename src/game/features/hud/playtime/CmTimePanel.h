#pragma once

#include "game/core/clock/ITick.h"
#include "game/widgets/ui/MSprite.h"

namespace rt {
class TextField;
}

// Shows the player's time online, updated every second, beside a button that opens the registration. Whoever creates
// the panel must place it.
class CmTimePanel : public ui::MSprite, public ITick {
public:
    CmTimePanel();
    ~CmTimePanel() override;

    void update(int times, double dt) override;
    void dispose() override;

protected:
    void configUI() override;

private:
    void refresh();

    Ref<TextField> text_;
    int64_t refreshed_ = 0;
};
