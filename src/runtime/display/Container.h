#pragma once

#include "runtime/display/DisplayObject.h"
#include "runtime/display/Graphics.h"

#include <vector>

namespace rt {

// A display object with children, a drawing beneath them, and pointer input.
class Container : public DisplayObject {
public:
    Container();
    ~Container() override;

    // Adds the child on top. A child of another container leaves that one; a child of this one moves up. Throws when
    // the child holds this container.
    virtual void add(DisplayObject* child);
    // An index outside the list becomes the nearest end.
    virtual void addAt(DisplayObject* child, int index);
    // Does nothing for an object that isn't a child.
    virtual void remove(DisplayObject* child);
    // Returns the removed child, or nullptr when there was none.
    virtual Ref<DisplayObject> removeAt(int index);
    void removeAll();

    template <class T> void add(const Ref<T>& child) { add(child.get()); }
    template <class T> void addAt(const Ref<T>& child, int index) { addAt(child.get(), index); }
    template <class T> void remove(const Ref<T>& child) { remove(child.get()); }

    int count() const { return static_cast<int>(children_.size()); }
    // Returns nullptr for an index outside the list.
    DisplayObject* child(int index) const;
    // The lowest child of that name, or nullptr.
    DisplayObject* childByName(std::string_view name) const;
    // −1 for an object that isn't a child.
    int indexOf(const DisplayObject* child) const;
    void setIndex(DisplayObject* child, int index);
    void swap(DisplayObject* a, DisplayObject* b);
    const std::vector<Ref<DisplayObject>>& children() const { return children_; }

    // The drawing beneath the children.
    Graphics& graphics();

    // False makes the container the target for all that its children would get.
    bool childrenTakePointer() const { return childrenTakePointer_; }
    void setChildrenTakePointer(bool take) { childrenTakePointer_ = take; }
    // False keeps Tab out of the container's children.
    bool tabChildren() const { return tabChildren_; }
    void setTabChildren(bool enabled) { tabChildren_ = enabled; }

    void paint(Painter& painter) override;
    Rect ownBounds() const override;
    void fillArea(cairo_t* context) const override;
    bool fillsBounds() const override;
    bool ownAreaHolds(Point point) const override;
    Rect boundsThrough(const Matrix& matrix) const override;

private:
    void insert(DisplayObject* child, int index);
    void reorder(int from, int to);
    void take(DisplayObject* child);
    // Tells the whole subtree, parents first. Whoever has gone or been told meanwhile is left out. An exception keeps
    // the news from nobody else and never stops a removal.
    static void tell(DisplayObject* top, EventType type);
    // Forgets the stage without an event: the stage itself is gone.
    static void forgetStage(DisplayObject& top);

    std::vector<Ref<DisplayObject>> children_;
    std::unique_ptr<Graphics> graphics_;
    mutable Rect bounds_;
    mutable uint64_t boundsStamp_ = 0;
    bool childrenTakePointer_ = true;
    bool tabChildren_ = true;
};

// A drawing without children. It takes the pointer for the container that holds it.
class Shape : public DisplayObject {
public:
    Shape();

    Graphics& graphics() { return graphics_; }

    void paint(Painter& painter) override;
    Rect ownBounds() const override;
    void fillArea(cairo_t* context) const override;
    bool fillsBounds() const override;
    bool ownAreaHolds(Point point) const override;
    bool isPlainNode() const override { return true; }

private:
    Graphics graphics_;
};

} // namespace rt
