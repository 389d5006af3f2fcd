/*
 * Implements the untyped value, with its conversions, comparisons and deep copy, and the ordered
 * record. Most operations branch on kind(), which combines the variant's alternative with the
 * class of a held object. Conversions don't fail: a value that doesn't fit gives an empty, zero or
 * not-a-number result. Copying and comparing recurse through lists and records with a depth count,
 * so that cycles end. A record keeps its entries in a vector and adds a lazily built index once it
 * is long.
 */
#include "runtime/base/Value.h"

#include "runtime/base/Class.h"
#include "runtime/base/numbers.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace rt {

namespace {

// How deep nested lists are followed. A list that holds itself would never end.
constexpr int deepest = 200;

Value copyOf(const Value& value, int depth);
bool sameContent(const Value& a, const Value& b, int depth);

bool isNumber(Value::Kind kind)
{
    return kind == Value::Kind::integer || kind == Value::Kind::real;
}

} // namespace

Value::Kind Value::kind() const
{
    // Indexed by the variant's alternative, so the order must match the declaration of `content_`.
    // The object reference comes last there and is handled below.
    constexpr Kind plain[] = {Kind::missing, Kind::none,  Kind::boolean, Kind::integer, Kind::real,
                              Kind::text,    Kind::point, Kind::date,    Kind::bytes};
    const auto* object = std::get_if<Ref<Object>>(&content_);
    if (!object) return plain[content_.index()];
    // Constructors turn a null pointer into none, which this unchecked dereference relies on.
    const Object& held = **object;
    // Comparing exact types is enough for these three, because they are final. Class may have
    // subclasses, so it needs a cast.
    if (typeid(held) == typeid(List)) return Kind::list;
    if (typeid(held) == typeid(Record)) return Kind::record;
    if (typeid(held) == typeid(Function)) return Kind::function;
    return cast<Class>(object->get()) ? Kind::type : Kind::object;
}

bool Value::isWhole() const
{
    if (kind() == Kind::integer) return true;
    const auto* number = std::get_if<double>(&content_);
    // Infinity equals its own truncation, hence the separate test for finite numbers. A text such
    // as "3" doesn't count as whole.
    return number && std::isfinite(*number) && std::trunc(*number) == *number;
}

bool Value::truth() const
{
    switch (kind()) {
    case Kind::missing:
    case Kind::none:
        return false;
    case Kind::boolean:
        return std::get<bool>(content_);
    case Kind::integer:
        return std::get<int64_t>(content_) != 0;
    case Kind::real:
        // Not-a-number compares unequal to 0, so it has to be excluded explicitly.
        return std::get<double>(content_) != 0 && !std::isnan(std::get<double>(content_));
    case Kind::text:
        return !std::get<std::string>(content_).empty();
    default:
        // Containers are true even when empty, and so is any object.
        return true;
    }
}

std::string Value::text() const
{
    switch (kind()) {
    case Kind::boolean:
        return std::get<bool>(content_) ? "true" : "false";
    case Kind::integer:
        return numberText(std::get<int64_t>(content_));
    case Kind::real:
        return numberText(std::get<double>(content_));
    case Kind::text:
        return std::get<std::string>(content_);
    case Kind::date:
        return std::get<Date>(content_).text();
    case Kind::point: {
        const Point p = std::get<Point>(content_);
        return "(x=" + numberText(p.x) + ", y=" + numberText(p.y) + ")";
    }
    case Kind::list: {
        std::string joined;
        const auto held = list();
        for (const auto& item : *held) {
            if (&item != &held->items.front()) joined += ',';
            // A nested list adds nothing but its comma: [1,[2],3] gives "1,,3".
            if (item.kind() != Kind::list) joined += item.text(); // a list may hold itself
        }
        return joined;
    }
    default:
        return {};
    }
}

double Value::real() const
{
    switch (kind()) {
    case Kind::none:
        return 0;
    case Kind::boolean:
        return std::get<bool>(content_) ? 1 : 0;
    case Kind::integer:
        return static_cast<double>(std::get<int64_t>(content_));
    case Kind::real:
        return std::get<double>(content_);
    case Kind::text:
        return toNumber(std::get<std::string>(content_));
    case Kind::date:
        return std::get<Date>(content_).milliseconds;
    default:
        return std::numeric_limits<double>::quiet_NaN();
    }
}

int32_t Value::toInt() const
{
    const auto* whole = std::get_if<int64_t>(&content_);
    // Integers skip real(), because a double would round large ones before they are wrapped:
    // 9007199254740993 gives 1, but by way of a double it would give 0.
    return whole ? toInt32(*whole) : toInt32(real());
}

int64_t Value::toInt64() const
{
    if (const auto* whole = std::get_if<int64_t>(&content_)) return *whole;
    if (const auto* text = std::get_if<std::string>(&content_)) {
        int64_t id = 0;
        const auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), id);
        // The whole text must be a number that fits. Otherwise, as with "12abc" or too many
        // digits, the conversion through real() below decides.
        if (error == std::errc() && end == text->data() + text->size()) return id;
    }
    const double number = std::trunc(real());
    // The bound lies just under 2⁶³, where the cast would be undefined. Not-a-number fails the
    // comparison as well, so it also gives 0.
    return std::abs(number) < 9.2e18 ? static_cast<int64_t>(number) : 0;
}

Ref<List> Value::list() const
{
    return as<List>();
}

Ref<Record> Value::record() const
{
    return as<Record>();
}

Bytes Value::bytes() const
{
    const auto* bytes = std::get_if<Bytes>(&content_);
    return bytes ? *bytes : Bytes();
}

Date Value::date() const
{
    const auto* date = std::get_if<Date>(&content_);
    return date ? *date : Date();
}

Point Value::point() const
{
    const auto* point = std::get_if<Point>(&content_);
    return point ? *point : Point();
}

Value Value::operator[](std::string_view key) const
{
    const auto* object = std::get_if<Ref<Object>>(&content_);
    return object ? (*object)->property(key) : Value();
}

Value Value::operator[](size_t index) const
{
    const auto held = list();
    // Anything but a list is asked for a property named by the number.
    if (!held) return (*this)[std::to_string(index)];
    return index < held->size() ? held->items[index] : Value();
}

Value Value::operator()(const std::vector<Value>& arguments) const
{
    // This reference keeps the function alive even if the call drops the value that held it.
    const auto function = as<Function>();
    return function ? (*function)(arguments) : Value();
}

Value Value::copy() const
{
    return copyOf(*this, 0);
}

bool Value::same(const Value& other) const
{
    return sameContent(*this, other, 0);
}

bool Value::alike(const Value& other) const
{
    if (same(other)) return true;
    // Missing and none are alike, though same() tells them apart. Neither is alike to 0 or false,
    // although none converts to 0.
    if (isNothing() || other.isNothing()) return isNothing() && other.isNothing();
    // Restricts the numeric comparison to plain kinds. Without it, a date would be alike to its
    // number of milliseconds.
    const auto plain = [](Kind kind) { return isNumber(kind) || kind == Kind::text || kind == Kind::boolean; };
    return plain(kind()) && plain(other.kind()) && real() == other.real();
}

namespace {

Value copyOf(const Value& value, int depth)
{
    // Beyond the limit the original is shared instead of copied, so a list that holds itself still
    // yields a finite copy.
    if (depth > deepest) return value;
    if (const auto list = value.list()) {
        auto copy = create<List>();
        for (const auto& item : list->items) copy->items.push_back(copyOf(item, depth + 1));
        return copy;
    }
    if (const auto record = value.record()) {
        auto copy = create<Record>();
        for (const auto& [key, item] : *record) copy->set(key, copyOf(item, depth + 1));
        return copy;
    }
    return value;
}

bool sameContent(const Value& a, const Value& b, int depth)
{
    // Two integers are compared exactly; as doubles, large neighbours could look equal. A mixed
    // pair is compared as doubles, so 3 equals 3.0. Not-a-number equals nothing, itself included.
    if (isNumber(a.kind()) && isNumber(b.kind()))
        return a.kind() == b.kind() && a.kind() == Value::Kind::integer ? a.toInt64() == b.toInt64()
                                                                        : a.real() == b.real();
    if (a.kind() != b.kind()) return false;
    switch (a.kind()) {
    case Value::Kind::missing:
    case Value::Kind::none:
        return true;
    case Value::Kind::boolean:
        return a.truth() == b.truth();
    case Value::Kind::text:
        return a.text() == b.text();
    case Value::Kind::point:
        return a.point() == b.point();
    case Value::Kind::date:
        return a.date() == b.date();
    case Value::Kind::bytes:
        return a.bytes() == b.bytes();
    case Value::Kind::list: {
        const auto left = a.list();
        const auto right = b.list();
        // The same list is equal to itself without a look at its items. Different lists that reach
        // the depth limit count as unequal.
        return left == right
               || (depth < deepest
                   && std::equal(left->begin(), left->end(), right->begin(), right->end(),
                                 [&](const Value& x, const Value& y) { return sameContent(x, y, depth + 1); }));
    }
    case Value::Kind::record: {
        const auto left = a.record();
        const auto right = b.record();
        // The order of members doesn't matter. Keys are unique, so equal sizes and finding each
        // left key on the right are enough.
        return left == right
               || (depth < deepest && left->size() == right->size()
                   && std::all_of(left->begin(), left->end(), [&](const Record::Entry& entry) {
                          // get() returns missing for an absent key, so without has() a member
                          // that holds missing would match one that isn't there.
                          return right->has(entry.first)
                                 && sameContent(entry.second, right->get(entry.first), depth + 1);
                      }));
    }
    default:
        return a.as<Object>() == b.as<Object>();
    }
}

} // namespace

Record::Record(std::initializer_list<Entry> entries)
{
    // For a repeated key the last value wins, in the place of the first.
    for (const auto& [key, value] : entries) set(key, value);
}

// Short records are searched linearly, longer ones through `places_`. The pointer is valid only
// until the entries change.
const Value* Record::find(std::string_view key) const
{
    constexpr size_t few = 32;
    if (entries_.size() <= few) {
        const auto it =
            std::find_if(entries_.begin(), entries_.end(), [&](const Entry& entry) { return entry.first == key; });
        return it == entries_.end() ? nullptr : &it->second;
    }
    // The index is either empty or complete, so an empty one is filled with all entries at once.
    // It stores positions, since growth of the vector moves the entries.
    if (places_.empty())
        for (size_t i = 0; i < entries_.size(); ++i) places_.emplace(entries_[i].first, i);
    const auto it = places_.find(key);
    return it == places_.end() ? nullptr : &entries_[it->second].second;
}

Value Record::get(std::string_view key) const
{
    const auto* value = find(key);
    return value ? *value : Value();
}

void Record::set(std::string_view key, Value value)
{
    if (auto* held = const_cast<Value*>(find(key))) {
        *held = std::move(value);
        return;
    }
    // An empty index stays empty here: holding just the new key, it would look complete to find()
    // and hide the others. The size before the append is the new entry's position.
    if (!places_.empty()) places_.emplace(key, entries_.size());
    entries_.emplace_back(key, std::move(value));
}

bool Record::remove(std::string_view key)
{
    // Removal shifts the later entries, which makes their stored positions wrong. The next lookup
    // in a long record rebuilds them.
    places_.clear();
    return std::erase_if(entries_, [&](const Entry& entry) { return entry.first == key; }) > 0;
}

void Record::clear()
{
    places_.clear();
    entries_.clear();
}

} // namespace rt
