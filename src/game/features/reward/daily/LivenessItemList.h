#pragma once

#include "game/core/common/game.h"

#include <map>

class PackageIn;
struct LivenessAwardTemplateInfo;
struct LivenessTemplateInfo;

struct LivenessItemInfo {
    int id = 0;
    int finishNum = 0;

    const LivenessTemplateInfo* getTemplate() const;
    // For an item that the table lacks, these return 1 and 0.
    int subType() const;
    int seq() const;
};

struct LivenessAwardInfo {
    enum : int { IS_GET = 0, CAN_GET = 1, UN_FINISH = 2 };

    int id = 0;
    int state = UN_FINISH;

    const LivenessAwardTemplateInfo* getTemplate() const;
};

// What the player has done today, and the boxes that open for it. The server decides every state. Changes are announced
// on bus::sign().
class LivenessItemList : public Object {
public:
    using Items = std::vector<LivenessItemInfo>;

    static LivenessItemList& inst();
    void init() override;
    // Requests the list again at each daily reset.
    static void registerRefreshTime();

    void initData(PackageIn& in);
    // Marks the box as fetched. The server has granted it.
    void updateAwardItem(int id);
    // Tells whether a box can be fetched.
    bool hasGet() const;

    // These sort their list and return it: items by kind and position, boxes by id. Items of closed systems are left
    // out.
    const Items& unFinishList();
    const Items& finishList();
    const std::vector<LivenessAwardInfo>& awardList();

    // Returns how many items of that kind were unfinished when the list came.
    int getUnFinishNumBySubType(int subType) const;
    const LivenessAwardInfo* getAwardItem(int id) const;
    const LivenessItemInfo* getfinishItem(int id) const;

    int _totalLiveness = 0; // points of all items of the day
    int _myTotalLiveness = 0;

private:
    void updateIcon() const;
    void updateLevelHandler();
    void updateTowerInfoHandler();

    Items unFinishList_;
    Items finishList_;
    Items notOpenList_;
    std::vector<LivenessAwardInfo> awardList_;
    std::map<int, int> unFinishNumDic_;
};
