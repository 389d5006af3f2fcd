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

struct Bonus {
    std::string label;
    std::string value;
};
using Bonuses = std::vector<Bonus>;

// `colon` follows each label, `sign` stands before each value.
Bonuses bonusesOf(const AttributeList& attributes, const std::string& colon = {}, const std::string& sign = {})
{
    Bonuses bonuses;
    for (const auto& attribute : attributes)
        bonuses.push_back({attribute.typeName + colon, sign + std::to_string(attribute.attriValue)});
    return bonuses;
}

// One tier of a suit, in colour while it is in force and else grey.
struct Block {
    enum class Heading { large, largeGrey, small, smallGrey };

    std::string title;
    Heading heading = Heading::large;
    bool active = false;
    Bonuses bonuses;
    bool tellsState = false;  // in words, above the bonuses
    bool inSentences = false; // the bonuses go through the gem suits' language text
    Texts members;            // marked-up lines between a blank one and the bonuses
};

void addBlock(NewBaseDynamicTips& tip, const Block& block)
{
    using enum Block::Heading;
    const uint32_t titleColor = block.heading == large || block.heading == small ? YELLOW_FF : GREY_8E;
    if (block.heading == large || block.heading == largeGrey)
        tip.addCommonTitle(block.title, titleColor);
    else
        tip.addCommonContent(block.title, titleColor);

    if (block.members.empty())
        tip.addBlankLine();
    else
        tip.addStringToField(" ");
    for (const auto& member : block.members) tip.addMarkup(member);

    const uint32_t labelColor = block.active ? YELLOW_DD : GREY_8E;
    const uint32_t valueColor = block.active ? GREEN_3D : GREY_8E;
    if (block.tellsState)
        tip.addPlain(getWord(block.active ? "qorv.activity.hasActivated" : "qorv.common.unActivity"), valueColor);
    for (const auto& [label, value] : block.bonuses) {
        if (block.inSentences)
            tip.addMarkup(getWord("tarne.gemSuit.AttLabel", hexText(labelColor), label, hexText(valueColor), value));
        else if (block.active)
            tip.addCommonDescription(label, "", value);
        else
            tip.addCommonContent(label + value, GREY_8E);
    }
}

// --- Suits of six pieces at a level ---

struct LevelSuit {
    std::string titleKey; // that of the next tier ends in "Small"
    std::string hintKey;  // two more end in "Detail1" and "Detail2"
    int lastLevel;
    Bonuses (*bonusesAt)(int level); // none for a level without a row
    bool terse = false;              // a small title, no state, and a hint without level, set further off
};

// The tier that is reached and the next one, or the first one alone; then how to get there.
void addLevelSuit(NewBaseDynamicTips& tip, const SuitLevel& state, const LevelSuit& suit)
{
    using enum Block::Heading;
    const bool active = state.reached();
    const auto heading = suit.terse ? (active ? small : smallGrey) : (active ? large : largeGrey);
    addBlock(tip, {getWord(suit.titleKey, state.level, state.upCount), heading, active, suit.bonusesAt(state.level),
                   !suit.terse});
    if (active) {
        if (state.level >= suit.lastLevel) return;
        tip.addBlankLine();
        addBlock(tip, {getWord(suit.titleKey + "Small", state.nextLv, state.nextCount), smallGrey, false,
                       suit.bonusesAt(state.nextLv), !suit.terse});
    }
    tip.addBlankLine();
    if (suit.terse) tip.addBlankLine();
    const std::string detail = suit.hintKey + "Detail";
    tip.addPlain(getWord(suit.hintKey), GREEN_3D);
    tip.addPlain(suit.terse ? getWord(detail + "1") : getWord(detail + "1", state.nextLv), GREEN_3D);
    tip.addPlain(getWord(detail + "2"), GREEN_3D);
}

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
    if (row->ignoreDef != 0) bonuses.push_back({"", getWord("qorv.common.godcastIgnoreDef", row->ignoreDef)});
    return bonuses;
}

Bonuses soulBonuses(int level)
{
    const auto* row = EquipSoulAddtionTemplateList::getTemplate(level);
    return row ? bonusesOf(row->attrs, "", "+") : Bonuses{};
}

// --- Suits that count gems or beasts ---

using Tier = std::optional<Block>; // none without its row

// The current tier and the next, with one mark when any is in force; then the hint, if there is one.
void addCountedSuit(NewBaseDynamicTips& tip, const Tier& current, const Tier& next, Point markAt,
                    const std::optional<std::string>& hint)
{
    if (current) addBlock(tip, *current);
    if (current && next) tip.addLine();
    if (next) addBlock(tip, *next);
    if ((current && current->active) || (next && next->active))
        tip.addIconToField(skin::BitmapDataCache::getBitmapData("shared.pubImage44"), {markAt.x, markAt.y});
    if (!hint) return;
    tip.addLine();
    tip.addMarkup(*hint);
}

struct GemTier {
    int needed;
    int gemLv;
    Bonuses bonuses;
};

void addGemSuit(NewBaseDynamicTips& tip, const GemSuitState& state, std::optional<GemTier> (*tierOf)(int),
                const std::string& titleKey, Point markAt, std::string_view hintKey)
{
    const auto block = [&](int id, int count, bool isNext) -> Tier {
        auto tier = tierOf(id);
        if (!tier) return {};
        return Block{.title = getWord(isNext ? titleKey + "Small" : titleKey, tier->needed, tier->gemLv,
                                      getWord("tarne.gemSuit.curCount", count, tier->needed)),
                     .heading = isNext ? Block::Heading::smallGrey : Block::Heading::large,
                     .active = count >= tier->needed,
                     .bonuses = std::move(tier->bonuses),
                     .inSentences = true};
    };
    addCountedSuit(tip, block(state.current, state.currentCount, false),
                   state.next == state.current ? Tier{} : block(state.next, state.nextCount, true), markAt,
                   getWord(hintKey));
}

std::optional<GemTier> ordinaryGems(int id)
{
    const auto* row = GemAdditionList::getTemplate(id);
    if (!row) return {};
    GemTier tier{row->num, row->gemLv, {}};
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

Tier mixTier(int level, int count)
{
    const auto* row = GemMixSuiteAddtionTemplateList::getTemplate(level);
    if (!row) return {};
    const bool active = count >= level;
    return Block{.title = getWord(active ? "tarne.gemMixSuit.tipTitle" : "tarne.gemMixSuit.tipTitleSmall", level,
                                  getWord("tarne.gemMixSuit.curCount", std::min(count, level), level)),
                 .heading = active ? Block::Heading::large : Block::Heading::smallGrey,
                 .active = active,
                 .bonuses = bonusesOf(row->attrs, "：", "+")};
}

Tier beastTier(int level)
{
    const auto* suit = SaintBeastSuitTemplateList::getSuit(level);
    if (!suit) return {};
    const auto& beasts = SaintBeastInfo::beastList;
    const auto awake = game().saintBeastInfo->getAwakeDetail(suit->wakeLevel);
    Block block{.title = getWord("tarne.SaintBeastSuit.tipTitle", suit->name,
                                 getWord("tarne.gemSuit.curCount", awake.back(), beasts.size())),
                .active = game().saintBeastInfo->getTotalAwakeLevel() >= suit->wakeLevel,
                .bonuses = bonusesOf(suit->attributesList),
                .inSentences = true};
    for (size_t i = 0; i < beasts.size(); ++i)
        if (const auto* point = SaintBeastAwakeTemplateList::getAwakeInfo(beasts[i], suit->wakeLevel))
            block.members.push_back(getWord("tarne.SaintBeastSuit.tip.ActiveName",
                                            hexText(awake[i] == 1 ? YELLOW_DD : GREY_8E), point->name));
    return block;
}

} // namespace

void EquipStrengthTip::setInfo(const SuitLevel& suit)
{
    addLevelSuit(*this, suit,
                 {"qorv.common.allEquipUp", "qorv.common.attention", lastOf(StrengthenAdditionTemplateList::lvList()),
                  strengthenBonuses});
}

EquipGodcastTip& EquipGodcastTip::getInstance()
{
    static PerGame<Ref<EquipGodcastTip>> shared;
    if (!shared() || !shared()->bg_) shared() = create<EquipGodcastTip>();
    return *shared();
}

void EquipGodcastTip::setInfo(const SuitLevel& suit)
{
    addLevelSuit(*this, suit,
                 {"qorv.common.godcastAllEquipUp", "qorv.common.godcastAttention",
                  lastOf(GodcastAdditionTemplateList::lvList()), godcastBonuses, true});
}

void EquipSoulAdditionTip::setInfo(const SuitLevel& suit)
{
    textWidth = 220;
    int lastLevel = 0;
    for (const auto& row : EquipSoulAddtionTemplateList::list()) lastLevel = row.soulLevel;
    addLevelSuit(*this, suit,
                 {"tarne.equip.equipSoul.allSoulUp", "tarne.equip.equipSoul.attention", lastLevel, soulBonuses});
}

void GemSuitTip::setTip(const GemSuitState& state)
{
    textWidth = 220;
    addGemSuit(*this, state, ordinaryGems, "tarne.gemSuit.tipTitle", {130, 30}, "tarne.gemSuit.tipContent");
}

void TrinketGemSuitTip::setTip(const GemSuitState& state)
{
    textWidth = 240;
    addGemSuit(*this, state, trinketGems, "tarne.trinketGemSuit.tipTitle", {130, 40},
               "tarne.TrinketGemSuit.tipContent");
}

void GemMixSuiteAdditionTip::setTip(const GemMixSum& sum)
{
    textWidth = 270;
    const Tier next = mixTier(sum.nextLevel, sum.count);
    addCountedSuit(*this, mixTier(sum.level, sum.count), next, {130, 30},
                   next ? std::optional(getWord("tarne.gemMixSuit.tipContent", sum.nextLevel)) : std::nullopt);
}

void SaBeastAwakeSuitTip::setInfo()
{
    const int level = game().saintBeastInfo->getTotalAwakeLevel();
    const bool hasNext = level > 0 && level < SaintBeastSuitTemplateList::levelMax();
    addCountedSuit(*this, beastTier(std::max(level, 1)), hasNext ? beastTier(level + 1) : Tier{}, {120, 40},
                   getWord("tarne.SaintBeastSuit.tipDescription"));
}

void addSuitTips(NewTipsUtil& tips)
{
    tips.addTextKind(TipsExtraData::TYPE_BEAST_AWAKE_SUIT,
                     [](std::string_view) { return filledTip(&SaBeastAwakeSuitTip::setInfo); });
}
