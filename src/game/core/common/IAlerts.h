#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

namespace MAlertFlag {

enum : int {
    YES = 1,
    NO = 2,
    OK = 4,
    CANCEL = 8,
    AGREE = 16,
    REFUSE = 32,
    CHECK = 64,
    FILLIN = 128,
    MINOR = 256,
    TURNIN = 512,
    COME_ON = 1024,
    SEND = 2048,
    NOT_SEND = 4096,
    ACCEPT = 8192,
    IMMEDIATE_ENTER_BATTLE = 16384
};

} // namespace MAlertFlag

struct CloseResult {
    int detail = MAlertFlag::OK; // flag of the pressed button
    int noShowAngin = -1;        // tick box for not asking again: 1 ticked, 0 not ticked, −1 absent
};

enum class AlertText { indented, centred, plain };

struct AlertOptions {
    std::string text; // may contain markup
    std::string title;
    int flags = MAlertFlag::OK;
    Container* parent = nullptr; // none stands for the pop layer
    // Called with the player's answer. Closing the box answers CANCEL, NO or REFUSE; a box without these buttons then
    // gives no answer.
    std::function<void(CloseResult)> close;
    std::string textAlign = "center";
    int width = -1; // width of the text; ignored up to 315
    bool closeAble = true;
    bool showTip = false; // shows a tick box for not asking again
    double mode = 0.5;    // opacity of the shade behind the box
    // Called when the box is gone. With `needMetionParam` it gets the state of the tick box.
    std::function<void(int)> clickClose;
    bool needMetionParam = false;
    AlertText textType = AlertText::indented;
    int seconds = 0;     // above 0: counted down on the OK button, which then answers by itself
    std::string tipText; // text of the tick box; "" stands for the usual one
    bool tipSelect = false;
    Ref<DisplayObject> titleObject; // replaces the title's text
    bool atOnce = false;            // shows the box without regard to the queue of boxes
    bool first = false;             // shows the box at once, and lets queued boxes wait for its answer
};

// Shows modal message boxes, one after the other.
class IAlerts : public Object {
public:
    // Returns the box as a container, to which more can be added.
    virtual Ref<Container> show(AlertOptions options) = 0;
};
