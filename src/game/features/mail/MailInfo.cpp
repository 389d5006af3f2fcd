/*
 * Holds the player's mails, reads them from packets and answers questions about unread, expired
 * and paged ones. Expiry isn't stored: leftDay() works it out from the server's date at each call,
 * so a mail can expire between two calls. The mailbox finds mails by id, changes them and then
 * emits its events, while clear() stays silent. Asking for a page changes the mailbox too, as it
 * drops expired mails and sorts the rest.
 */
#include "game/features/mail/MailInfo.h"

#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/common/rows.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/hud/contacts/MailIcon.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "game/features/mail/MailMessages.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

std::string MailType::getNameByType(int type)
{
    // DEFAULT and SYSTEM share one text. A number without an entry, such as 9, gets through the
    // loop unmatched.
    constexpr std::pair<int, std::string_view> names[]{{DEFAULT, "qorv.common.systemMail"},
                                                       {PRIVATE, "qorv.common.privateMail"},
                                                       {AUCTIONSUCCESS, "qorv.common.consignSuccess"},
                                                       {AUCTIONFAIL, "qorv.common.consignFail"},
                                                       {BUYITEM, "qorv.common.buyShortItem"},
                                                       {SYSTEM, "qorv.common.systemMail"},
                                                       {Mail_Type_OpenBox, "qorv.common.boxItem"},
                                                       {SHOP_AUCTION_SUCCESS, "qorv.common.publicSellSuccess"},
                                                       {SHOP_AUCTION_FAIL, "qorv.common.publicSellFail"},
                                                       {Mail_Type_Guild_Broad, "qorv.common.clubMail"},
                                                       {ADMIN, "qorv.common.backgroudMail"},
                                                       {NOTICE, "qorv.common.noticeMail"}};
    for (const auto& [kind, key] : names)
        if (kind == type) return LanguageManager::getWord(key);
    return {};
}

// --- A mail ---

MailItemInfo::MailItemInfo(PackageIn& in)
{
    // The reads follow the packet, not the order of the members: the sender's id comes before the
    // server's number, for example.
    mailId = in.readNumber();
    senderId = in.readNumber();
    senderServerId = in.readShort();
    senderName = in.readString();
    receiverId = in.readNumber();
    receiverName = in.readString();
    title = in.readString();
    context = in.readString();
    sendDate = in.readDate();
    isRead = in.readBoolean();
    readDate = in.readDate();
    // All five slots are in the packet, so all are read, used or not.
    for (int64_t& slot : attachs) slot = in.readNumber();
    attachFetch = in.readInt();
    remark = in.readString();
    type = in.readInt();
    validDate = in.readInt();
    for (int left = in.readInt(); left > 0; --left) {
        Attachment& goods = attachments.emplace_back();
        goods.item = ItemTemplateList::getTemplate(in.readInt());
        goods.count = in.readInt();
    }
}

int64_t MailItemInfo::leftDay() const
{
    // Without a date the age is no number, which counts as 0.
    const int minutesOld = toInt32((game().systemDate->getKnownDate() - sendDate) / 60'000);
    // With 24 hours of validity and an age of 90 minutes, 24 * 60 - 90 leaves 1350. Widening
    // before the multiplication keeps a large validity from overflowing.
    return int64_t{validDate} * 60 - minutesOld;
}

void MailItemInfo::setFetch(int state)
{
    attachFetch = state;
    emit(MailEvent::MAIL_ATTACH_RECEIVE, mailId);
}

// --- The mailbox ---

bool MailInfo::hasUnread() const
{
    // An empty mailbox has no unread mail, as all_of is true for an empty range.
    return !std::ranges::all_of(mails, &MailItemInfo::isRead);
}

int MailInfo::getUnReadCount() const
{
    return static_cast<int>(std::ranges::count_if(mails, &MailItemInfo::isNew));
}

MailInfo::Mails MailInfo::getListByType(int page)
{
    const auto expired = expiredIds();
    clear(expired);
    // Sent only when something has expired, so turning pages doesn't cause a request each time.
    if (!expired.empty()) MailClearSocketHandler::sendClear(expired, MailClearSocketHandler::afterListing);
    // False sorts before true, which brings the unread mails to the front.
    sortBy(mails, asc(&MailItemInfo::isRead));
    currentCount = static_cast<int>(mails.size());

    // With 14 mails, pages 0 and 1 are full and page 2 holds the last two.
    return pageOf(mails, PAGE_SIZE, page);
}

void MailInfo::checkValid()
{
    // The ids are collected before clear() removes the mails, because the request still needs
    // them.
    const auto expired = expiredIds();
    clear(expired);
    MailClearSocketHandler::sendClear(expired);
}

void MailInfo::updates(const Mails& arrived)
{
    for (const auto& mail : arrived) {
        if (find(mail->mailId)) continue;
        // Each mail goes in front of the one before it, so A, B arrives as B, A. The check above
        // also catches an id that comes twice in one batch.
        mails.insert(mails.begin(), mail);
        emit(MailEvent::MAIL_ADD, mail);
    }
    currentCount = static_cast<int>(mails.size());
    emit(MailEvent::MAIL_LOAD_FINISH);
}

void MailInfo::removeItem(int64_t mailId)
{
    // An unknown id gives an empty Ref, which matches no held mail; the event is emitted all the
    // same.
    std::erase(mails, find(mailId));
    emit(MailEvent::MAIL_DELETE, mailId);
    hideIconWhenAllRead();
}

void MailInfo::clear(const std::vector<int64_t>& mailIds)
{
    for (const int64_t mailId : mailIds) std::erase(mails, find(mailId));
    hideIconWhenAllRead();
}

void MailInfo::change(int64_t mailId, bool needDispatch)
{
    if (const auto mail = find(mailId)) mail->isRead = true;
    if (needDispatch) emit(MailEvent::MAIL_READ, mailId);
}

void MailInfo::changeAttach(int64_t mailId, int state)
{
    const auto mail = find(mailId);
    if (!mail) return;
    mail->setFetch(state);
    // The mail has already emitted this event itself; this one is for listeners of the mailbox.
    emit(MailEvent::MAIL_ATTACH_RECEIVE, mailId);
}

Ref<MailItemInfo> MailInfo::find(int64_t mailId) const
{
    return firstWith(mails, &MailItemInfo::mailId, mailId);
}

std::vector<int64_t> MailInfo::expiredIds() const
{
    std::vector<int64_t> ids;
    for (const auto& mail : mails)
        if (mail->expired()) ids.push_back(mail->mailId);
    return ids;
}

void MailInfo::hideIconWhenAllRead() const
{
    // An unread mail that has expired still keeps the icon, until clear() removes it.
    if (game().mailIcon && !hasUnread()) game().mailIcon->hide();
}
