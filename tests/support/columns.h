/*
 * Copies one value out of each row into a vector; `field` may be a member pointer or a lambda.
 */
#pragma once

#include <functional>
#include <vector>

template <class Rows, class Field> auto column(const Rows& rows, Field field)
{
    std::vector<std::decay_t<decltype(std::invoke(field, *std::begin(rows)))>> values;
    values.reserve(std::size(rows));
    for (const auto& row : rows) values.push_back(std::invoke(field, row));
    return values;
}
