#pragma once

#include "game/core/common/contracts.h"

struct RideBeadTemplateInfo : Object, LayerInfo {
    std::string name;
    std::string describe;
};

// A later row replaces.
namespace RideBeadTemplateList {

void setData(ByteReader& in);
const RideBeadTemplateInfo* getItem(int templateId);

} // namespace RideBeadTemplateList

struct RideBeadStageTemplateInfo {
    int templateId = 0; // of the bead
    int quality = 0;    // colours the bead's name
    int stageNum = 0;
    std::string stageName;
    int maxLev = 0;
    int upgradeNeed = 0; // for the next stage
};

// The first match.
namespace RideBeadStageTemplateList {

void setData(ByteReader& in);
const RideBeadStageTemplateInfo* getStageTemplateInfo(int templateId, int stageNum);

} // namespace RideBeadStageTemplateList

struct RideBeadLevTemplateInfo {
    int templateId = 0; // of the bead
    int stageNum = 0;
    int lev = 0;
    int upgradeNeed = 0; // for the next level
    // Of equal length; each type is a RideAttribute.
    std::vector<int> addAttriTypes;
    std::vector<int> addAttriValues;
};

// The first match.
namespace RideBeadLevTemplateList {

void setData(ByteReader& in);
const RideBeadLevTemplateInfo* getItem(int templateId, int stageNum, int lev);

} // namespace RideBeadLevTemplateList
