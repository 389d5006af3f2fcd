/*
 * Turns chat records into rich text and compares the outcome piece by piece, so a changed colour,
 * prefix or filter step shows up as a different string. The fixture first loads the channel names,
 * the filter word and the player's own id, on which the expected lines depend. Each test then
 * builds records with line(), hands them to RichTextUtil and looks at the colours, links or width
 * of the view, or at the record itself.
 */
#include "game/core/text/WordFilterUtils.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/chat/RichTextUtil.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/MapTemplateList.h"
#include "runtime/base/numbers.h"
#include "support/ShownGame.h"

namespace {

struct ChatLine : ShownGame {
    ChatLine()
    {
        std::string file = "qorv.common.wordType:SimSun\n";
        // Each word starts with the number that completes its key, so "1:[指導員]" becomes the row
        // whose key ends in lan1 and whose value is [指導員].
        for (const char* word : {"0:指導員", "1:[指導員]", "3:[場景]", "4:[系統]", "5:[系统]", "7:♂", "8:♀", "9:[公告]",
                                 "11:[世界]", "14:[當前]", "15:[私聊]", "17:[傳聞]", "18:[传闻]"})
            file += "qorv.core.utils.RichTextUtil.lan" + std::string(word) + "\n";
        LanguageManager::setup(file);
        WordFilterUtils::setup({"", "bad"});
        selfPlayer().userId = 77;
    }

    static Ref<ChatItemInfo> line(int type, const char* nick, const char* message)
    {
        auto info = create<ChatItemInfo>(type, message);
        info->fromNick = nick;
        // A line without a nick gets sender 0; with type 1 it is then expected as a [系統] line.
        info->fromId = *nick ? 5 : 0;
        info->fromSex = true;
        return info;
    }

    // Returns the text, with the colour at each place where it changes.
    static std::string painted(const RichTextField& view)
    {
        std::string text;
        std::optional<uint32_t> colour;
        for (int i = 0; i < view.textField().length(); ++i) {
            const auto now = view.textField().formatAt(i, i + 1).color;
            // The exchange stores the new colour and returns the old one, so a tag is written just
            // where they differ. The optional starts empty, which gives a coloured first character
            // its tag too.
            if (std::exchange(colour, now) != now) text += "<" + hexText(now.value_or(0)) + ">";
            text += utf16Cut(view.text(), i, i + 1);
        }
        return text;
    }
};

TEST_F(ChatLine, EachKindHasItsPrefixAndColours)
{
    // A [GM] name keeps "bad" as written, while a [指導員] name gets ***. Braces in a name turn
    // full-width, so they are not read as markup. {C255-x} paints x in decimal 255, which is ff.
    const std::tuple<int, const char*, const char*, const char*> cases[]{
        {1, "Ana", "bad {C255-x}!", "<3cffff>[世界]<2deff>♂<a1fe>Ana<3cffff>: *** <ff>x<3cffff>!"},
        {1, "[GM]Bo", "bad", "<3cffff>[世界]<2deff>♂<fffc00>GM <a1fe>Bo<ea900b>: bad"},
        {1, "[指導員]Bo", "bad", "<3cffff>[世界]<2deff>♂<fffc00>指導員 <a1fe>Bo<ea900b>: ***"},
        {1, "{D1}", "x", "<3cffff>[世界]<2deff>♂<a1fe>｛D1｝<3cffff>: x"},
        {4, "", "x", "<ffff99>[場景]<fefefe>: x"},
        {1, "", "x", "<ff5b5b>[系統]<3cffff>: x"},
        {8, "Ana", "x", "<2deff>♂<a1fe>Ana<ffffff>: x"},
        {9, "Ana", "[系统]bad", "<ff5b5b>[系統]<fefe00>bad"},
        {13, "", "[传闻]x", "<fefe00>[傳聞]<ffffff>x"},
        {10, "", "[公告]x", "<fefe00>[公告]x"},
        {11, "", "x", "<ffff99>x"},
        {11, "", "", ""}};
    for (const auto& [type, nick, message, expected] : cases)
        EXPECT_EQ(painted(*RichTextUtil::getChatRichText(*line(type, nick, message))), expected);
    EXPECT_EQ(RichTextUtil::getChatRichText(*line(100, "Ana", "bad"))->text(), "[私聊]: bad");
    EXPECT_EQ(painted(*RichTextUtil::getTeamChatRichText(*line(3, "Ana", "bad{C255-x}"))), "<ffffff>bad<ff>x");
}

TEST_F(ChatLine, AnotherPlayersNameOpensTheMenu)
{
    const auto info = line(4, "[GM]Ana", "x");
    info->serverId = 12;
    info->fromLv = 30;
    info->fromCareer = 2;
    info->platform = "op";
    // On the fixture's map the link carries no extra data; the platform appears after the change
    // to the battlefield map below.
    EXPECT_TRUE(RichTextUtil::getChatRichText(*info)->links().at(0)->deployInfo->param.isNothing());

    MapTemplateList::list().add(9, {.mapId = 9, .type = MapTemplateInfo::MAP_CS_BATTLE_FIELD_TYPE});
    game().setCurrentMapId(9);
    const auto link = RichTextUtil::getChatRichText(*info)->links().at(0)->deployInfo;
    EXPECT_EQ(std::tie(link->type, link->descript, link->param1, link->param2, link->param4, link->fromLv,
                       link->fromSex, link->fromCareer),
              std::tuple(102, "Ana", 5, 12, 8, 30, true, 2));
    EXPECT_EQ(link->param["platform"].text(), "op");

    // This is the id the fixture gave to the player, whose own name gets no link.
    info->fromId = 77;
    EXPECT_TRUE(RichTextUtil::getChatRichText(*info)->links().empty());
}

TEST_F(ChatLine, TagsFollowTheNameAndTheRecordIsFiltered)
{
    const auto info = line(1, "A", "bad");
    info->vipType = 3;
    info->clubType = 1;
    EXPECT_EQ(RichTextUtil::getChatRichText(*info)->text(), "[世界]♂A[VIP]: ***");
    // The filtered text is written back, so a second rendering starts from ***.
    EXPECT_EQ(info->message, "***");
    info->clubType = 4;
    EXPECT_THAT(painted(*RichTextUtil::getChatRichText(*info)),
                testing::ContainsRegex("<a1fe>A.VIP.<fffc00>.+<3cffff>: "));
}

TEST_F(ChatLine, TheWidthFollowsTheShownTextAndOnlyNoticesLinkToPages)
{
    const auto view = [](int type, const char* message) {
        return RichTextUtil::getChatRichText(*line(type, "", message));
    };
    // Nine characters are shown here, since {C1- and } are markup and must not widen the field.
    EXPECT_EQ(view(11, "一二三{C1-456789}")->textField().width(), 120);
    EXPECT_EQ(view(11, "123456789012345678901")->textField().width(), 255);
    EXPECT_EQ(view(10, "{lhere$$page}")->links().size(), 1U);
    EXPECT_EQ(view(1, "{lhere$$page}")->links().size(), 0U);
}

} // namespace
