#pragma once

#include "server/GameConnection.h"
#include "server/WebConnection.h"

// The game server and the web server, which share one world and run on the program's loop.
class Servers {
public:
    // With port 0 the system picks a free one.
    explicit Servers(std::filesystem::path site, int webPort = 0, int gamePort = 0)
        : world(create<World>()), game(gamePort, [this](int line) { create<GameConnection>(line, world); }),
          web(webPort, [this](int line) { create<WebConnection>(line, world); })
    {
        world->site = std::move(site);
        world->gamePort = game.number();
    }

    const Ref<World> world;
    const Port game;
    const Port web;
};
