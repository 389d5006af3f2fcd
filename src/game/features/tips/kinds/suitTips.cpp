/*
 * Builds the tips that list what a suit gives at its present tier and at the next one. A setter
 * receives the state of the suit, or reads it from the game, looks up the tiers in a table and
 * turns each row into Bonuses, which addBonuses() or addSentences() print in colour or in grey.
 * Suits judged by level mostly go through addLevelSuit(), and suits that count gems or beasts
 * collect their tiers in CountedTiers, which puts one mark on the whole tip. Lines appear in the
 * order in which they are added.
 */
#include "game/features/tips/kinds/suitTips.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/equip/GemTables.h"
#include "game/features/equip/GodcastTables.h"
#include "game/features/equip/suits.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/skin/layout/BitmapDataCache.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

namespace {

// One printed line. Both parts are finished text, with signs, colons and percent signs already in
// them, so the printing functions only choose colours.
struct Bonus {
    std::string label;
    std::string value;
};
using Bonuses = std::vector<Bonus>;

// `colon` follows each label, `sign` stands before each value.
Bonuses bonusesOf(const AttributeList& attributes, const std::string& colon = {}, const std::string& sign = {})
{
    // With colon "：" and sign "+", an attribute of value 30 becomes the label "name：" and the
    // value "+30".
    Bonuses bonuses;
    for (const auto& attribute : attributes)
        bonuses.push_back({attribute.typeName + colon, sign + std::to_string(attribute.attriValue)});
    return bonuses;
}

void addTitle(NewBaseDynamicTips& tip, const std::string& title)
{
    tip.addCommonTitle(title, YELLOW_FF);
}

// Heads a tier that comes second or isn't reached, in the grey that its bonuses have too.
void addNextTitle(NewBaseDynamicTips& tip, const std::string& title)
{
    tip.addCommonContent(title, GREY_8E);
}

// Adds the bonuses, in colour while they are in force, else in grey.
void addBonuses(NewBaseDynamicTips& tip, const Bonuses& bonuses, bool active)
{
    // An active bonus passes label and value apart so that each can have its own colour. A grey
    // one needs no such split and is joined.
    for (const auto& [label, value] : bonuses) {
        if (active)
            tip.addCommonDescription(label, "", value);
        else
            tip.addCommonContent(label + value, GREY_8E);
    }
}

// Adds the bonuses as addBonuses() does, but in the words of gem suits and beasts.
void addSentences(NewBaseDynamicTips& tip, const Bonuses& bonuses, bool active)
{
    // The wording takes both colours as hex text, so one key serves active and inactive tiers.
    const auto labelColor = hexText(active ? YELLOW_DD : GREY_8E);
    const auto valueColor = hexText(active ? GREEN_3D : GREY_8E);
    for (const auto& [label, value] : bonuses)
        tip.addMarkup(getWord("tarne.gemSuit.AttLabel", labelColor, label, valueColor, value));
}

// --- Suits of six pieces at a level. A level without a row has no bonuses ---

struct LevelSuitKeys {
    // takes the level and the number of pieces; initialisers that name the fields must keep this
    // order
    std::string_view title;
    // takes the next level and its number of pieces
    std::string_view nextTitle;
    std::string_view hint;
    std::string_view hintLevel; // takes the next level
    std::string_view hintEnd;
};

// Adds the tier that is reached and the next one, or the first one alone. Then it tells how to get further.
void addLevelSuit(NewBaseDynamicTips& tip, const SuitLevel& suit, const LevelSuitKeys& keys, int lastLevel,
                  Bonuses (*bonusesAt)(int level))
{
    // Adds the state line and the bonuses of one tier, but no title, since the two titles are
    // added in different ways.
    const auto addTier = [&](int level, bool active) {
        tip.addBlankLine();
        tip.addPlain(getWord(active ? "qorv.activity.hasActivated" : "qorv.common.unActivity"),
                     active ? GREEN_3D : GREY_8E);
        addBonuses(tip, bonusesAt(level), active);
    };
    // Three outcomes follow. A suit not reached shows its own tier in grey, then the hint. A
    // reached one shows its tier in colour, the next in grey, then the hint. One at the last level
    // shows its tier alone.
    const bool active = suit.reached();
    tip.addCommonTitle(getWord(keys.title, suit.level, suit.upCount), active ? YELLOW_FF : GREY_8E);
    addTier(suit.level, active);
    if (active) {
        // Leaves before the hint too, because there is no further level to name in it.
        if (suit.level >= lastLevel) return;
        tip.addBlankLine();
        addNextTitle(tip, getWord(keys.nextTitle, suit.nextLv, suit.nextCount));
        addTier(suit.nextLv, false);
    }
    tip.addBlankLine();
    tip.addPlain(getWord(keys.hint), GREEN_3D);
    tip.addPlain(getWord(keys.hintLevel, suit.nextLv), GREEN_3D);
    tip.addPlain(getWord(keys.hintEnd), GREEN_3D);
}

// Takes the last entry as the highest level, so the list must be in ascending order. An empty list
// gives 0, which makes any reached suit count as finished.
int lastOf(const std::vector<int>& levels)
{
    return levels.empty() ? 0 : levels.back();
}

Bonuses strengthenBonuses(int level)
{
    const auto* row = StrengthenAdditionTemplateList::getTemplate(level);
    if (!row) return {};
    return {{getWord("qorv.common.spSpeed"), "+" + std::to_string(row->speed)},
            {getWord("qorv.common.hurtAdd"), std::to_string(row->hurtAddPer) + "%"},
            {getWord("qorv.common.hurtReduce"), std::to_string(row->hurtReducePer) + "%"}};
}

Bonuses godcastBonuses(int level)
{
    const auto* row = GodcastAdditionTemplateList::getTemplate(level);
    if (!row) return {};
    Bonuses bonuses{{getWord("qorv.common.godcastSpeedUp"), "+" + std::to_string(row->speedUp)}};
    // This wording already contains the value, so the label stays empty. A value of 0 gets no
    // line.
    if (row->ignoreDef != 0) bonuses.push_back({"", getWord("qorv.common.godcastIgnoreDef", row->ignoreDef)});
    return bonuses;
}

Bonuses soulBonuses(int level)
{
    const auto* row = EquipSoulAddtionTemplateList::getTemplate(level);
    return row ? bonusesOf(row->attrs, "", "+") : Bonuses{};
}

// --- Suits that count gems or beasts ---

// Adds the tiers of such a suit, one below the other, with one mark when any is in force.
class CountedTiers {
public:
    // Keeps a reference only, so the tip must outlive this object. The callers hold it as a local
    // variable while they fill the tip.
    explicit CountedTiers(NewBaseDynamicTips& tip) : tip_(tip) {}

    // Call this once before the lines of each tier that is really shown. A call for a skipped tier
    // would leave a stray rule.
    void begin(bool active)
    {
        // exchange() returns the old value: false at the first tier, so no rule stands above it,
        // and true from the second on.
        if (std::exchange(begun_, true)) tip_.addLine();
        // Gathers the state over the tiers: an active first tier and an inactive second one still
        // give a mark.
        active_ |= active;
    }
    // Call this after the last begin(), since the icon depends on all tiers so far.
    void mark(Point at)
    {
        if (active_) tip_.addIconToField(skin::BitmapDataCache::getBitmapData("shared.pubImage44"), {at.x, at.y});
    }

private:
    NewBaseDynamicTips& tip_;
    bool begun_ = false;
    bool active_ = false;
};

void addHint(NewBaseDynamicTips& tip, const std::string& hint)
{
    tip.addLine();
    tip.addMarkup(hint);
}

// The common form of rows from two different tables, so that addGemTiers() needs to know neither
// of them.
struct GemTier {
    int needed;
    int gemLv;
    Bonuses bonuses;
};

// A tier without a row in its table isn't shown.
void addGemTiers(NewBaseDynamicTips& tip, const GemSuitState& state, std::optional<GemTier> (*tierOf)(int),
                 std::string_view titleKey, std::string_view nextTitleKey, Point markAt)
{
    CountedTiers tiers(tip);
    // `heading` is addTitle or addNextTitle, which share one signature. `id` means whatever tierOf
    // looks up.
    const auto add = [&](int id, int count, std::string_view key, auto heading) {
        const auto tier = tierOf(id);
        if (!tier) return;
        // With 4 gems of 6 needed the tier is grey and its heading counts 4 against 6; from 6 on
        // it is in colour.
        const bool active = count >= tier->needed;
        tiers.begin(active);
        heading(tip, getWord(key, tier->needed, tier->gemLv, getWord("tarne.gemSuit.curCount", count, tier->needed)));
        tip.addBlankLine();
        addSentences(tip, tier->bonuses, active);
    };
    add(state.current, state.currentCount, titleKey, addTitle);
    // Where the state names the same tier twice, it is shown once.
    if (state.next != state.current) add(state.next, state.nextCount, nextTitleKey, addNextTitle);
    tiers.mark(markAt);
}

// Looks the tier up by the id of its row, while trinketGems() looks it up by gem level.
// GemSuitState must carry the matching kind of number.
std::optional<GemTier> ordinaryGems(int id)
{
    const auto* row = GemAdditionList::getTemplate(id);
    if (!row) return {};
    GemTier tier{row->num, row->gemLv, {}};
    // Only the properties that getShowPropIndexes() names become lines, in its order.
    for (const int index : row->randomPros.getShowPropIndexes())
        tier.bonuses.push_back({RandomProps::label(index), numberText(row->randomPros.at(index))});
    return tier;
}

std::optional<GemTier> trinketGems(int gemLevel)
{
    const auto* row = TrinketGemSuitTemplateList::getInfoByGemLevel(gemLevel);
    if (!row) return {};
    return GemTier{row->gemAmount, row->gemLv, bonusesOf(row->attributesList)};
}

} // namespace

void EquipStrengthTip::setInfo(const SuitLevel& suit)
{
    addLevelSuit(*this, suit,
                 {.title = "qorv.common.allEquipUp",
                  .nextTitle = "qorv.common.allEquipUpSmall",
                  .hint = "qorv.common.attention",
                  .hintLevel = "qorv.common.attentionDetail1",
                  .hintEnd = "qorv.common.attentionDetail2"},
                 lastOf(StrengthenAdditionTemplateList::lvList()), strengthenBonuses);
}

EquipGodcastTip& EquipGodcastTip::getInstance()
{
    // PerGame keeps one tip for each game instead of one for the whole process.
    static PerGame<Ref<EquipGodcastTip>> shared;
    // A missing bg_ marks a tip that has been hidden. Replacing it drops the shared Ref to the old
    // one, so callers should ask again each time and not keep the reference.
    if (!shared() || !shared()->bg_) shared() = create<EquipGodcastTip>();
    return *shared();
}

// Follows the same three outcomes as addLevelSuit(), but in a layout of its own: the title is
// ordinary content, no line tells the state, and the hint names no level.
void EquipGodcastTip::setInfo(const SuitLevel& suit)
{
    const bool active = suit.reached();
    addCommonContent(getWord("qorv.common.godcastAllEquipUp", suit.level, suit.upCount), active ? YELLOW_FF : GREY_8E);
    addBlankLine();
    addBonuses(*this, godcastBonuses(suit.level), active);
    if (active) {
        // At the highest level in the table neither a next tier nor the hint follows.
        if (suit.level >= lastOf(GodcastAdditionTemplateList::lvList())) return;
        addBlankLine();
        addNextTitle(*this, getWord("qorv.common.godcastAllEquipUpSmall", suit.nextLv, suit.nextCount));
        addBlankLine();
        addBonuses(*this, godcastBonuses(suit.nextLv), false);
    }
    addBlankLine();
    addBlankLine();
    addPlain(getWord("qorv.common.godcastAttention"), GREEN_3D);
    addPlain(getWord("qorv.common.godcastAttentionDetail1"), GREEN_3D);
    addPlain(getWord("qorv.common.godcastAttentionDetail2"), GREEN_3D);
}

void EquipSoulAdditionTip::setInfo(const SuitLevel& suit)
{
    textWidth = 220;
    int lastLevel = 0;
    // Ends with the level of the last row, so the rows must be in ascending order. An empty table
    // leaves 0.
    for (const auto& row : EquipSoulAddtionTemplateList::list()) lastLevel = row.soulLevel;
    addLevelSuit(*this, suit,
                 {.title = "tarne.equip.equipSoul.allSoulUp",
                  .nextTitle = "tarne.equip.equipSoul.allSoulUpSmall",
                  .hint = "tarne.equip.equipSoul.attention",
                  .hintLevel = "tarne.equip.equipSoul.attentionDetail1",
                  .hintEnd = "tarne.equip.equipSoul.attentionDetail2"},
                 lastLevel, soulBonuses);
}

void GemSuitTip::setTip(const GemSuitState& state)
{
    textWidth = 220;
    addGemTiers(*this, state, ordinaryGems, "tarne.gemSuit.tipTitle", "tarne.gemSuit.tipTitleSmall", {130, 30});
    addHint(*this, getWord("tarne.gemSuit.tipContent"));
}

void TrinketGemSuitTip::setTip(const GemSuitState& state)
{
    textWidth = 240;
    addGemTiers(*this, state, trinketGems, "tarne.trinketGemSuit.tipTitle", "tarne.trinketGemSuit.tipTitleSmall",
                {130, 40});
    addHint(*this, getWord("tarne.TrinketGemSuit.tipContent"));
}

void GemMixSuiteAdditionTip::setTip(const GemMixSum& sum)
{
    textWidth = 270;
    CountedTiers tiers(*this);
    // A level is also the count it needs. Levels without a row are skipped, so the tip can have
    // two tiers, one or none.
    for (const int level : {sum.level, sum.nextLevel}) {
        const auto* row = GemMixSuiteAddtionTemplateList::getTemplate(level);
        if (!row) continue;
        const bool active = sum.count >= level;
        // The count is capped at the level: 7 against level 5 is passed as 5 of 5, while 3 stays 3
        // of 5.
        const auto counted = getWord("tarne.gemMixSuit.curCount", std::min(sum.count, level), level);
        tiers.begin(active);
        if (active)
            addTitle(*this, getWord("tarne.gemMixSuit.tipTitle", level, counted));
        else
            addNextTitle(*this, getWord("tarne.gemMixSuit.tipTitleSmall", level, counted));
        addBlankLine();
        addBonuses(*this, bonusesOf(row->attrs, "：", "+"), active);
    }
    tiers.mark({130, 30});
    // The hint names the next level, so it is left out once that level has no row.
    if (GemMixSuiteAddtionTemplateList::getTemplate(sum.nextLevel))
        addHint(*this, getWord("tarne.gemMixSuit.tipContent", sum.nextLevel));
}

void SaBeastAwakeSuitTip::setInfo()
{
    const auto& beasts = SaintBeastInfo::beastList;
    const int reached = game().saintBeastInfo->getTotalAwakeLevel();
    // At level 0 the first tier is itself the one to aim for, so no second one follows it.
    const bool hasNext = reached > 0 && reached < SaintBeastSuitTemplateList::levelMax();
    const int first = std::max(reached, 1);
    CountedTiers tiers(*this);
    // hasNext adds 0 or 1. Reached 0 shows tier 1 alone, reached 2 of 3 shows tiers 2 and 3, and
    // reached 3 of 3 shows tier 3 alone.
    for (int level = first; level <= first + hasNext; ++level) {
        const auto* suit = SaintBeastSuitTemplateList::getSuit(level);
        if (!suit) continue;
        const bool active = reached >= suit->wakeLevel;
        // Read as one flag for each beast, in the order of beastList, followed by the number of
        // awake beasts. The loop below relies on that order.
        const auto awake = game().saintBeastInfo->getAwakeDetail(suit->wakeLevel);
        tiers.begin(active);
        addTitle(*this, getWord("tarne.SaintBeastSuit.tipTitle", suit->name,
                                getWord("tarne.gemSuit.curCount", awake.back(), beasts.size())));
        addStringToField(" ");
        // A beast's name is coloured by its own flag, so some names can be lit in a tier whose
        // bonuses are still grey.
        for (size_t i = 0; i < beasts.size(); ++i)
            if (const auto* point = SaintBeastAwakeTemplateList::getAwakeInfo(beasts[i], suit->wakeLevel))
                addMarkup(getWord("tarne.SaintBeastSuit.tip.ActiveName", hexText(awake[i] == 1 ? YELLOW_DD : GREY_8E),
                                  point->name));
        addSentences(*this, bonusesOf(suit->attributesList), active);
    }
    tiers.mark({120, 40});
    addHint(*this, getWord("tarne.SaintBeastSuit.tipDescription"));
}

void addSuitTips(NewTipsUtil& tips)
{
    // The text is ignored, because setInfo() reads everything from the game's state when the tip
    // is built.
    tips.addTextKind(TipsExtraData::TYPE_BEAST_AWAKE_SUIT,
                     [](std::string_view) { return filledTip(&SaBeastAwakeSuitTip::setInfo); });
}
