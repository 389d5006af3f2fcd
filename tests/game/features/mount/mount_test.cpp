/*
 * Checks mounts and fashion through server messages, direct calls and table rows. For mounts it
 * follows the record from the server into the player's own object, the events that each change
 * raises, and the sums that cards, beads, training and practice add to five properties. For
 * fashion it covers who can wear a piece and how the wardrobe is kept. Tables are loaded inside a
 * test, and a test may load one again to add a single source to a sum. The sums depend on that
 * order, since they build on the state left by the steps before.
 */
#include "game/core/common/Registrar.h"
#include "game/core/module/ModuleType.h"
#include "game/features/mount/FashionInfo.h"
#include "game/features/mount/FashionMessages.h"
#include "game/features/mount/MountBeadTables.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideMessages.h"
#include "game/features/mount/RideTables.h"
#include "game/features/mount/WingTables.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "game/widgets/cell/BaseCell.h"
#include "runtime/base/dates.h"
#include "support/LoggedInGame.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using Ints = std::vector<int>;

// Builds a row in which nearly every number differs, so that a column read at the wrong place
// shows up. The model's id is the card's id plus 800 and the item's is plus 900. An empty release
// text sets no date.
Fields card(int id, int uiPos, const std::string& released = "", int ownersOnly = 0)
{
    return {id, "Crane", counting(1, 6), i8(7), "white", id + 800, "icon",     uiPos, 9,
            10, "shop",  id + 900,       2,     3,       released, ownersOnly, 11,    -12};
}

Fields bead(int id, int stage, int level, int bagPlace, int equipPlace)
{
    return {id, i8(stage), i8(level), i8(bagPlace), i8(equipPlace)};
}

// The record of a mount with five skills, three beads and two tracks.
Fields mountRecord()
{
    // The level 40000 does not fit a signed 16-bit number, so it proves that the field is read as
    // unsigned. Each list starts with its own count.
    return {Fields(1, 2, true, i16(40000), 50, 60, i8(7)),
            Fields(i16(2), i8(9), 10, 11, i8(1), 20, 21),
            Fields(i16(5), 101, i16(1), 102, i16(2), 103, i16(3), 104, i16(4), 105, i16(5)),
            Fields(i16(3), 2, 2, 99),
            Fields(i16(3), bead(5, 1, 2, 0, 1), bead(6, 1, 2, 3, 0), bead(7, 1, 2, 4, -1)),
            Fields(i16(2), 1, i8(4), 30, 2, i8(3), 0)};
}

Ints idsOf(const RideStyleCardTemplateList::Cards& cards)
{
    Ints ids;
    for (const auto& each : cards) ids.push_back(each->cardId);
    return ids;
}

// Watches the change events of the player's mount. The reference to it stays valid through own(),
// because the record fills the existing object instead of making a new one.
struct Mounts : LoggedInGame {
    Mounts()
    {
        watch(mount, {"change_style", "change_card", "change_lv", "change_inUse", "change_loyaltyNum", "change_skills",
                      "change_stylecard", "changeBattlePower", "changeTrainInfo", "changeBeadPos", "changeStageNum",
                      "changeBeadlev"});
    }
    void own() { receive(15001, selfId, "Lin", mountRecord()); }

    RideInfo& mount = *game().rideInfo;
};

struct Fashion : LoggedInGame {
    // The two entries for property 4 test what a repeated property does: the later value, 30,
    // counts.
    static Fields look(int id, int sex = 0, int career = 0, const std::string& shown = "")
    {
        return {id, 71, 72,     "Silk", "soft", 3, i16(4), i16(5), i8(sex), i8(career), "[{4,10,'+'},{4,30,'+'}]",
                6,  7,  i16(8), i16(9), shown};
    }
    static Fields item(int64_t itemId, int templateId) { return {itemId, selfId, templateId, 1234, i8(1)}; }
};

} // namespace

TEST_F(Mounts, ACardOpensItsPage)
{
    receive(15010, 41);
    // Must stop the test if nothing was opened, because the next line reads the first entry.
    ASSERT_THAT(modules->opened, ElementsAre(FieldsAre(132, testing::_)));
    const Value& given = modules->opened[0].second;
    EXPECT_EQ(std::pair(given["cardId"].toInt(), given["index"].toInt()), std::pair(41, 3));
}

TEST_F(Mounts, TheOwnOneIsFilledInPlace)
{
    // Lets the game find setRideInfo among the data that the test gives to the module.
    struct Module : FakeModules::Module {
        Value property(std::string_view name) const override { return data->get(name); }
    };
    modules->module = create<Module>();
    modules->there.insert(ModuleType::RIDE);
    Texts order;
    // The text holds the level at the time of the call, which proves that the mount is filled
    // before the module hears of it.
    modules->module->data->set("setRideInfo", create<Function>([&](const auto&) {
                                   order.push_back("module " + std::to_string(mount.lev()));
                                   return Value();
                               }));
    bus::ride().on("RideModuleEvent_returnRideInfo", [&](DataEvent& event) {
        order.push_back(event.data["name"].text() + event.data["id"].text());
        data = event.data["info"];
    });

    // The second record must replace the lists. If it were added to them, the checks below would
    // find everything twice.
    own();
    own();
    EXPECT_EQ(data.as<RideInfo>(), &mount);
    // Filling the mount raises none of the single change events. The news goes to the module and
    // the ride bus as a whole.
    EXPECT_THAT(announced(), IsEmpty());
    EXPECT_EQ((Ints{mount.templateId(), mount.cardId(), mount.inUse(), mount.loyaltyNum(), mount.battleNum(),
                    mount.trainType}),
              (Ints{1, 2, 1, 50, 60, 7}));
    EXPECT_THAT(mount.trainInfoArr, ElementsAre(FieldsAre(9, 10, 11), FieldsAre(1, 20, 21)));
    // The record names five skills, of which the first three are kept, along with their levels.
    EXPECT_THAT(mount.skillArr(), ElementsAre(101, 102, 103));
    EXPECT_THAT(mount.skillLevArr, ElementsAre(1, 2, 3));
    EXPECT_THAT(mount.styleCardArr, ElementsAre(2, 2, 99));
    Ints places;
    // The place in the bag drops by one: 0, 3 and 4 become -1, 2 and 3. Equip place 1 becomes 0,
    // while 0 and -1 come out unchanged.
    for (const auto& each : mount.rideBeadList) places.insert(places.end(), {each->bagIndex, each->equipIndex()});
    EXPECT_THAT(places, ElementsAre(-1, 0, 2, 0, 3, -1));
    EXPECT_EQ(mount.getPractiseInfo(1)->lastProgress(), 30);

    // Another player's mount goes into an object of its own. The count of -1 is taken as an empty
    // list.
    receive(15001, i64(78), "Mei", 3, 0, false, i16(1), 0, 0, i8(0), i16(-1), i16(0), i16(0), i16(0), i16(0));
    EXPECT_EQ(data.as<RideInfo>()->templateId(), 3);
    // A message that is cut short changes nothing.
    EXPECT_THROW(receive(15001, selfId, "Lin", 4, 0, false, i16(1), 0, 0, i8(0), i16(0), i16(30000)), EndOfData);
    EXPECT_EQ(mount.templateId(), 1);
    // The module hears of the player's own mount, each time before the bus does. Mei's mount goes
    // to the bus alone.
    EXPECT_THAT(order, ElementsAre("module 40000", "Lin77", "module 40000", "Lin77", "Mei78"));
}

TEST_F(Mounts, OtherRepliesArePassedOnAsEvents)
{
    watch(bus::ride(), {"failToGetRideInfo"});
    watch(bus::chat(), {"addRide"});
    // The id is larger than 32 bits, so the event must carry all 64.
    receive(15020, i64(5'000'000'000));
    EXPECT_EQ(data.toInt64(), 5'000'000'000);
    receive(15004, i64(78), "Mei", mountRecord());
    const auto shown = data.as<RideShowInfo>();
    EXPECT_THAT(std::tuple(shown->ownerId, shown->ownerName, shown->battleNum()), FieldsAre(78, "Mei", 60));
    receive(15019, 70);
    // The same battle power again raises no second event.
    receive(15019, 70);
    EXPECT_EQ(mount.battleNum(), 70);
    EXPECT_THAT(announced(), ElementsAre("failToGetRideInfo", "addRide", "changeBattlePower"));
}

TEST_F(Mounts, AnnounceTheirChanges)
{
    // Here the first of two rows with one key wins, which is why the mount is a Horse and not a
    // Mule.
    table("MountTemplateList.txt", {{1, "Horse", 50, 8}, {1, "Mule", 51, 8}});
    table("MountTransformTemplateList.txt", {card(2, 1)});
    EXPECT_EQ(mount.getRideName(), "");
    // The second round sets the same values and must stay silent, so each event is expected once.
    for (int twice = 0; twice < 2; ++twice) {
        mount.setTemplateId(1);
        mount.setLev(2);
        mount.setInUse(true);
        mount.setLoyaltyNum(3);
    }
    EXPECT_EQ(mount.getRideName(), "Horse");
    // A card changes both the look and the card, hence two events, and its name takes the place of
    // the mount's.
    mount.setCardId(2);
    mount.setCardId(2);
    EXPECT_EQ(mount.getRideName(), "Crane");
    mount.addStyleCard(2);
    EXPECT_EQ(data["newCardId"].toInt(), 2);
    EXPECT_THAT(announced(), ElementsAre("change_style", "change_lv", "change_inUse", "change_loyaltyNum",
                                         "change_style", "change_card", "change_stylecard"));

    mount.addTrainInfo(3, 1, 10);
    // The same training kind is updated in place instead of being added again. The stored order is
    // kind, 20, 2, so the last two arguments are swapped against the call.
    mount.addTrainInfo(3, 2, 20);
    EXPECT_THAT(mount.trainInfoArr, ElementsAre(FieldsAre(3, 20, 2)));
    EXPECT_EQ(data.toInt(), 3);
    EXPECT_TRUE(RideInfo::getTrainInfo(3, &mount));
    EXPECT_FALSE(RideInfo::getTrainInfo(4, &mount));

    // The second reading moves the first into the last values: level 4 and progress 40 make room
    // for 5 and 50.
    for (const int level : {4, 5}) mount.setPractiseInfo(*create<PackageIn>(packetBytes(0, 8, i8(level), level * 10)));
    const auto& track = *mount.getPractiseInfo(8);
    EXPECT_EQ((Ints{track.lastLevel(), track.level(), track.lastProgress(), track.progress()}), (Ints{4, 5, 40, 50}));
}

TEST_F(Mounts, LearnAndForgetSkills)
{
    own();
    // Skill 102 is known, so just its level changes. Skill 200 goes to the end. Skill 101 takes
    // its level along, and removing it again gives neither a notice nor an event.
    mount.addSkill(102, 9);
    mount.addSkill(200, 1);
    mount.removeSkill(101);
    mount.removeSkill(101);
    EXPECT_THAT(mount.skillArr(), ElementsAre(102, 103, 200));
    EXPECT_THAT(mount.skillLevArr, ElementsAre(9, 3, 1));
    EXPECT_THAT(noticed(),
                ElementsAre("ride.learnSkillSuccessTip", "ride.learnSkillSuccessTip", "ride.giveUpSkillSuccessTip"));
    EXPECT_EQ(announced(), Texts(3, "change_skills"));

    mount.setSkillArr({1, 2, 3, 4, 5});
    mount.removeSkill(5);
    // Five skills meet three levels here. The levels are filled up with zeros to 9, 3, 1, 0, 0 and
    // then lose the entry of skill 5.
    EXPECT_THAT(mount.skillLevArr, ElementsAre(9, 3, 1, 0));
}

TEST_F(Mounts, MoveAndRaiseTheirBeads)
{
    own();
    // Bead 5 is given the place it had, while bead 7 goes from -1 to 2, which is the 3 of the
    // message less one. A single event carries bead 7 and the number of beads in the message.
    receive(15021, i8(1), i16(2), 5, i8(1), 7, i8(3));
    EXPECT_THAT(announced(), ElementsAre("changeBeadPos"));
    const auto moved = data["info"].as<RideBeadInfo>();
    EXPECT_EQ((Ints{moved->templateId, moved->preEquipIndex, moved->equipIndex(), data["len"].toInt()}),
              (Ints{7, -1, 2, 2}));
    receive(15021, i8(0));
    EXPECT_THAT(noticed(), ElementsAre("ride.moveErrorTip"));

    // Bead 7 starts at stage 1 and level 2. A new stage gets its own notice even if the level
    // rises too, and a new level alone gets the other. Unchanged numbers give no notice, though
    // both events still come.
    for (const auto& [stage, level, told] :
         {std::tuple{2, 3, Texts{"ride.upgradeStageSuccessTip"}}, {2, 4, {"ride.upgradeLvSuccessTip"}}, {2, 4, {}}}) {
        receive(15022, i8(1), 7, i8(stage), i8(level));
        EXPECT_EQ(noticed(), told);
        EXPECT_THAT(announced(), ElementsAre("changeBeadlev", "changeStageNum"));
        EXPECT_EQ((Ints{moved->stageNum, moved->levNum}), (Ints{stage, level}));
    }
    // An unknown bead and the results 0 and 6 change nothing. Together they show a single notice.
    receive(15022, i8(1), 8, i8(2), i8(2));
    receive(15022, i8(0));
    receive(15022, i8(6));
    EXPECT_THAT(noticed(), ElementsAre("ride.upgradeFaildTip1"));
    EXPECT_THAT(announced(), IsEmpty());
}

TEST_F(Mounts, AddUpWhatTheyGive)
{
    using RideInfoUtils::getAddValue;
    mount.setLev(3);
    // With no tables loaded the mount's own level is the sole source, so this is the part for
    // level 3.
    EXPECT_THAT(getAddValue(mount), ElementsAre(30, 30, 24, 24, 150));
    table("MountPracticeLevelTemplateList.txt", {{51, 0, counting(1, 5), "[{5,7}]"},
                                                 {4, 0, 1000, 2000, 3000, 4000, 5000, "{1,1}"},
                                                 {3, 0, 100, 200, 300, 400, 500, "{2,1},{2,10000},{6,9}"}});
    // There are no practice tracks yet, and the extra {5,7} of row 51 applies: 150 + 7.
    EXPECT_EQ(getAddValue(mount).back(), 157);

    own();
    mount.setLev(0);
    // The tracks stand at 4 and 3, and the extra of the lower level counts, so row 4 adds no
    // {1,1}. In row 3 the second entry for property 2 replaces the first, which gives 10000 and
    // not 10001. Property 6 does not exist and is skipped.
    EXPECT_THAT(getAddValue(mount), ElementsAre(0, 10000, 0, 0, 0));
    table("MountPracticeTemplateList.txt", {{1, "p", 3}, {2, "p", 5}});
    // The table ties track 1 to property 3 and track 2 to property 5. Track 1 at level 4 adds the
    // third value of row 4, 3000; track 2 at level 3 adds the fifth value of row 3, 500.
    EXPECT_THAT(getAddValue(mount), ElementsAre(0, 10000, 3000, 0, 500));
    // Practice is taken out again, so that the next sums show the cards alone.
    mount.practiseList.clear();
    table("MountPracticeLevelTemplateList.txt", {});

    // Two cards of one kind count twice.
    table("MountTransformTemplateList.txt", {card(2, 1)});
    EXPECT_THAT(getAddValue(mount), ElementsAre(2, 4, 6, 8, 10));
    // The speed of 6 also counts for both cards. It is kept apart from the five properties.
    EXPECT_EQ(RideInfoUtils::getCardSpeedAdd(&mount), 12);
    table("MountGrowthValueTemplateList.txt", {{10, 5, 10, 20, 30, 40}, {20, 6, 50, 60, 70, 80}});
    // The training entries hold 10 and 20, which pick the rows. Row 10 gives its first value and
    // row 20 its second: 2 + 10 and 4 + 60.
    EXPECT_THAT(getAddValue(mount), ElementsAre(12, 64, 6, 8, 10));
    table("MountBeadLevelTemplateList.txt",
          {{5, 1, 2, 0, "[{1,100},{9,1},{3},{5,200}]"}, {6, 1, 2, 0, "{{4,300}}"}, {7, 1, 2, 0, "[{1,1}]"}});
    // Bead 5 adds 100 and 200, bead 6 adds 300. Property 9 and the entry without a value are
    // skipped. Bead 7 is not equipped, so its 1 is left out and the first sum is 112, not 113.
    EXPECT_THAT(getAddValue(mount), ElementsAre(112, 64, 6, 308, 210));
}

TEST_F(Mounts, CardsAreReadSortedAndPaged)
{
    using namespace RideStyleCardTemplateList;
    // Writes a local time as text with colons, the given number of seconds after the login, so
    // that the release dates lie right at the border.
    const auto moment = [](int seconds) {
        const auto at = Date(1000.0 * (loginTime + seconds)).local();
        std::string text = std::to_string(at.year);
        for (const int part : {at.month, at.day, at.hour, at.minute, at.second}) text += ":" + std::to_string(part);
        return text;
    };
    // The rows come out of order, to show that the pages follow the cards' place and not the
    // table.
    table("MountTransformTemplateList.txt", {card(7, 7), card(1, 1, "2099:1:1"), card(2, 2, moment(1)),
                                             card(3, 3, moment(0)), card(4, 4, "", 1), card(5, 5), card(6, 6)});
    const auto& c = *getTemplateInfo(1);
    EXPECT_EQ(
        (Ints{c.templateId(), c.pAttack, c.life, c.speed, c.color, c.uiXGrap, c.yGrap, c.posType, c.archieveType}),
        (Ints{1, 1, 5, 6, 7, 9, 10, 2, 3}));
    EXPECT_EQ(c.desc() + c.picPath() + c.iconPath() + c.dropSource, "white801iconshop");
    EXPECT_EQ(c.manOffset, (Point{11, -12}));
    EXPECT_EQ(getTemplateByModeId(801), &c);
    EXPECT_EQ(getInfoByItemTemplateId(901), &c);

    EXPECT_EQ(getEnableListLength({}), 5);
    // Owning cards 2 and 4 brings in one more card. One of the seven stays out even then.
    EXPECT_EQ(getEnableListLength({2, 4}), 6);
    int page = 0;
    // A page holds three cards and the last one the rest. Page 3 lies past the end and gives the
    // first page again. The pages also show the cards that are not counted above.
    for (const Ints& ids : {Ints{1, 2, 3}, {4, 5, 6}, {7}, {1, 2, 3}})
        EXPECT_EQ(idsOf(getCurPageList(page++, 2, {})), ids);
}

TEST_F(Mounts, SmallTablesAreRead)
{
    table("MountLevelUpTemplateList.txt", {{3, 40}, {3, 50}});
    // The first row for level 3 wins, and a level without a row needs 0.
    EXPECT_EQ((Ints{RideUpLevTemplateList::getNeed(3), RideUpLevTemplateList::getNeed(4)}), (Ints{40, 0}));
    // The expected 2 is the second column of a row that counts from 1 to 6.
    table("MountGrowthValueTemplateList.txt", {counting(1, 6)});
    EXPECT_EQ(RideGrowTemplateList::getNeedPoint(1), 2);
    // In this table the later row wins.
    table("MountBeadTemplateList.txt", {{5, "Old", "", ""}, {5, "Pearl", "p", "round"}});
    EXPECT_EQ(RideBeadTemplateList::getItem(5)->name + RideBeadTemplateList::getItem(5)->describe, "Pearlround");
    table("MountBeadStageTemplateList.txt", {{5, 4, 2, "Bright", 10, 30}});
    EXPECT_THAT(*RideBeadStageTemplateList::getStageTemplateInfo(5, 2), FieldsAre(5, 4, 2, "Bright", 10, 30));
    table("MountBeadLevelTemplateList.txt", {{5, 2, 3, 40, ""}});
    EXPECT_THAT(*RideBeadLevTemplateList::getItem(5, 2, 3), FieldsAre(5, 2, 3, 40, IsEmpty(), IsEmpty()));

    // The byte 2 is turned into the enum value MAX.
    table("WingLevelUpList.txt", {{1, 2, 3, 4, i8(2), 6, 7}});
    EXPECT_THAT(*WingLevelUpList::getTemp(1), FieldsAre(1, 2, 3, 4, WingLevelUpInfo::MAX, 6, 7));
    table("WingTransformList.txt", {{1, "[8,9]", 3, 4, 5, i8(1)}, {2, "", 0, 0, 0, i8(2)}});
    EXPECT_THAT(*WingTransformTemplateList::getTemplate(1), FieldsAre(1, Ints{8, 9}, 3, 4, 5, true));
    // An empty list text gives one zero and not an empty list. The flag is true for 1 alone, so 2
    // reads as false.
    EXPECT_THAT(*WingTransformTemplateList::getTemplate(2), FieldsAre(2, Ints{0}, 0, 0, 0, false));
}

TEST_F(Mounts, ModulesMayLoadLoyalty)
{
    // These loaders read from bytes, so the rows get a header in front: a flag, a text and the
    // number of rows.
    const auto load = [](void (*loader)(ByteReader&), int count, const Fields& rows) {
        loadFields(loader, {true, "", count, rows});
    };
    load(RideLoyaltyCultureTemlateList::parseData, 3, {1, 0, 10, 2, 0, 30, 3, 0, 60});
    // A level starts exactly at its total: 29 is still level 1 and 30 is level 2. Below the first
    // total the level is 0, and 100, which is above the last total, gives 0 too.
    for (const auto& [total, level] : {std::pair{5, 0}, {10, 1}, {29, 1}, {30, 2}, {100, 0}})
        EXPECT_EQ(RideLoyaltyCultureTemlateList::getLvByTotal(total), level) << total;
    load(RideEqualityTemplateList::setData, 1, {i8(2), 10, 19});
    // The end of the range belongs to it: 19 still gives 2, while 20 gives 0.
    EXPECT_EQ(RideEqualityTemplateList::getEquality(19), 2);
    EXPECT_EQ(RideEqualityTemplateList::getEquality(20), 0);
    load(RideLoyaltyTemplateList::setData, 1, counting(1, 6));
    EXPECT_THAT(RideLoyaltyTemplateList::getInfo(1), FieldsAre(1, 2, 3, 4, 5, 6));
    // An unknown key gives an empty record instead of failing, so its fields read as 0.
    EXPECT_EQ(RideLoyaltyTemplateList::getInfo(2).life, 0);
}

TEST_F(Mounts, RequestsHaveTheRightCodesAndFields)
{
    // The first request names the player alone. Asking for someone else's mount through send adds
    // the second text.
    features().sendFirstRequests(ModuleType::RIDE);
    RideInfoSocketHandler::send(78, "op");
    RideShowSocketHandler::send();
    MoveRideBeadHandler::send(5, MoveRideBeadHandler::EQUIP_TYPE, 2);
    UpgradeRideBeadHandler::send(5, 1);
    WardrobeUpSocketHandler::send(3);
    FashionPlayerReferHandler::send(78, "op");
    EXPECT_THAT(sent(), ElementsAre(written(15001, selfId), written(15001, i64(78), "op"), written(15004),
                                    written(15021, 5, i8(102), i8(2)), written(15022, 5, i8(1)), written(59002, 3),
                                    written(59100, i64(78), "op")));
}

TEST_F(Fashion, IsReadAndFitsWhomItNames)
{
    // The rows differ in whom they suit: 0 for both sex and career sets no limit, and the fourth
    // has sex 3.
    table("FashionTemplateList.txt", {look(1, 0, 0, "2024:3:5:9:0:1"), look(2, 2, 0), look(3, 1, 4), look(4, 3, 5)});
    const auto& t = *FashionTemplateList::getInfoById(1);
    EXPECT_EQ(t.picPath() + t.iconPath() + t.fashionName + t.description, "7172Silksoft");
    EXPECT_EQ((Ints{t.categroy, t.quality, t.needLev, t.validTime, t.addWardrobeExpNum, t.wardrobePos, t.showType}),
              (Ints{3, 4, 5, 6, 7, 8, 9}));
    EXPECT_THAT(t.randomPros.vals, ElementsAre(testing::Pair(4, 30)));
    EXPECT_EQ(t.showTime, localTime(2024, 3, 5, 9, 0, 1));
    EXPECT_FALSE(FashionTemplateList::getInfoById(2)->showTime.valid());
    EXPECT_FALSE(create<BaseCell>(&t)->getSourceData().isNothing());

    const auto man = create<FigurePlayerInfo>();
    man->updateBaseInfo(true, CareerType::TIANSHI, "");
    // Piece 2 fails on the sex and piece 3 on the career alone. Piece 4 fits, so sex 3 does not
    // shut the man out.
    for (const auto& [id, fits] : {std::pair{1, true}, {2, false}, {3, false}, {4, true}})
        EXPECT_EQ(man->getFashionInfo(id) != nullptr, fits) << id;

    table("ItemTemplateList.txt",
          {{9, "", 0, 0, "", counting(1, 11), i8(0), i8(0), i8(0), i8(0), i8(0), "", "", "", "", 0, ""}});
    table("ItemPropsList.txt", {{9, 0, i8(0), i8(0), "", "1|8", ""}});
    // The card names pieces 1 and 8. Piece 8 has no row, but keeps its place in the result as
    // null.
    EXPECT_THAT(FashionTemplateList::getInfosByCardID(9), ElementsAre(&t, nullptr));
    EXPECT_THAT(FashionTemplateList::getFashionIDsByCardID(10), IsEmpty());

    table("WardrobeUpgradeList.txt", {{1, 10, ""}, {1, 20, "[{8,50,'+'}]"}});
    // The later row for level 1 replaces the first one, along with its empty properties.
    EXPECT_EQ(WardrobeUpgradeList::getTemplate(1)->exp, 20);
    EXPECT_EQ(WardrobeUpgradeList::getTemplate(1)->props.at(8), 50);
}

TEST_F(Fashion, ThePlayersWardrobeGrowsAndOthersAreKeptApart)
{
    table("FashionTemplateList.txt", {look(1)});
    watch(bus::role(), {"updateFashionInfo", "wardrobeUp", "fashionClosetPanel"});
    receive(59000, i16(2), item(10, 1), item(11, 2));
    // Pieces are kept by template, so item 12 replaces item 10 and leaves item 11 alone.
    receive(59000, i16(1), item(12, 1));
    receive(59002, 3, 40);
    // Another player's wardrobe travels in the event as an object of its own. The player's level 3
    // and exp 40 must survive it.
    receive(59100, 5, 60, i16(1), item(13, 3));
    EXPECT_THAT(announced(), ElementsAre("updateFashionInfo", "updateFashionInfo", "wardrobeUp", "fashionClosetPanel"));

    const auto& own = *game().fashionInfo;
    EXPECT_THAT(own.fashionDic, ElementsAre(testing::Pair(1, FieldsAre(12, 77, 1, 1234, 1)),
                                            testing::Pair(2, FieldsAre(11, 77, 2, 1234, 1))));
    // The place comes from the template's wardrobe position, 8. Template 2 has no row here, so its
    // place is -1.
    EXPECT_EQ((Ints{own.wardrobeLevel, own.wardrobeExp, own.fashionDic.at(1).place(), own.fashionDic.at(2).place()}),
              (Ints{3, 40, 8, -1}));
    const auto other = data.as<FashionInfo>();
    EXPECT_EQ((Ints{other->wardrobeLevel, other->wardrobeExp, other->fashionDic.at(3).templateId}), (Ints{5, 60, 3}));
}
