#pragma once

#include "game/core/common/Held.h"
#include "game/features/tips/menus/BaseMenuTip.h"

class ItemInfo;
struct IDragable;

// What can be done with the content of a cell.
class BaseCellMenu : public BaseMenuTip {
public:
    ~BaseCellMenu() override;

    void show(IDragable& cell, Point pos);
    void dispose() override;

protected:
    explicit BaseCellMenu(bool closesOnKey);

    // For the cell as it is when the menu opens.
    virtual Rows cellRows() = 0;
    // As the data of an event.
    Value cellValue() const;

    Held<IDragable> cell_; // while it is open

private:
    void initEvent() override;
    void removeEvent() override;
    void follow(const Held<IDragable>& cell);

    bool closesOnKey_;
};

// On an item in the bag or on the role sheet.
class ItemUseTip : public BaseCellMenu {
public:
    static ItemUseTip& getInstance();
    ItemUseTip();
    ~ItemUseTip() override;

private:
    enum : int { USE = 1, SELL = 2, SHOW_IN_CHAT = 5, DROP = 9, USE_SEVERAL = 10 };

    Rows cellRows() override;
    void clickHandler(int id) override;

    Ref<ItemInfo> item_;
};

// On an item in the storage.
class WareHouseTip : public BaseCellMenu {
public:
    static WareHouseTip& getInstance();
    WareHouseTip() : BaseCellMenu(false) {}

private:
    Rows cellRows() override;
    void clickHandler(int id) override;
};

// In the bag of immortal weapons.
class ImmortalsUseTip : public BaseCellMenu {
public:
    static ImmortalsUseTip& getInstance();
    ImmortalsUseTip() : BaseCellMenu(true) {}

private:
    Rows cellRows() override;
    void clickHandler(int id) override;
};
