/*
 * Ties the messages about the player's bond and the wedding to their protocol codes through the
 * Handler template. A static send() issues a message to the server, and handlePackage() takes in
 * what arrives; a type that has both uses one code for the two directions. The handlers hold no
 * data of their own: what lasts is kept in the game's MarryInfo, and the rest goes on to panels
 * and icons.
 */
#pragma once

#include "game/core/net/Handler.h"

// --- The bond. Proposals and requests for a divorce are sent by the marriage module. ---

struct MarrySelfInfoHandler : Handler<ProtocolType::PP_MARRY_GET_INFO> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// Stores nothing: the proposer's id and nick go straight to the panel that asks the player.
struct MarryBeProposalSocketHandler : Handler<ProtocolType::PP_MARRY_PROPOSE_SEND> {
    void handlePackage(PackageIn& in) override;
};

// Only shows the outcome. The bond itself is taken from MarrySelfInfoHandler's message.
struct MarryProposalResultSocketHandler : Handler<ProtocolType::PP_MARRY_PROPOSE_RESULT> {
    void handlePackage(PackageIn& in) override;
};

// The spouse asks for a divorce.
struct MarryAgreeDivorceGetRequestHandler : Handler<ProtocolType::PP_MARRY_GET_DIVORCE_REQ> {
    void handlePackage(PackageIn& in) override;
};

// Sends only. The flag is negative: false agrees to the divorce, true refuses it.
struct MarryAgreeDivorceAnswerHandler : Handler<ProtocolType::PP_MARRY_DIVORCE_RES> {
    static void send(bool notagree, int64_t uid) { sendPacket(code, notagree, uid); }
};

// The spouse has answered the player's request.
struct MarryAgreeDivorceAnswerResultHandler : Handler<ProtocolType::PP_MARRY_DIVORCE_REQ_RESULT> {
    void handlePackage(PackageIn& in) override;
};

// The states of the anniversary gifts.
struct MarryDateListHandler : Handler<ProtocolType::PP_MARRY_MEMORY_LIST> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// --- The wedding ---

struct MarryAppointWeddingSucessHandler : Handler<ProtocolType::PP_MARRY_RESERVE_WEDDING_SUCCEED> {
    void handlePackage(PackageIn& in) override;
};

// The time id is sent as a single byte. Reading an engagement calls send() by itself, and the
// answer replaces the whole guest list.
struct MarryGuestInfoHandler : Handler<ProtocolType::PP_MARRY_WEDDING_INFO> {
    static void send(int timeId) { sendPacket(code, i8(timeId)); }
    void handlePackage(PackageIn& in) override;
};

struct MarryBeInviteSocketHandler : Handler<ProtocolType::PP_MARRY_INVITE_SEND> {
    void handlePackage(PackageIn& in) override;
};

// Somebody wants to be invited.
struct MarryBeAskForInvitationHandler : Handler<ProtocolType::PP_MARRY_ASK_YOU_INVITE> {
    void handlePackage(PackageIn& in) override;
};

// The reply either names a reason for refusal or opens the wedding scene.
struct MarryEnterWeddingHandler : Handler<ProtocolType::PP_MARRY_ENTER_WEDDING> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};

// The wedding is dropped when the server's message arrives, not when send() is called.
struct MarryLeaveWeddingHandler : Handler<ProtocolType::PP_MARRY_LEAVE_WEDDING> {
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
