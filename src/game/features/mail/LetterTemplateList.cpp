/*
 * Loads the operator's letters, keeps those for this platform and server, and returns them by
 * type. A row's audience is known as soon as it is parsed, so isForThisServer() can filter during
 * loading. The dates are filled in by a callback once the clock is set, so canShow() isn't part of
 * that filter and is left to the callers.
 */
#include "game/features/mail/LetterTemplateList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/moments.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/tables.h"
#include "runtime/base/lists.h"

namespace {

using Letters = std::vector<Ref<LetterTemplateInfo>>;
PerGame<Letters> letters;

// "{alpha:3|7,beta}": two servers of one operator, and all of another.
std::map<std::string, Texts> parseAudience(std::string_view text)
{
    std::map<std::string, Texts> sites;
    for (const auto& entry : split(inner(text), ",")) {
        const Texts parts = split(entry, ":");
        // "alpha:3|7" gives alpha the list 3, 7, and "beta" gets an empty list. An entry with two
        // colons is skipped, and a repeated operator replaces its earlier entry.
        if (parts.size() <= 2) sites[parts[0]] = parts.size() == 2 ? split(parts[1], "|") : Texts();
    }
    return sites;
}

} // namespace

void LetterTemplateInfo::parseData(ByteReader& row)
{
    type = row.i32();
    seq = row.i32();
    std::string begin = row.text();
    std::string end = row.text();
    attachData = row.text();
    // Without a text the map stays unset, which admits everybody; a map without entries would
    // admit nobody.
    if (const std::string audience = row.text(); !audience.empty()) platformSiteDic = parseAudience(audience);
    std::string window = row.text();
    content = row.text();
    std::string deadline = row.text();

    // The callback owns its strings and holds a Ref, so even a letter that the filter drops lives
    // until the callback has run.
    whenClockSet([letter = Ref(this), begin = std::move(begin), end = std::move(end), window = std::move(window),
                  deadline = std::move(deadline)] {
        letter->beginDate = parseMoment(begin);
        letter->endDate = parseMoment(end);
        letter->deadLine = parseMoment(deadline);
        const OpenWindow openings = parseOpenWindow(window);
        letter->openBeginDate = openings.from;
        letter->openEndDate = openings.to;
    });
}

bool LetterTemplateInfo::isForThisServer() const
{
    if (!platformSiteDic) return true;
    const auto sites = platformSiteDic->find(game().platform);
    return sites != platformSiteDic->end() && (sites->second.empty() || holds(sites->second, siteNumber()));
}

bool LetterTemplateInfo::canShow() const
{
    // Tests when the server opened, not the present date.
    return OpenWindow{.from = openBeginDate, .to = openEndDate}.holds(Date(config().OPEN_SERVER_TIME));
}

void LetterTemplateList::parseData(ByteReader& in)
{
    // Rows gather in a separate list, so a failed read can be given up with the held letters
    // untouched.
    Letters kept;
    const bool sound = readTable(in, AlertTitle::none, [&](ByteReader& row) {
        auto letter = create<LetterTemplateInfo>();
        letter->parseData(row);
        if (letter->isForThisServer()) kept.push_back(std::move(letter));
    });
    if (!sound) return;
    sortBy(kept, asc(&LetterTemplateInfo::type), asc(&LetterTemplateInfo::seq));
    letters() = std::move(kept);
}

Letters LetterTemplateList::getTemplateByType(int type)
{
    // Filters a copy, which keeps the sorted order and leaves the store whole; the letters
    // themselves are shared.
    Letters found = letters();
    std::erase_if(found, [&](const auto& letter) { return letter->type != type; });
    return found;
}
