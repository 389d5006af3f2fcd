#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// Learns a skill, or raises it. The answer is a new list of skills.
struct SkillLearnOrUpdateSocketHandler : Handler<ProtocolType::SKILL_LEARNORUPDATE> {
    static void send(int id) { sendPacket(code, id); }
};

// Moves an entry of the skill bar; −1 is outside it. Place 0 is fixed.
struct PlayerDragSkillSocketHandler : Handler<ProtocolType::PLAYER_DRAG_SKILL> {
    static void send(int type, int id, int fromPlace = -1, int toPlace = -1);
};

// The player's buffs: all of them on request, and changes as they happen.
struct BuffUpdataSocketHandler : Handler<ProtocolType::BUFF_UPDATE> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

void addSkillHandlers(Registrar& add);
