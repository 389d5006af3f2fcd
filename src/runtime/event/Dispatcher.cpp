#include "runtime/event/Dispatcher.h"

#include "runtime/event/types.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <unordered_set>

namespace rt {

EventType::EventType(std::string_view text)
{
    struct Hash : std::hash<std::string_view> {
        using is_transparent = void;
    };
    // Never freed: types outlive whatever is torn down at the program's end.
    static auto& names = *new std::unordered_set<std::string, Hash, std::equal_to<>>;
    auto it = names.find(text);
    if (it == names.end()) it = names.emplace(text).first;
    text_ = &*it;
}

struct detail::ListenerList {
    struct Entry {
        std::shared_ptr<Listener> listener;
        ListenerId id;
        int32_t priority;
        bool capture;
        // Set for a closure that runs only once, and cleared when it runs. So a dispatch inside the closure doesn't run
        // it again.
        std::shared_ptr<bool> waiting;
    };

    EventType type;
    std::vector<Entry> entries;
};

namespace {

// The paths of all dispatches that are under way, one behind the other. They share this memory, so that a dispatch
// allocates nothing.
std::vector<Ref<Dispatcher>>& paths()
{
    static auto& stack = *new std::vector<Ref<Dispatcher>>;
    return stack;
}

} // namespace

Dispatcher::Dispatcher() = default;
Dispatcher::~Dispatcher() = default;

ListenerId Dispatcher::add(EventType type, ListenerRef listener, ListenOptions options, bool once)
{
    static ListenerId lastId = 0;

    auto it = std::find_if(lists_.begin(), lists_.end(), [&](const auto& list) { return list->type == type; });
    const bool first = it == lists_.end();
    if (first) {
        lists_.push_back(std::make_shared<detail::ListenerList>(detail::ListenerList{type, {}}));
        it = lists_.end() - 1;
    }
    for (const auto& entry : (*it)->entries)
        if (entry.capture == options.capture && typeid(*entry.listener) == typeid(*listener)
            && entry.listener->equals(*listener))
            return entry.id;

    // A dispatch that is under way keeps the list with which it began.
    if (it->use_count() > 1) *it = std::make_shared<detail::ListenerList>(**it);
    auto& entries = (*it)->entries;
    // Listeners whose objects are gone would pile up where an event is rare.
    std::erase_if(entries, [](const auto& entry) { return !entry.listener->alive(); });
    const auto place = std::find_if(entries.begin(), entries.end(),
                                    [&](const auto& entry) { return entry.priority < options.priority; });
    entries.insert(place, {std::move(listener), ++lastId, options.priority, options.capture,
                           once ? std::make_shared<bool>(true) : nullptr});
    const ListenerId id = lastId;
    if (first) listening(type, true);
    listenerAdded(type);
    return id;
}

template <class Test> void Dispatcher::removeWhere(Test test)
{
    for (size_t i = 0; i < lists_.size(); ++i) {
        auto& list = lists_[i];
        const auto matches = [&](const auto& entry) { return test(list->type, entry); };
        const auto it = std::find_if(list->entries.begin(), list->entries.end(), matches);
        if (it == list->entries.end()) continue;
        // Keeps the listener until the lists are in order again, as its destructor may run other code.
        const auto held = it->listener;
        if (list->entries.size() == 1) {
            const auto type = list->type;
            const auto emptied = std::move(list);
            lists_.erase(lists_.begin() + static_cast<ptrdiff_t>(i));
            listening(type, false);
            return;
        }
        const auto at = it - list->entries.begin();
        if (list.use_count() > 1) list = std::make_shared<detail::ListenerList>(*list);
        list->entries.erase(list->entries.begin() + at);
        return;
    }
}

void Dispatcher::remove(EventType type, const detail::Listener& like, bool capture)
{
    removeWhere([&](EventType listType, const auto& entry) {
        return listType == type && entry.capture == capture && typeid(*entry.listener) == typeid(like)
               && entry.listener->equals(like);
    });
}

void Dispatcher::off(ListenerId id)
{
    if (id != 0) removeWhere([&](EventType, const auto& entry) { return entry.id == id; });
}

bool Dispatcher::has(EventType type) const
{
    return std::any_of(lists_.begin(), lists_.end(), [&](const auto& list) {
        return list->type == type && std::any_of(list->entries.begin(), list->entries.end(), [](const auto& entry) {
                   return entry.listener->alive();
               });
    });
}

bool Dispatcher::run(Event& event, bool capture)
{
    const auto it =
        std::find_if(lists_.begin(), lists_.end(), [&](const auto& list) { return list->type == event.type_; });
    if (it == lists_.end()) return false;

    const auto list = *it;
    bool heard = false;
    event.travel_.current = this;
    for (const auto& entry : list->entries) {
        if (entry.capture != capture) continue;
        if (!entry.listener->alive()) {
            off(entry.id);
            continue;
        }
        if (entry.waiting) {
            if (!*entry.waiting) continue;
            *entry.waiting = false;
            off(entry.id);
        }
        heard = true;
        entry.listener->call(event);
        if (event.travel_.stoppedNow) break;
    }
    return heard;
}

bool Dispatcher::emit(Event& event)
{
    auto& path = paths();
    const size_t begin = path.size();

    // Restores the event's outer journey and the path stack, also after an exception.
    struct Journey {
        Event& event;
        Event::Travel outer;
        size_t begin;
        ~Journey()
        {
            event.travel_ = outer;
            // The entries go one by one: an object that is destroyed here may emit events in its destructor.
            while (paths().size() > begin) {
                const auto last = std::move(paths().back());
                paths().pop_back();
            }
        }
    } journey{event, event.travel_, begin};

    event.travel_ = {};
    event.travel_.target = this;
    for (Dispatcher* object = this; object; object = object->eventParent()) path.emplace_back(object);
    const size_t end = path.size();

    // The path is read by index, as a nested dispatch may move the stack.
    const auto visit = [&](size_t i, bool capture) { return path[i]->run(event, capture); };

    bool heard = false;
    if (inTree())
        for (size_t i = end; i-- > begin && !event.travel_.stopped;) heard |= visit(i, true);
    for (size_t i = begin; i < (event.bubbles_ ? end : begin + 1) && !event.travel_.stopped; ++i)
        heard |= visit(i, false);

    if (!heard && (event.type_ == ev::ioError || event.type_ == ev::securityError)) {
        const auto* text = dynamic_cast<const TextEvent*>(&event);
        reportUncaught({event.type_.text() + (text ? ": " + text->text : ""), nullptr});
    }
    return !event.travel_.refused;
}

} // namespace rt
