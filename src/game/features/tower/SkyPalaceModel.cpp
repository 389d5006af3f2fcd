/*
 * Reads rewards and swept floors from packets and works out the positions that SkyPalaceModel
 * derives from its stored progress. The current floor is worked out again whenever the next floor
 * changes or the view looks at another palace.
 */
#include "game/features/tower/SkyPalaceModel.h"

#include "game/core/net/readList.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/item/ItemTemplateInfo.h"
#include "runtime/base/lists.h"

SkyPalaceDropInfo SkyPalaceDropInfo::read(PackageIn& in)
{
    SkyPalaceDropInfo drop;
    drop.templateId = in.readInt();
    drop.amount = in.readInt();
    return drop;
}

ItemTemplateInfo* SkyPalaceDropInfo::itemTemplate() const
{
    return ItemTemplateList::getTemplate(templateId);
}

std::string SkyPalaceDropInfo::toString() const
{
    const auto* item = itemTemplate();
    if (!item) return "";
    return item->name() + LanguageManager::getWord("qorv.core.data.skyPalace.SkyPalaceDropInfo.lan0")
           + std::to_string(amount) + " ";
}

SkyPalaceSweepInfo SkyPalaceSweepInfo::read(PackageIn& in)
{
    SkyPalaceSweepInfo swept;
    swept.palace = in.readByte();
    swept.floor = in.readByte();
    swept.dropList = readList(in, SkyPalaceDropInfo::read);
    return swept;
}

void SkyPalaceModel::setNextFloor(int floor)
{
    if (!changed(nextFloor_, floor)) return;
    // Runs before the event, so that listeners find the current floor already up to date.
    findCurrentFloor();
    emit(EVENT_NEXT_FLOOR_CHANGE);
}

int SkyPalaceModel::getRestSweepFloor() const
{
    const bool atTheTop = recordPalace == PALACE_MAX && recordFloor_ == FLOOR_MAX;
    const int lastFloor = atTheTop ? FLOOR_MAX - 1 : recordFloor_;
    // Counts both ends. With the record at palace 3 floor 4 and the sweep next at palace 2 floor
    // 8, this is 9 + 4 - 8 + 1 = 6.
    return (recordPalace - sweepPalaceNext) * FLOOR_MAX + lastFloor - sweepFloorNext_ + 1;
}

void SkyPalaceModel::setPositionPalace(int palace)
{
    positionPalace_ = palace;
    findCurrentFloor();
}

void SkyPalaceModel::findCurrentFloor()
{
    currentPalace_ = nextPalace;
    currentFloor_ = nextFloor_ - 1;
    if ((nextPalace == 1 && nextFloor_ == 1) || positionPalace_ == nextPalace) return;
    // The view doesn't follow to the next palace. It stays at the top of the palace that was just cleared.
    currentPalaceFinished = true;
    // If palace 3 floor 1 is next while the view looks at palace 2, the current floor becomes
    // floor 9 of palace 2. Seen from palace 3 it would be floor 0 there.
    if (nextFloor_ != 1) return;
    currentPalace_ = std::max(nextPalace - 1, 1);
    currentFloor_ = FLOOR_MAX;
}
