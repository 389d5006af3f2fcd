/*
 * Gives objects of many kinds, from buffs, skills and suits to mounts, guilds and partners, to the
 * tips and compares the texts, colours, sizes and layers that come out. A test writes the rows it
 * needs with table and then calls show or showFilled, which return the texts of the tip. After
 * that, tip, lineWith, colourOf and marks look at the tip shown last. Bracketed texts are language
 * keys with the values put into them. The steps of a test share tables, player and clock, so later
 * ones build on what earlier ones set.
 */
#include "TipsGame.h"
#include "game/core/clock/GameTime.h"
#include "game/core/net/SetSocketHandler.h"
#include "game/features/battlefield/GodsBfState.h"
#include "game/features/beast/SaintBeastInfo.h"
#include "game/features/equip/GemTables.h"
#include "game/features/equip/suits.h"
#include "game/features/guild/ClubMainInfo.h"
#include "game/features/guild/ClubTables.h"
#include "game/features/guild/talent/ClubTalents.h"
#include "game/features/mount/RideInfo.h"
#include "game/features/mount/RideSkillInfo.h"
#include "game/features/mount/RideTables.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/skill/SkillItemList.h"
#include "game/features/skill/battleBuffs.h"
#include "game/features/skill/buffs.h"
#include "game/features/tips/kinds/suitTips.h"

namespace {

constexpr int now = 1'700'000'000;

struct Kinds : TipsGame {
    Kinds() { GameTime::synchronise(now, true); }

    // Adds a skill that costs 40 fury and cools down for 1.5 s. The player needs ten times the skill's level.
    static void addSkill(int id, const std::string& type, const std::string& before = {})
    {
        // The hundreds of an id are the skill and the rest is its level: 102 is skill 1 at level
        // 2, which needs player level 20. The description ends in $, which the tip of the beast's
        // skill 502 drops and those of skills 1 and 3 keep.
        table("SkillTemplateList.txt",
              {{id, id / 100, 0, "", "skill " + std::to_string(id / 100), id % 100, 0, id % 100 * 10, before,
                "does " + std::to_string(id) + "$", type + "_skill", "", "", "", "", 40, 1500, 0}});
    }
    bool isOnBattleLayer() const { return tip().parent() == &api().layerManager->getBattleTip(); }
    // Pictures left of x = 120 aren't counted. The suits below expect one mark for a tier in
    // force.
    long marks() const
    {
        return std::ranges::count_if(all<BitmapView>(tip()), [](auto* view) { return view->x() >= 120; });
    }
};

// --- Buffs ---

TEST_F(Kinds, ABuffTellsItsStacksAndItsTime)
{
    // Each effect is multiplied by the stacks and fills one %s: 30 × 3 gives 90, and 7 × 3 gives
    // 21, shown as 0.21 for '*'. Two effects can't fill three places, so the last %s stays.
    table("BuffOutBattleTemplateList.txt",
          {{1, 0, "{1,30,'+'}{2,7,'*'}", "", 0, "gift of %s", "", "%s and %s and %s", i8(1)}});
    const auto buff = create<BuffItemInfo>();
    EXPECT_THAT(show(buff), IsEmpty());
    buff->templateId = 1;
    buff->type = BuffItemInfo::TITLED;
    buff->title = "<b>Ann";
    buff->stackNum = 3;
    EXPECT_THAT(show(buff), ElementsAre("gift of <b>Ann", "90 and 0.21 and %s"));

    buff->restTime = 1;
    buff->restNum = 2;
    // At most two units show. 90,001 s is a day, an hour and a second, and the second is dropped;
    // 3900 s is 1 hour and 05 minutes. Minutes and seconds get two digits, days and hours don't.
    // An end in the past still reads 01 second.
    for (const auto& [seconds, text] : std::initializer_list<std::pair<int, std::string>>{{90'001, "1[lan3]1[lan4]"},
                                                                                          {3900, "1[lan4]05[lan5]"},
                                                                                          {65, "01[lan5]05[lan6]"},
                                                                                          {59, "59[lan6]"},
                                                                                          {-9, "01[lan6]"}}) {
        GameTime::synchronise(now, true);
        buff->endTime = now + seconds;
        EXPECT_THAT(show(buff), IsSupersetOf({"[leftNum]: " + text, std::string("[leftNum2 2]")}));
    }
    // No row has this id, so the name and the description drop out, while the two lines fed by the
    // buff itself remain. The end is still nine seconds ago, hence 01.
    buff->templateId = 404;
    EXPECT_THAT(show(buff), ElementsAre("[leftNum]: 01[lan6]", "[leftNum2 2]"));
}

TEST_F(Kinds, ThreeBuffsHaveTextsOfTheirOwn)
{
    const auto row = [](int id, const char* name) { return Fields(id, 0, "", "", 0, name, "", "força 10%", i8(1)); };
    table("BuffOutBattleTemplateList.txt", {row(100001, "vigour"), row(2, "[lan1]"), row(316002, "blessing")});
    table("MapTemplateList.txt", {{9, 0, 14, "", false, true, "", 0, "", 0, 0, false}});
    selfPlayer().extraPhysical = 40;
    game().godsBfState->godsBlessNum = 35;
    const auto of = [&](int id) {
        const auto buff = create<BuffItemInfo>();
        buff->templateId = id;
        buff->stackNum = 3;
        return show(buff).at(1);
    };
    // 100001 shows the player's extraPhysical, and 2 shows 30% for its three stacks. 316002 keeps
    // the 10% of its row until the current map is 9; then godsBlessNum takes the place of the 10.
    EXPECT_EQ(of(100001), "[lan0]40");
    EXPECT_EQ(of(2), "[lan2]30%");
    EXPECT_EQ(of(316002), "força 10%");
    game().setCurrentMapId(9);
    EXPECT_EQ(of(316002), "força 35%");
}

TEST_F(Kinds, ABattleBuffCountsItsRounds)
{
    table("BuffTemplateList.txt",
          {{1, "", "", "", "", 0, false, "shield", "%f%", ""}, {2, "", "", "", "", 0, false, "fire", "%s %f", ""}});
    const auto buff = create<BattleBuffItemInfo>();
    buff->templateId = 1;
    buff->setEffectNum(1250);
    // 100 rounds are still written as a number; at 101 a fixed text replaces them.
    buff->setRemain(100);
    EXPECT_THAT(show(buff), ElementsAre("shield", "12.5%", "[lan1 100]"));
    EXPECT_TRUE(isOnBattleLayer());
    buff->setRemain(101);
    EXPECT_EQ(show(buff).back(), "[lan0]");
    // %f% takes a hundredth of the effect, so 1250 became 12.5%, while %s takes it whole and a
    // lone %f stays as typed. With -1 rounds left, neither the name nor a line for the rounds
    // shows.
    buff->templateId = 2;
    buff->setRemain(-1);
    EXPECT_THAT(show(buff), ElementsAre("1250 %f"));
}

// --- Skills ---

TEST_F(Kinds, ALearnedSkillShowsItsNextLevelAndWhatThatNeeds)
{
    addSkill(101, "active");
    // Asks for skill 2 at level 1 and skill 3 at level 2. The empty entry and skill 9, which has
    // no row, are left out of the tip.
    addSkill(102, "active", "2,1|3,2||9,9");
    for (const int id : {201, 301, 302}) addSkill(id, "passive");
    game().skillInfo->skillList = {create<SkillItemInfo>(2, 1), create<SkillItemInfo>(3, 1)};
    selfPlayer().setLevel(20);
    // The layer follows the kind of object and not the scene: a learned skill stays off the battle
    // layer during a battle, and a battle slot goes onto it outside one.
    game().isInBattleScene = true;

    const std::string cooldown = "[coldDownTimeValueHtml 1.5]";
    EXPECT_THAT(show(create<SkillItemInfo>(1, 1)),
                ElementsAre("[bigSmall fff6ca skill 1 [lv]1]", cooldown, "[lan1]40", "does 101$", " ", "[lan3]",
                            "[smallSmall fff6ca skill 1 [lv]2]", cooldown, "[lan1]40", "does 102$", " ", "[lan4]",
                            "[lan5]20[lan0]", "skill 2 1[lan0]", "skill 3 2[lan0]"));
    EXPECT_EQ(colourOf("[lan5]"), BLUE_9B);
    EXPECT_EQ(colourOf("skill 2"), BLUE_9B);
    EXPECT_EQ(colourOf("skill 3"), RED_FF);
    EXPECT_FALSE(isOnBattleLayer());

    EXPECT_THAT(show(create<SkillItemInfo>(3, 2)),
                ElementsAre("[bigSmall fff6ca skill 3 [lv]2]", "does 302$", " ", "[lan2]"));
    // On the skill bar the next level is left out, which leaves the name, the cooldown, the cost
    // and the description. Skill 8 has no row, so its tip has no texts.
    EXPECT_EQ(show(create<SkillItemInfo>(1, 1), {.type = "skillPanelBar"}).size(), 4U);
    EXPECT_THAT(show(create<SkillItemInfo>(8, 1)), IsEmpty());

    game().isInBattleScene = false;
    const auto slot = create<BattleSkillItemInfo>(101);
    slot->setNeedFury(15);
    EXPECT_THAT(show(slot), ElementsAre("skill 1", cooldown, "[lan1]15", "does 101$"));
    EXPECT_TRUE(isOnBattleLayer());
    // The tip names what is needed for the first level.
    EXPECT_THAT(show(SkillTemplateList::getSkillById(102)),
                ElementsAre("skill 1", cooldown, "[lan0]40", "does 102$", "[lan1]", "[lan2]10[lan3]"));
}

TEST_F(Kinds, SkillsOfMountsAndBeastsHaveQualities)
{
    for (int id = 401; id <= 406; ++id) addSkill(id, "mount");
    addSkill(502, "sabeast");
    const auto book = create<ItemInfo>();
    book->templateId = addItem(60)->templateId();
    book->rideSkillInfo = create<RideSkillInfo>();
    EXPECT_EQ(show(book).at(0), "item 60");
    book->rideSkillInfo->awakeSkillInfo = create<SkillItemInfo>(4, 5);
    EXPECT_THAT(show(book), IsSupersetOf({"[bigSmall ff3d3d skill 4 [lv]5]", "[smallSmall ffae00 skill 4 [lv]6]"}));
    // Skill 5 has a row for level 2, but as a beast's skill and not a mount's, so the book shows
    // nothing.
    book->rideSkillInfo->awakeSkillInfo = create<SkillItemInfo>(5, 2);
    EXPECT_THAT(show(book), IsEmpty());

    EXPECT_THAT(show(SkillTemplateList::getSkillById(502)), ElementsAre("skill 5", "[tip1][career20]", "does 502"));
    EXPECT_EQ(colourOf("skill 5"), 0x02A9FFU);
}

// --- Suits ---

TEST_F(Kinds, SuitsOfLevelsShowTheTierReachedAndTheNext)
{
    const Fields aura(0, 0, 0, i8(0));
    // 300 and 200 are hundredths of a per cent and show as 3% and 2%. SuitLevel holds the tier
    // reached and its count, then the next tier and its count.
    table("StrengthenAdditionTemplateList.txt", {{5, 10, 300, 200, aura}, {9, 20, 600, 400, aura}});
    EXPECT_THAT(showFilled(&EquipStrengthTip::setInfo, SuitLevel{5, 6, 9, 2}),
                ElementsAre("[allEquipUp 5 6]", "[hasActivated]", "[spSpeed]+10", "[hurtAdd]3%", "[hurtReduce]2%",
                            "[allEquipUpSmall 9 2]", "[unActivity]", "[spSpeed]+20", "[hurtAdd]6%", "[hurtReduce]4%",
                            "[attention]", "[attentionDetail1 9]", "[attentionDetail2]"));
    EXPECT_EQ(colourOf("+10"), GREEN_3D);
    EXPECT_EQ(colourOf("+20"), GREY_8E);
    EXPECT_EQ(showFilled(&EquipStrengthTip::setInfo, SuitLevel{9, 6, 5, 6}).back(), "[hurtReduce]4%");
    // The same tier in both places makes a single part. Its count is 0, so the heading is grey.
    // Its five lines and the three of the note make eight.
    EXPECT_EQ(showFilled(&EquipStrengthTip::setInfo, SuitLevel{5, 0, 5, 0}).size(), 8U);
    EXPECT_EQ(colourOf("[allEquipUp"), GREY_8E);

    table("GodcastAdditionList.txt", {{1, 15, 0, aura}, {2, 30, 80, aura}});
    EXPECT_THAT(showFilled(&EquipGodcastTip::setInfo, SuitLevel{1, 6, 2, 1}),
                ElementsAre("[godcastAllEquipUp 1 6]", "[godcastSpeedUp]+15", "[godcastAllEquipUpSmall 2 1]",
                            "[godcastSpeedUp]+30", "[godcastIgnoreDef 80]", "[godcastAttention]",
                            "[godcastAttentionDetail1]", "[godcastAttentionDetail2]"));
    const auto& lastBonus = lineWith("[godcastIgnoreDef");
    EXPECT_EQ(lineWith("[godcastAttention]").y(), lastBonus.y() + lastBonus.textHeight() + 24);

    // For a level without a row, the tip shows no bonuses.
    table("EquipSoulAdditionList.txt", {{1, "[{4,500,'+'}]"}, {3, "[{4,900,'+'}]"}});
    // Tier 1 has a row but lies below 7, so it isn't offered as the next one.
    EXPECT_THAT(showFilled(&EquipGodcastTip::setInfo, SuitLevel{7, 6, 1, 6}), ElementsAre("[godcastAllEquipUp 7 6]"));
    EXPECT_THAT(showFilled(&EquipSoulAdditionTip::setInfo, SuitLevel{4, 6, SuitLevel::NONE, 0}),
                ElementsAre("[allSoulUp 4 6]", "[hasActivated]"));
    EXPECT_THAT(showFilled(&EquipSoulAdditionTip::setInfo, SuitLevel{1, 6, 3, 2}),
                IsSupersetOf({"[lan4]+500", "[allSoulUpSmall 3 2]", "[lan4]+900"}));
}

TEST_F(Kinds, CountedSuitsHaveOneMarkWhileInForce)
{
    // Tier 1 needs 12 gems and tier 2 needs 18. The state {1, 12, 2, 7} means that tier 1 is in
    // force with 12 and that 7 count towards tier 2.
    table("GemAdditionList.txt", {{1, 12, 3, "{1,50,0}"}, {2, 18, 5, "{1,90,0}"}});
    EXPECT_THAT(showFilled(&GemSuitTip::setTip, GemSuitState{1, 12, 2, 7}),
                ElementsAre("[tipTitle 12 3 [curCount 12 12]]", "[AttLabel ddd16f [lan0] 3de173 50]",
                            "[tipTitleSmall 18 5 [curCount 7 18]]", "[AttLabel 8e8e8e [lan0] 8e8e8e 90]",
                            "[tipContent]"));
    EXPECT_EQ(marks(), 1);
    EXPECT_EQ(showFilled(&GemSuitTip::setTip, GemSuitState{0, 0, 1, 4}).at(0), "[tipTitleSmall 12 3 [curCount 4 12]]");
    EXPECT_EQ(marks(), 0);
    // Naming the same tier twice makes one part: title, bonus and closing text.
    EXPECT_EQ(showFilled(&GemSuitTip::setTip, GemSuitState{2, 18, 2, 18}).size(), 3U);

    table("SpecGemAdditionList.txt", {{1, 6, 4, "[{4,70,'+'}]"}});
    // The 4 matches the third column of the row, not its first. Five of six gems aren't enough, so
    // the bonus is grey.
    EXPECT_THAT(showFilled(&TrinketGemSuitTip::setTip, GemSuitState{4, 5, 0, 0}),
                ElementsAre("[tipTitle 6 4 [curCount 5 6]]", "[AttLabel 8e8e8e [lan4] 8e8e8e 70]", "[tipContent]"));

    table("GemMeltAdditionList.txt", {{8, "[{4,1,'+'}]"}, {16, "[{4,2,'+'}]"}});
    // The sum is 11, with tier 8 reached and 16 next. The count for the reached tier stops at its
    // goal, 8 of 8, while the next one shows the whole 11.
    EXPECT_THAT(showFilled(&GemMixSuiteAdditionTip::setTip, GemMixSum{11, 8, 16}),
                ElementsAre("[tipTitle 8 [curCount 8 8]]", "[lan4]：+1", "[tipTitleSmall 16 [curCount 11 16]]",
                            "[lan4]：+2", "[tipContent 16]"));
    EXPECT_EQ(showFilled(&GemMixSuiteAdditionTip::setTip, GemMixSum{20, 16, 0}).back(), "[lan4]：+2");
}

TEST_F(Kinds, TheBeastsSuitNamesWhoIsAwake)
{
    // Registers the handlers that bring the packets of wake into the beasts' data, so it has to
    // come before the first packet.
    SetSocketHandler::add();
    table("SabeastWakeAdditionList.txt", {{1, 1, "dawn", "[{4,5,'+'}]"}, {2, 2, "noon", ""}});
    table("SabeastWakeList.txt", {{1, 20, 1, "dragon", "", zeros(5)}, {1, 20, 2, "tiger", "", zeros(5)}});
    const auto wake = [&](int beast, int value) {
        connection->receive(60000, Fields(i16(1), i8(beast), zeros(5), 1, value, 0, i8(0), i8(0), i64(0), i16(0)));
    };
    wake(1, 20);
    // One short of the 20 in the tiger's row, so its name stays grey and the count is 1 of 4.
    wake(2, 19);
    EXPECT_THAT(show("", {.type = "beastAwakeSuit"}),
                ElementsAre("[tipTitle dawn [curCount 1 4]]", " ", "[ActiveName ddd16f dragon]",
                            "[ActiveName 8e8e8e tiger]", "[AttLabel 8e8e8e [lan4] 8e8e8e 5]", "[tipDescription]"));
    for (const int beast : {2, 3, 4}) wake(beast, 20);
    EXPECT_THAT(show("", {.type = "beastAwakeSuit"}),
                IsSupersetOf({"[AttLabel ddd16f [lan4] 3de173 5]", "[tipTitle noon [curCount 0 4]]"}));
    EXPECT_EQ(marks(), 1);
}

// --- Mounts ---

TEST_F(Kinds, MountsShowPracticeAndCards)
{
    table("MountPracticeTemplateList.txt", {{1, "", 5}});
    table("MountPracticeLevelTemplateList.txt", {{1, 100, zeros(4), 50, ""}, {2, 200, zeros(4), 110, ""}});
    EXPECT_THAT(show(create<RidePractiseInfo>(1, 1, 35)),
                ElementsAre("[attribute5]", "[practiseProgress 35 100]", "[practiseAttribute [attribute5] 50]", " ",
                            "[practiseNextLevel]", "[practiseAttribute [attribute5] 110]"));
    // Level 2 is the last, so the part for the next level is missing. Level 3 has no row and
    // leaves only the attribute's name.
    EXPECT_EQ(show(create<RidePractiseInfo>(1, 2)).size(), 3U);
    EXPECT_THAT(show(create<RidePractiseInfo>(1, 3)), ElementsAre("[attribute5]"));

    // The 150 shows as +1.5%, and each {1} in the description turns into a line break.
    table("MountTransformTemplateList.txt",
          {{1, "deer", 1, 2, 3, 4, 5, 150, i8(1), "a{1}b{1}c", 0, "", zeros(3), "shop", zeros(3), "", zeros(3)}});
    EXPECT_THAT(show(RideStyleCardTemplateList::getTemplateInfo(1)),
                ElementsAre("deer", "[lan0]", "[lan1] +1", "[lan2] +2", "[lan3] +3", "[lan4] +4", "[lan5] +5",
                            "[lan6] +1.5%", "[lan7]", "a\nb\nc", "[lan8]", "shop"));
    EXPECT_EQ(colourOf("deer"), 0x00E900U);

    EXPECT_THAT(show(create<RideInfo>()), IsEmpty());
    // A tip is there all the same, which the empty list of texts alone wouldn't tell.
    EXPECT_EQ(tipLayer().count(), 1);
}

// --- The guild ---

TEST_F(Kinds, GuildSkillsAndTheTalentsInForce)
{
    table("GuildSkillTemplateList.txt", {{2, 1, 10, 0, 0}, {2, 2, 22, 0, 0}, {5, 1, 7, 0, 0}});
    // The flag adds the next level after the three lines of the current one. Skill 5 has no second
    // level, so even with the flag it ends with its own description.
    EXPECT_THAT(show(ClubSkillTemplateList::getSkillProp(2, 1), {.flag = true}),
                ElementsAre("[lan0]", "[college_effectTip2 9bd2e6 10]", "[college_effectDescTip2]", "[lan1]",
                            "[college_effectTip2 9bd2e6 22]"));
    EXPECT_EQ(show(ClubSkillTemplateList::getSkillProp(2, 1)).size(), 3U);
    EXPECT_EQ(show(ClubSkillTemplateList::getSkillProp(5, 1), {.flag = true}).back(), "[college_effectDescTip0]");

    // The talents are in force, for the transport, run out, and of a level without a row.
    game().playerClubTalentSkill->skillList.clear();
    std::vector<Fields> talents;
    std::vector<Fields> levels;
    for (int id = 1; id <= 4; ++id) {
        talents.emplace_back(id, "", i8(id == 2 ? 1 : 2), "luck", i8(1), "");
        levels.emplace_back(id, i8(id == 4 ? 1 : 0), 25, zeros(3), i8(0));
        const auto& talent = game().playerClubTalentSkill->skillList.emplace_back(create<TalentSkillInfo>(id));
        // 7230 s are 2 hours and half a minute, shown as 2 and 0. An end at exactly now already
        // counts as run out.
        talent->validTime = id == 3 ? now : now + 7230;
    }
    table("GuildTalentSkillTemplateList.txt", talents);
    table("GuildTalentSkillupgradeTemplateList.txt", levels);
    EXPECT_THAT(show("", {.type = "clubTalentSkill"}),
                ElementsAre("[tipTitle]", "luck:+25[tipleftTime 2[lan4]0[lan5]]"));
}

TEST_F(Kinds, TheUpkeepCountsDownWhileItShows)
{
    EXPECT_THAT(show("", {.type = "clubRepairTip"}), IsEmpty());
    game().clubInfo = create<ClubMainInfo>();
    // Above an hour, minutes are rounded up: 7199 s become 120 minutes, shown as 2 hours and 0,
    // and 3601 s become 61. From 1800 s down, a fixed text replaces the time. 1801 comes last so
    // that the next step can let it run past that limit.
    for (const auto& [seconds, text] : std::initializer_list<std::pair<int, std::string>>{{86400, "1[lan0]0[lan1]"},
                                                                                          {7199, "2[lan1]0[lan2]"},
                                                                                          {3601, "1[lan1]1[lan2]"},
                                                                                          {1800, "[lan6]"},
                                                                                          {-5, "[lan6]"},
                                                                                          {1801, "30[lan2]1[lan3]"}}) {
        GameTime::synchronise(now, true);
        game().clubInfo->clubNextRepairTime = now + seconds;
        EXPECT_THAT(show("", {.type = "clubRepairTip"}), ElementsAre("[lan5]" + text));
    }

    // Keeps the tip alive after hide, so that the last check can still ask about it.
    const Ref shown = &tip();
    const double width = shown->width();
    game().clubInfo->clubMoney = 1;
    // A little over a second takes the 1801 s to the limit. The open tip also reads the money
    // anew, so both parts of its line change without another show.
    stage.pass(1100);
    EXPECT_THAT(textsIn(*shown), ElementsAre("[lan4][lan6]"));
    EXPECT_LT(shown->width(), width);
    tips.hide();
    EXPECT_FALSE(api().tickManager->inTick(cast<ITick>(shown)));
}

// --- Partners and the figures of battles ---

struct Partners : Kinds {
    Partners()
    {
        addSkill(101, "active");
        table("PartnerTemplateList.txt",
              {{1, "Mei", 3, false, 0, 0, 50, 500, 0, 101, 12, 1234567, 8, 200, zeros(18), "", 1, 0, 0, 2, zeros(3)}});
        partner->setTemplateId(1);
        partner->level = 9;
    }
    Ref<PartnerInfo> partner = create<PartnerInfo>();
};

TEST_F(Partners, OneToRecruitShowsPowerAndPrice)
{
    table("PartnerGiftTemplateList.txt", {{1, 1, "calm", "more magic +5", ""}});
    auto& mei = *PartnerTemplateList::getTemplate(1);
    mei.str_up = 3;
    selfPlayer().userMoney->copper = 500;
    selfPlayer().reputation = 49;
    EXPECT_THAT(show(&mei), ElementsAre("Mei", "[lan0]1", testing::_, "[lan2]天师", "[lan3]200", "[lan4 12     3.0]",
                                        "[lan5 8      0.0]", "[lan6 1234567 0.0]", "[lan7]skill 1", "does 101$",
                                        "[lan8]calm", "[lan9 moremagic ]", "[lan12]", "[lan13]500", "[lan14]50"));
    // Copper equal to the price is enough, while the reputation is one short of 50. "[lan14]" has
    // seven characters, so position 7 is the first digit of the price.
    EXPECT_EQ(colourOf("500"), BLUE_9B);
    EXPECT_EQ(lineWith("[lan14]").formatAt(7).color, RED_FF);

    // The power consists of 100 for life, 86 + 2 for defence, −400 for chances, 40 for speed, 3.2 for each attack, and
    // 71.6.
    mei.partnerInt = 20;
    mei.int_up = 3.9;
    mei.cri = mei.re_block_up = 5;
    mei.sp = 2;
    mei.sp_up = mei.damage_add = mei.damage_del = mei.isRecruit = 1;
    EXPECT_THAT(show(&mei), testing::AllOf(Contains("[lan1]267"), Not(Contains("[lan12]"))));
    // This lowers the attack by 40, and 40 × 3.2 is 128, the gap between 267 and 139.
    mei.partnerCareer = 1;
    EXPECT_THAT(show(&mei), Contains("[lan1]139"));
}

TEST_F(Partners, AnOwnOneShowsItsValuesOrFollowsTheBattle)
{
    partner->fight = 1;
    partner->totalHP = 2;
    partner->str = 3;
    partner->armor = 4;
    partner->magic = 5;
    EXPECT_THAT(show(partner, {.type = "normal"}),
                ElementsAre("Mei", "[lan0]9", "[lan1]1", "[lan2]天师", "[lan3]2", "[lan4]3", "[lan5]4", "[lan6]5",
                            "[lan7]skill 1", "does 101$"));

    partner->setBattleTotalHp(900);
    partner->setBattleCurrentHp(800);
    // The tip's limit is the 40 fury that skill 101 costs and not this 100. Fury above it isn't
    // capped, as 70/40 shows below.
    partner->setBattleTotalFury(100);
    EXPECT_THAT(show(partner), ElementsAre("Mei", "(Lv.9)", "[life4]", "[fury4]", "800/900", "0/40"));
    EXPECT_TRUE(isOnBattleLayer());
    EXPECT_EQ((Point{tip().width(), tip().height()}), (Point{150, 80}));
    partner->setBattleCurrentHp(300);
    partner->setBattleCurrentFury(70);
    EXPECT_THAT(textsIn(tip()), IsSupersetOf({"300/900", "70/40"}));

    // Once hidden, the tip must have stopped listening to the partner, even while something still
    // holds it.
    const Ref held = &tip();
    tips.hide();
    EXPECT_FALSE(partner->has("updateBattleInfo"));
}

TEST_F(Kinds, AMonsterGrowsByTheEffectOfItsPlace)
{
    LanguageManager::setup("qorv.friends.mainPanel_levelTxt:level：{1}：rest");
    table("MatrixEffectTemplateList.txt", {{4, 0, "[{5,120,'+'},{7,40,'-'}]", "", "front", "first"}});
    const auto monster = create<BattleIllusionItemInfo>(1, 1);
    monster->level = 40;
    monster->totalHp = monster->currentHp = 90.5;
    EXPECT_THAT(show(monster), ElementsAre("level：40", "90/90"));
    EXPECT_EQ((Point{tip().width(), tip().height()}), (Point{200, 110}));
    monster->currentHp = -7;
    monster->emit("change");
    EXPECT_EQ(textsIn(tip()).back(), "0/90");

    monster->matrixTempId = 4;
    EXPECT_THAT(show(monster), IsSupersetOf({"[matrixCellSkillTitle front]", "[lan5]：+120", "[lan7]：-40"}));
    const double described = lineWith("first").height();
    // The plain tip is 110 high. The second bonus starts below that by the height of the
    // description, and the whole tip grows by that height plus 30.
    EXPECT_EQ(lineWith("-40").y(), 110 + described);
    EXPECT_EQ(tip().height(), 140 + described);
}

} // namespace
