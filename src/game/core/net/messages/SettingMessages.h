#pragma once

#include "game/core/net/Handler.h"
#include "game/core/service/settings.h"

// Messages about the player's settings, the banned words, the cached files and the client's log.

struct SettingInitSocketHandler : Handler<ProtocolType::PP_SYS_SET_INIT> {
    // If `isOpen` is true, the answer opens the settings panel.
    static void send(bool isOpen = false);
    void handlePackage(PackageIn& in) override;
};

struct SettingChangeSocketHandler : Handler<ProtocolType::PP_SYS_SET> {
    static void send(const std::vector<Ref<SettingInfo>>& settings);
};

// Adds words to those that are banned in the chat, or takes such words away again.
struct UpdateFilterWords : Handler<ProtocolType::PP_FILTER_WORDS> {
    void handlePackage(PackageIn& in) override;
};

// Tells that the server has newer files. The client then fetches the list of file versions and drops outdated copies
// from its cache.
struct CacheVersionUpdateSocketHandler : Handler<ProtocolType::PP_CACHE_VERSION_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

// Sends an entry of the client's log to the server.
struct LoggerSocketHandler {
    static void send(int kind, const std::string& text, const Bytes& bytes);
};
