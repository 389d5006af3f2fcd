/*
 * Reads the table of NPCs and keeps each one under its id and its map. The constructor takes a
 * whole row, including the texts of the times at which the NPC appears and goes. Those are turned
 * into dates only when asked for, and then compared with the server's time. The rest works out
 * positions and pictures from the stored columns.
 */
#include "game/world/scene/NpcTemplateList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalData.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/types/LayerType.h"
#include "game/features/deploy/DeployItemInfo.h"
#include "game/world/figure/actionSets.h"
#include "game/world/scene/RowsByMap.h"

namespace {

PerGame<RowsByMap<NpcTemplateInfo>> npcs;

Date dateOf(const Texts& fields)
{
    constexpr size_t length = 6;
    std::vector<int> numbers;
    for (size_t i = 0; i < length; ++i) {
        // One missing or unreadable field of the six gives an empty date, which callers tell by
        // valid(). "10:30" has only two fields, so the third ends it. Fields after the sixth are
        // ignored.
        if (std::isnan(numberAt(fields, i))) return {};
        numbers.push_back(intAt(fields, i));
    }
    return localTime(numbers);
}

} // namespace

NpcTemplateInfo::NpcTemplateInfo(ByteReader& row)
{
    templateId = row.i32();
    name = row.text();
    funcName = row.text();
    funcPic = row.text();
    picPath = row.text();
    const Texts dialogs = split(row.text(), "|");
    // Relies on split() giving at least one part. The second part is optional.
    dialog = dialogs[0];
    if (dialogs.size() > 1) findRabbitDialog = dialogs[1];
    sceneId = row.i32();
    baseX_ = row.i16();
    baseY_ = row.i16();
    deploys = DeployItemInfo::parseList(row.text());
    defaultDir = row.i8();
    nameHeight = row.i32();
    transferDir_ = row.i8();
    dialogStr = row.text();
    platType = row.text();
    showTime = split(row.text(), ":");
    hideTime = split(row.text(), ":");
    // Comes after both coordinates have been read, as it places the NPC at them.
    setScenePosWhitoutDispath(baseX_, baseY_);
}

NpcTemplateInfo::~NpcTemplateInfo() = default;

Date NpcTemplateInfo::getShowDate() const
{
    return dateOf(showTime);
}

Date NpcTemplateInfo::getHideDate() const
{
    return dateOf(hideTime);
}

bool NpcTemplateInfo::liesAhead(Date moment) const
{
    // Both dates must be valid, whichever of them `moment` is, so an NPC with only one readable
    // time has nothing ahead. A moment equal to the server's time no longer counts.
    return !platType.empty() && platType == game().platform && getShowDate().valid() && getHideDate().valid()
           && moment > GameTime::currServerDate();
}

bool NpcTemplateInfo::npcCanShow() const
{
    // Without a platform the times don't matter. With one, the NPC shows while its hide time still
    // needs registering and its show time doesn't.
    return platType.empty() || (needRegisterHideTime() && !needRegisterShowTime());
}

int NpcTemplateInfo::transX() const
{
    // The comparisons count as 1 or 0, so the point lies one grid step right or left of the NPC,
    // or at its own x for other directions. In transY() below adds, as y grows downwards.
    return baseX_ + CommonConfig::GRID_SIZE * ((transferDir_ == right) - (transferDir_ == left));
}

int NpcTemplateInfo::transY() const
{
    return baseY_ + CommonConfig::GRID_SIZE * ((transferDir_ == below) - (transferDir_ == above));
}

int NpcTemplateInfo::getPicHeight(std::string_view layerType) const
{
    return layerType == LayerType::SCENE_NPC ? 380 : 0;
}

Ref<CharacterActionInfo> NpcTemplateInfo::getDefaultAction(std::string_view, int) const
{
    return SceneNpcCharacterActions::COMMON;
}

void NpcTemplateList::setup(ByteReader& in)
{
    // Emptied first, so that loading again replaces the NPCs instead of adding to those of the
    // earlier load.
    npcs() = {};
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto npc = create<NpcTemplateInfo>(row);
        npcs->add(npc->templateId, npc->sceneId, npc);
    });
}

NpcTemplateInfo* NpcTemplateList::getNpc(int id)
{
    return npcs->find(id);
}

const Table<int, Ref<NpcTemplateInfo>>& NpcTemplateList::getTemplates()
{
    return npcs->byId;
}

const std::vector<Ref<NpcTemplateInfo>>& NpcTemplateList::sceneNpcs(int mapId)
{
    return npcs->onMap(mapId);
}
