/*
 * Builds message boxes, queues them and reports which button was clicked. build() runs five steps,
 * each of which uses positions left by the ones before: the text sets nextPosY_, the check box and
 * background follow from it, and the buttons stand below the background. A click goes from
 * clicked() through btnClickHandler() to doCallBack(), which tells the owner. dispose() takes the
 * box out of the queue and lets the next one show. The ticking subclasses start a timer in
 * initEvent() and end by themselves.
 */
#include "game/widgets/ui/panel/MAlert.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/staticText.h"
#include "game/widgets/ui/panel/dialogParts.h"

namespace ui {

namespace {

using Captions = LanguageUI::Captions;

// The buttons from left to right.
constexpr struct {
    int flag;
    // A pointer to a member, so the caption is looked up when a button is made, not when this
    // table is.
    std::string Captions::*caption;
} buttonKinds[]{
    {MAlert::OK, &Captions::OK_LABEL},
    {MAlert::YES, &Captions::YES_LABEL},
    {MAlert::ACCEPT, &Captions::ACCEPT_LABEL},
    {MAlert::CANCEL, &Captions::CANCEL_LABEL},
    {MAlert::NO, &Captions::NO_LABEL},
    {MAlert::AGREE, &Captions::AGREE_LABEL},
    {MAlert::REFUSE, &Captions::REFUSE_LABEL},
    {MAlert::CHECK, &Captions::CHECK_LABEL},
    {MAlert::FILLIN, &Captions::FILLIN_LABEL},
    {MAlert::MINOR, &Captions::MINOR_LABEL},
    {MAlert::TURNIN, &Captions::TURNIN_LABEL},
    {MAlert::COME_ON, &Captions::COME_ON_LABEL},
    {MAlert::SEND, &Captions::SEND_LABEL},
    {MAlert::NOT_SEND, &Captions::NOTSEND_LABEL},
    {MAlert::IMMEDIATE_ENTER_BATTLE, &Captions::IMMEDIATE_ENTER_BATTLE_LABEL},
};

// The least height that a message is given, even if its text is lower.
constexpr double lowestText = 43;

PerGame<DialogQueue<MAlert>> queue;

// A message of several lines begins with an indent, and stands to the left.
TextFormat messageFormat(const AlertOptions& options, bool severalLines)
{
    TextFormat format = formatWith(textFormat(12, 0x9BD2E6), {.leading = 6, .letterSpacing = 1});
    format.align = options.textAlign == "center"  ? Align::centre
                   : options.textAlign == "right" ? Align::right
                                                  : Align::left;
    // Several lines override `textAlign`, and the centred type below overrides both.
    if (severalLines) format.align = Align::left;
    format.indent = severalLines && options.textType == AlertText::indented ? 24 : 0;
    if (options.textType == AlertText::centred) {
        // This question is recognised whatever its ending.
        constexpr auto breakClub = LanguageUI::ConfirmToBreakClub.substr(0, LanguageUI::ConfirmToBreakClub.size() - 2);
        format.align = Align::centre;
        if (options.text.find(breakClub) != std::string::npos) format.leading = 0;
    }
    return format;
}

// Works on its own copy, so that a constructor can pass the result straight to its base class.
AlertOptions withoutCloseButton(AlertOptions options)
{
    options.closeAble = false;
    return options;
}

} // namespace

// --- The queue ---

DialogQueue<MAlert>& MAlert::alertList()
{
    return queue();
}

Ref<MAlert> MAlert::show(AlertOptions options)
{
    // Both flags are read before the options are moved into the box.
    const bool atOnce = options.atOnce, first = options.first;
    auto box = create<MAlert>(std::move(options));
    // `first` wins over `atOnce` when both are set.
    if (first) return alertList().prepend(box);
    if (!atOnce) return alertList().append(box);
    showAtOnce(*box);
    return box;
}

// Unless `atOnce` is set, show() has already put the box in the queue, which is why later boxes
// wait for it.
Ref<MAlert> MAlert::showCurAlert(AlertOptions options)
{
    auto box = show(std::move(options));
    showAtOnce(*box);
    return box;
}

void MAlert::showAlert()
{
    alertList().showFirst();
}

// When this returns null, doCallBack() and dispose() call no handler.
Container* MAlert::alertParent() const
{
    return parentOrPopLayer(options_.parent, parent_);
}

// --- Building ---

MAlert::ButtonSize& MAlert::buttonSize()
{
    static PerGame<ButtonSize> size;
    return size();
}

// The base class reads `options` before they are moved. parent_ is set from options_, which is
// declared before it and so is filled by then.
MAlert::MAlert(AlertOptions options)
    : MPanel(options.titleObject ? options.titleObject : DialogTitle(options.title).object, true, options.mode,
             options.closeAble),
      options_(std::move(options)), parent_(options_.parent)
{
}

MAlert::~MAlert() = default;

// initEvent() listens to the buttons, so it must come after they are made.
void MAlert::init()
{
    MPanel::init();
    initEvent();
}

void MAlert::configUI()
{
    MPanel::configUI();
    build();
}

void MAlert::build()
{
    createContentText();
    createTipBtn();
    createContentBg();
    createBtns();
    // Must come last: the text is centred in a background whose height was worked out from that
    // text.
    layOutText();
}

void MAlert::createContentText()
{
    // 315 - 20 - 50 + 10 = 255.
    constexpr double usualWidth = PANEL_WIDTH - 2 * PADDING_W - 2 * PADDING_TEXT_W + 10;
    // Each build makes a new field. The old one hands on its pointer setting, so
    // setTextMouseEnable() outlasts a new message.
    const auto old = std::exchange(contentTxt_, wrappedText({}, {outline(4.5)}));
    if (old) {
        contentTxt_->setTakesPointer(old->takesPointer());
        old->removeFromParent();
    }
    auto& field = *contentTxt_;
    field.setAutoSize(TextField::AutoSize::left);
    // A width from the options counts only above PANEL_WIDTH: 400 is used as it is, but 300 gives
    // 255.
    field.setWidth(options_.width > PANEL_WIDTH ? options_.width : usualWidth);
    // The text is set twice: first to count its lines, then with the format. So the text's own colours win over the
    // format's.
    field.setHtmlText(options_.text);
    const TextFormat format = messageFormat(options_, field.lineCount() > 1);
    field.setText("");
    field.setDefaultFormat(format);
    field.setHtmlText(options_.text);
    field.move(PADDING_W + PADDING_TEXT_W, PADDING_H + PADDING_TEXT_H);
    addContent(contentTxt_);
    // The text begins at 10 + 15 = 25, so a single low line gives 25 + 43 = 68.
    nextPosY_ = field.y() + std::max(field.height(), lowestText);
}

void MAlert::createTipBtn()
{
    if (!options_.showTip) return;
    // The check box is made once and only moved by later builds, so the player's tick survives a
    // new message.
    if (!noShowChk_) {
        noShowChk_ = create<MCheckBox>();
        noShowChk_->setLabel(options_.tipText.empty() ? LanguageUI::NotMention : options_.tipText);
        noShowChk_->setSelected(options_.tipSelect);
        addContent(noShowChk_);
    }
    noShowChk_->move((PANEL_WIDTH - noShowChk_->width()) / 2 + PADDING_W, nextPosY_ + 10);
}

void MAlert::createContentBg()
{
    const double bottom = noShowChk_ ? noShowChk_->y() + noShowChk_->height() : nextPosY_;
    if (contentBg_) contentBg_->dispose();
    // With nextPosY_ at 68 and no check box, 68 + 15 - 10 = 73 is raised to 120. With 175 the
    // height is 180.
    contentBg_ =
        BackgroundType::createScaleImage("pubScaleImg1", {PADDING_W, PADDING_H, PANEL_WIDTH - 2 * PADDING_W,
                                                          std::max(120.0, bottom + PADDING_TEXT_H - PADDING_H)});
    // The text was added before, so index 0 is needed to put the background behind it.
    addContentAt(contentBg_, 0);
}

void MAlert::createBtns()
{
    constexpr int gap = 50;
    for (const auto& [flag, caption] : buttonKinds) {
        // A button that exists already is kept. A rebuild with the same flags therefore makes no
        // new ones, and the listeners from initEvent() still hold.
        if ((options_.flags & flag) == 0 || button(flag)) continue;
        buttons_.push_back(create<MCacheAsset1Btn>(0, LanguageUI::captions().*caption));
        flags_.push_back(flag);
        addContent(buttons_.back());
    }
    const int pitch = buttonSize().buttonWidth + gap;
    const double top = contentBg_->y() + contentBg_->height() + 4;
    // The added gap makes up for the one behind the last button. Two buttons at a pitch of 144
    // start at (365 - 288) / 2 = 38 and end at 276, which leaves 39 on the right.
    int x = (PANEL_WIDTH + gap - pitch * static_cast<int>(buttons_.size())) / 2;
    for (const auto& each : buttons_) {
        each->move(x, top);
        x += pitch;
    }
    const double bottom = top + (buttons_.empty() ? 0 : buttons_.back()->height()) + 4;
    setContentSize(PANEL_WIDTH, std::max<double>(PANEL_HEIGHT, bottom));
}

// Puts the text in the middle of the background, or of the part above the check box.
void MAlert::layOutText()
{
    const double room = noShowChk_ ? noShowChk_->y() - contentBg_->y() : contentBg_->height();
    contentTxt_->move(contentBg_->position()
                      + Point{contentBg_->width() - contentTxt_->width(), room - contentTxt_->height()} * 0.5);
}

// Does nothing before the box is built or after dispose(), when there is no text field.
void MAlert::setMessage(std::string_view message)
{
    if (!contentTxt_) return;
    options_.text = message;
    build();
}

void MAlert::setTextMouseEnable(bool enabled)
{
    if (contentTxt_) contentTxt_->setTakesPointer(enabled);
}

// flags_ and buttons_ run in parallel: a flag's index is also its button's, so both lists must
// change together.
MCacheAsset1Btn* MAlert::button(int flag) const
{
    const auto found = std::ranges::find(flags_, flag);
    return found == flags_.end() ? nullptr : buttons_[static_cast<size_t>(found - flags_.begin())].get();
}

// --- Answers ---

void MAlert::initEvent()
{
    for (const auto& each : buttons_) each->on(ev::click, this, &MAlert::clicked);
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &MAlert::gameResized);
}

void MAlert::removeEvent()
{
    for (const auto& each : buttons_) each->off(ev::click, this, &MAlert::clicked);
    bus::common().off(CommonModuleEvent::GAME_SIZE_CHANGE, this, &MAlert::gameResized);
}

void MAlert::gameResized()
{
    centreInGame(*this);
}

void MAlert::clicked(Event& event)
{
    // Returns right after the handler, because that may dispose the box and clear flags_ under
    // this loop.
    for (const int flag : flags_)
        if (button(flag) == event.currentTarget()) return btnClickHandler(flag);
}

void MAlert::btnClickHandler(int flag)
{
    doCallBack(flag);
    if (flag != CHECK) disposeWithEffect();
}

void MAlert::doCallBack(int flag)
{
    if (alertParent()) tellAnswer(options_.close, flag, noShowChk_.get());
}

// The order of `flags` is the order of preference. A box with none of these buttons gives no
// answer, but its caller still closes it.
void MAlert::answerFirstOf(std::initializer_list<int> flags)
{
    for (const int flag : flags)
        if (button(flag)) return doCallBack(flag);
}

void MAlert::closeClickHandler()
{
    // The owner's handler may let go of the box, so it is held until closing is done.
    const Ref<MAlert> held(this);
    answerFirstOf({CANCEL, NO, REFUSE});
    disposeWithEffect();
}

void MAlert::doEnterHandler()
{
    const Ref<MAlert> held(this);
    answerFirstOf({OK, YES, AGREE});
    dispose();
}

void MAlert::dispose()
{
    // Set before any handler runs, so that a handler that closes the box again ends here.
    if (std::exchange(ending_, true)) return;
    const Ref<MAlert> held(this);
    if (const auto closed = std::exchange(options_.clickClose, nullptr); closed && alertParent()) {
        // The handler gets 1 for a ticked check box and −1 for an unticked one, or 0 when there is
        // none or its state wasn't asked for. This must run while the check box still exists.
        const bool asked = options_.needMetionParam && noShowChk_;
        guarded([&] { closed(!asked ? 0 : noShowChk_->selected() ? 1 : -1); });
    }
    // Must precede showAlert() below, or this box would still be in the queue when the next one is
    // chosen.
    alertList().remove(this);
    // Needs buttons_, so it comes before the list is cleared.
    removeEvent();
    options_.close = nullptr;
    contentTxt_ = nullptr;
    buttons_.clear();
    flags_.clear();
    MPanel::dispose();
    showAlert();
}

// --- TickingAlert ---

TickingAlert::TickingAlert(AlertOptions options) : MAlert(std::move(options)), timer_(timerInGame(1000)) {}

// Covers a box that goes away without dispose(), and so without removeEvent().
TickingAlert::~TickingAlert()
{
    timer_->stop();
}

void TickingAlert::initEvent()
{
    MAlert::initEvent();
    timer_->on(ev::timer, this, &TickingAlert::tick);
    timer_->start();
}

void TickingAlert::removeEvent()
{
    MAlert::removeEvent();
    timer_->stop();
}

// --- MTimerAlert ---

Ref<MTimerAlert> MTimerAlert::show(int time, int defaultButton, AlertOptions options)
{
    // Read before the options are moved.
    const bool first = options.first;
    auto box = create<MTimerAlert>(time, defaultButton, std::move(options));
    if (first)
        alertList().prepend(box);
    else
        showAtOnce(*box);
    return box;
}

MTimerAlert::MTimerAlert(int time, int defaultButton, AlertOptions options)
    : TickingAlert(std::move(options)), left_(time), defaultButton_(defaultButton)
{
}

// With a time of 3, three ticks count down to 0 and the fourth answers. The label isn't set here
// but in draw().
void MTimerAlert::tick()
{
    if (left_ > 0) {
        --left_;
        return invalidate(BTNLABEL_UPDATE);
    }
    // The whole value is passed on, even if the box has no such button.
    doCallBack(defaultButton_);
    disposeWithEffect();
}

void MTimerAlert::draw()
{
    constexpr int counting[]{OK, YES, CANCEL, NO, AGREE, REFUSE};
    // `defaultButton_` may combine flags: the first match in the order of `counting` shows the
    // count. For other kinds the count stays hidden, but tick() still answers.
    const auto* flag = std::ranges::find_if(counting, [this](int each) { return (defaultButton_ & each) != 0; });
    auto* shown = flag == std::end(counting) ? nullptr : button(*flag);
    if (shown && isInvalid(BTNLABEL_UPDATE)) {
        // The bare caption is kept from the first time, or each count would be added behind the
        // last one.
        if (!caption_) caption_ = shown->labelField()->text();
        shown->setLabel(*caption_ + "(" + std::to_string(left_) + ")");
    }
    TickingAlert::draw();
}

// --- MCutDownTimeAlert ---

Ref<MCutDownTimeAlert> MCutDownTimeAlert::show(int timeNum, std::string_view timeNumDes, std::string_view tipMes,
                                               AlertOptions options)
{
    auto box = create<MCutDownTimeAlert>(timeNum, timeNumDes, tipMes, std::move(options));
    showAtOnce(*box);
    return box;
}

// The three fields are made here because createContentText() places them when the box is built.
MCutDownTimeAlert::MCutDownTimeAlert(int timeNum, std::string_view timeNumDes, std::string_view tipMes,
                                     AlertOptions options)
    : TickingAlert(withoutCloseButton(std::move(options))), timeNum_(timeNum),
      description_(staticText(textFormat(12, 0xEDDB60), {})), count_(staticText(textFormat(12, 0xEDDB60), {})),
      tip_(staticText(textFormat(12, 0xFFFFFF), {}))
{
    description_->setAutoSize(TextField::AutoSize::centre);
    description_->setText(timeNumDes);
    count_->setAutoSize(TextField::AutoSize::left);
    showCount();
    tip_->setAutoSize(TextField::AutoSize::centre);
    tip_->setHtmlText(tipMes);
}

void MCutDownTimeAlert::createContentText()
{
    TickingAlert::createContentText();
    contentTxt_->setY(contentTxt_->y() + 5);
    description_->setY(contentTxt_->y() + contentTxt_->height());
    count_->setY(description_->y());
    tip_->setY(description_->y() + description_->height() + 18);
    for (const auto& field : {description_, count_, tip_}) addContent(field);
    // With heights of 20, 16 and 16 this is 61, so from y = 30 nextPosY_ becomes 91.
    const double height = contentTxt_->height() + description_->height() + tip_->height() + 9;
    nextPosY_ = contentTxt_->y() + std::max(height, lowestText);
}

// Replaces the base layout: the message stays where createContentText() put it, and only the lines
// below it are centred. showCount() doesn't call this, so the description stands still while the
// number gets shorter.
void MCutDownTimeAlert::layOutText()
{
    constexpr double gap = 3;
    const double middle = contentBg_->x() + contentBg_->width() / 2;
    description_->setX(middle - (description_->width() + gap + count_->width()) / 2);
    count_->setX(description_->x() + description_->width() + gap);
    tip_->setX(middle - tip_->width() / 2);
}

void MCutDownTimeAlert::btnClickHandler(int flag)
{
    doCallBack(flag == IMMEDIATE_ENTER_BATTLE ? flag : 0);
}

void MCutDownTimeAlert::tick()
{
    // With a start of 3 the box shows 3, 2 and 1, and closes at the third tick. It never shows 0.
    if (timeNum_ <= 1) return disposeWithEffect();
    --timeNum_;
    showCount();
}

void MCutDownTimeAlert::showCount()
{
    count_->setText(std::to_string(timeNum_) + std::string(LanguageUI::Second));
}

} // namespace ui
