#pragma once

#include "game/widgets/cell/drag.h"
#include "runtime/display/Container.h"

// Unseen, over the figure of a sheet: what is dropped here from the bag is put on by the one whom the sheet shows.
class RoleCellEmpty : public Shape, public IAcceptDrag, public virtual IDispose {
public:
    void init() override;

    // A need that isn't met has its notice. Whether the thing can be worn at all is the server's to say.
    int dragDrop(DragData& data) override;
    void dispose() override { removeFromParent(); }
};
