#include "game/features/marriage/MarryInfo.h"

#include "game/features/player/SelfPlayerInfo.h"

int MarryWeddingParadeSceneInfo::identity() const
{
    using namespace MarryIdentityType;
    const int64_t self = selfPlayer().userId;
    if (self == groomId) return IDENTITY_GROOM;
    return self == brideId ? IDENTITY_BRIDE : IDENTITY_GUEST;
}
