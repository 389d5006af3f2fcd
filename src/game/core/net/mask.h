#pragma once

#include "game/core/app/CommonConfig.h"

#include <cstdint>
#include <span>

// Masks the bytes of a packet, or unmasks them if they are masked. Does nothing when the configuration sets no mask.
inline void mask(std::span<uint8_t> bytes)
{
    const int key = config().protocolSeer;
    if (key < 0) return;
    for (auto& byte : bytes) byte ^= static_cast<uint8_t>(key);
}
