#pragma once

#include "game/core/common/tables.h"
#include "game/core/net/Handler.h"

class Registrar;

// The workshop makes gems by formulas, and refines those that are inlaid. In its tables the later of two rows with one
// key counts.

struct GemFormulaTemplateInfo {
    struct Material {
        int meterialId = 0;
        int mallId = 0;
        int count = 0;
    };

    int formulaTemplateId = 0;
    int templateId = 0; // the gem that it makes
    std::vector<Material> meterials;
    int moneyType = 0;
    int moneyamount = 0;
    int index = 0;
    bool canDirect = false;
    bool show = false;
    int systemId = 0;
};

namespace GemFormulaTemplateList {

void setup(ByteReader& in);
const Table<int, GemFormulaTemplateInfo>& list();
const GemFormulaTemplateInfo* getFormulaByFomulaId(int formulaId);
const GemFormulaTemplateInfo* getFormula(int templateId, int systemId);
inline const GemFormulaTemplateInfo* getFormulaByTemplateId(int templateId, int systemId)
{
    return getFormula(templateId, systemId);
}

} // namespace GemFormulaTemplateList

// The player's book of formulas.
namespace GemFormulaList {

int level();
// Announces a change.
void setLevel(int level);
// Template ids of the formula items that were learned, in that order.
const std::vector<int>& gemFormulaList();
// Whether the next level can be bought.
bool canOpen();
int getOpenCost(int openLevel);

} // namespace GemFormulaList

struct GemRefineTemplateInfo {
    int lv = 0;
    int effect = 0; // percent by which inlaid gems grow
    int count = 0;  // of the material
};

namespace GemRefineTemplateList {

inline constexpr int MATERIAL_ID = 463251;

void setup(ByteReader& in);
const Table<int, GemRefineTemplateInfo>& list();
const GemRefineTemplateInfo* getTemplate(int level);

} // namespace GemRefineTemplateList

class GemRefineInfo : public Object {
public:
    // Stores the state of refining. A notice tells the player how it went, except at the first call.
    void setData(int level, int count);

    int lv = 0;
    int curCount = 0;   // material already put into the next level
    bool login = false; // the server has told the state
};

struct GemOpenLevelSocketHandler : Handler<ProtocolType::PP_WORKSHOP_PRESCRIPTION_LEVEL_OPEN> {
    static void send() { sendPacket(code); }

    void handlePackage(PackageIn& in) override;
};

struct GemRefineSocketHandler : Handler<ProtocolType::PP_WORKSHOP_GEM_REFINE> {
    static void send(int value) { sendPacket(code, value); }

    void handlePackage(PackageIn& in) override;
};

void addWorkshopHandlers(Registrar& add);
