#pragma once

#include "game/core/common/game.h"

namespace launcher {

struct ServerEntry {
    std::string id;
    std::string name;
    bool isProtected = false;

    // An empty name becomes a default name with the id in it.
    explicit ServerEntry(std::string id, std::string_view name = {}, bool isProtected = false);
    // The name, with a mark when the server asks for a password.
    std::string label() const;
};

// The game servers to choose from, and the chosen one. Emits "change" when the operator's list has come.
class ServerList : public Dispatcher {
public:
    void loadMobileServerList(const std::string& address);

    // Selects a server and clears the password.
    void select(const std::string& id);
    const ServerEntry* find(std::string_view id) const;
    bool isSelectedServerProtected() const;
    std::string selectedLabel() const;

    std::vector<ServerEntry> servers{ServerEntry("1")};
    std::string selected = "1";
    // The selected server's password. It is never saved.
    std::string password;

private:
    void loaded(const std::string& reply);
};

} // namespace launcher
