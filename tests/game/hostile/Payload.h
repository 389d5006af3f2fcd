#pragma once

#include "runtime/base/Bytes.h"

#include <algorithm>
#include <functional>
#include <random>

// A message or a table as a list of fields, so that one field can change while the others keep their places.
struct Payload {
    // The shape of a row is written with these letters: "iis".
    enum Kind : char { byte = 'b', half = 'h', word = 'i', wide = 'l', id = 'x', text = 's' };
    struct Field {
        Kind kind;
        std::string bytes;
    };

    static size_t widthOf(Kind kind)
    {
        return kind == byte ? 1 : kind == word ? 4 : kind == wide ? 8 : kind == id ? 32 : 2;
    }
    static Field number(Kind kind, int64_t value)
    {
        std::string bytes(widthOf(kind), '\0');
        for (size_t i = 0; i < std::min<size_t>(bytes.size(), 8); ++i)
            bytes[bytes.size() - 1 - i] = static_cast<char>(value >> (8 * i));
        return {kind, bytes};
    }
    static Field words(const std::string& content)
    {
        return {text, number(half, static_cast<int64_t>(content.size())).bytes + content};
    }

    std::string bytes() const
    {
        std::string all;
        for (const auto& field : fields) all += field.bytes;
        return all;
    }

    std::vector<Field> fields;
};

// Makes up random values. The same seed gives the same values on every machine.
class Dice {
public:
    enum class Mood {
        plausible, // small values, so that ids of tables and messages match and counts can be served
        odd,       // also kinds, results and places that don't exist
        extreme
    };

    explicit Dice(uint64_t seed) : engine_(seed) {}

    int below(size_t limit) { return static_cast<int>(engine_() % limit); }
    bool oneIn(size_t times) { return below(times) == 0; }
    template <class T> T pick(std::initializer_list<T> among) { return among.begin()[below(among.size())]; }

    std::string noise(size_t length)
    {
        std::string bytes(length, '\0');
        for (char& each : bytes) each = static_cast<char>(engine_());
        return bytes;
    }

    Payload::Field field(Payload::Kind kind, Mood mood)
    {
        return kind == Payload::text ? Payload::words(text(mood)) : Payload::number(kind, number(kind, mood));
    }

    // Returns the payload with one field changed, or with about every fourth.
    Payload changed(Payload payload, Mood mood)
    {
        auto& fields = payload.fields;
        for (size_t left = oneIn(2) ? fields.size() / 4 + 1 : 1; left > 0 && !fields.empty(); --left) {
            auto& chosen = fields[below(fields.size())];
            chosen = field(chosen.kind, mood);
        }
        return payload;
    }

private:
    int64_t number(Payload::Kind kind, Mood mood)
    {
        if (mood == Mood::plausible) return below(kind == Payload::byte ? 3 : 5);
        constexpr int soon = 1'700'000'000; // the time of the tests' clock, in seconds
        if (mood == Mood::odd) return pick({-1, below(12), below(40), below(130), below(1100), soon + below(600)});
        const auto highest =
            static_cast<int64_t>(~uint64_t{0} >> (65 - 8 * std::min<size_t>(Payload::widthOf(kind), 8)));
        return pick<int64_t>({highest, highest - 1, -highest - 1, -highest, -1, -2, highest / 2 + 1, highest / 100,
                              static_cast<int64_t>(engine_())});
    }

    // Makes up a text in one of the ways in which tables and messages write lists, dates and actions.
    std::string text(Mood mood)
    {
        if (mood == Mood::extreme && oneIn(2)) return brokenText();
        std::string made;
        for (const char letter :
             pick<std::string_view>({"", "#", "Ana", "#,#,#", "#|#|#", "#,#|#,#", "[#,#]", "{#,#}{#,#}", "{#,#},{#,#}",
                                     "[{#,#,#},{#,#,#}]", "{{#,#,#}{#,#,#}}", "{2023,11,1#},{#,#,#}", "#:#", "#-#",
                                     "#$go$#$#$#$#", "#$go$#$#|#$go$#", "{0} and {1}"}))
            made += letter == '#' ? std::to_string(number(Payload::word, oneIn(2) ? mood : Mood::plausible))
                                  : std::string(1, letter);
        return made;
    }

    std::string brokenText()
    {
        if (oneIn(4)) return noise(below(40));
        const auto piece = [this] {
            return pick<const char*>({"{",
                                      "}",
                                      "[",
                                      "]",
                                      ",",
                                      "|",
                                      "$",
                                      "#",
                                      ":",
                                      "-",
                                      "%s",
                                      "{0}",
                                      "<",
                                      ">",
                                      "&",
                                      "\n",
                                      "<font size='999999'>",
                                      "<a href='event:",
                                      "\xe4\xb8",
                                      "中",
                                      "nan",
                                      "1e999",
                                      "0",
                                      "99999999999999999999"});
        };
        std::string made;
        const char* repeated = oneIn(6) ? piece() : nullptr;
        for (int left = repeated ? 200 : below(12); left > 0; --left) made += repeated ? repeated : piece();
        return made;
    }

    std::mt19937_64 engine_;
};

// Tells how far a reader came with some bytes.
struct Reading {
    size_t taken = 0;
    bool wantsMore = false;
};

// Adds plausible fields for as long as the reader takes them. Nobody tells the kinds of the fields, so they are tried
// out: a field is as wide as the fewest bytes that move the reader on, and a text is a 16-bit number that the reader
// hands back. On the way the reader meets the payload cut at every field, and inside every field.
inline Payload grown(Payload payload, Dice& dice, const std::function<Reading(const std::string&)>& read)
{
    constexpr size_t most = 160;
    auto& fields = payload.fields;
    while (fields.size() < most) {
        const std::string bytes = payload.bytes();
        const size_t before = fields.size();
        for (const auto kind : {Payload::byte, Payload::half, Payload::word, Payload::wide, Payload::id}) {
            const Reading reading = read(bytes + std::string(Payload::widthOf(kind), '\0'));
            if (reading.taken > bytes.size()) {
                const bool isText = kind == Payload::half && read(bytes + std::string{0, 1}).taken == bytes.size();
                fields.push_back(dice.field(isText ? Payload::text : kind, Dice::Mood::plausible));
            }
            if (reading.taken != bytes.size() || !reading.wantsMore) break;
        }
        if (fields.size() == before) break;
    }
    return payload;
}
