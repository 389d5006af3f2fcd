#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace rt {
class KeyEvent;
class TextField;
} // namespace rt

struct CachedButtonSource;

// For developers: lets you arrange the children of a panel by hand in the running client, add new ones, and copy the
// C++ statements that make the new ones. Nothing starts this tool but a line of code:
//     LocationHelper::getInstance().set(*panel);
// Drag an element to move it, or its handle to size it. Arrows move it by 1, with Ctrl by 5, with Shift by 20; with
// both they size it. Comma and full stop change its depth, Delete removes one that was added here, F2 undoes.
class LocationHelper : public Object {
public:
    static LocationHelper& getInstance();

    LocationHelper();
    ~LocationHelper() override;

    // Begins to lay out the children of `container`, as soon as it is on the stage. The children of `clip` first take
    // the clip's place, so that each can be edited.
    void set(Container& container, Container* clip = nullptr);

    // --- For its menu ---

    // `construction` is the expression that makes the element. Returns the wrapper, which carries the position.
    DisplayObject& addElement(DisplayObject& element, std::string construction);
    void addButton(DisplayObject& button, CachedButtonSource source);
    // These copy their statements to the clipboard.
    void copyElements() const;
    void copyButtons() const;

private:
    class Wrapper;
    struct Step {
        Ref<Wrapper> wrapper;
        Rect before; // the wrapper's place, and the element's size
    };
    enum class Drag { none, element, handle };

    Wrapper& wrap(DisplayObject& element);
    void select(Wrapper& wrapper);
    void placeHandle();
    void showText();
    void clearText();

    void elementPressed(Event& event);
    void handlePressed(Event& event);
    void beginDrag(Drag what, DisplayObject& dragged);
    void pointerMoved();
    void pointerReleased();

    void keyPressed(KeyEvent& event);
    void nudge(Point direction, const KeyEvent& event);
    void changeDepth(int by);
    void deleteSelection();
    void undo();

    Ref<Container> container_; // kept alive, because the menu of an earlier set() adds to it too
    Ref<TextField> text_;
    Ref<Container> handle_;
    Ref<Wrapper> selection_;
    std::vector<Ref<Wrapper>> added_; // elements and buttons
    std::vector<Step> undoList_;
    Drag drag_ = Drag::none;
    Rect dragStart_;
};
