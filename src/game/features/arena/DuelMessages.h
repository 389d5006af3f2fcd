#pragma once

#include "game/core/net/Handler.h"
#include "game/widgets/ui/panel/TimedQuestion.h"

// Duels: friendly fights between two players in the world.

struct QiecuoInviteHandler : Handler<ProtocolType::PP_QIECUO_INVITE> {
    static void sendInvite(int64_t userId) { sendPacket(code, userId); }
};

// Asks the player about another player's invitation. The inviter gets no answer when the invitation comes at a bad
// time, lapses or is replaced by a newer one.
class QiecuoRequestHandler : public Handler<ProtocolType::PP_QIECUO_REQUEST> {
public:
    static constexpr int COUNT_TIME = 10'000; // milliseconds

    void handlePackage(PackageIn& in) override;
    void dispose() override { question_.close(); }

private:
    ui::TimedQuestion question_{COUNT_TIME, MAlertFlag::ACCEPT};
};

struct QiecuoReplyHandler : Handler<ProtocolType::PP_QIECUO_REPLY> {
    enum : int { REFUSE = 0, ACCEPT = 1 };

    static void sendReply(int64_t userId, int reply) { sendPacket(code, userId, i8(reply)); }
};

// Tells the player why a duel didn't come about.
struct QiecuoMsgHandler : Handler<ProtocolType::PP_QIECUO_MSG> {
    void handlePackage(PackageIn& in) override;
};
