/*
 * Checks the table of systems and the list of those that are open. readSystems() turns rows into
 * the bytes of a table and passes them to setup(); initOpenSystems() and checkOpenSystems() then
 * set the list as a whole, while addOpenSystem() and the checks for a level or a quest add to it.
 * The fixture notes the event for each newly opened system, counts the events for a whole new
 * list, and holds the fake connection that collects the requests sent.
 */
#include "game/core/module/SystemOpenTemplateList.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/net/ProtocolType.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskItemList.h"
#include "game/features/tower/TowerInfo.h"
#include "support/FakeConnection.h"
#include "support/questRows.h"
#include "support/services.h"

#include <algorithm>
#include <gtest/gtest.h>

using namespace SystemOpenTemplateList;

namespace {

// The fields that differ between tests; readSystems() fills in the others. {10, 4, 0, 30} is
// system 10 of type 4, which opens at the value 30 of condition 0.
struct Row {
    int id, type, condition, value;
};

// Writes the fields in the order in which setup() reads them. The rows go into a block of their
// own first, because their count and their size in bytes stand before them.
void readSystems(std::initializer_list<Row> rows)
{
    ByteWriter block;
    for (const auto& row : rows) {
        block.i32(row.id);
        block.text("system");
        for (const int field : {row.type, 5, 6, row.condition}) block.i32(field);
        block.i64(row.value);
        block.i32(1);
        block.text("F");
        // Gives two deploys, as the empty pieces around the bars are dropped. The second, "2$$22",
        // becomes type 2 with 22 as param1.
        block.text("|103$$2001||2$$22|");
    }
    ByteWriter out;
    out.flag(true);
    out.text("");
    out.i32(static_cast<int64_t>(rows.size()));
    out.i32(static_cast<int64_t>(block.size()));
    out.raw(block.view());
    ByteReader in(out.take());
    setup(in);
}

struct OpenSystems : testing::Test {
    OpenSystems()
    {
        // Comes first, so that the connection and the listeners are put into the services of this
        // test.
        startServices();
        api().socketManager = connection;
        bus::common().on(CommonModuleEvent::SYSTEM_OPEN, [this](DataEvent& event) {
            EXPECT_EQ(event.data.list()->size(), 1U);
            opened.push_back(event.data[0].as<SystemOpenTemplate>()->systemId);
        });
        bus::common().on(CommonModuleEvent::SYSTEM_ALL_UPDATE, [this] { ++updates; });
    }
    ~OpenSystems() override { pergame::end(); }

    // Returns the codes of the packets since the last call.
    std::vector<int> sent()
    {
        std::vector<int> codes;
        for (const auto& packet : connection->news()) codes.push_back(packet.code);
        return codes;
    }

    Ref<FakeConnection> connection = create<FakeConnection>();
    std::vector<int> opened;
    int updates = 0;
};

using Ids = std::vector<int>;

// Takes the place of the module manager and notes requests instead of opening anything. The
// unnamed namespace keeps it apart from the fixture of the same name in fakes.h.
struct Modules : ModuleManager {
    void addModule(int moduleId, const Value& data, AddOptions options) override
    {
        // A module that opens along with its system has to do so quietly, with both options off.
        EXPECT_FALSE(options.loadAssets || options.showLoading);
        opened.emplace_back(moduleId, data["id"].toInt());
    }
    std::vector<std::pair<int, int>> opened;
};

} // namespace

TEST_F(OpenSystems, AreReadFromTheirTable)
{
    readSystems({{10, 2, 0, 20}, {11, 10, 0, 20}, {10, 4, 0, 30}});
    // Three rows give two systems, because the second row for 10 replaces the first: its type 4
    // and its value 30 are what count below.
    EXPECT_EQ(templates().size(), 2U);
    const auto* system = getTemplateById(10);
    EXPECT_TRUE(system->isActivity() && !system->isNavigation());
    EXPECT_EQ(system->openValue, 30);
    EXPECT_EQ(system->shortCuts, "F");
    ASSERT_EQ(system->deploys.size(), 2U);
    EXPECT_EQ(system->deploys[1]->type, 2);
    EXPECT_EQ(system->deploys[1]->param1, 22);
    EXPECT_EQ(getTemplateByType(10).size(), 1U);
}

TEST_F(OpenSystems, ComeWithTheLoginAndOneByOne)
{
    readSystems({{10, 2, -1, 0}, {11, 10, 0, 20}, {12, 2, 0, 20}});
    EXPECT_TRUE(isOpen(99)); // the table has no such system
    EXPECT_TRUE(isOpen(7404));
    // Condition -1 opens a system without any demand, but not before the list has been set for the
    // first time.
    EXPECT_FALSE(isOpen(10));

    initOpenSystems({12, 99});
    // The system with condition -1 comes first, then the ids that were passed in, even 99, which
    // has no row.
    EXPECT_EQ(openSystems(), (Ids{10, 12, 99}));
    EXPECT_TRUE(isOpen(10) && isOpen(12) && !isOpen(11));
    EXPECT_EQ(updates, 1);
    // 12 is open already, the second 11 is a repeat, and 98 has no row to announce. That leaves
    // one event out of four calls.
    for (const int id : {12, 11, 11, 98}) addOpenSystem(id);
    EXPECT_EQ(opened, Ids{11});
    EXPECT_EQ(getOpenSystems(0).size(), 2U);
    EXPECT_EQ(getOpenSystems(1).size(), 1U);
    EXPECT_TRUE(getOpenSystems(2).empty());
    // The list is replaced, not added to, so just the system without a demand is left.
    initOpenSystems({});
    EXPECT_EQ(openSystems(), Ids{10});
}

TEST_F(OpenSystems, LetTheSkyPalaceFollowTheTower)
{
    // Being in the list isn't enough for this system: isOpen() goes by the tower. It says no while
    // there is no tower info, and also for a tower without progress.
    initOpenSystems({ModuleType::SKY_PALACE});
    EXPECT_FALSE(isOpen(ModuleType::SKY_PALACE));
    const auto tower = create<TowerInfo>();
    game().setTowerInfo(tower);
    EXPECT_FALSE(isOpen(ModuleType::SKY_PALACE));
    tower->maxPassFloorID = 100;
    EXPECT_TRUE(isOpen(ModuleType::SKY_PALACE));
}

TEST_F(OpenSystems, CanBeWorkedOutHere)
{
    using namespace SystemOpenConditionType;
    readSystems({{1, 2, LEVEL, 9},
                 {2, 2, LEVEL, 10},
                 {3, 2, LEVEL, 11},
                 {4, 2, TASK_ACCEPTE, 501},
                 {5, 2, TASK_ACCEPTE, 502},
                 {6, 2, TASK_FINISH, 501},
                 {7, 2, TASK_FINISH, 502},
                 {8, 2, -1, 0}});
    game().selfPlayer->setLevel(10);
    checkOpenSystems();
    // The level counts from its exact value on: at level 10, the demands 9 and 10 are met and 11
    // isn't. System 8, with condition -1, comes before those with a demand.
    EXPECT_EQ(openSystems(), (Ids{8, 1, 2}));
    questTable({{.id = 501}, {.id = 502}});
    game().taskInfo->restore({{501, TaskStateType::SUBMITED, {}, {}}, {502, TaskStateType::ACCEPTNOTFINISH, {}, {}}});
    checkOpenSystems();
    // A submitted quest counts as accepted as well as finished, so 501 opens 4 and 6. Quest 502 is
    // accepted but not finished, which opens 5 and leaves 7 closed.
    EXPECT_EQ(openSystems(), (Ids{8, 1, 2, 4, 5, 6}));

    initOpenSystems({});
    checkBetweenLevelSystems(10, 10);
    // Working out the whole list announces no single system, and neither does a check from level
    // 10 to 10, as no level was gained.
    EXPECT_TRUE(opened.empty());
    checkBetweenLevelSystems(9, 10);
    // The old level is left out and the new one counts: from 9 to 10, just the demand 10 is new.
    // System 1, with demand 9, isn't announced again.
    EXPECT_EQ(opened, Ids{2});
    const auto quest = game().taskInfo->getTask(502);
    quest->isNewFinish = true;
    checkTaskRelatedSystems(*quest);
    // With isNewFinish set, the quest opens the system that waits for its finish, though its state
    // is unchanged. System 5, which waits for its acceptance, isn't announced.
    EXPECT_EQ(opened, (Ids{2, 7}));
}

TEST_F(OpenSystems, SendTheirFirstRequests)
{
    constexpr int system = 123456;
    features().firstRequest(system, [] { sendPacket(ProtocolType::PP_CULTIVATION_INFO); });
    addOpenSystem(system);
    addOpenSystem(system);
    // The second call finds the system open and sends nothing.
    EXPECT_EQ(sent(), Ids{ProtocolType::PP_CULTIVATION_INFO});
    initOpenSystems({system});
    // A new list sends the first requests again for the systems in it. Other packets may go out
    // with it, so this one is counted and the rest left aside.
    EXPECT_EQ(std::ranges::count(sent(), ProtocolType::PP_CULTIVATION_INFO), 1);
}

TEST_F(OpenSystems, SendTheRequestsForWhatTheyShow)
{
    using namespace ModuleType;
    using namespace ProtocolType;
    game().selfPlayer->userId = 77;
    const std::pair<int, std::vector<FakeConnection::Sent>> requests[] = {
        {EXERCISE, {written(PP_MATRIX_TRAINING_HOUSE)}},
        {JJC, {written(PP_SINGLE_ARENA_OPEN)}},
        {MYSTIC_SHOP, {written(PP_MYSTERIOUS_GET_INFO, 0)}},
        {TOWER, {written(PP_TOWER_GET_INFO, i8(2))}},
        {ZHAO_CAI, {written(PP_ZHAOCAI_NUM_UPDATE)}},
        {MULTI_INSTANCE,
         {written(PP_MULTI_DUP_GET_ENTER_DUP_COUNT, i8(0)), written(PP_MULTI_DUP_PASSED_DUPS),
          written(PP_TEAM_GET_TEAM_INFO)}},
        {CULTIVATION, {written(PP_CULTIVATION_INFO), written(PP_SPIRITROOT_INFO)}},
        {MATRIX, {written(MATRIX_GET_LIST, i64(77))}},
        {RIDE, {written(PP_GET_MOUNT_INFO, i64(77))}},
        {EVERYDAY_GUIDE, {written(PP_LIVENESS_INFO), written(PP_REGAIN_INFO), written(GET_EVERYDAY_SIGN)}},
        {GOD, {written(PP_HEAVEN_ROOM_INFO)}},
        {BAG, {}},
    };
    // news() hands out what was sent since the last call, so each round sees the packets of its
    // own system. BAG checks that a system without requests stays silent.
    for (const auto& [system, expected] : requests) {
        addOpenSystem(system);
        EXPECT_EQ(connection->news(), expected) << system;
    }

    const auto modules = create<Modules>();
    api().moduleManager = modules;
    // This system asks the module manager for its module, with -1 as the id in the data.
    addOpenSystem(GARDEN);
    EXPECT_EQ(modules->opened, (std::vector<std::pair<int, int>>{{GARDEN, -1}}));
}
