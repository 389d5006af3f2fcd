#pragma once

#include "game/widgets/cell/drag.h"
#include "runtime/display/Container.h"

// An invisible area over the figure of a sheet. An item that is dropped here from the bag is put on by the player or
// partner whom the sheet shows.
class RoleCellEmpty : public Shape, public IAcceptDrag, public virtual IDispose {
public:
    void init() override;

    // Tells the player when a requirement isn't met. Whether the item can be worn at all is decided by the server.
    int dragDrop(DragData& data) override;
    void dispose() override { removeFromParent(); }
};
