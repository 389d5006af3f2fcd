/*
 * Turns the layout tool's data into C++ source text. It is pure string building: the functions
 * keep no state and touch no display object. buttons() fills five blocks side by side while it
 * goes through the sources once, then joins them, so that all members come first and all handlers
 * last.
 */
#include "game/features/deploy/layout/layoutCode.h"

#include "runtime/base/numbers.h"

#include <cctype>

namespace {

// Returns the event's constant for a word of the menu, or "" for an unknown word.
std::string eventConstant(std::string_view word)
{
    constexpr std::pair<std::string_view, std::string_view> events[]{
        {"click", "ev::click"}, {"over", "ev::pointerOver"}, {"out", "ev::pointerOut"}, {"move", "ev::pointerMove"}};
    for (const auto& [known, constant] : events)
        if (known == word) return std::string(constant);
    return {};
}

std::string capitalised(std::string word)
{
    // The cast is needed because toupper is undefined for a negative char.
    if (!word.empty()) word[0] = static_cast<char>(std::toupper(static_cast<unsigned char>(word[0])));
    return word;
}

// "_okBtn" and "click" give "onOkBtnClick".
std::string handlerName(const std::string& button, const std::string& event)
{
    // Drops one leading underscore at most: "__ok" and "click" give "on_okClick".
    return "on" + capitalised(button.substr(button.starts_with('_') ? 1 : 0)) + capitalised(event);
}

struct Block {
    std::string_view separator = "\n";
    std::string text;

    // Writes the separator before an entry and not after it, so a block never ends with one.
    template <class... Parts> void add(const Parts&... parts)
    {
        if (!text.empty()) text += separator;
        ((text += parts), ...);
    }
};

} // namespace

std::string layoutCode::literal(std::string_view text)
{
    // Backslashes go first. The other way round, those added before the quotes would be doubled as
    // well.
    return '"' + replaceAll(replaceAll(text, "\\", "\\\\"), "\"", "\\\"") + '"';
}

std::string layoutCode::backgroundEntry(std::string_view construction, const Rect& area)
{
    return "{BackgroundType::DISPLAY, {" + numberText(area.x) + ", " + numberText(area.y) + ", "
           + numberText(area.width) + ", " + numberText(area.height) + "}, " + std::string(construction) + "}";
}

std::string layoutCode::buttons(const std::vector<CachedButtonSource>& sources)
{
    // The last block alone gets a blank line between its entries; the others use the default line
    // break.
    Block members, creations, additions, removals, handlers{"\n\n"};
    for (const auto& [className, name, type, caption, events, at] : sources) {
        members.add("Ref<", className, "> ", name, ";");
        // The type goes in as typed, so it can be an expression, while the caption becomes a
        // string literal.
        creations.add(name, " = create<", className, ">(", type, ", ", literal(caption), ");");
        creations.add(name, "->move(", numberText(at.x), ", ", numberText(at.y), ");");
        creations.add("addContent(", name, ");");
        for (const auto& word : events) {
            const std::string event = eventConstant(word);
            if (event.empty()) break;
            const std::string handler = handlerName(name, word);
            additions.add(name, "->on(", event, ", this, &Self::", handler, ");");
            removals.add(name, "->off(", event, ", this, &Self::", handler, ");");
            handlers.add("void ", handler, "(PointerEvent& event) {\n\n}");
        }
    }
    // An empty block still leaves its blank lines.
    return members.text + "\n\n" + creations.text + "\n\n" + additions.text + "\n\n" + removals.text + "\n\n"
           + handlers.text;
}
