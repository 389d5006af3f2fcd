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

// The message box. Game code asks through alert() and confirm(), which end in show(); one that is only created is
// neither queued nor shown. A box goes with the parent that it was given: while that is off the stage it holds nobody
// up, and once that is deleted it calls nobody.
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

    // The room of each button in the row.
    struct ButtonSize {
        int buttonWidth = 94;
        int buttonHeight = 27;
    };
    static ButtonSize& buttonSize();

    // Shows when all that were asked for before are gone, unless it is wanted at once.
    static Ref<MAlert> show(AlertOptions options);
    // Shows at once, and those asked for later wait for it.
    static Ref<MAlert> showCurAlert(AlertOptions options);
    // The first of the queue, on top of its parent.
    static void showAlert();

    explicit MAlert(AlertOptions options);
    ~MAlert() override;
    void init() override;

    Container* alertParent() const;
    // From left to right.
    const std::vector<Ref<MCacheAsset1Btn>>& buttons() const { return buttons_; }
    // None when the box hasn't that flag.
    MCacheAsset1Btn* button(int flag) const;

    // Answers without closing.
    void doCallBack(int flag);
    // OK, YES or AGREE, then it is gone without the effect.
    void doEnterHandler() override;
    // Links in the text need it.
    void setTextMouseEnable(bool enabled);
    void setMessage(std::string_view message);
    void dispose() override;

protected:
    // With append() of dialogParts.h a box of a subclass waits for its turn among the others.
    static DialogQueue<MAlert>& alertList();

    void configUI() override;
    // In this order, and again after a new message.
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

// Is told of every second from when it is made until it is gone.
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

// Counts down on a button, from when it is made. A second after 0 it answers `defaultButton` by itself, which may be 0.
class MTimerAlert : public TickingAlert {
public:
    static constexpr std::string_view BTNLABEL_UPDATE = "btnlabelUpdate";

    // At once, past the queue.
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

// Counts down below its message, and then closes without an answer. Nothing else closes it but its owner: its buttons
// only answer, IMMEDIATE_ENTER_BATTLE with its flag and the others with 0.
class MCutDownTimeAlert : public TickingAlert {
public:
    // At once, past the queue. `timeNumDes` stands before the count; `tipMes`, marked up, below it.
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
