/*
 * Builds the sheet of a character: equipment cells, indicators for suits, battle power, badges and
 * the auras around the figure. configChildren() finds or creates the parts, and initialEvents()
 * then attaches tips to them, so it has to run second. checkStrength() is the way in for
 * everything about suits: it updates each indicator and chooses the aura. The hover functions work
 * out their suit anew from equipArray_, so that list must match the one given to checkStrength()
 * for tip and indicator to agree.
 */
#include "game/features/player/sheet/RoleCharacterPanel.h"

#include "game/core/app/GlobalData.h"
#include "game/core/art/ColorUtils.h"
#include "game/core/common/types/EffectType.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/equip/GemTables.h"
#include "game/features/player/DetailPlayerInfo.h"
#include "game/features/player/sheet/RoleCell.h"
#include "game/features/player/sheet/RoleCellEmpty.h"
#include "game/features/player/sheet/sheetAuras.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/kinds/suitTips.h"
#include "game/features/vip/VipBrennModel.h"
#include "game/features/vip/VipIcon.h"
#include "game/widgets/ui/label/BaseNumberPainter.h"
#include "game/widgets/ui/layout.h"
#include "game/world/figure/ICharacter.h"
#include "runtime/base/numbers.h"

namespace {

// Names in the layout, by place of equipment.
constexpr std::string_view placeholders[]{"EXPhat",  "EXPcloth", "EXPweapon", "EXPnecklace", "EXPcuff", "EXPshose",
                                          "EXPring", "EXPwing",  "EXPmark",   "EXPcommand",  "EXPruyi"};

// The caption is only a first one; the check functions further down replace it for each indicator.
skin::Button* indicator(const skin::Component& panel, std::string_view name, std::string caption)
{
    auto* button = skin::part<skin::Button>(panel, name);
    if (auto* label = button->label()) label->setNoFilterFlag(true);
    button->setLabelContent(std::move(caption));
    return button;
}

// An indicator that isn't reached is grey and disabled, but still takes the pointer for its tip.
void showReached(skin::Button& button, bool reached, std::string caption)
{
    ColorUtils::setGray(button, !reached);
    button.setEnabled(reached);
    button.setTakesPointer(true);
    button.setLabelContent(std::move(caption));
}

std::string levelCaption(int level)
{
    return "Lv." + std::to_string(level);
}

void showTipAt(Point at, const Value& tip)
{
    NewTipsUtil::getInstance().show(tip, nullptr, {at.x, at.y, 0, 0});
}

} // namespace

RoleCharacterPanel::RoleCharacterPanel() = default;
RoleCharacterPanel::~RoleCharacterPanel() = default;

// --- Building ---

void RoleCharacterPanel::configChildren()
{
    Panel::configChildren();
    nameLabel_ = skin::part<skin::Label>(*this, "EXPplayerName");
    nameLabel_->setEnabled(true);

    fightPowerLabel_ = skin::part<DisplayObject>(*this, "EXPfightPowerLabel");
    battlePowerText_ = create<ui::BaseNumberPainter>();
    // Centres a number 10 high beside its label: for a label 20 high it starts 5 below the label's
    // top.
    battlePowerText_->move(fightPowerLabel_->x() + fightPowerLabel_->width() + 5,
                           fightPowerLabel_->y() + halfDown(fightPowerLabel_->height() - 10));
    add(battlePowerText_);

    createEquipCell();

    // The layout's part only marks the position; the real icon is created and placed over it.
    const auto* vipPlace = skin::part<DisplayObject>(*this, "vipIcon");
    vipIcon_ = create<VipIcon>();
    vipIcon_->move(vipPlace->x() + 4, vipPlace->y());
    add(vipIcon_);

    soulBtn_ = skin::child<skin::Button>(*this, "soul");
    flowerBtn_ = skin::child<skin::Button>(*this, "flower");
    gemRefineBtn_ = skin::child<skin::Button>(*this, "gem");
    marryBtn_ = skin::child<skin::Button>(*this, "marryFlag");
    strengBtn_ = indicator(*this, "streng", "+9");
    shineBtn_ = indicator(*this, "shine", " ");
    gemSuitBtn_ = indicator(*this, "gemSuit", "");
    trinketGemSuitBtn_ = indicator(*this, "TrinketGemSuit", "");
    equipSoulBtn_ = indicator(*this, "equipSoul", "");
    gemMixSuiteBtn_ = indicator(*this, "equipSoulSuite", "");
    vipBrennBtn = skin::part<skin::Container>(*this, "vipBrenn");
    vipBrennBtn->setHandCursor(true);
    vipBrennLv_ = skin::part<skin::Label>(*vipBrennBtn, "EXPlevel");

    // Comes last, when all parts that an update might touch exist.
    onRoleLevelUpdate();
}

void RoleCharacterPanel::createEquipCell()
{
    using Handler = RoleCell::ClickHandler;
    for (const auto name : placeholders) {
        const auto* placeholder = skin::part<DisplayObject>(*this, name);
        const auto cell = create<RoleCell>(Handler(this, &RoleCharacterPanel::clickHandler),
                                           Handler(this, &RoleCharacterPanel::doubleClickHandler), Rect{0, 0, 45, 45});
        // Read before the cell is appended, so the first cell gets place 0 and "EXPring", the
        // seventh name, gets 6. The order of the names must therefore follow the numbering of the
        // places; showEquipSelectEffect() also finds a cell by this index.
        cell->place = static_cast<int>(roleBagCells_.size());
        cell->move(placeholder->x() + 2, placeholder->y() + 2);
        add(cell);
        roleBagCells_.push_back(cell);
    }
}

void RoleCharacterPanel::initialEvents()
{
    using Self = RoleCharacterPanel;
    // Joins a part to the member function that shows its tip. The results live in hovers_, and
    // clearing that list in removeEvents() gives them up.
    const auto hover = [this](DisplayObject& target, void (Self::*over)(Point)) {
        return create<HoverTip>(target, Callback<Point>(this, over));
    };
    hovers_ = {hover(*strengBtn_, &Self::strengthOverHandler), hover(*shineBtn_, &Self::godcastOverHandler),
               hover(*gemSuitBtn_, &Self::onGemSuitOver),      hover(*trinketGemSuitBtn_, &Self::onTrinketGemSuitOver),
               hover(*equipSoulBtn_, &Self::onEquipSoulOver),  hover(*gemMixSuiteBtn_, &Self::onGemMixSuiteOver),
               hover(*vipBrennBtn, &Self::onVipBrennOver)};
    vipBrennBtn->on(ev::click, this, &Self::onVipBrennClick);
}

void RoleCharacterPanel::removeEvents()
{
    hovers_.clear();
    // The button is missing if the panel is disposed of before its parts were fetched.
    if (vipBrennBtn) vipBrennBtn->off(ev::click, this, &RoleCharacterPanel::onVipBrennClick);
}

void RoleCharacterPanel::dispose()
{
    if (isDisposed()) return;
    const Ref<RoleCharacterPanel> held(this);
    // Tips and clicks end first, so none can reach a panel that is half taken apart.
    removeEvents();
    hideAllEffect();
    // These parts may lie outside the panel. All others go with its children.
    ui::disposePart(character_);
    ui::disposePart(equipSelectEffect_);
    ui::disposePart(roleCellEmptyDrag_);
    // Empties roleBagCells_ before the cells go, so nothing called meanwhile finds a disposed cell
    // in it.
    for (const auto& cell : std::exchange(roleBagCells_, {})) cell->dispose();
    Panel::dispose();
}

// --- Battle power and the operator's badge ---

void RoleCharacterPanel::setBattlePowerNum(int value, std::string_view numSourceName)
{
    constexpr int inARow = 0;
    constexpr int centred = 2;
    battlePowerText_->render(std::to_string(value), numSourceName, ui::BaseNumberPainter::ONE_NUMBER_SIZE_1, inARow,
                             centred, NUM_RENDER_GRAP);
    // Shifts the number 10 to the left of where configChildren() put it: beside a label at x 100
    // with width 60 it moves from 165 to 155.
    battlePowerText_->setX(fightPowerLabel_->x() + fightPowerLabel_->width() - 5);
}

void RoleCharacterPanel::resetVipBrennBtn()
{
    // Three separate conditions: the badge shows on a matching platform, has colour for a VIP, and
    // bears a number for a level above 0. Without vipBrennInfo it is hidden, grey and blank.
    vipBrennBtn->setVisible(vipBrennInfo && VipBrennInfo::isBrenn(game().platform));
    ColorUtils::setGray(*vipBrennBtn, !(vipBrennInfo && vipBrennInfo->isVip()));
    vipBrennLv_->setText(vipBrennInfo && vipBrennInfo->vipLevel > 0 ? std::to_string(vipBrennInfo->vipLevel) : "");
}

void RoleCharacterPanel::onVipBrennOver(Point at)
{
    using LanguageManager::getWord;
    if (!vipBrennInfo) return;
    // The text contains the word "value" as a placeholder, and its first occurrence gives way to
    // the level.
    showTipAt(at, vipBrennInfo->isVip() ? replaceFirst(getWord("tarne.vipBrenn.characterVipLv"), "value",
                                                       std::to_string(vipBrennInfo->vipLevel))
                                        : getWord("tarne.vipBrenn.characterVipNone"));
}

void RoleCharacterPanel::onVipBrennClick()
{
    game().vipBrennModel->panelStatusSwitchRequest();
}

// --- Suits ---

void RoleCharacterPanel::checkStrength(const ItemList& equipList, const DetailPlayerInfo* info)
{
    const SuitLevel suit = strengthenSuit(equipList);
    // The caption shows the suit's level even when it isn't reached, but the field stays 0. An
    // unreached suit of level 9 gives a grey "+9" and no aura.
    allStrengLv_ = suit.reached() ? suit.level : 0;
    showReached(*strengBtn_, suit.reached(), '+' + std::to_string(suit.level));
    // The old auras must go first, because the functions that show an aura do nothing while one of
    // its kind exists.
    hideAllEffect();
    if (allStrengLv_ != 0) showAllStrengEffet(allStrengLv_);

    // Has to follow the aura for strengthening, which a reached god-casting suit replaces.
    checkGodcast(equipList, info);
    chekckGemSuit(equipList);
    checkTrinketGemSuit(equipList);
    checkEquipSoul(equipList);
    checkGemMixSuite(equipList);
}

void RoleCharacterPanel::checkGodcast(const ItemList& equipList, const DetailPlayerInfo* info)
{
    const SuitLevel suit = godcastSuit(equipList);
    allGodcastLv_ = suit.reached() ? suit.level : 0;
    // An unreached suit is captioned as level 1, whatever level it aims at; a reached suit of
    // level 3 reads " 3".
    showReached(*shineBtn_, suit.reached(), ' ' + std::to_string(std::max(allGodcastLv_, 1)));
    // Without a figure the caption is still right, but there is nothing to put an aura around.
    if (allGodcastLv_ == 0 || !character_) return;
    hideAllEffect();
    showAllGodcastEffet(allGodcastLv_, info);
}

void RoleCharacterPanel::chekckGemSuit(const ItemList& equipList)
{
    const GemSuitState state = GemAdditionList::getListByEquip(equipList);
    const auto& ids = GemAdditionList::idList();
    const auto* suit = GemAdditionList::getTemplate(state.current);
    // Lit once the state is past the first id. With ids 1, 2 and 3, current 0 and next 1 stay
    // grey, while current 1 and next 2 are lit. The test for an empty list comes first because
    // front() needs an element. Without a current suit the caption is "Lv.5".
    showReached(*gemSuitBtn_, !ids.empty() && std::max(state.current, state.next) > ids.front(),
                levelCaption(suit ? suit->gemLv : 5));
}

void RoleCharacterPanel::checkTrinketGemSuit(const ItemList& equipList)
{
    const GemSuitState state = TrinketGemSuitTemplateList::getActiveInfo(&equipList);
    const auto* first = TrinketGemSuitTemplateList::firstSuitInfo();
    const auto* suit = TrinketGemSuitTemplateList::getInfoByGemLevel(state.current);
    // The first suit also needs its number of gems, higher ones don't. If it has level 1 and asks
    // for 6 gems, level 1 with 5 gems stays grey, with 6 it is lit, and level 2 is lit at any
    // count. With an empty table `first` is null and nothing is reached.
    showReached(*trinketGemSuitBtn_, first && (state.current > first->gemLv || state.currentCount >= first->gemAmount),
                suit ? levelCaption(suit->gemLv) : "");
}

void RoleCharacterPanel::checkEquipSoul(const ItemList& equipList)
{
    const SuitLevel suit = equipSoulSuit(equipList);
    // Level 0 never counts as reached, whatever reached() says; the caption then falls back to
    // "Lv.5".
    const bool reached = suit.level > 0 && suit.reached();
    equipSoulBtn_->setPseudoDisabled(!reached);
    equipSoulBtn_->setLabelContent(levelCaption(reached ? suit.level : 5));
}

void RoleCharacterPanel::checkGemMixSuite(const ItemList& equipList)
{
    const GemMixSum sum = gemMixSuit(equipList);
    gemMixSuiteBtn_->setPseudoDisabled(sum.level <= 0);
    // The number changes its meaning: with a level it is the present count, without one the next
    // level to aim for. Level 2 with a count of 14 reads "+14"; level 0 with 10 as the next level
    // reads "+10".
    gemMixSuiteBtn_->setLabelContent('+' + std::to_string(sum.level > 0 ? sum.count : sum.nextLevel));
}

void RoleCharacterPanel::strengthOverHandler(Point at)
{
    showTipAt(at, filledTip(&EquipStrengthTip::setInfo, strengthenSuit(equipArray_)).main);
}

void RoleCharacterPanel::godcastOverHandler(Point at)
{
    showTipAt(at, filledTip(&EquipGodcastTip::setInfo, godcastSuit(equipArray_)).main);
}

void RoleCharacterPanel::onGemSuitOver(Point at)
{
    showTipAt(at, filledTip(&GemSuitTip::setTip, GemAdditionList::getListByEquip(equipArray_)).main);
}

void RoleCharacterPanel::onTrinketGemSuitOver(Point at)
{
    showTipAt(at, filledTip(&TrinketGemSuitTip::setTip, TrinketGemSuitTemplateList::getActiveInfo(&equipArray_)).main);
}

void RoleCharacterPanel::onEquipSoulOver(Point at)
{
    showTipAt(at, filledTip(&EquipSoulAdditionTip::setInfo, equipSoulSuit(equipArray_)).main);
}

void RoleCharacterPanel::onGemMixSuiteOver(Point at)
{
    showTipAt(at, filledTip(&GemMixSuiteAdditionTip::setTip, gemMixSuit(equipArray_)).main);
}

// --- Effects ---

void RoleCharacterPanel::placeByFigure(BaseLoadEffect& aura, Point offset) const
{
    // Needs a figure; both callers return early when there is none.
    aura.move(character_->x() + offset.x, character_->y() + offset.y);
}

void RoleCharacterPanel::showAllStrengEffet(int lv)
{
    // An aura that is already there stays, even for another level, so a caller who wants a new one
    // must call hideAllEffect() first.
    if (allStrengEffect_ || !character_) return;
    allStrengEffect_ = sheetAuras::strength(lv);
    if (!allStrengEffect_) return;
    placeByFigure(*allStrengEffect_, sheetAuras::strengthOffset);
    add(allStrengEffect_);
    allStrengEffect_->play();
}

void RoleCharacterPanel::showAllGodcastEffet(int lv, const DetailPlayerInfo* info)
{
    if (allGodcastEffectAdd_ || !character_) return;
    allGodcastEffectAdd_ = sheetAuras::godcast(lv);
    if (!allGodcastEffectAdd_) return;
    // Without `info` the fixed offset applies: a figure at 100, 200 gets its aura at 270, 288.
    // With `info` there may be no offset, and the aura then isn't moved.
    if (const auto offset = info ? sheetAuras::godcastOffset(*info, {158, 88}) : Point{170, 88})
        placeByFigure(*allGodcastEffectAdd_, *offset);
    add(allGodcastEffectAdd_);
    allGodcastEffectAdd_->setBlendMode("add");
    allGodcastEffectAdd_->play();
}

void RoleCharacterPanel::hideAllEffect()
{
    ui::disposePart(allStrengEffect_);
    ui::disposePart(allGodcastEffectAdd_);
}

void RoleCharacterPanel::showEquipSelectEffect(DataEvent& event)
{
    // Comes before the checks, so an event without a usable place still ends the former selection.
    hideEquipSelectEffect();
    const Value place = event.data["place"];
    // The place comes from outside, so it must be a whole number before it is converted, and must
    // lie within the list: with eleven cells, 0 to 10 pass and 11 doesn't. std::ssize is signed,
    // which keeps the comparison with an int free of unsigned conversion.
    if (!stage() || !place.isWhole() || place.toInt() < 0 || place.toInt() >= std::ssize(roleBagCells_)) return;
    const auto& cell = roleBagCells_[place.toInt()];
    // Only an empty place is marked.
    if (cell->itemInfo()) return;

    // An effect that has played to its end no longer knows its movie.
    if (!equipSelectEffect_ || !equipSelectEffect_->info()) {
        equipSelectEffect_ = create<BaseLoadEffect>(MovieTemplateList::getMovie(EffectType::SElECT_EFFECT));
        equipSelectEffect_->move(-3, -3);
    }
    // As a child of the cell the effect keeps its offset of -3, -3 from whichever cell it is in,
    // so reusing it needs no new move.
    cell->add(equipSelectEffect_);
    equipSelectEffect_->play();
}

void RoleCharacterPanel::hideEquipSelectEffect()
{
    if (!equipSelectEffect_) return;
    // Stopped and detached but not disposed of, so that showEquipSelectEffect() can use it again.
    equipSelectEffect_->stop();
    equipSelectEffect_->removeFromParent();
}
