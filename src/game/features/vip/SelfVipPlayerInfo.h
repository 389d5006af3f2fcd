#pragma once

struct VipPlayerInfo;
struct VipTemplateInfo;

// The own player's limits for a day: those of his kind of VIP while it is in force, else those of everybody.
namespace SelfVipPlayerInfo {

const VipPlayerInfo& selfVipInfo();
// Returns the row of the own kind of VIP, whether it is in force or not.
const VipTemplateInfo& selfVipTemplate();

int maxVigour();
int maxVigourBuyNum();
int maxAwardTaskNum();
int maxZhaocaiNum();
double dipLuckAdd();
double ruyiUpLuckAdd();
bool gardenAutoPick();

} // namespace SelfVipPlayerInfo
