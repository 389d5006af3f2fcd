/*
 * Fills the fight attributes from ten successive integers, so the order of the reads is the layout
 * of the message.
 */
#include "game/features/player/cultivation/CultivationInfo.h"

#include "game/core/net/PackageIn.h"

void CultivationFightInfo::setData(PackageIn& in)
{
    fight = in.readInt();
    life = in.readInt();
    physicDefense = in.readInt();
    magicDefense = in.readInt();
    magicAttack = in.readInt();
    physicAttack = in.readInt();
    cri = in.readInt();
    reCri = in.readInt();
    blook = in.readInt();
    reBlook = in.readInt();
}
