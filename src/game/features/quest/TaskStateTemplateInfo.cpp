/*
 * Reads award and stage rows into fields, and lets getObjId() take the first field of an entry in
 * `data` as the id by which the monster methods find a scene or position.
 */
#include "game/features/quest/TaskStateTemplateInfo.h"

#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/TaskTypes.h"
#include "game/world/scene/MonsterTables.h"

void TaskAwardTemplateInfo::parseData(ByteReader& row)
{
    awardId = row.i32();
    career = row.i32();
    count = row.i32();
    isBind = row.flag();
    sex = row.i32();
    templateId = row.i32();
    validDate = row.i32();
}

void TaskStateTemplateInfo::parseData(ByteReader& row)
{
    Texts pieces = split(row.text(), "|");
    // A text that begins with "|" yields an empty first piece, which would otherwise become an
    // entry without an id and shift the indexes.
    if (pieces.front().empty()) pieces.erase(pieces.begin());
    for (const auto& piece : pieces) data.push_back(split(piece, ","));
}

std::vector<TaskAwardTemplateInfo> TaskStateTemplateInfo::getSelfAwardList() const
{
    std::vector<TaskAwardTemplateInfo> awards;
    std::ranges::copy_if(awardList, std::back_inserter(awards), [](const auto& award) {
        return (award.career == 0 || award.career == selfPlayer().career)
               && (award.sex == 0 || award.sex == selfPlayer().getSex());
    });
    return awards;
}

int TaskStateTemplateInfo::getObjId(size_t index) const
{
    return index < data.size() ? intAt(data[index], 0) : 0;
}

int TaskStateTemplateInfo::getMonsterScene(size_t index) const
{
    const auto* monster = MonsterTemplateList::getMonster(getObjId(index));
    return monster && condition == TaskConditionType::KILLMONSTER ? monster->sceneId : 0;
}

// Doesn't look at `condition`, unlike getMonsterScene(); an unknown id gives a default Point.
Point TaskStateTemplateInfo::getMonsterPos(size_t index) const
{
    const auto* monster = MonsterTemplateList::getMonster(getObjId(index));
    return monster ? Point{1.0 * monster->centerX, 1.0 * monster->centerY} : Point{};
}
