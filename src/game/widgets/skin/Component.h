#pragma once

#include "game/widgets/skin/HoverTip.h"
#include "game/widgets/skin/layout/Node.h"
#include "runtime/base/Error.h"
#include "runtime/display/Container.h"

namespace rt {
class Domain;
}

namespace skin {

// A widget that is built from a node of a layout.
struct ISkinnable {
    virtual ~ISkinnable() = default;
    virtual const NodeRef& skin() const = 0;
    virtual void setSkin(NodeRef node) = 0;
};

// Base of all widgets with parts. setSkin() takes the name, place and size from the node, and builds a widget for each
// of the node's children.
class Component : public rt::Container, public ISkinnable, public virtual IDispose {
public:
    // Where pictures are looked up by their links.
    static Domain* domain();
    static void setDomain(Ref<Domain> domain);

    // Another call of setSkin() keeps the widgets of the earlier node, and puts the new ones above them.
    const NodeRef& skin() const override { return skin_; }
    void setSkin(NodeRef node) override;

    // Returns the width of what is drawn, or the node's width while nothing is drawn.
    double width() const override;
    void setWidth(double width) override;
    double height() const override;
    void setHeight(double height) override;

    // Whether the widget and everything in it take the pointer.
    bool enabled() const { return enabled_; }
    virtual void setEnabled(bool enabled);

    // The tooltip shows beside the pointer while that is over the widget. A function is called each time for the text.
    void setTooltip(std::string text);
    void setTooltip(std::function<std::string()> text);
    void removeTooltip() { tip_ = nullptr; }
    // Sets the functions that show and hide the tooltips of all components. Labels have their own.
    static void setupToolTip(TipCalls::Show show, Callback<> hide);

    bool ownAreaHolds(Point point) const override;

    // Leaves the parent, and disposes the children.
    void dispose() override;
    bool isDisposed() const { return disposed_; }

    Value customData; // free for the caller

protected:
    virtual void buildChildren(const Node& node);
    // Called when the parts are built. Subclasses look them up here, by name or kind.
    virtual void configChildren() {}

    Point nodeSize() const { return size_; }

    // When true, the widget takes the pointer everywhere between its parts. Otherwise gaps and texts let the pointer
    // through.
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
    // Finds an object below this container by the names on the way to it, with "/" between them. Returns nullptr when
    // one is missing; while debugging, throws Error instead.
    DisplayObject* getDescendant(std::string_view path) const;

protected:
    // Returns the direct children of a class, from the bottom up.
    template <class T> std::vector<T*> getChildByType() const
    {
        std::vector<T*> found;
        for (const auto& child : children())
            if (auto* match = cast<T>(child)) found.push_back(match);
        return found;
    }
};

// A container that tells its subclass of every child that comes or goes.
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
    // Called after every add() and addAt(), even if the child was here already and has only changed its place.
    virtual void joined(DisplayObject* child) = 0;
    // Called after every remove() and removeAt(), even if the child wasn't here.
    virtual void left(DisplayObject* child) = 0;
};

// Returns the direct child of that name and kind, or nullptr. Of several with one name it finds the lowest, which is
// the last in the layout.
template <class T> T* child(const rt::Container& container, std::string_view name)
{
    return cast<T>(container.childByName(name));
}

// Returns a part that the widget can't do without, as child() does. Throws Error when the layout lacks it.
template <class T> T* part(const Component& widget, std::string_view name)
{
    if (auto* found = child<T>(widget, name)) return found;
    throw Error("layout: \"" + widget.name() + "\" lacks \"" + std::string(name) + "\"");
}

} // namespace skin
