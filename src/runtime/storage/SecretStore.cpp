#include "runtime/storage/SecretStore.h"

#include <chrono>
#include <future>
#include <libsecret/secret.h>
#include <memory>

namespace rt {

namespace {

const SecretSchema schema{"tarne.secret", SECRET_SCHEMA_NONE, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

// The service may hang, or wait for somebody to unlock it; the program goes on without it then.
template <class Call> auto inTime(Call call)
{
    constexpr std::chrono::milliseconds enough(800);
    const std::unique_ptr<GCancellable, void (*)(void*)> patience(g_cancellable_new(), g_object_unref);
    auto answer = std::async(std::launch::async, [&] { return call(patience.get()); });
    if (answer.wait_for(enough) == std::future_status::timeout) g_cancellable_cancel(patience.get());
    return answer.get();
}

} // namespace

bool SecretStore::set(std::string_view name, std::string_view text)
{
    return inTime([name = std::string(name), text = std::string(text)](GCancellable* patience) {
        return secret_password_store_sync(&schema, SECRET_COLLECTION_DEFAULT, ("Tarne: " + name).c_str(), text.c_str(),
                                          patience, nullptr, "name", name.c_str(), nullptr)
               != 0;
    });
}

std::optional<std::string> SecretStore::get(std::string_view name)
{
    return inTime([name = std::string(name)](GCancellable* patience) -> std::optional<std::string> {
        GError* error = nullptr;
        const std::unique_ptr<char, void (*)(char*)> found(
            secret_password_lookup_sync(&schema, patience, &error, "name", name.c_str(), nullptr),
            secret_password_free);
        if (!error) return found ? found.get() : "";
        g_error_free(error);
        return std::nullopt;
    });
}

void SecretStore::remove(std::string_view name)
{
    inTime([name = std::string(name)](GCancellable* patience) {
        return secret_password_clear_sync(&schema, patience, nullptr, "name", name.c_str(), nullptr);
    });
}

} // namespace rt
