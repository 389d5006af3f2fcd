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
    int lastPage; // the one before
};

// "3/7" between buttons that turn the pages. Its origin is the text's frame: the buttons back lie left of it.
class PageView : public MSprite {
public:
    // `argShowOtherBtn`: with buttons to the first and last page. Width types 0, 1, 2 and 4 are 30, 50, 60 and 64
    // pixels, any other 70.
    explicit PageView(int pageSize = 1, bool argShowOtherBtn = false, int widthType = 1);
    ~PageView() override;

    // Brought into range.
    void setPage(int page, bool isDispatch = true);
    // Another count leads back to the first page, without an event.
    int totalRecord() const { return totalRecord_; }
    void setTotalRecord(int count);
    // The page stays, also beyond the last.
    int pageSize() const { return pageSize_; }
    void setPageSize(int size);
    // Without its filters.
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
    std::array<Ref<MCachePage1Btn>, 4> buttons_; // by their types
};

} // namespace ui
