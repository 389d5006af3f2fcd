#pragma once

#include "game/core/common/characters.h"
#include "game/core/common/contracts.h"

// A look that is worn over cloth or weapon.
class FashionTemplateInfo : public LayerInfo {
public:
    // A number that is no sex or no career allows all.
    int needSex = 0;
    int needCareer = 0;

    bool isMatchCareer(int career) const
    {
        return needCareer < 1 || needCareer > CareerType::INIT_CAREER || needCareer == career;
    }
    bool isMatchSex(int sex) const
    {
        return (needSex != CareerType::MALE && needSex != CareerType::FEMALE) || needSex == sex;
    }
};

namespace FashionTemplateList {

// First match.
const FashionTemplateInfo* getInfoById(int id);

} // namespace FashionTemplateList
