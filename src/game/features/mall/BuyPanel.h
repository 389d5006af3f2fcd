#pragma once

#include "game/core/module/openData.h"
#include "game/widgets/ui/panel/MPanel.h"

class BuyItemView;

namespace ui {
class MCacheAsset1Btn;
}

// A panel that sells items which a feature needs at once, with a row for each item. There is at most one at a time:
//     BuyPanel::getInstance()->show({templateId}, {});
class BuyPanel : public ui::MPanel {
public:
    // Disposes of the panel that is open and returns a new one.
    static Ref<BuyPanel> getInstance();

    BuyPanel();
    ~BuyPanel() override;

    // Shows a row for each of the items that is for sale. When none is, the panel disposes of itself unseen. `tips` has
    // a marked-up text for each id. With `useNow` the goods are used as soon as they are bought.
    virtual void show(const std::vector<int>& idList, const ToStoreData& data, const Texts& tips = {},
                      bool useNow = true);
    void dispose() override;

protected:
    static void makeCurrent(const Ref<BuyPanel>& panel);
    // Closes the panel after its last row. `bought` is false when nothing was bought in that row.
    virtual void finish(bool bought);

private:
    void clear();
    void buyAll();
    // Asks whether to buy the row's goods. Returns false, after telling the player why, when they can't be bought.
    bool offer(const BuyItemView& row, bool last);

    std::vector<Ref<BuyItemView>> rows_;
    Ref<ui::MCacheAsset1Btn> buyBtn_;
    bool useNow_ = true;
};

// Sells the transfer item to a player who wants to teleport, and teleports when it has arrived in the bag.
class TransferBuyPanel : public BuyPanel {
public:
    // `transferData` is {sceneId, target, callBack}, as the event "useTransfer" carries it.
    static Ref<TransferBuyPanel> getInstance(Value transferData);
    // Teleports the player at once if that is possible, else shows this panel.
    static void transferOrOffer(const Value& transferData);
    // Cancels the teleport that was to follow a purchase.
    static void cancelTransfer();

    explicit TransferBuyPanel(Value transferData) : transferData_(std::move(transferData)) {}

    // Always offers the transfer item with its own tip, to be used at once. Only `data` is taken from the caller.
    void show(const std::vector<int>& idList, const ToStoreData& data, const Texts& tips = {},
              bool useNow = true) override;

protected:
    void finish(bool bought) override;

private:
    void openVip();

    Value transferData_;
};
