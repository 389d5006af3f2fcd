#pragma once

#include "game/core/common/tables.h"

#include <array>

// In all these tables a later row replaces.

// One level of a mental method.
struct XinFaTemplateInfo {
    int xinFaId = 0; // method × 100 + level
    int att = 0;     // what it adds
    int time = 0;    // of its study
    int needLv = 0;
    int costLiLan = 0; // life experience
};

namespace XinFaTemplateList {

void setup(ByteReader& in);
const Table<int, XinFaTemplateInfo>& list();
const XinFaTemplateInfo* getXinFa(int id);

} // namespace XinFaTemplateList

// A realm.
struct JingjieTemplateInfo {
    int jingJie = 0;
    int xinFaLv = 0; // level of the methods that it takes
    int physicAttack = 0;
    int magicAttack = 0;
    int shengMing = 0; // life
};

namespace JingjieTemplateList {

void setup(ByteReader& in);
const Table<int, JingjieTemplateInfo>& list();
const JingjieTemplateInfo* getJingjie(int realm);

} // namespace JingjieTemplateList

// A spirit root.
struct LingGenTemplateInfo {
    int lingGen = 0;
    double rate = 0; // a factor
    std::array<int, 9> attList{};
};

namespace LingGenTemplateList {

void setup(ByteReader& in);
const Table<int, LingGenTemplateInfo>& list();
const LingGenTemplateInfo* getLingGen(int root);

} // namespace LingGenTemplateList

// The bonus of a spirit level; not every level has one.
struct LingGengExtraTemplateInfo {
    int spiritLv = 0;
    int physicAttack = 0;
    int magicAttack = 0;
    int physicDefense = 0;
    int magicDefense = 0;
    int shengMing = 0;
};

namespace LingGengExtraTemplateList {

void setup(ByteReader& in);
const Table<int, LingGengExtraTemplateInfo>& list();
// Of exactly that level.
const LingGengExtraTemplateInfo* getJingjie(int level);
// The one in force at that level: the nearest at or below it.
const LingGengExtraTemplateInfo* getJingJieByLv(int level);
// The nearest above it, up to level 30.
const LingGengExtraTemplateInfo* getNextByLv(int level);

} // namespace LingGengExtraTemplateList
