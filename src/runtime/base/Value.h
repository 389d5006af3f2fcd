#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/Date.h"
#include "runtime/base/Geometry.h"
#include "runtime/base/Object.h"

#include <concepts>
#include <initializer_list>
#include <string>
#include <unordered_map>
#include <variant>
#include <vector>

namespace rt {

class Class;
class Function;
class List;
class Record;

// An untyped value. Lists, records, bytes and objects are shared by reference; copy() is deep.
class Value {
public:
    enum class Kind {
        missing,
        none,
        boolean,
        integer,
        real,
        text,
        list,
        record,
        function,
        point,
        date,
        bytes,
        type,
        object
    };

    Value() = default;
    Value(std::nullptr_t) : content_(nullptr) {}
    template <std::same_as<bool> B> Value(B flag) : content_(flag) {}
    template <std::integral I>
    requires(!std::same_as<I, bool>) Value(I number) : content_(static_cast<int64_t>(number)) {}
    template <std::floating_point F> Value(F number) : content_(static_cast<double>(number)) {}
    template <class E>
    requires std::is_enum_v<E> Value(E number) : content_(static_cast<int64_t>(number)) {}
    Value(const char* text) : content_(std::string(text)) {}
    Value(std::string_view text) : content_(std::string(text)) {}
    Value(std::string text) : content_(std::move(text)) {}
    Value(Point point) : content_(point) {}
    Value(Date date) : content_(date) {}
    Value(Bytes bytes) : content_(std::move(bytes)) {}
    // An empty reference becomes "none".
    template <class T>
    requires std::is_base_of_v<Object, T> Value(T* object)
    {
        if (object)
            content_ = Ref<Object>(object);
        else
            content_ = nullptr;
    }
    template <class T> Value(const Ref<T>& object) : Value(object.get()) {}

    Kind kind() const;
    bool isMissing() const { return kind() == Kind::missing; }
    // True for missing and none.
    bool isNothing() const { return kind() <= Kind::none; }
    // True for any whole number, also for the real 3.0.
    bool isWhole() const;

    // False for missing, none, false, 0, not-a-number and "".
    bool truth() const;
    // Missing and none give "".
    std::string text() const;
    // Missing gives not-a-number, none gives 0, and a text what toNumber() reads in it.
    double real() const;
    // Converts as toInt32() does: cut toward zero, wrapped modulo 2³².
    int32_t toInt() const;
    // Use this for ids: whole numbers of 64 bits stay exact, also when they are given as text.
    int64_t toInt64() const;

    // The object, if the value holds one of that class or contract; else none.
    template <class T> Ref<T> as() const
    {
        const auto* object = std::get_if<Ref<Object>>(&content_);
        return object ? Ref<T>(cast<T>(object->get())) : Ref<T>();
    }
    Ref<List> list() const;
    Ref<Record> record() const;
    // Each returns the value itself if it is of that kind, else an empty or invalid one.
    Bytes bytes() const;
    Date date() const;
    Point point() const;

    // A member of a record or a property of an object; missing for anything else.
    Value operator[](std::string_view key) const;
    Value operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    // An item of a list; missing outside of it. In a record, index 5 stands for the key "5".
    Value operator[](size_t index) const;
    Value operator[](int index) const
    {
        return index < 0 ? (*this)[std::to_string(index)] : (*this)[static_cast<size_t>(index)];
    }
    // Calls the function that the value holds; anything else gives missing.
    Value operator()(const std::vector<Value>& arguments = {}) const;

    // Copies lists and records all the way down; other objects stay shared.
    Value copy() const;
    // Compares kind and content. An integer equals a real of the same number; objects are equal only when they are the
    // same.
    bool same(const Value& other) const;
    // Compares more loosely: 1, "1" and true are alike.
    bool alike(const Value& other) const;

private:
    std::variant<std::monostate, std::nullptr_t, bool, int64_t, double, std::string, Point, Date, Bytes, Ref<Object>>
        content_;
};

class List final : public Object {
public:
    List() = default;
    List(std::initializer_list<Value> values) : items(values) {}
    explicit List(std::vector<Value> values) : items(std::move(values)) {}

    size_t size() const { return items.size(); }
    auto begin() { return items.begin(); }
    auto end() { return items.end(); }
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }

    std::vector<Value> items;
};

// Members by key. The keys are texts and keep the order in which they were added.
class Record final : public Object {
public:
    using Entry = std::pair<std::string, Value>;

    Record() = default;
    Record(std::initializer_list<Entry> entries);

    // Returns missing for a key that isn't there.
    Value get(std::string_view key) const;
    bool has(std::string_view key) const { return find(key) != nullptr; }
    void set(std::string_view key, Value value);
    bool remove(std::string_view key);
    void clear();

    size_t size() const { return entries_.size(); }
    auto begin() const { return entries_.begin(); }
    auto end() const { return entries_.end(); }

    Value property(std::string_view name) const override { return get(name); }

private:
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };

    const Value* find(std::string_view key) const;

    std::vector<Entry> entries_;
    // The index of each key in `entries_`. Only long records fill this map, when a key is looked up; removing a key
    // empties it.
    mutable std::unordered_map<std::string, size_t, Hash, std::equal_to<>> places_;
};

class Function final : public Object {
public:
    using Call = std::function<Value(const std::vector<Value>&)>;

    explicit Function(Call call) : call_(std::move(call)) {}
    Value operator()(const std::vector<Value>& arguments) const { return call_(arguments); }

private:
    Call call_;
};

inline Ref<Record> record(std::initializer_list<Record::Entry> entries = {})
{
    return create<Record>(entries);
}
inline Ref<List> list(std::initializer_list<Value> values = {})
{
    return create<List>(values);
}

} // namespace rt
