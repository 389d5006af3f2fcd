#pragma once

#include "game/core/common/tables.h"

struct HeavenMallTemplateInfo {
    int id = 0;
    int itemType = 0;
    int tempId = 0; // the item template
    int cost = 0;
    int openLv = 0;    // level needed to buy it
    int viewLv = 0;    // level needed to see it
    int openPoint = 0; // points needed to buy it
    int maxOnce = 0;   // pieces in one purchase
    int pos = 0;
    int limit = 0;
};

// Rows are keyed by id; of two rows with one id the later one counts.
namespace HeavenMallTemplateList {

void setup(ByteReader& in);
const Table<int, HeavenMallTemplateInfo>& list();
const HeavenMallTemplateInfo* getTemplate(int id);

} // namespace HeavenMallTemplateList
