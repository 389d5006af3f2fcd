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
    // Brings a window back of which the stage shows next to nothing.
    void correct();

    const Ref<StageDrag> drag_ = create<StageDrag>(nullptr, [this] { correct(); });
};

} // namespace skin
