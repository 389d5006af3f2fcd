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

    // On top. A child from elsewhere leaves its old parent, one already here only moves up. Throws when the child holds
    // this container.
    virtual void add(DisplayObject* child);
    // An index outside is brought to the nearest end.
    virtual void addAt(DisplayObject* child, int index);
    // A stranger is left alone.
    virtual void remove(DisplayObject* child);
    // What was there, or none.
    virtual Ref<DisplayObject> removeAt(int index);
    void removeAll();

    template <class T> void add(const Ref<T>& child) { add(child.get()); }
    template <class T> void addAt(const Ref<T>& child, int index) { addAt(child.get(), index); }
    template <class T> void remove(const Ref<T>& child) { remove(child.get()); }

    int count() const { return static_cast<int>(children_.size()); }
    // None outside.
    DisplayObject* child(int index) const;
    // The lowest of equal names.
    DisplayObject* childByName(std::string_view name) const;
    // −1 for a stranger.
    int indexOf(const DisplayObject* child) const;
    void setIndex(DisplayObject* child, int index);
    void swap(DisplayObject* a, DisplayObject* b);
    const std::vector<Ref<DisplayObject>>& children() const { return children_; }

    // The drawing beneath the children.
    Graphics& graphics();

    // False makes the container the target for all that it holds.
    bool childrenTakePointer() const { return childrenTakePointer_; }
    void setChildrenTakePointer(bool take) { childrenTakePointer_ = take; }
    // False keeps Tab out of all that it holds.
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
    // Tells the whole subtree, parents first, and leaves out who has gone or been told meanwhile. An exception costs
    // nobody else the news, and never stops a removal.
    static void tell(DisplayObject* top, EventType type);
    // Without a word: the stage itself is gone.
    static void forgetStage(DisplayObject& top);

    std::vector<Ref<DisplayObject>> children_;
    std::unique_ptr<Graphics> graphics_;
    mutable Rect bounds_;
    mutable uint64_t boundsStamp_ = 0;
    bool childrenTakePointer_ = true;
    bool tabChildren_ = true;
};

// The same drawing without children; hit for its container.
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
