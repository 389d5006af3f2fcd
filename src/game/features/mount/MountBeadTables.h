#pragma once

#include "game/core/common/contracts.h"

class RideBeadTemplateInfo : public Object, public LayerInfo {
public:
    std::string name;
};

namespace RideBeadTemplateList {

RideBeadTemplateInfo* getItem(int templateId);

} // namespace RideBeadTemplateList

struct RideBeadStageTemplateInfo {
    int templateId = 0; // of the bead
    int quality = 0;    // colours the bead's name
    int stageNum = 0;
};

namespace RideBeadStageTemplateList {

// The first match.
const RideBeadStageTemplateInfo* getStageTemplateInfo(int templateId, int stageNum);

} // namespace RideBeadStageTemplateList
