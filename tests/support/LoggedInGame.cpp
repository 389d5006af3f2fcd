/*
 * Sets up a game as it stands after login, with fakes in place of the network, loaders and message
 * boxes. The constructor puts the fakes into api() before the models run, then sets the player's
 * id, the message handlers and the clock. Tests then push packets, tables and time in, and drain
 * what the game did.
 */
#include "support/LoggedInGame.h"

#include "game/core/clock/GameTime.h"
#include "game/core/common/Registrar.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "runtime/host/loop.h"

namespace {

std::string keyAsText(std::string_view key, const Texts& arguments)
{
    std::string text(key);
    // With the arguments "3" and "gold", the key "gain" becomes "gain(3,gold)".
    for (size_t i = 0; i < arguments.size(); ++i) text += (i == 0 ? '(' : ',') + arguments[i];
    return arguments.empty() ? text : text + ')';
}

Fields joined(const std::vector<Fields>& rows)
{
    Fields all;
    for (const auto& row : rows) all.bytes.insert(all.bytes.end(), row.bytes.begin(), row.bytes.end());
    return all;
}

void load(std::string_view file, const Fields& content)
{
    ByteReader in{Bytes(content.bytes)};
    features().tables().at(std::string(file)).load(in);
    // Bytes left over mean that the test's rows don't have the layout that the loader reads.
    EXPECT_EQ(in.available(), 0U) << "bytes of " << file << " that nobody read";
}

} // namespace

LoggedInGame::LoggedInGame()
{
    LanguageManager::onMissing(keyAsText);
    api().socketManager = connection;
    api().loaderAPI = loaders;
    api().moduleManager = modules;
    api().quickTips = tips;
    api().alerts = alerts;
    features().run(Moment::models);
    game().selfPlayer->userId = selfId;
    SetSocketHandler::add();
    GameTime::synchronise(loginTime, true);
    // Drops the packets of the setup, so that the test sees only its own.
    sent();
}

// The game ends while the members of the test still exist, because listeners may write into them.
void LoggedInGame::TearDown()
{
    pergame::end();
}

void LoggedInGame::receiveFields(int code, const Fields& fields)
{
    connection->receive(code, fields);
}

void LoggedInGame::table(std::string_view file, const std::vector<Fields>& rows)
{
    load(file, {true, "", static_cast<int>(rows.size()), joined(rows)});
}

void LoggedInGame::versionedTable(std::string_view file, const std::vector<Fields>& rows)
{
    const Fields block = joined(rows);
    // An empty block: no rows, and a length of 0 bytes.
    const Fields none(0, 0);
    load(file,
         {true, "", static_cast<int>(rows.size()), static_cast<int>(block.bytes.size()), block, none, none, none});
}

void LoggedInGame::pass(int64_t milliseconds)
{
    constexpr int64_t period = 40;
    // For example, 100 ms pass as frames of 40, 40 and 20 ms, with the due timers run after each.
    for (; milliseconds > 0; milliseconds -= period) {
        frame(std::min(milliseconds, period));
        loop::turn();
    }
}

Texts LoggedInGame::asked()
{
    Texts texts;
    for (; asked_ < alerts->shown.size(); ++asked_) texts.push_back(alerts->shown[asked_].text);
    return texts;
}

void LoggedInGame::watch(Dispatcher& source, std::initializer_list<std::string_view> types)
{
    for (const auto type : types)
        source.on(type, [this](Event& event) {
            announced_.push_back(event.type().text());
            const auto* withData = dynamic_cast<DataEvent*>(&event);
            // An event without data clears the data of the one before.
            data = withData ? withData->data : Value();
        });
}
