#pragma once

#include "runtime/base/Callback.h"
#include "runtime/base/text.h"

#include <initializer_list>

// Requests to the operator's web site, and the reading of its replies.
namespace launcher {

// Milliseconds after which a request fails, even when parts of the reply still arrive.
inline constexpr int64_t longestReply = 60'000;

struct NoReply {
    std::string reason; // what the site wrote when it answered with an error status
    bool security = false;
};

// Posts the fields, or sends a plain GET request when there are none. Returns false when the request can't be started;
// otherwise one of the callbacks is called later.
// When the reply is a whole web page, `onPage` gets the page's readable text. Without `onPage`, `onText` gets "".
[[nodiscard]] bool askSite(const std::string& address, rt::TextPairs fields,
                           const rt::Callback<const std::string&>& onText,
                           const rt::Callback<const NoReply&>& onFail = {},
                           const rt::Callback<const std::string&>& onPage = {});
// Adds the present time to the address, so that no cache answers.
std::string withTime(const std::string& address);

// Tells whether one of the words is in the reply. The site answers in free text, so only words tell success from
// failure.
bool replyHas(std::string_view reply, std::initializer_list<std::string_view> words);
// Does the same for words of success: negated ones, such as "sem sucesso", don't count.
bool replySucceeds(std::string_view reply, std::initializer_list<std::string_view> words);
// Returns the reply without markup and line breaks, for a status line. An empty reply gives a message that says so.
std::string cleanServerMessage(std::string_view reply);

std::string trimString(std::string_view text);

} // namespace launcher
