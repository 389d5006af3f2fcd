#pragma once

#include "game/core/common/IAlerts.h"
#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/panel/MPanel.h"

namespace rt {
class Timer;
}

namespace ui {

class MCheckBox;
template <class Dialog> class DialogQueue;

// The answer of every dialog.
using CloseEvent = CloseResult;

// The message box. Game code opens one with alert() or confirm(), which call show(). A box that is only created is
// neither queued nor shown.
// A box can have a parent of its own. While that parent is off the stage, the box keeps no others waiting. Once the
// parent is deleted, the box calls no handler.
class MAlert : public MPanel {
public:
    enum : int {
        YES = MAlertFlag::YES,
        NO = MAlertFlag::NO,
        OK = MAlertFlag::OK,
        CANCEL = MAlertFlag::CANCEL,
        AGREE = MAlertFlag::AGREE,
        REFUSE = MAlertFlag::REFUSE,
        CHECK = MAlertFlag::CHECK, // answers, and leaves the box open
        FILLIN = MAlertFlag::FILLIN,
        MINOR = MAlertFlag::MINOR,
        TURNIN = MAlertFlag::TURNIN,
        COME_ON = MAlertFlag::COME_ON,
        SEND = MAlertFlag::SEND,
        NOT_SEND = MAlertFlag::NOT_SEND,
        ACCEPT = MAlertFlag::ACCEPT,
        IMMEDIATE_ENTER_BATTLE = MAlertFlag::IMMEDIATE_ENTER_BATTLE
    };
    static constexpr int PANEL_WIDTH = 315;
    static constexpr int PANEL_HEIGHT = 170; // at least
    static constexpr int PADDING_W = 10;
    static constexpr int PADDING_H = 10;
    static constexpr int PADDING_TEXT_W = 25;
    static constexpr int PADDING_TEXT_H = 15;

    // The room that each button has in the row.
    struct ButtonSize {
        int buttonWidth = 94;
        int buttonHeight = 27;
    };
    static ButtonSize& buttonSize();

    // Adds a box to the queue. It shows when all earlier ones are gone, or at once with `options.atOnce` or
    // `options.first`.
    static Ref<MAlert> show(AlertOptions options);
    // Shows a box at once. Boxes that are asked for later wait for it.
    static Ref<MAlert> showCurAlert(AlertOptions options);
    // Shows the first box of the queue, on top of its parent.
    static void showAlert();

    explicit MAlert(AlertOptions options);
    ~MAlert() override;
    void init() override;

    Container* alertParent() const;
    // The buttons from left to right.
    const std::vector<Ref<MCacheAsset1Btn>>& buttons() const { return buttons_; }
    // Returns nullptr when the box has no button for that flag.
    MCacheAsset1Btn* button(int flag) const;

    // Gives the answer without closing the box.
    void doCallBack(int flag);
    // Answers OK, YES or AGREE, whichever the box has, and closes without the close effect.
    void doEnterHandler() override;
    // Links in the text can be clicked only when this is on.
    void setTextMouseEnable(bool enabled);
    void setMessage(std::string_view message);
    void dispose() override;

protected:
    // The queue of all message boxes. A subclass puts its box in with append(), to let it wait for its turn.
    static DialogQueue<MAlert>& alertList();

    void configUI() override;
    // These functions build the box, in this order. They run again after a new message.
    virtual void createContentText();
    virtual void createTipBtn();
    virtual void createContentBg();
    virtual void createBtns();
    virtual void layOutText();

    virtual void initEvent();
    virtual void removeEvent();
    virtual void btnClickHandler(int flag);
    void closeClickHandler() override;

    AlertOptions options_;
    Ref<TextField> contentTxt_;
    Ref<skin::ScaleImage> contentBg_;
    Ref<MCheckBox> noShowChk_;
    double nextPosY_ = 0; // below the message

private:
    void build();
    void clicked(Event& event);
    void answerFirstOf(std::initializer_list<int> flags);
    void gameResized();

    Weak<Container> parent_;
    std::vector<Ref<MCacheAsset1Btn>> buttons_;
    std::vector<int> flags_; // of the buttons
    bool ending_ = false;
};

// A box that calls tick() every second, from its creation until it is gone.
class TickingAlert : public MAlert {
public:
    ~TickingAlert() override;

protected:
    explicit TickingAlert(AlertOptions options);
    void initEvent() override;
    void removeEvent() override;
    virtual void tick() = 0;

private:
    Ref<Timer> timer_;
};

// A box that counts down on a button, from its creation on. A second after 0 it answers `defaultButton` by itself,
// which may be 0.
class MTimerAlert : public TickingAlert {
public:
    static constexpr std::string_view BTNLABEL_UPDATE = "btnlabelUpdate";

    // Shows the box at once. Without `options.first` it stays out of the queue.
    static Ref<MTimerAlert> show(int time, int defaultButton, AlertOptions options);

    MTimerAlert(int time, int defaultButton, AlertOptions options);

protected:
    void draw() override;

private:
    void tick() override;

    int left_;
    int defaultButton_;
    std::optional<std::string> caption_;
};

// A box that counts down below its message, and then closes without an answer. Before that only its owner can close it:
// its buttons only answer, IMMEDIATE_ENTER_BATTLE with its flag and the others with 0.
class MCutDownTimeAlert : public TickingAlert {
public:
    // Shows the box at once, past the queue. `timeNumDes` stands before the count; `tipMes`, which is marked up, stands
    // below it.
    static Ref<MCutDownTimeAlert> show(int timeNum, std::string_view timeNumDes, std::string_view tipMes,
                                       AlertOptions options);

    MCutDownTimeAlert(int timeNum, std::string_view timeNumDes, std::string_view tipMes, AlertOptions options);

    void doEscHandler() override {}

protected:
    void createContentText() override;
    void layOutText() override;
    void btnClickHandler(int flag) override;

private:
    void tick() override;
    void showCount();

    int timeNum_;
    Ref<TextField> description_;
    Ref<TextField> count_;
    Ref<TextField> tip_;
};

} // namespace ui
