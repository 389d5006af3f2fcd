#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"
#include "runtime/base/text.h"

// In all these tables the later of two rows with one key counts.

class SoulTemplateInfo : public Object, public LayerInfo {
public:
    void parseData(ByteReader& row);

    // Returns the colour of the soul's quality, or orange when `funcType` is 3 or 4.
    uint32_t color() const;
    // Returns six hexadecimal digits without "#".
    std::string_view colorStr() const;
    // Returns what the attribute `attrTypes[index]` gives at that level.
    int valueAt(size_t index, int level) const;

    std::string iconPath() const override { return picPath(); }
    int getTotalFrames(std::string_view) const override { return 0; }

    std::string name;
    int funcType = 0;
    int openLevel = 0;
    int quality = 0;
    // For each attribute: its PropertyType, its value at level 1 and its gain for each further level, all as the table
    // writes them.
    Texts attrTypes;
    Texts baseAttrs;
    Texts growAttrs;
    std::string description;
    int baseExp = 0; // what the soul is worth before it is fed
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
    int exp = 0; // for this level alone
};

namespace SoulExpTemplateList {

void setup(ByteReader& in);
// Returns the rows by quality and level.
const Table<std::pair<int, int>, SoulExpTemplateInfo>& dict();
const SoulExpTemplateInfo* getSoulExpProp(int qualityID, int level);
// Returns the rows by ascending level.
std::vector<const SoulExpTemplateInfo*> getSoulExpProps(int qualityID);

} // namespace SoulExpTemplateList

// An immortal with whom souls are caught.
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
