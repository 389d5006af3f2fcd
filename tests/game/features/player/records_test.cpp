// The classes of player records, and how packets fill them.
#include "game/core/bus/ModuleEvents.h"
#include "game/core/clock/GameTime.h"
#include "game/features/friend/FriendEvent.h"
#include "game/features/item/ItemInfo.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/PackageUtil.h"
#include "game/features/player/RoleMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/SheetOwner.h"
#include "game/features/rank/RankPlayerInfoList.h"
#include "game/world/figure/CharacterEvent.h"
#include "game/world/figure/actionSets.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"

#include <numeric>

namespace {

using testing::ElementsAre;
using testing::ElementsAreArray;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::IsNan;
using testing::Optional;
using testing::SizeIs;
using Ints = std::vector<int>;

// Both ends are included: 11 and 16 give six numbers. A last that is one below first gives an
// empty list; anything lower would make the size negative, which the vector cannot take.
Ints upFrom(int first, int last)
{
    Ints numbers(last - first + 1);
    std::iota(numbers.begin(), numbers.end(), first);
    return numbers;
}

// Gives a reader its input directly, without passing through the connection and its handlers.
Ref<PackageIn> packet(const Fields& fields)
{
    return create<PackageIn>(packetBytes(1, fields));
}

// Returns the record of an item without the item's id at its beginning.
Fields itemBody(int templateId = 3)
{
    // Most values count upwards by their place, so a swapped or skipped field shows at once. The
    // first list of random properties has key 3 twice, with 10 and then 30, to show which one
    // stays. The leading 2 is read back as the item's userId.
    return {i64(2),
            templateId,
            counting(4, 30),
            "skills",
            "props",
            33,
            true,
            false,
            counting(36, 38),
            Fields(i16(3), i8(3), 10, i8(5), 20, i8(3), 30),
            Fields(i16(1), i8(4), 40),
            counting(41, 43)};
}

// The template id is made from the place, so bag 61 and place 2 give 6102, and a test can tell
// which item landed where. The body follows even when exists is false, so a reader must still
// consume it to reach the next item.
Fields worn(int64_t owner, int bagType, int place, bool exists = true)
{
    return {owner, bagType, place, exists, i64(1), itemBody(100 * bagType + place)};
}

// Builds the whole reply about player 5. Partners and items must bring their own i16 count, so
// i16(0) alone means none. The formation names the player, partner 2 and 404, which belongs to
// nobody in the reply.
Fields inspected(const Fields& partners, const Fields& items)
{
    const Fields formation(i16(3), i64(5), i64(2), i64(404));
    return {i64(5),   "Guild", 3,         4,  detailRecord(),  counting(6, 10), i8(3), true,
            partners, items,   formation, 19, counting(1, 10), i8(2),           "Mei"};
}

// Watches many events at once, so that a check of announced() also fails on an event the test did
// not expect. The player is a member with an initialiser and therefore exists before the
// constructor's body starts to watch it.
struct Figure : LoggedInGame {
    Figure()
    {
        watch(*player, {CharacterEvent::CHARACTER_UPDATE,
                        CharacterEvent::DIR_UPDATE,
                        FriendEvent::PLAYER_LEVEL_CHANGED,
                        "playerBaseInfoUpdate",
                        "updateBaseClubInfo",
                        "update_sit_state",
                        "transformUpdate",
                        "saintPetChange",
                        "update_strength",
                        "update_godcast",
                        "title_update",
                        "titleNameUpdate",
                        "spaSceneEvent_playStateChange",
                        "transportUpdate",
                        "battlefieldUpdate",
                        "dreamLakeUpdate",
                        "worldboss_update",
                        "vipStateChange",
                        "marryStateChange",
                        "totalLifeExpUpdate",
                        "freePropertyUpdate"});
    }
    Ref<DetailPlayerInfo> player = create<DetailPlayerInfo>();
};

using Wire = LoggedInGame;

} // namespace

TEST_F(Figure, IsKnownByIdAndOperator)
{
    const auto other = create<BasePlayerInfo>();
    // The ids agree from the start, so the checks below depend on the platform alone.
    player->userId = other->userId = 5;
    player->platform = "a";
    EXPECT_FALSE(player->isSame(other.get()));
    other->platform = "a";
    EXPECT_TRUE(player->isSame(other.get()));
    EXPECT_FALSE(player->isSameId(5, "b"));

    // The number counts only after an S and only if nothing but digits follows: "S12" gives 12,
    // while "S12x" gives 0 and not 12.
    const std::pair<std::string_view, int> sites[]{{"S7", 7}, {"7", 0}, {"S12", 12}, {"", 0}, {"S12x", 0}, {"S", 0}};
    for (const auto& [site, server] : sites) {
        player->setSite(site);
        EXPECT_EQ(player->serverId(), server) << site;
    }
}

TEST_F(Figure, AnnouncesChangesOrEveryWrite)
{
    auto& p = *player;
    // Each update runs twice with the same arguments. The field again tells whether the repeated
    // write, which changes nothing, is announced as well. The cases share one player and build on
    // each other, so their order matters: level 5 is the first level and stays silent, and only
    // then is 6 a change.
    const struct {
        Fn update;
        Texts first;
        bool again;
    } cases[]{
        {[&] { p.setLevel(5); }, {}, false},
        {[&] { p.setLevel(6); }, {"player_level_changed"}, false},
        {[&] { p.updateBaseInfo(false, 0, "Lin"); }, {"playerBaseInfoUpdate"}, false},
        {[&] { p.updateBaseInfo(true, 0, "Lin"); }, {"characterUpdate", "playerBaseInfoUpdate"}, false},
        {[&] { p.updateBaseInfo(true, 2, "Lin"); }, {"characterUpdate", "playerBaseInfoUpdate"}, false},
        {[&] { p.updateDirection(3); }, {"dirUpdate"}, false},
        {[&] { p.updateDirection(-1); }, {}, false},
        {[&] { p.setSit(2); }, {"update_sit_state", "characterUpdate"}, false},
        {[&] { p.setSaintPetId(1); }, {"saintPetChange"}, false},
        {[&] { p.setSpaPlayState(1); }, {"spaSceneEvent_playStateChange"}, false},
        {[&] { p.updateStrengthLevel(1); }, {"update_strength"}, false},
        {[&] { p.updateGodcast(1); }, {"update_godcast"}, false},
        {[&] { p.updateDreamLake(false, true); }, {"dreamLakeUpdate"}, false},
        {[&] { p.updateTotalLifeExperiense(1); }, {"totalLifeExpUpdate"}, false},
        {[&] { p.setFreePropertys({}); }, {"freePropertyUpdate"}, true},
        {[&] { p.updateTitle({}); }, {"title_update"}, true},
        {[&] { p.cleanClubInfo(); }, {"updateBaseClubInfo"}, true},
        {[&] { p.clearClubEnemyList(); }, {"titleNameUpdate"}, true},
        {[&] { p.updateTransport(1, false, false); }, {"transportUpdate"}, true},
        {[&] { p.updateBattleField(true, false, false); }, {"battlefieldUpdate"}, true},
        {[&] { p.updateWorldBoss(true, false); }, {"worldboss_update"}, true},
        {[&] { p.updateVipInfo(2, true, 9); }, {"vipStateChange"}, true},
        {[&] { p.updateMarryInfo(3, 5, "Mei"); }, {"marryStateChange"}, true},
    };
    for (const auto& each : cases) {
        // The distance from the start of the array is the index of the case, which a failure then
        // prints.
        SCOPED_TRACE(&each - cases);
        each.update();
        // Reading the events also takes them away, so the check after the second update sees that
        // update alone.
        EXPECT_EQ(announced(), each.first);
        each.update();
        EXPECT_EQ(announced(), each.again ? each.first : Texts());
    }
    // The update to -1 came after the one to 3 and was ignored.
    EXPECT_EQ(p.dir, 3);
    EXPECT_EQ(p.careerName(), "qorv.common.xiaoYao");
}

TEST_F(Figure, NeverGoesWithoutAWeapon)
{
    // The second place of a style is the weapon. An empty one is filled with 400001, so a figure
    // is not drawn without one.
    player->updateStyle(0, 0, 0, 0, 0, 0);
    EXPECT_THAT(player->style(), ElementsAre(0, 400001, 0, 0, 0, 0));
    // Asking for no weapon again counts as a change, although the outcome is the same. Naming
    // 400001 outright, as below, does not.
    player->updateStyle(0, 0, 0, 0, 0, 0);
    EXPECT_THAT(announced(), SizeIs(2));
    player->updateStyle(0, 400001, 0, 0, 0, 0);
    player->updateMount(0);
    EXPECT_THAT(announced(), IsEmpty());

    player->updateMount(5);
    player->updateCloth(6);
    EXPECT_THAT(announced(), SizeIs(2));
    EXPECT_TRUE(player->getMounts());
    // The mount went to the third place and the cloth to the first, while the weapon from before
    // stayed.
    EXPECT_THAT(player->styleNormal(), ElementsAre(6, 400001, 5, 0, 0, 0));
}

TEST_F(Figure, KeepsItsOwnLookUnderAnotherShape)
{
    table("TransformStyleTemplateList.txt", {{3, 9}});
    player->updateStyle(1, 2, 3, 4, 0, 0);
    player->setTransformId(3);
    EXPECT_THAT(announced(), ElementsAre("characterUpdate", "transformUpdate"));
    // Taking on the shape does not yet replace the style. That happens with the next updateStyle.
    EXPECT_THAT(player->style(), ElementsAre(1, 2, 3, 4, 0, 0));

    // Under the shape, the visible style becomes avatar 9 with nothing else. Weapon 200 and 400 in
    // the fourth place still go into the player's own look, but its cloth stays 1. The new mount
    // is stored there too, without an event, because it cannot be seen.
    player->updateStyle(100, 200, 300, 400, 0, 0);
    player->updateMount(5);
    EXPECT_THAT(announced(), ElementsAre("characterUpdate"));
    EXPECT_THAT(player->style(), ElementsAre(9, 0, 0, 0, 0, 0));
    EXPECT_THAT(player->styleNormal(), ElementsAre(1, 200, 5, 400, 0, 0));
    // Both answers go by the visible style, although the player's own look has a mount and a
    // fourth part.
    EXPECT_FALSE(player->getMounts() || player->isWing());

    // Back in their own shape, the player has the look that the other shape had. It still counts as a change.
    player->setTransformId(0);
    player->updateStyle(9, 0, 0, 0, 0, 0);
    // Leaving the shape announces transformUpdate alone. The characterUpdate comes from the
    // updateStyle after it.
    EXPECT_THAT(announced(), ElementsAre("transformUpdate", "characterUpdate"));
    EXPECT_THAT(player->styleNormal(), ElementsAre(9, 400001, 0, 0, 0, 0));
}

TEST_F(Figure, OutlivesAListenerThatDropsIt)
{
    // A plain pointer is needed, since the listener empties the only reference the test holds.
    // setSit must therefore keep the object alive until its second event is out. The pointer must
    // not be used after that call.
    auto* dropped = player.get();
    dropped->on("update_sit_state", [&] { player = nullptr; });
    dropped->setSit(1);
    EXPECT_THAT(announced(), ElementsAre("update_sit_state", "characterUpdate"));
}

TEST_F(Figure, HasSizesAndDefaultActionsForEachKindOfLayer)
{
    EXPECT_EQ(player->getPicWidth("sceneMount"), 800);
    EXPECT_EQ(player->getPicHeight("showPlayer"), 500);
    EXPECT_EQ(player->getDefaultAction("spa"), SceneSpaActions::STAND);
    EXPECT_EQ(player->getDefaultAction("swim"), SceneSwimActions::STAND);
    for (const auto* kind : {"scenePlayer", "sceneMount", "sceneSit", "battleSceneMonster", "battleScenePlayer",
                             "showPlayer", "marryPlayer"})
        EXPECT_TRUE(player->getDefaultAction(kind)) << kind;
    // A kind without a default gives nothing, rather than the action of some other kind.
    EXPECT_FALSE(player->getDefaultAction("sceneNpc"));
    EXPECT_FALSE(player->getLayerInfoById(1));
    EXPECT_FALSE(player->getFashionInfo(1));
}

TEST_F(Figure, HasTheRightsOfItsGuildPost)
{
    std::string rights;
    // Each post adds three marks: master, may invite, may manage members. Post 4 has all three,
    // post 3 has the last two, post 5 may only manage, and posts 1 and 2 have none.
    for (int post = 1; post <= 5; ++post) {
        player->updateClubInfo(8, "Guild", 1, post);
        for (const bool may : {player->isClubMaster(true), player->canInviteJoinClub(), player->hasMemberManageRight()})
            rights += may ? 'x' : '-';
        rights += ' ';
    }
    EXPECT_EQ(rights, "--- --- -xx xxx --x ");

    player->updateClubEnemyList({7});
    EXPECT_TRUE(player->isClubEnemy(7));
    // The lower 32 bits of this id are 7, so a comparison of shortened ids would wrongly find an
    // enemy.
    EXPECT_FALSE(player->isClubEnemy((int64_t{1} << 32) + 7));
}

TEST_F(Figure, KeepsPartOfTheRewardOfARobbedEscort)
{
    auto& escort = player->transportInfo;
    EXPECT_EQ(escort.transportRatio(), 1);
    // The type -1 means that no escort is under way, yet the ratio below still follows from the
    // security.
    player->updateTransport(-1, true, false);
    EXPECT_FALSE(escort.isTransporting());
    // Without security 0.8 is kept, with level 1 it is 0.9, and from 2 upwards the whole reward.
    // The unknown 7 must not lower it.
    for (const auto& [security, kept] : {std::pair{0, 0.8}, {1, 0.9}, {2, 1.0}, {7, 1.0}}) {
        escort.secureType = security;
        EXPECT_EQ(escort.transportRatio(), kept);
    }
}

// --- From packets ---

TEST_F(Wire, FillsTheOwnPlayerToTheLastByte)
{
    auto& p = selfPlayer();
    // Of the watched events just sexUpdate may come. Filling the record must not look like a gain
    // of experience, a new level or a marriage.
    watch(p, {"sexUpdate", "selfPlayer_exp_update", "transportUpdate", "marryStateChange", "upgrade"});
    const auto in = packet(selfRecord({partnerRecord(2), partnerRecord(1)}, 200));
    PackageUtil::readSelfPlayer(p, *in);
    // Nothing may be left over. A field read with the wrong width would shift all that follow, and
    // the sum of bytes would no longer fit.
    EXPECT_EQ(in->bytesAvailable(), 0U);
    EXPECT_THAT(announced(), ElementsAre("sexUpdate"));

    EXPECT_EQ(p.nick + ' ' + p.userName, "Lin account");
    EXPECT_EQ(p.style(), upFrom(11, 16));
    EXPECT_EQ((Ints{p.getSex(), p.level(), p.career, p.strengthLevel, p.godcastLevel, p.isSit(), p.dir, p.isSweep,
                    p.isTeam, p.saintPetId()}),
              (Ints{1, 200, 2, 7, 8, 1, 6, 3, 4, 9}));
    EXPECT_THAT(p.transportInfo, FieldsAre(5, true, false, 0, 0, 1));
    EXPECT_THAT(p.battlefieldInfo, FieldsAre(false, true, true));
    EXPECT_THAT(p.worldBossInfo, FieldsAre(true, false));
    EXPECT_THAT(p.dreamLakeInfo, FieldsAre(false, true));
    EXPECT_THAT(p.marryPlayerInfo, FieldsAre(3, 500, "Mei"));
    EXPECT_EQ((Ints{p.str,      p.magic,     p.armor,     p.pAtk,       p.pDef,       p.mAtk,       p.mDef,
                    p.totalHP,  p.currentHP, p.cri,       p.criValue,   p.reCri,      p.block,      p.reBlock,
                    p.atkSpeed, p.fight,     p.teamFight, p.totalHuhua, p.totalMeili, p.todayHuhua, p.todayMeili}),
              upFrom(28, 48));
    const auto& money = *p.userMoney;
    EXPECT_EQ((Ints{p.bagMaxCount, p.wareHouseMaxCount, p.reputation, p.honor, p.currentPhysical, p.extraPhysical,
                    money.yuanBao, money.copper, p.lifeExperiences, money.liJin, money.godStone}),
              upFrom(51, 61));
    // This is 2^32 + 50, and the next one is 2^32 + 62. Their lower halves continue the run of
    // numbers around them, so a read of 32 bits would give a plausible 50 or 62 and fail only
    // here.
    EXPECT_EQ(p.currentExp, 4294967346);
    EXPECT_EQ(p.totalAmimaNum, 4294967358);
    EXPECT_EQ(game().currentMapId(), 63);
    EXPECT_TRUE(game().isFirstLogin);

    const auto& partners = game().partnerList->getList();
    ASSERT_THAT(partners, SizeIs(2));
    // The partners keep the order of the packet, 2 before 1, and are not sorted by id.
    EXPECT_EQ(partners[0]->partnerId, 2);
    EXPECT_EQ(partners[1]->userId, selfId);

    // -1 stands for the own player, just as the own id does. Other ids are looked up among the
    // partners, and an unknown one gives no owner.
    EXPECT_THAT(sheetOwner(-1), Optional(FieldsAre(selfId, 2, 1, 200)));
    EXPECT_THAT(sheetOwner(selfId), Optional(FieldsAre(selfId, 2, 1, 200)));
    EXPECT_THAT(sheetOwner(2), Optional(FieldsAre(2, 1, 1, 8)));
    EXPECT_FALSE(sheetOwner(3));
}

TEST_F(Wire, FillsAFigureInTheScene)
{
    const auto p = create<FigurePlayerInfo>();
    // Level 130 does not fit a signed byte, so it must be read as unsigned to avoid -126. The
    // guild's id is 2^32 + 1 and needs all 64 bits.
    const Fields head("Mei", i8(2), i8(130), i64(4294967297), "Guild", i8(3), counting(11, 16), i8(7), i8(8));
    const auto in = packet({head, i16(2), 41, 42, true, i8(2), i8(5), i8(1), i8(0)});
    PackageUtil::readFigurePlayer(*p, *in);
    EXPECT_EQ(in->bytesAvailable(), 0U);
    EXPECT_EQ(p->clubId, 4294967297);
    EXPECT_EQ(p->clubName, "Guild");
    EXPECT_THAT(p->titleArr, ElementsAre(41, 42));
    EXPECT_EQ((Ints{p->getSex(), p->level(), p->career, p->godcastLevel, p->isSit(), p->dir, p->isSweep, p->isTeam}),
              (Ints{2, 130, 3, 8, 2, 5, 1, 0}));

    // The packet promises 30000 titles and holds one. The old titles remain, so the new list may
    // replace them only after it was read in full.
    EXPECT_THROW(PackageUtil::readFigurePlayer(*p, *packet({head, i16(30000), 1})), EndOfData);
    EXPECT_THAT(p->titleArr, ElementsAre(41, 42));
}

TEST_F(Wire, FillsAnItem)
{
    const auto item = create<ItemInfo>();
    auto& i = *item;
    const auto in = packet({i64(4294967297), itemBody()});
    PackageUtil::readItem(i, *in);
    EXPECT_EQ(in->bytesAvailable(), 0U);
    EXPECT_EQ(i.itemId, 4294967297);
    EXPECT_EQ((Ints{i.templateId, i.level, i.quality, i.strengthenLevel, i.soulLevel, i.count, i.sellCopper}),
              upFrom(3, 9));
    // The packet carries 10 seconds, and the date keeps milliseconds.
    EXPECT_EQ(i.date.milliseconds, 10'000);
    EXPECT_THAT(i.enchase, ElementsAreArray(upFrom(13, 19)));
    EXPECT_EQ((Ints{i.physical_attack, i.magical_attack, i.physical_defense, i.magical_defense, i.life,
                    i.critical_attack, i.toughness, i.parry, i.puncture_parry, i.rate, i.max_addiskill_num}),
              upFrom(20, 30));
    EXPECT_EQ((Ints{i.state, i.maxEnchaseNum, i.stallSellPrice, i.is_godcast, i.isRebuild, i.godcastLevel, i.starLv,
                    i.dipLv, i.mapId, i.mapX, i.mapY}),
              (Ints{11, 12, 33, 1, 0, 36, 37, 38, 41, 42, 43}));
    EXPECT_EQ(i.AddiSkillBin + i.PropBin, "skillsprops");
    // Key 3 came twice and the later value, 30, replaced 10.
    EXPECT_THAT(i.randomProps->vals, ElementsAre(testing::Pair(3, 30), testing::Pair(5, 20)));
    EXPECT_THAT(i.randomPropsPre.vals, ElementsAre(testing::Pair(4, 40)));

    // In this form the caller supplies the id and the packet starts with the body. Reading an id
    // here as well would take the userId for it and shift the rest. 8589934592 is 2^33, whose
    // lower 32 bits are zero.
    PackageUtil::readItem(i, *packet(itemBody()), 8589934592);
    EXPECT_EQ(i.itemId, 8589934592);
    EXPECT_EQ(i.userId, 2);
}

TEST_F(Wire, ReadsLists)
{
    using namespace PackageUtil;
    EXPECT_THAT(parseProperty(""), IsEmpty());
    // This form reads two values per entry: the 9 is ignored and the third field stays -1. A
    // missing second value is not a number, rather than 0.
    EXPECT_THAT(parseProperty("1,2.5,9|3"), ElementsAre(FieldsAre(1, 2.5, -1), FieldsAre(3, IsNan(), -1)));
    // Here entries need two or three values. Those with one or four are dropped, and a missing
    // third value becomes -1.
    EXPECT_THAT(parseRegularProperty("1,2|3,4,5|6|7,8,9,10"), ElementsAre(FieldsAre(1, 2, -1), FieldsAre(3, 4, 5)));
    EXPECT_THAT(parseClubEnemyList(*packet({2, 7, 8})), ElementsAre(7, 8));
    // An absurd count has to end as missing data, not as an attempt to make room for two billion
    // ids.
    EXPECT_THROW(parseClubEnemyList(*packet({2'000'000'000, 7})), EndOfData);
}

// --- Other players ---

TEST_F(Wire, BringsAnotherPlayersSheet)
{
    watch(bus::role(), {"roleInfoInitial"});
    // Starts as true, so the check below also fails if the event never comes. The listener looks
    // at the store while the event runs, which shows that the record is kept only afterwards.
    bool cachedBefore = true;
    bus::role().once("roleInfoInitial", [&] { cachedBefore = game().rankRoleInfo->getPlayerData(5); });
    // Bag 61 holds what the player wears and bag 62 what partners wear. The item in bag 1 belongs
    // to neither and is left out, and so is the one for place 6, which does not exist. That leaves
    // one item for the player.
    const Fields items{i16(6),         worn(5, 61, 2),        worn(2, 62, 0), worn(5, 1, 4),
                       worn(2, 62, 3), worn(5, 61, 6, false), worn(1, 62, 1)};
    receive(ProtocolType::PLAYER_INFO, inspected({i16(2), partnerRecord(1), partnerRecord(2)}, items));

    const auto role = data.as<RoleInfo>();
    ASSERT_TRUE(role);
    EXPECT_FALSE(cachedBefore);
    EXPECT_THAT(*game().rankRoleInfo->getPlayerData(5), FieldsAre(role, loginTime));
    const auto& p = *role->playerInfo;
    EXPECT_EQ(p.clubName + p.nick + role->spouseNick, "GuildLinMei");
    EXPECT_EQ((Ints{p.reputation, p.honor, p.fight, p.teamFight, p.todayMeili, role->gemRefineLv,
                    role->culFightInfo->reBlook, role->marryState}),
              (Ints{3, 4, 43, 6, 10, 19, 10, 2}));
    EXPECT_THAT(p.vipPlayerInfo, FieldsAre(3, true, 0));

    EXPECT_THAT(role->playerEquipList, SizeIs(1));
    EXPECT_EQ(role->getPlayerItem(2)->templateId, 6102);
    EXPECT_EQ(role->getParnerItem(2, 3)->templateId, 6203);
    // Partner 1 has an item, but in place 1. There is no partner 9 at all, and asking for one
    // gives nothing.
    EXPECT_FALSE(role->getPlayerItem(6) || role->getParnerItem(1, 3) || role->getParnerItem(9, 0));
    // Partner 2 stands in the formation and partner 1 does not. The id 404 in it matches nobody
    // and is passed over.
    EXPECT_FALSE(role->partnerList->getPartnerById(1)->isInMatrix);
    EXPECT_TRUE(role->partnerList->getPartnerById(2)->isInMatrix);
    EXPECT_EQ(role->partnerList->getPartnerById(2)->userId, 5);
    // The partners of the other player must not end up in the own player's list.
    EXPECT_EQ(game().partnerList->partnerCount(), 0);

    // A reply that is cut short changes nothing. A whole one replaces the old record.
    EXPECT_THROW(receive(ProtocolType::PLAYER_INFO, i64(5), "Guild", 3, 4, detailRecord()), EndOfData);
    EXPECT_EQ(game().rankRoleInfo->getPlayerData(5)->info, role);
    // Moves the clock, so that the time of the new record can be told from that of the old one.
    GameTime::synchronise(loginTime + 60);
    receive(ProtocolType::PLAYER_INFO, inspected(i16(0), i16(0)));
    // One event for each of the two whole replies; the one cut short announced nothing.
    EXPECT_THAT(announced(), SizeIs(2));
    EXPECT_FALSE(game().rankRoleInfo->getPlayerData(5)->info->partnerList);
    EXPECT_EQ(game().rankRoleInfo->getPlayerData(5)->lastUpdateTime, loginTime + 60);

    // Some servers never tell here that a place holds an item.
    receive(ProtocolType::PLAYER_INFO, inspected(i16(0), {i16(2), worn(5, 61, 2, false), worn(2, 62, 3, false)}));
    // No item of this reply is marked as existing, and still both are found. In the first reply,
    // where others were marked, the one without the mark was left out.
    EXPECT_TRUE(data.as<RoleInfo>()->getPlayerItem(2) && data.as<RoleInfo>()->getParnerItem(2, 3));
}

TEST_F(Wire, AsksAboutPlayers)
{
    RoleInfoSocketHandler::sendPlayerId(5, "");
    RoleInfoSocketHandler::sendPlayerId(5, "op");
    // With false the operator is not written even though it is given. With true it is written even
    // when it is empty, as the next call shows.
    RoleInfoSocketHandler::sendBattlePlayerId(5, false, "op");
    RoleInfoSocketHandler::sendBattlePlayerId(5, true);
    // The order on the wire differs from that of the arguments: the id comes first and the
    // operator last.
    MSRoleInfoSocketHandler::send("op", 5, 2);
    PlayerRenameSocketHandler::send("Mei");
    HonorTodayHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(20020, i64(5)), written(20020, i64(5), "op"), written(20020, i64(5)),
                                    written(20020, i64(5), ""), written(20030, i64(5), i8(2), "op"),
                                    written(20009, "Mei"), written(46064)));
}

TEST_F(Wire, TellsOfANewNameBeforeThePlayerHasIt)
{
    auto& self = selfPlayer();
    self.nick = "Lin";
    self.platform = "op";
    std::string nameThen;
    // Notes the name the player has while the event runs. Listeners can thus still find the old
    // name and match it with the new one.
    bus::common().on("roleRename", [&] { nameThen = self.nick; });
    watch(bus::common(), {"roleRename"});
    receive(20009, selfId, "Mei", "op");
    EXPECT_EQ(data["playerID"].text() + data["newName"].text() + data["platform"].text(), "77Meiop");
    EXPECT_EQ(nameThen + ' ' + self.nick, "Lin Mei");

    watch(self, {"playerBaseInfoUpdate"});
    // Drops the event of the first renaming, so that the next check sees the second one alone.
    announced();
    receive(20009, selfId, "Lin", "op");
    EXPECT_THAT(announced(), ElementsAre("roleRename", "playerBaseInfoUpdate"));

    // The own id under another operator and another id under the own operator both mean someone
    // else. Id and operator must agree before the name is taken over.
    receive(20009, selfId, "Ana", "another");
    receive(20009, i64(5), "Bia", "op");
    EXPECT_EQ(self.nick, "Lin");
}
