/*
 * Turns JSON text into runtime values and back. While reading, the parser's callbacks attach each
 * new list or record to its parent and then fill it, with a stack of open levels marking where the
 * next value goes. Writing recurses over the value to make a library document, which is then
 * dumped as one string.
 */
#include "runtime/base/Json.h"

#include "runtime/base/text.h"

#include <nlohmann/json.hpp>

namespace rt::json {

namespace {

using Document = nlohmann::ordered_json;

constexpr size_t deepest = 200;

// Builds the value while the text is read.
class Builder : public nlohmann::json_sax<Document> {
public:
    Value result;

    bool null() override { return put(nullptr); }
    bool boolean(bool value) override { return put(value); }
    bool number_integer(int64_t value) override { return put(value); }
    bool number_unsigned(uint64_t value) override
    {
        // Integers are held as int64_t: 9223372036854775807 stays an integer, while anything
        // larger becomes a real and may be rounded.
        return put(value <= INT64_MAX ? Value(value) : Value(static_cast<double>(value)));
    }
    bool number_float(double value, const std::string&) override { return put(value); }
    bool string(std::string& value) override { return put(std::move(value)); }
    bool binary(Document::binary_t&) override { return false; }

    bool start_object(size_t) override { return open(create<Record>()); }
    bool key(std::string& key) override
    {
        open_.back().key = std::move(key);
        return true;
    }
    bool end_object() override { return close(); }
    bool start_array(size_t) override { return open(create<List>()); }
    bool end_array() override { return close(); }

    bool parse_error(size_t, const std::string&, const nlohmann::detail::exception& error) override
    {
        throw BadData(error.what());
    }

private:
    struct Level {
        Ref<List> list;
        Ref<Record> record;
        std::string key;
    };

    // A repeated key replaces the value but keeps its place: {"a":1,"b":2,"a":3} gives a=3, then
    // b=2.
    bool put(Value value)
    {
        if (open_.empty())
            result = std::move(value);
        else if (auto& level = open_.back(); level.list)
            level.list->items.push_back(std::move(value));
        else
            level.record->set(level.key, std::move(value));
        return true;
    }
    bool open(const Value& value)
    {
        if (open_.size() >= deepest) throw BadData("JSON nested too deeply");
        // Attached while still empty: parent and level share one object, so later items show up in
        // both. Just one of the level's two references is set, by which put() tells lists from
        // records.
        put(value);
        open_.push_back({value.list(), value.record(), {}});
        return true;
    }
    bool close()
    {
        open_.pop_back();
        return true;
    }

    std::vector<Level> open_;
};

Document toDocument(const Value& value, size_t depth)
{
    // The outermost value has depth 0, so a number inside 200 nested lists still passes. A list
    // that holds itself ends here with an error.
    if (depth > deepest) throw Error("a value nested too deeply can't be written");
    switch (value.kind()) {
    case Value::Kind::boolean:
        return value.truth();
    case Value::Kind::integer:
        return value.toInt64();
    case Value::Kind::real:
        return value.real();
    case Value::Kind::text:
        return value.text();
    case Value::Kind::list: {
        auto array = Document::array();
        for (const auto& item : *value.list()) array.push_back(toDocument(item, depth + 1));
        return array;
    }
    case Value::Kind::record: {
        // The record's keys are unique already. `object[key]` would search for each of them.
        Document::object_t object;
        for (const auto& [key, item] : *value.record()) object.emplace_back(key, toDocument(item, depth + 1));
        return object;
    }
    // Dates, points and bytes end up here too.
    default:
        return nullptr;
    }
}

} // namespace

Value read(std::string_view text)
{
    Builder builder;
    Document::sax_parse(cleanUtf8(text), &builder);
    return builder.result;
}

std::string write(const Value& value)
{
    // Compact output that keeps non-ASCII characters. Invalid UTF-8 is replaced, where the default
    // handler would throw.
    return toDocument(value, 0).dump(-1, ' ', false, Document::error_handler_t::replace);
}

} // namespace rt::json
