/*
 * Hands out the shared menu object, which PerGame keeps behind a function-local static.
 */
#include "game/features/tips/ItemUseTip.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/later.h"

ItemUseTip& ItemUseTip::getInstance()
{
    static PerGame<ItemUseTip> menu;
    return menu();
}

void ItemUseTip::show(IDragable&, Point)
{
    later("ItemUseTip::show");
}
