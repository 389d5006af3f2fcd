/*
 * Answers which class, art and title belong to a module id, and keeps the ids that are locked. The
 * facts come from one constant table, sorted by id, so the pointers and views handed out stay
 * valid as long as the program runs. The locks are a separate list for each game. Both ways of
 * setting them replace the earlier list and take ids from the table only, so an id without a row
 * never counts as locked.
 */
#include "game/core/module/ModuleList.h"

#include "game/core/common/PerGame.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/LanguageManager.h"
#include "runtime/base/lists.h"

#include <algorithm>

namespace {

using namespace ModuleType;

// Each row gives the id, main class, art packages and title, and may end with a language key. The
// row for RANK names three art packages, and its class "qorv.tarneRank.RankModule" gives the
// package name "RankModule". Rows with an empty title have a key instead. An empty art text means
// that the row names no art.
constexpr ModuleInfo modules[] = {
    {CREATE_ROLE, "tarne.rc.CreateRoleModule", "rcEffect", "角色创建"},
    {SCENE, "qorv.scene.SceneModule", "smallMap elementInfo npc", "场景"},
    {NAVIGATION, "qorv.navigation.NavigationModule", "navigation", "导航"},
    {PLOT, "qorv.plot.PlotModule", "plot", "剧情"},
    {UNIT_TEST, "tarne.unitTest.UnitTestModule", "", "单元测试"},
    {EQUIP, "qorv.equip.EquipModule", "", "装备"},
    {BATTLE, "qorv.moduleBattle.BattleModule", "battleBar battleUI battleResult", "战斗"},
    {SKILL, "qorv.skill.SkillModule", "skill skillArrow", "技能"},
    {MATRIX, "qorv.tarneMatrix.MatrixModule", "matrix", "阵法"},
    {ROLE, "qorv.role.RoleModule", "role honorIntroduce", "角色"},
    {TITLE, "qorv.title.TitleModule", "title", "称号"},
    {RECRUIT_PARTNER, "qorv.partner.PartnerModule", "partner", "伙伴"},
    {GARDEN, "qorv.garden.GardenModule", "garden", "仙园"},
    {BAG, "qorv.bag.BagModule", "bagPanel activityQianggou", "背包"},
    {INVEST, "tarne.invest.InvestModule", "InvestPanel", "投资计划"},
    {SET, "tarne.setting.SettingModule", "setPanel", "系统设置"},
    {SEASON_ACTIVITY, "qorv.seasonActivity.SeasonActivityModule", "", "活动"},
    {EVERYDAY_GUIDE, "qorv.activity.ActivityModule", "activityQianggou2 dailyActivity sign", "日常引导"},
    {OPERATE, "qorv.operate.OperateModule", "Operate", "精彩活动"},
    {FIRST_CHARGE, "qorv.firstCharge.FirstChargeModule", "firstCharge", "首充礼包"},
    {LOGIN_REWARD, "tarne.loginReward.LoginRewardModule", "LoginReward", "登录奖励"},
    {ACC_CHARGE, "qorv.accCharge.AccChargeModule", "accCharge", "累计充值"},
    {CHAT, "qorv.chat.ChatModule", "chat clubChat friendMain friendChat Intimacy", "聊天"},
    {FRIENDS, "qorv.friends.FriendsModule", "friendsDlg friendDelete", "好友"},
    {RANK, "qorv.tarneRank.RankModule", "rank rankRole honorIntroduce", "排行榜"},
    {MAIL, "qorv.mail.MailModule", "mail", "邮件"},
    {FLOWER, "qorv.flower.FlowerModule", "", "礼物"},
    {STORE, "qorv.store.StoreModule", "store", "商城"},
    {MYSTIC_SHOP, "qorv.mysticShop.MysticShopModule", "MysticShop", "神秘商店"},
    {RECENT_TARGET, "tarne.recentTarget.RecentTargetModule", "RecentTarget", "",
     "qorv.core.data.recentTarget.LanguageRecentTarget.lan0"},
    {CULTIVATION, "qorv.cultivation.CultivationModule", "Cultivation Spiritroot", "修为"},
    {SOUL, "qorv.tarneSoul.SoulModule", "newSoul", "猎魂"},
    {RIDE, "qorv.ride.RideModule", "mountUi", "坐骑"},
    {CLUB, "qorv.tarneClub.ClubModule", "Club ClubSecond ClubThird", "帮派"},
    {TASK, "qorv.task.TaskModule", "taskFollow reward taskMain taskTip", "任务"},
    {CAISHENDAO, "tarne.caishen.CaishenModule", "caishen", "财神到"},
    {SAINT_BEAST, "qrov.saintBeast.SaintBeastModule",
     "saintBeast saintTemple SaintTower saintBeastSkill saintBeastGrowth", "四灵系统"},
    {JUMP_POINT, "tarne.jumpPoint.JumpPointModule", "jumpPoint singleAdv", "副本选择"},
    {TOWER, "qorv.tarneTower.TowerModule", "towerPanel towerSweep towerShop MysteryPlace", "通天塔"},
    {FUMOZHEN, "qorv.fumozhen.FumozhenModule", "fumozhen", "伏魔阵"},
    {MULTI_INSTANCE, "qorv.instance.InstanceModule", "multiNew multiScene multiOthers dupSelect", "多人副本"},
    {THE_EIGHT, "tarne.theEight.TheEightModule", "theEight theEightCharacter theEightSweep", "八仙过海"},
    {JJC, "qorv.singleJJC.SingleJJCModule", "JJCPanel JJC", "单人竞技"},
    {GOD, "tarne.god.GodModule", "godRoom god", "天道会"},
    {MULTI_ATHLETICS, "qorv.multiAth.MultiAthModule", "multiNew multiScene multiOthers", "多人竞技"},
    {BATTLE_FIELD, "qorv.tarneBattleField.BattleFieldModule", "battlefield battlefieldTime battlefieldRank", "战场"},
    {CLUB_BATTLE, "qorv.tarneClubBattle.ClubBattleModule", "clubBattle clubBattleRank clubHunt", "帮派战"},
    {GODS_BATTLE_FIELD, "qorv.GodsBattleField.GodsBattleFieldModule", "GodsBF GodsBFScene", "众神之战界面"},
    {VIP, "qorv.vip.VipModule", "VIP", "VIP"},
    {FRIENDS_RECOMMEND, "qorv.friendsRecommend.FriendsRecommendModule", "friendsRecommend", "好友推荐"},
    {YUYUE, "qorv.tarneYuYue.YuYueModule", "yuYue", "首服预约"},
    {SKY_PALACE, "tarne.skyPalace.SkyPalaceModule", "SkyPalacePanel SkyPalaceView", "天宫"},
    {MOBILE_GIFT, "tarne.mobileGift.MobileGiftPackModule", "MobileGiftPack", "手机礼包"},
    {MARRY, "qorv.marry.MarryModule", "", "结婚"},
    {GUILD_BATTLE, "tarne.guildBattle.GuildBattleModule", "guildBattle", "", "tarne.guildBattle.loading"},
};
// getInfo() searches by halves and would miss rows that are out of order. A new row therefore goes
// where the value of its id belongs, or the build stops here.
static_assert(std::ranges::is_sorted(modules, {}, &ModuleInfo::moduleId));

PerGame<std::vector<int>> locks;

} // namespace

std::string ModuleInfo::name() const
{
    // The key wins wherever there is one, even over a title that isn't empty. The word is looked
    // up at each call.
    return titleKey.empty() ? std::string(title) : LanguageManager::getWord(titleKey);
}

std::span<const ModuleInfo> ModuleList::list()
{
    return modules;
}

const ModuleInfo* ModuleList::getInfo(int moduleId)
{
    // Finds the first row whose id isn't lower than the one asked for. With ids 10, 20 and 30,
    // asking for 25 stops at 30, which isn't equal, so the answer is nullptr. Asking for 40 gives
    // the end, which must be ruled out before the id is read.
    const auto* const found = std::ranges::lower_bound(modules, moduleId, {}, &ModuleInfo::moduleId);
    return found != std::end(modules) && found->moduleId == moduleId ? found : nullptr;
}

std::string_view ModuleList::artOf(int moduleId)
{
    // This id has no row in the table, so it has to be answered before the search.
    if (moduleId == SPRING_WATER) return "spa";
    const ModuleInfo* module = getInfo(moduleId);
    return module ? module->art : "";
}

void ModuleLock::setLock(const std::vector<int>& moduleIds)
{
    locks().clear();
    // getInfo() serves as the test here: a pointer to a row counts as true, nullptr as false. An
    // id given twice is stored twice, which makes no difference to isLocked().
    std::ranges::copy_if(moduleIds, std::back_inserter(locks()), ModuleList::getInfo);
}

void ModuleLock::setExceptLock(const std::vector<int>& moduleIds)
{
    locks().clear();
    // Locks every row of the table but those given, so an empty `moduleIds` locks all modules.
    // Given ids without a row have no effect.
    for (const auto& module : modules)
        if (!holds(moduleIds, module.moduleId)) locks().push_back(module.moduleId);
}

void ModuleLock::release()
{
    locks().clear();
}

bool ModuleLock::isLocked(int moduleId)
{
    return holds(locks(), moduleId);
}
