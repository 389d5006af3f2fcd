/*
 * Keeps battle reports and first clears in one map by system and floor, and emits an event after
 * each change. It also converts between a floor counted through all stages and a stage with the
 * floor inside it, and builds report titles from that split.
 */
#include "game/features/result/BattleReportModel.h"

#include "game/core/net/PackageIn.h"
#include "game/core/service/LanguageManager.h"
#include "game/features/arena/TheEightInfo.h"
#include "game/features/tower/SkyPalaceModel.h"

namespace {

// Returns 0 for a system without stages.
int floorsInStage(int system)
{
    if (system == EnumBattleReport::MODULE_SKY_PALACE) return SkyPalaceModel::FLOOR_MAX;
    return system == EnumBattleReport::MODULE_EIGHT ? TheEightInfo::FLOOR_MAX : 0;
}

std::string palaceName(int palace)
{
    const Texts names = split(LanguageManager::getWord("qorv.tarneTower.skyPalace.tip.palaceName"), ",");
    // Palaces count from 1, the names from 0. The check comes before the cast, which would turn a
    // negative index into a huge one.
    return palace < 1 ? "" : std::string(textAt(names, static_cast<size_t>(palace - 1)));
}

} // namespace

// `reportId` isn't in the message and stays 0.
Ref<BattleReportInfo> BattleReportInfo::read(PackageIn& in)
{
    auto report = create<BattleReportInfo>();
    report->id = in.readNumber();
    report->name = in.readString();
    report->level = in.readShort();
    report->career = in.readByte();
    report->sex = in.readByte();
    return report;
}

BattleReportModel::Floor BattleReportModel::stored(int system, int floor) const
{
    // Searches instead of using [], which would add an entry for each floor asked about. An
    // unknown floor gives empty references.
    const auto found = floors_.find({system, floor});
    return found == floors_.end() ? Floor() : found->second;
}

Ref<BattleReportStruct> BattleReportModel::getReport(int system, int floor) const
{
    return stored(system, floor).reports;
}

void BattleReportModel::setReport(int system, int floor, const Ref<BattleReportStruct>& reports)
{
    // Creates the entry if needed and leaves its first clear alone. Storing comes before the
    // event, so listeners can already call getReport.
    floors_[{system, floor}].reports = reports;
    emit(EVENT_REPORT_INFO_UPDATE, record({{"systemId", system}, {"floorId", floor}, {"info", reports}}));
}

Ref<BattleReportInfo> BattleReportModel::getFirstDown(int system, int floor) const
{
    return stored(system, floor).first;
}

void BattleReportModel::setFirstDown(int system, int floor, const Ref<BattleReportInfo>& player)
{
    floors_[{system, floor}].first = player;
    emit(EVENT_FIRST_DOWN_UPDATE, record({{"floorId", floor}, {"info", player}}));
}

std::vector<int> BattleReportModel::splitFloor(int system, int floor)
{
    if (system == EnumBattleReport::MODULE_TOWER) return {floor};
    // At least 1, so that a system without stages doesn't divide by zero.
    const int size = std::max(floorsInStage(system), 1);
    // The last floor of a stage needs its own case. With a stage size of 10, floor 20 gives {2,
    // 10}, not {3, 0}, and floor 21 gives {3, 1}.
    if (floor % size == 0) return {floor / size, size};
    return {floor / size + 1, floor % size};
}

// Reverses splitFloor for systems with stages: size 10, stage 3 and floor 1 give 21. Without
// stages the size is 0, so the floor comes back unchanged.
int BattleReportModel::combineFloor(int system, int stage, int floor)
{
    return floorsInStage(system) * (stage - 1) + floor;
}

std::string BattleReportModel::getTitle(int system, int floor)
{
    const auto parts = splitFloor(system, floor);
    const bool named = system == EnumBattleReport::MODULE_SKY_PALACE;
    std::string title = LanguageManager::getWord("tarne.battleReport.title" + std::to_string(system));
    title = replaceFirst(title, "{0}", named ? palaceName(parts[0]) : std::to_string(parts[0]));
    // The tower has just one part, so reading parts[1] without this check would go past the end.
    if (parts.size() > 1) title = replaceFirst(title, "{1}", std::to_string(parts[1]));
    return replaceFirst(LanguageManager::getWord("tarne.battleReport.reportPrefix"), "value", title);
}
