#include "game/features/arena/JJClist.h"

#include "game/core/common/PerGame.h"

JJClist& JJClist::inst()
{
    static PerGame<JJClist> only;
    return only();
}
