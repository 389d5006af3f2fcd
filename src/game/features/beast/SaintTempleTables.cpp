/*
 * Loads the tables of the temple, the pets, the shop, the boxes and the illusion, and answers
 * lookups in them. Rows that are found by number go into keyed tables, while the shop and the
 * matrices are lists because their order matters to callers. The loaders read the columns in file
 * order and have to run before the lookups, which return nullptr for an unknown key. Monsters and
 * drops are kept as ids here, and a stage resolves its own only when asked.
 */
#include "game/features/beast/SaintTempleTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/features/loot/DropTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "runtime/base/lists.h"

namespace {

PerGame<Table<std::pair<int, int>, SaintBeastTowerTemplateInfo>> stages;
PerGame<Table<int, SaintBeastPetTemplateInfo>> pets;
PerGame<RowList<SaintBeastShopTemplateInfo>> shop;
PerGame<Table<int, SaintBeastBoxTemplate>> boxes;
// Stays in the order of the file, which getNextTemplate takes as the order of succession.
PerGame<RowList<SaintBeastMatrixTemplateInfo>> matrices;
PerGame<Table<int, MatrixEffectTemplateInfo>> effects;
PerGame<Table<int, SaintBeastFairyFloorTemplateInfo>> floors;

} // namespace

// --- Temple ---

std::string SaintBeastTowerTemplateInfo::getMonsterName() const
{
    // Looked up at each call, so the stages can be loaded before the monsters.
    const auto* monster = MonsterBattleList::getBattleMonsterTemplate(monsterId);
    return monster ? monster->monsterName : "";
}

const DropTemplateInfo* SaintBeastTowerTemplateInfo::getDropInfo() const
{
    return DropTemplateList::getTemplate(dropId);
}

void SaintBeastTowerTemplateList::setUp(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastTowerTemplateInfo stage;
        stage.id = row.i32();
        stage.stageNum = row.i32();
        stage.monsterId = row.i32();
        stage.dropId = row.i32();
        stage.des = row.text();
        stages->addNew({stage.id, stage.stageNum}, stage);
    });
}

const SaintBeastTowerTemplateInfo* SaintBeastTowerTemplateList::getStageInfo(int id, int stageNum)
{
    return stages->find({id, stageNum});
}

int SaintBeastTowerTemplateList::getMaxTowerLayer(int id)
{
    // Takes the tower's last row in table order, so stages have to ascend there. The result is a
    // stage number and not a count: stages 1, 2 and 5 give 5.
    const auto* top = lastWhere(stages(), [&](const auto& stage) { return stage.id == id; });
    return top ? top->stageNum : 0;
}

void SaintBeastPetTemplateList::setUp(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastPetTemplateInfo pet;
        pet.templateId = row.i32();
        pet.effId = row.i32();
        pets->addNew(pet.templateId, pet);
    });
}

const SaintBeastPetTemplateInfo* SaintBeastPetTemplateList::getInfo(int id)
{
    return pets->find(id);
}

// --- Shop and boxes ---

void SaintBeastShopTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastShopTemplateInfo goods;
        goods.id = row.i32();
        goods.itemID = row.i32();
        // Two characters are cut from each end, which leaves "3,150" in this example: currency 3
        // and price 150.
        const Texts cost = split(inner(row.text(), 2, 2), ","); // "{{3,150}}"
        goods.currencyID = intAt(cost, 0);
        goods.price = intAt(cost, 1);
        goods.position = row.i32();
        goods.beastId = row.i32();
        goods.truthLevel = row.i32();
        goods.truthValue = row.i32();
        shop->add(goods);
    });
    // Goods that share a position are ordered by item. Position 1 with item 9 comes first, then
    // position 2 with item 3, then position 2 with item 7. Sorting has to wait until all rows are
    // in.
    sortBy(shop(), asc(&SaintBeastShopTemplateInfo::position), asc(&SaintBeastShopTemplateInfo::itemID));
}

const RowList<SaintBeastShopTemplateInfo>& SaintBeastShopTemplateList::datas()
{
    // This is the list itself and not a copy, so a caller that wants another order has to sort its
    // own copy.
    return shop();
}

void SaintBeastBoxTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastBoxTemplate box;
        box.id = row.i32();
        box.name = row.text();
        box.price = row.i32();
        box.iconPath = row.text();
        box.dropId = row.i32();
        // Any number other than 1 means that keys aren't accepted.
        box.canUseKey = row.i32() == 1;
        box.maxCount = row.i32();
        boxes->addNew(box.id, box);
    });
}

const SaintBeastBoxTemplate* SaintBeastBoxTemplateList::getTemplate(int id)
{
    return boxes->find(id);
}

// --- Illusion ---

void SaintBeastMatrixTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastMatrixTemplateInfo matrix;
        matrix.matrixId = row.i32();
        matrix.matrixName = row.text();
        matrix.desc = row.text();
        matrix.needYueli = row.i32();
        matrix.needStep = row.i32();
        matrix.needNum = row.i32();
        matrix.needCopper = row.i32();
        // The enclosing characters have to come off before the ids are split. The effect list of a
        // floor is read without this step.
        matrix.posIds = intList(inner(row.text()));
        matrices->add(std::move(matrix));
    });
}

const SaintBeastMatrixTemplateInfo* SaintBeastMatrixTemplateList::getTemplate(int id)
{
    return matrices->first(&SaintBeastMatrixTemplateInfo::matrixId, id);
}

const SaintBeastMatrixTemplateInfo* SaintBeastMatrixTemplateList::getNextTemplate(int id)
{
    auto matrix = std::ranges::find(matrices(), id, &SaintBeastMatrixTemplateInfo::matrixId);
    // The first test has to come before `++`, because an end iterator must not be advanced. The
    // second one catches the last matrix. With ids 1, 2 and 4 in the file, 2 leads to 4, while 4
    // and the unknown 3 give nullptr.
    return matrix == matrices->end() || ++matrix == matrices->end() ? nullptr : &*matrix;
}

void MatrixEffectTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        MatrixEffectTemplateInfo effect;
        effect.posId = row.i32();
        effect.pos = row.i32();
        effect.attributes = row.text();
        effect.skills = row.text();
        effect.name = row.text();
        effect.desc = row.text();
        // Only posId is a key. The position isn't, so getTemplateByPos searches for it among the
        // ids it is given.
        effects->add(effect.posId, effect);
    });
}

const MatrixEffectTemplateInfo* MatrixEffectTemplateList::getTemplate(int id)
{
    return effects->find(id);
}

const MatrixEffectTemplateInfo* MatrixEffectTemplateList::getTemplateByPos(int pos, const std::vector<int>& posIds)
{
    // The order of `posIds` decides when two effects share the position. Ids without a row are
    // skipped.
    for (const int id : posIds)
        if (const auto* effect = getTemplate(id); effect && effect->pos == pos) return effect;
    return nullptr;
}

void SaintBeastFairyFloorTemplateList::setData(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        SaintBeastFairyFloorTemplateInfo floor;
        floor.floor = row.i32();
        floor.sceneMonsterId = row.i32();
        floor.swppeTime = row.i32();
        floor.dropId = row.i32();
        floor.matrixName = row.text();
        floor.effectList = intList(row.text());
        floors->add(floor.floor, floor);
    });
}

const SaintBeastFairyFloorTemplateInfo* SaintBeastFairyFloorTemplateList::getTemplate(int floor)
{
    return floors->find(floor);
}

int SaintBeastFairyFloorTemplateList::maxFloor()
{
    // Returns the highest floor number, which differs from the number of floors if the table has
    // gaps: floors 1, 2 and 10 give 10.
    return highestKey(floors());
}
