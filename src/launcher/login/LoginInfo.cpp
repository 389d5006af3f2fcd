#include "launcher/login/LoginInfo.h"

#include "runtime/base/Error.h"
#include "runtime/host/errors.h"
#include "runtime/storage/SecretStore.h"
#include "runtime/storage/Store.h"

namespace launcher::LoginInfo {

namespace {

constexpr std::string_view secret = "mobilePass";

rt::Ref<rt::Store> openStore()
{
    return rt::Store::open("LoginInfo");
}

} // namespace

Remembered loadMobileLoginMemory()
{
    Remembered login;
    try {
        const auto store = openStore();
        login.remember = !store->get("mobileRemember").same(false);
        login.server = store->get("mobileServer").text();
        login.language = store->get("mobileLanguage").text();
        if (!login.remember) return login;
        login.user = store->get("mobileUser").text();
        login.password = rt::SecretStore::get(secret);
        // Earlier versions kept it here; the next save moves it.
        if (login.password.empty()) login.password = store->get(secret).text();
    } catch (const rt::Error& error) {
        rt::trace(error);
    }
    return login;
}

void saveMobileLoginMemory(const Remembered& login)
{
    if (login.remember && !login.password.empty())
        rt::SecretStore::set(secret, login.password);
    else
        rt::SecretStore::remove(secret);
    try {
        const auto store = openStore();
        store->set("mobileRemember", login.remember);
        store->set("mobileServer", login.server);
        store->set("mobileLanguage", login.language);
        store->set("mobileUser", login.remember ? login.user : "");
        store->set(secret, "");
        store->flush();
    } catch (const rt::Error& error) {
        rt::trace(error);
    }
}

void setLoginCacheInfo(const Launch& launch)
{
    try {
        const auto store = openStore();
        store->set("name", launch.name);
        store->set("ip", launch.server);
        store->set("port", launch.port);
        store->set("site", launch.site);
        store->set("platform", launch.platform);
    } catch (const rt::Error& error) {
        rt::trace(error);
    }
}

std::string getLoginCacheInfo(std::string_view key)
{
    try {
        return openStore()->get(key).text();
    } catch (const rt::Error& error) {
        rt::trace(error);
        return {};
    }
}

} // namespace launcher::LoginInfo
