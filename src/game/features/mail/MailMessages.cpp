/*
 * Exchanges mail messages with the server. The handlers read a packet's fields in order and leave
 * the change to game().mailInfo, which emits the events; showing and moving the mail icon happens
 * here.
 */
#include "game/features/mail/MailMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/numberedNotices.h"
#include "game/core/net/readList.h"
#include "game/core/net/writeList.h"
#include "game/features/hud/contacts/MailIcon.h"
#include "game/features/mail/MailInfo.h"

void MailGetListSocketHandler::send()
{
    // The held mails are dropped only after the request went out, so a failed send leaves them in
    // place.
    if (!sendPacket(code)) return;
    game().mailInfo->mails.clear();
    game().mailInfo->isOpenMail = true;
}

void MailUpdateSocketHandler::handlePackage(PackageIn& in)
{
    const auto arrived = readList(in, [](PackageIn& mail) { return create<MailItemInfo>(mail); });
    const bool anyNew = std::ranges::any_of(arrived, &MailItemInfo::isNew);
    // The mails are stored before the icon is shown, so its unread count includes them.
    game().mailInfo->updates(arrived);
    if (anyNew && game().mailIcon) game().mailIcon->show(game().mailInfo->getUnReadCount());
}

void MailSendSocketHandler::handlePackage(PackageIn& in)
{
    constexpr Words word{"qorv.core.socketHandlers.mail.MailSendSocketHandler."};
    const int result = in.readByte();
    // Only result 0 reaches the mailbox as an event; other results go to the notice alone.
    if (result == 0) game().mailInfo->updateSuccess(true);
    noticeNumbered(result, word, {.last = 7});
}

void MailReceiveSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t mailId = in.readNumber();
    game().mailInfo->changeAttach(mailId, in.readInt());
}

void MailReadSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t mailId = in.readNumber();
    // On false the mail keeps its state and no event follows.
    if (in.readBoolean()) game().mailInfo->change(mailId);
}

void MailDeleteSocketHandler::handlePackage(PackageIn& in)
{
    const int64_t mailId = in.readNumber();
    if (in.readBoolean()) game().mailInfo->removeItem(mailId);
}

void MailClearSocketHandler::sendClear(const std::vector<int64_t>& mailIds, int type)
{
    sendPacket(ProtocolType::MAIL_CLEAR, i8(type), std::span(mailIds));
}

void MailResponseSocketHandler::handlePackage(PackageIn&)
{
    // The packet's content isn't read; its arrival alone moves the icon, if there is one.
    if (const auto& icon = game().mailIcon) icon->move(910, 131);
}
