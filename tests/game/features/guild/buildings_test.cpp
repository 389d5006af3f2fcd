/*
 * Tests the guild's buildings, skills, donations, shop, log, altar and chat. Most tests load
 * template tables, join a guild with the values of GuildRecord and then send the server's answers
 * one by one, checking how the numbers of the guild and of the member move. Some answers carry a
 * new balance, others an amount to add, and the expected numbers show which. Several tests include
 * an id that nobody has, to show how it is passed over.
 */
#include "GuildTest.h"

#include "game/features/chat/ChatInfoII.h"
#include "game/features/guild/ClubTables.h"
#include "runtime/base/dates.h"

namespace {

using Guild = GuildTest;
using std::tuple;

} // namespace

// --- Buildings, skills, donations and the shop ---

TEST_F(Guild, TablesAreFoundByIdAndLevel)
{
    // The columns are building, level, cost and cooldown. Level 1 appears twice, and here the last
    // row counts, giving 10 and 20.
    table("GuildBuildingTemplateList.txt", {{2, 1, 1, 1}, {2, 2, 30, 40}, {2, 1, 10, 20}});
    table("GuildSkillTemplateList.txt", {{3, 1, 5, 6, 7}});
    const auto* college = ClubBuildingTemplateList::getBuildingProp(2, 1);
    EXPECT_EQ(tuple(college->levelUpCost, college->levelUpCD), tuple(10, 20));
    EXPECT_EQ(ClubBuildingTemplateList::getBuildingProp(2, 2)->levelUpCost, 30);
    const auto* armour = ClubSkillTemplateList::getSkillProp(3, 1);
    EXPECT_EQ(tuple(armour->effectValue, armour->levelUpCost, armour->learnCost), tuple(5, 6, 7));
    // A lookup that finds no row gives a null pointer, which callers have to check.
    EXPECT_FALSE(ClubBuildingTemplateList::getBuildingProp(7, 1) || ClubSkillTemplateList::getSkillProp(3, 2));
}

TEST_F(Guild, GrowsWithItsHall)
{
    table("GuildTemplateList.txt", {{5, 1, 1}, {5, 35, 80}});
    const auto& guild = join();
    // Building 2 is the college. The message carries the new level, the money left and the seconds
    // of the cooldown; the number of seats stays at 20.
    receive(21019, i8(2), i8(5), 400, 90);
    EXPECT_EQ(tuple(guild.collegeLevel, guild.totalMembersNum, guild.clubMoney, guild.buildingUpgradeRestTime()),
              tuple(5, 20, 400, 90));
    EXPECT_THAT(changes(), ElementsAre("Changed_buildingInfo", "Changed_clubMoney"));
    // Building 1 is the hall, whose level sets the seats from the table. Level 5 gives 35, from
    // the last of its two rows.
    receive(21019, i8(1), i8(5), 300, 90);
    EXPECT_EQ(guild.totalMembersNum, 35);
    // The table has no row for level 6, so the seats keep their last number.
    receive(21019, i8(1), i8(6), 200, 90);
    EXPECT_EQ(tuple(guild.hallLevel, guild.totalMembersNum), tuple(6, 35));
}

TEST_F(Guild, CreditsWhoShortensTheCooldown)
{
    const auto& guild = join();
    // Nobody in the guild has id 9, so this message changes nothing. The next one, from Ana, takes
    // 100 seconds off the 600 and adds 20 to her contribution, her total and the guild's money.
    receive(21026, i64(9), i16(20), 100);
    receive(21026, i64(1), i16(20), 100);
    const auto& ana = *guild.getMemberInfo(1);
    EXPECT_EQ(tuple(guild.buildingUpgradeRestTime(), ana.contribute, ana.totalContribute, guild.clubMoney),
              tuple(500, 120, 1020, 520));
    EXPECT_THAT(column(game().chatInfo->itemList(), &ChatItemInfo::message),
                ElementsAre("tarne.club.clearUpgradeCdChatTip(Ana,20)", "tarne.club.clearUpgradeCdAwardTip(Ana,20)"));
    EXPECT_EQ(game().chatInfo->itemList().front()->type, 2);

    // Empties the list, so that the check below sees the player's own gain alone.
    lines();
    // 900 seconds are more than the 500 left. The cooldown is cleared to zero instead of going
    // below it, and the hall keeps its level.
    receive(21026, selfId, i16(5), 900);
    EXPECT_EQ(tuple(guild.buildingUpgradeStartTime, guild.buildingUpgradeTimeLen, guild.hallLevel), tuple(0, 0, 4));
    EXPECT_THAT(lines(), ElementsAre(gainLine(modelTexts, 0, 5), gainLine(modelTexts, 2, 5)));
}

TEST_F(Guild, ThawsWhenADonationClearsItsDebt)
{
    const auto& guild = join({.money = -90});
    // The message carries the member, the contribution and the money, both to be added. The debt
    // goes from -90 to -50, so the repair time stays. The donor is Ana, so the player gets no
    // notice.
    receive(21018, i64(1), 7, 40);
    EXPECT_EQ(tuple(guild.clubNextRepairTime, guild.getMemberInfo(1)->contribute), tuple(1'700'100'000, 107));
    EXPECT_THAT(noticed(), IsEmpty());
    receive(21018, selfId, 8, 50);
    EXPECT_EQ(tuple(guild.clubMoney, guild.selfMemberInfo()->totalContribute), tuple(0, 1008));
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_donateSuccess"));
    // The debt reached exactly 0 in the step before, which set the next repair to a week later.
    // The clock moves on here to show that a further donation does not set it again: the time is
    // still counted from now, not from now + 10.
    wait(10);
    receive(21018, selfId, 8, 40);
    EXPECT_EQ(guild.clubNextRepairTime, now + 604800);
}

TEST_F(Guild, TeachesSkillsAndAdvertises)
{
    const auto& guild = join();
    const auto& me = *guild.selfMemberInfo();
    // The 40 is the contribution left after learning, not a price. The total of 1000 is never
    // reduced by it.
    receive(21021, i8(3), i8(15), 40);
    EXPECT_EQ(tuple(me.armorLevel, me.contribute, me.totalContribute), tuple(15, 40, 1000));
    // Message 21020 raises the guild's level of a skill and sets its money. The member's own level
    // stays at 12.
    receive(21020, i8(2), i8(30), 300);
    EXPECT_EQ(tuple(guild.intLevel, me.intLevel, guild.clubMoney), tuple(30, 12, 300));
    EXPECT_THAT(changes(),
                ElementsAre("Changed_selfSkillInfo", "Changed_memberInfo", "Changed_skillInfo", "Changed_clubMoney"));
    // Skill 5 is unknown. The notice still comes, with an empty name.
    receive(21021, i8(5), i8(1), 40);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_learnSkillSuccess(tarne.club.common_armorName,15)",
                                       "tarne.club.tips_learnSkillSuccess(,1)"));

    // The 2 is the number of uses: the record's 1 leaves one, 2 leaves none. After 10 seconds 20
    // remain, so the pause lasts 30.
    receive(21024, i8(2), 250);
    wait(10);
    EXPECT_EQ(tuple(guild.restAdvertiseNum(), guild.resetUseAdvertiesTime(), guild.clubMoney), tuple(0, 20, 250));
}

TEST_F(Guild, ShopCountsWhatWasBought)
{
    table("GuildShopTemplateList.txt", {{i64(1), i64(700), 30, 2, 5, 9}, {i64(2), i64(701), 0, 0, 0, 0}});
    auto& goods = *ClubShopTemplateList::getMallProp(1);
    EXPECT_EQ(tuple(goods.itemTemplateID, goods.price, goods.needLevel, goods.index, goods.exchangeMaxNum),
              tuple(700, 30, 2, 5, 9));
    watch(goods, {"hasBuyNumChange"});
    // Goods 99 are not in the table and are skipped. The watched goods have id 1 and stay silent,
    // as the message does not name them.
    receive(21045, counted({{99, i16(1)}, {2, i16(4)}}));
    EXPECT_EQ(ClubShopTemplateList::getMallProp(2)->hasBuyNum(), 4);
    EXPECT_THAT(announced(), IsEmpty());

    const auto& guild = join();
    // A 0 means success and brings the contribution left, the goods and the number bought.
    receive(21044, i8(0), 70, 1, i16(3));
    EXPECT_EQ(tuple(goods.hasBuyNum(), guild.selfMemberInfo()->contribute, announced().size()), tuple(3, 70, 1U));
    // Unknown goods change no count, but the notice comes and the contribution is taken over.
    receive(21044, i8(0), 60, 99, i16(3));
    // A 2 brings the number that may still be exchanged; 0 has a text of its own.
    receive(21044, i8(2), 3);
    receive(21044, i8(2), 0);
    EXPECT_THAT(noticed(), ElementsAre("qorv.common.buySuccess", "qorv.common.buySuccess",
                                       "tarne.club.tips_exchangeRestNum(3)", "tarne.club.tips_exchangeUpTolimiteNum"));
    // The list replaces all counts, so goods missing from it go back to 0.
    receive(21045, counted({}));
    EXPECT_EQ(goods.hasBuyNum(), 0);
}

// --- Log, altar and chat ---

TEST_F(Guild, LogTellsWhatHappened)
{
    auto& guild = join();
    const int morning = static_cast<int>(localTime(2013, 5, 7, 9, 5).milliseconds / 1000);
    // All entries share one time except those with a later second, which makes the order among
    // equals visible.
    const auto entry = [&](int type, int param2, int later = 0) {
        return Fields(i8(type), "Bo", param2, i8(6), morning + later);
    };
    watch(bus::club(), {"ClubModuleEvent_ReturnClubLogInfo"});
    receive(21023, i8(0),
            counted({entry(10, 1), entry(11, 0), entry(8, 50), entry(6, 50), entry(5, 4), entry(4, 3), entry(3, 0),
                     entry(10, 5, 1)}));
    auto& log = guild.logInfo.value();
    // The newest entry comes first, and entries of the same time follow by rising type: 3, 4, 5,
    // 6, 8, 10, 11. Type 11 is unknown and has an empty text.
    EXPECT_THAT(column(log.sort(), &ClubLogItemInfo::logDesc),
                ElementsAre("tarne.club.log_log10(Bo,qorv.core.data.club.clubLog.ClubLogItemInfo.lan4)",
                            "tarne.club.log_log3(Bo)", "tarne.club.log_log4(Bo,tarne.club.common_treasuryName,6)",
                            "tarne.club.log_log5(Bo,tarne.club.common_hpName,6)", "tarne.club.log_log6(50)",
                            "tarne.club.log_log8(Bo,50)",
                            "tarne.club.log_log10(Bo,qorv.core.data.club.clubLog.ClubLogItemInfo.lan3)", ""));
    // Month and day are written without a leading zero, hours and minutes with one.
    EXPECT_EQ(log.logList[1].timeDesc(), "2013<b>-</b>5<b>-</b>7 09<b>:</b>05");
    EXPECT_EQ(announced().size(), 1U);

    // Exactly five seconds are too few; one millisecond more is enough.
    wait(5);
    EXPECT_FALSE(log.checkCanGetLogInfo());
    time.advance(1);
    EXPECT_TRUE(log.checkCanGetLogInfo());
}

TEST_F(Guild, AltarListsSacrificesAndTakesOneADay)
{
    auto& altar = join().sacrificeInfo;
    watch(bus::club(), {"ClubModuleEvent_ReturnClubSacrificeInfo"});
    receive(21023, i8(1), counted({{i8(1), "Bo", 10, i8(9), 5}, {i8(7), "Cy", 200, i8(9), 6}}));
    // A 2 adds the player's own sacrifice at the present time, so it leads the list. The 4 adds no
    // record, event or notice.
    receive(21022, i8(2));
    receive(21022, i8(4));
    EXPECT_THAT(column(altar.sort(), &ClubSacrificeRecord::htmlDesc),
                ElementsAre("tarne.club.alter_logDesc(Me,ff00ff,tarne.club.alter_seniorSacrifice,50)",
                            "tarne.club.alter_logDesc(Cy,ffff00,tarne.club.alter_superSacrifice,200)",
                            "tarne.club.alter_logDesc(Bo,00ff00,tarne.club.alter_normalSacrifice,10)"));
    EXPECT_EQ(announced().size(), 2U);
    EXPECT_THAT(noticed(), ElementsAre("tarne.club.tips_sacrificeSuccess(10)"));

    EXPECT_EQ(altar.sacrificeRestNum(), 1);
    // The rest is 1 minus the number stored under 6 and may fall below zero: 1 - 2 = -1.
    selfPlayer().setFreeInfo(6, 2);
    EXPECT_EQ(altar.sacrificeRestNum(), -1);
    altar.lastSacrificeTime = now;
    EXPECT_FALSE(altar.checkCanSacrifice());
    wait(86400);
    EXPECT_TRUE(altar.checkCanSacrifice());
}

TEST_F(Guild, ChatKeepsThirtyLinesOfPlayers)
{
    auto& chat = *game().clubChatRecords;
    watch(chat, {"ClubChatUpdateEvent_updateRecord"});
    const auto say = [&](const std::string& nick) {
        const auto line = create<ChatItemInfo>();
        line->fromNick = nick;
        chat.addRecord(line);
    };
    // A line with this key as its sender is neither kept nor announced. That is why the 30 lines
    // after it fill the list without pushing anything out.
    say("qorv.core.data.club.chat.ClubChatRecordList.lan0");
    for (int i = 1; i <= 30; ++i) say(std::to_string(i));
    EXPECT_TRUE(data["remove"].isNothing());
    say("31");
    EXPECT_EQ(tuple(data["add"].as<ChatItemInfo>()->fromNick, data["remove"].as<ChatItemInfo>()->fromNick),
              tuple("31", "1"));
    EXPECT_EQ(tuple(chat.recordList.size(), announced().size()), tuple(30U, 31U));
}
