/*
 * Shows a panel with one input field, its tips and a row of buttons, and hands the typed text to
 * the handler of the clicked button. configUI() makes the parts and drawLayout() places them, so
 * configInput() and inputLimit(), which use the field, must wait until it is made. RenamePanel
 * builds on both steps: it widens the panel, adds a line on top and shifts the parts that the base
 * has placed. Text is limited in width units rather than in plain characters.
 */
#include "game/widgets/ui/panel/MInputPanel.h"

#include "game/core/common/PerGame.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/layout.h"
#include "runtime/display/Stage.h"

namespace ui {

namespace {

// drawLayout() reckons with this size and not with that of bg_. RenamePanel, which widens bg_,
// therefore centres its buttons and second tip anew.
constexpr Point backgroundSize{295, 122};

// Positions are relative to the parent, so both objects must have the same one.
void centreOn(DisplayObject& object, const DisplayObject& box)
{
    object.move(box.position() + Point{box.width() - object.width(), box.height() - object.height()} * 0.5);
}

} // namespace

// --- MInputPanel ---

MInputPanel::MInputPanel(const DialogTitle& title, std::string_view labelText, std::string_view inputText,
                         std::string_view inputTipText, std::string_view inputTipText2, Texts btnStrArray,
                         std::vector<Handler> clickHandlers, bool focusAll)
    : MPanel(title.object), labelText_(labelText), inputText_(inputText), inputTipText_(inputTipText),
      inputTipText2_(inputTipText2), btnStrArray_(std::move(btnStrArray)), clickHandlers_(std::move(clickHandlers)),
      focusAll_(focusAll)
{
}

void MInputPanel::configUI()
{
    MPanel::configUI();
    bg_ = BackgroundType::createScaleImage("pubScaleImg1", {PADDING_W, PADDING_H, backgroundSize.x, backgroundSize.y});
    addContent(bg_);
    label_ = create<MAssetLabel>(labelText_, MAssetLabel::LABELTYPE_003);
    addContent(label_);
    createInput();
    createTips();
    for (const auto& caption : btnStrArray_) {
        btns_.push_back(create<MCacheAsset1Btn>(0, caption));
        btns_.back()->on(ev::click, this, &MInputPanel::clicked);
        addContent(btns_.back());
    }
    // Without `focusAll_` the panel neither takes the focus nor listens for keys on the stage.
    if (!focusAll_) return;
    on(ev::enterStage, this, &MInputPanel::entered);
    on(ev::leaveStage, this, &MInputPanel::left);
}

void MInputPanel::createInput()
{
    inputBg_ = BackgroundUtils::setBackground({{BackgroundType::NEW_INPUT_TXT_BG, {0, 0, 165, 23}}});
    addContent(inputBg_);
    input_ = create<MAssetLabel>(inputText_, MAssetLabel::LABELTYPE_11, TextField::AutoSize::none);
    input_->setInput(true);
    input_->setTakesPointer(true);
    // Leaves 8 on each side once drawLayout() has centred the field: 165 - 16 = 149.
    input_->setWidth(inputBg_->width() - 16);
    input_->setHeight(input_->textHeight() + 4);
    input_->on(ev::textInput, this, &MInputPanel::onTextInput);
    addContent(input_);
}

void MInputPanel::createTips()
{
    if (!inputTipText_.empty()) {
        inputTip_ = create<MAssetLabel>(inputTipText_, textFormat(13, 0x5EBAA9));
        addContent(inputTip_);
        input_->on(ev::focusIn, this, &MInputPanel::hideTip);
        input_->on(ev::focusOut, this, &MInputPanel::showTip);
        showTip();
    }
    if (!inputTipText2_.empty()) {
        const LabelStyle style({.font = split(FontType::DEFAULT_FONT, ","), .align = Align::centre}, {outline(4.5)});
        const bool coloured = inputTipText2_.find("<font>") != std::string::npos;
        inputTip2_ = create<MAssetLabel>("", style);
        inputTip2_->setWordWrap(true);
        // A tip without a font tag is wrapped in one that makes it white.
        inputTip2_->setHtmlText(coloured ? inputTipText2_ : "<font color='#ffffff'>" + inputTipText2_ + "</font>");
        inputTip2_->setWidth(190);
        addContent(inputTip2_);
    }
}

void MInputPanel::drawLayout()
{
    MPanel::drawLayout();
    bg_->move(PADDING_W, PADDING_H);
    // The second tip pushes the input up by half its height. With an input background 23 high and
    // a tip of 20, y is (122 - 47) / 2 + 10 = 47.5 instead of 57.5.
    const double below = 4 + (inputTip2_ ? inputTip2_->height() : 0);
    label_->setX((backgroundSize.x - (label_->width() + 2 + inputBg_->width())) / 2 + PADDING_W - 5);
    inputBg_->move(label_->x() + label_->width() + 10,
                   (backgroundSize.y - (inputBg_->height() + below)) / 2 + PADDING_H);
    label_->setY(inputBg_->y() + (inputBg_->height() - label_->height()) / 2);
    centreOn(*input_, *inputBg_);
    if (inputTip_) centreOn(*inputTip_, *inputBg_);
    if (inputTip2_) inputTip2_->move(inputBg_->x() - 15, inputBg_->y() + inputBg_->height() + 9);
    layOutButtons(PANEL_WIDTH);
}

void MInputPanel::layOutButtons(double width)
{
    if (btns_.empty()) return;
    const double top = PADDING_H + backgroundSize.y;
    // The gap behind the last button is taken off again. The sum takes the first button's width
    // for all, while the loop below moves on by each one's own.
    const double row = (btns_.front()->width() + BTN_SPACE) * static_cast<double>(btns_.size()) - BTN_SPACE;
    double x = std::trunc((width - row) / 2);
    for (const auto& button : btns_) {
        // Centres the button between the lower edge of the background, at 132, and the bottom of
        // the panel.
        button->move(x, top + (PANEL_HEIGHT - top - button->height()) / 2);
        x += button->width() + BTN_SPACE;
    }
}

void MInputPanel::configInput(int maxChars, bool isPsd, std::string_view restrict)
{
    input_->setMaxChars(maxChars);
    input_->setPassword(isPsd);
    // An empty `restrict` leaves the field's present restriction as it is.
    if (!restrict.empty()) input_->setRestrict(std::string(restrict));
}

void MInputPanel::onTextInput(TextEvent& event)
{
    // Selected text doesn't count, because typing replaces it.
    const std::string& text = input_->text();
    // The selection is counted in UTF-16 units, but the text is a byte string, so the selected
    // part is cut out by those units.
    const int selected = widthUnits(
        utf16Cut(text, static_cast<size_t>(input_->selectionBegin()), static_cast<size_t>(input_->selectionEnd())));
    // A maximum of 0 means no limit here. With a maximum of 10, a text of 12 units is refused more
    // input, but with 3 of them selected it counts as 9 and typing goes on.
    if (input_->maxChars() != 0 && widthUnits(text) - selected > input_->maxChars()) event.refuse();
}

void MInputPanel::inputLimit(int maxCount)
{
    maxCount_ = maxCount;
    input_->on(ev::change, this, &MInputPanel::limit);
}

void MInputPanel::limit()
{
    // With a maximum of 99, typing 100 leaves 99.
    if (value() > maxCount_) input_->setText(std::to_string(maxCount_));
}

int MInputPanel::value() const
{
    return numberIn(*input_);
}

void MInputPanel::clicked(Event& event)
{
    // Buttons and handlers are matched by their place in the two lists. A button without a handler
    // does nothing, and a click by itself doesn't close the panel.
    const auto index = static_cast<size_t>(std::ranges::find(btns_, event.currentTarget(), &Ref<MCacheAsset1Btn>::get)
                                           - btns_.begin());
    if (index >= clickHandlers_.size()) return;
    // These are copies, because the handler may dispose the panel.
    if (const auto handler = clickHandlers_[index]) handler(*this, std::string(input_->text()));
}

void MInputPanel::entered()
{
    stage()->setFocus(input_.get());
    input_->selectAll();
    // Listens on the stage, so the first key is noticed even if the focus has moved elsewhere
    // since.
    stage()->on(ev::keyDown, this, &MInputPanel::firstKey, {.priority = 5});
}

// Runs when the panel leaves the stage and after the first key, so that no listener stays behind
// on the stage.
void MInputPanel::left()
{
    if (stage()) stage()->off(ev::keyDown, this, &MInputPanel::firstKey);
}

void MInputPanel::firstKey(KeyEvent& event)
{
    // Escape passes through, and the listener goes on waiting for another key.
    if (event.code == key::escape || !stage()) return;
    left();
    stage()->setFocus(input_.get());
    // This key press only brings the focus back: listeners after this one don't get it.
    event.stopNow();
}

// Keeps the input field, so that its text can still be read.
void MInputPanel::dispose()
{
    if (isDisposed()) return;
    const Ref<MInputPanel> held(this);
    // From here on a click finds no handler, and whatever the handlers captured is let go.
    clickHandlers_.clear();
    MPanel::dispose();
    btns_.clear();
    DisposeUtil::dispose(*subContainer_);
}

// --- RenamePanel ---

int& RenamePanel::APPEND_WIDTH()
{
    // The struct gives the number its starting value of 5 in each game.
    struct Extra {
        int width = 5;
    };
    static PerGame<Extra> extra;
    return extra().width;
}

// `inputMsg` becomes the tip in the input field and `tipMsg` the one below it. The label and the
// text start empty.
RenamePanel::RenamePanel(std::string_view inputMsg, std::string_view tipMsg, const DialogTitle& title,
                         Handler cbConfirm, std::string_view topTip, int appendWidth)
    : MInputPanel(title, "", "", inputMsg, tipMsg, {LanguageUI::captions().OK_LABEL}, {std::move(cbConfirm)}, true),
      topTipText_(topTip.empty() ? LanguageUI::PleaseEnterNewName : topTip), appendWidth_(appendWidth)
{
    // The layout uses appendWidth_, so a later panel that changes this shared value doesn't alter
    // an open one.
    APPEND_WIDTH() = appendWidth;
}

void RenamePanel::configUI()
{
    MInputPanel::configUI();
    topTip_ = create<MAssetLabel>(" ", LabelStyle(textFormat(12, 0xFFFFFF, FontType::FONT_YAHEI), {outline(4.5)}),
                                  TextField::AutoSize::none);
    topTip_->setLeading(5);
    topTip_->setSize(240, 35);
    topTip_->setMultiline(true);
    topTip_->setWordWrap(true);
    topTip_->setHtmlText("<b><font size='17' color='#ffff00'>" + topTipText_ + "</font></b>");
    addContent(topTip_);

    setContentSize(PANEL_WIDTH + appendWidth_, PANEL_HEIGHT);
    bg_->setSize(bg_->width() + appendWidth_, bg_->height());
    // Replaces the fixed width of 190 from createTips().
    if (inputTip2_) inputTip2_->setWidth(bg_->width() * 0.9);
    input_->on(ev::change, this, &RenamePanel::cut);
}

void RenamePanel::drawLayout()
{
    constexpr double topRoom = 18;
    MInputPanel::drawLayout();
    topTip_->move(bg_->x() + (bg_->width() - topTip_->width()) / 2 + 8, bg_->y() + topRoom);
    // The shift doesn't add up over several layouts, because the base has just set these positions
    // afresh.
    for (auto* part :
         std::initializer_list<DisplayObject*>{inputBg_.get(), input_.get(), inputTip_.get(), inputTip2_.get()})
        if (part) part->setY(part->y() + topRoom);
    if (inputTip2_) inputTip2_->setX(bg_->x() + (bg_->width() - inputTip2_->width()) / 2);
    // Repeats the base's button layout, this time for the wider panel.
    layOutButtons(PANEL_WIDTH + appendWidth_);
}

// Cuts the name at the widest that is allowed. A wide character that begins within the limit stays.
void RenamePanel::cut()
{
    constexpr int widest = 12;
    const std::string_view text = input_->text();
    // `end` moves on by whole characters, so none is cut apart. At 11 units one more is taken,
    // whatever its width, and at 12 the loop stops.
    size_t end = 0;
    while (end < text.size() && widthUnits(text.substr(0, end)) < widest) nextCharacter(text, end);
    if (end < text.size()) input_->setText(std::string(text.substr(0, end)));
}

} // namespace ui
