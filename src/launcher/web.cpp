/*
 * Sends requests to the site and turns its free-text replies into something that code can judge
 * and a player can read. A finished request reports a whole web page to one callback, reduced to
 * its readable text, and other replies to another; errors go to the callback for failures. The
 * caller then searches the text for words that tell success from failure, or cleans it for
 * display.
 */
#include "launcher/web.h"

#include "runtime/base/clock.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"
#include "runtime/host/errors.h"
#include "runtime/net/HttpRequest.h"

#include <algorithm>
#include <cmath>

namespace launcher {

using namespace rt;

namespace {

constexpr std::string_view blanks = " \t\r\n\f\v";

// Cuts from each "<" to the next ">", so "a<b>c</b>d" gives "acd". A "<" that is never closed
// stays in the text with all that follows.
std::string withoutTags(std::string_view text)
{
    std::string plain;
    for (;;) {
        const size_t open = text.find('<');
        const size_t close = text.find('>', open);
        if (close == std::string_view::npos) return plain.append(text);
        plain += text.substr(0, open);
        text.remove_prefix(close + 1);
    }
}

// Joins all lines, and replaces several blanks by one.
std::string inOneLine(std::string_view text)
{
    std::string line;
    // The entity becomes a blank first, so that it merges with the blanks around it. A single
    // blank can remain at either end.
    for (const char c : replaceAll(text, "&nbsp;", " ")) {
        const bool blank = blanks.find(c) != std::string_view::npos;
        if (!blank)
            line += c;
        else if (!line.ends_with(' '))
            line += ' ';
    }
    return line;
}

// Returns the text of the message box with which a script begins. A later box may wait for a condition.
std::string firstBox(std::string_view script)
{
    // Splitting "alert('Ok');" at the quotes gives "alert(", "Ok" and ");", so the message is part
    // 1. If anything stands before the call, the first part differs and the box is ignored.
    for (const char* quote : {"'", "\""})
        if (const Texts parts = split(script, quote); trimmed(parts[0]) == "alert(") return textAt(parts, 1);
    return {};
}

// Returns the text that a reader would see in a web page.
std::string readPage(std::string_view page)
{
    std::string text;
    bool isCode = false;
    for (;;) {
        // Inside a script or style only "</" can end the code, because a plain "<" may be a
        // comparison. If nothing is found, the rest is taken as text and the loop ends below.
        const size_t open = std::min(page.find(isCode ? "</" : "<"), page.size());
        // The added blank separates words that only a tag divides: "a<br>b" reads "a b".
        text.append(isCode ? firstBox(page.substr(0, open)) : page.substr(0, open)) += ' ';
        page.remove_prefix(open);

        // Eight characters are just enough for "</script", the longest beginning that is tested.
        const std::string tag = lower(page.substr(0, 8));
        if (tag.starts_with("<script") || tag.starts_with("<style")) isCode = true;
        if (tag.starts_with("</script") || tag.starts_with("</style")) isCode = false;
        // A comment may contain ">" itself, so its end is looked for from "-->" on.
        const size_t close = page.find('>', tag.starts_with("<!--") ? page.find("-->") : 0);
        if (close == std::string_view::npos) return trimString(inOneLine(text));
        page.remove_prefix(close + 1);
    }
}

} // namespace

bool askSite(const std::string& address, TextPairs fields, const Callback<const std::string&>& onText,
             const Callback<const NoReply&>& onFail, const Callback<const std::string&>& onPage)
{
    const auto request = create<HttpRequest>();
    request->method = fields.empty() ? HttpRequest::Method::get : HttpRequest::Method::post;
    request->fields = std::move(fields);
    request->noCache = true;
    request->longest = longestReply;
    // A running request keeps itself alive until its last event.
    const auto text = [running = request.get()] { return running->isPage() ? "" : running->text(); };
    // The listener holds a plain pointer, since a counted reference inside the request's own
    // listener would keep the request alive forever.
    request->on(ev::complete, [onText, onPage, text, running = request.get()] {
        if (onPage && running->isPage()) return onPage(readPage(running->text()));
        onText(text());
    });
    request->on(ev::ioError, [onFail, text](TextEvent& error) {
        trace(error.text);
        onFail({text()});
    });
    request->on(ev::securityError, [onFail](TextEvent& error) {
        trace(error.text);
        onFail({.security = true});
    });
    try {
        request->load(address);
        return true;
    } catch (const Error& error) {
        trace(error.what());
        return false;
    }
}

std::string withTime(const std::string& address)
{
    return address + (address.find('?') == std::string::npos ? "?t=" : "&t=") + numberText(std::floor(clock::now()));
}

bool replyHas(std::string_view reply, std::initializer_list<std::string_view> words)
{
    return std::any_of(words.begin(), words.end(),
                       [&](std::string_view word) { return reply.find(word) != std::string_view::npos; });
}

bool replySucceeds(std::string_view reply, std::initializer_list<std::string_view> words)
{
    // The negated wordings contain the words of success, as "sem sucesso" contains "sucesso", so
    // they are blanked out before the search. The search minds capitals, hence the several
    // spellings.
    std::string rest(reply);
    for (const std::string_view negated :
         {"不成功", "ä¸\u008dæˆ\u0090åŠŸ", "sem sucesso", "sem Sucesso", "Sem sucesso", "Sem Sucesso", "unsuccessful",
          "success\":false", "sucesso\":false", "success\": false", "sucesso\": false"})
        rest = replaceAll(rest, negated, " ");
    return replyHas(rest, words);
}

std::string cleanServerMessage(std::string_view reply)
{
    std::string line = inOneLine(withoutTags(reply));
    return trimmed(line).empty() ? "Sem resposta do servidor." : line;
}

std::string trimString(std::string_view text)
{
    return std::string(trimmed(text));
}

} // namespace launcher
