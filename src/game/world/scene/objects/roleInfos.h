#pragma once

#include "game/world/scene/objects/BaseRoleInfo.h"

class FigurePlayerInfo;
class NpcTemplateInfo;

// A player on the map. Without a record every question is answered with 0 or false.
class BaseScenePlayerInfo : public BaseRoleInfo {
public:
    BaseScenePlayerInfo(Ref<FigurePlayerInfo> record, Ref<CharacterWalkActionII> walkAction);
    ~BaseScenePlayerInfo() override;

    Ref<FigurePlayerInfo> info;
    int warState = 0;

    // Returns the player's name. On maps where servers or operators meet, a tag before the name tells the player's own.
    std::string getName() const override;
    int getServerId() const override;
    int getLevel() const override;
    int64_t getObjId() const override;
    int64_t digiId() const override { return getObjId(); }
    int getCareer() const override;
    bool getSex() const override;
    int getObjType() const override { return MapElementType::PLAYER; }

    void doUpgrade(int level, double totalHP, int maxPhysical, double currentHP, int currentPhysical);
    // A PlayerSpecMoveType, or 0.
    int specMoveState() const { return specMoveState_; }
    // True when a special move has just ended.
    bool updateSpecMoveState(int value);

    int isSit() const;
    void setSit(int value);
    bool isMount() const;
    bool getIsMount() const { return isMount(); }
    bool isWing() const;
    // The quality of the carriage that the player escorts; 0 without a carriage.
    int quality() const;
    bool isTransporting() const { return quality() > 0; }
    bool isRobbed() const;
    bool isFighting() const;
    // "Bf" is the battlefield.
    bool isBfTransporting() const;
    bool isBfDead() const;
    bool isBfFighting() const;
    // "DL" is the dream lake.
    bool isDLFighting() const;
    bool isDLTransport() const;
    bool isClubBattleDead() const;
    bool isClubBattleFighting() const;
    bool isGuildBattleFighting() const;
    // "WB" is the world boss.
    bool isWBDead() const;
    bool isWBFighting() const;
    int allStrengthLv() const;
    int allGodcastLv() const;
    // Against its name, true while the player is NOT transformed.
    bool isTransForm() const;

private:
    int specMoveState_ = 0;
};

// An NPC on the map, with its quest mark. Its position is that of its table row, and it never walks.
class NpcRoleInfo : public BaseRoleInfo {
public:
    static constexpr std::string_view UPDTAE_STATE = "updateState";
    enum TaskState : int { NO_TASK = 0, CAN_SUBMIT = 1, CAN_ACCEPT = 2, UNDER_WAY = 3, CAN_ACCEPT_MAINLINE = 4 };

    explicit NpcRoleInfo(Ref<NpcTemplateInfo> row);
    ~NpcRoleInfo() override;

    const Ref<NpcTemplateInfo> npcTemplate;

    Point scenePos() const override;
    // Returns the id of the NPC's map.
    int getScene() const;
    int64_t getObjId() const override;
    int getObjType() const override { return MapElementType::NPC; }
    std::string getName() const override;

    int taskState() const { return taskState_; }
    void setTaskState(int mark);
    // Sets the mark by the quests that are handed in at this NPC. If they are all unfinished, a quest that can be
    // accepted here comes first.
    void checkNotSubmitTask();
    // Sets the mark by the quests that this NPC gives. Returns true when there are any.
    bool checkCanAcceptTask();

private:
    int taskState_ = NO_TASK;
};
