#pragma once

#include "game/core/common/tables.h"

// The choices that the profile offers. Tables are keyed by id; of two rows with one id the later one counts.

struct PersonalStarTemplateInfo {
    int starId = 0;
    std::string starName;
};

namespace PersonalStarTemplateList {

void parseData(ByteReader& in);
const Table<int, PersonalStarTemplateInfo>& list();
const PersonalStarTemplateInfo* getStarTemplateInfo(int id);

} // namespace PersonalStarTemplateList

struct PersonalProvinceTemplateInfo {
    int provinceId = 0;
    std::string provinceName;
};

namespace PersonalProvinceTemplateList {

void parseData(ByteReader& in);
const Table<int, PersonalProvinceTemplateInfo>& list();
const PersonalProvinceTemplateInfo* getProvinceTemplateInfo(int id);

} // namespace PersonalProvinceTemplateList

struct PersonalCityTemplateInfo {
    int cityId = 0;
    std::string cityName;
    int provinceId = 0;
};

namespace PersonalCityTemplateList {

void parseData(ByteReader& in);
const Table<int, PersonalCityTemplateInfo>& list();
const PersonalCityTemplateInfo* getCityTemplateInfo(int id);
// Returns the cities of that province by ascending id.
std::vector<const PersonalCityTemplateInfo*> getCityTemplateList(int provinceId);

} // namespace PersonalCityTemplateList
