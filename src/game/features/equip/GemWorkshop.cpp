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
        for (const int64_t sent : readList(in, &PackageIn::readNumber))
            if (const int id = toInt32(sent); !holds(book->learned, id)) book->learned.push_back(id);
        bus::equip().emit(EquipModuleEvent::ADD_GEM_FORMULA);
    }
};

} // namespace

namespace GemFormulaTemplateList {

namespace {
PerGame<Table<int, GemFormulaTemplateInfo>> formulas;
}

void setup(ByteReader& in)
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
        formulas->add(formula.formulaTemplateId, formula);
    });
}

const Table<int, GemFormulaTemplateInfo>& list()
{
    return formulas();
}

const GemFormulaTemplateInfo* getFormulaByFomulaId(int formulaId)
{
    return formulas->find(formulaId);
}

const GemFormulaTemplateInfo* getFormula(int templateId, int systemId)
{
    return firstWhere(formulas(), [&](const auto& formula) {
        return formula.templateId == templateId && formula.systemId == systemId;
    });
}

} // namespace GemFormulaTemplateList

namespace GemFormulaList {

namespace {
constexpr int firstBought = 6;
constexpr int highest = 10;
} // namespace

int level()
{
    return book->level;
}

void setLevel(int level)
{
    if (changed(book->level, level)) bus::equip().emit(EquipModuleEvent::GEM_LEVEL_UPDATE);
}

const std::vector<int>& gemFormulaList()
{
    return book->learned;
}

bool canOpen()
{
    return level() >= firstBought - 1 && level() < highest;
}

int getOpenCost(int openLevel)
{
    constexpr int prices[]{48, 58, 68, 78, 88};
    return canOpen() && openLevel >= firstBought && openLevel <= highest ? prices[openLevel - firstBought] : 0;
}

} // namespace GemFormulaList

namespace GemRefineTemplateList {

namespace {
PerGame<Table<int, GemRefineTemplateInfo>> steps;
}

void setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GemRefineTemplateInfo step;
        step.lv = row.i32();
        step.effect = tablePercent(row);
        step.count = row.i32();
        steps->add(step.lv, step);
    });
}

const Table<int, GemRefineTemplateInfo>& list()
{
    return steps();
}

const GemRefineTemplateInfo* getTemplate(int level)
{
    return steps->find(level);
}

} // namespace GemRefineTemplateList

void GemRefineInfo::setData(int level, int count)
{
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
