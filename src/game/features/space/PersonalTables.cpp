/*
 * Holds the star signs, provinces and cities from which a player picks for the profile. The three
 * tables work alike: parseData fills one from its file, list() gives the whole table and a getter
 * finds one row by id. Cities also carry the id of their province, which is how the choice of a
 * province narrows the list of cities.
 */
#include "game/features/space/PersonalTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"

namespace {

PerGame<Table<int, PersonalStarTemplateInfo>> stars;
PerGame<Table<int, PersonalProvinceTemplateInfo>> provinces;
PerGame<Table<int, PersonalCityTemplateInfo>> cities;

} // namespace

// --- Star signs ---

void PersonalStarTemplateList::parseData(ByteReader& in)
{
    // The id is read first and then the name, in the order of the columns.
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        PersonalStarTemplateInfo star;
        star.starId = row.i32();
        star.starName = row.text();
        stars->add(star.starId, star);
    });
}

const Table<int, PersonalStarTemplateInfo>& PersonalStarTemplateList::list()
{
    return stars();
}

const PersonalStarTemplateInfo* PersonalStarTemplateList::getStarTemplateInfo(int id)
{
    return stars->find(id);
}

// --- Provinces ---

void PersonalProvinceTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        PersonalProvinceTemplateInfo province;
        province.provinceId = row.i32();
        province.provinceName = row.text();
        // The key is the number that cities store in their own `provinceId`.
        provinces->add(province.provinceId, province);
    });
}

const Table<int, PersonalProvinceTemplateInfo>& PersonalProvinceTemplateList::list()
{
    return provinces();
}

const PersonalProvinceTemplateInfo* PersonalProvinceTemplateList::getProvinceTemplateInfo(int id)
{
    return provinces->find(id);
}

// --- Cities ---

void PersonalCityTemplateList::parseData(ByteReader& in)
{
    readTable(in, AlertTitle::common, [](ByteReader& row) {
        PersonalCityTemplateInfo city;
        city.cityId = row.i32();
        city.cityName = row.text();
        // Not checked against the provinces, so the two tables do not depend on the order in which
        // they are loaded.
        city.provinceId = row.i32();
        cities->add(city.cityId, city);
    });
}

const Table<int, PersonalCityTemplateInfo>& PersonalCityTemplateList::list()
{
    return cities();
}

const PersonalCityTemplateInfo* PersonalCityTemplateList::getCityTemplateInfo(int id)
{
    return cities->find(id);
}

std::vector<const PersonalCityTemplateInfo*> PersonalCityTemplateList::getCityTemplateList(int provinceId)
{
    // Cities are keyed by their own id, so finding those of a province means filtering by this
    // field.
    return rowsWhere(cities(), [&](const auto& city) { return city.provinceId == provinceId; });
}
