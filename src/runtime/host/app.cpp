/*
 * Keeps the launch parameters and the list of functions that empty caches. Both lists live in
 * function statics, made at first use, so they can be used even while other globals are still
 * being set up.
 */
#include "runtime/host/app.h"

#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <malloc.h>

namespace rt {

namespace {

TextPairs& parameters()
{
    static TextPairs list;
    return list;
}

std::vector<void (*)()>& trimmers()
{
    static std::vector<void (*)()> list;
    return list;
}

} // namespace

std::string app::parameter(std::string_view key)
{
    const auto& list = parameters();
    // When a key occurs twice, the first one counts.
    const auto it = std::find_if(list.begin(), list.end(), [&](const auto& pair) { return pair.first == key; });
    return it == list.end() ? std::string() : it->second;
}

void app::setParameters(TextPairs list)
{
    parameters() = std::move(list);
}

void app::readParameters(int count, const char* const* arguments)
{
    TextPairs list;
    for (int i = 1; i < count; ++i) {
        const std::string argument = cleanUtf8(arguments[i]);
        // Only the first equals sign splits: "a=b=c" gives the key "a" and the value "b=c".
        const size_t equals = argument.find('=');
        if (equals != std::string::npos) list.emplace_back(argument.substr(0, equals), argument.substr(equals + 1));
    }
    setParameters(std::move(list));
}

std::string app::address()
{
    return "files:/";
}

void trimCaches()
{
    for (const auto trim : trimmers()) guarded(trim);
    // Comes last, to give the system the memory that the trimmers have just freed.
    malloc_trim(0);
}

void onTrimCaches(void (*trim)())
{
    if (!holds(trimmers(), trim)) trimmers().push_back(trim);
}

} // namespace rt
