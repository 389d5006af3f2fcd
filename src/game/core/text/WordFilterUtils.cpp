/*
 * Stars out listed words in chat texts, decides whether a name may be used, and cuts texts to a
 * width. setup() fills the two word lists that the filter and the name checks read. filterWords()
 * searches a lowered copy without blanks and carries the stars back to the original unit by unit,
 * so each step on the way must keep that copy's length.
 */
#include "game/core/text/WordFilterUtils.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/common/PerGame.h"
#include "game/core/service/LanguageManager.h"

namespace {

bool holdsAny(std::string_view text, const Texts& words)
{
    // An empty word would be found in any text, so a stray comma in a list would forbid
    // everything.
    return std::any_of(words.begin(), words.end(),
                       [&](const std::string& word) { return !word.empty() && text.find(word) != std::string::npos; });
}

// Chat lines know a game master by the beginning of the name, and read braces as markup.
bool deceives(std::string_view name)
{
    const std::string title = LanguageManager::getWord("qorv.core.utils.RichTextUtil.lan1");
    return name.starts_with("[GM]") || (!title.empty() && name.starts_with(title))
           || name.find_first_of("{}") != std::string::npos;
}

// Lowers each character for itself, so that the text keeps its length.
std::u16string lowerInPlace(std::string_view text)
{
    std::u16string lowered;
    for (size_t at = 0; at < text.size();) {
        const std::string character = utf8(nextCharacter(text, at));
        // A lower-case form with more units than the character had is cut off, since a longer text
        // would shift the stars behind it.
        lowered += utf16(lower(character)).substr(0, utf16Length(character));
    }
    return lowered;
}

// Puts the ids in markup tokens back: parameters that consist of digits alone. Both texts are equally long.
void restoreIds(std::u16string& masked, const std::u16string& plain)
{
    const auto isLetter = [](char16_t unit) { return unit >= u'a' && unit <= u'z'; };
    for (size_t open = plain.find(u'{'); open < plain.size(); open = plain.find(u'{', open + 1)) {
        const size_t close = plain.find(u'}', open);
        if (close == std::u16string::npos) return;
        if (!isLetter(plain[open + 1])) continue;
        for (size_t from = open + 2; from < close;) {
            const size_t to = std::min(plain.find(u'-', from), close);
            // The digits count only if they reach to the hyphen or brace. In "{n12-ab}" the 12 is
            // put back, while stars over ab stay.
            if (plain.find_first_not_of(u"0123456789", from) >= to)
                masked.replace(from, to - from, plain, from, to - from);
            from = to + 1;
        }
        open = close;
    }
}

} // namespace

void WordFilterUtils::setup(const Texts& lists)
{
    if (lists.empty()) return;
    nameFilterWords() = split(lists[0], ",");
    chatFilterWords() = lists.size() > 1 ? split(lower(lists[1]), ",") : Texts();
}

Texts& WordFilterUtils::nameFilterWords()
{
    static PerGame<Texts> words;
    return words();
}

Texts& WordFilterUtils::chatFilterWords()
{
    static PerGame<Texts> words;
    return words();
}

std::set<std::string>& WordFilterUtils::dynChatFilterWords()
{
    static PerGame<std::set<std::string>> words;
    return words();
}

std::string WordFilterUtils::filterWords(std::string_view text)
{
    if (config().ISDEBUG && text.starts_with('$')) return std::string(text);

    const std::u16string plain = lowerInPlace(replaceAll(text, " ", ""));
    // There are thousands of words, and hardly any is found. So they are looked for in UTF-8, as they are stored.
    std::string starred = utf8(plain);
    // Each unit of a word becomes one star, so the length stays that of `plain`.
    for (const auto& word : chatFilterWords())
        if (!word.empty() && starred.find(word) != std::string::npos)
            starred = replaceAll(starred, word, std::string(utf16Length(word), '*'));
    std::u16string masked = utf16(starred);
    restoreIds(masked, plain);

    std::u16string result;
    size_t next = 0;
    for (const char16_t unit : utf16(text)) {
        if (unit == u' ' || next == masked.size()) {
            result += unit;
        } else if (masked[next] == plain[next]) {
            result += unit;
            ++next;
        } else {
            // With the word "bad", the text "x b a d y" becomes "x*** y".
            result.erase(result.find_last_not_of(u' ') + 1); // the blanks before a star go
            result += masked[next++];
        }
    }
    return utf8(result);
}

bool WordFilterUtils::checkNameAllow(std::string_view name)
{
    std::u16string letters = utf16(name);
    // Only ASCII letters and digits and the range 4E00 to 9FA5 stay, so that signs between the
    // letters don't keep a word from being found: "b.a.d" is tested as "bad".
    std::erase_if(letters,
                  [](char16_t unit) { return unit < 128 ? !std::isalnum(unit) : unit < 0x4E00 || unit > 0x9FA5; });
    return !deceives(name) && !holdsAny(utf8(letters), chatFilterWords());
}

bool WordFilterUtils::checkCreateRoleNameAllow(std::string_view name)
{
    return !deceives(name) && !holdsAny(name, chatFilterWords()) && !holdsAny(name, nameFilterWords())
           && name.find_first_of(filterChars) == std::string_view::npos;
}

std::string WordFilterUtils::getLenString(std::string_view text, int len)
{
    std::string kept = cutToWidth(text, len);
    // If the first cut stops at 4 for a length of 5, the second allows 6, so a wide character at
    // the edge is kept and the result can be one unit wider than `len`.
    return widthUnits(kept) < len ? cutToWidth(text, widthUnits(kept) + 2) : kept;
}
