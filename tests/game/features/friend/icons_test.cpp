// The records that friends, mail and marriage give to the icons of the HUD.

#include "game/core/net/SetSocketHandler.h"
#include "game/core/service/settings.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/contacts/FriendIconList.h"
#include "game/features/hud/contacts/MailIcon.h"
#include "game/features/hud/notices/noticeIcons.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "support/ShownGame.h"
#include "support/socialRecords.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

struct Icons : ShownGame {
    Icons()
    {
        // The fake modules, the player's id 77, the socket handlers and the icon bar are put in
        // place before the first message arrives. Rui is blacklisted from the start.
        api().moduleManager = create<FakeModules>();
        selfPlayer().userId = 77;
        SetSocketHandler::add();
        SetIconBar::setup();
        connection->receive(18004, friendList({{1, "Ana"}, {9, "Rui", 2}}));
    }

    // Returns the only record of the icon of that class.
    template <class Icon> static Ref<typename Icon::Data> waiting()
    {
        const auto records = SetIconBar::iconBar()->getAllIcon<Icon>().at(0)->records();
        // This check does not end the test, so a surplus record is reported and the first one is
        // still returned.
        EXPECT_EQ(records.size(), 1U);
        return records.at(0);
    }
};

} // namespace

TEST_F(Icons, GetTheFriendRequestsThatAreWelcome)
{
    const auto request = [&](int64_t id, const char* nick) {
        connection->receive(18014, i64(77), id, nick, i8(2), i8(31), i8(3));
    };
    // Of four requests only Eva's may leave a record: the first comes from the player's own id,
    // the second from the blacklist, and the last arrives after setting 1007 was switched to 1.
    request(77, "Me");
    request(9, "Rui");
    request(5, "Eva");
    game().setting->getById(1007)->setData(1007, 1);
    request(6, "Zé");
    const auto eva = waiting<FriendIcon>();
    EXPECT_EQ(std::tie(eva->userID, eva->friendName, eva->sex, eva->level, eva->career),
              std::make_tuple(5, "Eva", 2, 31, 3));
}

TEST_F(Icons, OfInvitationsGoWhenThePlayerHasAGuild)
{
    // Two invitations share a single icon. Joining one guild, reported for player 77, clears it
    // together with the invitation from the other.
    for (const auto* guild : {"Lanterns", "Moths"}) connection->receive(21012, i64(9), guild, "Ana");
    EXPECT_EQ(SetIconBar::iconBar()->allIconsNum(), 1);
    connection->receive(21000, i64(77), i64(9), "Lanterns", i8(1), i8(1));
    EXPECT_EQ(SetIconBar::iconBar()->allIconsNum(), 0);
}

TEST_F(Icons, ShowTheRequestsOfGuestsAndOfTheSpouse)
{
    connection->receive(41020, i64(5), "Eva", 31, i8(1), i8(3));
    connection->receive(41062, i64(6), "Ana", i8(2));
    // The refusal flag comes before the id here. Sex is kept as a number for the divorce request
    // but as true or false for the guest.
    connection->receive(41064, true, i64(7), "Bia");
    const auto guest = waiting<MarryIcon>();
    const auto divorce = waiting<MarryDivorceIcon>();
    const auto answer = waiting<MarryDivorceAnswerIcon>();
    EXPECT_EQ(std::tie(guest->playerId, guest->nick, guest->lv, guest->sex, guest->career),
              std::make_tuple(5, "Eva", 31, true, 3));
    EXPECT_EQ(std::tie(divorce->uid, divorce->nickname, divorce->sex), std::make_tuple(6, "Ana", 2));
    EXPECT_EQ(std::tie(answer->uid, answer->nickname, answer->notagree), std::make_tuple(7, "Bia", true));
}

TEST_F(Icons, OfAContactGreyOutAndGoWithIt)
{
    game().friendIconList = create<FriendIconList>();
    const auto icon = create<FlashIcon>(0, FlashIcon::FRIEND, 1);
    game().friendIconList->addItem(icon);
    // Going offline puts one filter on the icon and leaves it in the list; deleting the friend
    // then removes it.
    connection->receive(18015, i64(1), false);
    EXPECT_EQ(icon->filters().size(), 1U);
    connection->receive(18012, i8(0), i16(1), i64(1));
    EXPECT_THAT(game().friendIconList->list(), IsEmpty());
}

TEST_F(Icons, TellOfNewMailUntilNoneIsUnread)
{
    const auto icon = create<MailIcon>();
    game().mailIcon = icon;
    // The icon does not place itself: this listener shows it when the event comes. Mail that is
    // already read must not raise the event, so the icon has no parent after the first message.
    bus::common().on("showMailEffect", [&] { shown(icon); });
    connection->receive(19008, counted({mailRecord(1, true)}));
    EXPECT_FALSE(icon->parent());
    connection->receive(19008, counted({mailRecord(2)}));
    connection->receive(19008, counted({mailRecord(3)}));
    EXPECT_THAT(textsIn(*icon), ElementsAre("2"));

    // Reading one of the two unread mails keeps the icon on screen; when the second is read the
    // count reaches zero and the icon leaves its parent.
    connection->receive(19005, i64(2), true);
    EXPECT_TRUE(icon->parent());
    connection->receive(19005, i64(3), true);
    EXPECT_FALSE(icon->parent());
}
