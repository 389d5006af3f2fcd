#pragma once

#include "runtime/base/Object.h"

#include <unordered_map>

namespace rt {

// Keeps a value for each object without keeping the object alive. An entry goes when its object does.
template <class V> class WeakMap {
public:
    V& operator[](const Object* key)
    {
        // Entries of dead objects are dropped only when the map has doubled, so that adding stays cheap.
        if (entries_.size() >= sweepAt_) sweepAt_ = size() * 2 + 16;
        return entries_.try_emplace(key->weakBlock(), Entry{Weak<const Object>(key), V{}}).first->second.value;
    }

    V* find(const Object* key)
    {
        if (!key) return nullptr;
        const auto it = entries_.find(key->weakBlock());
        return it == entries_.end() ? nullptr : &it->second.value;
    }

    bool erase(const Object* key) { return key && entries_.erase(key->weakBlock()) > 0; }

    // Drops the entries of dead objects and counts the others.
    size_t size()
    {
        std::erase_if(entries_, [](const auto& entry) { return !entry.second.key; });
        return entries_.size();
    }

private:
    struct Entry {
        Weak<const Object> key;
        V value;
    };

    std::unordered_map<const detail::WeakBlock*, Entry> entries_;
    size_t sweepAt_ = 16;
};

} // namespace rt
