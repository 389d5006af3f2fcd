#pragma once

#include "game/core/common/game.h"
#include "runtime/base/text.h"

#include <optional>

class ItemTemplateInfo;

// Goods that the mystic shop may offer, to whom and when.
class MysteriousMallTemplateInfo {
public:
    enum ShowType : int { always = 1, onDate = 2, afterOpening = 3, byServer = 5 };

    void parseData(ByteReader& row);
    // On offer now.
    bool isShow() const;
    // Of the latest window that has opened, or of the only one; no date where there is none.
    Date startDate() const;
    Date endDate() const;

    int uniqueId = 0;
    std::vector<int> displayList; // item templates
    std::vector<int> itemList;
    int index = 0;     // order of display; 0 or less is never displayed
    int broadcast = 0; // 1 and 3 are announced
    int fromLv = 0;
    int toLv = 0;
    int showType = 0;
    int triggerDay = 0; // of the first window; 1 is the day the server opened
    int lastMinute = 0; // length of a window
    int loop = 0;       // minutes between two; 0 or less is one window
    // None stands for all.
    std::optional<Texts> platForm;
    std::optional<Texts> serverId;
    std::optional<std::vector<int>> careerList;

private:
    // The last window that has opened, counted from the server's opening; no date before the first.
    Date latestStart() const;

    Date start_; // of the one window on a date
};

// By id; a later row replaces, and a later table.
namespace MysteriousMallTemplateList {

void setup(ByteReader& in);
const MysteriousMallTemplateInfo* getTemplate(int uniqueId);
// What the player sees on offer now, in order. An item may come twice.
std::vector<ItemTemplateInfo*> getShowList();
bool getIsBroadcast(int templateId);

} // namespace MysteriousMallTemplateList
