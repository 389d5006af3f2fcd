#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"

struct ExpInfo {
    int level = 0;
    int exp = 0;          // for this level alone
    int64_t totalExp = 0; // for this level and all below it
};

// The first row is level 1, the second level 2 and so on, whatever their `level` says.
namespace ExpList {

void parseData(ByteReader& in);
// Returns nullptr beyond the highest level.
const ExpInfo* get(int level);

} // namespace ExpList

// A rank of honour. `minHonor` and `maxHonor` both belong to it.
struct HonorLevelTemplate {
    int level = 0;
    int minHonor = 0;
    int maxHonor = 0;
};

// Loading replaces all earlier rows.
namespace HonorLevelTemplateList {

void setup(ByteReader& in);
// Returns the first rank that contains this honour, or nullptr.
const HonorLevelTemplate* getInfoByHonor(int honor);
// Returns the rank of that level, or nullptr. Of two rows with one level the later one counts.
const HonorLevelTemplate* getInfoByLevel(int level);

} // namespace HonorLevelTemplateList

// An entry of the guide to the systems that raise fight power.
struct BeStrongTemplateInfo {
    int type = 0;
    std::string name;
    int starsNum = 0;
    std::string desc;
    int openLv = 0;
};

// Of two rows with one type the later one counts.
namespace BeStrongerTemplateList {

void setup(ByteReader& in);
const Table<int, BeStrongTemplateInfo>& dict();
const BeStrongTemplateInfo* getInfoByType(int type);

} // namespace BeStrongerTemplateList

// A figure's layer whose picture path is a number.
class CharacterTemplateInfo : public Object, public LayerInfo {
public:
    void setInfo(int id, ByteReader& in);
};

// The only table whose file has no header. Of two rows with one id the later one counts. Loading replaces all earlier
// rows.
namespace CharacterTemplateList {

void setData(ByteReader& in);
const CharacterTemplateInfo* getInfoById(int id);

} // namespace CharacterTemplateList

// The pictures of players in another shape. A repeated id is an error.
namespace TransformStyleTemplate {

void setData(ByteReader& in);
// Returns 0 for an unknown shape.
int getAvatarId(int transformId);

} // namespace TransformStyleTemplate
