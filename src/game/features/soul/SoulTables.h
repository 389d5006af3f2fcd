#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"
#include "runtime/base/text.h"

// In all three tables a later row replaces.

class SoulTemplateInfo : public Object, public LayerInfo {
public:
    void parseData(ByteReader& row);

    // That of its quality; orange for the kinds 3 and 4.
    uint32_t color() const;
    // Six digits, without "#".
    std::string_view colorStr() const;
    // What the attribute at that index of attrTypes gives at a level.
    int valueAt(size_t index, int level) const;

    std::string iconPath() const override { return picPath(); }
    int getTotalFrames(std::string_view) const override { return 0; }

    std::string name;
    int funcType = 0;
    int openLevel = 0;
    int quality = 0;
    // Side by side and as written: PropertyType, value at level 1, gain for each further level.
    Texts attrTypes;
    Texts baseAttrs;
    Texts growAttrs;
    std::string description;
    int baseExp = 0; // what it is worth before it is fed
    int maxLevel = 0;
    int price = 0;
    int exchangeCost = 0;
    std::string description2;

private:
    int shownQuality() const;
};

namespace SoulTemplateList {

inline constexpr int fragmentId = 825001;
inline constexpr int hunYuanId = 826002;

void setup(ByteReader& in);
const Table<int, Ref<SoulTemplateInfo>>& dict();
SoulTemplateInfo* getSoulProp(int templateId);
inline SoulTemplateInfo* getSoulFragmentProp()
{
    return getSoulProp(fragmentId);
}
inline SoulTemplateInfo* getSoulHunYuanProp()
{
    return getSoulProp(hunYuanId);
}

} // namespace SoulTemplateList

struct SoulExpTemplateInfo {
    int qualityID = 0;
    int level = 0;
    int totalExp = 0;
    int exp = 0; // of this level alone
};

namespace SoulExpTemplateList {

void setup(ByteReader& in);
// By quality and level.
const Table<std::pair<int, int>, SoulExpTemplateInfo>& dict();
const SoulExpTemplateInfo* getSoulExpProp(int qualityID, int level);
// By ascending level.
std::vector<const SoulExpTemplateInfo*> getSoulExpProps(int qualityID);

} // namespace SoulExpTemplateList

// At whom souls are caught.
struct SoulImmortalTemplateInfo {
    int templateID = 0;
    std::string name;
    int costType = 0;
    int costVal = 0;
};

namespace SoulImmortalTemplateList {

void setup(ByteReader& in);
const Table<int, SoulImmortalTemplateInfo>& dict();
const SoulImmortalTemplateInfo* getSoulImmortalProp(int templateID);

} // namespace SoulImmortalTemplateList
