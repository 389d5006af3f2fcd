#pragma once

#include "game/widgets/cell/BaseCell.h"
#include "game/widgets/ui/panel/MPanel.h"

class ItemInfo;
class ItemTemplateInfo;

// A kind of item, with its tip.
class GetAndUseCell : public BaseCell {
protected:
    void showTipHandler(const PointerEvent*) override { showTip(infoValue()); }
    void hideTipHandler(const PointerEvent*) override { hideTip(); }
};

// Offers to use, or to put on, an item that the player has just got. Only its button closes it.
class GetAndUsePanel : public ui::MPanel {
public:
    // A new one after the last has closed.
    static GetAndUsePanel& getInstance();

    GetAndUsePanel();
    ~GetAndUsePanel() override;

    // In place of what it offers now.
    void show(const ItemTemplateInfo& item);
    void doEscHandler() override {}
    void dispose() override;

protected:
    void configUI() override;

private:
    void place();
    void pressed();

    Ref<GetAndUseCell> cell_;
    Ref<ui::MAssetLabel> name_;
};
