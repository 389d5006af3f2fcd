/*
 * Asks the player about quick purchases and sends the requests. show() builds the rows, buyAll()
 * walks through them after a click, and offer() checks the money for a row before it puts the
 * question. The answer may come much later, so it works on an Order, a copy of what was asked, and
 * holds the panel only weakly. After the last row finish() closes the panel; TransferBuyPanel
 * extends it to leave a TransferWait behind, which outlives the panel. The open panel and the
 * pending teleport are kept once per game.
 */
#include "game/features/mall/BuyPanel.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/common/types/MoneyType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/service/ILayerManager.h"
#include "game/core/service/SoundManager.h"
#include "game/core/service/settings.h"
#include "game/features/item/BagInfo.h"
#include "game/features/mall/BuyItemView.h"
#include "game/features/mall/MallMessages.h"
#include "game/features/mall/topUp.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/Callback.h"

namespace {

PerGame<Ref<BuyPanel>> current;

// What the player was asked to buy. The row may have changed or gone by the time of the answer.
struct Order {
    bool discounted = false;
    int id = 0; // of the discount, or of the mall's goods
    int templateId = 0;
    int price = 0;
    int count = 0;
    bool useNow = false;

    // Tells whether the offer has changed since the question. The request contains no price: the server charges its
    // current one, and refuses an offer that has ended.
    bool isOutdated() const
    {
        // Only discounts are compared. Goods of the mall, and a discount that is no longer listed,
        // count as unchanged here and are left to the server.
        const auto* offer = discounted ? game().cheapInfo->getItemByUid(id) : nullptr;
        return offer && (offer->shopInfo.price != price || offer->shopInfo.templateId != templateId);
    }

    // True means only that the request went out, not that the server has granted the purchase.
    bool send() const
    {
        if (!discounted) return ItemBuySocketHandler::sendBuy(id, count, useNow);
        if (!ItemDiscountBuySocketHandler::send(id, count, useNow)) return false;
        ItemDiscountSocketHandler::sendDiscount();
        return true;
    }
};

// Teleports at the next change of the bag, whichever item changes. Gives up when the player has left the map, or when
// the purchase stays unanswered for too long.
class TransferWait : public Object {
public:
    explicit TransferWait(Value transferData) : transferData_(std::move(transferData)) {}

    void init() override
    {
        game().bagInfo->on(BagInfoUpdateEvent::ITEM_UPDATE, this, &TransferWait::bagChanged);
        bus::scene().on(SceneModuleEvent::CHANGE_SCENE_COMPLETE, this, &TransferWait::sceneChanged);
        afterInGame(longestWait, Callback<>(this, &TransferWait::lapsed));
    }

private:
    static constexpr int64_t longestWait = 30'000;

    bool hasLeft() const { return game().currentMapId() != mapId_; }

    void lapsed() const { TransferBuyPanel::cancelTransfer(); }

    void sceneChanged() const
    {
        // A scene change that ends on the same map leaves the wait running.
        if (hasLeft()) TransferBuyPanel::cancelTransfer();
    }

    void bagChanged() const
    {
        TransferBuyPanel::cancelTransfer();
        if (!hasLeft()) bus::scene().emit(SceneModuleEvent::USE_TRANSFER, transferData_);
    }

    Value transferData_;
    // Taken when the wait is created, right after the request was sent, so a later change of map
    // counts as leaving.
    int mapId_ = game().currentMapId();
};
// Nothing else holds the object, so that it outlives the panel.
PerGame<Ref<TransferWait>> transferWait;

} // namespace

Ref<BuyPanel> BuyPanel::getInstance()
{
    auto panel = create<BuyPanel>();
    makeCurrent(panel);
    return panel;
}

void BuyPanel::makeCurrent(const Ref<BuyPanel>& panel)
{
    // The new panel is stored before the old one is disposed of. The old panel's dispose() then
    // finds that it is no longer the current one and doesn't clear the new entry.
    if (const auto before = std::exchange(current(), panel)) before->dispose();
}

BuyPanel::BuyPanel() : MPanel(ui::makeArt("MAlertDefaultTitleAsset"), true, -1) {}

BuyPanel::~BuyPanel() = default;

void BuyPanel::show(const std::vector<int>& idList, const ToStoreData& data, const Texts& tips, bool useNow)
{
    constexpr int margin = 10;
    constexpr int gap = 4;
    constexpr int width = BuyItemView::WIDTH + 2 * margin;
    // A caller may still hold a panel that a newer one has replaced.
    if (isDisposed()) return;
    useNow_ = useNow;
    // Lets show() be called again on an open panel without doubling its rows.
    clear();

    double y = margin;
    for (size_t i = 0; i < idList.size(); ++i) {
        // The tip is looked up by the position in `idList`, so items that are skipped don't shift
        // the tips of those after them.
        const auto row = create<BuyItemView>(idList[i], data.type, textAt(tips, i));
        if (!BuyItemView::canBuy(row->shopItem())) continue;
        row->move(margin, y);
        // Rows 78 high start at 10, 92 and 174, as each adds its height and the gap of 4.
        y += row->rowHeight() + gap;
        addContent(row);
        rows_.push_back(row);
    }
    if (rows_.empty()) return dispose();

    buyBtn_ =
        create<ui::MCacheAsset1Btn>(0, LanguageManager::getWord(useNow ? "qorv.core.view.quickBuy.BuyPanel.lan0"
                                                                       : "qorv.core.view.quickBuy.BuyPanel.lan1"));
    buyBtn_->move(std::floor((width - buyBtn_->width()) / 2), y + gap);
    buyBtn_->on(ev::click, this, &BuyPanel::buyAll);
    addContent(buyBtn_);
    setContentSize(width, buyBtn_->y() + buyBtn_->height() + margin);
    api().layerManager->addScenePanel(this);
}

void BuyPanel::buyAll()
{
    // With the counts 2, 0 and 1 the first and third rows each get a question, and the third
    // closes the panel. If the last count is 0, the panel closes without waiting for answers to
    // earlier questions. A row that can't be bought ends the walk and leaves the panel open, but
    // questions already asked still stand.
    SoundManager::instance().playSound(SoundManager::COMMON_BTN);
    const auto rows = rows_; // a copy, because the last purchase closes the panel
    for (const auto& row : rows) {
        const bool last = row == rows.back();
        if (row->value() > 0) {
            if (!offer(*row, last)) return;
        } else if (last) {
            finish(false);
        }
    }
}

bool BuyPanel::offer(const BuyItemView& row, bool last)
{
    const ShopTemplateInfo& goods = *row.shopItem();
    const int count = row.value();
    // Empty when the player can afford the count, else the text that says what is lacking.
    const std::string shortage = goods.priceEnough(count);
    // A lack of ingots leads to the top-up prompt if the game allows charging; other shortages get
    // a plain notice below.
    if (!shortage.empty() && goods.payType == MoneyType::USER_YB && game().canCharge) {
        GotoChargeAlert::show();
        return false;
    }
    // Goods on the discount tab may have lost their discount since the panel opened.
    if (!shortage.empty() || !goods.canBuy()) {
        noticeText(shortage + LanguageManager::getWord("qorv.common.cannotBuy"));
        return false;
    }

    const ItemTemplateInfo& item = *goods.getTemplate();
    const CheapItem* discount = row.cheapItem();
    // The id comes from a different number range for each kind of offer, and `discounted` tells
    // send() which request it belongs to. Immediate use is asked for only if the item can be used
    // at all.
    const Order order{.discounted = discount != nullptr,
                      .id = discount ? discount->unique_id : goods.id,
                      .templateId = goods.templateId,
                      .price = goods.price,
                      .count = count,
                      .useNow = useNow_ && item.canUse == 1};
    // The total is computed in 64 bits: 999 pieces at 3,000,000 make 2,997,000,000, more than an
    // int holds.
    const auto question =
        LanguageManager::getWord("qorv.common.buyWillCost", int64_t{goods.price} * count, goods.getPriceTypeString(),
                                 CategoryType::getQualityColorString(item.quality), item.name(), count);
    const auto buy = [order, last, weak = Weak<BuyPanel>(this)] {
        // An outdated offer sends nothing and leaves the panel open, so the player can look at the
        // row again.
        if (order.isOutdated()) {
            notice("qorv.common.cannotBuy");
            return false;
        }
        const bool sent = order.send();
        // The panel may be gone by now; the purchase goes ahead without it. Only the last row's
        // answer closes the panel, and it passes on whether the request was sent.
        if (const auto panel = weak.lock(); last && panel && !panel->isDisposed()) panel->finish(sent);
        return sent;
    };
    confirmBySetting(SettingType::FEIXIE_BUY, question, buy, Remember::always);
    // Says only that the question was put, so buyAll() goes on to the next row without an answer.
    return true;
}

void BuyPanel::finish(bool)
{
    disposeWithEffect();
}

void BuyPanel::clear()
{
    // `rows_` is emptied first, so nothing that runs during the disposal can reach a half-disposed
    // row through it.
    for (const auto& row : std::exchange(rows_, {})) row->dispose();
    if (buyBtn_) buyBtn_->off(ev::click, this, &BuyPanel::buyAll);
    ui::disposePart(buyBtn_);
}

void BuyPanel::dispose()
{
    // Clearing current() may drop the last other reference, and the panel would be destroyed in
    // the middle of its own dispose().
    const Ref<BuyPanel> held(this);
    if (current() == this) current() = nullptr;
    clear();
    MPanel::dispose();
}

// --- For a teleport ---

Ref<TransferBuyPanel> TransferBuyPanel::getInstance(Value transferData)
{
    // Otherwise a purchase still pending for an earlier destination could teleport the player
    // while the new panel is open.
    cancelTransfer();
    auto panel = create<TransferBuyPanel>(std::move(transferData));
    makeCurrent(panel);
    return panel;
}

void TransferBuyPanel::transferOrOffer(const Value& transferData)
{
    constexpr int transferShop = 103;
    if (selfPlayer().canfly())
        bus::scene().emit(SceneModuleEvent::USE_TRANSFER, transferData);
    else
        getInstance(transferData)->show({CategoryType::TRANSFER}, {.type = transferShop});
}

void TransferBuyPanel::cancelTransfer()
{
    // Does nothing when no teleport is pending.
    transferWait() = nullptr;
}

void TransferBuyPanel::show(const std::vector<int>&, const ToStoreData& data, const Texts&, bool)
{
    // The row's tip contains links, and a click on one opens the VIP window.
    on(ev::link, this, &TransferBuyPanel::openVip);
    BuyPanel::show({CategoryType::TRANSFER}, data, {LanguageManager::getWord("qorv.common.transferBuyBip")}, true);
}

void TransferBuyPanel::finish(bool bought)
{
    // Starts only if the request was sent, and before the panel closes, because the destination is
    // a field of the panel. A wait from an earlier purchase is replaced.
    if (bought) transferWait() = create<TransferWait>(transferData_);
    BuyPanel::finish(bought);
}

void TransferBuyPanel::openVip()
{
    SetModuleUtils::addVip(record({{"id", 2}}));
}
