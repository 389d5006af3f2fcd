#pragma once

#include "game/widgets/skin/HoverTip.h"
#include "game/widgets/skin/layout/Node.h"
#include "runtime/base/Error.h"
#include "runtime/display/Container.h"

namespace rt {
class Domain;
}

namespace skin {

// A widget that is built from a node.
struct ISkinnable {
    virtual ~ISkinnable() = default;
    virtual const NodeRef& skin() const = 0;
    virtual void setSkin(NodeRef node) = 0;
};

// Base of all widgets with parts. A node gives it name, place and size, and a widget for each child node.
class Component : public rt::Container, public ISkinnable, public virtual IDispose {
public:
    // Where pictures are looked up by their links.
    static Domain* domain();
    static void setDomain(Ref<Domain> domain);

    // Builds at once. A second node's widgets lie above those of the first.
    const NodeRef& skin() const override { return skin_; }
    void setSkin(NodeRef node) override;

    // What is drawn; the node's size while nothing is.
    double width() const override;
    void setWidth(double width) override;
    double height() const override;
    void setHeight(double height) override;

    // Whether it and all in it take the pointer.
    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);

    // Beside the pointer while that is over the widget. A function is asked each time.
    void setTooltip(std::string text);
    void setTooltip(std::function<std::string()> text);
    void removeTooltip() { tip_ = nullptr; }
    // Who shows the tooltips of all components; labels have their own.
    static void setupToolTip(TipCalls::Show show, Callback<> hide);

    bool ownAreaHolds(Point point) const override;

    // Leaves its parent, and disposes what is in it.
    void dispose() override;
    bool isDisposed() const { return disposed_; }

    Value customData; // the caller's

protected:
    virtual void buildChildren(const Node& node);
    // The parts are built: to be found by name or kind.
    virtual void configChildren() {}

    Point nodeSize() const { return size_; }

    // Texts let the pointer through, and so do gaps. True: the widget takes it anywhere between its parts.
    bool solid_ = false;

private:
    NodeRef skin_;
    Point size_;
    Ref<HoverTip> tip_;
    bool enabled_ = true;
    bool disposed_ = false;
};

class Container : public Component {
public:
    // Below this container, along names with "/" between them; none when one is missing.
    DisplayObject* getDescendant(std::string_view path) const;

protected:
    // Direct children of a class, from the bottom up.
    template <class T> std::vector<T*> getChildByType() const
    {
        std::vector<T*> found;
        for (const auto& child : children())
            if (auto* match = cast<T>(child)) found.push_back(match);
        return found;
    }
};

// Hears of every child that comes or goes.
class Collection : public Container {
public:
    using rt::Container::add;
    using rt::Container::addAt;
    using rt::Container::remove;
    void add(DisplayObject* child) override;
    void addAt(DisplayObject* child, int index) override;
    void remove(DisplayObject* child) override;
    Ref<DisplayObject> removeAt(int index) override;

protected:
    // Also for one that was here already and has only changed its place.
    virtual void joined(DisplayObject* child) = 0;
    // Also for one that wasn't here.
    virtual void left(DisplayObject* child) = 0;
};

// The direct child of that name and kind, or none. Of equal names the lowest, which is the last in its layout.
template <class T> T* child(const rt::Container& container, std::string_view name)
{
    return cast<T>(container.childByName(name));
}

// The same for a part that the widget can't do without. Throws Error when the layout lacks it.
template <class T> T* part(const Component& widget, std::string_view name)
{
    if (auto* found = child<T>(widget, name)) return found;
    throw Error("layout: \"" + widget.name() + "\" lacks \"" + std::string(name) + "\"");
}

} // namespace skin
