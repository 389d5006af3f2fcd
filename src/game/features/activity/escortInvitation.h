#pragma once

// Tells when today's escort runs and what it pays, and leads the player to its NPC: on foot, or by a teleport.
void showEscortInvitation();
// Leads the player to the given NPC instead of the one that gives the escort quest.
void showEscortInvitation(int npcId);
