#pragma once

#include "game/core/common/Held.h"
#include "game/core/common/contracts.h"
#include "runtime/base/Class.h"

#include <deque>

// Keeps objects that have served, and hands them out again. They are Objects with the contract IPoolObj.
class IPoolManager : public Object, public virtual IDispose {
public:
    // What the pool makes when nothing is idle.
    virtual void setClass(Ref<Class> type) = 0;
    // Reset with `param`; none when nothing is idle and there is no class.
    virtual Ref<Object> getObj(const Value& param = {}) = 0;
    template <class T> Ref<T> get(const Value& param = {}) { return Ref<T>(cast<T>(getObj(param))); }
    // Ends its use. What is idle already is left alone.
    virtual void removeObj(IPoolObj* obj) = 0;
    // Lets go of all that are idle.
    virtual void clear() = 0;
    virtual int getItemCount() const = 0;
};

// Hands out what has been idle the longest.
class PoolManager : public IPoolManager {
public:
    // At most `maxCount` wait.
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
    std::vector<IPoolObj*> ending_; // inside their dispose()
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
