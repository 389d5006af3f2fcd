/*
 * Loads the partner feature's five tables and answers lookups in them. Each setup() goes through
 * its table with readTable(), builds one entry per row and adds it under its key, so lookups find
 * something only after the setup() of their table has run. The two searches, showPrompt() and
 * getPartnerByAssaultSkill(), walk through the partner templates because they look for a field
 * other than the key.
 */
#include "game/features/partner/PartnerTables.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/rows.h"
#include "game/world/figure/actionSets.h"

namespace {

// Held by Ref, since a template is also the model from which a figure is drawn. The other tables
// hold plain values.
PerGame<Table<int, Ref<PartnerTemplateInfo>>> partners;
PerGame<Table<int, GiftGrowTmeplateInfo>> growth;
PerGame<Table<std::pair<int, int>, PartnerGiftTmeplateInfo>> talents; // by id and level
PerGame<Table<int, PartnerInheritCostTemplateInfo>> inheritCosts;
PerGame<Table<int, int>> placeLevels;

} // namespace

// --- Partners ---

void PartnerTemplateInfo::parseData(ByteReader& in)
{
    // The reads follow the order of the columns, and each one moves the reader on. A read that is
    // added, dropped or swapped shifts all the fields after it.
    partnerId = in.i32();
    partnerName = in.text();
    partnerCareer = in.i32();
    partnerSex = in.flag();
    Source = in.i32();
    appearHonor = in.i32();
    needHonor = in.i32();
    needGold = in.i32();
    partnerDefaultSkill = in.i32();
    partnerSkillID = in.i32();
    partnerStr = in.i32();
    partnerInt = in.i32();
    partnerArmor = in.i32();
    partnerHP = in.i32();
    // These three growth values are fractions, while the growth values further down are whole
    // numbers. Reading one kind as the other gives wrong values.
    str_up = in.f32();
    int_up = in.f32();
    armor_up = in.f32();
    cri = in.i32();
    cri_value = in.i32();
    re_cri = in.i32();
    block = in.i32();
    re_block = in.i32();
    sp = in.i32();
    sp_up = in.i32();
    partnerRate = in.i32();
    damage_add = in.i32();
    damage_del = in.i32();
    cri_up = in.i32();
    cri_value_up = in.i32();
    re_cri_up = in.i32();
    block_up = in.i32();
    re_block_up = in.i32();
    dialogStr = in.text();
    giftId1 = in.i32();
    giftOpenLv1 = in.i32();
    giftMaxLv1 = in.i32();
    giftId2 = in.i32();
    giftOpenLv2 = in.i32();
    giftMaxLv2 = in.i32();
    xsTemplateId = in.i32();
}

Ref<CharacterActionInfo> PartnerTemplateInfo::getDefaultAction(std::string_view, int sceneType) const
{
    // Only scene type 0 gets the peaceful pose; any other number gives the battle stance. The
    // layer type plays no part.
    return sceneType == 0 ? ScenePartnerActions::STAND : ScenePartnerActions::battleStand();
}

void PartnerTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        const auto partner = create<PartnerTemplateInfo>();
        // Must come before add(), because the key, partnerId, is filled in here.
        partner->parseData(row);
        partners->add(partner->partnerId, partner);
    });
}

const Table<int, Ref<PartnerTemplateInfo>>& PartnerTemplateList::templateList()
{
    return partners();
}

PartnerTemplateInfo* PartnerTemplateList::getTemplate(int id)
{
    return rowAt(partners(), id);
}

bool PartnerTemplateList::showPrompt(int before, int now)
{
    // The threshold must lie above the old value and at or below the new one. With needHonor 500,
    // a step from 400 to 500 gives true, but one from 500 to 600 gives false, as the partner was
    // already within reach.
    for (const auto& [id, partner] : partners())
        if (before < partner->needHonor && partner->needHonor <= now) return true;
    return false;
}

// The whole-number division drops the level: 70103 / 100 is 701, so levels 1 and 3 of a skill lead
// to the same partner. The first match in the table's order wins.
int PartnerTemplateList::getPartnerByAssaultSkill(int skillId)
{
    // A skill's id is its template's × 100 + its level.
    for (const auto& [id, partner] : partners())
        if (partner->xsTemplateId == skillId / 100) return id;
    return -1;
}

// --- Talents ---

void GiftGrowTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        GiftGrowTmeplateInfo step;
        step.gift_lv = row.i32();
        step.gift_exp = row.i32();
        growth->add(step.gift_lv, step);
    });
}

const GiftGrowTmeplateInfo* GiftGrowTemplateList::getTemplate(int level)
{
    return growth->find(level);
}

void PartnerGiftTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        PartnerGiftTmeplateInfo talent;
        talent.gift_id = row.i32();
        talent.gift_lv = row.i32();
        talent.gift_name = row.text();
        talent.gift_desc = row.text();
        talent.gift_icon = row.text();
        // A talent has one row per level, so the id alone would not tell its rows apart.
        talents->add({talent.gift_id, talent.gift_lv}, talent);
    });
}

const PartnerGiftTmeplateInfo* PartnerGiftTemplateList::getTemplate(int id, int level)
{
    // Only 0 is mapped, to 1; other levels are looked up as they are.
    return talents->find({id, level == 0 ? 1 : level});
}

// --- Inheritance ---

void PartnerInheritCostTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        PartnerInheritCostTemplateInfo cost;
        cost.lv = row.i32();
        cost.costCopper = row.i32();
        cost.costYuanBaoCopper = row.i32();
        cost.costYuanbao = row.i32();
        inheritCosts->add(cost.lv, cost);
    });
}

const Table<int, PartnerInheritCostTemplateInfo>& PartnerInheritCostTemplateList::templateList()
{
    return inheritCosts();
}

const PartnerInheritCostTemplateInfo* PartnerInheritCostTemplateList::getTemplate(int level)
{
    return inheritCosts->find(level);
}

// --- Formation ---

void MatrixOpenTemplateList::setup(ByteReader& in)
{
    readTable(in, AlertTitle::none, [](ByteReader& row) {
        // Read in a statement of its own, because C++ doesn't fix the order in which arguments are
        // evaluated. With both reads inside the call, place and level could be swapped.
        const int place = row.i32();
        placeLevels->add(place, row.i32());
    });
}

const Table<int, int>& MatrixOpenTemplateList::tempList()
{
    return placeLevels();
}
