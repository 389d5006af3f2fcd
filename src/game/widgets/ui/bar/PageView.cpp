/*
 * Keeps a current page within a number of pages that follows from the record count and the page
 * size. Clicks become page numbers for setPage(), which limits them, emits the event and renews
 * the text. The text and the buttons exist only from configUI() on, so the methods that show a
 * page need it to have run.
 */
#include "game/widgets/ui/bar/PageView.h"

#include "game/widgets/ui/background/backgrounds.h"
#include "game/widgets/ui/layout.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace ui {

namespace {

int widthOf(int type)
{
    constexpr int widths[]{30, 50, 60, 70, 64};
    return type >= 0 && type <= 4 ? widths[type] : 70;
}

} // namespace

PageView::PageView(int pageSize, bool argShowOtherBtn, int widthType)
    : pageSize_(pageSize), otherButtons_(argShowOtherBtn), pageWidth_(widthOf(widthType))
{
}

PageView::~PageView() = default;

void PageView::configUI()
{
    MSprite::configUI();
    setTakesPointer(false);
    frame_ = BackgroundUtils::setBackground({{BackgroundType::NEW_BORDER_TEXT, {0, 1, 1.0 * pageWidth_, 20}}});
    add(frame_);
    text_ = create<MAssetLabel>("", MAssetLabel::LABELTYPE_36);
    text_->setY(3);
    add(text_);

    const auto button = [this](int type) -> MCachePage1Btn& {
        // The type is also the index in buttons_, by which clicked() finds the page to go to.
        auto& made = buttons_[static_cast<size_t>(type)] = create<MCachePage1Btn>(type);
        made->on(ev::click, this, &PageView::clicked);
        add(made);
        return *made;
    };
    auto& previous = button(MCachePage1Btn::previous);
    // The buttons are placed outwards from the frame: one that is 20 wide sits at −23, which
    // leaves 3 pixels between.
    previous.setX(-previous.width() - 3);
    auto& next = button(MCachePage1Btn::next);
    next.setX(pageWidth_ + 3);
    if (otherButtons_) {
        auto& first = button(MCachePage1Btn::first);
        first.setX(previous.x() - first.width() - 1);
        button(MCachePage1Btn::last).setX(next.x() + next.width() + 1);
    }
    // Comes last because it writes the text. The count was 0 until now, so this passes as a
    // change.
    setTotalRecord(1);
}

int PageView::pages() const
{
    // A page that is only partly filled counts: 7 records at 3 per page make 3 pages.
    return toInt32(std::ceil(1.0 * totalRecord_ / pageSize_)); // gives 0 for a page size of 0
}

void PageView::setTotalRecord(int count)
{
    if (!changed(totalRecord_, count)) return;
    totalPage_ = std::max(pages(), 0);
    // Without records this gives page 0 of 0, otherwise page 1.
    currentPage = std::min(totalPage_, 1);
    showPage();
}

void PageView::setPageSize(int size)
{
    if (!changed(pageSize_, size)) return;
    // At least one page is counted here, even without records, unlike in setTotalRecord().
    totalPage_ = std::max(pages(), 1);
    showPage();
}

void PageView::setPage(int page, bool isDispatch)
{
    // A listener may drop the last reference to this view, which must live until the text is
    // renewed.
    const Ref<PageView> held(this);
    // The upper limit is applied last, so that without pages the result is 0 and not 1. Page 9 of
    // 7 becomes 7.
    const int before = std::exchange(currentPage, std::min(std::max(page, 1), totalPage_));
    if (isDispatch && currentPage != before) emit(PageEvent(PageEvent::PAGE_CHANGE, currentPage, before));
    text_->setTextColor(0x9BD2E6);
    showPage();
}

void PageView::showPage()
{
    text_->setText(std::to_string(currentPage) + "/" + std::to_string(totalPage_));
    // Centred anew each time, as the width changes with the digits.
    text_->setX(halfDown(pageWidth_ - text_->textWidth()));
}

void PageView::setFormat(const LabelStyle& argLabelType)
{
    text_->setLabelType(argLabelType);
    text_->setFilters({});
}

void PageView::clicked(Event& event)
{
    // In the order of the button types: first, previous, next, last. A step past either end is
    // left to setPage(), which then keeps the page and emits nothing.
    const int goals[]{1, currentPage - 1, currentPage + 1, totalPage_};
    for (size_t type = 0; type < buttons_.size(); ++type)
        if (buttons_[type] == event.currentTarget()) return setPage(goals[type]);
}

void PageView::dispose()
{
    for (auto& button : buttons_) disposePart(button);
    disposePart(frame_);
    MSprite::dispose();
}

} // namespace ui
