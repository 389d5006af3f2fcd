/*
 * Checks how the battle tables are read and how skills, effects, sounds and backgrounds are found
 * in them. A test fills one or more tables in memory and then asks the lookup functions for the
 * finished entries. Many rows are damaged on purpose, to pin down which part falls back to a
 * default. Where a skill names effects, and these name movies and further effects, those tables
 * are filled before the skill's row.
 */
#include "Battle.h"
#include "game/core/common/Registrar.h"
#include "game/core/service/settings.h"
#include "game/world/battle/BattleBackgroundTemplateList.h"
#include "game/world/battle/SkillTables.h"
#include "game/world/battle/SoundTables.h"
#include "game/world/battle/actionInfos.h"
#include "game/world/effect/particle/moves.h"

using testing::ElementsAre;

namespace {

struct BattleTables : Battle {
    static Fields effect(int id, int movie, const char* extra = "") { return {id, 1, "", 2, 3, movie, extra}; }
    // Loads a table of this one row and finds it again by its own skill id, so what the caller
    // gets has gone through the parser.
    static const SkillActionTemplateInfo& row(const SkillRow& fields)
    {
        table("SkillActionTemeplateList.txt", {fields});
        return *SkillActionTemplateList::getSkillActionInfo(fields.skillId);
    }
};

SkillActionParamInfo attack(std::string_view text)
{
    SkillActionParamInfo params(SkillPhraseType::ATTACK_PHRASE);
    params.parse(text);
    return params;
}

} // namespace

TEST_F(BattleTables, ReadAnEffectWithItsExtras)
{
    table("SkillEffectTemplateList.txt",
          {effect(7, 1), {7, 4, "3||x", 2, 3, 900, "xScale:1.5:9,blendMode:add,speed:,yScale,:5,xDeflection:1e999"}});
    const auto& effect = *SkillEffectTemplateList::getSkillEffectInfo(7);
    EXPECT_EQ(std::tuple(effect.type, effect.layer, effect.cycleTime, effect.path), std::tuple(4, 2, 3, 900));
    EXPECT_THAT(effect.callbackFrames, ElementsAre(3, 0, 0));
    EXPECT_EQ(effect.exParamDict.size(), 5U);
    EXPECT_TRUE(effect.param("xScale").same(1.5));
    EXPECT_TRUE(effect.param("blendMode").same("add"));
    // An empty value reads as 0 and doesn't give way to the 85. A missing colon, plain text, an
    // overflow such as 1e999 and an absent key do give the default.
    EXPECT_EQ(effect.number("speed", 85), 0);
    for (const auto* key : {"yScale", "blendMode", "xDeflection", "absent"}) EXPECT_EQ(effect.number(key, 1), 1) << key;
    EXPECT_FALSE(SkillEffectTemplateList::getSkillEffectInfo(8));
}

TEST_F(BattleTables, ReadASkillsPresentation)
{
    // The first pair of brackets is the shake of the hit, the second that of the cast, and text
    // outside them is skipped. Inside, $ parts the frames, the darkenings, the zooms and the flag.
    const auto& skill = row({.chargeParam = "moveSpeed:12,moveOffset:-30|4",
                             .attackParam = "moveSpeed:1:2",
                             .shake = "x[5,-5,0${12,ff0000,0.5},{10,00ff00,1}${8,1.2}$1] and [7]",
                             .black = "1,ff0000,0.5,10,2,3",
                             .overDelay = -2,
                             .extra = "a:1:2,:x,b,a:3:4"});
    EXPECT_EQ(std::tuple(skill.meleeRange, skill.actionIndex, skill.isEsoteric, skill.hitTimes, skill.deadType,
                         skill.attackOverDelay),
              std::tuple(120, 3, 1, 6, 4, -2));
    EXPECT_THAT(skill.callbackFrames, ElementsAre(0));
    EXPECT_EQ(skill.chargeParam.getMoveSpeed(), 12);
    EXPECT_EQ(skill.chargeParam.getMoveOffset(), (Point{-30, 4}));
    EXPECT_EQ(skill.attackParam.getMoveSpeed(), 6);
    // The later a replaces the earlier one, and what follows its second colon is dropped. A piece
    // without a key is left out, a key without a value is kept.
    EXPECT_THAT(skill.extraParam, ElementsAre(std::pair("a", "3"), std::pair("b", "")));

    const auto& shake = skill.hitShakeParam;
    EXPECT_THAT(shake.shakeFrames, ElementsAre(5, -5, 0));
    EXPECT_EQ(std::tuple(shake.finalBlackFrame(), shake.finalZoomFrame(), shake.dontShakeEffect),
              std::tuple(12, 8, true));
    const auto& dark = shake.blackDic.at(12);
    EXPECT_EQ(std::tuple(dark.color, dark.alpha, dark.needBlack, dark.type), std::tuple(0xFF0000U, 0.5, true, -1));
    EXPECT_EQ(shake.zoomDic.at(8), 1.2);
    EXPECT_THAT(skill.castShakeParam.shakeFrames, ElementsAre(7));
    const auto& black = skill.blackParam;
    EXPECT_EQ(std::tuple(black.type, black.color, black.totalEaseOutFrame(), black.delayBlack, black.needBlack),
              std::tuple(1, 0xFF0000U, 12, 3, true));
}

TEST_F(BattleTables, KeepTheDefaultsForWhatIsMalformed)
{
    // Each of these texts leaves a single shake frame 0 and -1 for the final frames. The black
    // text has five of its six fields and is dropped whole.
    for (const char* shake : {"", "[", "][5", "[]", "[$$$]"}) {
        const auto& skill = row({.chargeParam = "moveSpeed:3|4,moveOffset:1", .shake = shake, .black = "1,ff,1,2,3"});
        for (const auto& group : {skill.hitShakeParam, skill.castShakeParam}) {
            EXPECT_THAT(group.shakeFrames, ElementsAre(0)) << shake;
            EXPECT_EQ(std::pair(group.finalBlackFrame(), group.finalZoomFrame()), std::pair(-1, -1)) << shake;
        }
        EXPECT_FALSE(skill.blackParam.needBlack);
        EXPECT_EQ(skill.chargeParam.getMoveSpeed(), 35);
        EXPECT_EQ(skill.chargeParam.getMoveOffset(), Point{});
    }
    const auto params = attack("actionMove:1|5|3,vanishFrames:4");
    EXPECT_EQ(params.getActionMove().stopFrame, 9999);
    EXPECT_EQ(params.getVanishFrames().hide, 9999);
    EXPECT_FALSE(params.getActionMoveFomula({}, {100, 0}));
    EXPECT_TRUE(params.getEsotericParam().empty());
    EXPECT_FALSE(params.getRoleBlur().apply);
}

TEST_F(BattleTables, BuildTheMoveOfAnAttack)
{
    // The points fit a start at 200 and one pixel per unit of time: at 199 nothing has moved, at
    // 300 it is 10 + 100, and by 700 the end is reached and held.
    const auto line = attack("actionMove:1|5|3|12").getActionMoveFomula({10, 0}, {410, 0});
    EXPECT_EQ(line->caculateLoc(199), (Point{10, 0}));
    EXPECT_EQ(line->caculateLoc(300), (Point{110, 0}));
    EXPECT_EQ(line->caculateLoc(700), (Point{410, 0}));
    // The way is bent upwards, in its middle by an eighth of its length.
    EXPECT_EQ(attack("actionMove:2|5|3|12").getActionMoveFomula({}, {400, 0})->caculateLoc(400), (Point{200, -50}));
}

TEST_F(BattleTables, ReadAfterimagesAndEsotericParameters)
{
    // Zero or missing times stand for the defaults below. The zeros in the colour transform of the
    // longer text are taken as they are.
    const auto plain = attack("ghostParam:1|0|0|0").getRoleBlur();
    EXPECT_EQ(
        std::tuple(plain.apply, plain.endFrame, plain.delayTime, plain.frameFix, plain.offTime, plain.transformTime),
        std::tuple(true, -1, 80, 9999, 500, 40));
    EXPECT_EQ(plain.colorTransform, ColorTransform{.alpha = 0.8});
    EXPECT_FALSE(plain.blurFilter);

    const auto full = attack("ghostParam:1|2|3|4|5|6|7|0|0.5|2|0|2").getRoleBlur();
    EXPECT_EQ(
        std::tuple(full.startFrame, full.endFrame, full.delayTime, full.frameFix, full.offTime, full.transformTime),
        std::tuple(2, 3, 4, 5, 6, 7));
    EXPECT_EQ(full.colorTransform, (ColorTransform{0, 0.5, 2, 0}));
    EXPECT_EQ(full.blurFilter, blur(4, 4));

    const auto esoteric = attack("esoteric:pauseFrame$4|scale").getEsotericParam();
    EXPECT_EQ(esoteric.at("pauseFrame"), 4);
    EXPECT_TRUE(std::isnan(esoteric.at("scale")));
}

TEST_F(BattleTables, CheckThatASkillsEffectsExist)
{
    movies({101, 102, 103, 104, 105});
    // Effect 1 leads to 9, 9 to 2 and 2 back to 9. Movie 999 of effect 9 and shuttle 77 of effect
    // 3 don't exist.
    table("SkillEffectTemplateList.txt",
          {effect(1, 101, "shuttleId:9,endId:4"), effect(9, 999, "shuttleId:2"), effect(2, 102, "shuttleId:9"),
           effect(3, 103, "endId:4,shuttleId:77"), effect(4, 104), effect(5, 105)});
    // Gaps behind an effect are passed over, so the third case is legitimate. In the last the
    // skill names 9 itself and fails there: 105 of the cast is already listed, 104 of the hit
    // isn't. The friendly effect isn't checked, so 77 passes.
    const struct {
        SkillRow row;
        bool valid;
        std::vector<int> movies;
        bool shown;
    } cases[] = {
        {{}, true, {}, false},
        {{.friendly = 77}, true, {}, true},
        {{.cast = 1, .bullet = 3, .hit = 5}, true, {101, 102, 103, 104, 105}, true}, // its shuttles run in a circle
        {{.cast = 77, .hit = 5}, false, {}, false},
        {{.cast = 5, .bullet = 9, .hit = 4}, false, {105}, false},
    };
    for (const auto& each : cases) {
        const auto& skill = row(each.row);
        EXPECT_EQ(skill.isLegitimate, each.valid);
        EXPECT_EQ(skill.effectIdList, each.movies);
        EXPECT_EQ(create<ActionViewInfo>(1)->hasEffect(), each.shown);
    }

    row({.hit = 5});
    EXPECT_TRUE(create<ActionViewInfo>(1)->hasEffect());
    game().setting->getById(1004)->setParam(1);
    EXPECT_FALSE(create<ActionViewInfo>(1)->hasEffect());
}

TEST_F(BattleTables, TellHowASkillMoves)
{
    // Made once and asked again after each change of the table, so the template has to be looked
    // up at each question.
    const auto info = create<ActionViewInfo>(5);
    const auto moves = [&] { return std::tuple(info->chargeIsMove(), info->attackIsMove(), info->retreatIsMove()); };
    EXPECT_FALSE(info->getTemplate());
    EXPECT_EQ(moves(), std::tuple(false, false, false));

    // There is no row for 5, so 999 answers in its place. A mode is split by hundreds: 203 is
    // model effect 2 and action type 3.
    row({.skillId = 999, .chargeMode = 203, .attackMode = 2, .retreatMode = 101});
    EXPECT_EQ(moves(), std::tuple(true, true, true));
    EXPECT_EQ(std::tuple(info->getActType(0), info->getModelFx(0), info->getModelFx(2), info->getActType(3)),
              std::tuple(3, 2, 1, 0));

    row({.skillId = 5, .chargeMode = 5, .attackMode = 103, .retreatMode = 2});
    EXPECT_EQ(moves(), std::tuple(false, false, false));
}

TEST_F(BattleTables, FindSoundsByCareerForPlayersAndByModelForMonsters)
{
    // Rows 1 and 2 share 2, 3 and 1, the key for players, so the later file is found. Row 4
    // differs in its second column and isn't found as a monster's.
    table("SoundCharacterList.txt", {{1, 1, 2, 55, 3, 1, "old.mp3"},
                                     {2, 1, 2, 66, 3, 1, "girl.mp3"},
                                     {3, 3, 2, 305, 3, 3, "wolf.mp3"},
                                     {4, 2, 1, 306, 1, 3, "partner.mp3"}});
    using namespace SoundCharacterTemplateList;
    EXPECT_EQ(getmainCharacterSoundInfo(2, 3, 1)->fileName, "girl.mp3");
    EXPECT_EQ(getMonsterSoundInfo(305, 3)->fileName, "wolf.mp3");
    EXPECT_FALSE(getmainCharacterSoundInfo(3, 2, 1));
    EXPECT_FALSE(getMonsterSoundInfo(306, 3));
}

TEST_F(BattleTables, StopReadingSkillSoundsAtADuplicate)
{
    // The two numbers after the id are run together as the key: 12 and 3 give 123, and so do 1 and
    // 23. The second row thus counts as a duplicate, and the third isn't read any more.
    const Fields file(true, "", 3, Fields(1, 12, 3, "a.mp3"), Fields(2, 1, 23, "b.mp3"), Fields(3, 7, 1, "c.mp3"));
    ByteReader in{Bytes(file.bytes)};
    features().tables().at("SoundSkillList.txt").load(in);
    EXPECT_EQ(SoundSkillTemplateList::getSoundInfo(12, 3)->fileName, "a.mp3");
    EXPECT_FALSE(SoundSkillTemplateList::getSoundInfo(7, 1));
}

TEST_F(BattleTables, FindBackgroundsBySystem)
{
    table("BattleBackgroundTemplateList.txt", {{62, 1, i8(0)}, {62, 2, i8(1)}});
    const auto& row = *BattleBackgroundTemplateList::getBgTemplateInfo(SystemType::ABYSS);
    EXPECT_EQ(std::pair(row.bgId, row.isDefaultPanel), std::pair(2, 1));
    EXPECT_FALSE(BattleBackgroundTemplateList::getBgTemplateInfo(1));
}
