#pragma once

#include "game/core/net/Handler.h"

class Registrar;

// Learns a skill or raises its level. The reply is a new list of skills.
struct SkillLearnOrUpdateSocketHandler : Handler<ProtocolType::SKILL_LEARNORUPDATE> {
    static void send(int id) { sendPacket(code, id); }
};

// Moves an entry of the skill bar. −1 stands for a place outside the bar. Place 0 can't be changed.
struct PlayerDragSkillSocketHandler : Handler<ProtocolType::PLAYER_DRAG_SKILL> {
    static void send(int type, int id, int fromPlace = -1, int toPlace = -1);
};

// Asks for all buffs of the player. Later changes arrive by the same message.
struct BuffUpdataSocketHandler : Handler<ProtocolType::BUFF_UPDATE> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

void addSkillHandlers(Registrar& add);
