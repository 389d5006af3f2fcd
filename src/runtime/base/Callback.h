#pragma once

#include "runtime/base/Object.h"

#include <memory>
#include <typeinfo>

namespace rt {

// Something to call that can be compared: an object and its member, a plain function, or a closure and its copies.
// The object is held weakly: once it is gone, and while the callback is empty, a call does nothing.
template <class... Args> class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}

    Callback(void (*function)(Args...))
    {
        if (function) target_ = std::make_shared<Function>(function);
    }

    template <class T, class M>
    requires std::is_member_function_pointer_v<M> Callback(T* object, M member)
        : target_(std::make_shared<Member<detail::Holder<T, M>, M>>(object, member))
    {
    }

    template <class F>
    requires(
        std::is_invocable_v<
            F&, Args...> && !std::is_same_v<std::decay_t<F>, Callback> && !std::is_convertible_v<F, void (*)(Args...)>)
        Callback(F closure)
        : target_(std::make_shared<Closure<F>>(std::move(closure)))
    {
    }
    // A lambda without captures compares as the closure that it is, not as a function.
    template <class F>
    requires(std::is_class_v<F>&& std::is_convertible_v<F, void (*)(Args...)>) Callback(F closure)
        : target_(std::make_shared<Closure<F>>(std::move(closure)))
    {
    }

    void operator()(Args... args) const
    {
        // The call may drop the last other copy of this callback.
        if (const auto target = target_) target->call(std::forward<Args>(args)...);
    }

    // False for an empty callback. One whose object is gone still counts as set.
    explicit operator bool() const { return target_ != nullptr; }

    bool operator==(const Callback& other) const
    {
        if (target_ == other.target_) return true;
        return target_ && other.target_ && typeid(*target_) == typeid(*other.target_)
               && target_->equals(*other.target_);
    }
    size_t hash() const { return target_ ? target_->hash() : 0; }

private:
    struct Target {
        virtual ~Target() = default;
        virtual void call(Args... args) = 0;
        // `other` is always of the same class.
        virtual bool equals(const Target&) const { return false; }
        virtual size_t hash() const { return std::hash<const void*>()(this); }
    };

    struct Function final : Target {
        explicit Function(void (*f)(Args...)) : function(f) {}
        void call(Args... args) override { function(std::forward<Args>(args)...); }
        bool equals(const Target& other) const override
        {
            return function == static_cast<const Function&>(other).function;
        }
        size_t hash() const override { return std::hash<void (*)(Args...)>()(function); }

        void (*function)(Args...);
    };

    template <class T, class M> struct Member final : Target {
        Member(T* o, M m) : object(o), member(m) {}
        void call(Args... args) override
        {
            const auto held = object.lock();
            if (!held) return;
            if constexpr (std::is_invocable_v<M, T*, Args...>)
                (held.get()->*member)(std::forward<Args>(args)...);
            else
                (held.get()->*member)();
        }
        bool equals(const Target& other) const override
        {
            const auto& that = static_cast<const Member&>(other);
            return object == that.object && member == that.member;
        }
        size_t hash() const override { return std::hash<const void*>()(object.block()); }

        Weak<T> object;
        M member;
    };

    template <class F> struct Closure final : Target {
        explicit Closure(F f) : closure(std::move(f)) {}
        void call(Args... args) override { closure(std::forward<Args>(args)...); }

        F closure;
    };

    std::shared_ptr<Target> target_;
};

} // namespace rt

template <class... Args> struct std::hash<rt::Callback<Args...>> {
    size_t operator()(const rt::Callback<Args...>& callback) const noexcept { return callback.hash(); }
};
