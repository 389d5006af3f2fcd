#pragma once

#include "game/core/common/game.h"

#include <map>
#include <optional>

// A prepared notice of the operator, perhaps with goods.
class LetterTemplateInfo : public Object {
public:
    // The dates follow once the login has told when the server opened; until then they are invalid.
    void parseData(ByteReader& row);

    int type = 0;
    int seq = 0;
    Date beginDate;
    Date endDate;
    Date deadLine;
    std::string attachData; // read by the module
    std::string content;

    // Server numbers by operator; an empty list is all of its servers. None: for everybody.
    std::optional<std::map<std::string, std::vector<std::string>>> platformSiteDic;
    bool isForThisServer() const;

    // For servers that opened from the first on, and before the second. An invalid end is open.
    Date openBeginDate;
    Date openEndDate;
    bool canShow() const;
};

// The letters for this operator and server.
namespace LetterTemplateList {

// Replaces the earlier ones.
void parseData(ByteReader& in);
// By their sequence; equal ones in file order.
std::vector<Ref<LetterTemplateInfo>> getTemplateByType(int type);

} // namespace LetterTemplateList
