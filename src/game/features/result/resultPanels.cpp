/*
 * Fills and positions the three kinds of result panel. The base class calls build() once from
 * setResult(), when the rewards are already sorted, and place() when the game size changes on
 * stage. The panel for monsters splits the rewards into lines of money and a row of items, and the
 * one for players lists them by name. The simple panel takes no rewards and moves itself instead
 * of its content.
 */
#include "game/features/result/resultPanels.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/common/display.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/weapon/StweaponTables.h"
#include "game/widgets/cell/ImmortalsCell.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/numbers.h"

namespace {

constexpr int usualTicks = 100;
// Both reward panels stop at this number, and addItems() also measures from it how far the item
// row moves up.
constexpr int maxLines = 2;

// An icon with its count.
class RewardItem : public Container, public virtual IDispose {
public:
    void setRewardInfo(int templateID, int64_t num)
    {
        // For this id `num` isn't an amount but the id of the weapon's own template. With `num`
        // 305 the cell shows weapon 305 and the label says "1".
        const bool weapon = templateID == EnumSkyPalace::WEAPON_TEMPLATE_ID;
        if (weapon) {
            cell_ = create<ImmortalsCell>(Rect{2, 2, 39, 39});
            cell_->setInfo(StweaponTemplateList::getTemplate(toInt32(num)));
        } else {
            cell_ = create<ItemTemplateCell>(0, 0);
            cell_->setInfo(ItemTemplateList::getTemplate(templateID));
        }
        add(cell_);

        const auto count = create<ui::MAssetLabel>("", ui::MAssetLabel::LABELTYPE_11, TextField::AutoSize::right);
        count->move(40, 28);
        count->setValue(weapon ? "1" : std::to_string(num));
        add(count);
    }

    void dispose() override
    {
        // ResultPanel::dispose() reaches this through IDispose when it empties the content, and
        // the cell is disposed of along with its item.
        ui::disposePart(cell_);
        removeAll();
    }

private:
    Ref<BaseCell> cell_;
};

void centreMoved(DisplayObject& object, Point by)
{
    // Centring comes first and sets the position afresh, so repeated calls don't add up the
    // offset.
    centreInGame(object, Half::exact);
    object.move(object.x() + by.x, object.y() + by.y);
}

} // namespace

// --- Against monsters ---

PveBattleResultPanel::PveBattleResultPanel(std::string_view kind) : ResultPanel(usualTicks), kind(kind) {}

void PveBattleResultPanel::build()
{
    // A defeat of any other kind shows just light and title, without background, rewards or hint.
    const bool rewarded = won() || kind == WORLD_BOSS || kind == DREAM_LAKE;
    // The background is added first so that the later pieces lie on top of it.
    if (rewarded) addBackground();
    addLight();
    addTitle();
    if (!rewarded) return;
    addItems(addMoney());
    addHint("qorv.core.view.battleResult.PveBattleResultPanel.lan0");
}

int PveBattleResultPanel::addMoney()
{
    const auto gained = LanguageManager::getWord("qorv.core.view.battleResult.PveBattleResultPanel.lan1");
    int lines = 0;
    for (const auto& entry : rewards()) {
        // An entry without a template has no name to show. It is skipped without using up a line.
        const auto* money = entry.isMoney() ? ItemTemplateList::getTemplate(entry.templateID) : nullptr;
        if (!money) continue;
        const Point at = placeOf(lines == 0 ? "battleResult.winExpBg" : "battleResult.winCopperBg");
        // The amount stands 110 to the right of the name: a line at (10, 20) has its name at (55,
        // 26) and its amount at (165, 26).
        addAmount(entry.num, addLine(at, gained + money->name() + ": ") + Point{110, 0});
        if (++lines == maxLines) break;
    }
    return lines;
}

void PveBattleResultPanel::addItems(int lines)
{
    // This also holds for an empty list, so no empty item row is drawn.
    if (std::ranges::all_of(rewards(), &RewardEntry::isMoney)) return;
    // With fewer lines of money the row of items moves up.
    const Point shift{0, -30.0 * (maxLines - lines)};
    // With two lines of money the row keeps its place, with one it moves up by 30 and with none by
    // 60. The three places below share this shift and so stay together.
    addArt("battleResult.winExpBg", placeOf("battleResult.winItemBg") + shift);
    addArt("battleResult.getItemText", placeOf("battleResult.getItemText") + shift);
    Point at = placeOf("battleResult.cell1") + shift;
    for (const auto& entry : rewards()) {
        if (entry.isMoney()) continue;
        const auto item = create<RewardItem>();
        item->setRewardInfo(entry.templateID, entry.num);
        addPiece(item, at);
        // Cells follow each other at steps of 50, so a first one at x 20 is followed by 70 and
        // 120. There is no limit on their number.
        at.x += 50;
    }
}

void PveBattleResultPanel::place()
{
    // A defeat moves the content 40 to the left and 140 up, except for WORLD_BOSS, which stays
    // centred like a victory.
    centreMoved(content(), won() || kind == WORLD_BOSS ? Point{} : Point{-40, -140});
}

// --- Against players ---

PvpBattleResultPanel::PvpBattleResultPanel(std::string description, Fn onClosed, bool autoClose)
    : ResultPanel(usualTicks, autoClose), description(std::move(description)), onClosed_(std::move(onClosed))
{
}

void PvpBattleResultPanel::build()
{
    // The cover is drawn on the panel itself, not in the content, so clicks beside the visible
    // pieces reach the panel and close it.
    coverGame();
    addBackground();
    addLight();
    addTitle();
    if (!description.empty()) {
        const auto text = ui::wrappedText(ui::textFormat(12, 0xFFFFFF));
        text->setWidth(320);
        text->setHeight(40);
        text->setHtmlText(description);
        addPiece(text, placeOf("battleResult.desc"));
    }
    addRows();
    addHint("qorv.core.view.battleResult.PvpBattleResultPanel.lan0");
}

void PvpBattleResultPanel::addRows()
{
    int rows = 0;
    for (const auto& entry : rewards()) {
        const auto* item = ItemTemplateList::getTemplate(entry.templateID);
        // The template's name takes precedence, and the entry's own name serves rewards that have
        // no template.
        const std::string name = item ? item->name() : entry.name;
        // Such entries don't count as rows, so a later reward can still take the place.
        if (entry.num == 0 || name.empty()) continue;
        const std::string caption = name + ": ";
        const Point at = addLine(placeOf(rows == 0 ? "battleResult.reputationBg" : "battleResult.loseexpBg"), caption);
        // The amount follows the caption at 7 for each width unit plus one unit of gap: a caption
        // of 9 units puts it 70 to the right.
        addAmount(entry.num, at + Point{7.0 * (widthUnits(caption) + 1), 1});
        if (++rows == maxLines) break;
    }
}

void PvpBattleResultPanel::coverGame()
{
    hitArea(graphics(), {0, 0, 1.0 * config().GAME_WIDTH, 1.0 * config().GAME_HEIGHT});
}

void PvpBattleResultPanel::place()
{
    centreInGame(content(), Half::exact);
    // The cover must follow the new game size as well.
    coverGame();
}

void PvpBattleResultPanel::disposed()
{
    // The cover isn't among the pieces that dispose() removes, so it has to be cleared here.
    graphics().clear();
    // The member is emptied before the call, so the callback can't run a second time even if it
    // leads back here.
    if (const auto call = std::exchange(onClosed_, nullptr)) call();
}

// --- The title alone ---

SimpleResultPanel::SimpleResultPanel() : ResultPanel(35) {}

void SimpleResultPanel::build()
{
    // An explicit point replaces the place from the battle art, so the light stands at the
    // content's origin.
    addLight(Point{});
    addTitle(Point{won() ? 88.0 : 112.0, 27});
}

void SimpleResultPanel::place()
{
    centreMoved(*this, {5, -140});
}
