#pragma once

#include "game/features/hud/notices/noticeData.h"
#include "game/widgets/skin/Panel.h"
#include "game/widgets/skin/list/List.h"

class DataEvent;
namespace skin {
class ScrollBar;
}

// One request in FriendAddPanel. An answer is sent at once, and takes the request off the notification bar.
class FriendAddItem : public skin::ListItemBase {
public:
    // Shows a request. Call this only after the row has joined its list.
    void fillData(Ref<FriendData> request);
    bool hasData() const { return static_cast<bool>(info); }
    void doAgree() { answer(true); }
    void doReject() { answer(false); }

    Ref<FriendData> info;

protected:
    void configChildren() override;

private:
    void answer(bool accept);
    void pointerCrossed(Event& event);
    void linkClicked(TextEvent& event);
};

// Lists the friend requests that wait on the notification bar. Follows the bar, and closes with the last request.
class FriendAddPanel : public skin::HPanel {
public:
    using Requests = std::vector<Ref<FriendData>>;

    // Opens the panel, or fills the open one anew.
    static void show(const Requests& dataList);

    void init() override;
    void refreshView(const Requests& dataList);
    void dispose() override;

protected:
    void configChildren() override;

private:
    void addRow(const Ref<FriendData>& request);
    std::vector<Ref<FriendAddItem>> rows() const;
    void answerAll(void (FriendAddItem::*answer)());
    void agreeAll() { answerAll(&FriendAddItem::doAgree); }
    void rejectAll() { answerAll(&FriendAddItem::doReject); }
    void requestCame(DataEvent& event);
    void requestWent(DataEvent& event);

    skin::List* list_ = nullptr;
    skin::ScrollBar* scrollBar_ = nullptr;
};
