#pragma once

#include "game/core/common/tables.h"
#include "game/world/figure/BodyCharacterInfo.h"
#include "game/world/scene/objects/BaseSceneObjInfo.h"
#include "runtime/base/text.h"

class DeployItemInfo;

// The row of one NPC. Its scene position is where the NPC stands now; all who hold the row see the same one.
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
    // Empty for an NPC that is always shown. Else this names an operator: the NPC is shown only there, and only from
    // the show time up to the hide time.
    std::string platType;
    Texts showTime; // year, month, day, hour, minute, second
    Texts hideTime;

    // These dates are in the machine's own time zone, and invalid unless the text has six numbers.
    Date getShowDate() const;
    Date getHideDate() const;
    bool npcCanShow() const;
    // Whether the show time or the hide time is still to come. That is false for an NPC that isn't shown by time here.
    bool needRegisterShowTime() const { return liesAhead(getShowDate()); }
    bool needRegisterHideTime() const { return liesAhead(getHideDate()); }

    void resetPos() { setScenePos(baseX_, baseY_); }
    // Moves the NPC. An `x` of −1 puts it back to its own place.
    void setSceneXY(double x = -1, double y = 1) { x == -1 ? resetPos() : setScenePos(x, y); }
    Point getAPoint() const { return anyPoint(rndPoints, scenePos()); }
    // Where a teleport to the NPC arrives: one cell beside the NPC's own place.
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

// getNpc() finds the later of two rows with one id. sceneNpcs() returns all rows of a map in file order.
namespace NpcTemplateList {

void setup(ByteReader& in);
NpcTemplateInfo* getNpc(int id);
const Table<int, Ref<NpcTemplateInfo>>& getTemplates();
const std::vector<Ref<NpcTemplateInfo>>& sceneNpcs(int mapId);

} // namespace NpcTemplateList
