/*
 * Turns talent requests into packets and declares the handlers for the two lists that come back.
 * Each handler pairs its request with its reply under one protocol code.
 */
#pragma once

#include "game/core/net/Handler.h"

class Registrar;

struct PlayerTalentSkillInfoHandler : Handler<ProtocolType::PP_GUILD_TALENT_SKILL_INFO> {
    static void setRequestTalentSkill(int64_t playerId, std::string_view platform = {})
    {
        sendPlayerQuery(code, playerId, platform);
    }

    void handlePackage(PackageIn& in) override;
};

struct ClubTalentSkillHandler : Handler<ProtocolType::PP_GUILD_GUILD_TALENT_SKILL_INFO> {
    static void sendRequest(int64_t clubId) { sendPacket(code, clubId); }

    void handlePackage(PackageIn& in) override;
};

// --- Requests without a reply of their own: the server sends the lists above ---

struct UpgradeTalentSkillHandler {
    static void sendUpgrade(int skillId) { sendPacket(ProtocolType::PP_UPGRADE_TALENT_SKILL, skillId); }
};

struct ActivateTalentSkillHandler {
    static void setActivate(int skillId, bool isAll = false);
};

// Registers just the two handlers of lists; upgrading and activating are plain senders with
// nothing to receive.
void addClubTalentHandlers(Registrar& add);
