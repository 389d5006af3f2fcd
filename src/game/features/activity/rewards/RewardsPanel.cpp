/*
 * Shows one fetched reward as a panel with a title, an optional text and a list of items in two
 * columns. init() takes the parts from the skin and moves and stretches them to fit the text and
 * the rows, and each RewardItem turns one record into a cell and a coloured name. Two ways lead
 * out: doClose() tells the items and runs the confirm callback, while fetchAll() asks for all
 * pending rewards and does neither.
 */
#include "game/features/activity/rewards/RewardsPanel.h"

#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/service/Words.h"
#include "game/core/text/RichTextInfo.h"
#include "game/features/activity/rewards/ShowRewardAlert.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/tips/ColorType.h"
#include "game/features/tower/EnumSkyPalace.h"
#include "game/features/weapon/StweaponTables.h"
#include "game/widgets/cell/ImmortalsCell.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/skin/Label.h"
#include "game/widgets/skin/layout/layouts.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/layout.h"
#include "runtime/event/types.h"

#include <cmath>

using skin::part;

namespace {

constexpr int columns = 2;

constexpr Words word{"qorv.core.view.activityIcon.reward.RewardsPanel."};

// Such an item needs a lookup in a second table, so show() builds another kind of cell for it and
// tellItems() leaves it out.
bool isWeapon(const RewardContentItem& item)
{
    return item.templateID == EnumSkyPalace::WEAPON_TEMPLATE_ID;
}

} // namespace

// --- RewardItem ---

RewardItem::RewardItem() = default;
RewardItem::~RewardItem() = default;

void RewardItem::configChildren()
{
    part<skin::Label>(*this, "EXPitemNum")->setVisible(false);
}

void RewardItem::setData(Value data)
{
    // The old cell goes first, because a line can be given new data, and show() may return without
    // making a new cell.
    ui::disposePart(cell_);
    if (data.truth()) show({.templateID = data["templateID"].toInt(), .num = data["num"].toInt()});
    ListItemBase::setData(std::move(data));
}

void RewardItem::show(const RewardContentItem& item)
{
    const auto* row = ItemTemplateList::getTemplate(item.templateID);
    // Returning here matters, since the end of this method uses cell_ without a check.
    if (!row) return showName("", 0);
    if (isWeapon(item)) {
        const auto* weapon = StweaponTemplateList::getTemplate(item.num);
        if (!weapon) return showName("", 0);
        cell_ = create<ImmortalsCell>(Rect{2, 2, 39, 39});
        cell_->setInfo(weapon);
        showName(weapon->name, weapon->quality);
    } else {
        const auto cell = create<ItemTemplateCell>(0, 0, false, 46, 46);
        cell->setInfo(row);
        cell->setCount(item.num);
        cell->setJinJie(row->sub_category_id == CategoryType::RING && row->item_leve > 0);
        cell_ = cell;
        showName(row->name(), row->quality);
    }
    const auto* frame = part<DisplayObject>(*this, "cellRect");
    cell_->move(frame->x(), frame->y());
    add(cell_);
}

void RewardItem::showName(std::string_view name, int quality)
{
    auto* label = part<skin::Label>(*this, "EXPitemName");
    label->setText(name);
    label->setTextColor(CategoryType::getQualityColor(quality));
}

void RewardItem::dispose()
{
    ui::disposePart(cell_);
    ListItemBase::dispose();
}

// --- RewardsPanel ---

RewardsPanel::RewardsPanel(RewardContent reward, Fn cbConfirm, bool hasReward, double mode, bool toCenter)
    : HPanel(mode, toCenter), reward_(std::move(reward)), cbConfirm_(std::move(cbConfirm)), hasReward_(hasReward)
{
}

void RewardsPanel::init()
{
    HPanel::init();
    setSkin(skin::layout("rewardsPanelSkin"));
    auto& bottom = *part<skin::Container>(*this, "bottom");
    auto& lines = *part<skin::List>(bottom, "list");
    auto& confirm = *part<skin::Button>(bottom, "btnGet");
    auto& getAll = *part<skin::Button>(bottom, "btnGetAll");
    auto& background = *part<DisplayObject>(bottom, "bg");

    part<skin::Label>(*this, "EXPtitle")->setText(reward_.title);
    confirm.setLabelContent(LanguageManager::getWord("qorv.common.sure"));
    confirm.on(ev::click, this, &RewardsPanel::doClose);
    getAll.setLabelContent(word("lan0"));
    getAll.on(ev::click, this, &RewardsPanel::fetchAll);
    getAll.setVisible(hasReward_);
    // With the other button hidden, this one is centred: 80 wide in a part 300 wide, it goes to x
    // = 110.
    if (!hasReward_) confirm.setX((bottom.width() - confirm.width()) / 2);
    // The list and the buttons start where the text ends. Without a text the position from the
    // skin stays.
    if (!reward_.content.empty()) bottom.setY(addContentText());

    lines.columnCount = columns;
    lines.horizontalGap = -2;
    lines.verticalGap = 1;
    // The layout has room for one row, and the empty list is as high as one row.
    const int rows = (static_cast<int>(reward_.rewardItems.size()) + columns - 1) / columns;
    // Five items make (5 + 1) / 2 = 3 rows, so two rows are extra. No items make 0 rows, and max()
    // keeps the extra height from going below zero.
    const double extra = std::max(0, rows - 1) * (lines.height() + lines.verticalGap);
    confirm.setY(confirm.y() + extra);
    getAll.setY(getAll.y() + extra);
    background.setHeight(background.height() + extra + 3);
    // Has to follow the moves of `bottom` and the button, because the height is taken from where
    // the button ends.
    part<DisplayObject>(*this, "SImg3")->setHeight(bottom.y() + confirm.y() + confirm.height() + 20);
    // Moving up by half the height of the extra rows spreads them evenly above and below.
    setY(y() - extra / 2);

    for (const auto& item : reward_.rewardItems) {
        const auto line = create<RewardItem>();
        lines.add(line);
        line->setData(record({{"templateID", item.templateID}, {"num", item.num}}));
    }
}

double RewardsPanel::addContentText()
{
    constexpr int size = 13;
    RichTextInfo text;
    text.parse("  " + reward_.content);

    const auto label = ui::staticText(
        ui::formatWith(ui::textFormat(size, ColorType::GREEN_3D), {.align = Align::centre, .letterSpacing = 0}));
    label->setWordWrap(true);
    label->setText(text.message);
    // A span has a start and a length, but applyFormat() is given a start and an end: index 3 with
    // length 4 becomes 3 and 7. The length toTheEnd is passed on as -1.
    for (const auto& span : text.formatList)
        label->applyFormat(span.textFormat, span.index,
                           span.length == RichTextFormatInfo::toTheEnd ? -1 : span.index + span.length);
    label->setWidth(375);
    // An estimate of the height: 60 characters give 13 * 60 / 355, rounded up to 3 lines of 13,
    // and with the 10 added that is 49.
    label->setHeight(10 + size * std::ceil(size * static_cast<double>(utf16Length(text.message)) / 355));
    label->move(35, 37);
    add(label);
    return label->y() + label->height();
}

void RewardsPanel::tellItems(RewardContent reward)
{
    // The `num` of a weapon is an id, not a count.
    std::erase_if(reward.rewardItems, isWeapon);
    const std::string told = ShowRewardAlert::describeItems(reward, word("lan2"), word("lan1"));
    if (!told.empty()) noticeText(told);
}

void RewardsPanel::doClose()
{
    // Only the first call gets through, so the callback can't run twice, nor after fetchAll().
    if (std::exchange(answered_, true)) return;
    // The callback may drop the last other reference to the panel, which is still needed for
    // dispose().
    const Ref<RewardsPanel> held(this);
    tellItems(reward_);
    if (cbConfirm_) cbConfirm_();
    dispose();
}

void RewardsPanel::fetchAll()
{
    answered_ = true;
    GetRewardHandler::getAllRewards();
    dispose();
}
