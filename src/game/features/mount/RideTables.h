#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"

// A plain mount. Its picPath() is the figure's model.
struct RideTemplateInfo : LayerInfo {
    int id = 0;

    int getTotalFrames(std::string_view) const override { return 0; }
};

// A look that a mount can take. Its picPath() is the figure's model.
struct RideStyleCardTemplateInfo : LayerInfo {
    // The posture of a rider who stands, in the art of a player on foot.
    static constexpr int standingPosType = 1;

    int cardId = 0;
    int ridePath = 0; // the number of its model
    int yGrap = 0;    // added to the y of all parts of the figure
    int posType = 0;  // picks the rider's art
    Point manOffset;  // of the rider against the mount

    int getTotalFrames(std::string_view) const override { return 0; }
};

// Of both tables the first match holds.
namespace RideTemplateList {

RowList<RideTemplateInfo>& list();
const RideTemplateInfo* getInfo(int id);

} // namespace RideTemplateList

namespace RideStyleCardTemplateList {

RowList<RideStyleCardTemplateInfo>& styleList();
const RideStyleCardTemplateInfo* getTemplateInfo(int cardId);

} // namespace RideStyleCardTemplateList
