/*
 * Builds one row of goods and keeps it in step with the discounts. init() looks up the goods and
 * stops early when they can't be sold, which leaves the parts null and the row empty. Otherwise
 * build() creates the parts, showGoods() fills in price, currency and mark, and refreshDiscount()
 * chooses between the discount and the mall's goods. Both discount events lead back to
 * refreshDiscount(), which redraws the row and then has limitCount() correct the count.
 */
#include "game/features/mall/BuyItemView.h"

#include "game/core/app/GlobalData.h"
#include "game/core/art/AssetUtil.h"
#include "game/core/bus/bus.h"
#include "game/core/common/characters.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/bar/NumberBar.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/layout.h"

using ui::MAssetLabel;

namespace {

constexpr double margin = 12;
constexpr double textLeft = 74;
constexpr double valueLeft = 156;
constexpr double priceTop = 29;
constexpr double countTop = 51;

// An item of this category keeps showing its last discount.
constexpr int discountCategory = 6;

std::string_view currencyArt(int payType)
{
    switch (payType) {
    case MoneyType::USER_YB:
        return "shared.pubImage7";
    case MoneyType::USER_LJ:
        return "shared.pubImage42";
    case MoneyType::USER_COPPER:
        return "shared.pubImage6";
    default:
        return {};
    }
}

std::string_view stateArt(int state)
{
    switch (state) {
    case 1:
        return "shared.pubImage40";
    case 2:
        return "shared.pubImage41";
    case 3:
        return "shared.pubImage39";
    default:
        return {};
    }
}

// Tells whether the player owns a thing that nobody needs twice. Always false for other things.
bool isOwned(const ItemTemplateInfo& item)
{
    const int id = item.templateId();
    const bool inBag = !game().bagInfo->getItemById(id).empty();
    // A mount card also counts as owned when its style is among the player's style cards, even if
    // the card itself has left the bag. The style list holds card ids, so each is translated to
    // its item template id first.
    if (item.sub_category_id == CategoryType::MOUNT_CARD)
        return inBag || std::ranges::any_of(game().rideInfo->styleCardArr, [id](int cardId) {
                   const auto* card = RideStyleCardTemplateList::getTemplateInfo(cardId);
                   return card && card->itemTemplateId == id;
               });
    const auto& vip = selfPlayer().vipPlayerInfo;
    // The half-year card counts as owned while it lies in the bag or while a VIP status of the
    // type BESTVIP is active.
    return id == CategoryType::VIP_HALF_YEAR_CARD && (inBag || (vip.isVip && vip.type == VipType::BESTVIP));
}

} // namespace

BuyItemView::BuyItemView(int templateId, int storeType, std::string tip, int height)
    : storeType(storeType), templateId_(templateId), tip_(std::move(tip)), height_(height)
{
}

BuyItemView::~BuyItemView() = default;

void BuyItemView::init()
{
    Container::init();
    const auto* goods = ShopTemplateList::getItem(templateId_);
    // The question before a purchase needs the item's name.
    if (!canBuy(goods) || !goods->getTemplate()) return;
    // Set only after the checks, so that shopItem() stays nullptr in an empty row and callers can
    // tell it apart.
    mallItem_ = goods;
    build(*goods->getTemplate());
    // Needed although refreshDiscount() follows: for goods of discountCategory without a running
    // discount that method returns before it draws, and the price would stay blank.
    showGoods();
    // CheapInfo announces whole lists, the bus announces single offers.
    game().cheapInfo->on(StoreEvent::DISCOUNT_UPDATE, this, &BuyItemView::refreshDiscount);
    bus::mall().on(ShopModuleEvent::DISCOUNT_UPDATE, this, &BuyItemView::refreshDiscount);
    // The events tell only of later changes, so a discount that already runs is picked up here.
    refreshDiscount();
}

void BuyItemView::build(const ItemTemplateInfo& item)
{
    const auto put = [this](auto part, double x, double y) {
        part->move(x, y);
        add(part);
        return part;
    };
    const auto label = [&](std::string_view text, const ui::LabelStyle& style, double x, double y) {
        return put(create<MAssetLabel>(text, style, TextField::AutoSize::left), x, y);
    };

    cell_ = put(create<ItemBgCell>(0, 1, true, 46, 46), margin + 4, 16);
    cell_->setInfo(&item);
    stateMark_ = put(create<BitmapView>(), margin, 7);
    setTakesPointer(false); // or the mark would keep the pointer from the cell
    if (isOwned(item)) {
        const auto mark = AssetUtil::getView("shared.pubImage37");
        put(mark, WIDTH - margin - mark->width(), priceTop);
    }

    const ui::LabelStyle quality(ui::textFormat(13, CategoryType::getQualityColor(item.quality)), {ui::outline()});
    label(item.name(), quality, textLeft, 7);
    label(LanguageManager::getWord("qorv.common.price2"), MAssetLabel::LABELTYPE_03, textLeft, priceTop);
    price_ = label("", MAssetLabel::LABELTYPE_06, valueLeft, priceTop);
    currency_ = put(create<BitmapView>(nullptr, true), valueLeft, priceTop);
    label(LanguageManager::getWord("qorv.common.count"), MAssetLabel::LABELTYPE_03, textLeft, countTop);
    count_ = put(create<ui::NumberBar>(40, 3, 0, 999, 1), valueLeft, countTop - 1);
    count_->setIsInputType(true);
    count_->on(ui::NumberBarEvent::VALUE_CHANGED, this, &BuyItemView::limitCount);

    // Comes before the background, because a long tip raises `height_`, from which the background
    // takes its size. The background then goes in at index 0, beneath the other parts.
    if (!tip_.empty()) addTip();
    addAt(ui::BackgroundType::createScaleImage("pubScaleImg1", {0, 0, WIDTH, 1.0 * height_}), 0);
}

void BuyItemView::addTip()
{
    const auto field = ui::wrappedText(ui::formatWith(ui::textFormat(12, 0x9BD2E6), {.leading = 3}));
    field->setWidth(WIDTH - 2 * margin);
    field->setAutoSize(TextField::AutoSize::left);
    field->setHtmlText(tip_);
    field->setTakesPointer(true); // for its links
    field->move(margin, HEIGHT - 2);
    add(field);
    // The tip starts near the bottom of a plain row, so its height is added to HEIGHT: a tip 30
    // high makes a row of 78 grow to 108. A greater height asked for by the caller is kept.
    height_ = std::max(height_, HEIGHT + static_cast<int>(field->height()));
}

int BuyItemView::value() const
{
    return count_ ? count_->value() : 0;
}

void BuyItemView::refreshDiscount()
{
    if (!count_) return; // disposed by an earlier listener
    auto* discount = game().cheapInfo->getItemShopId(templateId_);
    // A discount with no pieces left counts as none, and the row falls back to the mall's goods.
    if (discount && discount->maxCount > 0) {
        cheapItem_ = discount;
    } else {
        const auto* goods = ShopTemplateList::getItem(templateId_);
        // Leaves `cheapItem_` as it is, so an ended discount stays on show with its old price and
        // limit.
        if (!goods || goods->categoryId() == discountCategory) return;
        mallItem_ = goods;
        cheapItem_ = nullptr;
    }
    showGoods();
    // The new offer may allow fewer pieces than the player has already entered.
    limitCount();
}

void BuyItemView::showGoods()
{
    // Must not run in an empty row, as the pointer is used unchecked. init() and refreshDiscount()
    // call it only once goods are set.
    const ShopTemplateInfo& goods = *shopItem();
    price_->setValue(std::to_string(goods.price));

    currency_->setBitmap(ui::sharedPicture(currencyArt(goods.payType)));
    // Undoes the fixed size that an earlier call gave to the ingot picture, which would otherwise
    // distort the picture of another currency.
    currency_->setScaleX(1);
    currency_->setScaleY(1);
    if (goods.payType == MoneyType::USER_YB) {
        currency_->setWidth(24);
        currency_->setHeight(15);
    }
    // Depends on the price text and the picture size set above. The picture is centred on the
    // text's height: a text 19 high and a picture 15 high put it 2 lower than the text.
    currency_->move(price_->x() + price_->width() + 2,
                    price_->y() + std::floor((price_->height() - currency_->height()) / 2));

    // Goods without a mark leave the last mark in place.
    if (const auto art = stateArt(goods.state); !art.empty()) stateMark_->setBitmap(AssetUtil::getAsset<Bitmap>(art));
}

void BuyItemView::limitCount()
{
    // Without a discount the count is lowered to `maxValue` silently. With one, `maxValue` plays
    // no part and the player is told: 8 entered with 5 pieces left gives a notice and a count of
    // 5. Should setValue() report a change and lead back here, the count already equals the limit
    // and nothing more happens.
    if (!cheapItem_) {
        if (maxValue != -1 && value() > maxValue) count_->setValue(maxValue);
    } else if (value() > cheapItem_->maxCount) {
        notice("qorv.core.view.quickBuy.BuyItemView.lan0");
        count_->setValue(cheapItem_->maxCount);
    }
}

void BuyItemView::dispose()
{
    // The row stops listening before its parts go. A call that is already under way finds `count_`
    // null and returns.
    game().cheapInfo->off(StoreEvent::DISCOUNT_UPDATE, this, &BuyItemView::refreshDiscount);
    bus::mall().off(ShopModuleEvent::DISCOUNT_UPDATE, this, &BuyItemView::refreshDiscount);
    ui::disposePart(cell_);
    ui::disposePart(count_);
    removeAll();
    removeFromParent();
}
