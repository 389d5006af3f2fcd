/*
 * Checks the prompts below the scene and the row of buff icons by emitting model and module
 * events, feeding server messages and letting time pass. Prompts are table rows: an event selects
 * a row by kind and target, and the row either shows a line or opens a story. Both features attach
 * their listeners in setup(), so what a test does before that call differs in effect from the same
 * step after it. Displayed texts, positions, sent messages and outstanding pictures serve as
 * evidence.
 */
#include "HudGame.h"
#include "game/core/common/characters.h"
#include "game/core/common/types/CategoryType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/hud/BelowPrompt.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/hud/buffs/BuffIconView.h"
#include "game/features/hud/prompts/BelowTexttemplateList.h"
#include "game/features/hud/prompts/promptViews.h"
#include "game/features/partner/PartnerEvents.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/quest/PlotTables.h"
#include "game/features/skill/buffs.h"
#include "game/features/tips/NewTipsUtil.h"
#include "support/playerRecords.h"
#include "support/questRows.h"

namespace {

// Prompt table with one or more rows for each kind of event the tests use. Rows 2 and 3 share kind
// and target, and the later one is shown. Rows 7 and 10 carry a story id instead of a line.
struct Prompts : HudGame {
    Prompts()
    {
        LoggedInGame::table("BelowtextTemplateList.txt", {{1, 1, 0, "level", ""},
                                                          {2, 2, 50, "replaced", ""},
                                                          {3, 2, 50, "accepted", ""},
                                                          {4, 4, 50, "handed in", ""},
                                                          {5, 5, 111, "opened", ""},
                                                          {6, 6, 8, "guided", ""},
                                                          {7, 101, 8, "", "12"},
                                                          {8, 7, 1203, "step", ""},
                                                          {9, 201, 400, "山水|é", ""},
                                                          {10, 102, 1, "", "7"},
                                                          {11, 3, 50, "done", ""}});
    }
    Texts read() { return textsIn(*root); }
};

struct Buffs : HudGame {
    // Feeds one buff record to the icons and returns it, so that a test can later remove exactly
    // that record.
    static Ref<BuffItemInfo> add(int id, int stacks = 1, int type = BuffItemInfo::ACTIVE)
    {
        auto buff = create<BuffItemInfo>();
        buff->type = type;
        buff->templateId = id;
        buff->lv = 1;
        buff->stackNum = stacks;
        SetBuffIcon::addIcon(buff);
        return buff;
    }
};

} // namespace

// --- Prompts ---

TEST_F(Prompts, ALineLastsSevenSecondsAndGivesWayToTheNext)
{
    BelowPrompt::addMes("first");
    stage.pass(6500);
    // The second line replaces the first at 6.5 seconds. At 12.4 seconds it is still there, so the
    // first line's deadline at 7 seconds must not have removed it; its own comes 7 seconds after
    // its start.
    BelowPrompt::addMes("second");
    const Ref<BlowPromptSpt> line = the<BlowPromptSpt>();
    EXPECT_EQ(line->alpha(), 0);
    stage.pass(5900);
    EXPECT_THAT(read(), ElementsAre("second"));
    EXPECT_EQ(line->alpha(), 1);
    config().setGameSize(1200, 675);
    // The line is centred again for the new width: half of 1200 less half of its own width.
    EXPECT_EQ(line->position(), (Point{600 - line->width() / 2, 495}));
    stage.pass(1200);
    EXPECT_EQ(line->parent(), nullptr);

    BelowPrompt::addMes("third");
    BelowPrompt::removeMes();
    EXPECT_THAT(read(), IsEmpty());
}

TEST_F(Prompts, FollowThePlayersProgressFromTheSetUpOn)
{
    auto& player = selfPlayer();
    // Emitted before setup(), so nobody is listening and no line appears.
    player.emit(SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 50);
    BelowPrompt::setup();
    EXPECT_THAT(read(), IsEmpty());

    const auto system = create<SystemOpenTemplate>();
    system->systemId = 111;
    const struct {
        // A reference, so the event is emitted by the live model that the prompts listen to.
        Model& source;
        std::string_view type;
        Value data;
        Texts shown;
    } cases[]{
        {player, SelfPlayerInfoUpdateEvent::PROPERTY_UPDATE, {}, {"level"}},
        {player, SelfPlayerInfoUpdateEvent::PROPERTY_UPDATE, {}, {}},
        {player, SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 50, {"accepted"}},
        {player, SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 50, {"accepted"}},
        {player, SelfPlayerInfoUpdateEvent::TASK_ACCEPT, 51, {}},
        {player, SelfPlayerInfoUpdateEvent::TASK_SUBMIT, 50, {"handed in"}},
        {bus::task(), TaskModuleEvent::TASK_STATE_UPDATE, {}, {}},
        {bus::common(), CommonModuleEvent::SYSTEM_OPEN, list({system}), {"opened"}},
        {bus::common(), CommonModuleEvent::SYSTEM_OPEN, list(), {}},
        {bus::common(), CommonModuleEvent::FINISH_GUIDETIP, 8, {"guided"}},
    };
    for (const auto& each : cases) {
        // Clears the previous line first; otherwise an event that shows nothing would seem to show
        // the old one.
        BelowPrompt::removeMes();
        each.source.emit(each.type, each.data);
        EXPECT_EQ(read(), each.shown) << each.type;
    }
    // Of these events, the finished guide 8 also matches row 7, which opens story 12.
    ASSERT_EQ(modules->opened.size(), 1U);
    EXPECT_EQ(modules->opened[0].first, ModuleType::PLOT);
    EXPECT_EQ(modules->opened[0].second["plotId"].toInt(), 12);
    // The level row is marked as used, which is why the second property update shows nothing. Task
    // rows can repeat.
    EXPECT_EQ(BelowTexttemplateList::getById(1)->state, 1);
}

TEST_F(Prompts, FollowAQuestThroughItsStates)
{
    questTable({{.id = 50, .type = 2, .needs = "{2,0,8,1}", .from = 7, .to = 7}});
    BelowPrompt::setup();
    for (const auto& [state, line] : {std::pair{3, "accepted"}, {4, "done"}, {5, "handed in"}}) {
        // States 3, 4 and 5 of the same quest lead to the rows of kinds 2, 3 and 4. Nothing is
        // cleared in between, so a single line proves that each one replaces the last.
        connection->receive(24006, questRecord(50, state, {0}));
        EXPECT_THAT(read(), ElementsAre(line));
    }
}

TEST_F(Prompts, ANewPartnersStoryClosesTheRecruiting)
{
    LoggedInGame::table("PartnerTemplateList.txt", {{1, "Mei", 3, false, counting(0, 27), "", counting(1, 7)}});
    const auto partner = create<PartnerInfo>();
    partner->partnerId = 9;
    partner->setTemplateId(1);
    ASSERT_NE(partner->templateInfo(), nullptr);
    game().partnerList->addPartner(partner);
    BelowPrompt::setup();
    auto& closes = watch(bus::partner(), PartnerModuleEvent::RECRUIT_PARTNER_CLOSE);

    // The partner is announced with either recruiting flag, and one of the two announcements opens
    // the story.
    for (const int recruited : {1, 0}) {
        partner->templateInfo()->isRecruit = recruited;
        bus::partner().emit(PartnerModuleEvent::PARTNER_ADD, 9);
    }
    EXPECT_EQ(modules->opened.size(), 1U);
    // Story 7 belongs to the partner and 12 to the guide. Both end twice, before and after the
    // guide opens its own story, but recruiting may be closed only once.
    for (const int story : {12, 7}) bus::plot().emit(PlotModuleEvent::PLOT_PLAY_END, story);
    bus::common().emit(CommonModuleEvent::FINISH_GUIDETIP, 8);
    for (const int story : {12, 7}) bus::plot().emit(PlotModuleEvent::PLOT_PLAY_END, story);
    EXPECT_EQ(closes.size(), 1U);
}

TEST_F(Prompts, ColumnsAreWrittenOneAfterTheOther)
{
    BelowPrompt::setup();
    const auto step = create<PlotTemplateInfo>();
    step->plotId = 12;
    step->plotIndex = 3;
    bus::plot().emit(PlotModuleEvent::PLOT_PLAY_PROCESS, step);
    // Row 8 has the target 1203, formed from story 12 and step 3 as 12 * 100 + 3. Its text is set
    // with one letter to a line.
    EXPECT_THAT(read(), ElementsAre("s\nt\ne\np"));
    stage.pass(4000);

    // Map 0 matches no row and must leave the columns of map 400 in place. The bar in the row's
    // text starts a new column, and the split goes by characters, not bytes, or 山 and é would be
    // torn apart.
    for (const int map : {400, 0}) connection->receive(ProtocolType::MAP_FIRST_ENTER, map);
    ASSERT_THAT(read(), ElementsAre("山\n水", "é"));
    const auto columns = all<TextField>(*root);
    EXPECT_EQ(columns[1]->position(), (Point{150, 200}));
    stage.pass(1900);
    EXPECT_GT(columns[0]->alpha(), 0.9);
    // The second column waits until the first has been written.
    EXPECT_EQ(columns[1]->alpha(), 0);
    stage.pass(5000);
    EXPECT_EQ(columns[0]->alpha() + columns[1]->alpha(), 2);
    stage.pass(700);
    // By 7.6 seconds both columns have gone together with their container.
    EXPECT_EQ(the<VerticalText>(), nullptr);
}

// --- Buffs ---

TEST_F(Buffs, StandInRowsOfFiveBeforeTheTalents)
{
    add(1);
    SetBuffIcon::addClubTalentSkillIcon();
    SetBuffIcon::setup(*root);
    EXPECT_THAT(sent(), ElementsAre(written(20012)));
    // A buff added before setup() isn't kept; -1 means that there is no such icon.
    EXPECT_EQ(SetBuffIcon::getById(1), -1);
    SetBuffIcon::addClubTalentSkillIcon();
    // Added from 16 down to 11 but ordered by rising id: 15 is fifth at 4 * 35 = 140, and 16
    // starts the second row. The talent icon follows the buffs.
    for (int id = 16; id > 10; --id) add(id);
    auto& view = *the<BuffIconView>();
    EXPECT_EQ(view.getIconById(15)->position(), (Point{140, 0}));
    EXPECT_EQ(view.getIconById(16)->position(), (Point{0, 35}));
    EXPECT_EQ(the<TalentSkillIcon>()->position(), (Point{35, 35}));

    const auto first = SetBuffIcon::getIconById(12)->data;
    const auto second = add(12, 2);
    EXPECT_THAT(textsIn(view), ElementsAre("2"));
    // The record for 12 has been replaced by a newer one, so removing the old record must leave
    // the icon. The result 1 is its place in the row, behind 11.
    SetBuffIcon::removeIcon(first);
    EXPECT_EQ(SetBuffIcon::getById(12), 1);
    SetBuffIcon::removeIcon(second);
    // Five buffs are left, so the talent icon moves up to sixth place, the start of the second
    // row.
    EXPECT_EQ(the<TalentSkillIcon>()->position(), (Point{0, 35}));
    SetBuffIcon::removeClubTalentSkillIcon();
    EXPECT_EQ(view.count(), 5);
}

TEST_F(Buffs, TheOwnVipsAndTheServersComeAlsoWhenTheirMessagesWereEarly)
{
    selfPlayer().updateVipInfo(VipType::BETTERVIP, true, 0);
    sent();
    connection->connected = false;
    SetBuffIcon::setup(*root);
    // The VIP state came before setup(), so setup() has to read it from the player instead of
    // waiting for an update.
    EXPECT_EQ(SetBuffIcon::getById(BuffTemplateInfo::VIP_DUP_BUFF_2), 0);
    connection->connected = true;
    const auto sentAfterRecovery = [this] {
        // The request couldn't be sent during setup() without a connection, so it goes out on the
        // reconnect. It is repeated on later ones until the world buff has arrived.
        bus::common().emit(CommonModuleEvent::RECONNECT_SUCCESS);
        return sent();
    };
    EXPECT_THAT(sentAfterRecovery(), ElementsAre(written(20012)));
    EXPECT_THAT(sentAfterRecovery(), ElementsAre(written(20012))); // the answer may have been lost
    add(CategoryType::WORLD_EXP_BUFF);
    EXPECT_THAT(sentAfterRecovery(), IsEmpty()); // the answer would announce it again
}

TEST_F(Buffs, TellOfTheWorldsExperienceAndGiveTheirPicturesBack)
{
    LoggedInGame::table("BuffOutBattleTemplateList.txt", {{318106, 1, "", "", 0, "Double", "sun", "", i8(1)}});
    SetBuffIcon::addClubTalentSkillIcon();
    SetBuffIcon::removeClubTalentSkillIcon();
    SetBuffIcon::setup(*root);
    add(318106);
    add(318106);
    EXPECT_TRUE(SetBuffIcon::hasWorldEXPBuff());
    // Adding the same buff twice asks for its picture twice, so both requests must be given back
    // later.
    EXPECT_EQ(loaders->takeLog(), "p:buff/sun.png p:buff/sun.png");
    add(318106, 0, BuffItemInfo::ENDED);
    // The second ending finds no icon and must not announce the removal again.
    add(318106, 0, BuffItemInfo::ENDED);
    EXPECT_FALSE(SetBuffIcon::hasWorldEXPBuff());
    EXPECT_THAT(noticed(), ElementsAre("[addWorldEXPBuff]", "[addWorldEXPBuff]", "[removeWorldEXPBuff]"));
    EXPECT_THAT(loaders->pictures, IsEmpty());
}

TEST_F(Buffs, ATipGoesWithItsIcon)
{
    NewTipsUtil::getInstance().addTextKind("clubTalentSkill", [](std::string_view) { return plainTip("bonuses"); });
    SetBuffIcon::setup(*root);
    SetBuffIcon::addClubTalentSkillIcon();
    // The pointer rests on the talent icon until its tip appears. It doesn't move afterwards, so
    // the tip has to go because the icon is removed.
    stage.move(70, 147);
    stage.pass(200);
    EXPECT_THAT(textsIn(tipLayer()), ElementsAre("bonuses"));
    SetBuffIcon::removeClubTalentSkillIcon();
    EXPECT_THAT(textsIn(tipLayer()), IsEmpty());
}
