/*
 * Searches, tests and trims untyped values and text lists, and wraps plain calls as values.
 */
#include "game/core/common/ObjectUtil.h"

bool ObjectUtil::contains(const Value& object, const Value& value)
{
    if (const auto list = object.list())
        return std::any_of(list->begin(), list->end(), [&](const Value& item) { return item.alike(value); });
    // A record is searched by its values; its keys don't count. Anything but a list or record
    // contains nothing.
    const auto record = object.record();
    return record
           && std::any_of(record->begin(), record->end(), [&](const auto& entry) { return entry.second.alike(value); });
}

bool ObjectUtil::isEmpty(const Value& value)
{
    switch (value.kind()) {
    case Value::Kind::integer:
    case Value::Kind::real:
        // Integers pass through here too and are not NaN, so 0 isn't empty.
        return std::isnan(value.real());
    case Value::Kind::text:
        return value.text().empty();
    case Value::Kind::list:
        return value.list()->size() == 0;
    case Value::Kind::record:
        return value.record()->size() == 0;
    default:
        return true;
    }
}

Texts& ArrayUtil::trimStringArray(Texts& fields)
{
    if (!fields.empty() && fields.front().empty()) fields.erase(fields.begin());
    // Tested again because a list with a single empty text has just lost it.
    if (!fields.empty() && fields.back().empty()) fields.pop_back();
    return fields;
}

Value functionOf(Fn call)
{
    if (!call) return nullptr;
    // The wrapper ignores its arguments and returns an empty value.
    return create<Function>([call = std::move(call)](const std::vector<Value>&) {
        call();
        return Value();
    });
}
