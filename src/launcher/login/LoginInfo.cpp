/*
 * Keeps what the login screen remembers for each site, and the details of the last launch, in one
 * store, while passwords go to the SecretStore. Loading and saving a login both go through
 * SiteEntries, which decides under which names a site's entries lie. The details of the last
 * launch have no such names: one set serves all sites. Storage errors are traced here, so callers
 * get defaults or whatever was read before the error.
 */
#include "launcher/login/LoginInfo.h"

#include "launcher/TarneStarterUtil.h"
#include "runtime/base/Error.h"
#include "runtime/host/errors.h"
#include "runtime/storage/SecretStore.h"
#include "runtime/storage/Store.h"

namespace launcher::LoginInfo {

namespace {

// Names both the entry in the key service and the older one in the store.
constexpr std::string_view secret = "mobilePass";

rt::Ref<rt::Store> openStore()
{
    return rt::Store::open("LoginInfo");
}

// What is kept for one site. The first site's entries have the names that they had when there was no other; those of
// another one end in its address.
class SiteEntries {
public:
    explicit SiteEntries(std::string_view address)
    {
        // It may move to https. Settings that can't be read name none.
        const std::string site = TarneStarterUtil::toFormatUrl(address, true);
        // Written once and then left alone: the first site that is used owns the plain names. If A
        // came first and B later, A's user is under "mobileUser" and B's under "mobileUser@B".
        // Changing this entry would cut the first site off from its login.
        if (!site.empty() && !store_->has("mobileSite")) store_->set("mobileSite", site);
        if (!store_->get("mobileSite").same(site)) suffix_ = '@' + site;
    }

    std::string name(std::string_view key) const { return std::string(key) + suffix_; }
    rt::Value get(std::string_view key) const { return store_->get(name(key)); }
    void set(std::string_view key, rt::Value value) { store_->set(name(key), std::move(value)); }
    void flush() { store_->flush(); }

private:
    rt::Ref<rt::Store> store_ = openStore();
    std::string suffix_;
};

} // namespace

Remembered loadMobileLoginMemory(const std::string& site, rt::Callback<const std::string&> late)
{
    Remembered login;
    try {
        const SiteEntries entries(site);
        // Only a stored false turns remembering off; a missing entry leaves it on.
        login.remember = !entries.get("mobileRemember").same(false);
        login.server = entries.get("mobileServer").text();
        login.language = entries.get("mobileLanguage").text();
        // Server and language are returned even so, but the user stays empty and the password
        // none.
        if (!login.remember) return login;
        login.user = entries.get("mobileUser").text();
        login.password = rt::SecretStore::get(entries.name(secret), std::move(late));
        // Earlier versions kept it here; the next save moves it.
        const std::string old = entries.get(secret).text();
        // No answer and an empty answer from the key service both fall back to the old entry.
        if (login.password.value_or("").empty() && !old.empty()) login.password = old;
    } catch (const rt::Error& error) {
        rt::trace(error);
    }
    return login;
}

void saveMobileLoginMemory(const std::string& site, const Remembered& login)
{
    try {
        SiteEntries entries(site);
        entries.set("mobileRemember", login.remember);
        entries.set("mobileServer", login.server);
        entries.set("mobileLanguage", login.language);
        entries.set("mobileUser", login.remember ? login.user : "");
        // Three cases: an empty password, or remembering turned off, removes the kept one; a
        // filled password replaces it; none matches neither branch and leaves the key service
        // untouched. None doesn't equal "" here, which is what keeps the cases apart.
        if (!login.remember || login.password == "")
            rt::SecretStore::remove(entries.name(secret));
        else if (login.password)
            rt::SecretStore::set(entries.name(secret), *login.password);
        // Follows the key service on purpose: if that throws, this line isn't reached and the old
        // entry survives.
        entries.set(secret, "");
        entries.flush();
    } catch (const rt::Error& error) {
        rt::trace(error);
    }
}

void saveMobileServer(const std::string& site, const std::string& server)
{
    try {
        // Writes this one entry, so a change of server can't touch the kept user or password.
        SiteEntries(site).set("mobileServer", server);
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
