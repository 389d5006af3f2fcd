/*
 * Finds the name and colour of a box type through one small table.
 */
#include "game/features/loot/BoxType.h"

#include "game/core/service/LanguageManager.h"

namespace BoxType {

namespace {

struct Tier {
    std::string_view nameKey;
    uint32_t colour;
};

const Tier* tierOf(int type)
{
    static constexpr Tier tiers[]{
        {"qorv.box.qiShi", 0x8FD947}, {"qorv.box.zhenShi", 0x35C3F7}, {"qorv.box.xianShi", 0xA85AF0}};
    // The rows must follow the enum, which starts at 1: type 2 takes row 1. The range check comes
    // first to keep the index inside the table.
    return type >= QISHI && type <= XIANSHI ? &tiers[type - QISHI] : nullptr;
}

} // namespace

std::string getBoxNameByType(int type)
{
    const auto* tier = tierOf(type);
    return tier ? LanguageManager::getWord(tier->nameKey) : "";
}

uint32_t getColorByType(int type)
{
    const auto* tier = tierOf(type);
    return tier ? tier->colour : 0xFFFFFF;
}

} // namespace BoxType
