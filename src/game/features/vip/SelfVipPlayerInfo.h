#pragma once

struct VipPlayerInfo;
struct VipTemplateInfo;

// The player's own limits of a day: those of the VIP's kind while it is in force, else everybody's.
namespace SelfVipPlayerInfo {

const VipPlayerInfo& selfVipInfo();
// The row of the own kind, in force or not.
const VipTemplateInfo& selfVipTemplate();

int maxVigour();
int maxVigourBuyNum();
int maxAwardTaskNum();
int maxZhaocaiNum();
double dipLuckAdd();
double ruyiUpLuckAdd();
bool gardenAutoPick();

} // namespace SelfVipPlayerInfo
