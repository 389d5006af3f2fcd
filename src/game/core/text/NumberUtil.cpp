/*
 * Writes numbers in the words of the language file, and shortens large amounts of money. The whole
 * part of a number is cut into groups of four digits from the right, and each group is read by
 * itself and followed by the word for its level. Decimals are read digit by digit.
 */
#include "game/core/text/NumberUtil.h"

#include "game/core/service/LanguageManager.h"
#include "runtime/base/numbers.h"

#include <cmath>

namespace {

using LanguageManager::getWord;

constexpr size_t ten = 10;

// Returns the words for the digits 0 to 9, followed by the word for ten.
Texts digitWords()
{
    Texts words = split(getWord("qorv.common.chinaNumbers"), ",");
    // The indexes 0 to 10 must exist, even if the language file lists fewer words.
    words.resize(ten + 1);
    return words;
}

// Writes up to four digits in words. A run of zeros is read as one zero, and only before another digit.
std::string readGroup(std::string_view group, const Texts& words)
{
    const std::string places[] = {"", words[ten], getWord("qorv.common.hundred"), getWord("qorv.common.thousan")};
    std::string text;
    // 1005 gives "one thousand zero five": of its two zeros the one before the 5 writes a word.
    // The test of the place also keeps group[i + 1] inside the group.
    for (size_t i = 0; i < group.size(); ++i) {
        const size_t place = group.size() - 1 - i;
        const size_t digit = group[i] - '0';
        if (digit == 1 && place == 1)
            text += words[ten];
        else if (digit != 0)
            text += words[digit] + places[place];
        else if (place > 0 && group[i + 1] != '0')
            text += words[0];
    }
    return text;
}

std::string readWhole(std::string_view digits, const Texts& words)
{
    std::string text;
    for (const auto& level :
         {std::string(), getWord("qorv.common.tenThousand"), getWord("qorv.common.hundrenMillion")}) {
        const size_t length = std::min<size_t>(digits.size(), 4);
        const std::string group = readGroup(digits.substr(digits.size() - length), words);
        // A group of zeros adds nothing, not even the word for its level.
        if (!group.empty()) text.insert(0, group + level);
        digits.remove_suffix(length);
    }
    return text;
}

} // namespace

std::string NumberUtil::arabicToChinese(double number)
{
    std::string figures = numberText(number);
    const Texts parts = split(figures, ".");
    // Twelve digits fill the three levels of readWhole(). The search for other characters finds a
    // minus sign.
    if (figures.find_first_not_of("0123456789.") != std::string::npos || parts[0].size() > 12) return figures;

    const Texts words = digitWords();
    std::string whole = readWhole(parts[0], words);
    if (parts.size() == 1) return whole;
    // The whole part 0 reads as "", so 0.5 gets its zero back here.
    return (whole.empty() ? words[0] : whole) + getWord("qorv.common.point") + arabicToChineseSimple(parts[1]);
}

std::string NumberUtil::arabicToChineseSimple(const Value& value)
{
    const Texts words = digitWords();
    std::string text;
    for (const char16_t unit : utf16(value.text())) text += words[unit >= u'0' && unit <= u'9' ? unit - u'0' : 0];
    return text;
}

std::string MoneyFormatter::format(int64_t amount, int64_t threshold)
{
    if (amount < threshold) return numberText(amount);
    // Rounded down: 129,999 becomes 12 and the word.
    return numberText(std::floor(static_cast<double>(amount) / 10'000))
           + getWord("qorv.core.utils.MoneyFormatter.lan0");
}
