#pragma once

#include "game/core/common/characters.h"
#include "game/world/figure/CharacterActionInfo.h"
#include "game/world/figure/CharacterEvent.h"
#include "runtime/display/Container.h"

struct ICharacterInfo;

// A drawn character. Its origin is the top left corner of its picture frame.
// Emits "complete" once for each load, at the first tick that draws the loaded parts, and
// CharacterEvent::CHARACTER_ACTIONSTART when an action begins.
class ICharacter : public Container, public virtual IDispose {
public:
    // Returns nullptr after dispose().
    virtual ICharacterInfo* characterInfo() const = 0;
    // Loads the parts. If all of them are loaded already, the figure shows before this returns.
    virtual void show(int dir = DirectType::RIGHT_BOTTOM) = 0;
    // Plays an action. While the parts load, only the last action is kept for later. Afterwards an action is refused
    // while one of its type plays, unless that one has `replaceSame`.
    virtual void doAction(const Ref<CharacterActionInfo>& action) = 0;
    // Returns nullptr without a default action, and after dispose().
    virtual CharacterActionInfo* currentAction() const = 0;
    virtual void updateDir(int dir) = 0;
    virtual int dir() const = 0;
    // Shows the frame with this number in the package.
    virtual void setFrame(int frame) = 0;
    // The action of a hidden figure goes on.
    virtual void setFigureVisible(bool visible) = 0;
    // Where the body is drawn inside the figure; labels stand above currentY().
    virtual int currentX() const = 0;
    virtual int currentY() const = 0;
    // Pauses until resumeAction() is called, or until parts that load have arrived.
    virtual void pauseAction() = 0;
    virtual void resumeAction() = 0;
    // Returns whether this point of the figure is transparent on every layer.
    virtual bool getIsAlpha(double x, double y) const = 0;
    virtual void setMouseEnabeld(bool enabled) = 0;
};

// Something that holds a figure, as modules use it.
struct ICharacterWrapper : virtual IDispose {
    virtual ICharacterInfo* characterInfo() const = 0;
    virtual void move(double x, double y) = 0;
    virtual void show(int dir = DirectType::RIGHT, Container* container = nullptr) = 0;
    virtual void doAction(const Ref<CharacterActionInfo>& action) = 0;
    virtual CharacterActionInfo* currentAction() const = 0;
    virtual bool actionPlaying(const CharacterActionInfo& action) const = 0;
    virtual void updateDir(int dir) = 0;
    virtual int dir() const = 0;
    virtual void setMouseEnabeld(bool enabled) = 0;
};

// A layer that loads its own picture, as modules use it.
struct ILayer : virtual IDispose {
    virtual Bitmap* getSource() const = 0;
    virtual void load(Fn complete, Fn failed = {}, bool flag = true) = 0;
    virtual int getId() const = 0;
};
