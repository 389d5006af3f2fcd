#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

namespace rt {

class Object;
class Value;

namespace detail {

// Outlives its object for as long as a Weak points here; `object` is cleared when the object goes.
struct WeakBlock {
    Object* object;
    uint32_t refs = 0;
};

// Deletes it; apart, so that the compiler doesn't take every copied Weak for a use after that.
void drop(WeakBlock* block);

} // namespace detail

// Base of everything that is shared, shown or listened to. Counted inside, for one thread only.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // Runs once, after the constructor, with a reference already held.
    virtual void init() {}

    // Reads a property by name; missing when there is none of that name.
    virtual Value property(std::string_view name) const;

    // Full name under which the object's class is registered, else "".
    virtual std::string className() const;

    void retain() const { ++refs_; }
    void release() const
    {
        if (--refs_ == 0) destroy();
    }
    uint32_t references() const { return refs_; }

    detail::WeakBlock* weakBlock() const;

private:
    void destroy() const;

    // The first reference belongs to create(), so that a constructor may hand out `this` for a moment.
    mutable uint32_t refs_ = 1;
    mutable detail::WeakBlock* weak_ = nullptr;
};

template <class T> class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* object) : object_(object) { retain(); }
    Ref(const Ref& other) : object_(other.object_) { retain(); }
    Ref(Ref&& other) noexcept : object_(std::exchange(other.object_, nullptr)) {}
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(const Ref<U>& other) : object_(other.get()) { retain(); }
    template <class U>
    requires std::is_convertible_v<U*, T*> Ref(Ref<U>&& other)
    noexcept : object_(other.detach()) {}
    ~Ref() { release(object_); }

    Ref& operator=(Ref other) noexcept
    {
        std::swap(object_, other.object_);
        return *this;
    }

    // Takes over a reference that is already counted.
    static Ref adopt(T* object)
    {
        Ref ref;
        ref.object_ = object;
        return ref;
    }
    T* detach() { return std::exchange(object_, nullptr); }

    T* get() const { return object_; }
    T* operator->() const { return object_; }
    T& operator*() const { return *object_; }
    explicit operator bool() const { return object_ != nullptr; }

    template <class U> bool operator==(const Ref<U>& other) const { return object_ == other.get(); }
    template <class U> bool operator==(U* other) const { return object_ == other; }
    bool operator==(std::nullptr_t) const { return object_ == nullptr; }

private:
    void retain() const
    {
        if (object_) object_->retain();
    }
    static void release(T* object)
    {
        if (object) object->release();
    }

    T* object_ = nullptr;
};

// Doesn't keep its object alive; lock() gives none once the object is gone.
template <class T> class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* object) : object_(object), block_(object ? object->weakBlock() : nullptr) { retain(); }
    template <class U>
    requires std::is_convertible_v<U*, T*> Weak(const Ref<U>& object) : Weak(static_cast<T*>(object.get())) {}
    Weak(const Weak& other) : object_(other.object_), block_(other.block_) { retain(); }
    Weak(Weak&& other) noexcept
        : object_(std::exchange(other.object_, nullptr)), block_(std::exchange(other.block_, nullptr))
    {
    }
    ~Weak()
    {
        if (block_ && --block_->refs == 0) detail::drop(block_);
    }
    Weak& operator=(Weak other) noexcept
    {
        std::swap(object_, other.object_);
        std::swap(block_, other.block_);
        return *this;
    }

    T* get() const { return block_ && block_->object ? object_ : nullptr; }
    Ref<T> lock() const { return Ref<T>(get()); }
    T* operator->() const { return get(); }
    explicit operator bool() const { return get() != nullptr; }
    template <class U> bool operator==(const Weak<U>& other) const { return block_ == other.block(); }
    bool operator==(const T* other) const { return get() == other; }

    // Identifies the object even after its end.
    const detail::WeakBlock* block() const { return block_; }

private:
    void retain() const
    {
        if (block_) ++block_->refs;
    }

    T* object_ = nullptr;
    detail::WeakBlock* block_ = nullptr;
};

template <class T, class... Args> Ref<T> create(Args&&... args)
{
    auto object = Ref<T>::adopt(new T(std::forward<Args>(args)...));
    object->init();
    return object;
}

namespace detail {

template <class C, class F> std::type_identity<C> classOf(F C::*);

// What a listener keeps its object as: the class that has the member, whichever subclass hands the two over. Only so
// are they the same listener. A class that isn't counted can't be kept.
template <class T, class M, class C = typename decltype(classOf(std::declval<M>()))::type> using Holder =
    std::conditional_t<std::is_base_of_v<Object, C> && std::is_convertible_v<T*, C*>, C, T>;

} // namespace detail

// Finds declared contracts and base classes only; none for anything else.
template <class I, class T> I* cast(T* object)
{
    return dynamic_cast<I*>(object);
}
template <class I, class T> I* cast(const Ref<T>& object)
{
    return dynamic_cast<I*>(object.get());
}

} // namespace rt

template <class T> struct std::hash<rt::Ref<T>> {
    size_t operator()(const rt::Ref<T>& ref) const noexcept { return std::hash<T*>()(ref.get()); }
};
