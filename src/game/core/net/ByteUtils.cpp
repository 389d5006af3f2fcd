/*
 * Renders a slice of bytes as text rows of sixteen, hex digits on the left and characters on the
 * right.
 */
#include "game/core/net/ByteUtils.h"

std::string ByteUtils::ToHexDump(std::string_view description, const rt::Bytes& dump, size_t start, size_t count)
{
    constexpr size_t width = 16;
    constexpr std::string_view digits = "0123456789abcdef";

    std::string text(description);
    if (!description.empty()) text += '\n';
    const rt::Bytes bytes = dump.slice(start, count);
    for (size_t row = 0; row < bytes.size(); row += width) {
        std::string numbers;
        std::string characters;
        for (const uint8_t byte : bytes.slice(row, width)) {
            // The high four bits come first, so 0x3f gives "3f ".
            numbers += {digits[byte >> 4], digits[byte & 15], ' '};
            characters += byte >= 32 && byte < 128 ? static_cast<char>(byte) : '.';
        }
        // A short last row is filled up to 48 characters, three per byte, which keeps its
        // character column in line.
        numbers.resize(width * 3, ' ');
        characters.resize(width, ' ');
        text.append(numbers).append("  ").append(characters) += '\n';
    }
    return text;
}
