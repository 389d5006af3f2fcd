/*
 * Defines the functions through which features reach the event channels. Each one returns a
 * reference to a Model of its own, so a listener on one channel doesn't hear an event that is
 * emitted on another, even if both use the same event name.
 */
#include "game/core/bus/bus.h"

#include "game/core/common/PerGame.h"

namespace bus {

// Each function holds its channel, made at its first use in a game.
#define CHANNEL(name)                                                                                                  \
    Model& name()                                                                                                      \
    {                                                                                                                  \
        static PerGame<Model> channel;                                                                                 \
        return channel();                                                                                              \
    }

// A new channel needs a line here and a declaration in bus.h. Without the line its callers compile
// but don't link; without the declaration they don't compile.
CHANNEL(module)
CHANNEL(common)
CHANNEL(cell)
CHANNEL(navigation)
CHANNEL(scene)
CHANNEL(task)
CHANNEL(friends)
CHANNEL(mail)
CHANNEL(club)
CHANNEL(chat)
CHANNEL(enthral)
CHANNEL(partner)
CHANNEL(battle)
CHANNEL(role)
CHANNEL(tower)
CHANNEL(ride)
CHANNEL(soul)
CHANNEL(mall)
CHANNEL(battleField)
CHANNEL(fumozhen)
CHANNEL(arena)
CHANNEL(equip)
CHANNEL(jumpPoint)
CHANNEL(matrix)
CHANNEL(setting)
CHANNEL(operate)
CHANNEL(mysticShop)
CHANNEL(cultivation)
CHANNEL(plot)
CHANNEL(sign)
CHANNEL(title)
CHANNEL(garden)
CHANNEL(theEight)
CHANNEL(firstCharge)
CHANNEL(accCharge)
CHANNEL(accConsume)
CHANNEL(season)
CHANNEL(marry)
CHANNEL(clubBattle)
CHANNEL(flower)
CHANNEL(createRole)
CHANNEL(saintBeast)

#undef CHANNEL

} // namespace bus
