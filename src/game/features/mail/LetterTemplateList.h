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

    // The numbers of the servers that get the letter, by operator. An empty list stands for all servers of the
    // operator. Without a map the letter is for everybody.
    std::optional<std::map<std::string, std::vector<std::string>>> platformSiteDic;
    bool isForThisServer() const;

    // The letter is for servers that opened from the first date on and before the second. An invalid date sets no
    // limit.
    Date openBeginDate;
    Date openEndDate;
    bool canShow() const;
};

// The letters for this operator and server.
namespace LetterTemplateList {

// Replaces the held letters, unless the table has only an error text.
void parseData(ByteReader& in);
// Returns the letters of a type by their sequence number. Equal ones keep the order of the file.
std::vector<Ref<LetterTemplateInfo>> getTemplateByType(int type);

} // namespace LetterTemplateList
