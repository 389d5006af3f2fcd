#pragma once

#include "game/core/net/Handler.h"
#include "game/core/service/settings.h"

// What the server keeps or changes of the client's own setup.

struct SettingInitSocketHandler : Handler<ProtocolType::PP_SYS_SET_INIT> {
    // With `isOpen` the answer opens the settings.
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

// The server has newer files: fetches the list of their versions, and cached copies of older ones are dropped.
struct CacheVersionUpdateSocketHandler : Handler<ProtocolType::PP_CACHE_VERSION_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

// Sends an entry of the client's log to the server.
struct LoggerSocketHandler {
    static void send(int kind, const std::string& text, const Bytes& bytes);
};
