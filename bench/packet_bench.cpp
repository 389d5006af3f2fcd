/*
 * Measures how fast packets get from a socket through SocketManager to a handler, and how many
 * allocations each one costs. A fake server sends a thousand equal packets in one piece, and the
 * loop turns until the handler has counted them all.
 */
#include "game/core/app/GlobalAPI.h"
#include "game/core/clock/TickManager.h"
#include "game/core/net/Handler.h"
#include "game/core/net/SocketManager.h"
#include "runtime/net/Socket.h"
#include "support/allocations.h"

#include <benchmark/benchmark.h>

namespace {

struct MoveHandler : Handler<ProtocolType::PLAYER_MOVE_STEP> {
    void handlePackage(PackageIn& in) override
    {
        // The fields have to be read in the order in which packets() writes them.
        player = in.readNumber();
        x = in.readInt();
        y = in.readInt();
        name = in.readString();
        ++count;
    }

    int64_t player = 0;
    int x = 0;
    int y = 0;
    std::string name;
    int64_t count = 0;
};

} // namespace

// Takes small packets from the line to their handler.
static void packets(benchmark::State& state)
{
    api().tickManager = create<TickManager>();
    FakePeer server;
    const auto socket = create<Socket>();
    socket->connect("server", 1);
    while (!socket->connected()) loop::turn();
    const auto manager = create<SocketManager>();
    manager->setSocket(socket);
    const auto handler = create<MoveHandler>();
    manager->addSocketHandler(handler);

    constexpr int together = 1000;
    PackageOut packet(MoveHandler::code);
    packet.writeNumber(1234567890123);
    packet.writeInt(4000);
    packet.writeInt(2000);
    packet.writeString("player");
    // Comes after the last write, when the length is settled.
    packet.setPackageLen();
    ByteWriter some;
    for (int i = 0; i < together; ++i) some.raw(packet.bytes());

    // Leaves the allocations of the setup out of the count.
    allocations = 0;
    for (auto _ : state) {
        server.send(some.view());
        // The goal is fixed before the first turn, as the packets may take several turns to
        // arrive.
        for (const int64_t all = handler->count + together; handler->count < all;) loop::turn();
    }
    state.SetItemsProcessed(handler->count);
    state.counters["allocations"] = static_cast<double>(allocations) / static_cast<double>(handler->count);
}
BENCHMARK(packets);
