/*
 * Recycles objects through a queue: getObj() takes from the front and removeObj() appends at the
 * back. Whether recycled or new, a pooled object gets its manager before its reset(), so reset()
 * can already use the pool.
 */
#include "game/core/art/PoolManager.h"

#include "runtime/base/lists.h"
#include "runtime/host/errors.h"

Ref<Object> PoolManager::getObj(const Value& param)
{
    Ref<Object> object;
    if (!idle_.empty()) {
        // A reference is taken before the pop, since the queue may hold the last one.
        object = cast<Object>(idle_.front().get());
        idle_.pop_front();
    } else if (class_) {
        object = class_->make();
    }
    if (auto* pooled = cast<IPoolObj>(object)) {
        pooled->setManager(this);
        pooled->reset(param);
    }
    return object;
}

void PoolManager::removeObj(IPoolObj* obj)
{
    if (holds(idle_, obj) || holds(ending_, obj)) return;
    // Keeps the object alive while its dispose() may drop other references to it.
    const Held<IPoolObj> held(obj);
    end(obj);
    // With a full queue the object has still been disposed of, but the pool doesn't keep it.
    if (idle_.size() < maxCount_) idle_.push_back(held);
}

void PoolManager::clear()
{
    // The queue is emptied first, so a dispose() that calls back into the pool can't disturb this
    // loop.
    for (const auto& obj : std::exchange(idle_, {})) end(obj.get());
}

// An object's dispose() may call removeObj() again, which `ending_` lets it ignore.
void PoolManager::end(IPoolObj* obj)
{
    ending_.push_back(obj);
    guarded([&] { obj->dispose(); });
    ending_.pop_back();
}

void PoolManager::dispose()
{
    const auto idle = std::exchange(idle_, {});
    for (auto obj = idle.rbegin(); obj != idle.rend(); ++obj) (*obj)->poolDispose();
}
