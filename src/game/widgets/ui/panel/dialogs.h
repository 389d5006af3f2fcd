#pragma once

#include "game/widgets/ui/panel/MAlert.h"
#include "runtime/base/text.h"
#include "runtime/input/events.h"

// Questions that need more than a button. Each kind has a queue of its own.
namespace ui {

// Asks the player to type a text. OK answers OK after one of the right texts, and CANCEL after any other. The close
// button doesn't answer.
class WarningMAler : public MPanel {
public:
    enum : int { OK = MAlert::OK, CANCEL = MAlert::CANCEL };

    struct Options {
        std::string message; // marked up
        std::string tips;    // marked up; "" asks for "[Y]"
        DialogTitle title;
        std::optional<Texts> matchStr; // the right texts; without them OK closes the dialog unanswered
        Container* parent = nullptr;   // nullptr stands for the pop layer
        std::function<void(CloseEvent)> closeHandler;
        Align textAlign = Align::centre;
        bool closeAble = true;
        double mode = 0.5;
    };

    static Ref<WarningMAler> show(Options options);
    static void showAlert();

    explicit WarningMAler(Options options);

    Container* alertParent() const;
    void dispose() override;

    const Ref<TextField> inputLabel = create<TextField>();

protected:
    void configUI() override;

private:
    void takeFocus();
    void keyPressed(KeyEvent& event);
    void confirmed();
    void cancelled() { answer(CANCEL); }
    void answer(int flag);

    Options options_;
    Weak<Container> parent_;
    std::vector<Ref<MCacheAsset1Btn>> buttons_;
};

// Asks whether to pay in ingots or in vouchers. Only the OK button answers, with the currency.
class MSelectPayAlert : public MPanel {
public:
    enum : int { YB = 2, LJ = 3 }; // as in MoneyType
    static constexpr int buttonWidth = 77;
    static constexpr int buttonHeight = 27;

    struct Options {
        std::string message; // marked up
        std::string title;
        int yuanbao = 0;
        int lijin = 0;
        int selectType = YB;
        std::function<void(CloseEvent)> closeHandler;
        Align textAlign = Align::left;
        bool showTip = false; // adds a check box for not asking again
        int width = -1;       // of the message; only a width above 315 counts
        bool closeAble = true;
        Container* parent = nullptr; // nullptr stands for the pop layer
        double mode = 0.5;
    };

    static Ref<MSelectPayAlert> show(Options options);
    static void showAlert();

    explicit MSelectPayAlert(Options options);
    ~MSelectPayAlert() override;

    Container* alertParent() const;
    void dispose() override;

    int selectType;

protected:
    void configUI() override;

private:
    Ref<MCheckBox> addBox(std::string_view label, uint32_t color, Point at);
    void chosen(Event& event);
    void showChoice();
    void confirmed();

    Options options_;
    Weak<Container> parent_;
    Ref<MCheckBox> ingots_;
    Ref<MCheckBox> vouchers_;
    Ref<MCheckBox> noShowChk_;
    std::vector<Ref<MCacheAsset1Btn>> buttons_;
};

} // namespace ui
