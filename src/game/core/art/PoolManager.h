#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/contracts.h"
#include "runtime/base/Class.h"

#include <deque>

// Keeps used objects and hands them out again. The objects need the contract IPoolObj.
class IPoolManager : public Object, public virtual IDispose {
public:
    // Sets the class of which the pool makes an object when none is idle.
    virtual void setClass(Ref<Class> type) = 0;
    // Returns an object that was reset with `param`, or nullptr when no object is idle and no class was set.
    virtual Ref<Object> getObj(const Value& param = {}) = 0;
    template <class T> Ref<T> get(const Value& param = {}) { return Ref<T>(cast<T>(getObj(param))); }
    // Takes an object back: disposes of it and keeps it for the next use. Does nothing for an idle object.
    virtual void removeObj(IPoolObj* obj) = 0;
    // Releases all idle objects.
    virtual void clear() = 0;
    virtual int getItemCount() const = 0;
};

// Hands out the object that has been idle the longest.
class PoolManager : public IPoolManager {
public:
    // Keeps at most `maxCount` idle objects.
    explicit PoolManager(int maxCount = 20) : maxCount_(static_cast<size_t>(maxCount)) {}

    void setClass(Ref<Class> type) override { class_ = std::move(type); }
    Ref<Object> getObj(const Value& param = {}) override;
    void removeObj(IPoolObj* obj) override;
    void clear() override;
    int getItemCount() const override { return static_cast<int>(idle_.size()); }
    void dispose() override;

private:
    void end(IPoolObj* obj);

    size_t maxCount_;
    Ref<Class> class_;
    std::deque<Held<IPoolObj>> idle_;
    std::vector<IPoolObj*> ending_; // objects whose dispose() is running
};

// A pooled object that isn't drawn.
class BasePoolObj : public Object, public IPoolObj {
public:
    void setManager(IPoolManager* pool) override { pool_ = pool; }
    void reset(const Value&) override {}
    void collect() override
    {
        if (const auto pool = pool_.lock()) pool->removeObj(this);
    }
    void dispose() override {}
    void poolDispose() override {}

private:
    Weak<IPoolManager> pool_;
};
