#pragma once

#include "game/features/player/CombatValues.h"
#include "game/features/player/FigurePlayerInfo.h"
#include "game/features/player/PropertyInfo.h"

// A player with the values of the role sheet.
class DetailPlayerInfo : public FigurePlayerInfo, public CombatValues {
public:
    int currentMapID = 0;
    int reputation = 0;
    int honor = 0;
    int lifeExperiences = 0;
    int totalLifeExperiences = 0;
    void updateTotalLifeExperiense(int value);

    // --- Vigour ---
    int currentPhysical = 0;
    int extraPhysical = 0;
    int physicalValue() const;
    // Returns the most vigour that the player can have. VIPs can have more.
    int getMaxPhysical() const;

    // --- Combat ---
    int teamFight = 0;
    std::vector<PropertyInfo> freePropertys;
    void setFreePropertys(std::vector<PropertyInfo> properties);

    // --- Flowers: getting them wins charm (meili), giving them wins guard points (huhua) ---
    int todayMeili = 0;
    int todayHuhua = 0;
    int totalMeili = 0;
    int totalHuhua = 0;

    // --- Kept for the modules; the core neither sets nor reads them ---
    int currentClubContribute = 0;
    int maxPhysical = 0;
    Date PKModeChangeDate;
    int attackSuppress = 0;
    int defenseSuppress = 0;
    int hitRate = 0;
    int missRate = 0;
    int counterAttack = 0;
    int antiReAttack = 0;
    int sp = 0;
    int spSpeed = 0;
    int agi = 0;
    std::string lineUp;
    int hurtFloat = 0;
    int reDef = 0;
    int reMDef = 0;
    int hurtAddPercent = 0;
    int hurtReducePercent = 0;
};

// A member of a team room.
class TeamPlayerInfo : public DetailPlayerInfo {
public:
    int arrPos = 0;     // place in the formation
    int displayPos = 0; // place in the room's list, from 1
    bool isLeader = false;
    int readyState = 0;
    bool isOnline = false;
    // These are set in dungeon rooms only.
    bool hasSetXianShu = false;
    int record = 0;
};
