/*
 * Keeps the player's formula book and state of refining, and loads the tables of formulas and
 * refining steps. Three packet handlers bring the state from the server; it is stored before an
 * event goes out on bus::equip(), so listeners already read the new values. The book is reached
 * through GemFormulaList, while the state of refining hangs on game(). addWorkshopHandlers
 * registers the three handlers.
 */
#include "game/features/equip/GemWorkshop.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/common/rows.h"
#include "game/core/net/readList.h"
#include "game/features/equip/EquipModuleEvent.h"
#include "runtime/base/lists.h"
#include "runtime/base/numbers.h"

namespace {

struct FormulaBook {
    int level = 0;
    std::vector<int> learned;
};
PerGame<FormulaBook> book;

// Takes three groups of three columns and keeps those with a positive id. An empty group is still
// read to its end, or the columns after the materials would shift: 101,5,2 then 0,0,0 then 102,6,1
// gives two materials and uses up nine numbers.
std::vector<GemFormulaTemplateInfo::Material> readMaterials(ByteReader& row)
{
    constexpr int columns = 3;
    std::vector<GemFormulaTemplateInfo::Material> materials;
    for (int column = 0; column < columns; ++column) {
        GemFormulaTemplateInfo::Material material;
        material.meterialId = row.i32();
        material.mallId = row.i32();
        material.count = row.i32();
        if (material.meterialId > 0) materials.push_back(material);
    }
    return materials;
}

// Formulas that the player has learned; none is ever taken away.
struct GemFormulaUpdateSocketHandler : Handler<ProtocolType::PP_WORKSHOP_PRESCRIPTION> {
    void handlePackage(PackageIn& in) override
    {
        // Ids already in the book are passed over, so it keeps its order without duplicates. The
        // event below goes out even when nothing was new.
        for (const int64_t sent : readList(in, &PackageIn::readNumber))
            if (const int id = toInt32(sent); !holds(book->learned, id)) book->learned.push_back(id);
        bus::equip().emit(EquipModuleEvent::ADD_GEM_FORMULA);
    }
};

PerGame<Table<int, GemFormulaTemplateInfo>> gemFormulas;
} // namespace

void GemFormulaTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemFormulaTemplateInfo formula;
        formula.formulaTemplateId = row.i32();
        formula.templateId = row.i32();
        formula.meterials = readMaterials(row);
        formula.moneyType = row.i32();
        formula.moneyamount = row.i32();
        formula.index = row.i32();
        formula.canDirect = row.i8() == 1;
        formula.show = row.i8() == 1;
        formula.systemId = row.i32();
        gemFormulas->add(formula.formulaTemplateId, formula);
    });
}

const Table<int, GemFormulaTemplateInfo>& GemFormulaTemplateList::list()
{
    return gemFormulas();
}

const GemFormulaTemplateInfo* GemFormulaTemplateList::getFormulaByFomulaId(int formulaId)
{
    return gemFormulas->find(formulaId);
}

// Tests the rows one by one, since the table is keyed by the formula's id and not by what it
// makes.
const GemFormulaTemplateInfo* GemFormulaTemplateList::getFormula(int templateId, int systemId)
{
    return firstWhere(gemFormulas(), [&](const auto& formula) {
        return formula.templateId == templateId && formula.systemId == systemId;
    });
}

namespace {
constexpr int firstBoughtGem = 6;
constexpr int highestGem = 10;
} // namespace

int GemFormulaList::level()
{
    return book->level;
}

void GemFormulaList::setLevel(int level)
{
    if (changed(book->level, level)) bus::equip().emit(EquipModuleEvent::GEM_LEVEL_UPDATE);
}

const std::vector<int>& GemFormulaList::gemFormulaList()
{
    return book->learned;
}

// True for the levels 5 to 9, as the next one is then between 6 and 10.
bool GemFormulaList::canOpen()
{
    return level() >= firstBoughtGem - 1 && level() < highestGem;
}

// Level 6 costs 48 and level 10 costs 88. The range check keeps the index within the five prices,
// so a higher highestGem needs another price. A result of 0 means that there is no offer, not that
// the level is free.
int GemFormulaList::getOpenCost(int openLevel)
{
    constexpr int prices[]{48, 58, 68, 78, 88};
    return canOpen() && openLevel >= firstBoughtGem && openLevel <= highestGem ? prices[openLevel - firstBoughtGem] : 0;
}

namespace {
PerGame<Table<int, GemRefineTemplateInfo>> refineSteps;
}

void GemRefineTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemRefineTemplateInfo step;
        step.lv = row.i32();
        step.effect = tablePercent(row);
        step.count = row.i32();
        refineSteps->add(step.lv, step);
    });
}

const Table<int, GemRefineTemplateInfo>& GemRefineTemplateList::list()
{
    return refineSteps();
}

const GemRefineTemplateInfo* GemRefineTemplateList::getTemplate(int level)
{
    return refineSteps->find(level);
}

void GemRefineInfo::setData(int level, int count)
{
    // Has to come before the assignments: it compares the new level with the old one, and `login`
    // is still false at the first call.
    if (login) notice(level != lv ? "tarne.gemRefine.lvUp" : "tarne.gemRefine.upSucess");
    lv = level;
    curCount = count;
    login = true;
}

void GemOpenLevelSocketHandler::handlePackage(PackageIn& in)
{
    GemFormulaList::setLevel(in.readByte());
}

void GemRefineSocketHandler::handlePackage(PackageIn& in)
{
    // Read in a statement of its own, because C++ doesn't fix the order in which arguments are
    // evaluated, and the level comes first in the packet.
    const int level = in.readInt();
    game().gemRefineInfo->setData(level, in.readInt());
    bus::equip().emit(EquipModuleEvent::GEM_REFINE_UPDATE);
}

void addWorkshopHandlers(Registrar& add)
{
    add.handler<GemFormulaUpdateSocketHandler>();
    add.handler<GemOpenLevelSocketHandler>();
    add.handler<GemRefineSocketHandler>();
}
