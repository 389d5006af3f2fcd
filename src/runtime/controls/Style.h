#pragma once

#include "runtime/text/TextFormat.h"

#include <map>
#include <variant>

namespace rt {

// One look of a control: a number, the class name of a picture, a text format, or none at all.
class Style {
public:
    Style() = default;
    template <class N>
    requires std::is_arithmetic_v<N> Style(N number) : content_(static_cast<double>(number)) {}
    Style(const char* picture) : content_(std::string(picture)) {}
    Style(std::string picture) : content_(std::move(picture)) {}
    Style(TextFormat format) : content_(std::move(format)) {}

    bool isNone() const { return std::holds_alternative<std::monostate>(content_); }
    // A style that isn't of the asked kind gives 0, "" or an empty format.
    double number() const { return as<double>(); }
    std::string picture() const { return as<std::string>(); }
    TextFormat format() const { return as<TextFormat>(); }

    bool operator==(const Style&) const = default;

private:
    template <class T> T as() const
    {
        const auto* content = std::get_if<T>(&content_);
        return content ? *content : T{};
    }

    std::variant<std::monostate, double, std::string, TextFormat> content_;
};

using Styles = std::map<std::string, Style, std::less<>>;

// The looks that a class of controls shares. What the program sets for this class, or for a class on which it is built,
// comes before what their definitions say.
class ControlClass {
public:
    ControlClass(const ControlClass* base, Styles definition) : base_(base), definition_(std::move(definition)) {}

    // Changes the style of every control of the class, also of those that exist already.
    void set(std::string_view name, Style style);
    // Returns nullptr for a name that nobody knows.
    const Style* find(std::string_view name) const;
    bool isBuiltOn(const ControlClass& other) const;

private:
    const ControlClass* base_;
    Styles definition_;
    Styles set_;
};

} // namespace rt
