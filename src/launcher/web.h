#pragma once

#include "runtime/base/Callback.h"
#include "runtime/base/text.h"

#include <initializer_list>

// The operator's web pages.
namespace launcher {

// Milliseconds for a whole reply, however slowly it comes.
inline constexpr int64_t longestReply = 60'000;

struct NoReply {
    std::string reason; // under an error status, in the site's own words
    bool security = false;
};

// Posts the fields, or only asks where there are none. False when that can't even begin; else one of the two is called.
// A whole web page in the reply's place counts as an empty one, unless `onPage` takes what is to be read in it.
[[nodiscard]] bool askSite(const std::string& address, rt::TextPairs fields,
                           const rt::Callback<const std::string&>& onText,
                           const rt::Callback<const NoReply&>& onFail = {},
                           const rt::Callback<const std::string&>& onPage = {});
// With the present time, so that no cache answers.
std::string withTime(const std::string& address);

// Their replies are free texts, told apart by the words in them.
bool replyHas(std::string_view reply, std::initializer_list<std::string_view> words);
// The same for words of success: "sem sucesso" and its like don't count.
bool replySucceeds(std::string_view reply, std::initializer_list<std::string_view> words);
// Fit for a status line: without markup, and with single blanks.
std::string cleanServerMessage(std::string_view reply);

std::string trimString(std::string_view text);

} // namespace launcher
