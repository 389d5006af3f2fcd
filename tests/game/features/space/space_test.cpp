/*
 * Feeds server records to a logged-in game and checks what they leave in its model. A news record
 * goes through receive() to one of two feeds, which announces an update whose payload is the new
 * entry. The table test loads rows and looks them up by id or by province. The first test keeps
 * its feeds from step to step, so the counts at its end depend on the cases before them.
 */
#include "game/features/space/PersonalInfo.h"
#include "game/features/space/PersonalMessages.h"
#include "game/features/space/PersonalTables.h"
#include "runtime/base/numbers.h"
#include "support/LoggedInGame.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;
using testing::Pointee;

using Space = LoggedInGame;

TEST_F(Space, NewsGoIntoTheirFeed)
{
    PersonalInfo& space = *game().personalInfo;
    watch(*space.personalFriendInfo, {"personalFriendInfoUpdate"});
    watch(*space.personalClubInfo, {"personalClubInfoUpdate"});
    // Numbers that a record lacks read as NaN, and a missing name as empty. The value (1 << 40) +
    // 5 must come back as 1099511627781, which shows that it isn't cut to 32 bits.
    const struct {
        int code;
        Fields fields;
        bool ofGuild;
        const char* read;
    } cases[]{{20100, {i64(5), "Ana", 31}, false, "0 5 Ana 31 NaN NaN NaN "},
              {20102, {i64(5), "Ana", 31, "Quest"}, false, "2 5 Ana 31 NaN NaN NaN Quest"},
              {20105, {4}, true, "3 0  4 NaN NaN NaN "},
              {20106, {i64(5), "Ana", 31}, true, "4 5 Ana 31 NaN NaN NaN "},
              {20107, {i64(5), "Ana", (i64(1) << 40) + 5, "Rui", 7, 8, 9}, true, "5 5 Ana 1099511627781 7 8 9 Rui"},
              {20108, {i64(5), "Ana", 31}, true, "6 5 Ana 31 NaN NaN NaN "}};
    for (const auto& [code, fields, ofGuild, read] : cases) {
        // One byte is too short for each of these records. The single event checked below also
        // proves that the failed read announced nothing.
        EXPECT_THROW(receive(code, i8(0)), EndOfData);
        receive(code, fields);
        EXPECT_THAT(announced(), ElementsAre(ofGuild ? "personalClubInfoUpdate" : "personalFriendInfoUpdate"));
        const auto news =
            (ofGuild ? space.personalClubInfo->itemInfoList : space.personalFriendInfo->itemInfoList).back();
        EXPECT_EQ(data.as<PersonalDynamicItemInfo>(), news);
        std::ostringstream text;
        text << news->typeId << ' ' << news->userId << ' ' << news->name << ' ' << news->parm1 << ' ';
        for (const double value : {news->parm2, news->parm3, news->parm4}) text << numberText(value) << ' ';
        EXPECT_EQ(text.str() + news->parm5, read);
    }

    // The club record that comes between the clear and the init must not be in the list
    // afterwards. The friend feed keeps its two entries, from 20100 and 20102.
    space.clearPersonalCluInfo();
    receive(20105, 5);
    space.initPersonalCluInfo();
    space.initPersonalFriendInfo();
    EXPECT_THAT(space.personalClubInfo->itemInfoList, IsEmpty());
    EXPECT_EQ(space.personalFriendInfo->itemInfoList.size(), 2U);

    PersonalClubMateDeadSocketHandler::send();
    EXPECT_THAT(sent(), ElementsAre(written(20107)));
}

TEST_F(Space, OffersStarSignsAndPlaces)
{
    // When an id comes twice, the later row wins, so sign 1 is "Leão".
    table("PersonalStarTemplateList.txt", {{1, "Old"}, {1, "Leão"}});
    table("PersonalProvinceTemplateList.txt", {{2, "Bahia"}});
    table("PersonalCityTemplateList.txt", {{8, "Ilhéus", 2}, {7, "Natal", 3}, {6, "Salvador", 2}});
    EXPECT_THAT(PersonalStarTemplateList::getStarTemplateInfo(1), Pointee(FieldsAre(1, "Leão")));
    EXPECT_THAT(PersonalProvinceTemplateList::getProvinceTemplateInfo(2), Pointee(FieldsAre(2, "Bahia")));
    // 2 is a province here and not a city id. The cities of a province come in the order of their
    // ids, although the table has 8 before 6.
    EXPECT_EQ(PersonalCityTemplateList::getCityTemplateInfo(2), nullptr);
    EXPECT_THAT(PersonalCityTemplateList::getCityTemplateList(2),
                ElementsAre(Pointee(FieldsAre(6, "Salvador", 2)), Pointee(FieldsAre(8, "Ilhéus", 2))));
}
