/*
 * Cuts the texts of table fields into lists. The text functions do the splitting, and the number
 * and date functions pass their result through asInts.
 */
#include "game/core/common/tableTexts.h"

#include "runtime/base/dates.h"
#include "runtime/base/numbers.h"

namespace {

std::vector<int> asInts(const Texts& fields)
{
    std::vector<int> numbers;
    numbers.reserve(fields.size());
    for (const auto& field : fields) numbers.push_back(toInt(field));
    return numbers;
}

} // namespace

Texts listedTexts(std::string_view text, std::string_view separator)
{
    // split would turn an empty text into one empty field, so that case is caught first.
    return text.empty() ? Texts{} : split(text, separator);
}

std::vector<int> listedInts(std::string_view text, std::string_view separator)
{
    return asInts(listedTexts(text, separator));
}

Texts enclosedTexts(std::string_view text)
{
    return utf16Length(text) < 2 ? Texts{} : split(inner(text), ",");
}

std::vector<int> enclosedInts(std::string_view text)
{
    return asInts(enclosedTexts(text));
}

Texts bracedDateFields(std::string_view text)
{
    // A text with outer braces begins with "{{". Shortening this to "{" gives both forms the same
    // start.
    const Texts runs = braceRuns(replaceFirst(text, "{{", "{"));
    const Texts day = split(textAt(runs, 0), ",");
    const Texts time = split(textAt(runs, 1), ",");
    // Fields after the third are ignored: "{20,0,0,5}" counts as 20, 0, 0.
    if (day.size() < 3 || time.size() < 3) return {};
    return {day[0], day[1], day[2], time[0], time[1], time[2]};
}

Date bracedDate(std::string_view text)
{
    return localTime(asInts(bracedDateFields(text)));
}
