#pragma once

#include "game/core/bus/DataEvent.h"

namespace MarryIdentityType {

enum : int { IDENTITY_GROOM = 1, IDENTITY_BRIDE = 2, IDENTITY_GUEST = 3 };

} // namespace MarryIdentityType

namespace MarryStageType {

enum : int { PARADE_STAGE_UNSTART = 1, PARADE_STAGE_STARTED = 2 };

} // namespace MarryStageType

class MarryWeddingParadeSceneInfo : public Model {
public:
    int64_t groomId = 0;
    int64_t brideId = 0;
    int stage = 0;
    bool isGroomReady = false;
    bool isBrideReady = false;

    // What the player is in it: a MarryIdentityType.
    int identity() const;
};

class MarryInfo : public Model {
public:
    Ref<MarryWeddingParadeSceneInfo> marryWeedingParadeSceneInfo; // none while there is no parade
};
