#pragma once

#include <algorithm>
#include <functional>
#include <iterator>
#include <utility>

namespace rt {

// Stores the value and returns whether it differed from the old one. Not-a-number always differs.
template <class T, class U> bool changed(T& field, U&& value)
{
    if (field == value) return false;
    field = std::forward<U>(value);
    return true;
}

// Tells whether the value is in the list.
template <class List, class T> bool holds(const List& list, const T& value)
{
    return std::find(std::begin(list), std::end(list), value) != std::end(list);
}

template <class M> struct SortKey {
    M member;
    bool ascending;
};
template <class M> SortKey<M> asc(M member)
{
    return {member, true};
}
template <class M> SortKey<M> desc(M member)
{
    return {member, false};
}

// Sorts in place; equal rows keep their order, and the first key counts most. Takes lists of rows and of references to
// rows.
template <class List, class... Keys> void sortBy(List& list, Keys... keys)
{
    const auto read = [](const auto& row, auto member) -> decltype(auto) {
        if constexpr (requires { std::invoke(member, row); })
            return std::invoke(member, row);
        else
            return std::invoke(member, *row.get());
    };
    std::stable_sort(list.begin(), list.end(), [&](const auto& left, const auto& right) {
        int order = 0;
        const auto compare = [&](const auto& key) {
            const auto& l = read(left, key.member);
            const auto& r = read(right, key.member);
            if (l < r) order = key.ascending ? -1 : 1;
            if (r < l) order = key.ascending ? 1 : -1;
            return order != 0;
        };
        (compare(keys) || ...);
        return order < 0;
    });
}

} // namespace rt
