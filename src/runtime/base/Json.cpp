#include "runtime/base/Json.h"

#include "runtime/base/text.h"

#include <nlohmann/json.hpp>

namespace rt::json {

namespace {

using Document = nlohmann::ordered_json;

constexpr int deepest = 200;

Value toValue(const Document& node)
{
    switch (node.type()) {
    case Document::value_t::boolean:
        return node.get<bool>();
    case Document::value_t::number_integer:
        return node.get<int64_t>();
    case Document::value_t::number_unsigned:
        return node.get<uint64_t>() <= INT64_MAX ? Value(node.get<int64_t>()) : Value(node.get<double>());
    case Document::value_t::number_float:
        return node.get<double>();
    case Document::value_t::string:
        return node.get<std::string>();
    case Document::value_t::array: {
        auto list = create<List>();
        for (const auto& item : node) list->items.push_back(toValue(item));
        return list;
    }
    case Document::value_t::object: {
        auto record = create<Record>();
        for (const auto& [key, item] : node.items()) record->set(key, toValue(item));
        return record;
    }
    default:
        return nullptr;
    }
}

Document toDocument(const Value& value, int depth)
{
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
        auto object = Document::object();
        for (const auto& [key, item] : *value.record()) object[key] = toDocument(item, depth + 1);
        return object;
    }
    default:
        return nullptr;
    }
}

} // namespace

Value read(std::string_view text)
{
    try {
        const auto guardDepth = [](int depth, Document::parse_event_t, Document&) {
            if (depth > deepest) throw BadData("JSON nested too deeply");
            return true;
        };
        return toValue(Document::parse(cleanUtf8(text), guardDepth));
    } catch (const Document::exception& error) {
        throw BadData(error.what());
    }
}

std::string write(const Value& value)
{
    return toDocument(value, 0).dump(-1, ' ', false, Document::error_handler_t::replace);
}

} // namespace rt::json
