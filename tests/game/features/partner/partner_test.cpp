/*
 * Checks the player's partners: the templates they draw on, how messages add, update and remove
 * them, the orders in which the list ranks them, and how a reply about the formation marks them.
 * Most tests recruit partners through the real message, so the list holds what a game would hold,
 * and then change single members to set up a case. A partner without a template is allowed and
 * falls back to default values.
 */
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerMessages.h"
#include "game/features/partner/PartnerTables.h"
#include "game/world/figure/actionSets.h"
#include "support/LoggedInGame.h"
#include "support/playerRecords.h"

#include <bit>

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using testing::SizeIs;
using Ints = std::vector<int>;

// Column n of the row holds the number n, where it holds a whole number.
Fields templateRow(int id, int needHonor = 7)
{
    // Real numbers lie in the row as the raw bits of a float, so the bits are passed as an int of
    // the same size.
    const auto real = [](float value) { return std::bit_cast<int>(value); };
    return {id,        "Mei",           3,          false,      5,          6,
            needHonor, counting(8, 14), real(1.5F), real(2.5F), real(3.5F), counting(18, 32),
            "Hello",   counting(34, 40)};
}

Ints idsOf(const PartnerList::Partners& partners)
{
    Ints ids;
    for (const auto& partner : partners) ids.push_back(partner->templateId());
    return ids;
}

struct Partners : LoggedInGame {
    // Recruits through message 31001, where 0 means success, and returns the partner that the list
    // now holds. Recruiting the same id again puts a new object in its place, so fetch a new
    // reference afterwards.
    PartnerInfo& recruit(int id, int level = 8, bool inTeam = true)
    {
        receive(31001, i8(0), partnerRecord(id, level, inTeam));
        return *list.getPartnerById(id);
    }
    PartnerList& list = *game().partnerList;
};

} // namespace

TEST_F(Partners, AreMadeFromTheirTemplate)
{
    table("PartnerTemplateList.txt", {templateRow(1)});
    const auto& t = *PartnerTemplateList::getTemplate(1);
    EXPECT_EQ((Ints{t.appearHonor, t.needGold, t.partnerDefaultSkill, t.partnerHP, t.cri, t.sp, t.damage_del,
                    t.re_block_up, t.giftId1, t.giftMaxLv1, t.giftMaxLv2, t.xsTemplateId}),
              (Ints{6, 8, 9, 14, 18, 23, 27, 32, 34, 36, 39, 40}));
    EXPECT_EQ(t.int_up, 2.5);
    EXPECT_THAT(t.style(), ElementsAre(5));
    EXPECT_EQ(t.getDefaultAction(""), ScenePartnerActions::STAND);
    EXPECT_NE(t.getDefaultAction("", 1), ScenePartnerActions::STAND);

    const auto facts = [](const PartnerInfo& p) {
        return std::tuple(p.partnerName(), p.getSex(), p.getCareer(), p.needReputation(), p.modelId(), p.skill,
                          p.battleCastFury());
    };
    EXPECT_THAT(facts(recruit(1)), FieldsAre("Mei", 2, 3, 7, 5, 10, 0));
    // Partner 2 has no template: the name is empty, sex and career are 1 and the numbers are 0.
    EXPECT_THAT(facts(recruit(2)), FieldsAre("", 1, 1, 0, 0, 0, 0));
}

TEST_F(Partners, AreFoundByReputationAndJointSkill)
{
    table("PartnerTemplateList.txt", {templateRow(1, 100), templateRow(2, 201)});
    // The prompt appears if some partner's need lies above the old reputation and not above the
    // new one. A need of 100 was met before, and 201 is not yet met at 200.
    EXPECT_FALSE(PartnerTemplateList::showPrompt(100, 200));
    EXPECT_TRUE(PartnerTemplateList::showPrompt(100, 201));
    EXPECT_EQ(PartnerTemplateList::getPartnerByAssaultSkill(4099), 1);
    EXPECT_EQ(PartnerTemplateList::getPartnerByAssaultSkill(4100), -1);
}

TEST_F(Partners, HaveTablesOfTalentsCostsAndPlaces)
{
    table("PartnerGiftTemplateList.txt", {{4, 1, "Might", "Attack+5+1", "a"}, {4, 2, "Might", "More", "b"}});
    // Level 0 gives the row of level 1. The short text ends at the first plus sign; a text without
    // one is used whole.
    EXPECT_EQ(PartnerGiftTemplateList::getTemplate(4, 0)->baseDesc(), "Attack");
    EXPECT_EQ(PartnerGiftTemplateList::getTemplate(4, 2)->baseDesc(), "More");
    EXPECT_FALSE(PartnerGiftTemplateList::getTemplate(4, 3) || PartnerGiftTemplateList::getTemplate(5, 1));
    table("PartnerGiftGrowTemplateList.txt", {{1, 50}, {1, 60}});
    EXPECT_EQ(GiftGrowTemplateList::getTemplate(1)->gift_exp, 60);
    table("PartnerInheritCostTemplateList.txt", {counting(1, 4)});
    EXPECT_THAT(*PartnerInheritCostTemplateList::getTemplate(1), FieldsAre(1, 2, 3, 4));
    // The keys may be very large or negative, and both must be found again.
    table("MatrixOpenLvTemplateList.txt", {{2'000'000'000, 10}, {-1, 20}});
    EXPECT_EQ(*MatrixOpenTemplateList::tempList().find(-1), 20);
}

TEST_F(Partners, AreRecruitedOrRefused)
{
    PartnerAddSocketHandler::sendAddPartner(2);
    EXPECT_THAT(sent(), ElementsAre(written(31001, 2)));
    for (const int result : {1, 2, 3, 4}) receive(31001, i8(result));
    EXPECT_THAT(noticed(), ElementsAre("tarne.partner.armyFull", "tarne.partner.noHonorToInvite",
                                       "qorv.common.copperNotEnoughshort", "tarne.partner.noPartner"));

    Ints counts;
    for (const auto* type : {"partner_property_update", "partnerAdd"})
        bus::partner().on(type, [&] { counts.push_back(list.partnerCount()); });
    auto& p = recruit(2);
    // The property event runs while the list is still empty, and partnerAdd runs once the partner
    // is in it.
    EXPECT_THAT(counts, ElementsAre(0, 1));
    EXPECT_EQ(p.userId, selfId);
    // This is 2 to the power of 32, plus 2, so it would shrink to 2 if it were cut to 32 bits.
    EXPECT_EQ(p.exp, 4294967298);
    EXPECT_THAT((Ints{p.fight, p.str, p.magic, p.armor, p.isInTeam, p.level, p.pAtk, p.totalHP, p.currentHP, p.atkSpeed,
                      p.giftLv1, p.giftExp1, p.giftLv2, p.giftExp2, p.hasInherit, p.beInherit}),
                ElementsAre(3, 4, 5, 6, 1, 8, 9, 13, 14, 20, 21, 22, 23, 24, 25, 26));

    // A partner who is recruited again becomes a new object at the old place of the list.
    p.isInMatrix = true;
    recruit(1);
    EXPECT_FALSE(recruit(2).isInMatrix);
    // A message that breaks off adds no partner 3 to the list.
    EXPECT_THROW(receive(31001, i8(0), 3, i64(0)), EndOfData);
    EXPECT_THAT(idsOf(list.getList()), ElementsAre(2, 1));
}

TEST_F(Partners, AreUpdatedInPlace)
{
    auto& partner = recruit(2);
    watch(bus::partner(), {"partner_property_update", "partnerDel"});
    // An unknown id is passed over without an event.
    receive(31005, 404);
    // The update fills the same object, so references and listeners that others hold stay good.
    receive(31005, partnerRecord(2, 50));
    EXPECT_EQ(data.as<PartnerInfo>(), &partner);
    EXPECT_EQ(partner.level, 50);
    EXPECT_THROW(receive(31005, 2, i64(9)), EndOfData);
    EXPECT_NE(partner.exp, 9);

    watch(bus::common(), {"upgradePartner"});
    watch(partner, {"partner_HP_update", "partner_exp_update", "partner_totalHP_update"});
    // Equal values in the second round raise no events, and neither does removing a partner who is
    // already gone.
    for (int twice = 0; twice < 2; ++twice) {
        partner.updateLevel(51);
        partner.updateHP(1);
        partner.updateExp(2);
        partner.updateTotalHP(3);
    }
    list.removeParnterById(2);
    list.removeParnterById(2);
    EXPECT_THAT(announced(), ElementsAre("partner_property_update", "upgradePartner", "partner_HP_update",
                                         "partner_exp_update", "partner_totalHP_update", "partnerDel"));
}

TEST_F(Partners, KeepTheirBattleValuesInBounds)
{
    auto& p = recruit(1);
    watch(p, {"updateBattleInfo"});
    // Sets the value and returns what was really kept, through the comma operator.
    const auto life = [&](int value) { return p.setBattleCurrentHp(value), p.battleCurrentHp(); };
    const auto fury = [&](int value) { return p.setBattleCurrentFury(value), p.battleCurrentFury(); };
    // No totals are set yet. Life is then not capped, while fury is held at 0.
    EXPECT_EQ(life(500), 500);
    EXPECT_EQ(fury(120), 0);
    p.setBattleTotalHp(300);
    p.setBattleTotalFury(80);
    EXPECT_EQ(life(500), 300);
    EXPECT_EQ(fury(120), 80);
    EXPECT_EQ(life(-5) + life(-5) + fury(-5), 0);
    // Nine setter calls give nine events, even when the value stays the same, as with the second
    // -5.
    EXPECT_THAT(announced(), SizeIs(9));
}

TEST_F(Partners, StandInTeamOrder)
{
    recruit(1, 30).isInMatrix = true;
    recruit(2, 50);
    recruit(3, 30).isInMatrix = true;
    recruit(4, 99, false);
    recruit(5, 50);
    recruit(6, 60);
    // Partners 1 and 3 are both in the formation at level 30, so this one point of exp puts 1 in
    // front.
    ++list.getPartnerById(1)->exp;
    // The formation comes first, then the higher level. Partners 2 and 5 are equal, and 5, who has
    // the higher id and came later, goes ahead. Partner 4 is not in the team, so level 99 does not
    // help.
    EXPECT_THAT(idsOf(list.sortAndGetInTeamList()), ElementsAre(1, 3, 6, 5, 2));
    // This list is in order of the ids and does not follow the ranking.
    EXPECT_THAT(idsOf(list.getInTeamList()), ElementsAre(1, 2, 3, 5, 6));
    EXPECT_EQ(list.partnerInTeamCount(), 5);
}

TEST_F(Partners, TakeTalentItemsInTurn)
{
    // With no partners the answer is 0, so a caller must not take it for an id.
    EXPECT_EQ(list.getPartnerByTianfu(), 0);
    table("PartnerTemplateList.txt", {templateRow(1), templateRow(2), templateRow(3), templateRow(4), templateRow(5)});
    recruit(1, 60);
    recruit(2, 30).isInMatrix = true;
    recruit(3, 30).isInMatrix = true;
    recruit(4, 20).isInMatrix = true;
    recruit(5, 0).isInMatrix = true;
    recruit(6, 99); // this partner has no template

    // Each partner who is chosen then learns all talents, so that the next call chooses another one.
    for (const int id : {2, 3, 4, 1, 4}) {
        ASSERT_EQ(list.getPartnerByTianfu(), id);
        // The 36 is the template's giftMaxLv1. Partners in the formation come first, then partner
        // 1 outside it. Once all four are full the call still names one, here 4. Partner 5, at
        // level 0, is not chosen in any round.
        list.getPartnerById(id)->giftLv1 = 36;
    }
    for (const int id : {2, 3, 4}) list.setIsInMatrix(id, false);
    EXPECT_EQ(list.getPartnerByTianfu(), 6);
}

TEST_F(Partners, AreMarkedByTheFormationUnlessItsPanelAsked)
{
    const auto& partner = recruit(2);
    const auto& other = recruit(3);
    const auto formation = [&](int place) {
        // Three entries follow, each with an id and two bytes. Partner 2 is marked with a last
        // byte of 4 and partner 3 is not with 1. Id 404 is unknown and is passed over.
        receive(29001, selfId, i16(3), i64(3), i8(1), i8(1), i64(2), i8(place), i8(4), i64(404), i8(2), i8(4));
    };
    std::vector<int64_t> owners;
    // Two listeners show that each can read the reply from its start, without using it up for the
    // other.
    for (int listeners = 0; listeners < 2; ++listeners)
        bus::matrix().on("enterMatrix",
                         [&](DataEvent& event) { owners.push_back(MatrixModuleEvent::reply(event).readNumber()); });

    formation(5);
    EXPECT_TRUE(partner.isInMatrix && !other.isInMatrix);
    MatrixGetListSocketHandler::sendGetList(9);
    // After the panel's request the replies go to the enterMatrix event and leave the partners
    // alone, so the place stays 5. Two replies to two listeners make the four owners below; the
    // first reply raised no event.
    formation(6);
    formation(6);
    EXPECT_EQ(partner.matrixPos, 5);
    EXPECT_THAT(owners, ElementsAre(selfId, selfId, selfId, selfId));

    // When the system opens, the client asks for the formation by itself. This reply marks the partners.
    SystemOpenTemplateList::addOpenSystem(ModuleType::MATRIX);
    formation(7);
    EXPECT_EQ(partner.matrixPos, 7);
    EXPECT_THAT(sent(), ElementsAre(written(29001, i64(9)), written(29001, selfId)));
}
