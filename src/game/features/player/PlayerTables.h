#pragma once

#include "game/core/common/contracts.h"
#include "game/core/common/tables.h"

struct ExpInfo {
    int level = 0;
    int exp = 0;          // of this level alone
    int64_t totalExp = 0; // with all below it
};

// The first row is level 1, the second level 2, whatever they say themselves.
namespace ExpList {

void parseData(ByteReader& in);
// None beyond the highest level.
const ExpInfo* get(int level);

} // namespace ExpList

// A rank of honour; both ends belong to it.
struct HonorLevelTemplate {
    int level = 0;
    int minHonor = 0;
    int maxHonor = 0;
};

// Each load begins anew.
namespace HonorLevelTemplateList {

void setup(ByteReader& in);
// First match.
const HonorLevelTemplate* getInfoByHonor(int honor);
// A later row replaces.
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

// A later row replaces.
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

// The one table without a head. A later row replaces; each load begins anew.
namespace CharacterTemplateList {

void setData(ByteReader& in);
const CharacterTemplateInfo* getInfoById(int id);

} // namespace CharacterTemplateList

// The picture that a player in another shape shows. A repeated id is an error.
namespace TransformStyleTemplate {

void setData(ByteReader& in);
// 0 for an unknown shape.
int getAvatarId(int transformId);

} // namespace TransformStyleTemplate
