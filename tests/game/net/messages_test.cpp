/*
 * Feeds hand-built server packets to the socket handlers and checks what they leave behind. A
 * packet enters through the fake connection and its content ends up in a fake player, the module
 * manager, the event buses, the tips or the alerts; what the client sends is read back with
 * news(). The fixture puts its fakes into the api and game globals and then adds the handlers. The
 * wrappers i8, i16 and i64 set the width of a field, so they belong to the message layout under
 * test.
 */
#include "game/bus/ModuleEvents.h"
#include "game/bus/bus.h"
#include "game/chat/ChatItemInfo.h"
#include "game/chat/ChatModuleEvent.h"
#include "game/clock/GameTime.h"
#include "game/friend/IImPlayerList.h"
#include "game/guild/IClubMainInfo.h"
#include "game/hud/IBelowPrompt.h"
#include "game/module/BaseModule.h"
#include "game/module/IModuleManager.h"
#include "game/module/ModuleType.h"
#include "game/module/openData.h"
#include "game/net/MapMessages.h"
#include "game/net/SetSocketHandler.h"
#include "game/quest/RecentTargetModel.h"
#include "game/scene/MapTemplateList.h"
#include "game/scene/SceneModuleEvent.h"
#include "game/service/LanguageManager.h"
#include "game/service/settings.h"
#include "game/text/IMessageMarkup.h"
#include "runtime/base/dates.h"
#include "support/FakeConnection.h"
#include "support/FakeNotices.h"
#include "support/FakePlayer.h"
#include "support/TickingGame.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Values = FakePlayer::Values;

struct FakeModule : BaseModule {};

// Records requests instead of opening modules. setModule and addModule write to the same list, but
// showChange is counted and onSet is called in setModule alone. The ids in the set decide which
// modules getModule reports as loaded.
struct FakeModules : IModuleManager {
    void setup(ILayerManager*, PathManager*, ILoaderApi*, IWaitLoading*) override {}
    void setModule(int moduleId, const Value& data, bool showChange) override
    {
        // Runs before the request is recorded, so a test can look at the game while the handler is
        // still in the middle of its work.
        if (onSet) onSet();
        opened.emplace_back(moduleId, data);
        changes += showChange;
    }
    void addModule(int moduleId, const Value& data, AddOptions) override { opened.emplace_back(moduleId, data); }
    IModule* getCurrentModule() const override { return nullptr; }
    void removeModule(int) override {}
    IModule* getModule(int moduleId) const override { return there.contains(moduleId) ? module.get() : nullptr; }

    // As the module manager announces it.
    void finish(int moduleId)
    {
        // The id goes in before the event is sent, because a listener that calls getModule while
        // handling the event would otherwise get null.
        there.insert(moduleId);
        bus::module().emit(ModuleEvent::MODULE_SETUP, moduleId);
    }

    std::vector<std::pair<int, Value>> opened;
    int changes = 0;
    std::set<int> there;
    Ref<IModule> module = create<FakeModule>();
    std::function<void()> onSet;
};

struct Caption : IBelowPrompt {
    void firstEnterMap(int id) override { mapId = id; }
    int mapId = 0;
};

struct Contacts : IImPlayerList {
    void changeState(int64_t userId, int state) override { states[userId] = state; }
    std::map<int64_t, int> states;
};

// The prefix marks a text that went through the markup, which tells it from one shown as it came.
struct Markup : IMessageMarkup {
    std::string displayText(std::string_view message) override { return "parsed " + std::string(message); }
};

struct Messages : TickingGame {
    Messages()
    {
        api().socketManager = connection;
        api().moduleManager = modules;
        api().quickTips = tips;
        api().alerts = alerts;
        game().selfPlayer = player;
        player->userId = 77;
        SetSocketHandler::add();
    }

    // The type picks where the text goes, and seconds reaches the alert of type 4. The other
    // fields stay 0.
    void systemMessage(int type, std::string_view text, int seconds = 0)
    {
        connection->receive(ProtocolType::SYS_MESS, i8(0), i8(type), 0, i8(0), seconds, text);
    }

    Ref<FakeConnection> connection = create<FakeConnection>();
    Ref<FakeModules> modules = create<FakeModules>();
    Ref<FakeTips> tips = create<FakeTips>();
    Ref<FakeAlerts> alerts = create<FakeAlerts>();
    Ref<FakePlayer> player = create<FakePlayer>();
};

} // namespace

// --- The player's state ---

TEST_F(Messages, KeepThePlayerUpToDate)
{
    // 4294967297 is 2^32 + 1. Cut to 32 bits it would be 1, so a handler that narrows the value
    // fails here.
    connection->receive(ProtocolType::UPDATE_SELF_EXP, i64(4294967297));
    EXPECT_EQ(player->updates["exp"], Values{4294967297});
    connection->receive(ProtocolType::REDUCE_EXP, i64(5));
    EXPECT_EQ(player->updates["exp"], Values{5});
    connection->receive(ProtocolType::UPDATE_SELF_PHYSICAL, 120);
    EXPECT_EQ(player->updates["physical"], Values{120});
    connection->receive(ProtocolType::PLAYER_SELF_LIFEEXP, -1);
    EXPECT_EQ(player->updates["lifeExp"], Values{-1});
    connection->receive(ProtocolType::YUANBAO_SCORE, 6);
    EXPECT_EQ(player->updates["score"], Values{6});
    connection->receive(ProtocolType::UPDATE_SELF_RAPUTATION, 7);
    EXPECT_EQ(player->updates["reputation"], Values{7});

    // The pairs are flattened in order, and the word "undefined" gives an empty list.
    connection->receive(ProtocolType::PLAYER_DYNAMIC_INFO, "1,50|3,20");
    EXPECT_EQ(player->updates["properties"], (Values{1, 50, 3, 20}));
    connection->receive(ProtocolType::PLAYER_DYNAMIC_INFO, "undefined");
    EXPECT_EQ(player->updates["properties"], Values{});

    // The last seventeen fields hold their own positions, 1 to 17. The sheet picks the 1st, 8th
    // and 17th of them, so a field skipped or read at the wrong width shifts the numbers.
    connection->receive(ProtocolType::UPDATE_USER_INFO, i8(2), 30, i64(4294967297), 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11,
                        12, 13, 14, 15, 16, 17);
    EXPECT_EQ(player->updates["sheet"], (Values{2, 30, 4294967297, 1, 8, 17}));

    connection->receive(ProtocolType::PLAYER_TRANSPORT_SECURE, i8(2), 15000);
    connection->receive(ProtocolType::PLAYER_TRANSPORT_ROB_TIME, 99);
    EXPECT_EQ(player->transportInfo.secureType, 2);
    EXPECT_EQ(player->transportInfo.additionRatio, 1.5);
    EXPECT_EQ(player->transportInfo.nextRobTime, 99);
}

TEST_F(Messages, CarryAnyFieldsOfThePlayer)
{
    // A count, then pairs of code and value. The width goes with the code: 4 and 13 carry 64 bits
    // here, 1 carries 32. A wrong width for one code would misplace the pairs after it.
    connection->receive(ProtocolType::DYNAMIC_UPDATE_USER_INFO, i16(3), i16(4), i64(4294967297), i16(1), 300, i16(13),
                        i64(8));
    EXPECT_EQ(player->updates["codes"], (Values{4, 1, 13}));
    EXPECT_EQ(player->updates["values"], (Values{4294967297, 300, 8}));

    // A cut packet changes nothing.
    EXPECT_THROW(connection->receive(ProtocolType::DYNAMIC_UPDATE_USER_INFO, i16(2), i16(1), 5), EndOfData);
    // The count announced two pairs but the data ends after the first. The old values survive
    // because the player is told after the whole packet has been read.
    EXPECT_EQ(player->updates["values"], (Values{4294967297, 300, 8}));
    connection->receive(ProtocolType::DYNAMIC_UPDATE_USER_INFO, i16(0));
    EXPECT_EQ(player->updates["values"], Values{});
}

TEST_F(Messages, TellOfOtherPlayersToo)
{
    std::string changed;
    bus::common().on(CommonModuleEvent::SEX_UPDATE, [&](DataEvent& event) {
        changed += event.data["playerID"].text() + event.data["sex"].text() + ' ';
    });
    // Player 5 is not the player himself, whose id is 77: the event goes out, but no update and no
    // request follow. The sex travels as a bool, 2 as false and 1 as true.
    connection->receive(ProtocolType::UPDATE_PLAYER_SEX, i64(5), i8(2));
    EXPECT_FALSE(player->updates.contains("sex"));
    EXPECT_THAT(connection->news(), IsEmpty());
    connection->receive(ProtocolType::UPDATE_PLAYER_SEX, i64(77), i8(1));
    EXPECT_EQ(player->updates["sex"], Values{1});
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::MAP_ENTER, -1)));
    EXPECT_EQ(changed, "5false 77true ");

    const auto contacts = create<Contacts>();
    game().imPlayList = contacts;
    connection->receive(ProtocolType::PLAYER_ONLINE_STATE, i64(5), i8(1));
    EXPECT_EQ(contacts->states, (std::map<int64_t, int>{{5, 1}}));
}

TEST_F(Messages, TellTheSceneOnceOfTheGainWhileAway)
{
    std::string gains;
    bus::scene().on(SceneModuleEvent::OFF_LINE_EXP, [&](DataEvent& event) {
        gains += event.data["offLineExp"].text() + '/' + event.data["offLineTime"].text() + ' ';
    });
    connection->receive(ProtocolType::PP_OFF_LINE_EXP, i64(100), 60);
    // The newer gain replaces the held one instead of adding to it. Its experience is cut to 32
    // bits, so 4294967296 + 200 arrives as 200.
    connection->receive(ProtocolType::PP_OFF_LINE_EXP, i64(4294967296 + 200), 70);
    modules->finish(ModuleType::CHAT);
    EXPECT_EQ(gains, "");
    modules->finish(ModuleType::SCENE);
    connection->receive(ProtocolType::PP_OFF_LINE_EXP, i64(300), 80);
    EXPECT_EQ(gains, "200/70 300/80 ");
}

// --- The day ---

TEST_F(Messages, BeginTheDayAnew)
{
    int refreshed = 0;
    bus::common().on(CommonModuleEvent::REFRESH_ALL_FREE_INFO, [&] { ++refreshed; });
    game().clubInfo = create<IClubMainInfo>();
    game().clubInfo->advertiseNum = 2;
    // Two seconds before local midnight. The sixty frames of 100 ms below last six seconds and so
    // cross into the next day.
    GameTime::synchronise(static_cast<int32_t>(localTime(2024, 3, 5, 23, 59, 58).milliseconds / 1000));
    connection->receive(ProtocolType::PP_UPDATE_USER_DAILY_INFO, i16(2), i8(9), i64(3), i8(5), i64(1));
    EXPECT_EQ(player->freeInfo, (std::map<int, int64_t>{{5, 1}, {9, 3}}));
    EXPECT_EQ(refreshed, 1);

    for (int i = 0; i < 60; ++i) frame(100);
    EXPECT_TRUE(player->freeInfo.empty());
    EXPECT_EQ(game().clubInfo->advertiseNum, 0);
    // Exactly one request, though the frames go on well after midnight: the change of day is acted
    // on once.
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PP_UPDATE_USER_DAILY_INFO)));
}

// --- Texts of the server ---

TEST_F(Messages, ShowWhereTheServerSays)
{
    LanguageManager::setup("qorv.common.alertTitle:Notice\n"
                           "qorv.core.socketHandlers.common.SysMessSocketHandler.lan0:[System]\n"
                           "qorv.core.socketHandlers.common.SysMessSocketHandler.lan1:[Rumour]\n");
    api().messageMarkup = create<Markup>();
    std::vector<std::string> chat;
    std::string events;
    bus::chat().on(ChatModuleEvent::APPEND_MESSAGE, [&](DataEvent& event) {
        chat.push_back(event.data["type"].text() + ' ' + event.data["message"].text());
    });
    bus::scene().on(SceneModuleEvent::ADD_EVENTLIST, [&](DataEvent& event) { events += event.data.text(); });

    // Held until the chat is there.
    systemMessage(5, "first");
    systemMessage(5, "second");
    ASSERT_EQ(chatInfoList().size(), 2U);
    EXPECT_EQ(chatInfoList()[1]->message, "second");
    // Set directly and not through finish(), so no setup event is emitted, and the two held
    // messages do not appear in the chat below.
    modules->there = {ModuleType::CHAT};

    for (int type = 0; type <= 12; ++type) systemMessage(type, "text" + std::to_string(type), 5);
    EXPECT_EQ(events, "text1");
    EXPECT_THAT(tips->shown, ElementsAre("parsed text3", "text7"));
    // Each entry starts with the chat type chosen for the message type: 5 goes to 10, 6 to 9,
    // while 2 and 7 share 11 and the system prefix. Type 7 is shown as a tip too. Types 0 and 12
    // turn up nowhere.
    EXPECT_THAT(chat, ElementsAre("11 [System]text2", "10 text5", "9 text6", "11 [System]text7", "12 text8",
                                  "13 [Rumour]text9", "14 text10", "15 text11"));
    ASSERT_EQ(alerts->shown.size(), 1U);
    EXPECT_EQ(alerts->shown[0].text, "text4");
    EXPECT_EQ(alerts->shown[0].title, "Notice");
    EXPECT_EQ(alerts->shown[0].seconds, 5);

    game().setting->getById(SettingType::CHUANWEN)->setData(SettingType::CHUANWEN, 1);
    systemMessage(6, "rumour");
    EXPECT_EQ(chat.size(), 8U);
}

TEST_F(Messages, KnowTheGameByItsOtherName)
{
    // The key ends in the platform's name, so the first message, sent before the platform is set,
    // keeps its text. In the second both occurrences are replaced.
    LanguageManager::setup("qorv.core.data.GlobalData.lan0tovrin:Tovria\n");
    systemMessage(4, "Kelzaran and Kelzaran");
    game().platform = "tovrin";
    systemMessage(4, "Kelzaran and Kelzaran");
    EXPECT_EQ(alerts->shown[0].text, "Kelzaran and Kelzaran");
    EXPECT_EQ(alerts->shown[1].text, "Tovria and Tovria");
}

// --- Maps ---

TEST_F(Messages, OpenTheSceneOnItsMap)
{
    ByteWriter table;
    table.flag(true);
    table.text("");
    table.i32(1);
    for (const int field : {500, 501, 2}) table.i32(field);
    table.text("dungeon");
    table.i16(0x0101);
    // The second number of each pair is a level: 30 becomes minLevel and 60 maxLevel, checked
    // below as 30 * 100 + 60.
    table.text("1,30|2,60");
    table.i32(7);
    table.text("100,abc");
    table.i32(8);
    table.i32(-1);
    table.i8(2);
    ByteReader maps(table.take());
    MapTemplateList::parseData(maps);
    const auto* dungeon = MapTemplateList::getMapTemplate(500);
    ASSERT_TRUE(dungeon);
    EXPECT_EQ(dungeon->minLevel * 100 + dungeon->maxLevel, 3060);
    EXPECT_EQ(dungeon->defalutPoint, (Point{100, 0}));

    int mapBefore = 0;
    // Finding 400 here shows that the scene is requested before the current map changes.
    modules->onSet = [&] { mapBefore = game().currentMapId(); };
    game().curDupId = 3;
    game().setCurrentMapId(400);
    connection->receive(ProtocolType::MAP_ENTER, 0);
    EXPECT_THAT(modules->opened, IsEmpty());

    // Map, position, then a count of fog cells. The index 130 does not fit a signed byte, so it
    // survives only an unsigned read.
    connection->receive(ProtocolType::MAP_ENTER, 500, 10, 20, i16(1), i8(130), i8(3), i8(2), i8(8), i8(0), i8(4));
    ASSERT_EQ(modules->opened.size(), 1U);
    const auto& [moduleId, scene] = modules->opened[0];
    EXPECT_EQ(moduleId, ModuleType::SCENE);
    EXPECT_EQ(scene["bornY"].toInt(), 20);
    EXPECT_EQ(scene["fogData"][0]["xIndex"].toInt(), 130);
    EXPECT_EQ(scene["fogData"][0]["fogData"][1].toInt(), 8);
    EXPECT_EQ(modules->changes, 0);
    EXPECT_EQ(mapBefore, 400);
    EXPECT_EQ(game().currentMapId(), 500);
    EXPECT_EQ(game().recentTargetModel->mapId, 500);
    EXPECT_EQ(game().curDupId, 3);

    // Map 600 is not in the table written above. Entering it resets curDupId to -1, while 500 left
    // it at 3.
    connection->receive(ProtocolType::MAP_ENTER, 600, 10, 20, i16(0));
    EXPECT_EQ(game().curDupId, -1);
}

TEST_F(Messages, ReportTheWalkAndTheClearedFog)
{
    game().setCurrentMapId(400);
    // The user id is not sent; the packet carries the current map, 400, instead.
    PlayerMoveStepSocketHandler::send(77, 10, 20, 3);
    SendFogmapDataHandler::sendFogMapData(400, {});
    const auto cell = create<FogData>();
    cell->xIndex = 130;
    cell->fogData = {2, 8, 1, 4};
    SendFogmapDataHandler::sendFogMapData(400, {cell});
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PLAYER_MOVE_STEP, 400, 10, 20, i16(3)),
                                                written(ProtocolType::PP_FOG_MAP_DATA, 400, i16(1), i8(130), i8(0),
                                                        i8(2), i8(8), i8(1), i8(4))));

    const auto caption = create<Caption>();
    api().belowPrompt = caption;
    connection->receive(ProtocolType::MAP_FIRST_ENTER, 400);
    connection->receive(ProtocolType::MAP_FIRST_ENTER, 0);
    EXPECT_EQ(caption->mapId, 400);
}
