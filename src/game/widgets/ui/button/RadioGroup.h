#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace ui {

class RadioGroup;

// Lights up under the pointer and while it is selected, if it holds something.
class RadioItem : public Container, public virtual IDispose {
public:
    RadioItem();
    ~RadioItem() override;
    void init() override;

    bool selected() const { return selected_; }
    virtual void setSelected(bool selected);
    virtual bool hasData() const { return false; }
    // setGroup() leaves the old group and joins the new one.
    RadioGroup* group() const { return group_.get(); }
    void setGroup(RadioGroup* group);
    // Leaves the group, but stays in its parent.
    void dispose() override;

protected:
    virtual void configUI();
    virtual void addEvent();
    virtual void removeEvent();
    void setLightAssetSource(Ref<DisplayObject> light);
    void setLightAssetSize(const Rect& area);

    Ref<DisplayObject> lightAsset_;

private:
    void over();
    void out() { light(selected_); }
    void light(bool on);

    bool selected_ = false;
    Ref<RadioGroup> group_;
    Rect lightArea_{0, 0, 20, 20};
};

class RadioGroupEvent : public Event {
public:
    static constexpr std::string_view CLICK_GROUP_ITEM = "RadioGroupEvent_ClickGroupItem";

    RadioGroupEvent(EventType type, RadioItem* item, bool bubbles = false, bool cancelable = false)
        : Event(type, bubbles, cancelable), radioItem(item)
    {
    }

    const Ref<RadioItem> radioItem;
};

// A group of items of which one can be selected. A click on an item selects it and deselects the others, then emits an
// event. An empty item is never selected.
// The items hold their group; the group doesn't hold its items.
class RadioGroup : public Dispatcher, public virtual IDispose {
public:
    // add() and remove() don't change the item's group(). Use RadioItem::setGroup() for both.
    void add(RadioItem& item);
    void remove(RadioItem& item);

    RadioItem* selectedItem() const;
    void setSelectedItem(const RadioItem* item);
    void dispose() override;

private:
    void clicked(Event& event);

    std::vector<Weak<RadioItem>> items_;
};

} // namespace ui
