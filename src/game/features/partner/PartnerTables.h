#pragma once

#include "game/core/common/tables.h"
#include "game/world/figure/BodyCharacterInfo.h"

// The template of a partner. It also tells how the figure is drawn.
class PartnerTemplateInfo : public Model, public BodyCharacterInfo {
public:
    int partnerId = 0;
    std::string partnerName;
    int partnerCareer = 0;
    bool partnerSex = false; // true is male
    int Source = 0;          // the figure's model
    int appearHonor = 0;     // reputation from which the partner is shown
    int needHonor = 0;       // recruiting takes this reputation and `needGold` copper
    int needGold = 0;
    int partnerDefaultSkill = 0;
    int partnerSkillID = 0; // the battle skill
    // Attributes at the start; `…_up` is their growth.
    int partnerStr = 0;
    int partnerInt = 0;
    int partnerArmor = 0;
    int partnerHP = 0;
    double str_up = 0;
    double int_up = 0;
    double armor_up = 0;
    int cri = 0;
    int cri_value = 0;
    int re_cri = 0;
    int block = 0;
    int re_block = 0;
    int sp = 0;
    int sp_up = 0;
    int partnerRate = 0;
    int damage_add = 0;
    int damage_del = 0;
    int cri_up = 0;
    int cri_value_up = 0;
    int re_cri_up = 0;
    int block_up = 0;
    int re_block_up = 0;
    std::string dialogStr;
    // For each talent: its id, the partner's level at which it opens, and its highest level.
    int giftId1 = 0;
    int giftOpenLv1 = 0;
    int giftMaxLv1 = 0;
    int giftId2 = 0;
    int giftOpenLv2 = 0;
    int giftMaxLv2 = 0;
    int xsTemplateId = 0; // skill template of the joint skill

    // These aren't read from the table.
    int partnerLv = 1;
    int isRecruit = 0;

    void parseData(ByteReader& in);

    int64_t characterId() const override { return Source; }
    const std::vector<int>& style() const override { return style_ = {Source}; }
    int getPicHeight(std::string_view) const override { return usualPicSize; }
    Ref<CharacterActionInfo> getDefaultAction(std::string_view layerType, int sceneType = 0) const override;

private:
    mutable std::vector<int> style_;
};

// In all these tables the later of two rows with one id counts.
namespace PartnerTemplateList {

void setup(ByteReader& in);
const Table<int, Ref<PartnerTemplateInfo>>& templateList();
PartnerTemplateInfo* getTemplate(int id);
// Tells whether this gain of reputation has made it possible to recruit another partner.
bool showPrompt(int before, int now);
// Returns the id of the partner with that joint skill, at any level of the skill; −1 for none.
int getPartnerByAssaultSkill(int skillId);

} // namespace PartnerTemplateList

struct GiftGrowTmeplateInfo {
    int gift_lv = 0;
    int gift_exp = 0;
};

namespace GiftGrowTemplateList {

void setup(ByteReader& in);
const GiftGrowTmeplateInfo* getTemplate(int level);

} // namespace GiftGrowTemplateList

// A talent at one of its levels.
struct PartnerGiftTmeplateInfo {
    enum : int { COMMON = 1, YUANBAO = 2 }; // ways of training
    enum : int { TIANFU1 = 1, TIANFU2 = 2 };

    int gift_id = 0;
    int gift_lv = 0;
    std::string gift_name;
    std::string gift_desc;
    std::string gift_icon;

    // Returns the description up to the "+" of the amount.
    std::string baseDesc() const { return gift_desc.substr(0, gift_desc.find('+')); }
};

namespace PartnerGiftTemplateList {

void setup(ByteReader& in);
// For level 0 this returns the row of level 1.
const PartnerGiftTmeplateInfo* getTemplate(int id, int level);

} // namespace PartnerGiftTemplateList

struct PartnerInheritCostTemplateInfo {
    int lv = 0;
    int costCopper = 0;
    // An inheritance that is paid with ingots costs all of these.
    int costYuanBaoCopper = 0;
    int costYuanbao = 0;
};

namespace PartnerInheritCostTemplateList {

void setup(ByteReader& in);
const Table<int, PartnerInheritCostTemplateInfo>& templateList();
const PartnerInheritCostTemplateInfo* getTemplate(int level);

} // namespace PartnerInheritCostTemplateList

namespace MatrixOpenTemplateList {

void setup(ByteReader& in);
// Returns, for each place of the formation, the level at which it opens.
const Table<int, int>& tempList();

} // namespace MatrixOpenTemplateList
