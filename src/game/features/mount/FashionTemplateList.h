#pragma once

#include "game/core/common/characters.h"
#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"
#include "game/features/item/attributes.h"

// A look that is worn over cloth or weapon. picPath() names the figure's model.
struct FashionTemplateInfo : Object, LayerInfo {
    std::string fashionName;
    std::string description;
    int categroy = 0;
    int quality = 0;
    int needLev = 0;
    // A number that stands for no sex, or for no career, fits everybody.
    int needSex = 0;
    int needCareer = 0;
    std::string attributeStr;
    RandomProps randomPros;
    int validTime = 0;
    int addWardrobeExpNum = 0;
    int wardrobePos = 0;
    int showType = 0;
    Date showTime; // invalid when the look has no date

    bool isMatchCareer(int career) const
    {
        return needCareer < 1 || needCareer > CareerType::INIT_CAREER || needCareer == career;
    }
    bool isMatchSex(int sex) const
    {
        return (needSex != CareerType::MALE && needSex != CareerType::FEMALE) || needSex == sex;
    }
};

// Of two rows with one id the first one counts.
namespace FashionTemplateList {

void setData(ByteReader& in);
const std::vector<Ref<FashionTemplateInfo>>& list();
const FashionTemplateInfo* getInfoById(int id);
// These return the looks that a card grants, or an empty list when the item is no such card. getInfosByCardID() has
// nullptr in place of an unknown look.
std::vector<int> getFashionIDsByCardID(int cardID);
std::vector<const FashionTemplateInfo*> getInfosByCardID(int cardID);

} // namespace FashionTemplateList

struct WardrobeUpgradeInfo {
    int level = 0;
    int exp = 0;
    RandomProps props;
};

// Of two rows for one level the later one counts.
namespace WardrobeUpgradeList {

inline constexpr int MATERIAL_ID = 322005;

void parseData(ByteReader& in);
const Table<int, WardrobeUpgradeInfo>& list();
const WardrobeUpgradeInfo* getTemplate(int level);

} // namespace WardrobeUpgradeList
