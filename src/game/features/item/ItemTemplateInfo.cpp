/*
 * Builds the item templates from several tables and answers questions about them. The setup
 * functions pass merge() a load method, which it runs on the template with the row's id, making
 * one where none exists; so one template can gather its columns from several tables. Lists of
 * named member pointers drive both reading and display, which makes their order part of the data
 * format. One shared store owns the templates and finds them by id and by category. Load the
 * tables before asking for a category, since that answer is kept.
 */
#include "game/features/item/ItemTemplateInfo.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/core/common/tableTexts.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/GameNameUtil.h"
#include "game/features/equip/GodcastTables.h"
#include "runtime/base/numbers.h"

#include <cmath>
#include <unordered_map>

namespace {

// The order is that of the columns in loadEquit() and loadGem(), and also that in which attributes
// are shown. Inserting or moving an entry shifts what the loaders read.
constexpr NamedAttribute<BaseAttributes> baseAttributes[]{{"physical_attack", &BaseAttributes::physical_attack},
                                                          {"magical_attack", &BaseAttributes::magical_attack},
                                                          {"physical_defense", &BaseAttributes::physical_defense},
                                                          {"magical_defense", &BaseAttributes::magical_defense},
                                                          {"life", &BaseAttributes::life},
                                                          {"critical_attack", &BaseAttributes::critical_attack},
                                                          {"toughness", &BaseAttributes::toughness},
                                                          {"parry", &BaseAttributes::parry},
                                                          {"puncture_parry", &BaseAttributes::puncture_parry},
                                                          {"rate", &BaseAttributes::rate}};

// crivalue must stay last: loadGem() leaves the last entry of the joined list out of its loop and
// reads that field later by name.
constexpr NamedAttribute<GemAttributes> gemOnlyAttributes[]{
    {"improve_attack", &GemAttributes::improve_attack},
    {"improve_defence", &GemAttributes::improve_defence},
    {"ignore_toughness", &GemAttributes::ignore_toughness},
    {"ignore_parry", &GemAttributes::ignore_parry},
    {"ignore_puncture_parry", &GemAttributes::ignore_puncture_parry},
    {"ignore_critical_attack", &GemAttributes::ignore_critical_attack},
    {"reflect_damage", &GemAttributes::reflect_damage},
    {"ignore_critical", &GemAttributes::ignore_critical},
    {"reduce_critical", &GemAttributes::reduce_critical},
    {"improve_critical", &GemAttributes::improve_critical},
    {"crivalue", &GemAttributes::crivalue}};

// Joins the 10 shared and the 11 gem entries into 21 at compile time. The shared ones come first,
// as they do in a gem's row.
constexpr auto gemAttributes = [] {
    std::array<NamedAttribute<GemAttributes>, std::size(baseAttributes) + std::size(gemOnlyAttributes)> all{};
    auto* next = all.begin();
    // The entries are rebuilt one by one because they have another type; the member pointer inside
    // converts from the base class to the derived one.
    for (const auto& [key, field] : baseAttributes) *next++ = {key, field};
    std::ranges::copy(gemOnlyAttributes, next);
    return all;
}();

// The VIP cards are described by the language file, not by the table.
std::optional<std::string> vipDescription(int templateId)
{
    const auto& cards = CategoryType::VIP_QUICK_BUY_LIST;
    const auto* card = std::ranges::find(cards, templateId);
    if (card == cards.end()) return std::nullopt;
    // The texts are numbered from 1, so the third card in the list takes "tarne.VipTip.desc3".
    return LanguageManager::getWord("tarne.VipTip.desc" + std::to_string(card - cards.begin() + 1));
}

// Widens the percentage to 64 bits, so that the products in getFullShowProps() don't overflow an
// int. A level without a row counts as 0 percent.
template <class Row> int64_t improvePercent(const Row* row)
{
    return row ? row->baseImprovePercent : 0;
}

} // namespace

constinit const std::span<const NamedAttribute<BaseAttributes>> ItemTemplateInfo::properties = baseAttributes;
constinit const std::span<const NamedAttribute<GemAttributes>> ItemTemplateInfo::gemPropertyes = gemAttributes;

void ItemTemplateInfo::loadData(ByteReader& row)
{
    constexpr int unusedTexts = 3;
    name_ = row.text();
    setPicPath(std::to_string(row.i32()));
    setIconPath(std::to_string(row.i32()));
    description_ = row.text();
    categoryId = row.i32();
    sub_category_id = row.i32();
    quality = row.i32();
    needLevel = row.i32();
    needSex = row.i32();
    needCareer = row.i32();
    maxCount = row.i32();
    sellCopper = row.i32();
    sellType = row.i32();
    buyCopper = row.i32();
    buyType = row.i32();
    canLock = row.i8();
    canUpgrade = row.i8();
    canDestory = row.i8();
    canSell = row.i8();
    canTrade = row.i8();
    // Each of these texts has its length in front as 16 bits. They must be stepped over, or the
    // columns after them would be read from the wrong place.
    for (int text = 0; text < unusedTexts; ++text) row.skip(row.u16());
    attachSkill = row.text();
    validTime = row.i32();
    script = row.text();
    // Comes after the description is read, in order to replace it. The id is known by now because
    // merge() sets it before it calls a load method.
    if (auto text = vipDescription(templateId())) description_ = std::move(*text);
}

void ItemTemplateInfo::loadEquit(ByteReader& row)
{
    item_leve = row.i32();
    for (const auto& attribute : properties) this->*attribute.field = row.i32();
    // "[{life,300},{rate,1250}]"
    for (const auto& skill : splitString(inner(row.text(), 2, 2), "},{")) {
        const Texts fields = split(skill, ",");
        AddiSkillDic[textAt(fields, 0)] = textAt(fields, 1);
    }
    max_strengthen_level = row.i32();
    max_enchase_num = row.i32();
    max_godcast_level = row.i32();
    max_star_lv = row.i32();
}

// The loop reads 20 attributes; item_leve and getWays come next, and then crivalue as the 21st.
void ItemTemplateInfo::loadGem(ByteReader& row)
{
    // The last attribute stands apart.
    for (const auto& attribute : gemPropertyes.first(gemPropertyes.size() - 1)) this->*attribute.field = row.i32();
    item_leve = row.i32();
    getWays = row.text();
    crivalue = row.i32();
    mixLevel = row.i8();
}

void ItemTemplateInfo::loadProp(ByteReader& row)
{
    // Equipment, gem and prop rows all carry item_leve, so for an id in several of these tables
    // the one loaded last decides.
    item_leve = row.i32();
    canUse = row.i8();
    canUseMulti = row.i8();
    effect = row.text();
    use_quality = splitString(row.text(), "|");
    getWays = row.text();
}

void ItemTemplateInfo::setOpenInfo(ByteReader& row)
{
    openSystemType = row.i32();
    openSystemSubType = row.i32();
    openSystemScript = row.text();
}

// The raw text is kept, and the replacement is made at each call.
std::string ItemTemplateInfo::name() const
{
    return GameNameUtil::replaceGameName(name_);
}

std::string ItemTemplateInfo::description() const
{
    return GameNameUtil::replaceGameName(description_);
}

std::string ItemTemplateInfo::colorName() const
{
    return qualityRun(name(), quality);
}

bool ItemTemplateInfo::isTrinket() const
{
    using namespace CategoryType;
    return isEquip(categoryId) && (sub_category_id == WING || sub_category_id == RING || sub_category_id == RUYI);
}

bool ItemTemplateInfo::isHonourEquip() const
{
    using namespace CategoryType;
    return isEquip(categoryId) && (sub_category_id == EQUIP_SUB_TYPE_MARK || sub_category_id == EQUIP_SUB_TYPE_COMMAND);
}

std::vector<ItemTemplateInfo::Attribute> ItemTemplateInfo::getGemProperty() const
{
    // Attributes of 0 or less are left out; the others keep the order of the list.
    std::vector<Attribute> shown;
    for (const auto& [key, field] : gemPropertyes)
        if (this->*field > 0) shown.push_back({key, this->*field});
    return shown;
}

// Strengthening raises what god-casting has added, too.
std::vector<ItemTemplateInfo::RaisedAttribute> ItemTemplateInfo::getFullShowProps(int strengthenLevel,
                                                                                  int godCastLevel) const
{
    const int64_t godcastPercent = improvePercent(EquipGodcastTemplateList::getTemplate(godCastLevel));
    const int64_t strengthPercent = improvePercent(EquipStrenthenCalculateTemplateList::getTemplate(strengthenLevel));
    std::vector<RaisedAttribute> shown;
    for (const auto& [key, field] : properties) {
        const int64_t base = this->*field;
        if (base <= 0) continue;
        // A base of 1000 with 20 percent from god-casting and 50 from strengthening gains 200,
        // then 600 as half of 1200, which makes 1800. Fractions are cut off at each step: 33 at 10
        // percent gains 3.
        const int godcast = toInt32(base * godcastPercent / 100);
        const int strength = toInt32((base + godcast) * strengthPercent / 100);
        shown.push_back({.key = key,
                         .val = toInt32(base + godcast + strength),
                         .baseVal = this->*field,
                         .godCastVal = godcast,
                         .strengthVal = strength});
    }
    return shown;
}

std::vector<ItemTemplateInfo::AddedSkill> ItemTemplateInfo::getAddSkill() const
{
    std::vector<AddedSkill> shown;
    // Walks the list of properties rather than the dictionary, so the order is fixed and keys that
    // the list doesn't know are dropped.
    for (const auto& attribute : properties) {
        const auto found = AddiSkillDic.find(attribute.key);
        if (found == AddiSkillDic.end()) continue;
        // The stored numbers are hundredths: "300" becomes 3 and is shown without decimals, while
        // "1250" becomes 12.5 and gets one.
        const double value = toNumber(found->second) / 100;
        if (value > 0) shown.push_back({attribute.key, fixedText(value, value == std::floor(value) ? 0 : 1)});
    }
    return shown;
}

Texts ItemTemplateInfo::splitString(std::string_view text, std::string_view separator)
{
    return listedTexts(text, separator);
}

std::string qualityRun(std::string_view html, int quality)
{
    return "<font color='#" + std::string(CategoryType::getQualityColorString(quality)) + "'>" + std::string(html)
           + "</font>";
}

namespace {

// The first list owns the templates. The other two hold bare pointers, which stay good while that
// list grows, because the templates themselves don't move.
struct Templates {
    std::vector<Ref<ItemTemplateInfo>> all;
    std::unordered_map<int, ItemTemplateInfo*> byId;
    std::map<std::pair<int, int>, std::vector<ItemTemplateInfo*>> byCategory;
};
PerGame<Templates> templates;

// A row that is cut short makes no new template.
void merge(ByteReader& in, void (ItemTemplateInfo::*load)(ByteReader&))
{
    readTable(in, AlertTitle::none, [load, &held = templates()](ByteReader& row) {
        const int id = row.i32();
        // A known template is filled in place, so a further table adds to it or overwrites, and
        // fields that its loader doesn't touch stay as they were.
        if (auto* known = ItemTemplateList::getTemplate(id)) return (known->*load)(row);
        auto item = create<ItemTemplateInfo>();
        item->setTemplateId(id);
        (*item.*load)(row);
        // Entered after loading has succeeded, and before the move below, which leaves item empty.
        held.byId.emplace(id, item.get());
        held.all.push_back(std::move(item));
    });
}

} // namespace

void ItemTemplateList::setup(ByteReader& in)
{
    merge(in, &ItemTemplateInfo::loadData);
}

void ItemTemplateList::setupEquitTemplate(ByteReader& in)
{
    merge(in, &ItemTemplateInfo::loadEquit);
}

void ItemTemplateList::setupGemTemplate(ByteReader& in)
{
    merge(in, &ItemTemplateInfo::loadGem);
}

void ItemTemplateList::setupPropTemplate(ByteReader& in)
{
    merge(in, &ItemTemplateInfo::loadProp);
}

void ItemTemplateList::openSetup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        auto* item = getTemplate(row.i32());
        // This table adds to templates but makes none, so it has to be read after the tables that
        // make them.
        if (!item) throw Error(LanguageManager::getWord("qorv.core.data.item.ItemTemplateList.lan0"));
        item->setOpenInfo(row);
    });
}

// Gives null for an unknown id, by which merge() tells new rows from known ones.
ItemTemplateInfo* ItemTemplateList::getTemplate(int templateId)
{
    return rowAt(templates->byId, templateId);
}

const std::vector<Ref<ItemTemplateInfo>>& ItemTemplateList::templateList()
{
    return templates->all;
}

const std::vector<ItemTemplateInfo*>& ItemTemplateList::getTemplateListByCategory(int category, int subCategory)
{
    // A pair asked for the first time gets an empty list, which one walk over the templates then
    // fills. The list is kept even if it stays empty, so templates loaded later don't appear in
    // it. Entries of a map don't move, so the returned reference outlasts the adding of other
    // pairs.
    const auto [entry, isNew] = templates->byCategory.try_emplace({category, subCategory});
    if (isNew)
        entry->second = rowsWhere(templates->all, [&](const ItemTemplateInfo& item) {
            return item.categoryId == category && item.sub_category_id == subCategory;
        });
    return entry->second;
}

std::vector<ItemTemplateInfo*> ItemTemplateList::getDesGemTemplateListById(int gemId)
{
    const auto* gem = gemId < 0 ? nullptr : getTemplate(gemId);
    if (!gem) return {};
    // Picks the gems of another sub-category that match in category, gem type, item_leve and
    // mixLevel. The gem itself drops out because its sub-category is equal. The list is built anew
    // at each call.
    return rowsWhere(templates->all, [gem](const ItemTemplateInfo& other) {
        return other.categoryId == gem->categoryId && other.sub_category_id != gem->sub_category_id
               && other.item_leve == gem->item_leve && other.mixLevel == gem->mixLevel
               && CategoryType::getGemType(other.sub_category_id) == CategoryType::getGemType(gem->sub_category_id);
    });
}
