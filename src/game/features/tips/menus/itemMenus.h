#pragma once

#include "game/core/common/Held.h"
#include "game/features/tips/menus/BaseMenuTip.h"

class ItemInfo;
struct IDragable;

class BaseCellMenu : public BaseMenuTip {
public:
    ~BaseCellMenu() override;

    void show(IDragable& cell, Point pos);
    void dispose() override;

protected:
    explicit BaseCellMenu(bool closesOnKey);

    // Returns the rows for cell_. Called when the menu opens.
    virtual Rows cellRows() = 0;
    // Returns the cell as the data of an event.
    Value cellValue() const;

    Held<IDragable> cell_; // set while the menu is open

private:
    void initEvent() override;
    void removeEvent() override;
    void follow(const Held<IDragable>& cell);

    bool closesOnKey_;
};

// The menu of an item in the bag or on the role sheet.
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

// The menu of an item in the storage.
class WareHouseTip : public BaseCellMenu {
public:
    static WareHouseTip& getInstance();
    WareHouseTip() : BaseCellMenu(false) {}

private:
    Rows cellRows() override;
    void clickHandler(int id) override;
};

// The menu of an item in the bag of immortal weapons.
class ImmortalsUseTip : public BaseCellMenu {
public:
    static ImmortalsUseTip& getInstance();
    ImmortalsUseTip() : BaseCellMenu(true) {}

private:
    Rows cellRows() override;
    void clickHandler(int id) override;
};
