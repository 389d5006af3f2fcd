/*
 * Runs a box whose list drops down on a click and whose rows set its text and data. The list and
 * scroll bar are children just while the box is open, so whether the list has a parent tells the
 * state. open() listens on the stage for the click that ends it, and close() undoes this. A choice
 * arrives in chosen() and goes on to updateSelect(), which stores it and can emit a change.
 * configChildren() must have run before the other calls, as it finds the parts.
 */
#include "game/widgets/skin/list/ComboBox.h"

#include "runtime/base/numbers.h"
#include "runtime/base/text.h"
#include "runtime/display/Stage.h"

namespace skin {

// --- Items ---

void ComboBoxListItemBase::configChildren()
{
    label_ = skin::child<Label>(*this, "EXPLabel");
    highlight_ = skin::child<Image>(*this, "EXPSelectBg");
    if (!highlight_) return;
    highlight_->setVisible(false);
    on(ev::rollOver, [this] { highlight_->setVisible(true); });
    on(ev::rollOut, [this] { highlight_->setVisible(false); });
}

// A row may have set a plain text.
std::string ComboBoxListItemBase::label() const
{
    if (!label_) return {};
    const std::string markup = label_->htmlText();
    return markup.empty() ? escapeMarkup(label_->text()) : markup;
}

void ComboBoxListItemBase::setLabel(std::string_view label)
{
    if (label_) label_->setHtmlText(label);
}

// --- Box ---

ComboBox::ComboBox()
{
    on(ev::leaveStage, this, &ComboBox::close);
}

void ComboBox::configChildren()
{
    btn_ = part<Button>(*this, "btn");
    label_ = part<Label>(*this, "label");
    list_ = part<List>(*this, "list");
    scrollBar_ = skin::child<ScrollBar>(*this, "scrollBar");
    listBg_ = skin::child<ScaleImage>(*this, "listBg");
    // sizeBackground() takes its width from this picture, so it is needed once there is a list
    // background.
    comboBg_ = listBg_ ? part<Image>(*this, "EXPComboBg") : skin::child<Image>(*this, "EXPComboBg");
    label_->setText("");
    label_->setEnabled(true);
    // open() puts the list back to this place each time.
    listY_ = toInt32(list_->y());

    // Stopped here: the click that opens the list must not reach the stage, where it would close it.
    btn_->on(ev::click, this, &ComboBox::toggle);
    label_->on(ev::click, this, &ComboBox::toggle);
    list_->on(ev::change, this, &ComboBox::chosen);
    if (scrollBar_) {
        scrollBar_->setTarget(list_.get());
        scrollBar_->on(ev::click, [](Event& click) { click.stop(); });
    }
    close();
}

void ComboBox::toggle(Event& click)
{
    click.stop();
    list_->parent() ? close() : open();
}

// Two listeners share the work. A click on a row bubbles up to the stage and closes the list; a
// click outside is caught on its way down, even if something stops it later.
void ComboBox::open()
{
    list_->setY(listY_);
    add(list_);
    if (listBg_) sizeBackground();
    if (scrollBar_) {
        add(scrollBar_);
        scrollBar_->update();
    }
    stage_ = stage();
    if (!stage_) return;
    stage_->on(ev::click, this, &ComboBox::close);
    stage_->on(ev::click, this, &ComboBox::clickedAnywhere, {.capture = true});
}

// Another box stops the click that opens it.
void ComboBox::clickedAnywhere(Event& click)
{
    if (!contains(cast<DisplayObject>(click.target()))) close();
}

void ComboBox::sizeBackground()
{
    listBg_->setVisible(true);
    if (list_->itemsNum() == 0) return listBg_->setSize(listBg_->skin()->width, listBg_->skin()->height);
    const double shown = scrollBar_ ? std::min(list_->height(), scrollBar_->height()) : list_->height();
    // The gap above the list is repeated below it: a gap of 3 and 100 shown make 106.
    listBg_->setSize(comboBg_->width(), shown + 2 * (listY_ - listBg_->y()));
}

void ComboBox::close()
{
    // stage_ is emptied first and remembers where the listeners were added, so they come off that
    // same stage, and just once.
    if (const auto stage = std::exchange(stage_, nullptr)) {
        stage->off(ev::click, this, &ComboBox::close);
        stage->off(ev::click, this, &ComboBox::clickedAnywhere, true);
    }
    remove(list_);
    if (listBg_) listBg_->setVisible(false);
    if (!scrollBar_) return;
    // Else the closed box would take the pointer there.
    scrollBar_->mouseTriggleObj().graphics().clear();
    remove(scrollBar_);
}

void ComboBox::chosen(Event& event)
{
    // Text fields in the rows tell their changes under the same name.
    if (event.target() != list_.get()) return;
    if (auto* item = cast<ComboBoxListItemBase>(list_->selection())) updateSelect(item);
}

// --- Choices ---

void ComboBox::setListData(Ref<rt::List> data)
{
    // `data` and the text shown stay as they were; clear() resets those.
    list_->removeAllItem();
    listData_ = std::move(data);
    for (const auto& entry : *listData_) {
        const auto item = makeItem_();
        list_->add(item);
        item->setData(entry);
    }
}

void ComboBox::updateSelect(ComboBoxListItemBase* item, bool dispatch)
{
    list_->setSelection(item);
    // Data and text are set before the event goes out, so that listeners already read the new
    // choice.
    data = item->data();
    setText(item->label());
    if (dispatch) emit(ev::change);
}

void ComboBox::updateSelectedIndex(int index, bool dispatch)
{
    // An index out of range, such as -1, leaves the current choice in place.
    if (index < 0 || index >= list_->itemsNum()) return;
    updateSelect(cast<ComboBoxListItemBase>(itemList()[static_cast<size_t>(index)]), dispatch);
}

void ComboBox::clear()
{
    data = {};
    setText("");
    list_->removeAllItem();
}

void ComboBox::setEnabled(bool enabled)
{
    Container::setEnabled(enabled);
    btn_->setEnabled(enabled);
    label_->setEnabled(enabled);
}

void ComboBox::dispose()
{
    // Closed, they aren't among the children.
    if (scrollBar_) scrollBar_->dispose();
    if (list_) list_->dispose();
    Container::dispose();
}

} // namespace skin
