/*
 * Checks skills, the shortcut bar and buffs by driving the game from outside: a test loads small
 * tables, delivers server messages through receive(), and compares the resulting model with the
 * events heard() returns and the requests sent() returns. The order of events and the width of
 * each message field, such as i8 or i16, are part of what is checked. Reading heard() also empties
 * it, so each expectation covers just the events since the one before. Listeners are attached
 * after set-up calls whose events should not count.
 */
#include "game/core/app/SystemDateInfo.h"
#include "game/core/common/Registrar.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/BattleGMInfo.h"
#include "game/features/skill/SkillAdditionType.h"
#include "game/features/skill/SkillItemList.h"
#include "game/features/skill/SkillMessages.h"
#include "game/features/skill/battleBuffs.h"
#include "support/ListeningGame.h"
#include "support/systemRows.h"

using namespace SkillTemplateList;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

// The defaults give a level 1 active skill of career 1, so a test names only the columns it cares
// about. Rows are filled by position, so reordering these members would silently change the tests
// below.
struct SkillRow {
    int templateId = 0;
    int level = 1;
    std::string type = "active_skill";
    int career = 1;
    int place = 0;
    int needLevel = 0;
    std::string name = "Blow";

    // The first number is the skill id, templateId * 100 + level: template 12 at level 3 becomes
    // 1203, the id that getSkillById() is asked for. A level of 100 or more would run into the ids
    // of the next template.
    Fields fields() const
    {
        return {Fields(templateId * 100 + level, templateId, place, "icon", name, level, career, needLevel),
                Fields("10,1|11,2", "Hurts", type, "enemy", "push", "script", "[{3,120,'+'}]", 25, 3000, 4)};
    }
};

struct Skill : ListeningGame {
    static void rows(const std::vector<SkillRow>& all)
    {
        std::vector<Fields> fields;
        fields.reserve(all.size());
        for (const auto& row : all) fields.push_back(row.fields());
        table("SkillTemplateList.txt", fields);
    }

    // Starts a cooldown as a used skill would. The time of use is stored first, so that it is
    // already in place when the flag starts the cooldown.
    static void use(UsableSkill& skill)
    {
        skill.setLastUseTime(game().systemDate->getSystemDate().milliseconds);
        skill.setInCooldown(true);
    }

    // Both references are bound once, after the ListeningGame base is built, so game() must
    // already own the two lists by then and keep the same ones for the whole test.
    SkillItemList& skills = *game().skillInfo;
    SkillShortCutList& bar = *game().skillShortCut;
};

TEST_F(Skill, ARowOfTheTableIsRead)
{
    rows({{12, 3, "active_skill", 2, 6, 30}});
    const auto& skill = *getSkillById(1203);
    EXPECT_THAT(std::tuple(skill.templateId(), skill.place, skill.iconPath(), skill.name, skill.skillLv,
                           skill.needCareer, skill.needLevel, skill.preSkill),
                FieldsAre(12, 6, "icon", "Blow", 3, 2, 30, ElementsAre("10,1", "11,2")));
    // The value 120 comes out of the text "[{3,120,'+'}]", and icon type 4 is padded to three
    // digits, "004".
    EXPECT_THAT(std::tuple(getSkillDescById(1203), skill.activeTargetType, skill.pushTarget, skill.battleScript,
                           skill.attributesList.at(0).attriValue, skill.needAnger, skill.coldDownTime(),
                           getTypeIconPath(skill.iconType)),
                FieldsAre("Hurts", "enemy", "push", "script", 120, 25, 3000, "004"));
    // Lookups that find nothing give an empty text: 1204 would be level 4 of template 12, which
    // has no row.
    EXPECT_EQ(getSkillDescById(1204), "");
    EXPECT_EQ(getTypeIconPath(0) + getTypeIconPath(7), "");
}

TEST_F(Skill, TypesDecideWhereASkillIsListed)
{
    // The type names are matched with their case, so "Active_skill" falls to code 0, neither
    // listed nor an attack. Being listed and being an attack are separate: a passive skill has
    // only the first, a default skill only the second.
    const struct {
        std::string type;
        int code;
        bool listed, attacks;
    } cases[]{{"active_skill", 1, true, true},  {"passive_skill", 2, true, false}, {"default_skill", 3, false, true},
              {"mount_skill", 4, false, false}, {"sabeast_skill", 5, false, true}, {"Active_skill", 0, false, false}};
    for (const auto& [type, code, listed, attacks] : cases) {
        // The code also serves as the place, which is what contains() looks for. The template is
        // code + 1, so that the case with code 0 still gets a template id above zero.
        rows({{code + 1, 1, type, 3, code}});
        EXPECT_EQ(getSkillByTemplateLv(code + 1, 1)->activeType, code);
        EXPECT_EQ(getSkillByTemplateLv(code + 1, 1)->isAttack(), attacks) << type;
        EXPECT_EQ(getList(3)->contains(code), listed) << type;
    }
    // Careers 12 and 0 have no list of their own, and their rows must not slip into the list of
    // career 1.
    rows({{20, 1, "active_skill", 12}, {21, 1, "active_skill", 0}});
    EXPECT_THAT(*getList(1), IsEmpty());
    EXPECT_FALSE(getList(0) || getList(4));
}

TEST_F(Skill, TheLaterRowReplacesButPanelsAndBeastsKeepTheFirst)
{
    // Two rows share the id 502 and two passive skills share place 3 of career 2. The lookups by
    // id and by level take the later row, while the panel and the beast list keep the earlier one.
    rows({{5, 2, "sabeast_skill", 0, 0, 2, "First"},
          {5, 2, "sabeast_skill", 0, 0, 2, "Second"},
          {5, 1, "sabeast_skill", 0, 0, 2},
          {6, 1, "sabeast_skill", 0, 0, 3},
          {7, 1, "passive_skill", 2, 3},
          {8, 1, "passive_skill", 2, 3}});
    EXPECT_EQ(getSkillById(502)->name, "Second");
    EXPECT_EQ(getSkillByTemplateLv(5, 2)->name, "Second");
    EXPECT_FALSE(getSkillByTemplateLv(5, 3));
    EXPECT_EQ(getTotalLv(5), 2);
    EXPECT_EQ(getTotalLv(4), 0);
    EXPECT_EQ(getList(2)->at(3)->skillId, 701);

    // The level 2 row was read first, yet it stands at index 1, after level 1. Its duplicate is
    // dropped, which leaves two entries here and three for the whole type.
    const auto ofBeast = getListByType(TYPE_SAINTBEAST, BAI_HU);
    ASSERT_EQ(ofBeast.size(), 2U);
    EXPECT_EQ(ofBeast[1]->name, "First");
    EXPECT_EQ(getListByType(TYPE_SAINTBEAST).size(), 3U);
    EXPECT_THAT(getListByType(TYPE_ACTIVE), IsEmpty());
}

TEST_F(Skill, TheTableOfLevelTextsIsReadWithoutAHead)
{
    // The leading 3 is the number of rows. The fields go straight to the table's loader because
    // this table has no head.
    const Fields file{3, Fields(7, 1, i8(1), "old", "old"), Fields(7, 1, i8(2), "Hurts", "More"),
                      Fields(8, 1, i8(0x85), "Odd", "")};
    loadFields(features().tables().at("PerLVSkillTemplateList.txt").load, file);
    EXPECT_THAT(*PerLVSkillTemplateList::getTemplate(7, 2), FieldsAre(7, 2, "Hurts", "More"));
    // The second row for 7 has taken the place of the first, though their level bytes differ, so
    // level 1 is no longer found.
    EXPECT_FALSE(PerLVSkillTemplateList::getTemplate(7, 1));
    // The level is read as a signed byte: 0x85 is 133, and 133 - 256 = -123.
    EXPECT_EQ(PerLVSkillTemplateList::getTemplate(8, -123)->desc, "Odd");
    EXPECT_FALSE(PerLVSkillTemplateList::getTemplate(9, 1));
}

// --- Cooldowns ---

TEST_F(Skill, ACooldownEnds200MillisecondsLate)
{
    rows({{12}});
    const auto skill = create<SkillItemInfo>(12, 1);
    listen(*skill, {"cooldownUpdate"});
    use(*skill);
    // Setting a running cooldown again is silent: the two events expected below are one for the
    // start and one for the end.
    skill->setInCooldown(true);
    // The row gives 3000 ms and the skill is ready 200 ms after that. At 3160 ms it still waits;
    // 40 ms more bring it to 3200.
    pass(3160);
    EXPECT_TRUE(skill->isInCooldown());
    pass(40);
    EXPECT_FALSE(skill->isInCooldown());
    EXPECT_THAT(heard(), ElementsAre("cooldownUpdate", "cooldownUpdate"));

    use(*skill);
    // Set after the skill was used, so it must act on a cooldown that is already running. The 3000
    // ms fall away but the 200 ms remain.
    BattleGMInfo::SKILL_ZERO_CD() = 1;
    pass(200);
    EXPECT_FALSE(skill->isInCooldown());
}

TEST_F(Skill, TheEndOfABattleUnlocksAndReadies)
{
    rows({{12}});
    const auto skill = create<SkillItemInfo>(12, 1);
    listen(*skill, {"cooldownUpdate", "lockUpdate"});
    // A lock that is already set is not announced again, whereas each forced cooldown below is,
    // with its own number in the event.
    skill->setLock(true);
    skill->setLock(true);
    skill->setInCooldownForce(true, 5.5);
    skill->setInCooldownForce(true, 6.5);
    skill->cooldownInBattleFin();
    pass(80);
    EXPECT_THAT(heard(),
                ElementsAre("lockUpdate", "cooldownUpdate 5.5", "cooldownUpdate 6.5", "lockUpdate", "cooldownUpdate"));
}

TEST_F(Skill, OneWithoutARowCoolsDownAndMayGoInsideItsOwnEvent)
{
    auto slot = create<BattleSkillItemInfo>(404);
    EXPECT_EQ(slot->needFury(), 0);
    use(*slot);
    // The weak reference does not keep the item alive, so it shows whether the item is really gone
    // after the event.
    const Weak<BattleSkillItemInfo> watched = slot;
    // The handler drops the last owner while the item is still sending its event, so the item has
    // to stay alive until the sending is done. It is attached after use(), so the start of the
    // cooldown does not trigger it.
    slot->on("cooldownUpdate", [&](Event&) { slot = nullptr; });
    pass(280);
    EXPECT_FALSE(watched);

    rows({{12}});
    slot = create<BattleSkillItemInfo>(1201);
    EXPECT_EQ(slot->needFury(), 25);
}

// --- Messages ---

TEST_F(Skill, AListReplacesTheLearnedSkills)
{
    rows({{12, 3, "active_skill", 1, 1}, {13, 1, "active_skill", 1, 2}});
    receive(20015, 2, Fields(i16(4), i8(1), 12), Fields(i16(5), i8(1), 13));
    listen(skills, {"addSkill", "removeSkill", "updateSkillPoint", "UPDATE_SKILL_NO"});
    listen(bar, {"updateShortCut"});
    listen(bus::navigation(), {"showNavigationEffect"});
    const std::string refreshed = R"(updateShortCut {"type":0,"place":4})";

    // Six points, scheme 2 and three skills with their levels. Skill 99 has no row but is still
    // kept, which is why the list has three entries.
    receive(20014, i8(6), i8(2), 3, Fields(12, i16(3)), Fields(99, i16(1)), Fields(13, i16(1)));
    EXPECT_THAT(heard(), ElementsAre("UPDATE_SKILL_NO", "updateSkillPoint", "addSkill",
                                     R"(showNavigationEffect {"type":12,"param":6})", refreshed));
    EXPECT_EQ(skills.skillScheme(), 2);
    EXPECT_EQ(skills.getSkillById(12)->getTemplate(), getSkillById(1203));
    // The result follows the order of the places asked for, and place 9, which no skill has, is
    // skipped.
    EXPECT_THAT(skills.getSkillByPlace(std::array{2, 9, 1}), ElementsAre(skills.getSkills()[2], skills.getSkills()[0]));

    // The count promises two billion skills but one follows. The whole message must be read before
    // the old list is touched, otherwise the failure would leave a half-replaced list.
    EXPECT_THROW(receive(20014, i8(1), i8(1), 2'000'000'000, Fields(12, i16(4))), EndOfData);
    EXPECT_THAT(heard(), IsEmpty());
    EXPECT_EQ(skills.getSkills().size(), 3U) << "a cut list replaces nothing";

    // The points byte 0xFF is read as -1. The old skills are announced as removed in list order
    // before the other events, and no points effect follows.
    receive(20014, i8(0xFF), i8(2), 0);
    EXPECT_THAT(heard(), ElementsAre("removeSkill 12", "removeSkill 99", "removeSkill 13", "UPDATE_SKILL_NO",
                                     "updateSkillPoint", "addSkill", refreshed));
    EXPECT_EQ(skills.restSkillPoint(), -1);
    EXPECT_THAT(skills.getSkills(), IsEmpty());
}

TEST_F(Skill, ThePointsEffectWaitsForTheSystemToOpen)
{
    versionedTable("SystemOpenTemplateList.txt", closedSystems({12}));
    bar.updateShortCut(0, 1, 12);
    listen(bar, {"updateShortCut"});
    listen(bus::navigation(), {"showNavigationEffect"});
    receive(20014, i8(6), i8(1), 0);
    bus::navigation().emit("appendNewBtns");
    EXPECT_THAT(heard(), IsEmpty());

    // The effect must carry the points at the time it is shown, 7, and not the 6 of the message
    // that made it wait. The second "appendNewBtns" brings nothing, since the wait ends with the
    // first effect.
    skills.setRestSkillPoint(7);
    SystemOpenTemplateList::addOpenSystem(12);
    bus::navigation().emit("appendNewBtns");
    bus::navigation().emit("appendNewBtns");
    EXPECT_THAT(heard(), ElementsAre(R"(showNavigationEffect {"type":12,"param":7})"));
}

TEST_F(Skill, TheBarEmptiesItsEightPlacesFirst)
{
    receive(20015, 3, Fields(i16(3), i8(1), 42), Fields(i16(9), i8(2), 43), Fields(i16(-7), i8(1), 44));
    listen(bar, {"updateShortCut"});
    // Eight events empty places 0 to 7, then two come from the records: 10 in all. Place 3 is
    // lost, place 9 lies outside the eight and stays, and the id 0 clears place -7.
    receive(20015, 2, Fields(i16(1), i8(2), 45), Fields(i16(-7), i8(1), 0));
    const Texts events = heard();
    ASSERT_EQ(events.size(), 10U);
    EXPECT_EQ(events[7], R"(updateShortCut {"type":0,"place":7})");
    EXPECT_EQ(events[8], R"(updateShortCut {"type":2,"place":1})");
    EXPECT_THAT(bar.getItemList(), ElementsAre(FieldsAre(1, FieldsAre(2, 45)), FieldsAre(9, FieldsAre(2, 43))));
}

TEST_F(Skill, APartnerInTheTeamLendsItsAssaultSkill)
{
    table("PartnerTemplateList.txt", {{5, "Mei", 1, true, counting(1, 28), "", counting(1, 6), 70}});
    const auto partner = create<PartnerInfo>();
    partner->setTemplateId(5);
    game().partnerList->addPartner(partner);
    EXPECT_FALSE(skills.getSkillByTempId(70));
    // The skill is found only while the partner is in the team. Its id is 70 * 100 + 1 = 7001,
    // level 1, and it is lent at lookup without joining the learned skills.
    partner->isInTeam = true;
    ASSERT_TRUE(skills.getSkillByTempId(70));
    EXPECT_EQ(skills.getSkillByTempId(70)->skillId(), 7001);
    EXPECT_THAT(skills.getSkills(), IsEmpty());
}

TEST_F(Skill, RequestsHaveTheRightCodesAndFields)
{
    SkillLearnOrUpdateSocketHandler::send(1203);
    PlayerDragSkillSocketHandler::send(1, 123);
    PlayerDragSkillSocketHandler::send(1, 123, 2, 5);
    // A zero in either of the last two arguments stops the request and shows a notice, hence two
    // notices and no message. Left out, both are sent as -1.
    PlayerDragSkillSocketHandler::send(1, 123, 0, 3);
    PlayerDragSkillSocketHandler::send(1, 123, 3, 0);
    BuffUpdataSocketHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(20013, 1203), written(20016, i8(1), 123, i16(-1), i16(-1)),
                                    written(20016, i8(1), 123, i16(2), i16(5)), written(20012)));
    EXPECT_EQ(noticed(), Texts(2, "qorv.core.socketHandlers.skill.PlayerDragSkillSocketHandler.lan0"));
}

TEST_F(Skill, EffectsHaveNames)
{
    using namespace SkillAdditionType;
    EXPECT_EQ(getStringByType(37), "qorv.common.hurtYao");
    EXPECT_EQ(getStringByType(PARALYSIS), "qorv.common.blood");
    EXPECT_EQ(getStringByType(73), "");
    // The name for type 61 depends on the player's career, the index here. Careers 0 and 4 have no
    // name.
    const Texts attacks{"", "qorv.common.mumpAttack", "qorv.common.magicAttack", "qorv.common.farAttack", ""};
    for (int career = 0; career < 5; ++career) {
        selfPlayer().career = career;
        EXPECT_EQ(getStringByType(61), attacks[static_cast<size_t>(career)]);
    }
    for (const int type : {250, 502, 503, 504, 505}) EXPECT_FALSE(needShowNum(type));
    for (const int type : {73, 501}) EXPECT_TRUE(needShowNum(type));
}

// --- Buffs ---

TEST_F(Skill, TheRecordOfABuffDependsOnItsState)
{
    table("BuffOutBattleTemplateList.txt", {{7, 1, "{1,5,'+'}", "all", 60, "Weak", "w", "", i8(2)},
                                            {7, 2, "{1,9,'+'}", "all", 60, "Strong %s", "s", "Up %s", i8(1)}});
    std::vector<Ref<BuffItemInfo>> buffs;
    bus::common().on("buffDataUpdate", [&](DataEvent& event) { buffs.push_back(event.data.as<BuffItemInfo>()); });
    // The state byte decides how much follows: states 0 and 9 carry only an id, 1 adds the numbers
    // and 2 also a title. Reading the wrong length for one record would shift all those after it.
    receive(20012, i16(4), Fields(i8(0), 6), Fields(i8(2), 7, i16(2), i16(3), i16(4), 3600, "Lin"), Fields(i8(9), 8),
            Fields(i8(1), 7, i16(5), i16(1), i16(0), INT32_MAX));

    ASSERT_EQ(buffs.size(), 4U);
    EXPECT_EQ(buffs[0]->endTime, loginTime);
    const auto& titled = *buffs[1];
    EXPECT_THAT(std::tie(titled.stackNum, titled.restNum, titled.restTime, titled.endTime, titled.title),
                FieldsAre(3, 4, 3600, loginTime + 3600, "Lin"));
    const auto& row = *titled.getTemplate();
    EXPECT_THAT(std::tuple(row.effect_value, row.iconPath(), row.descript, row.isBenefit),
                FieldsAre("{1,9,'+'}", "s", "Up %s", true));
    EXPECT_FALSE(BuffTemplateList::getBuffByName("Weak")->isBenefit);
    // Level 5 of buff 7 has no row. Its rest time is INT32_MAX, so adding it to the login time
    // must not wrap around in 32 bits.
    EXPECT_FALSE(buffs[3]->getTemplate());
    EXPECT_GT(buffs[3]->endTime, loginTime);
}

TEST_F(Skill, BattleBuffsAreReadAndAnnounceTheirChanges)
{
    const auto row = [](int id, const char* beneficial) {
        return Fields(id, "type", "effect", beneficial, "stack", 15, true, "Rage", "By %s", "rage");
    };
    table("BuffTemplateList.txt", {row(1, "true"), row(2, "TRUE"), row(3, "True")});
    const auto buff = create<BattleBuffItemInfo>();
    for (const int id : {1, 2, 3}) {
        buff->templateId = id;
        // "true" and "TRUE" count as beneficial, but the mixed form "True" of row 3 does not.
        EXPECT_EQ(buff->getTemplate()->buffOrDebuff, id < 3);
    }
    const auto& kind = *buff->getTemplate();
    EXPECT_THAT(
        std::tuple(kind.type, kind.effectType, kind.stackType, kind.effectValue, kind.name, kind.des, kind.iconPath()),
        FieldsAre("type", "effect", "stack", 15, "Rage", "By %s", "rage"));
    listen(*buff, {"BattleBuffUpdate"});
    buff->setRemain(0);
    EXPECT_THAT(heard(), ElementsAre("BattleBuffUpdate"));

    using namespace BattleBuffMovieTemplateList;
    // Both rows are named "burn"; the lookup by type returns the one read first, while the second
    // can still be reached by its id 9.
    table("BuffMovieTemplateList.txt", {{counting(7, 15), "burn"}, {counting(9, 17), "burn"}});
    EXPECT_THAT(*getBuffMovieInfoByType("burn"), FieldsAre(7, 8, 9, 10, 11, 12, 13, 14, 15));
    EXPECT_TRUE(getBuffMovieInfo(9));
    EXPECT_FALSE(getBuffMovieInfoByType("frost"));
    // With a row of id 0 in the table, an unknown type gets that row; without it, as above, the
    // lookup finds nothing.
    table("BuffMovieTemplateList.txt", {{counting(0, 8), "plain"}});
    EXPECT_EQ(getBuffMovieInfoByType("frost"), getBuffMovieInfo(0));
}

} // namespace
