#pragma once

#include "game/widgets/skin/Component.h"
#include "game/widgets/skin/StageDrag.h"

namespace skin {

// An unseen strip across the top of a window: a press raises the window and drags it within the game.
class DragBar : public Component {
public:
    DragBar();
    void dispose() override;

protected:
    void configChildren() override;

private:
    void grab();
    // Moves the window back if its top, or nearly all of it, is out of sight.
    void correct();

    const Ref<StageDrag> drag_ = create<StageDrag>(nullptr, [this] { correct(); });
};

} // namespace skin
