/*
 * Feeds server packets to the registered handlers and checks what they leave behind: the player's
 * fields, bus events, opened modules, tips, message boxes and answers to the server. The Messages
 * fixture puts fakes in place of the connection, the modules and the notices, then registers the
 * handlers. The widths given with i8, i16 and i64 have to match what a handler reads, or the
 * fields after them shift. What the client sends is read back with news, which empties the list.
 */
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/GameTime.h"
#include "game/core/loader/LoaderManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/openData.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/core/net/messages/EconomyMessages.h"
#include "game/core/net/messages/InfantMessages.h"
#include "game/core/net/messages/MapMessages.h"
#include "game/core/net/messages/SettingMessages.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/LoggerManager.h"
#include "game/core/service/PathManager.h"
#include "game/core/service/settings.h"
#include "game/core/text/WordFilterUtils.h"
#include "game/features/activity/ActivityIconData.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/chat/ChatModuleEvent.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/RecentTargetModel.h"
#include "game/features/vip/VipTemplateList.h"
#include "game/world/scene/FogData.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/Xml.h"
#include "runtime/base/dates.h"
#include "runtime/net/HttpRequest.h"
#include "support/FakeCache.h"
#include "support/FakeConnection.h"
#include "support/FakeModules.h"
#include "support/FakeNotices.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"
#include "support/systemRows.h"
#include "support/wait.h"

#include <gmock/gmock.h>

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

struct Messages : TickingGame {
    Messages()
    {
        api().socketManager = connection;
        api().moduleManager = modules;
        api().quickTips = tips;
        api().alerts = alerts;
        player->userId = 77;
        SetSocketHandler::add();
    }

    // Only type, text and seconds vary; the remaining fields of the packet stay 0. A message box
    // takes over the seconds.
    void systemMessage(int type, std::string_view text, int seconds = 0)
    {
        connection->receive(ProtocolType::SYS_MESS, i8(0), i8(type), 0, i8(0), seconds, text);
    }

    Ref<FakeConnection> connection = create<FakeConnection>();
    Ref<FakeModules> modules = create<FakeModules>();
    Ref<FakeTips> tips = create<FakeTips>();
    Ref<FakeAlerts> alerts = create<FakeAlerts>();
    Ref<SelfPlayerInfo> player = game().selfPlayer;
};

} // namespace

// --- The player's state ---

TEST_F(Messages, KeepThePlayerUpToDate)
{
    // 2^32 + 1 would come out as 1 if it were narrowed to 32 bits.
    connection->receive(ProtocolType::UPDATE_SELF_EXP, i64(4294967297));
    EXPECT_EQ(player->currentExp, 4294967297);
    // This packet too carries the new total, not a difference: the experience becomes 5.
    connection->receive(ProtocolType::REDUCE_EXP, i64(5));
    EXPECT_EQ(player->currentExp, 5);
    connection->receive(ProtocolType::UPDATE_SELF_PHYSICAL, 120);
    EXPECT_EQ(player->currentPhysical, 120);
    connection->receive(ProtocolType::PLAYER_SELF_LIFEEXP, -1);
    EXPECT_EQ(player->lifeExperiences, -1);
    connection->receive(ProtocolType::YUANBAO_SCORE, 6);
    EXPECT_EQ(player->yuanBaoScore, 6);
    connection->receive(ProtocolType::UPDATE_SELF_RAPUTATION, 7);
    EXPECT_EQ(player->reputation, 7);

    // Pairs of id and value, split by bars. The third number isn't in the packet and stays at -1.
    connection->receive(ProtocolType::PLAYER_DYNAMIC_INFO, "1,50|3,20");
    EXPECT_THAT(player->freePropertys, ElementsAre(FieldsAre(1, 50, -1), FieldsAre(3, 20, -1)));
    // This word stands for an empty list and has to clear the two entries from before.
    connection->receive(ProtocolType::PLAYER_DYNAMIC_INFO, "undefined");
    EXPECT_THAT(player->freePropertys, IsEmpty());

    // The numbers after the experience run from 1 to 17 without repeating, so two fields read in
    // the wrong order show up in the comparison below.
    connection->receive(ProtocolType::UPDATE_USER_INFO, i8(2), 30, i64(4294967297), 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11,
                        12, 13, 14, 15, 16, 17);
    EXPECT_EQ(player->currentExp, 4294967297);
    const auto& p = *player;
    EXPECT_EQ(
        (std::vector{p.career, p.level(), p.str, p.magic, p.armor, p.pAtk, p.pDef, p.mAtk, p.mDef, p.totalHP,
                     p.currentHP, p.cri, p.criValue, p.reCri, p.block, p.reBlock, p.atkSpeed, p.fight, p.teamFight}),
        (std::vector{2, 30, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15, 16, 17}));

    // The ratio comes in ten-thousandths, so 15000 is 1.5.
    connection->receive(ProtocolType::PLAYER_TRANSPORT_SECURE, i8(2), 15000);
    connection->receive(ProtocolType::PLAYER_TRANSPORT_ROB_TIME, 99);
    EXPECT_EQ(player->transportInfo.secureType, 2);
    EXPECT_EQ(player->transportInfo.additionRatio, 1.5);
    EXPECT_EQ(player->transportInfo.nextRobTime, 99);
}

TEST_F(Messages, CarryAnyFieldsOfThePlayer)
{
    // After the count 3 come pairs of a field's number and its value. The number decides the
    // width: field 4 is read as 64 bits and field 1 as a plain int, so a wrong width would spoil
    // the pairs after it.
    connection->receive(ProtocolType::DYNAMIC_UPDATE_USER_INFO, i16(3), i16(4), i64(4294967297), i16(1), 300, i16(13),
                        i64(8));
    EXPECT_EQ(player->currentExp, 4294967297);
    EXPECT_EQ(player->totalAmimaNum, 8);

    // A cut packet changes nothing.
    EXPECT_THROW(connection->receive(ProtocolType::DYNAMIC_UPDATE_USER_INFO, i16(2), i16(1), 5), EndOfData);
    // The packet promised two fields and ended after the first, field 1 with 5. Copper is still
    // 300, so values may be applied only when the whole packet has been read.
    EXPECT_EQ(player->userMoney->copper, 300);
}

TEST_F(Messages, TellOfOtherPlayersToo)
{
    std::string changed;
    bus::common().on(CommonModuleEvent::SEX_UPDATE, [&](DataEvent& event) {
        changed += event.data["playerID"].text() + event.data["sex"].text() + ' ';
    });
    // Set against the packet's value, so that a change made by mistake would be seen: 2 means
    // false here, and it belongs to player 5.
    player->setSex(true);
    connection->receive(ProtocolType::UPDATE_PLAYER_SEX, i64(5), i8(2));
    EXPECT_TRUE(player->sex());
    EXPECT_THAT(connection->news(), IsEmpty());
    player->setSex(false);
    connection->receive(ProtocolType::UPDATE_PLAYER_SEX, i64(77), i8(1));
    EXPECT_TRUE(player->sex());
    // A change of the player's own sex asks for the map again; that of another player only raises
    // the event.
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::MAP_ENTER, -1)));
    EXPECT_EQ(changed, "5false 77true ");

    const auto contact = create<ImPlayerInfo>();
    contact->info->userId = 5;
    game().imPlayList->addRecent(contact);
    connection->receive(ProtocolType::PLAYER_ONLINE_STATE, i64(6), i8(1));
    EXPECT_EQ(contact->online, 0);
    connection->receive(ProtocolType::PLAYER_ONLINE_STATE, i64(5), i8(1));
    EXPECT_EQ(contact->online, 1);
}

TEST_F(Messages, TellTheSceneOnceOfTheExperienceGainedOffline)
{
    std::string gains;
    bus::scene().on(SceneModuleEvent::OFF_LINE_EXP, [&](DataEvent& event) {
        gains += event.data["offLineExp"].text() + '/' + event.data["offLineTime"].text() + ' ';
    });
    connection->receive(ProtocolType::PP_OFF_LINE_EXP, i64(100), 60);
    // While there is no scene, the later packet replaces the earlier one. The scene gets the low
    // 32 bits of the experience: 2^32 + 200 arrives as 200.
    connection->receive(ProtocolType::PP_OFF_LINE_EXP, i64(4294967296 + 200), 70);
    modules->finish(ModuleType::CHAT);
    EXPECT_EQ(gains, "");
    modules->finish(ModuleType::SCENE);
    connection->receive(ProtocolType::PP_OFF_LINE_EXP, i64(300), 80);
    EXPECT_EQ(gains, "200/70 300/80 ");
}

// --- The day ---

TEST_F(Messages, ResetTheDailyCountersAtMidnight)
{
    int refreshed = 0;
    bus::common().on(CommonModuleEvent::REFRESH_ALL_FREE_INFO, [&] { ++refreshed; });
    game().clubInfo = create<ClubMainInfo>();
    game().clubInfo->advertiseNum = 2;
    // Starts the server clock two seconds before a local midnight. It takes seconds, hence the
    // division.
    GameTime::synchronise(static_cast<int32_t>(localTime(2024, 3, 5, 23, 59, 58).milliseconds / 1000));
    // Two pairs of a counter's number and its value. They raise a single refresh event between
    // them.
    connection->receive(ProtocolType::PP_UPDATE_USER_DAILY_INFO, i16(2), i8(9), i64(3), i8(5), i64(1));
    EXPECT_EQ(player->getFreeInfo(5), 1);
    EXPECT_EQ(player->getFreeInfo(9), 3);
    EXPECT_EQ(refreshed, 1);

    // Sixty frames of 100 ms take the clock from 23:59:58 to 00:00:04, past midnight.
    for (int i = 0; i < 60; ++i) frame(100);
    EXPECT_EQ(player->getFreeInfo(9), 0);
    EXPECT_EQ(game().clubInfo->advertiseNum, 0);
    // This request is sent only once, because its sender takes itself off the clock.
    EXPECT_THAT(connection->news(), testing::Contains(written(ProtocolType::PP_UPDATE_USER_DAILY_INFO)).Times(1));
}

// --- Texts of the server ---

TEST_F(Messages, AppearWhereTheServerSays)
{
    LanguageManager::setup("qorv.common.alertTitle:Notice\n"
                           "qorv.core.socketHandlers.common.SysMessSocketHandler.lan0:[System]\n"
                           "qorv.core.socketHandlers.common.SysMessSocketHandler.lan1:[Rumour]\n");
    std::vector<std::string> chat;
    std::string events;
    bus::chat().on(ChatModuleEvent::APPEND_MESSAGE, [&](DataEvent& event) {
        chat.push_back(event.data["type"].text() + ' ' + event.data["message"].text());
    });
    bus::scene().on(SceneModuleEvent::ADD_EVENTLIST, [&](DataEvent& event) { events += event.data.text(); });

    // Messages that arrive before the chat exists are held back.
    systemMessage(5, "first");
    systemMessage(5, "second");
    const auto held = ChatInfoList::takeAll();
    ASSERT_EQ(held.size(), 2U);
    EXPECT_EQ(held[1]->message, "second");
    EXPECT_TRUE(ChatInfoList::takeAll().empty());
    modules->there = {ModuleType::CHAT};

    // The text names its type, so the lists below show where each type goes: 1 to the scene, 3 and
    // 7 to the tips, 4 to a box, 2 and 5 to 11 to the chat. Type 7 appears twice, and 0 and 12 in
    // none of them.
    for (int type = 0; type <= 12; ++type) systemMessage(type, "text" + std::to_string(type), 5);
    EXPECT_EQ(events, "text1");
    EXPECT_THAT(tips->shown, ElementsAre("text3", "text7"));
    // The number in front is the chat's own type, not the server's: 6 becomes 9, while 2 and 7
    // both become 11.
    EXPECT_THAT(chat, ElementsAre("11 [System]text2", "10 text5", "9 text6", "11 [System]text7", "12 text8",
                                  "13 [Rumour]text9", "14 text10", "15 text11"));
    ASSERT_EQ(alerts->shown.size(), 1U);
    EXPECT_EQ(alerts->shown[0].text, "text4");
    EXPECT_EQ(alerts->shown[0].title, "Notice");
    EXPECT_EQ(alerts->shown[0].seconds, 5);

    // With this setting at 1, messages of type 6 are kept out, so the chat stays at eight.
    game().setting->getById(SettingType::CHUANWEN)->setData(SettingType::CHUANWEN, 1);
    systemMessage(6, "rumour");
    EXPECT_EQ(chat.size(), 8U);
}

TEST_F(Messages, NameTheGameAsTheOperatorDoes)
{
    LanguageManager::setup("qorv.core.data.GlobalData.lan0tovrin:Tovria\n");
    systemMessage(4, "Kelzaran and Kelzaran");
    // The platform's name is the end of the key set up above. Without it the text stays as it
    // came; with it both occurrences are replaced.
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
    // The level text "1,30|2,60" gives 30 as the lower and 60 as the upper bound: 30 * 100 + 60 =
    // 3060.
    EXPECT_EQ(dungeon->minLevel * 100 + dungeon->maxLevel, 3060);
    // The part that is no number becomes 0.
    EXPECT_EQ(dungeon->defalutPoint, (Point{100, 0}));

    int mapBefore = 0;
    // Notes the current map at the moment the scene is opened. It's still 400, so the scene is
    // opened before the game moves on to map 500.
    modules->onSet = [&] { mapBefore = game().currentMapId(); };
    game().curDupId = 3;
    game().setCurrentMapId(400);
    connection->receive(ProtocolType::MAP_ENTER, 0);
    EXPECT_THAT(modules->opened, IsEmpty());

    // Map, position and one fog cell. Its index 130 has to be read as an unsigned byte, since a
    // signed one would give -126.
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
    EXPECT_EQ(game().recentTargetModel->mapId(), 500);
    EXPECT_EQ(game().curDupId, 3);

    // Map 600 isn't in the table above, and entering it resets curDupId, which map 500 left at 3.
    connection->receive(ProtocolType::MAP_ENTER, 600, 10, 20, i16(0));
    EXPECT_EQ(game().curDupId, -1);
}

TEST_F(Messages, ReportTheWalkAndTheClearedFog)
{
    game().setCurrentMapId(400);
    // The packet carries the current map in place of the player's id.
    PlayerMoveStepSocketHandler::send(77, 10, 20, 3);
    SendFogmapDataHandler::sendFogMapData(400, {});
    const auto cell = create<FogData>();
    cell->xIndex = 130;
    cell->fogData = {2, 8, 1, 4};
    SendFogmapDataHandler::sendFogMapData(400, {cell});
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PLAYER_MOVE_STEP, 400, 10, 20, i16(3)),
                                                written(ProtocolType::PP_FOG_MAP_DATA, 400, i16(1), i8(130), i8(0),
                                                        i8(2), i8(8), i8(1), i8(4))));
}

// --- Settings and words ---

TEST_F(Messages, BringTheSettings)
{
    connection->receive(ProtocolType::PP_SYS_SET_INIT, i16(0));
    SettingInitSocketHandler::send(true);
    connection->receive(ProtocolType::PP_SYS_SET_INIT, i16(0));
    EXPECT_THAT(modules->opened, IsEmpty());
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PP_SYS_SET_INIT)));

    // Setting 2005 is taken over as sent. Setting 1004 is turned back to 0, and the client reports
    // that to the server.
    connection->receive(ProtocolType::PP_SYS_SET_INIT, i16(3), 0, i8(5), 2005, i8(1), 1004, i8(1));
    EXPECT_EQ(game().setting->getById(2005)->param(), 1);
    EXPECT_EQ(game().setting->getById(1004)->param(), 0);
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PP_SYS_SET, i16(1), 1004, i8(0))));
    connection->receive(ProtocolType::PP_SYS_SET_INIT, i16(1), 2005, i8(0)); // settings that nobody asked for
    // The empty packets opened nothing, and only one of the two with settings opens the module.
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, ModuleType::SET);
}

TEST_F(Messages, ChangeOnlyTheServersOwnWords)
{
    enum { clear, add, remove };
    const auto& words = WordFilterUtils::chatFilterWords();
    WordFilterUtils::setup({"name", "File,both"});
    // Words are kept in lower case. The server's two spellings become one entry beside the game's
    // own, so "both" stands there twice in all.
    connection->receive(ProtocolType::PP_FILTER_WORDS, i8(add), i16(3), "Both", "both", "NEW");
    EXPECT_THAT(words, ElementsAre("file", "both", "both", "new"));
    // Removal finds the word in either spelling, but "file" is the game's own and stays.
    connection->receive(ProtocolType::PP_FILTER_WORDS, i8(remove), i16(2), "New", "file");
    EXPECT_THAT(words, ElementsAre("file", "both", "both"));
    // Only the server's copy of "both" goes.
    connection->receive(ProtocolType::PP_FILTER_WORDS, i8(clear));
    EXPECT_THAT(words, ElementsAre("file", "both"));
}

TEST_F(Messages, CarryNotesToTheServer)
{
    testing::internal::CaptureStderr();
    LoggerSocketHandler::send(3, "text", Bytes("bytes"));
    EXPECT_EQ(testing::internal::GetCapturedStderr(), "#>>" + LoggerType::getName(3) + "text\n");
    auto note = written(ProtocolType::SYSTEM_LOGGER, i8(3), "text");
    note.fields += "6279746573"; // the bytes come without their length
    EXPECT_THAT(connection->news(), ElementsAre(note));
}

TEST_F(Messages, FetchTheVersionsOfNewerFiles)
{
    const auto cache = create<FakeCache>();
    api().cacheManager = cache;
    api().loaderAPI = create<LoaderManager>();
    api().pathManager = create<PathManager>(Xml::read(R"(<root><config><SITE value="http://site/"/></config></root>)"));
    std::string address;
    FakeWeb web([&](const HttpRequest&, const std::string& asked) {
        address = asked;
        // Versions are taken from the first update element, nested ones included, and not from the
        // second.
        return FakeWeb::Reply{200, "<root><update><version value='56'/><more><version value='57'/></more></update>"
                                   "<update><version value='1'/></update></root>"};
    });
    connection->receive(ProtocolType::PP_CACHE_VERSION_UPDATE, 57);
    // The reply comes later than the packet, so the test has to wait for it.
    ASSERT_TRUE(waitFor([&] { return !cache->versions.empty(); }));
    EXPECT_EQ(cache->versions, "56 57 ");
    EXPECT_EQ(address, "http://site/client/version.txt?57");
}

// --- Play time ---

TEST_F(Messages, HoldMinorsToTheirPlayTime)
{
    connection->receive(ProtocolType::ACCOUNT_ON_TIME, 3600);
    EXPECT_EQ(game().onLineTime, 3600);

    game().tmpCM = "1";
    connection->receive(ProtocolType::ACCOUNT_INFANT_CONTROL, i8(1));
    EXPECT_EQ(game().enthralType, 2);
    game().tmpCM = "2";
    connection->receive(ProtocolType::ACCOUNT_INFANT_CONTROL, i8(0));
    EXPECT_EQ(game().enthralType, 1);
    EXPECT_THAT(alerts->shown, IsEmpty());
    // The box needs both tmpCM "2" and the byte 1; the two pairs before this one showed none.
    connection->receive(ProtocolType::ACCOUNT_INFANT_CONTROL, i8(1));
    ASSERT_EQ(alerts->shown.size(), 1U);
    AccountInfantHandler::send("1");
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::ACCOUNT_INFANT, i8(1))));

    // Three packets add only two boxes. The first has no countdown, the second gets 10 seconds.
    for (const int end : {1, 2, 3}) connection->receive(ProtocolType::ACCOUNT_INFANT_TIME, i8(end));
    ASSERT_EQ(alerts->shown.size(), 3U);
    EXPECT_EQ(alerts->shown[1].seconds, 0);
    EXPECT_EQ(alerts->shown[2].seconds, 10);
}

// --- Stamina, transfers, turns ---

TEST_F(Messages, TellHowThePurchaseOfStaminaWent)
{
    LanguageManager::setup("tarne.elementInfo.buyStrResponse0:got {1}\n"
                           "tarne.elementInfo.buyStrResponse2:refused\n");
    // Of these answers only 0 has an amount after it, which fills the {1}. The answer 4 has no
    // text set up here and shows no tip.
    connection->receive(ProtocolType::PP_BUY_VIGOUR, i8(0), i8(50));
    connection->receive(ProtocolType::PP_BUY_VIGOUR, i8(2));
    connection->receive(ProtocolType::PP_BUY_VIGOUR, i8(4));
    EXPECT_THAT(tips->shown, ElementsAre("got 50", "refused"));
}

TEST_F(Messages, OfferStaminaBeforeADungeon)
{
    int entered = 0;
    player->setFreeInfo(FreeInfoConst::BUY_VIGOUR_COUNT, 1);
    BuyVigorHandler::enterDupBuyVigour([&] { ++entered; });
    ASSERT_EQ(alerts->shown.size(), 1U);
    // A copy, because the calls below add boxes to the list and could move the entry that a
    // reference would point to.
    const auto close = alerts->shown[0].close;
    close({.detail = MAlertFlag::CANCEL});
    EXPECT_EQ(alerts->shown.size(), 1U);
    // Without money, OK brings up another box, and neither the purchase nor the entry follows.
    close({.detail = MAlertFlag::OK});
    EXPECT_EQ(alerts->shown.size(), 2U);
    EXPECT_EQ(entered, 0);
    player->userMoney->yuanBao = 10;
    close({.detail = MAlertFlag::OK});
    // With enough money the purchase is sent and the dungeon entered at once, without waiting for
    // the answer.
    EXPECT_EQ(entered, 1);
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::PP_BUY_VIGOUR)));
}

TEST_F(Messages, CountTransfers)
{
    LanguageManager::setup("qorv.common.useTransferFail:failed\n"
                           "qorv.common.useTransferSuccess2:{1} left\n"
                           "qorv.common.useTransferSuccess3:none left\n");
    connection->addSocketHandler(create<UseTransferShoeSocketHandler>());
    const auto transfer = [&](int used) {
        // The count has to be set before the answer arrives, as the tip depends on it: 2 used
        // gives "1 left", 3 used gives "none left".
        player->setFreeInfo(FreeInfoConst::USE_FLY_SHOE_COUNT, used);
        connection->receive(ProtocolType::USE_TRANSFER_SHOE, i8(0));
    };
    connection->receive(ProtocolType::USE_TRANSFER_SHOE, i8(1));
    transfer(2);
    transfer(3);
    player->vipPlayerInfo = {.type = 9, .isVip = true}; // a VIP of an unknown kind has no free transfers
    transfer(0);
    transfer(1);
    EXPECT_THAT(tips->shown, ElementsAre("failed", "1 left", "none left", "0 left", "none left"));
}

TEST_F(Messages, AddAnIconWhenTurnsBecomeAvailable)
{
    LoggedInGame::versionedTable("SystemOpenTemplateList.txt", closedSystems({65, 57}));
    // Spells the list as id, x and number, so "65x3 " is icon 65 with 3 turns.
    const auto waiting = [] {
        std::string icons;
        for (const auto& icon : ActivityIconDataList::list())
            icons += std::to_string(icon->id) + 'x' + std::to_string(icon->num) + ' ';
        return icons;
    };
    // The icon changes only when the turns rise: going from 3 to 2 and to 0 leaves it at 3, and
    // going from 0 to 1 sets it to 1.
    for (const auto& [turns, icons] : {std::pair{3, "65x3 "}, {2, "65x3 "}, {0, "65x3 "}, {1, "65x1 "}}) {
        connection->receive(ProtocolType::PP_ZHAOCAI_NUM_UPDATE, i16(turns), i16(7));
        EXPECT_EQ(waiting(), icons);
    }
    EXPECT_EQ(player->zhaocaiDoneNum, 7);

    std::string costs;
    bus::scene().on(SceneModuleEvent::UPDATE_JUHUN_INFO,
                    [&](DataEvent& event) { costs += event.data["costYuanbao"].text() + ' '; });
    // The first byte is the number of turns: 0 adds no icon, 2 adds 57x2. The cost is passed on
    // both times.
    connection->receive(ProtocolType::PP_GATHER_SPIRIT_INFO, i8(0), i16(5), 100);
    connection->receive(ProtocolType::PP_GATHER_SPIRIT_INFO, i8(2), i16(6), 100);
    EXPECT_EQ(waiting(), "65x1 57x2 ");
    EXPECT_EQ(costs, "5 6 ");
}
