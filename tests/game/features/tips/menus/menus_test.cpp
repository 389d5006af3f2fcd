/*
 * Opens the context menus of players, guild members, items and weapons in a running game and
 * compares their rows and what a chosen row does. A test calls show on one of the shared menus,
 * which appears a moment later; rows therefore lets time pass before it reads the ids, and choose
 * clicks on the row with a given id. Requests end up in connection, events in heard, and dialogs,
 * notices and opened modules in the fakes. Reading news or noticed also empties them, so each
 * check covers what came since the last one.
 */
#include "game/core/common/display.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/input/KeyboardManager.h"
#include "game/core/text/RichTextField.h"
#include "game/features/deploy/DeployEventManager.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/friend/ImPlayerList.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/membership/ClubApplyInfo.h"
#include "game/features/item/BagInfo.h"
#include "game/features/marriage/MarryInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/team/TeamRoom.h"
#include "game/features/tips/NewTipsUtil.h"
#include "game/features/tips/menus/ClubTip.h"
#include "game/features/tips/menus/itemMenus.h"
#include "game/features/weapon/StweaponItem.h"
#include "game/widgets/cell/ImmortalsCell.h"
#include "game/widgets/cell/itemCells.h"
#include "game/widgets/ui/panel/dialogs.h"
#include "runtime/host/app.h"
#include "runtime/host/clipboard.h"
#include "support/ShownGame.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Ids = std::vector<int>;

constexpr Point at{100, 50};

struct Menus : ShownGame {
    Menus()
    {
        api().alerts = alerts;
        api().quickTips = notices;
        api().moduleManager = modules;
        api().keyboardApi = create<KeyboardManager>();
        selfPlayer().userId = 77;
        // Drops what has been sent so far, so that the tests see only requests of their own.
        connection->news();
    }

    BaseMenuTip* menu() const
    {
        const auto open = all<BaseMenuTip>(*root);
        return open.empty() ? nullptr : open.back();
    }
    // Returns the rows of the menu that was asked for.
    Ids rows()
    {
        stage.pass(80);
        Ids ids;
        if (menu())
            for (const auto& row : menu()->menus()) ids.push_back(row->id);
        return ids;
    }
    void choose(int id)
    {
        const Ids ids = rows();
        // An id that isn't there gives the index ids.size(), which ASSERT_LT reports. That leaves
        // choose, but the calling test goes on.
        const auto index = static_cast<size_t>(std::ranges::find(ids, id) - ids.begin());
        ASSERT_LT(index, ids.size()) << "no row " << id;
        const Point point = menu()->menus()[index]->toStage({30, 10});
        stage.click(point.x, point.y);
        EXPECT_FALSE(menu());
    }
    void watch(Dispatcher& source, std::string_view type)
    {
        source.on(type, [this](DataEvent& event) { heard = event.data; });
    }
    static Ref<ImPlayerInfo> addContact(int64_t id, const std::string& nick, bool black)
    {
        auto contact = create<ImPlayerInfo>();
        contact->info->userId = id;
        contact->info->nick = nick;
        contact->isBlack = black;
        return (black ? game().imPlayList->blacks : game().imPlayList->friends)[id] = contact;
    }
    Texts noticed() const { return std::exchange(notices->shown, {}); }

    Ref<FakeAlerts> alerts = create<FakeAlerts>();
    Ref<FakeTips> notices = create<FakeTips>();
    Ref<FakeModules> modules = create<FakeModules>();
    PlayerTip& player = PlayerTip::getInstance();
    Value heard;
};

// --- All menus ---

TEST_F(Menus, TheyFlipAtTheEdgesOfTheGameAtAnyScale)
{
    scaleGame(0.5, {20, 10});
    // The second corner lies 77 to the left of the point and 120 above it, which is the size of
    // the menu: five rows of 20 and a frame of 20. From (923, 380) such a menu ends exactly at
    // (1000, 500) and doesn't flip.
    for (const auto& [asked, corner] : {std::pair<Point, Point>{{923, 380}, {923, 380}}, {{950, 450}, {873, 330}}}) {
        player.showFriendTip(0, 1, "Ann", 1, 0, asked);
        EXPECT_EQ(rows().size(), 5U);
        EXPECT_EQ(menu()->position(), corner);
    }
}

TEST_F(Menus, TheClickThatAsksClosesOnlyTheMenuBefore)
{
    std::string nick = "Ann";
    hitArea(root->graphics(), {0, 0, 50, 50});
    root->on(ev::click, [&](Event& event) {
        // Clicks on children bubble up to root as well; without this check, choosing a row would
        // ask for a menu again.
        if (event.target() == root.get()) player.showCommonTip(1, nick, 1, true, 1, at);
    });
    stage.click(10, 10);
    EXPECT_THAT(rows(), testing::Not(IsEmpty()));
    nick = "Bob";
    // This click closes Ann's menu and asks for Bob's, which isn't there until some time has
    // passed.
    stage.click(10, 10);
    EXPECT_FALSE(menu());
    choose(PlayerTip::COPY_NAME);
    EXPECT_EQ(clipboard::get(), "Bob");

    // Of two requests the later one counts. A click beside the rows only closes the menu.
    player.showCommonTip(1, "Cid", 1, true, 1, at);
    player.showCrossSeverTip("far", 3, 9, at);
    EXPECT_THAT(rows(), ElementsAre(112));
    // Four pixels down is still the frame above the first row.
    stage.click(at.x + 30, at.y + 4);
    EXPECT_FALSE(menu());
    EXPECT_THAT(modules->opened, IsEmpty());
}

TEST_F(Menus, ATouchActsOnceWithOrWithoutAClickOfItsOwn)
{
    const platform::Restore restore;
    platform::touch = true;
    // The end, the tap and perhaps a click belong to one touch and must send one request between
    // them. The pause leaves time for a late second one to turn up.
    for (const bool clicks : {false, true}) {
        TargetMenuTip::getInstance().show(0, 1, "Ann", 1, 1, true, {0}, at);
        rows();
        const auto row = menu()->menus().at(0);
        row->emit(TouchEvent(ev::touchEnd, 1));
        row->emit(TouchEvent(ev::touchTap, 1));
        if (clicks) row->emit(PointerEvent(ev::click));
        stage.pass(400);
        EXPECT_THAT(connection->news(), ElementsAre(written(21012, "Ann")));
        EXPECT_FALSE(menu());
    }
}

TEST_F(Menus, ADisabledRowStaysDarkButStillActs)
{
    // The ids in the last argument are left out of the menu.
    player.showCommonTip(1, "Dee", 1, true, 1, at, {101, 202, 102, 203});
    rows();
    const auto row = menu()->menus().at(0);
    // Moving the pointer away first makes the second move enter the row afresh.
    const auto lit = [&] {
        stage.move(0, 0);
        stage.move(at.x + 30, at.y + 20);
        return all<Shape>(*row).at(0)->visible();
    };
    EXPECT_TRUE(lit());
    row->setEnabled(false);
    row->setEnabled(true);
    EXPECT_FALSE(lit());
    choose(205);
    EXPECT_EQ(clipboard::get(), "Dee");
}

// --- Players ---

TEST_F(Menus, ThePlayerMenuOffersWhatFits)
{
    addContact(2, "Bob", false);
    addContact(3, "Cid", true);
    const auto common = [&](int64_t id, int level, int ownLevel, int post) {
        selfPlayer().setLevel(ownLevel);
        selfPlayer().clubPosition = post;
        player.showCommonTip(id, "", 1, true, level, at);
        return rows();
    };
    // Bob is a friend already and isn't offered 202. Cid, who is blocked, gets 108 in place of
    // 107.
    EXPECT_THAT(common(1, 18, 30, 3), ElementsAre(101, 202, 102, 203, 103, 204, 205, 107));
    EXPECT_THAT(common(2, 17, 29, 4), ElementsAre(101, 102, 203, 205, 107));
    EXPECT_THAT(common(3, 18, 29, 5), ElementsAre(101, 202, 102, 203, 205, 108));

    player.showFriendTip(0, 2, "Bob", 1, 0, at);
    EXPECT_THAT(rows(), ElementsAre(101, 102, 203, 104, 105, 106, 107));
    player.showFriendTip(0, 3, "Cid", 1, 0, at);
    EXPECT_THAT(rows(), ElementsAre(101, 102, 203, 106, 108));
}

TEST_F(Menus, ActionsCarryTheirTargetAndNothingOfTheOneBefore)
{
    addContact(2, "Bob", false);
    watch(bus::friends(), "showChatPanel");
    watch(bus::friends(), "showMovePanel");
    game().platform = "home";
    selfPlayer().setLevel(30);
    const auto opened = [&](int moduleId) {
        EXPECT_EQ(modules->opened.at(0).first, moduleId);
        // Emptying the list puts the module opened by the next choice at index 0 again.
        return std::exchange(modules->opened, {}).at(0).second;
    };

    player.showFriendTip(12, 2, "Bob", 40, 6, at);
    choose(104);
    EXPECT_TRUE(heard["gid"].same(6) && heard["id"].same(2));
    // The menu object is shared, so "far", 3 and 9 mustn't turn up in Ann's actions: below, her
    // platform code is "home" and her server is 0.
    player.showCrossSeverTip("far", 3, 9, at);
    choose(112);
    const Value far = opened(ModuleType::ROLE);
    EXPECT_TRUE(far["playerId"].same(9) && far["platformCode"].same("far") && far["queryType"].same(1));

    const auto onAnn = [&](int id) {
        player.showCommonTip(1, "Ann", 2, true, 33, at);
        choose(id);
    };
    onAnn(101);
    const auto ann =
        record({{"serverId", 0}, {"id", 1}, {"nick", "Ann"}, {"flag", 1}, {"level", 33}, {"career", 2}, {"sex", true}});
    for (const auto& [key, value] : *ann) EXPECT_TRUE(heard[key].same(value)) << key;
    onAnn(102);
    EXPECT_EQ(opened(ModuleType::ROLE)["platformCode"].text(), "home");
    onAnn(103);
    EXPECT_EQ(opened(ModuleType::MAIL)["nick"].text(), "Ann");
    onAnn(203);
    const Value flowers = opened(ModuleType::FLOWER);
    EXPECT_TRUE(flowers["sendToName"].same("Ann") && flowers["itemTemplateId"].same(441001));
    onAnn(202);
    // The choices before this one sent nothing, or their requests would be listed here too.
    EXPECT_THAT(connection->news(), ElementsAre(written(ProtocolType::FRIEND_UPDATE, "Ann", i8(1))));
}

TEST_F(Menus, DeletingAsksAboutThatFriendAndSparesTheSpouse)
{
    const auto bob = addContact(2, "<b>Bob", false);
    // At 99 one OK deletes the friend; at 100 the first OK sends nothing and a second one is
    // needed.
    for (const int honey : {99, 100}) {
        bob->honey = honey;
        player.showFriendTip(0, 2, "<b>Bob", 1, 0, at);
        choose(105);
        // The question is a text with markup, so the brackets in the name have to be escaped.
        EXPECT_EQ(alerts->shown.back().text, "[playerTips_deleteFriend &lt;b&gt;Bob][lan8]");
        // Another menu opened while the question waits must not change whom it is about: the
        // request still names 2 and not 9.
        player.showCrossSeverTip("", 0, 9, at);
        rows();
        alerts->answer(MAlertFlag::OK, false);
        if (honey == 100) {
            EXPECT_THAT(connection->news(), IsEmpty());
            alerts->answer(MAlertFlag::OK, false);
        }
        EXPECT_THAT(connection->news(), ElementsAre(written(18012, i16(1), i64(2))));
    }

    alerts->shown.clear();
    game().marryInfo->marrySelfInfo.spouseId = 2;
    // For the spouse, both deleting and blocking end in a notice instead of a question.
    for (const int id : {105, 107}) {
        player.showFriendTip(0, 2, "Bob", 1, 0, at);
        choose(id);
    }
    EXPECT_THAT(noticed(), ElementsAre("[playerTips_coupleDelFriend]", "[playerTips_coupleAddBlack]"));
    EXPECT_THAT(alerts->shown, IsEmpty());
}

TEST_F(Menus, ChatRoomAndTargetHaveMenusOfTheirOwn)
{
    selfPlayer().clubPosition = 4;
    game().platform = "home";
    auto& chat = ChatPlayerTip::getInstance();
    // Someone from another platform than ours gets only row 9. The next player comes without a
    // platform, and the role module then receives an empty code, not the "far" left from here.
    chat.show(0, 1, "Ann", at, 18, true, 1, record({{"platform", "far"}}));
    EXPECT_THAT(rows(), ElementsAre(9));
    EXPECT_EQ(chat.parent(), &api().layerManager->getLayerContainer());
    chat.show(0, 1, "Ann", at, 18, true, 1, record());
    EXPECT_THAT(rows(), ElementsAre(1, 4, 9, 13, 12, 10, 11));
    choose(9);
    EXPECT_EQ(modules->opened.at(0).second["platformCode"].text(), "");

    auto& room = TeamPlayerTip::getInstance();
    room.show(0, 1, "Ann", 1, 18, true, true, true, true, false, true, at);
    EXPECT_THAT(rows(), ElementsAre(1, 3, 5, 7));
    // The leader is set after the menu has opened and is read when the row is chosen: the rows are
    // the same both times, but a request goes out only when the leader is 77, the player.
    for (const int leader : {5, 77}) {
        room.show(0, 1, "Ann", 1, 18, true, false, false, true, true, false, at);
        EXPECT_THAT(rows(), ElementsAre(1, 2, 3, 4, 5, 7, 8, 9));
        game().multiDupTeamData->leaderId = leader;
        choose(9);
    }
    EXPECT_THAT(connection->news(), ElementsAre(written(12213, i64(1))));

    addContact(3, "Cid", true);
    // Of the ids asked for, 2 and -1 are left out for this blocked contact, and choosing 1 ends in
    // a notice.
    TargetMenuTip::getInstance().show(0, 3, "Cid", 1, 1, true, {1, 2, -1, 0}, at);
    EXPECT_THAT(rows(), ElementsAre(1, 0));
    choose(1);
    EXPECT_THAT(noticed(), ElementsAre("[lan0]"));
}

TEST_F(Menus, ANameInTheChatOpensItsMenuAtTheClick)
{
    scaleGame(0.5, {20, 10});
    DeployEventManager::initDeploy();
    watch(bus::friends(), "showChatPanel");
    const auto link = create<DeployItemInfo>();
    link->type = 102;
    link->descript = "Ann";
    link->param1 = 5;
    link->param2 = 12;
    // Packs the point of the click as x × 100000 + y, here 30000040 for (300, 40). It is a point
    // on the stage, so it has to be converted for the game, which is scaled and shifted.
    link->param4 = 300 * 100000 + 40;
    DeployEventManager::handle(link);
    rows();
    ASSERT_EQ(menu(), &ChatPlayerTip::getInstance());
    EXPECT_EQ(menu()->toStage({}), (Point{300, 40}));
    choose(1);
    EXPECT_TRUE(heard["id"].same(5) && heard["serverId"].same(12) && heard["nick"].same("Ann"));
}

TEST_F(Menus, AClickOnALinkClosesThemAndTheTip)
{
    addItem(3);
    const auto link = shown(create<LinkTextField>(50));
    link->deployInfo = create<DeployItemInfo>();
    // The link stops the click, so the open menu and the tip must close without the stage hearing
    // of it.
    stage->on(ev::click, [] { ADD_FAILURE() << "it has reached the stage"; });
    for (const int type : {DeployEventType::PLAYER_MENU, DeployEventType::GOTO_WEB}) {
        link->deployInfo->type = type;
        player.showFriendTip(0, 1, "Ann", 1, 0, at);
        NewTipsUtil::getInstance().show("a tip", nullptr, {});
        stage.pass(200);
        EXPECT_EQ(tipLayer().count(), 2);
        stage.click(10, 10);
        EXPECT_EQ(tipLayer().count(), 0);
    }
}

// --- The guild ---

struct GuildMenu : Menus {
    static Ref<ClubMainMemberInfo> member(int64_t id, int post)
    {
        auto made = create<ClubMainMemberInfo>();
        made->userID = id;
        made->position = post;
        return made;
    }
    ClubTip& club = ClubTip::inst();
};

TEST_F(GuildMenu, APostManagesThoseBelowIt)
{
    // The posts are member, officer, elder, vice master and master. Row 15 promotes, 16 demotes, and 17 dismisses.
    constexpr int posts[]{1, 2, 5, 3, 4};
    // The first index is the rank of the one who acts, the second that of the other. A vice master
    // may promote an officer to elder, but not an elder, who would then hold the same post. Places
    // not written out are empty, so nobody manages a higher rank.
    const Ids allowed[5][5]{{},
                            {},
                            {{17}, {17}},
                            {{15, 17}, {15, 16, 17}, {16, 17}},
                            {{15, 17}, {15, 16, 17}, {15, 16, 17}, {16, 17}, {17}}};
    for (size_t own = 0; own < 5; ++own)
        for (size_t other = 0; other < 5; ++other) {
            club.showClulMainMemberMenu(*member(77, posts[own]), *member(1, posts[other]), at);
            Ids expected{10, 11, 12, 19, 13, 14};
            std::ranges::copy(allowed[own][other], std::back_inserter(expected));
            EXPECT_EQ(rows(), expected) << own << " on " << other;
        }

    // Removes the last menu of the loop, which rows would otherwise find. Neither of the two calls
    // opens a menu on oneself.
    club.dispose();
    const auto self = member(77, 4);
    club.showClulMainMemberMenu(*self, *self, at);
    club.showClubChatMemberMenu(*self, *self, at);
    EXPECT_THAT(rows(), IsEmpty());
}

TEST_F(GuildMenu, PostsChangeWhereThereIsRoom)
{
    game().clubInfo = create<ClubMainInfo>();
    const auto target = member(1, 2);
    // With three vice masters there is no room for a fourth.
    game().clubInfo->memberListInfo = {target, member(2, 3), member(3, 3), member(4, 3)};
    const auto act = [&](int id, int postByThen) {
        target->position = 2;
        club.showClulMainMemberMenu(*member(77, 4), *target, at);
        rows();
        // The post may change while the menu is open, and the one held at the click counts. From
        // post 2, row 15 leads to 5 and row 16 to 1.
        target->position = postByThen;
        choose(id);
        return connection->news();
    };
    EXPECT_THAT(act(15, 2), ElementsAre(written(21016, i64(1), i8(5))));
    EXPECT_THAT(act(16, 2), ElementsAre(written(21016, i64(1), i8(1))));
    EXPECT_THAT(act(17, 2), ElementsAre(written(21008, i64(1))));
    // Above post 3 there is only the master's, and the row does nothing, not even give a notice.
    // From 5 the way leads to the full post 3, which gives the one notice.
    EXPECT_THAT(act(15, 3), IsEmpty());
    EXPECT_THAT(act(15, 5), IsEmpty());
    EXPECT_THAT(noticed(), ElementsAre(ClubConst::getClubPostionName(3) + "[lan0]"));
}

TEST_F(GuildMenu, AnApplicantIsKnownByName)
{
    const auto ann = create<ClubApplyPlayerInfo>();
    ann->name = "Ann";
    ann->sex = 2;
    watch(bus::friends(), "showChatPanel");
    club.showClubApplyMenu(*ann, at);
    choose(10);
    EXPECT_TRUE(heard["serverId"].isMissing() && heard["sex"].same(false));
    // The applicant was given no id, so the blocked contact with id 8 is matched by name: 10 is
    // gone and 18 is there.
    addContact(8, "Ann", true);
    club.showClubApplyMenu(*ann, at);
    EXPECT_THAT(rows(), ElementsAre(11, 12, 19, 13, 18));
}

// --- Items ---

struct Cell : BaseItemInfoCell {
    // Takes the place of a real cell, with a type and content that a test can change between two
    // openings.
    Cell(int type, Value content) : type(type), content(std::move(content)) {}
    int getSourceType() const override { return type; }
    Value getSourceData() const override { return content; }

    int type;
    Value content;
};

struct ItemMenus : Menus {
    ItemMenus()
    {
        item->itemId = 500;
        item->templateId = 60;
        item->count = 3;
        item->quality = 3;
    }
    Ids open()
    {
        ItemUseTip::getInstance().show(*cell, at);
        return rows();
    }

    // Refers to the template that the item uses, so changes to it count the next time the menu
    // opens.
    ItemTemplateInfo& kind = *addItem(60);
    Ref<ItemInfo> item = create<ItemInfo>();
    Ref<Cell> cell = create<Cell>(CellType::BAGCELL, item);
};

TEST_F(ItemMenus, TheRowsFollowTheItemAndAKeyCloses)
{
    EXPECT_THAT(open(), ElementsAre(9));
    kind.canUse = kind.canSell = kind.canUseMulti = 1;
    EXPECT_THAT(open(), ElementsAre(1, 9, 2, 10));
    for (const auto& [id, type, data] : {std::tuple<int, const char*, Value>{1, "cellDoubleClick", cell},
                                         {9, "drogCell", item},
                                         {10, "useBatch", item}}) {
        watch(bus::cell(), type);
        open();
        choose(id);
        // Emptying heard keeps an event of the round before from passing as this one's. Row 1
        // hands over the cell, 9 and 10 the item.
        EXPECT_TRUE(std::exchange(heard, {}).same(data)) << type;
    }
    // With these categories, a second row 1 takes the place of 10.
    kind.sub_category_id = 33;
    kind.categoryId = 1;
    EXPECT_THAT(open(), ElementsAre(1, 9, 2, 1));
    item->templateId = addItem(322002)->templateId();
    EXPECT_THAT(open(), ElementsAre(1, 9));
    cell->type = CellType::ROLECELL;
    EXPECT_THAT(open(), ElementsAre(1));

    cell->content = nullptr;
    EXPECT_THAT(open(), IsEmpty());
    // Without an item the menu still opens, but with nothing besides its frame of 20.
    EXPECT_EQ(menu()->height(), 20);
    stage.key('A');
    EXPECT_FALSE(menu());
}

TEST_F(ItemMenus, SellingAsksAndWhatIsPreciousWantsALetter)
{
    kind.canSell = 1;
    // Three of these come to 3000000000, more than a 32-bit int can hold, so the total has to be
    // worked out in a wider type.
    kind.sellCopper = 1'000'000'000;
    open();
    choose(2);
    EXPECT_EQ(alerts->shown.at(0).text, "[sureSell <font color='#02a9ff'>[item 60]</font> 3]"
                                        "[totalPrice <br> <font color='#fffc00'>3000000000</font>]");
    item->count = 1; // still, the number in the question is sold
    alerts->answer(MAlertFlag::OK, false);
    EXPECT_THAT(connection->news(), ElementsAre(written(14008, i64(500), 3)));

    // The template's quality decides here, since the item's own stays 3. Typing "yes" sells
    // nothing; "y" does.
    kind.quality = 4;
    for (const char* typed : {"yes", "y"}) {
        open();
        choose(2);
        ASSERT_EQ(all<ui::WarningMAler>(*root).size(), 1U);
        stage.type(typed);
        stage.key(key::enter);
        stage.pass(1000);
    }
    EXPECT_THAT(connection->news(), ElementsAre(written(14008, i64(500), 1)));
}

TEST_F(ItemMenus, CloseWhenTheirItemLeavesTheCell)
{
    const auto put = [this](int64_t id) {
        // Items are told apart by id: this makes a new object each time, yet the same id keeps the
        // menu open.
        const auto record = create<ItemInfo>();
        record->itemId = id;
        cell->setItemInfo(record);
    };
    const auto other = create<Cell>(CellType::BAGCELL, item);
    other->setItemInfo(item);
    for (auto* each : std::initializer_list<BaseCellMenu*>{&ItemUseTip::getInstance(), &WareHouseTip::getInstance()}) {
        put(1);
        each->show(*other, at);
        rows();
        each->show(*cell, at);
        rows();
        put(1); // each update of the bag sets the same item again
        // The menu has moved on to cell, so emptying the cell it was on before must not close it.
        other->setItemInfo(nullptr);
        EXPECT_EQ(menu(), each);
        put(2);
        EXPECT_FALSE(menu());
        other->setItemInfo(item);
    }
}

TEST_F(ItemMenus, TheStorageNeedsAFreePlace)
{
    // Without any places there is only a notice; with one, the request names place 0.
    for (const int capacity : {0, 1}) {
        selfPlayer().bagMaxCount = capacity;
        WareHouseTip::getInstance().show(*cell, at);
        rows();
        // Unlike the menu for using items, this one stays open when a key is pressed.
        stage.key('A');
        choose(1);
    }
    EXPECT_THAT(noticed(), ElementsAre("[bagFull]"));
    EXPECT_THAT(connection->news(), ElementsAre(written(14007, i64(500), 1, 0, i64(77))));

    // The first request hasn't been answered yet, so the next item has to go to another place.
    selfPlayer().bagMaxCount = 2;
    item->itemId = 501;
    WareHouseTip::getInstance().show(*cell, at);
    choose(1);
    EXPECT_THAT(connection->news(), ElementsAre(written(14007, i64(501), 1, 1, i64(77))));
}

TEST_F(ItemMenus, AWeaponInItsBagCanBeSplit)
{
    const Fields numbers(0, 0, 0, 0, 0, 0, 0, 0, 0);
    LoggedInGame::table("StweaponTemplateList.txt",
                        {{7, "", 0, 0, "", numbers, false, false, true, false, false, "", "", 0}});
    const auto weapon = create<StweaponItem>();
    weapon->templateId = 7;
    cell->content = weapon;
    auto& split = ImmortalsUseTip::getInstance();
    split.show(*cell, at);
    EXPECT_THAT(rows(), IsEmpty());

    // The click that asks for the menu again closes the open one, which must forget only its own cell.
    cell->type = CellType::IMMORTALS_BAG;
    split.show(*cell, at);
    stage.click(900, 400);
    watch(bus::equip(), "immortalsSplitItem");
    choose(1);
    EXPECT_TRUE(heard.same(cell));

    const auto weapons = create<ImmortalsCell>();
    weapons->setItemInfo(weapon);
    split.show(*weapons, at);
    rows();
    const auto other = create<StweaponItem>();
    other->ItemId = 8;
    // A weapon with another ItemId in the same cell closes the menu, as with items.
    weapons->setItemInfo(other);
    EXPECT_FALSE(menu());
}

} // namespace
