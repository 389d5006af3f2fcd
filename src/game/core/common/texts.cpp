#include "game/core/common/texts.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "runtime/base/text.h"

std::string siteNumber()
{
    return std::string(inner(game().tmpSite, 1, 0));
}

std::string configValue(std::string_view key)
{
    return config().document.child("config").child(key).attribute("value");
}

std::string escapeTokens(std::string_view name, bool parameter)
{
    const std::string escaped = replaceAll(replaceAll(name, "{", "｛"), "}", "｝");
    return parameter ? replaceAll(escaped, "-", "－") : escaped;
}
