#pragma once

#include "game/core/net/Handler.h"

// Empties the mailbox; the mails come anew through MailUpdateSocketHandler.
struct MailGetListSocketHandler : Handler<ProtocolType::MAIL_GETLIST> {
    static void send();
};

struct MailUpdateSocketHandler : Handler<ProtocolType::MAIL_UPDATE> {
    void handlePackage(PackageIn& in) override;
};

struct MailSendSocketHandler : Handler<ProtocolType::MAIL_SEND> {
    // Sends only the name and the texts, as players send each other no goods.
    static void sendMail(int /*serverId*/, std::string_view nickName, std::string_view title, std::string_view context,
                         int /*copper*/ = 0, int /*len*/ = 0, const Value& /*data*/ = {})
    {
        sendPacket(code, nickName, title, context);
    }
    void handlePackage(PackageIn& in) override;
};

// Takes a mail's goods.
struct MailReceiveSocketHandler : Handler<ProtocolType::MAIL_RECEIVE> {
    static void sendReceive(int64_t mailId, int /*type*/ = 0) { sendPacket(code, mailId); }
    void handlePackage(PackageIn& in) override;
};

struct MailReadSocketHandler : Handler<ProtocolType::MAIL_READ> {
    static void sendRead(int64_t mailId) { sendPacket(code, mailId); }
    void handlePackage(PackageIn& in) override;
};

struct MailDeleteSocketHandler : Handler<ProtocolType::MAIL_DELETE> {
    static void sendDelete(int64_t mailId) { sendPacket(code, mailId); }
    void handlePackage(PackageIn& in) override;
};

// The reply isn't read.
struct MailClearSocketHandler {
    enum : int { plain = 0, afterListing = 1 };
    static void sendClear(const std::vector<int64_t>& mailIds, int type = plain);
};

// --- Without a code of their own: no packet reaches them ---

// Sends a mail to every member of the player's guild.
struct ClubMailSendHandler : Handler<0> {
    static void send(std::string_view zhuTi, std::string_view content)
    {
        sendPacket(ProtocolType::MAIL_GUILD, zhuTi, content);
    }
};

// Puts the icon for new mail in its place.
struct MailResponseSocketHandler : Handler<0> {
    void handlePackage(PackageIn& in) override;
};
