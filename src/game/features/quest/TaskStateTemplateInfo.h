#pragma once

#include "game/features/deploy/DeployItemInfo.h"
#include "runtime/base/text.h"

// One item of a quest's award.
struct TaskAwardTemplateInfo {
    void parseData(ByteReader& row);

    int awardId = 0;
    int career = 0; // 0 stands for any, also in `sex`
    int count = 0;
    bool isBind = false;
    int sex = 0;
    int templateId = 0;
    int validDate = 0;
};

// One stage of a quest. The quest table has none: modules make their own.
struct TaskStateTemplateInfo {
    // Reads one text, such as "1001,3|1002,5", and adds its entries to `data`.
    void parseData(ByteReader& row);
    // Returns the awards for the player's career and sex.
    std::vector<TaskAwardTemplateInfo> getSelfAwardList() const;
    // Returns the monster or NPC of an entry of `data`, or 0 when there is none.
    int getObjId(size_t index) const;
    // Returns the scene of the monster in an entry of `data`, or 0 unless the stage is about killing monsters.
    int getMonsterScene(size_t index) const;
    Point getMonsterPos(size_t index) const;

    int awardCopper = 0;
    int awardExp = 0;
    int awardYuanBao = 0;
    int awardLifeExp = 0;
    int awardBindYuanBao = 0;
    int awardBindCopper = 0;
    int contribution = 0;
    int money = 0;
    int active = 0;
    int exploit = 0;
    std::vector<TaskAwardTemplateInfo> awardList;

    int condition = 0; // a TaskConditionType
    int npc = 0;
    Texts content;
    std::string target;
    bool canTransfer = false;
    DeployList finish1Deploys;
    DeployList finish2Deploys;
    DeployList notFinishDeploys;
    std::vector<Texts> data;
};
