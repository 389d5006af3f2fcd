/*
 * Builds two kinds of dialog, one that has the user type a text and one that has the user choose
 * between two balances, and keeps a queue for each kind. show() builds a dialog and appends it;
 * the queue puts its first dialog on the screen and lets the others wait. An answer goes through
 * tellAnswer() to the close handler before the dialog closes. dispose() takes the dialog out of
 * its queue and calls showAlert(), which brings up the next one, so each way of closing must end
 * there.
 */
#include "game/widgets/ui/panel/dialogs.h"

#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/display.h"
#include "game/widgets/ui/LanguageUI.h"
#include "game/widgets/ui/art.h"
#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/label/MAssetLabel.h"
#include "game/widgets/ui/panel/dialogParts.h"
#include "runtime/base/lists.h"
#include "runtime/display/Stage.h"

namespace ui {

namespace {

PerGame<DialogQueue<WarningMAler>> warnings;
PerGame<DialogQueue<MSelectPayAlert>> payments;

// As high as its text.
Ref<TextField> paragraph(std::string_view html, Align align, Point at, double width)
{
    auto field = wrappedText(formatWith(textFormat(13, 0xFFFFFF), {.align = align, .leading = 6, .letterSpacing = 1}),
                             {outline(4.5)});
    // Width and text come first: the height is measured from the lines they wrap into.
    field->setWidth(width);
    field->setHtmlText(html);
    field->setHeight(field->textHeight() + 4);
    field->move(at);
    return field;
}

std::vector<Ref<MCacheAsset1Btn>> addOkAndCancel(MPanel& panel, double y)
{
    const auto& captions = LanguageUI::captions();
    // Callers attach their handlers by this order, OK first.
    std::vector buttons{create<MCacheAsset1Btn>(0, captions.OK_LABEL),
                        create<MCacheAsset1Btn>(0, captions.CANCEL_LABEL)};
    buttons[0]->move(55, y);
    buttons[1]->move(185, y);
    for (const auto& button : buttons) panel.addContent(button);
    return buttons;
}

} // namespace

// --- WarningMAler ---

Ref<WarningMAler> WarningMAler::show(Options options)
{
    return warnings->append(create<WarningMAler>(std::move(options)));
}

void WarningMAler::showAlert()
{
    if (const auto first = warnings->showFirst()) first->takeFocus();
}

// The base is built before `options` is moved from. After that only options_ may be read.
WarningMAler::WarningMAler(Options options)
    : MPanel(options.title.object, true, options.mode, options.closeAble, true, false), options_(std::move(options)),
      parent_(options_.parent)
{
}

Container* WarningMAler::alertParent() const
{
    // options_.parent only tells whether a parent was given; parent_ knows whether it still
    // exists.
    return parentOrPopLayer(options_.parent, parent_);
}

void WarningMAler::configUI()
{
    constexpr double twoLines = 48; // have room
    MPanel::configUI();
    const auto message = paragraph(options_.message, options_.textAlign, {40, 25}, 240);
    // A message 60 high gives 12 more: the tip moves from 99 to 111, the field from 73 to 85, and
    // the bottom from 130 to at least 142. A message of up to 48 moves nothing.
    const double more = std::max(message->height() - twoLines, 0.0);
    const auto tip = paragraph(options_.tips.empty() ? LanguageUI::WarningMAlerTip : options_.tips, options_.textAlign,
                               {40, 99 + more}, 240);
    // A second line fits only when they stand close.
    if (tip->lineCount() > 1) {
        tip->applyFormat({.size = 12, .leading = 0, .letterSpacing = 0});
        tip->setY(94 + more);
    }
    const double bottom = std::max(130 + more, tip->y() + tip->textHeight() + 4);
    tip->setHeight(bottom - tip->y());
    addContent(BackgroundType::createScaleImage("pubScaleImg1", {8, 10, 295, bottom - 10}));
    addContent(BackgroundType::createScaleImage("pubScaleImg15", {80, 67 + more, 160, 25}));
    addContent(message);
    addContent(tip);

    inputLabel->setInput(true);
    inputLabel->setDefaultFormat(formatWith(textFormat(13, 0xFFD700), {.align = Align::centre}));
    setBox(*inputLabel, {80, 73 + more, 160, 20});
    inputLabel->on(ev::keyDown, this, &WarningMAler::keyPressed);
    addContent(inputLabel);

    buttons_ = addOkAndCancel(*this, bottom + 4);
    buttons_[0]->on(ev::click, this, &WarningMAler::confirmed);
    buttons_[1]->on(ev::click, this, &WarningMAler::cancelled);
    on(ev::enterStage, this, &WarningMAler::takeFocus);
    setPanelSize(320, bottom + 75);
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &WarningMAler::setCenter);
}

void WarningMAler::takeFocus()
{
    // showFirst() may return a dialog whose layer is itself off the stage. That one gets the focus
    // when it enters the stage.
    if (!stage()) return;
    stage()->setFocus(inputLabel.get());
    inputLabel->select(inputLabel->length(), inputLabel->length());
}

void WarningMAler::keyPressed(KeyEvent& event)
{
    if (event.code == key::enter) confirmed();
}

void WarningMAler::confirmed()
{
    // Without matchStr the OK button only closes the dialog, and the handler hears nothing. With
    // it, a text that doesn't match is answered with CANCEL, and the dialog closes too.
    if (!options_.matchStr) return disposeWithEffect();
    answer(holds(*options_.matchStr, inputLabel->text()) ? OK : CANCEL);
}

void WarningMAler::answer(int flag)
{
    // The handler is taken out first, so a second answer, even one from inside the handler, tells
    // nobody.
    tellAnswer(std::exchange(options_.closeHandler, nullptr), flag);
    disposeWithEffect();
}

void WarningMAler::dispose()
{
    if (isDisposed()) return;
    const Ref<WarningMAler> held(this);
    // Must come before showAlert(), which would otherwise put this dialog back on its layer.
    warnings->remove(this);
    options_.closeHandler = nullptr;
    inputLabel->off(ev::keyDown, this, &WarningMAler::keyPressed);
    for (const auto& button : std::exchange(buttons_, {})) button->dispose();
    MPanel::dispose();
    // The next dialog takes the focus here, so MPanel::dispose() must have given it up before.
    showAlert();
}

// --- MSelectPayAlert ---

Ref<MSelectPayAlert> MSelectPayAlert::show(Options options)
{
    return payments->append(create<MSelectPayAlert>(std::move(options)));
}

void MSelectPayAlert::showAlert()
{
    payments->showFirst();
}

MSelectPayAlert::MSelectPayAlert(Options options)
    : MPanel(create<MAssetLabel>(options.title, MAssetLabel::PANEL_TITLE), true, options.mode, options.closeAble),
      selectType(options.selectType), options_(std::move(options)), parent_(options_.parent)
{
}

MSelectPayAlert::~MSelectPayAlert() = default;

Container* MSelectPayAlert::alertParent() const
{
    return parentOrPopLayer(options_.parent, parent_);
}

void MSelectPayAlert::configUI()
{
    constexpr int width = 315;
    constexpr double oneLine = 26; // has room
    MPanel::configUI();
    const auto message =
        paragraph(options_.message, options_.textAlign, {20, 30}, options_.width > width ? options_.width : 275);
    // A message 46 high makes the content 190 high instead of 170 and moves boxes and buttons down
    // by 20.
    const double more = std::max(message->height() - oneLine, 0.0);
    addContent(BackgroundType::createScaleImage("pubScaleImg22", {10, 10, 295, 120 + more}));
    addContent(message);
    // Without the tip noShowChk_ stays null, and tellAnswer() reports -1 for it.
    if (options_.showTip)
        noShowChk_ =
            addBox(LanguageUI::NotMention, 0xCCFF99, {(width - 100) / 2.0 + 10, message->y() + message->height() + 45});

    buttons_ = addOkAndCancel(*this, 135 + more);
    buttons_[0]->on(ev::click, this, &MSelectPayAlert::confirmed);
    // Cancelling goes straight to dispose(), so the handler isn't told and no close effect plays.
    buttons_[1]->on(ev::click, this, &MSelectPayAlert::dispose);

    // The coins lie over the blanks.
    ingots_ = addBox("       " + std::to_string(options_.yuanbao), 0x00FF00, {60, 65 + more});
    vouchers_ = addBox("     " + std::to_string(options_.lijin), 0x00FF00, {200, 65 + more});
    for (const auto& box : {ingots_, vouchers_}) box->on(ev::click, this, &MSelectPayAlert::chosen);
    showChoice();
    for (const auto& [art, at] :
         {std::pair{"shared.pubImage7", Point{90, 68 + more}}, {"shared.pubImage42", Point{222, 63 + more}}}) {
        const auto coin = create<BitmapView>(sharedPicture(art));
        coin->move(at);
        addContent(coin);
    }
    subContainer_->setTakesPointer(false); // a click on a coin is one on its box
    setContentSize(width, 170 + more);
    bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &MSelectPayAlert::setCenter);
}

Ref<MCheckBox> MSelectPayAlert::addBox(std::string_view label, uint32_t color, Point at)
{
    auto box = create<MCheckBox>();
    box->setLabel(label);
    box->setLabelColor(color);
    box->move(at);
    addContent(box);
    return box;
}

// After the box has turned itself.
void MSelectPayAlert::chosen(Event& event)
{
    selectType = event.currentTarget() == ingots_.get() ? YB : LJ;
    showChoice();
}

void MSelectPayAlert::showChoice()
{
    // A click on the chosen box has turned it off by now. Setting both boxes from selectType turns
    // it on again.
    ingots_->setSelected(selectType == YB);
    vouchers_->setSelected(selectType == LJ);
}

void MSelectPayAlert::confirmed()
{
    // The handler must run before dispose(), which clears it.
    tellAnswer(options_.closeHandler, selectType, noShowChk_.get());
    dispose();
}

void MSelectPayAlert::dispose()
{
    // A second call must not reach showAlert() again. The order below matters as in WarningMAler:
    // out of the queue, off the stage, then the next dialog.
    if (isDisposed()) return;
    const Ref<MSelectPayAlert> held(this);
    payments->remove(this);
    options_.closeHandler = nullptr;
    for (const auto& button : std::exchange(buttons_, {})) button->dispose();
    MPanel::dispose();
    showAlert();
}

} // namespace ui
