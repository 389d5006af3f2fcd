/*
 * Tests the mail box and the letter templates through the packets and tables that fill them. Mail
 * packets change the list held by the game's mail info, which announces events, sorts mails into
 * pages and sends requests of its own for expired ones. Letters come from a table, are filtered by
 * platform and site while loading, and receive their dates only at the login event. The server's
 * date, the connection and the login are therefore set at chosen points inside the tests, and
 * moving those steps changes the results.
 */
#include "game/core/app/CommonConfig.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/clock/GameTime.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mail/LetterTemplateList.h"
#include "game/features/mail/MailInfo.h"
#include "game/features/mail/MailMessages.h"
#include "support/LoggedInGame.h"
#include "support/columns.h"
#include "support/itemRecords.h"
#include "support/socialRecords.h"

using testing::ElementsAre;
using testing::FieldsAre;
using testing::IsEmpty;

namespace {

struct Mail : LoggedInGame {
    Mail()
    {
        // Only the events named here are recorded, so announced() stays silent about others the
        // box may emit.
        watch(box, {"load finish", "mail add", "mail delete", "mail read", "mail attach receive", "send result"});
    }

    // Expiry waits for this date, so tests that do not call it never see a mail run out. loginTime
    // is in seconds and Date takes milliseconds.
    void tellDate() { game().systemDate->syncSystemDate(Date(1000.0 * loginTime)); }

    static std::vector<int64_t> ids(const MailInfo::Mails& mails) { return column(mails, &MailItemInfo::mailId); }

    MailInfo& box = *game().mailInfo;
};

// The type is fixed at 2, and the parameter order differs from the column order: begin comes last
// here but third in the row.
Fields letter(int seq, const char* audience = "", const char* window = "", const char* begin = "")
{
    return {2, seq, begin, "[3]", "goods", audience, window, "Dear player", "{2015,6,1},{20,0,0}"};
}

} // namespace

TEST_F(Mail, IsReadWithItsGoods)
{
    table("ItemTemplateList.txt", itemRows({{.id = 301}}));
    // The goods are a count followed by pairs of template and amount: 3 of 301 and 1 of 404. The
    // unknown 404 keeps its entry with a null template, so code that walks the attachments must
    // expect null.
    receive(19008, counted({mailRecord(8, true, 1, {2, 301, 3, 404, 1})}));
    const MailItemInfo& read = *box.mails.at(0);
    EXPECT_EQ(std::tie(read.senderId, read.senderServerId, read.senderName, read.receiverId, read.receiverName),
              std::make_tuple(5, 12, "Ana", selfId, "Me"));
    EXPECT_EQ(std::tie(read.title, read.context, read.isRead, read.attachFetch, read.remark, read.validDate),
              std::make_tuple("Title", "Body", true, 6, "Remark", 24));
    EXPECT_EQ(read.readDate, Date(7000));
    EXPECT_THAT(read.attachs, ElementsAre(1, 2, 3, 4, 5));
    EXPECT_EQ(MailType::getNameByType(read.type), "qorv.common.clubMail");
    EXPECT_THAT(read.attachments, ElementsAre(FieldsAre(ItemTemplateList::getTemplate(301), 3), FieldsAre(nullptr, 1)));

    // The second record claims INT32_MAX goods and runs out of data. Mail 9 was complete, yet it
    // must not be added either: a packet counts as a whole or not at all.
    EXPECT_THROW(receive(19008, counted({mailRecord(9), mailRecord(10, false, 0, INT32_MAX)})), EndOfData);
    EXPECT_THAT(ids(box.mails), ElementsAre(8));
}

TEST_F(Mail, IsListedUnreadFirstAndNewestFirst)
{
    receive(19008, counted({mailRecord(1), mailRecord(2, true), mailRecord(3), mailRecord(4, true), mailRecord(5),
                            mailRecord(6), mailRecord(7)}));
    announced();
    // Mail 7 is already held, so only 8 is added and announced, and the count becomes 8, not 9.
    receive(19008, counted({mailRecord(7), mailRecord(8, true)}));
    EXPECT_THAT(announced(), ElementsAre("mail add", "load finish"));
    EXPECT_EQ(box.currentCount, 8);
    // A page holds six. Unread mails come first, newest to oldest, then the read ones in the same
    // order, so 8 closes the first page and 4 and 2 go to the next.
    EXPECT_THAT(ids(box.getListByType(0)), ElementsAre(7, 6, 5, 3, 1, 8));
    EXPECT_THAT(ids(box.getListByType(1)), ElementsAre(4, 2));
    // A page number multiplied by the page size would overflow at INT32_MAX, and a negative one
    // would point before the list.
    for (const int page : {2, -1, INT32_MAX}) EXPECT_THAT(box.getListByType(page), IsEmpty());
    EXPECT_THAT(sent(), IsEmpty());
}

TEST_F(Mail, ExpiresOnlyByTheServersDate)
{
    time.advance(int64_t{30} * 86'400'000); // the machine's clock is 30 days ahead
    // The ages are in minutes against a validity of 24 hours, or 1440 minutes: mail 1 has one
    // minute left and mail 2 has just run out. Without the server's date both stay.
    receive(19008, counted({mailRecord(1, true, 1439), mailRecord(2, false, 1440)}));
    EXPECT_EQ(box.getListByType(0).size(), 2U);
    EXPECT_THAT(sent(), IsEmpty());

    tellDate();
    // The two answers differ on purpose: hasUnread() still sees the expired mail 2, while
    // getUnReadCount() leaves it out.
    EXPECT_TRUE(box.hasUnread());
    EXPECT_EQ(box.getUnReadCount(), 0);
    EXPECT_THAT(ids(box.getListByType(0)), ElementsAre(1));
    // The one remaining minute is rounded up to a whole day.
    EXPECT_EQ(box.mails[0]->leftDay(), 1);
    box.checkValid();
    // One more minute brings mail 1 to 1440. The first request names mail 2, the empty one comes
    // from a check that found nothing, and the last names mail 1.
    time.advance(60'000);
    box.checkValid();
    EXPECT_THAT(sent(), ElementsAre(written(19007, i8(1), i16(1), i64(2)), written(19007, i8(0), i16(0)),
                                    written(19007, i8(0), i16(1), i64(1))));
    EXPECT_THAT(box.mails, IsEmpty());
}

TEST_F(Mail, ChangesWithTheRepliesThatSucceed)
{
    receive(19008, counted({mailRecord(1)}));
    // Keeps the mail alive after its deletion, so that its final state can still be checked.
    const auto held = box.mails[0];
    watch(*held, {"mail attach receive"});
    announced();
    // None of these may change anything: two replies report failure and the third names a mail
    // that is not in the box.
    receive(19003, i64(1), false);
    receive(19005, i64(1), false);
    receive(19002, i64(404), 3);
    EXPECT_THAT(announced(), IsEmpty());

    receive(19003, i64(1), true);
    receive(19002, i64(1), 3);
    receive(19005, i64(1), true);
    receive(19005, i64(404), true);
    // The attachment event comes twice because both the mail and the box are watched and each
    // emits it. A successful delete is announced even for the unknown 404.
    EXPECT_THAT(announced(),
                ElementsAre("mail read", "mail attach receive", "mail attach receive", "mail delete", "mail delete"));
    EXPECT_EQ(std::tie(held->isRead, held->attachFetch), std::make_tuple(true, 3));
    EXPECT_THAT(box.mails, IsEmpty());

    // Five results give one event and two notices, and the rest pass in silence. No 6 is sent, so
    // the number in lan6 is not the raw result.
    for (const int result : {-1, 0, 1, 7, 8}) receive(19001, i8(result));
    EXPECT_THAT(announced(), ElementsAre("send result"));
    EXPECT_THAT(noticed(), ElementsAre("qorv.core.socketHandlers.mail.MailSendSocketHandler.lan0",
                                       "qorv.core.socketHandlers.mail.MailSendSocketHandler.lan6"));
}

TEST_F(Mail, RequestsHaveTheRightCodesAndFields)
{
    receive(19008, counted({mailRecord(1)}));
    // Without a connection the request must leave the box as it was. Clearing it first would lose
    // the mails with no reply on the way to bring them back.
    connection->connected = false;
    MailGetListSocketHandler::send();
    EXPECT_FALSE(box.isOpenMail || box.mails.empty());
    connection->connected = true;
    MailGetListSocketHandler::send();
    EXPECT_TRUE(box.isOpenMail && box.mails.empty());
    // Only the name, title and body are written; 12, 500 and 1 do not reach the packet. Likewise
    // sendReceive() writes just the mail id.
    MailSendSocketHandler::sendMail(12, "Ana", "Title", "Body", 500, 1);
    MailReceiveSocketHandler::sendReceive(1, 2);
    MailReadSocketHandler::sendRead(2);
    MailDeleteSocketHandler::sendDelete(3);
    ClubMailSendHandler::send("Title", "Body");
    EXPECT_THAT(sent(), ElementsAre(written(19000), written(19001, "Ana", "Title", "Body"), written(19002, i64(1)),
                                    written(19003, i64(2)), written(19005, i64(3)), written(19020, "Title", "Body")));
}

// --- Letters ---

TEST_F(Mail, LettersAreThoseForThisServerInTheirSequence)
{
    game().platform = "alpha";
    game().tmpSite = "S7";
    // Letter 9 is open to everyone, so it would show up in the result if the second load did not
    // replace the first.
    table("LetterTemplateList.txt", {letter(9)});
    // An empty audience means everyone, and a platform without sites means all its sites. Sites
    // are compared whole, so 77 does not match 7. Letter 6 names its platform twice and is dropped
    // although the first entry fits, and the malformed 7 and 8 are dropped too.
    table("LetterTemplateList.txt",
          {letter(5), letter(1, "{alpha:3|7,beta}"), letter(2, "{alpha:3|77}"), letter(3, "{beta}"),
           letter(4, "{alpha}"), letter(6, "{alpha:7,alpha:3}"), letter(7, "{alpha:7:1}"), letter(8, "x")});
    std::vector<int> kept;
    for (const auto& each : LetterTemplateList::getTemplateByType(2)) kept.push_back(each->seq);
    // Sorted by sequence, not by table order, where 5 came first.
    EXPECT_THAT(kept, ElementsAre(1, 4, 5));
    EXPECT_THAT(LetterTemplateList::getTemplateByType(1), IsEmpty());
}

using Letters = TickingGame;

TEST_F(Letters, GetTheirDatesAtTheLogin)
{
    LoggedInGame::table("LetterTemplateList.txt",
                        {letter(1, "", "{0,{2015,6,1}}", "60"), letter(2, "", "{{2015,6,1},0}")});
    const auto letters = LetterTemplateList::getTemplateByType(2);
    // Before the login no window is applied, so even the letter that is hidden later can be shown.
    EXPECT_TRUE(letters.at(0)->canShow());
    EXPECT_FALSE(letters[0]->endDate.valid());

    // The opening time and the clock must be in place before the login event, since the dates are
    // worked out from them at that moment.
    config().OPEN_SERVER_TIME = localTime(2015, 6, 1, 10).milliseconds;
    GameTime::synchronise(LoggedInGame::loginTime, true);
    bus::common().emit("login");
    // The begin text 60 counts seconds from the opening at 10:00, which gives 10:01. The [3]
    // covers three calendar days from June 1, so the end is midnight at the start of June 4.
    EXPECT_EQ(letters[0]->beginDate, localTime(2015, 6, 1, 10, 1));
    EXPECT_EQ(letters[0]->endDate, localTime(2015, 6, 4));
    EXPECT_EQ(letters[0]->deadLine, localTime(2015, 6, 1, 20));
    EXPECT_EQ(std::tie(letters[0]->attachData, letters[0]->content), std::make_tuple("goods", "Dear player"));
    // A 0 leaves that side of the window open: letter 1's window ends on June 1 and letter 2's
    // starts there.
    EXPECT_FALSE(letters[0]->canShow());
    EXPECT_TRUE(letters.at(1)->canShow());
}
