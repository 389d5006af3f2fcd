#pragma once

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "support/FakeConnection.h"
#include "support/FakeLoaders.h"
#include "support/FakeModules.h"
#include "support/FakeNotices.h"
#include "support/Fields.h"
#include "support/TickingGame.h"

#include <gmock/gmock.h>

// A game after its login, with all message handlers but without a screen. A language text reads as its key, with its
// arguments in brackets: "qorv.common.gain(3,gold)".
struct LoggedInGame : TickingGame {
    static constexpr int64_t selfId = 77;
    static constexpr int loginTime = 1'700'000'000; // seconds on the server's clock

    LoggedInGame();

    // --- From the server and the site ---
    template <class... Each> void receive(int code, const Each&... fields) { receiveFields(code, Fields(fields...)); }
    // Loads rows through the loader that is registered for the file. Numbers of 64 bits are written as in packets.
    static void table(std::string_view file, const std::vector<Fields>& rows);
    // Loads a table whose rows stand in blocks for the client's versions. The rows given here are for all versions.
    static void versionedTable(std::string_view file, const std::vector<Fields>& rows);
    // Lets time pass frame by frame, and runs the timers that fall due.
    void pass(int64_t milliseconds);

    // --- What the game did since the last call ---
    // Compare these packets with written(code, fields...).
    std::vector<FakeConnection::Sent> sent() { return connection->news(); }
    Texts noticed() { return std::exchange(tips->shown, {}); }
    // Returns the texts of the message boxes. alerts->answer() presses a button of the last one.
    Texts asked();
    // Returns the types of the events for which watch() was called. `data` holds the data of the last event.
    Texts announced() { return std::exchange(announced_, {}); }
    void watch(Dispatcher& source, std::initializer_list<std::string_view> types);
    Value data;

    Ref<FakeConnection> connection = create<FakeConnection>();
    Ref<FakeLoaders> loaders = create<FakeLoaders>();
    Ref<FakeModules> modules = create<FakeModules>();
    Ref<FakeTips> tips = create<FakeTips>();
    Ref<FakeAlerts> alerts = create<FakeAlerts>();

protected:
    void TearDown() override;

private:
    void receiveFields(int code, const Fields& fields);

    Texts announced_;
    size_t asked_ = 0;
};
