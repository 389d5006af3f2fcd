#pragma once

#include "game/core/common/contracts.h"

struct RideBeadTemplateInfo : Object, LayerInfo {
    std::string name;
    std::string describe;
};

// Of two rows with one id the later one counts.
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

// Of two rows for one stage the first one counts.
namespace RideBeadStageTemplateList {

void setData(ByteReader& in);
const RideBeadStageTemplateInfo* getStageTemplateInfo(int templateId, int stageNum);

} // namespace RideBeadStageTemplateList

struct RideBeadLevTemplateInfo {
    int templateId = 0; // of the bead
    int stageNum = 0;
    int lev = 0;
    int upgradeNeed = 0; // for the next level
    // These lists are equally long. The types are RideAttributes.
    std::vector<int> addAttriTypes;
    std::vector<int> addAttriValues;
};

// Of two rows for one level the first one counts.
namespace RideBeadLevTemplateList {

void setData(ByteReader& in);
const RideBeadLevTemplateInfo* getItem(int templateId, int stageNum, int lev);

} // namespace RideBeadLevTemplateList
