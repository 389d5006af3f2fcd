/*
 * Turns attribute lists from tables into values by index, and those values into grades, colours
 * and labelled text. Attributes are named in two separate ways: an index finds its text through
 * its position in `labelled`, a field key through its position in gemPropertyes. Values sit in a
 * map ordered by index, so lists made from it ascend unless old places are to be kept.
 */
#include "game/features/item/attributes.h"

#include "game/core/common/types/CategoryType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

// In the order of their language texts.
constexpr std::array labelled{1, 2, 3, 4, 5, 6, 7, 8, 9, 11, 12, 13, 16};

// The text number is the position in `labelled`, not the index itself: 9 gives 8, 11 gives 9 and
// 16 gives 12. A new index in the middle would shift the texts of those after it.
std::string labelOf(std::string_view keyStem, int index)
{
    const auto* found = std::ranges::find(labelled, index);
    if (found == labelled.end()) return {};
    return LanguageManager::getWord(std::string(keyStem) + std::to_string(found - labelled.begin()));
}

// The bounds are those of white, green, blue and purple. Not-a-number is beyond them all.
int grade(double ratio, const std::array<double, 4>& bounds)
{
    int quality = CategoryType::QUALITY_white;
    for (const double bound : bounds) {
        if (ratio <= bound) break;
        // Counts up from white, so the quality constants must be consecutive. A ratio equal to a
        // bound stays in the lower grade.
        ++quality;
    }
    return quality;
}

// Drops each character found in the set, wherever it stands; the set isn't matched as a word.
std::string without(std::string_view text, std::string_view characters)
{
    std::string rest(text);
    std::erase_if(rest, [&](char c) { return holds(characters, c); });
    return rest;
}

// The base attributes have two sets of ten names; those of gems have one, and critical damage has none.
std::string propertyName(std::string_view key, size_t firstText)
{
    const auto all = ItemTemplateInfo::gemPropertyes;
    const auto found = std::ranges::find(all, key, &NamedAttribute<GemAttributes>::key);
    if (found == all.end() || found->field == &GemAttributes::crivalue) return {};
    // The position serves as text number only because the base attributes come first in
    // gemPropertyes, in the order of `properties`. Later ones are looked up by key, so both sets
    // give them the same name.
    const auto index = static_cast<size_t>(found - all.begin());
    return LanguageManager::getWord(index < ItemTemplateInfo::properties.size()
                                        ? "qorv.core.data.item.ItemTemplateInfo.lan" + std::to_string(firstText + index)
                                        : "qorv.common.property." + std::string(key));
}

} // namespace

// --- NormalAttributeInfo ---

NormalAttributeInfo::NormalAttributeInfo(std::string_view entry)
{
    if (entry.empty()) return;
    const Texts fields = split(entry, ",");
    type = intAt(fields, 0);
    attriValue = intAt(fields, 1);
    sign = without(textAt(fields, 2), "'\"");
    // The name is looked up by the type itself, unlike the labels of RandomProps, which go by
    // position.
    typeName = LanguageManager::getWord("tarne.baseAttribute.lan" + std::to_string(type));
    discription = typeName + "：" + sign + std::to_string(attriValue);
}

AttributeList NormalAttributeInfo::parse(std::string_view text)
{
    // The sample in the header becomes "3,120,'+'}5,80,'-'}", which splits into two entries and an
    // empty rest. Removing the comma after "}" keeps it from becoming an empty first field of the
    // next entry.
    Texts entries = split(replaceAll(without(text, " \t\r\n\f\v[]{"), "},", "}"), "}");
    // The last piece is what follows the final "}", so a text without any "}" gives an empty list.
    entries.pop_back();
    return {entries.begin(), entries.end()};
}

// --- RandomProps ---

RandomProps RandomProps::read(std::string_view text)
{
    RandomProps props;
    for (const auto& [index, value] : intPairs(text)) props.vals[index] = value;
    return props;
}

std::string RandomProps::label(int index)
{
    return labelOf("qorv.core.data.item.RandomProps.lan", index);
}

std::string RandomProps::longLabel(int index)
{
    return labelOf("qorv.core.data.item.BaseProps.lan", index);
}

std::string RandomProps::getPropStr(const RandomProps& props, int index)
{
    return label(index) + "+" + numberText(props.at(index));
}

// With 75 of 100 this gives green, as 0.75 lies between 0.65 and 0.8, while getColorInt() gives
// blue.
int RandomProps::getQulity(double val, double maxVal)
{
    return grade(val / maxVal, {0.65, 0.8, 0.9, 0.98});
}

int RandomProps::getColorInt(double val, double maxVal)
{
    return grade(val / maxVal, {0.3, 0.7, 0.85, 0.98});
}

uint32_t RandomProps::getColor(double val, double maxVal)
{
    return CategoryType::getQualityColor(getColorInt(val, maxVal));
}

void RandomProps::addPros(RandomProps& total, const RandomProps& more)
{
    for (const auto& [index, value] : more.vals) total.vals[index] += value;
}

void RandomProps::multiPros(RandomProps& total, const RandomProps& rates)
{
    for (const auto& [index, rate] : rates.vals) {
        double& value = total.vals[index];
        // A value of 200 with a rate of 1500 becomes 230. A rate for an absent index creates it
        // with 0, which valsShow() then lists but getShowPropIndexes() doesn't.
        value += value * rate / 10000;
    }
}

double RandomProps::at(int index) const
{
    const auto found = vals.find(index);
    return found == vals.end() ? 0 : found->second;
}

std::vector<int> RandomProps::getShowPropIndexes(std::span<const int> exceptIndexes) const
{
    std::vector<int> shown;
    for (const auto& [index, value] : vals)
        if (value > 0 && holds(labelled, index) && !holds(exceptIndexes, index)) shown.push_back(index);
    return shown;
}

std::vector<int> RandomProps::getShowByOld(std::span<const int> old, std::span<const int> exceptIndexes) const
{
    auto shown = getShowPropIndexes(exceptIndexes);
    for (size_t place = 0; place < std::min(old.size(), shown.size()); ++place)
        if (const auto found = std::ranges::find(shown, old[place]); found != shown.end())
            std::swap(shown[place], *found);
    return shown;
}

Texts RandomProps::getAllPropStr() const
{
    Texts lines;
    for (const int index : getShowPropIndexes()) lines.push_back(getPropStr(*this, index));
    return lines;
}

std::vector<RandomProps::Shown> RandomProps::valsShow() const
{
    std::vector<Shown> all;
    all.reserve(vals.size());
    for (const auto& [index, value] : vals) all.push_back({longLabel(index), value});
    return all;
}

std::map<std::string, double> BaseProps::valsShow() const
{
    std::map<std::string, double> all;
    // Indexes without a label share the key "", where the value of the highest one remains.
    for (const auto& [index, value] : vals) all[RandomProps::longLabel(index)] = value;
    return all;
}

// --- ItemPropConst ---

std::string ItemPropConst::getName2(std::string_view key)
{
    return propertyName(key, 0);
}

// Skips the first set of base names, so its texts start at the number after the last one of
// getName2().
std::string ItemPropConst::getName4(std::string_view key)
{
    return propertyName(key, ItemTemplateInfo::properties.size());
}
