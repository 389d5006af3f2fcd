#pragma once

#include "game/core/net/Handler.h"

// Updates the player's own beasts. Plays an effect when the dragon first gets a level, unless it had one when the game
// began.
class SaintBeastInfoSocketHandler : public Handler<ProtocolType::PP_SABEAST_UPDATE> {
public:
    void handlePackage(PackageIn& in) override;

private:
    bool metWithoutLevel_ = false;
};

struct SaintBeastFightForceSocketHandler : Handler<ProtocolType::PP_SABEAST_ESTIMATE> {
    void handlePackage(PackageIn& in) override;
};

// Brings all skill slots of one beast, and opens the beasts' panel with that beast.
struct SaintBeastSkillLearnSocketHandler : Handler<ProtocolType::PP_SABEAST_SKILL_LEARN> {
    void handlePackage(PackageIn& in) override;
};

struct SaintBeastSkillErrorSocketHandler : Handler<ProtocolType::PP_SABEAST_ERROR_TIP> {
    void handlePackage(PackageIn& in) override;
};

struct SaintBeastAwakeHandler : Handler<ProtocolType::SABEAST_AWAKE> {
    static void send(int beastId) { sendPacket(code, i8(beastId)); }
    void handlePackage(PackageIn& in) override;
};

// Requests another player's beasts.
struct SaintBeastPlayerInfoSocketHandler : Handler<ProtocolType::PP_SABEAST_USER_INFO> {
    static void send(int64_t userId, std::string_view platformCode = {})
    {
        sendPlayerQuery(code, userId, platformCode);
    }
    void handlePackage(PackageIn& in) override;
};

struct TempleChallengeResultSocketHandler : Handler<ProtocolType::PP_SABEAST_TOWER_BATTLE_RESULT> {
    void handlePackage(PackageIn& in) override;
};

struct IllusionResultSocketHandler : Handler<ProtocolType::PP_SABEAST_ILLUSION_REWARD> {
    void handlePackage(PackageIn& in) override;
};

struct SaintBeastFightingInfoSocketHandler : Handler<ProtocolType::PP_SAINT_BEAST_FIGHTING_INFO> {
    // The game doesn't register this handler. A module that wants the replies must call this first.
    static void addSocket();
    static void send() { sendPacket(code); }
    void handlePackage(PackageIn& in) override;
};
