/*
 * Builds tips for figures in battle and keeps their bars up to date. A setItemInfo() places texts
 * and bars at fixed points and then calls follow(), which listens to the figure's record. Each
 * event goes through changed() to the subclass's refresh(), which sets the bars by their index.
 * The order of the addBar() calls is therefore tied to the indices in refresh(). dispose() ends
 * the listening before it takes the bars away.
 */
#include "game/features/tips/kinds/battleTips.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/common/characters.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/text/markupText.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/beast/SaintBeastTables.h"
#include "game/features/beast/SaintTempleTables.h"
#include "game/features/partner/PartnerEvents.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/widgets/ui/bar/ProgressBar.h"
#include "game/world/scene/MonsterTables.h"
#include "runtime/base/numbers.h"

using namespace ColorType;
using LanguageManager::getWord;

namespace {

constexpr Point namePlace{10, 10};

// Limits the value before the conversion, because life totals can exceed an int: 3,000,000,000
// becomes 2,147,483,647, and a negative value becomes 0.
int barValue(double value)
{
    return toInt32(std::clamp<double>(value, 0, std::numeric_limits<int>::max()));
}

} // namespace

// --- What they have in common ---

BaseFigureTip::BaseFigureTip(Point size) : size_(size) {}

BaseFigureTip::~BaseFigureTip() = default;

void BaseFigureTip::show(int)
{
    // The height is taken from size_ and not from the parts that were added. So size_ must be
    // final by now, including what addMatrixEffect() adds to it.
    currentHeight_ = toInt32(size_.y) - LEADING;
    NewBaseDynamicTips::show(toInt32(size_.x));
}

void BaseFigureTip::dispose()
{
    // The exchange empties record_ first, so a second dispose() finds nothing to detach, and a
    // changed() that still arrives does nothing.
    if (const auto record = std::exchange(record_, nullptr)) record->off(eventType_, this, &BaseFigureTip::changed);
    for (const auto& bar : std::exchange(bars_, {})) bar->dispose();
    NewBaseDynamicTips::dispose();
}

void BaseFigureTip::addBar(std::string_view fill, double value, double total, Point at, bool overflow)
{
    // The bar's position in bars_ is the index that setBar() expects: the first bar added is 0,
    // the next is 1.
    const auto& bar =
        bars_.emplace_back(create<ui::ProgressBarII>(AssetUtil::getView(fill), barValue(value), barValue(total), true,
                                                     false, AssetUtil::getView("battleBar.bloodPool"), nullptr, 1,
                                                     ui::ProgressBar::plain, "", DirectType::RIGHT, false, overflow));
    bar->move(at);
    add(bar);
}

void BaseFigureTip::setBar(size_t index, double value) const
{
    // at() throws if no bar has been added under that index.
    bars_.at(index)->setCurrentValue(barValue(value));
}

// Call this once per tip, since dispose() detaches just the record stored last. Only a view of
// `type` is kept, so its characters must outlive the listening; a literal or a constant will do.
void BaseFigureTip::follow(const Ref<Dispatcher>& record, std::string_view type)
{
    record_ = record;
    eventType_ = type;
    record->on(type, this, &BaseFigureTip::changed);
}

// An earlier listener of the same event may have hidden the tip.
void BaseFigureTip::changed()
{
    if (record_) refresh(*record_);
}

// --- BattlePartnerTips ---

void BattlePartnerTips::setItemInfo(const Ref<PartnerInfo>& partner)
{
    // The level is placed by the measured width of the name, so the name must be added first. A
    // name at x = 10 that is 40 wide puts the level at 10 + 40 + 5 = 55.
    const TextField& name = addPlainTitle(partner->partnerName(), namePlace);
    addStringWithLoc("(Lv." + std::to_string(partner->level) + ")", DEFAULT_FORMAT(), false,
                     name.x() + name.width() + 5, 12);
    addStringWithLoc(getWord("qorv.common.life4"), getTextFormat(YELLOW_DD), false, OFFSET, 30);
    addStringWithLoc(getWord("qorv.common.fury4"), getTextFormat(YELLOW_DD), false, OFFSET, 50);
    // Life becomes bar 0 and fury bar 1, as refresh() expects.
    addBar("battleBar.blood", static_cast<double>(partner->battleCurrentHp()),
           static_cast<double>(partner->battleTotalHp()), {50, 32});
    addBar("battleBar.furyLine", partner->battleCurrentFury(), partner->battleCastFury(), {50, 52}, true);
    follow(partner, PartnerInfoUpdateEvent::UPDATE_BATTLE_INFO);
}

void BattlePartnerTips::refresh(const Dispatcher& record) const
{
    // The cast holds because setItemInfo() passes nothing but a PartnerInfo to follow().
    const auto& partner = static_cast<const PartnerInfo&>(record);
    setBar(0, static_cast<double>(partner.battleCurrentHp()));
    setBar(1, partner.battleCurrentFury());
}

Container& BattlePartnerTips::myParent() const
{
    return api().layerManager->getBattleTip();
}

// --- BattleIllusionMonsterTips ---

void BattleIllusionMonsterTips::setItemInfo(const Ref<BattleIllusionItemInfo>& monster)
{
    if (const auto* kind = MonsterBattleList::getBattleMonsterTemplate(monster->monsterTempId))
        addPlainTitle(kind->monsterName, namePlace);
    // With a type other than 0, the level is shown as a number. With type 0 it is a step of the
    // dragon beast, shown by the step's name, and a step without a row adds no line.
    if (monster->type != 0)
        addLabelled(getWord("qorv.friends.mainPanel_levelTxt", monster->level), 30);
    else if (const auto* step =
                 SaintBeastUpgradeTemplateList::getInfoByIdAndStep(EnumSaintBeast::BEAST_TYPE_DRAGON, monster->level))
        addLabelled(getWord("qorv.common.class", step->name), 30);
    addMatrixEffect(monster->matrixTempId);
    addBar("battleBar.blood", monster->currentHp, monster->totalHp, {OFFSET, 50});
    follow(monster, "change");
}

// Adds a text in two colours, which meet at its full-width colon.
void BattleIllusionMonsterTips::addLabelled(std::string_view text, double y)
{
    const Texts parts = split(text, "：");
    // With "A：5", the part up to and including the colon is yellow and the "5" is blue. A text
    // without that colon stays yellow throughout.
    const std::string html = parts.size() > 1 ? fontRun(parts[0] + "：", YELLOW_DD, 12) + fontRun(parts[1], BLUE_9B, 12)
                                              : fontRun(text, YELLOW_DD, 12);
    addStringWithLoc(html, {}, true, OFFSET, y);
}

void BattleIllusionMonsterTips::addMatrixEffect(int effectId)
{
    const auto* effect = MatrixEffectTemplateList::getTemplate(effectId);
    if (!effect) return;
    addStringWithLoc(getWord("tarne.saintBeastFairy.matrixCellSkillTitle", effect->name), {}, true, OFFSET, 70);
    // `grown` is the space used below the tip's basic height, beginning with the measured height
    // of the description. If that is 40 and there are two attributes, they stand at 95 + 40 = 135
    // and 95 + 55 = 150. `grown` ends at 70, and the tip's height rises from 110 to 180.
    double grown = addStringWithLoc(effect->desc, {}, true, OFFSET, 90).height();
    for (const auto& attribute : NormalAttributeInfo::parse(effect->attributes)) {
        addLabelled(attribute.discription, 95 + grown);
        grown += 15;
    }
    size_.y += grown;
}

void BattleIllusionMonsterTips::refresh(const Dispatcher& record) const
{
    setBar(0, static_cast<const BattleIllusionItemInfo&>(record).currentHp);
}

void addBattleTips(NewTipsUtil& tips)
{
    tips.addKind<BattleIllusionItemInfo>([](BattleIllusionItemInfo& monster, const TipsExtraData&) {
        // The tip gets a counted reference, since it listens to the monster's record for as long
        // as it shows.
        return filledTip(&BattleIllusionMonsterTips::setItemInfo, Ref(&monster));
    });
}
