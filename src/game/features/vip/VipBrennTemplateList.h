#pragma once

#include "game/features/loot/DropTemplateList.h"

#include <array>
#include <optional>

// The award for a level of the operator's VIP.
struct VipBrennTemplateInfo {
    int level = 0;
    const DropTemplateInfo* droplnfo = nullptr; // none for an unknown drop
    // The certain entries first, as many as fit.
    std::array<std::optional<DropItemInfo>, 8> dropList;
};

// By level; a later row replaces. It is read after the drops.
namespace VipBrennTemplateList {

void setup(ByteReader& in);
const VipBrennTemplateInfo* getAwardInfo(int level);

} // namespace VipBrennTemplateList
