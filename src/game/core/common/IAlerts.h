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
    int noShowAngin = -1;        // the box for not asking again: 1 ticked, 0 not ticked, −1 absent
};

enum class AlertText { indented, centred, plain };

struct AlertOptions {
    std::string text; // marked up
    std::string title;
    int flags = MAlertFlag::OK;
    Container* parent = nullptr; // the pop layer
    // The answer. Who closes the box answers with CANCEL, NO or REFUSE, and without these buttons not at all.
    std::function<void(CloseResult)> close;
    std::string textAlign = "center";
    int width = -1; // of the text; counts above 315
    bool closeAble = true;
    bool showTip = false; // with the box for not asking again
    double mode = 0.5;    // opacity of the shade behind the box
    // When the box is gone, with the state of that box if it was asked for.
    std::function<void(int)> clickClose;
    bool needMetionParam = false;
    AlertText textType = AlertText::indented;
    int seconds = 0;     // above 0: counted down on the OK button, which then answers by itself
    std::string tipText; // of the box for not asking again, if not the usual one
    bool tipSelect = false;
    Ref<DisplayObject> titleObject; // in place of the text
    bool atOnce = false;            // past the queue: it waits for no box, and none waits for it
};

// Modal message boxes, one after the other.
class IAlerts : public Object {
public:
    // A container to which more can be added.
    virtual Ref<Container> show(AlertOptions options) = 0;
};
