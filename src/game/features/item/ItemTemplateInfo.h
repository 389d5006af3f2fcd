#pragma once

#include "game/core/common/contracts.h"
#include "game/features/item/attributes.h"

// What all items of one kind have in common. Several tables fill it; what none of them has stays 0 or empty.
class ItemTemplateInfo : public Object, public LayerInfo, public GemAttributes {
public:
    // In the order of tables, packets and tooltips: the base attributes, and all those of a gem.
    static const std::span<const NamedAttribute<BaseAttributes>> properties;
    static const std::span<const NamedAttribute<GemAttributes>> gemPropertyes;

    struct Attribute {
        std::string_view key;
        int val = 0;
    };
    struct RaisedAttribute {
        std::string_view key;
        int val = 0; // the sum of the three parts
        int baseVal = 0;
        int godCastVal = 0;
        int strengthVal = 0;
    };
    struct AddedSkill {
        std::string_view key;
        std::string val; // percent, such as "12.5" or "3"
    };

    // Each reads the rest of a row of its table, after the template id.
    void loadData(ByteReader& row);
    void loadEquit(ByteReader& row);
    void loadGem(ByteReader& row);
    void loadProp(ByteReader& row);
    void setOpenInfo(ByteReader& row);

    // These texts have the operator's name for the game filled in.
    std::string name() const;
    std::string description() const;
    // Returns the name, marked up in the colour of the item's quality.
    std::string colorName() const;

    // True for wings, rings and talismans, which are raised through levels of their own.
    bool isTrinket() const;
    // True for the mark and the command.
    bool isHonourEquip() const;

    // These return only attributes above 0.
    std::vector<Attribute> getGemProperty() const;
    std::vector<RaisedAttribute> getFullShowProps(int strengthenLevel = 0, int godCastLevel = 0) const;
    std::vector<AddedSkill> getAddSkill() const;

    // Returns an empty list for an empty text.
    static Texts splitString(std::string_view text, std::string_view separator);

    int categoryId = 0; // of CategoryType, as are sub_category_id and quality
    int sub_category_id = 0;
    int quality = 0;
    int needLevel = 0;
    int needSex = 0;    // 0 any, 1 male, 2 female
    int needCareer = 0; // 0 any, else its digits are the careers
    int maxCount = 0;   // of a stack
    int sellCopper = 0;
    int sellType = 0;
    int buyCopper = 0;
    int buyType = 0;
    int canLock = 0;
    int canUpgrade = 0;
    int canDestory = 0;
    int canSell = 0;
    int canTrade = 0;
    std::string attachSkill;
    int validTime = 0;
    std::string script;

    int item_leve = 0;
    std::string getWays;

    // --- Equipment ---
    std::map<std::string, std::string, std::less<>> AddiSkillDic; // attribute key to hundredths
    int max_strengthen_level = 0;
    int max_enchase_num = 0;
    int max_godcast_level = 0;
    int max_star_lv = 0;

    // --- Gems ---
    int mixLevel = 0;

    // --- Props ---
    int canUse = 0;
    int canUseMulti = 0;
    std::string effect;
    Texts use_quality;

    // --- The module that a double click opens; 0 is none ---
    int openSystemType = 0;
    int openSystemSubType = 0;
    std::string openSystemScript;

private:
    std::string name_;
    std::string description_;
};

// Marked-up text in the colour of an item's quality.
std::string qualityRun(std::string_view html, int quality);

// The templates by id, which last for the game. Rows with one id merge, also those of different tables. When two of
// them fill the same field, the later one counts.
namespace ItemTemplateList {

void setup(ByteReader& in);
void setupEquitTemplate(ByteReader& in);
void setupGemTemplate(ByteReader& in);
void setupPropTemplate(ByteReader& in);
// Stops at a row whose item has no template.
void openSetup(ByteReader& in);

ItemTemplateInfo* getTemplate(int templateId);
// Returns all templates, in the order in which the tables first named them.
const std::vector<Ref<ItemTemplateInfo>>& templateList();
// Collects the list at the first call and keeps it.
const std::vector<ItemTemplateInfo*>& getTemplateListByCategory(int category, int subCategory);
// Returns the gems of other kinds that this one can be changed into; none for an unknown id.
std::vector<ItemTemplateInfo*> getDesGemTemplateListById(int gemId);

} // namespace ItemTemplateList
