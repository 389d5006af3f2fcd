#pragma once

#include "game/core/common/tables.h"

#include <array>

// In all these tables the later of two rows with one id counts.

// One level of a mental method.
struct XinFaTemplateInfo {
    int xinFaId = 0; // method × 100 + level
    int att = 0;     // what it adds
    int time = 0;    // duration of the study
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
    int xinFaLv = 0; // level of the methods that the realm requires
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
// Returns the row of exactly that level, or nullptr.
const LingGengExtraTemplateInfo* getJingjie(int level);
// Returns the bonus in force at that level: the row of the nearest level at or below it, or nullptr.
const LingGengExtraTemplateInfo* getJingJieByLv(int level);
// Returns the row of the nearest higher level, up to level 30, or nullptr.
const LingGengExtraTemplateInfo* getNextByLv(int level);

} // namespace LingGengExtraTemplateList
