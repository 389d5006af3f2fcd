#pragma once

#include "game/core/common/tables.h"
#include "runtime/base/text.h"

struct DropTemplateInfo;

// Tables of the places where the beasts fight and shop. Of two rows with one key the first counts, unless a comment
// says otherwise.

// --- Temple ---

// One stage of the temple.
struct SaintBeastTowerTemplateInfo {
    int id = 0; // id of the tower
    int stageNum = 0;
    int monsterId = 0;
    int dropId = 0;
    std::string des; // description of the boss

    // Returns "" for an unknown monster.
    std::string getMonsterName() const;
    const DropTemplateInfo* getDropInfo() const;
};

namespace SaintBeastTowerTemplateList {

void setUp(ByteReader& in);
const SaintBeastTowerTemplateInfo* getStageInfo(int id, int stageNum);
// Returns the number of the tower's last stage, or 0 for an unknown tower.
int getMaxTowerLayer(int id);

} // namespace SaintBeastTowerTemplateList

struct SaintBeastPetTemplateInfo {
    int templateId = 0;
    int effId = 0;
};

namespace SaintBeastPetTemplateList {

void setUp(ByteReader& in);
const SaintBeastPetTemplateInfo* getInfo(int id);

} // namespace SaintBeastPetTemplateList

// --- Shop and boxes ---

struct SaintBeastShopTemplateInfo {
    int id = 0;
    int itemID = 0;
    int currencyID = 0;
    int price = 0;
    int position = 0; // on the shelf
    int beastId = 0;
    int truthLevel = 0;
    int truthValue = 0;
};

namespace SaintBeastShopTemplateList {

void setup(ByteReader& in);
// Returns the goods, sorted by position, then by item.
const RowList<SaintBeastShopTemplateInfo>& datas();

} // namespace SaintBeastShopTemplateList

struct SaintBeastBoxTemplate {
    int id = 0;
    std::string name;
    int price = 0;
    std::string iconPath;
    int dropId = 0;
    bool canUseKey = false;
    int maxCount = 0;
};

namespace SaintBeastBoxTemplateList {

void setData(ByteReader& in);
const SaintBeastBoxTemplate* getTemplate(int id);

} // namespace SaintBeastBoxTemplateList

// --- Illusion. Its matrices have nothing to do with the partners' formation. ---

struct SaintBeastMatrixTemplateInfo {
    int matrixId = 0;
    std::string matrixName;
    std::string desc;
    int needYueli = 0;
    int needStep = 0;
    int needNum = 0; // pieces of the material
    int needCopper = 0;
    std::vector<int> posIds; // ids of its effects in MatrixEffectTemplateList
};

namespace SaintBeastMatrixTemplateList {

void setData(ByteReader& in);
const SaintBeastMatrixTemplateInfo* getTemplate(int id);
// Returns the matrix after `id` in the order of the file, or nullptr.
const SaintBeastMatrixTemplateInfo* getNextTemplate(int id);

} // namespace SaintBeastMatrixTemplateList

// What a position of a matrix gives to whoever stands on it.
struct MatrixEffectTemplateInfo {
    int posId = 0;
    int pos = 0;
    std::string attributes; // for NormalAttributeInfo::parse
    std::string skills;
    std::string name;
    std::string desc;
};

// Of two rows with one id the later one counts.
namespace MatrixEffectTemplateList {

void setData(ByteReader& in);
const MatrixEffectTemplateInfo* getTemplate(int id);
// Returns the first effect of `posIds` that lies at that position, or nullptr.
const MatrixEffectTemplateInfo* getTemplateByPos(int pos, const std::vector<int>& posIds);

} // namespace MatrixEffectTemplateList

struct SaintBeastFairyFloorTemplateInfo {
    int floor = 0;
    int sceneMonsterId = 0;
    int swppeTime = 0; // duration of a sweep
    int dropId = 0;
    std::string matrixName;
    std::vector<int> effectList;
};

// Of two rows with one floor the later one counts.
namespace SaintBeastFairyFloorTemplateList {

void setData(ByteReader& in);
const SaintBeastFairyFloorTemplateInfo* getTemplate(int floor);
int maxFloor();

} // namespace SaintBeastFairyFloorTemplateList
