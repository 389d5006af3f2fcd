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
    // Leaves the old one and joins the new one.
    RadioGroup* group() const { return group_.get(); }
    void setGroup(RadioGroup* group);
    // It stays where it is shown.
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

// A click on one of its items selects that one alone, then tells of it. An empty item is never selected. The items hold
// their group, not the group its items.
class RadioGroup : public Dispatcher, public virtual IDispose {
public:
    // Neither changes the item's group().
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
