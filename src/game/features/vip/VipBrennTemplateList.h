#pragma once

#include "game/features/loot/DropTemplateList.h"

#include <array>
#include <optional>

// The award for a level of the operator's VIP.
struct VipBrennTemplateInfo {
    int level = 0;
    const DropTemplateInfo* droplnfo = nullptr; // none for an unknown drop
    // Items of the drop, as many as fit. The certain ones come first.
    std::array<std::optional<DropItemInfo>, 8> dropList;
};

// Awards are found by level. Of two rows for one level the later one counts. The table of drops must be read first.
namespace VipBrennTemplateList {

void setup(ByteReader& in);
const VipBrennTemplateInfo* getAwardInfo(int level);

} // namespace VipBrennTemplateList
