#pragma once

#include "game/widgets/ui/button/buttons.h"
#include "game/widgets/ui/label/MAssetLabel.h"

class BaseMovieWrapper;

namespace ui {

class PageEvent : public Event {
public:
    static constexpr std::string_view PAGE_CHANGE = "pageChange";

    explicit PageEvent(EventType type, int currentPage = 0, int lastPage = 0, bool bubbles = false,
                       bool cancelable = false)
        : Event(type, bubbles, cancelable), currentPage(currentPage), lastPage(lastPage)
    {
    }

    int currentPage;
    int lastPage; // the page that showed before
};

// Shows the page as "3/7", between buttons that turn the pages. The origin is at the frame of the text, so the buttons
// left of it have a negative x.
class PageView : public MSprite {
public:
    // `argShowOtherBtn` adds buttons to the first and the last page.
    // `widthType` is the width of the text's frame: 30, 50, 60 and 64 pixels for 0, 1, 2 and 4, else 70.
    explicit PageView(int pageSize = 1, bool argShowOtherBtn = false, int widthType = 1);
    ~PageView() override;

    // Takes the nearest page that exists.
    void setPage(int page, bool isDispatch = true);
    // setTotalRecord() with another count leads back to the first page, without an event.
    int totalRecord() const { return totalRecord_; }
    void setTotalRecord(int count);
    // setPageSize() keeps the page, even if it is past the last one now.
    int pageSize() const { return pageSize_; }
    void setPageSize(int size);
    // Takes the style without its filters.
    void setFormat(const LabelStyle& argLabelType);
    void dispose() override;

    int currentPage = 1; // 0 without pages

protected:
    void configUI() override;

private:
    int pages() const;
    void showPage();
    void clicked(Event& event);

    int pageSize_;
    bool otherButtons_;
    int pageWidth_;
    int totalRecord_ = 0;
    int totalPage_ = 1;
    Ref<BaseMovieWrapper> frame_;
    Ref<MAssetLabel> text_;
    std::array<Ref<MCachePage1Btn>, 4> buttons_; // by the type of MCachePage1Btn
};

} // namespace ui
