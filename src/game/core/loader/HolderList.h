#pragma once

#include "runtime/base/Callback.h"
#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <vector>

// The callbacks of those who wait for a file or hold it. A holder is known by its callback.
template <class... Args> class HolderList {
public:
    using Holder = rt::Callback<Args...>;

    bool empty() const { return holders_.empty(); }
    bool has(const Holder& holder) const { return holds(holders_, holder); }
    void add(const Holder& holder)
    {
        if (holder) holders_.push_back(holder);
    }
    // Returns false when the holder is in the list already.
    bool addOnce(const Holder& holder)
    {
        if (!holder || has(holder)) return false;
        holders_.push_back(holder);
        return true;
    }
    // Removes the holder once. Returns false when it isn't in the list.
    bool remove(const Holder& holder)
    {
        const auto it = std::find(holders_.begin(), holders_.end(), holder);
        if (it == holders_.end()) return false;
        holders_.erase(it);
        return true;
    }

    // Calls all holders. One that is removed meanwhile isn't called any more, one that is added meanwhile not yet. An
    // error in one call doesn't stop the others.
    void call(const Args&... args) const
    {
        for (const auto& holder : std::vector(holders_))
            if (has(holder)) rt::guarded([&] { holder(args...); });
    }

private:
    std::vector<Holder> holders_;
};
