/*
 * Adds the two drag manager types to a registrar, each under a fixed name.
 */
#include "game/widgets/cell/register.h"

#include "game/core/common/Registrar.h"
#include "game/widgets/cell/DragManager.h"

void registerCell(Registrar& add)
{
    add.type<DragManager>("qorv.drag.DragManager");
    add.type<ClickDragManager>("qorv.drag.ClickDragManager");
}
