#pragma once

#include "game/core/net/PackageIn.h"

// Reads a 16-bit count, then that many rows: readList(in, readMember), readList(in, &PackageIn::readInt).
template <class Read> auto readList(PackageIn& in, Read read)
{
    std::vector<std::invoke_result_t<Read&, PackageIn&>> rows;
    for (int count = in.readShort(); count > 0; --count) rows.push_back(std::invoke(read, in));
    return rows;
}

// Reads a 16-bit count, then that many objects that read themselves: readObjects(in, &CheapItem::parseData).
template <class T> std::vector<Ref<T>> readObjects(PackageIn& in, void (T::*read)(PackageIn&))
{
    return readList(in, [read](PackageIn& row) {
        auto object = create<T>();
        std::invoke(read, *object, row);
        return object;
    });
}
