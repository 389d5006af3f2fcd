#include "runtime/storage/SecretStore.h"

#include "runtime/host/loop.h"

#include <chrono>
#include <future>
#include <libsecret/secret.h>
#include <memory>
#include <thread>
#include <utility>

namespace rt {

namespace {

// By the schema's name, nothing is found in a keyring that hasn't been unlocked since its service started.
const SecretSchema schema{"tarne.secret", SECRET_SCHEMA_DONT_MATCH_NAME, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

std::shared_future<void> lastCall;

// Makes a call to the service on a thread of its own, after the calls before it have ended: the service may hang, or
// ask the player to unlock it.
template <class Call> auto ask(Call call)
{
    std::packaged_task<decltype(call())()> task(std::move(call));
    std::promise<void> done;
    auto answer = task.get_future().share();
    auto before = std::exchange(lastCall, done.get_future().share());
    std::thread([before = std::move(before), task = std::move(task), done = std::move(done)]() mutable {
        if (before.valid()) before.wait();
        task();
        done.set_value();
    }).detach();
    return answer;
}

// Returns whether the answer comes in time. The program goes on without a later one.
template <class Answer> bool inTime(const std::shared_future<Answer>& answer)
{
    return answer.wait_for(std::chrono::milliseconds(800)) == std::future_status::ready;
}

std::optional<std::string> lookUp(const std::string& name)
{
    GError* error = nullptr;
    const std::unique_ptr<char, void (*)(char*)> found(
        secret_password_lookup_sync(&schema, nullptr, &error, "name", name.c_str(), nullptr), secret_password_free);
    if (error) {
        g_error_free(error);
        return std::nullopt;
    }
    if (found) return found.get();
    // An entry that the player refused to unlock isn't found either, but the search lists it.
    GList* locked =
        secret_password_search_sync(&schema, SECRET_SEARCH_NONE, nullptr, nullptr, "name", name.c_str(), nullptr);
    if (!locked) return "";
    g_list_free_full(locked, g_object_unref);
    return std::nullopt;
}

} // namespace

bool SecretStore::set(std::string_view name, std::string_view text)
{
    const auto stored = ask([name = std::string(name), text = std::string(text)] {
        return secret_password_store_sync(&schema, SECRET_COLLECTION_DEFAULT, ("Tarne: " + name).c_str(), text.c_str(),
                                          nullptr, nullptr, "name", name.c_str(), nullptr)
               != 0;
    });
    return inTime(stored) && stored.get();
}

std::optional<std::string> SecretStore::get(std::string_view name, Callback<const std::string&> late)
{
    const auto answer = ask([name = std::string(name)] { return lookUp(name); });
    if (inTime(answer)) return answer.get();
    ask([answer, late = std::move(late)]() mutable {
        loop::post([answer, late = std::move(late)] {
            if (const auto& text = answer.get()) late(*text);
        });
    });
    return std::nullopt;
}

void SecretStore::remove(std::string_view name)
{
    inTime(ask([name = std::string(name)] {
        return secret_password_clear_sync(&schema, nullptr, nullptr, "name", name.c_str(), nullptr);
    }));
}

} // namespace rt
