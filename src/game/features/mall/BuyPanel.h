#pragma once

#include "game/core/module/openData.h"
#include "game/widgets/ui/panel/MPanel.h"

class BuyItemView;

namespace ui {
class MCacheAsset1Btn;
}

// Sells what another feature needs on the spot, a row for each item. There is one such panel at most:
//     BuyPanel::getInstance()->show({templateId}, {});
class BuyPanel : public ui::MPanel {
public:
    // A new one; the one before is disposed.
    static Ref<BuyPanel> getInstance();

    BuyPanel();
    ~BuyPanel() override;

    // Items that aren't for sale are left out; without any the panel is disposed unseen. `tips` are marked up, one for
    // each id. `useNow` has the goods used as soon as they are bought.
    virtual void show(const std::vector<int>& idList, const ToStoreData& data, const Texts& tips = {},
                      bool useNow = true);
    void dispose() override;

protected:
    static void makeCurrent(const Ref<BuyPanel>& panel);
    // The last row has been bought, or passed over.
    virtual void finish(bool bought);

private:
    void clear();
    void buyAll();
    // False when the player can't have it.
    bool offer(const BuyItemView& row, bool last);

    std::vector<Ref<BuyItemView>> rows_;
    Ref<ui::MCacheAsset1Btn> buyBtn_;
    bool useNow_ = true;
};

// Sells the transfer item to a player who wants to teleport, and teleports when it has arrived in the bag.
class TransferBuyPanel : public BuyPanel {
public:
    // {sceneId, target, callBack}, as "useTransfer" carries them.
    static Ref<TransferBuyPanel> getInstance(Value transferData);
    // Teleports at once who can; the others get this panel.
    static void transferOrOffer(const Value& transferData);
    // No teleport follows the purchase that is on its way.
    static void cancelTransfer();

    explicit TransferBuyPanel(Value transferData) : transferData_(std::move(transferData)) {}

    // Always the transfer item with its own tip, to be used at once.
    void show(const std::vector<int>& idList, const ToStoreData& data, const Texts& tips = {},
              bool useNow = true) override;

protected:
    void finish(bool bought) override;

private:
    void openVip();

    Value transferData_;
};
