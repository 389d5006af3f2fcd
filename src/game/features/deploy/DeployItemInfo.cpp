/*
 * Builds deploy records from two text formats, one with "$" and one with "#" between the fields,
 * or straight from a type and a target.
 */
#include "game/features/deploy/DeployItemInfo.h"

#include "runtime/base/text.h"

void DeployItemInfo::parseData(std::string_view text)
{
    // "3$x$1101" gives type 3, description "x" and param1 1101.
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

// The parameters after the first stay notGiven.
Ref<DeployItemInfo> DeployItemInfo::make(int type, double target)
{
    auto info = create<DeployItemInfo>();
    info->type = type;
    info->param1 = target;
    return info;
}

DeployList DeployItemInfo::parseList(std::string_view text)
{
    DeployList records;
    for (const auto& piece : splitTrimmed(text, "|")) records.emplace_back(create<DeployItemInfo>())->parseData(piece);
    return records;
}

// "103#x#7#y" gives type 103, description "x", param1 7 and `param` "y". With three fields `param`
// stays empty.
Ref<DeployItemInfo> DeployItemInfo::parseLinkEvent(std::string_view text)
{
    const Texts fields = split(text, "#");
    auto info = make(intAt(fields, 0), numberAt(fields, 2));
    info->descript = textAt(fields, 1);
    if (fields.size() > 3) info->param = fields[3];
    return info;
}

// The fourth field lands in two places: "104#x#7#3#9" gives param2 3 and param3 9, while `param`
// holds the text "3".
Ref<DeployItemInfo> DeployItemInfo::parseTargetEvent(std::string_view text)
{
    const Texts fields = split(text, "#");
    auto info = parseLinkEvent(text);
    info->param2 = numberAt(fields, 3);
    info->param3 = numberAt(fields, 4);
    return info;
}
