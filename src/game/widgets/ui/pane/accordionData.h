#pragma once

#include "game/core/common/Held.h"
#include "runtime/display/DisplayObject.h"

// The data that an accordion shows. Every class with one of these interfaces is an Object.
namespace ui {

struct IAccordionItemData {
    virtual ~IAccordionItemData() = default;
    // Returns a new display object each time.
    virtual Ref<DisplayObject> getAccordionItem(int width) = 0;
};

using AccordionItems = std::vector<Held<IAccordionItemData>>;

struct IAccordionGroupData {
    virtual ~IAccordionGroupData() = default;
    virtual std::string getTitleString() const = 0;
    virtual AccordionItems getItemDatas() const = 0;
};

// Makes the usual row: a line of marked-up text.
Ref<DisplayObject> accordionRow(std::string_view html, int width);

class BaseAccordionItemData : public Dispatcher, public IAccordionItemData {
public:
    explicit BaseAccordionItemData(std::string_view data = {}) : data_(data) {}

    Ref<DisplayObject> getAccordionItem(int width) override { return accordionRow(data_, width); }

private:
    std::string data_;
};

class BaseAccordionGroupData : public Dispatcher, public IAccordionGroupData {
public:
    BaseAccordionGroupData(std::string_view title, AccordionItems itemDatas)
        : title_(title), items_(std::move(itemDatas))
    {
    }

    std::string getTitleString() const override { return title_; }
    AccordionItems getItemDatas() const override { return items_; }

private:
    std::string title_;
    AccordionItems items_;
};

} // namespace ui
