#include "runtime/base/Object.h"

#include "runtime/base/Class.h"
#include "runtime/base/Value.h"

namespace rt {

void detail::drop(WeakBlock* block)
{
    delete block;
}

Object::~Object()
{
    if (!weak_) return;
    weak_->object = nullptr;
    if (--weak_->refs == 0) delete weak_;
}

void Object::destroy() const
{
    // Destructors may still pass `this` around. This count keeps weak references from reviving the object, and counted
    // ones from deleting it again.
    constexpr uint32_t dying = 1U << 30;
    refs_ = dying;
    if (weak_) weak_->object = nullptr;
    delete this;
}

detail::WeakBlock* Object::weakBlock() const
{
    if (!weak_) weak_ = new detail::WeakBlock{refs_ < (1U << 29) ? const_cast<Object*>(this) : nullptr, 1};
    return weak_;
}

Value Object::property(std::string_view) const
{
    return {};
}

std::string Object::className() const
{
    return classes::nameOf(typeid(*this));
}

} // namespace rt
