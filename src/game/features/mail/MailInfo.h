#pragma once

#include "game/core/bus/DataEvent.h"

#include <array>

class ItemTemplateInfo;
class PackageIn;

// Emitted by MailInfo.
struct MailEvent {
    static constexpr std::string_view MAIL_LOAD_FINISH = "load finish";
    static constexpr std::string_view MAIL_ADD = "mail add";                       // the mail
    static constexpr std::string_view MAIL_DELETE = "mail delete";                 // its id
    static constexpr std::string_view MAIL_READ = "mail read";                     // its id
    static constexpr std::string_view MAIL_ATTACH_RECEIVE = "mail attach receive"; // its id; emitted by the mail too
    static constexpr std::string_view MAIL_SEND_RESULT = "send result";
};

struct MailModuleEvent {
    static constexpr std::string_view NEW_MAIL = "new mail";
};

namespace MailType {

enum : int {
    DEFAULT = 0,
    PRIVATE = 1,
    AUCTIONSUCCESS = 2,
    AUCTIONFAIL = 3,
    BUYITEM = 4,
    SYSTEM = 5,
    Mail_Type_OpenBox = 6,
    SHOP_AUCTION_SUCCESS = 7,
    SHOP_AUCTION_FAIL = 8,
    Mail_Type_Guild_Broad = 11,
    ADMIN = 51,
    NOTICE = 52
};

// Returns "" for an unknown kind.
std::string getNameByType(int type);

} // namespace MailType

class MailItemInfo : public Model {
public:
    struct Attachment {
        ItemTemplateInfo* item = nullptr; // none for an unknown one
        int count = 0;
    };

    MailItemInfo() = default;
    explicit MailItemInfo(PackageIn& in);

    int64_t mailId = 0;
    int senderServerId = 0;
    int64_t senderId = 0;
    std::string senderName;
    int64_t receiverId = 0;
    std::string receiverName;
    std::string title;
    std::string context;
    Date sendDate;
    bool isRead = false;
    Date readDate;
    std::array<int64_t, 5> attachs{};
    int attachFetch = 0; // whether the goods have been taken, as the server tells it
    std::string remark;
    int type = MailType::DEFAULT;
    int validDate = 0; // hours from `sendDate`
    std::vector<Attachment> attachments;

    // Returns the minutes, not days, until the mail expires. A mail doesn't age while the server's date is unknown.
    int64_t leftDay() const;
    bool expired() const { return leftDay() <= 0; }
    // True for a mail that is neither read nor expired.
    bool isNew() const { return !isRead && !expired(); }
    void setFetch(int state);
};

// The mailbox. It hides the icon for new mail when no unread one is left.
class MailInfo : public Model {
public:
    using Mails = std::vector<Ref<MailItemInfo>>;
    static constexpr int PAGE_SIZE = 6;

    bool isOpenMail = false; // the list has been asked for
    Mails mails;
    int currentCount = 0; // number of mails at the last page or update
    // Kept for the mail module.
    int totalRecords = 0;
    int currentPage = 0;

    // Expired mails count for hasUnread(), but not for getUnReadCount().
    bool hasUnread() const;
    int getUnReadCount() const;
    // Returns a page; pages count from 0. Clears the expired mails first, and puts the unread ones in front.
    Mails getListByType(int page);
    // Clears the expired mails, here and on the server. The request is sent even when there are none.
    void checkValid();

    // Puts new mails in front. A mail that is already held stays as it is.
    void updates(const Mails& arrived);
    void removeItem(int64_t mailId);
    // Removes mails and announces nothing.
    void clear(const std::vector<int64_t>& mailIds);
    // Marks a mail as read.
    void change(int64_t mailId, bool needDispatch = true);
    void changeAttach(int64_t mailId, int state);
    void updateSuccess(bool value) { emit(MailEvent::MAIL_SEND_RESULT, value); }

private:
    Ref<MailItemInfo> find(int64_t mailId) const;
    std::vector<int64_t> expiredIds() const;
    void hideIconWhenAllRead() const;
};
