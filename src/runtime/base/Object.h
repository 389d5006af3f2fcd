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

// Stays alive for as long as a Weak points to it. `object` is cleared when the object goes.
struct WeakBlock {
    Object* object;
    uint32_t refs = 0;
};

// Deletes the block. This isn't inline, because the compiler would then report a use after free wherever a Weak is
// copied.
void drop(WeakBlock* block);

} // namespace detail

// The base of everything that is shared, shown or listened to. References are counted inside the object, without locks,
// so two threads must never use it at once.
class Object {
public:
    Object() = default;
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;
    virtual ~Object();

    // Runs once, right after the constructor, when a reference is already held.
    virtual void init() {}

    // Reads a property by its name; missing when the object has none of that name.
    virtual Value property(std::string_view name) const;

    // The full name under which the object's class is registered, or "".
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

    // The count starts at 1: that reference belongs to create(), so that a constructor may hand out `this` for a
    // moment.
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

    // Takes over a reference that has already been counted.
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

// Points to an object without keeping it alive. lock() returns nullptr once the object is gone.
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
    // Keeps the object during the call, which may drop the last reference to it.
    Ref<T> operator->() const { return lock(); }
    explicit operator bool() const { return get() != nullptr; }
    template <class U> bool operator==(const Weak<U>& other) const { return block_ == other.block(); }
    bool operator==(const T* other) const { return get() == other; }

    // Still identifies the object after its end.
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

// The type as which a listener keeps its object. It is the class C that has the member function, even when a subclass T
// is given, so that both name the same listener. When C isn't an Object, and so can't be kept alive, it is T.
template <class T, class M, class C = typename decltype(classOf(std::declval<M>()))::type> using Holder =
    std::conditional_t<std::is_base_of_v<Object, C> && std::is_convertible_v<T*, C*>, C, T>;

} // namespace detail

// Casts the object to the class or contract I. Returns nullptr when the object isn't one.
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
