#pragma once

#include "runtime/base/Error.h"
#include "runtime/event/Event.h"

#include <cstdint>
#include <memory>
#include <typeinfo>
#include <vector>

namespace rt {

struct ListenOptions {
    int32_t priority = 0;
    bool capture = false;
};

// Names a listening closure. 0 names none.
using ListenerId = uint64_t;

namespace detail {

// Gives a listener the event as the class that it asks for. An event of another class was emitted under a wrong type.
template <class E> E& eventAs(Event& event)
{
    if constexpr (std::is_same_v<std::remove_const_t<E>, Event>) {
        return event;
    } else {
        if (auto* special = dynamic_cast<E*>(&event)) return *special;
        throw Error("event \"" + event.type().text() + "\" is not of the class its listener takes");
    }
}

template <class F> struct MemberEvent;
template <class T, class R> struct MemberEvent<R (T::*)()> {
    using type = void;
};
template <class T, class R> struct MemberEvent<R (T::*)() const> {
    using type = void;
};
template <class T, class R, class E> struct MemberEvent<R (T::*)(E&)> {
    using type = E;
};
template <class T, class R, class E> struct MemberEvent<R (T::*)(E&) const> {
    using type = E;
};

struct Listener {
    virtual ~Listener() = default;
    virtual void call(Event& event) = 0;
    // False once the listener's object is gone.
    virtual bool alive() const { return true; }
    // The other listener is always of the same class.
    virtual bool equals(const Listener&) const { return false; }
};

template <class T, class M> struct MemberListener final : Listener {
    MemberListener(T* o, M m) : object(o), member(m) {}
    void call(Event& event) override
    {
        const auto held = object.lock();
        if (!held) return;
        using E = typename MemberEvent<M>::type;
        if constexpr (std::is_void_v<E>)
            (held.get()->*member)();
        else
            (held.get()->*member)(eventAs<E>(event));
    }
    bool alive() const override { return static_cast<bool>(object); }
    bool equals(const Listener& other) const override
    {
        const auto& that = static_cast<const MemberListener&>(other);
        return object == that.object && member == that.member;
    }

    Weak<T> object;
    M member;
};

template <class F> struct ClosureListener final : Listener {
    explicit ClosureListener(F f) : closure(std::move(f)) {}
    void call(Event& event) override
    {
        if constexpr (std::is_invocable_v<F&>)
            closure();
        else if constexpr (std::is_invocable_v<F&, Event&>)
            closure(event);
        else
            closure(eventAs<typename MemberEvent<decltype(&F::operator())>::type>(event));
    }

    F closure;
};

struct ListenerList;

} // namespace detail

// A source of events. Listeners run inside emit(): those of a higher priority first, equal ones in the order in which
// they were added. Who is removed while the listeners of an object run is still called in that round, and who is added
// isn't. A listener's exception skips the later listeners and reaches the caller of emit().
class Dispatcher : public Object {
public:
    Dispatcher();
    ~Dispatcher() override;

    // Holds the object weakly. Adding the same member again changes nothing.
    template <class T, class M>
    requires std::is_member_function_pointer_v<M>
    void on(EventType type, T* object, M member, ListenOptions options = {})
    {
        add(type, std::make_shared<detail::MemberListener<detail::Holder<T, M>, M>>(object, member), options, false);
    }
    // The closure keeps what it captures until the listener is taken off.
    template <class F>
    requires std::is_class_v<std::decay_t<F>> ListenerId on(EventType type, F&& closure, ListenOptions options = {})
    {
        return add(type, listener(std::forward<F>(closure)), options, false);
    }
    // Calls the closure at the next event only.
    template <class F> ListenerId once(EventType type, F&& closure, ListenOptions options = {})
    {
        return add(type, listener(std::forward<F>(closure)), options, true);
    }

    template <class T, class M>
    requires std::is_member_function_pointer_v<M>
    void off(EventType type, T* object, M member, bool capture = false)
    {
        remove(type, detail::MemberListener<detail::Holder<T, M>, M>(object, member), capture);
    }
    void off(ListenerId id);

    // Whether the object itself has a listener, capturing or not.
    bool has(EventType type) const;

    // Returns false when a listener refused.
    bool emit(Event& event);
    bool emit(Event&& event) { return emit(event); }
    bool emit(EventType type) { return emit(Event(type)); }

protected:
    // True for objects in a tree: they also hear what is sent to the objects below them, first while capturing, then
    // while bubbling.
    virtual bool inTree() const { return false; }
    virtual Dispatcher* eventParent() const { return nullptr; }
    // Called when a type gets its first listener (true) or loses its last (false).
    virtual void listening(EventType, bool) {}
    virtual void listenerAdded(EventType) {}

private:
    using ListenerRef = std::shared_ptr<detail::Listener>;

    template <class F> static ListenerRef listener(F&& closure)
    {
        return std::make_shared<detail::ClosureListener<std::decay_t<F>>>(std::forward<F>(closure));
    }
    ListenerId add(EventType type, ListenerRef listener, ListenOptions options, bool once);
    void remove(EventType type, const detail::Listener& like, bool capture);
    template <class Test> void removeWhere(Test test);
    // Returns true when somebody listened.
    bool run(Event& event, bool capture);

    // An object listens to few types: a short list is searched faster than a table, and costs nothing while it is
    // empty.
    std::vector<std::shared_ptr<detail::ListenerList>> lists_;
};

} // namespace rt
