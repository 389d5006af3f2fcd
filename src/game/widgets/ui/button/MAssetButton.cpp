/*
 * Builds clickable buttons around a clip or movie and keeps their picture, label and grey look in
 * step with the pointer. init() makes the asset and the label, centres the one on the other and
 * then registers the pointer handlers. Those handlers share released_, so that a repeated press or
 * release has no second effect on the position. The selectable button adds a click listener and
 * marks itself for a redraw that ends in updateStyle(). dispose() takes the listeners off before
 * it lets go of the asset and the label.
 */
#include "game/widgets/ui/button/MAssetButton.h"

#include "game/core/art/ColorUtils.h"
#include "game/core/art/IMovieManager.h"
#include "game/widgets/skin/Button.h"
#include "game/widgets/ui/UIManager.h"
#include "game/widgets/ui/label/staticText.h"
#include "runtime/base/Class.h"
#include "runtime/base/lists.h"
#include "runtime/display/Stage.h"
#include "runtime/package/Clip.h"

namespace ui {

// --- MAssetButton ---

MAssetButton::MAssetButton(Ref<Object> source, Label label, double width, double height, double xScale, double yScale,
                           std::optional<Rect> scale9Grid)
    : source_(std::move(source)), firstLabel_(label), sourceSize_{width, height}, sourceScale_{xScale, yScale},
      scale9Grid_(scale9Grid)
{
}

// The order matters: centreLabel() measures both asset_ and label_, so it runs once they exist,
// and initEvent() comes last, when a handler can find the asset. Subclasses change the parts
// through the virtual calls.
void MAssetButton::init()
{
    MSprite::init();
    asset_ = createAsset();
    // Index 0 keeps the asset beneath whatever is added later.
    addAt(asset_, 0);
    if (firstLabel_) label_ = createLabel(*firstLabel_);
    if (label_) add(label_);
    centreLabel();
    setHandCursor(true);
    setChildrenTakePointer(false);
    initEvent();
}

// A Class is asked for a new clip, while a Clip is used itself. The result is not that clip but a
// movie wrapper made from it, stopped at frame 1.
Ref<DisplayObject> MAssetButton::createAsset()
{
    auto* maker = cast<Class>(source_);
    const Ref<Clip> clip = cast<Clip>(maker ? maker->make() : source_);
    if (!clip) throw Error("MAssetButton's asset must be a clip or a clip class");
    clip->stop();
    // Width and height fall back separately: a width of 80 with a height of −1 gives 80 by the
    // clip's own height.
    const double width = sourceSize_.x == -1 ? clip->width() : sourceSize_.x;
    const double height = sourceSize_.y == -1 ? clip->height() : sourceSize_.y;
    const bool scaled = sourceScale_ != Point{1, 1};
    auto& movies = UIManager::movieWrapperApi();
    // The grid is passed on only when a scale differs from 1, so a scale9Grid given with the
    // default scales has no effect.
    const auto movie = movies.getMovieWrapperByParam(movies.getRemanceParam(
        clip, 1, width, height, 1, sourceScale_.x, sourceScale_.y, scaled ? scale9Grid_ : std::nullopt));
    movie->gotoAndStop(1);
    return movie;
}

void MAssetButton::showFrame(int frame)
{
    if (auto* movie = cast<BaseMovieWrapper>(asset_))
        movie->gotoAndStop(frame);
    else if (auto* clip = cast<Clip>(asset_))
        clip->goTo(frame);
}

Ref<TextField> MAssetButton::createLabel(std::string_view text)
{
    auto field = staticText({}, {});
    field->setAutoSize(TextField::AutoSize::centre);
    field->setText(text);
    return field;
}

// Works from the asset's size: an asset 100 wide with a label 40 wide and an offset of 3 puts the
// label at (100 − 40) / 2 + 3 = 33. It must not run with a label but no asset.
void MAssetButton::centreLabel()
{
    if (!label_) return;
    label_->move((asset_->width() - label_->width()) / 2 + labelXOffset_,
                 (asset_->height() - label_->height()) / 2 + labelYOffset_);
}

// Centres last, because a new format can change the size of the text.
void MAssetButton::styleLabel(const TextFormat& format, Filters filters)
{
    if (!label_) return;
    setWholeFormat(*label_, format);
    label_->setFilters(std::move(filters));
    centreLabel();
}

void MAssetButton::setLabel(std::string_view label)
{
    if (label_) label_->setText(label);
    centreLabel();
}

void MAssetButton::setLabelColor(uint32_t color)
{
    if (label_) label_->setTextColor(color);
}

void MAssetButton::setLabelXYoffset(int x, int y)
{
    labelXOffset_ = x;
    labelYOffset_ = y;
}

// The old object is taken off first and the new one added last, so the button is measured with
// neither in it. Null just removes the old one.
void MAssetButton::setLabelObj(Ref<DisplayObject> object, bool centre)
{
    remove(labelObj_);
    labelObj_ = std::move(object);
    if (!labelObj_) return;
    if (centre) labelObj_->move((width() - labelObj_->width()) / 2, (height() - labelObj_->height()) / 2);
    add(labelObj_);
}

const Filters& MAssetButton::overFilter()
{
    return skin::Button::overFilter();
}

void MAssetButton::showGrey(bool grey)
{
    ColorUtils::setGray(*this, grey);
    setHandCursor(!grey);
}

// A call that changes nothing returns early, and so leaves a grey look set by setClickEnable() as
// it is.
void MAssetButton::setEnabled(bool enabled)
{
    if (!changed(enabled_, enabled)) return;
    showGrey(!enabled);
    setTakesPointer(enabled);
}

void MAssetButton::setClickEnable(bool enabled)
{
    if (changed(clickEnable_, enabled)) showGrey(!enabled);
}

// setEnabled() also switches the pointer off for a grey button, so the last line must come after
// it to let the clicks through again. While the button is pseudo-disabled, enabled() is false as
// well.
void MAssetButton::setPseudoDisabled(bool grey)
{
    pseudoDisabled_ = grey;
    setEnabled(!grey);
    setTakesPointer(true);
}

void MAssetButton::initEvent()
{
    on(ev::rollOver, this, &MAssetButton::overHandler);
    on(ev::rollOut, this, &MAssetButton::outHandler);
    on(ev::pointerDown, this, &MAssetButton::downHandler);
    on(ev::pointerUp, this, &MAssetButton::upHandler);
}

void MAssetButton::removeEvent()
{
    off(ev::rollOver, this, &MAssetButton::overHandler);
    off(ev::rollOut, this, &MAssetButton::outHandler);
    off(ev::pointerDown, this, &MAssetButton::downHandler);
    off(ev::pointerUp, this, &MAssetButton::upHandler);
    stopWaiting();
}

void MAssetButton::overHandler()
{
    if (!pseudoDisabled_ && asset_) asset_->setFilters(overFilter_);
}

// Takes the glow away from a pseudo-disabled button, too: its own click may have made it so, under the pointer.
void MAssetButton::outHandler()
{
    if (asset_) asset_->setFilters({});
}

// The release may happen away from the button, so the stage is listened to as well. It is
// remembered in pressedOn_ because the button may have left it by the time the listener has to
// come off.
void MAssetButton::downHandler()
{
    if (pseudoDisabled_ || !changed(released_, false)) return;
    move(x() + 1, y() + 1);
    pressedOn_ = stage();
    // Captures the release, so that no other listener can stop it first.
    if (pressedOn_) pressedOn_->on(ev::pointerUp, this, &MAssetButton::upHandler, {.capture = true});
}

// One release can arrive twice, through the stage and through the button itself. The first call
// sets released_ and moves the button back; the second finds nothing changed and returns.
void MAssetButton::upHandler()
{
    if (pseudoDisabled_ || !changed(released_, true)) return;
    move(x() - 1, y() - 1);
    stopWaiting();
}

// Empties pressedOn_ while reading it, so a second call does nothing. The last argument repeats
// the capture flag of the registration, which off() needs to find the same listener.
void MAssetButton::stopWaiting()
{
    if (const auto stage = std::exchange(pressedOn_, nullptr))
        stage->off(ev::pointerUp, this, &MAssetButton::upHandler, true);
}

// removeEvent() comes first, as it also ends a wait for a release on the stage. The handlers that
// use asset_ check it for null.
void MAssetButton::dispose()
{
    removeEvent();
    if (auto* movie = cast<IDispose>(asset_)) movie->dispose();
    source_ = asset_ = labelObj_ = label_ = nullptr;
    MSprite::dispose();
}

// --- MSelectButton ---

const TextFormat MSelectButton::SELECTED_TEXTFORMAT =
    formatWith(textFormat(12, 0xFEFFFF), {.bold = false, .align = Align::centre});
// Must stay below SELECTED_TEXTFORMAT, which it copies: statics of one file are initialised in the
// order of their definitions.
const TextFormat MSelectButton::UNSELECTED_TEXTFORMAT = formatWith(SELECTED_TEXTFORMAT, {.color = 0x72CFD6});

MSelectButton::MSelectButton(Ref<Object> source, Label label, double width, double height, double xScale, double yScale,
                             std::optional<Rect> scale9Grid, bool clickCancel)
    : MAssetButton(std::move(source), label, width, height, xScale, yScale, scale9Grid), clickCancel_(clickCancel)
{
}

// Draws the state directly instead of invalidating it, so the label has its format and filters as
// soon as init() ends.
void MSelectButton::init()
{
    MAssetButton::init();
    drawSelected();
}

// On a new button setSelected(false) changes nothing, but assigned_ is still false, so it goes on
// and draws at once. The same call again finds assigned_ true and returns. Later changes only
// invalidate and wait for draw().
void MSelectButton::setSelected(bool selected)
{
    if (!changed(selected_, selected) && assigned_) return;
    invalidate("selected");
    if (changed(assigned_, true)) drawNow();
}

// The format is applied to the text as a whole, so it is given again after each change of the
// text.
void MSelectButton::setLabel(std::string_view label)
{
    MAssetButton::setLabel(label);
    updateStyle();
}

void MSelectButton::updateStyle()
{
    showFrame(selected_ ? 2 : 1);
    styleLabel(selected_ ? selectedTextformat : unselectedTextformat, selected_ ? selectedFilter : unselectedFilter);
}

void MSelectButton::draw()
{
    if (isInvalid("selected")) drawSelected();
    MAssetButton::draw();
}

// Registered during init(), ahead of a listener that the owner adds afterwards, so the owner's
// handler already sees the new state.
void MSelectButton::initEvent()
{
    MAssetButton::initEvent();
    on(ev::click, this, &MSelectButton::clickHandler);
}

void MSelectButton::removeEvent()
{
    MAssetButton::removeEvent();
    off(ev::click, this, &MSelectButton::clickHandler);
}

// --- MMCButton ---

void MMCButton::overHandler()
{
    // Starts over from frame 1 on each entry. The inherited outHandler() brings the movie back to
    // that frame.
    if (auto* movie = cast<BaseMovieWrapper>(asset_)) movie->gotoAndPlay(1);
}

// Shifts the movie inside the button, not the button itself, and holds it at the frame it has
// reached.
void MMCButton::downHandler()
{
    auto* movie = cast<BaseMovieWrapper>(asset_);
    if (!movie) return;
    movie->stop();
    if (changed(released_, false)) movie->move(movie->position() + Point{1, 1});
}

// Plays on from the held frame. After a press that began elsewhere released_ is still true, so the
// movie isn't moved.
void MMCButton::upHandler()
{
    auto* movie = cast<BaseMovieWrapper>(asset_);
    if (!movie) return;
    movie->play();
    if (changed(released_, true)) movie->move(movie->position() - Point{1, 1});
}

} // namespace ui
