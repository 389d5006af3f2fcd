#include "game/features/deploy/DeployItemInfo.h"

#include "runtime/base/text.h"

void DeployItemInfo::parseData(std::string_view text)
{
    Texts fields = split(text, "$");
    type = intAt(fields, 0);
    descript = textAt(fields, 1);
    param1 = numberAt(fields, 2);
    param2 = numberAt(fields, 3);
    param3 = numberAt(fields, 4);
    param4 = numberAt(fields, 5);
    // The last two are 0 when they are missing.
    fields.resize(std::max<size_t>(fields.size(), 8));
    param5 = numberAt(fields, 6);
    param6 = numberAt(fields, 7);
}
