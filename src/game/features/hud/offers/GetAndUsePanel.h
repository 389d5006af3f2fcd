#pragma once

#include "game/widgets/cell/BaseCell.h"
#include "game/widgets/ui/panel/MPanel.h"

class ItemInfo;
class ItemTemplateInfo;

class GetAndUseCell : public BaseCell {
protected:
    void showTipHandler(const PointerEvent*) override { showTip(infoValue()); }
    void hideTipHandler(const PointerEvent*) override { hideTip(); }
};

// Offers to use, or to put on, an item that the player has just got. Only its button closes it.
class GetAndUsePanel : public ui::MPanel {
public:
    // Returns the panel, or a new one after the last has closed.
    static GetAndUsePanel& getInstance();

    GetAndUsePanel();
    ~GetAndUsePanel() override;

    // Offers an item, in place of the current one.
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
