#pragma once

#include "game/core/common/tables.h"
#include "game/world/figure/BodyCharacterInfo.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/base/text.h"

class DeployItemInfo;

// One NPC. Its scene position is where it stands now, for all who hold the row.
class NpcTemplateInfo : public MapElementInfo, public PicturedCharacterInfo {
public:
    explicit NpcTemplateInfo(ByteReader& row);
    ~NpcTemplateInfo() override;

    std::string name;
    std::string funcName;
    std::string funcPic;
    std::string dialog;
    std::optional<std::string> findRabbitDialog;
    std::vector<Ref<DeployItemInfo>> deploys;
    std::string dialogStr;
    int sceneId = 0;              // its map
    std::vector<Point> rndPoints; // for modules to fill
    int defaultDir = 0;
    int nameHeight = 0;
    // With an operator here it is shown only there, from the show time up to the hide time.
    std::string platType;
    Texts showTime; // year, month, day, hour, minute, second
    Texts hideTime;

    // In the machine's own zone; invalid unless there are six numbers.
    Date getShowDate() const;
    Date getHideDate() const;
    bool npcCanShow() const;
    // Whether that moment is still to come.
    bool needRegisterShowTime() const { return liesAhead(getShowDate()); }
    bool needRegisterHideTime() const { return liesAhead(getHideDate()); }

    void resetPos() { setScenePos(baseX_, baseY_); }
    // x −1 goes back to its own place.
    void setSceneXY(double x = -1, double y = 1) { x == -1 ? resetPos() : setScenePos(x, y); }
    Point getAPoint() const { return anyPoint(rndPoints, scenePos()); }
    // Where a teleport to it lands: one cell beside its own place.
    int transX() const;
    int transY() const;
    Point getTransPoint() const { return {1.0 * transX(), 1.0 * transY()}; }

    int64_t characterId() const override { return templateId; }
    int getPicHeight(std::string_view layerType) const override;
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;

private:
    enum Side { above = 1, below, left, right };

    bool liesAhead(Date moment) const;

    int baseX_ = 0;
    int baseY_ = 0;
    int transferDir_ = 0;
};

// By id, a later row replacing; and all rows of each map in file order.
namespace NpcTemplateList {

void setup(ByteReader& in);
NpcTemplateInfo* getNpc(int id);
const Table<int, Ref<NpcTemplateInfo>>& getTemplates();
const std::vector<Ref<NpcTemplateInfo>>& sceneNpcs(int mapId);

} // namespace NpcTemplateList
