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
    // Tells whether the goods are on offer now. Who may see them isn't checked.
    bool isShow() const;
    // These return start and end of the offer. Of a repeated offer the latest one that has begun counts. The dates are
    // invalid without a period.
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
    int triggerDay = 0; // day of the first offer; day 1 is the server's opening
    int lastMinute = 0; // minutes that an offer lasts
    int loop = 0;       // minutes from one offer to the next; 0 or less: only one
    // These lists tell who sees the goods. A missing list admits everybody.
    std::optional<Texts> platForm;
    std::optional<Texts> serverId;
    std::optional<std::vector<int>> careerList;

private:
    // Returns when the latest offer began, counted from the server's opening; an invalid date before the first one.
    Date latestStart() const;

    Date start_; // start of the only offer of an `onDate` row
};

// Rows are found by id. Of two rows with one id the later one counts. Loading replaces the whole table.
namespace MysteriousMallTemplateList {

void setup(ByteReader& in);
const MysteriousMallTemplateInfo* getTemplate(int uniqueId);
// Returns the items that the player can see on offer now, sorted by `index`. An item may appear twice.
std::vector<ItemTemplateInfo*> getShowList();
bool getIsBroadcast(int templateId);

} // namespace MysteriousMallTemplateList
