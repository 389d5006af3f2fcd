#pragma once

#include "runtime/base/Callback.h"
#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <vector>

// Who waits for a file or holds it, told apart by their callbacks.
template <class... Args> class HolderList {
public:
    using Holder = rt::Callback<Args...>;

    bool empty() const { return holders_.empty(); }
    bool has(const Holder& holder) const { return holds(holders_, holder); }
    void add(const Holder& holder)
    {
        if (holder) holders_.push_back(holder);
    }
    // False when it is there already.
    bool addOnce(const Holder& holder)
    {
        if (!holder || has(holder)) return false;
        holders_.push_back(holder);
        return true;
    }
    // One occurrence; false when there is none.
    bool remove(const Holder& holder)
    {
        const auto it = std::find(holders_.begin(), holders_.end(), holder);
        if (it == holders_.end()) return false;
        holders_.erase(it);
        return true;
    }

    // Who is removed meanwhile isn't called any more, and who is added not yet. An error of one costs the others
    // nothing.
    void call(const Args&... args) const
    {
        for (const auto& holder : std::vector(holders_))
            if (has(holder)) rt::guarded([&] { holder(args...); });
    }

private:
    std::vector<Holder> holders_;
};
