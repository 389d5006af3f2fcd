#include "game/core/module/SetModuleUtils.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/later.h"
#include "game/core/common/notice.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/service/PathManager.h"
#include "game/features/arena/JJCMessages.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/soul/SoulMessages.h"
#include "game/features/tower/TowerMessages.h"

namespace {

void add(int moduleId, const Value& data = {}, bool showLoading = true)
{
    if (const auto& modules = api().moduleManager) modules->addModule(moduleId, data, {.showLoading = showLoading});
}

} // namespace

void SetModuleUtils::addEverydayGuide(const Value& data, int indexPar)
{
    add(ModuleType::EVERYDAY_GUIDE, record({{"data", data}, {"index", indexPar}}));
}

void SetModuleUtils::addOperate()
{
    add(ModuleType::OPERATE);
}

void SetModuleUtils::addMysticShop(const Value& data)
{
    add(ModuleType::MYSTIC_SHOP, data);
}

void SetModuleUtils::addCaishendao()
{
    add(ModuleType::CAISHENDAO);
}

void SetModuleUtils::addLoginReward()
{
    add(ModuleType::LOGIN_REWARD);
}

void SetModuleUtils::addTheEight()
{
    add(ModuleType::THE_EIGHT);
}

void SetModuleUtils::addJumpPoint(const Value& data)
{
    add(ModuleType::JUMP_POINT, data);
}

void SetModuleUtils::addFirstCharge(const Value& data)
{
    add(ModuleType::FIRST_CHARGE, data);
}

void SetModuleUtils::addAccCharge(const Value& data)
{
    add(ModuleType::ACC_CHARGE, data);
}

void SetModuleUtils::addYuYue(const ToYuYueData& toData)
{
    add(ModuleType::YUYUE, openData(toData));
}

void SetModuleUtils::addInvest()
{
    add(ModuleType::INVEST);
}

void SetModuleUtils::addMobileGift()
{
    add(ModuleType::MOBILE_GIFT);
}

void SetModuleUtils::addSeasonActivity(const Value& data, std::vector<std::string> list)
{
    if (const auto& modules = api().moduleManager)
        modules->addModule(ModuleType::SEASON_ACTIVITY, data, {.assetNeeds = std::move(list)});
}

void SetModuleUtils::setToScene(const ToSceneData& toScene)
{
    if (const auto& modules = api().moduleManager) modules->setModule(ModuleType::SCENE, openData(toScene), false);
}

void SetModuleUtils::addMail(const Value& data)
{
    add(ModuleType::MAIL, data);
}

void SetModuleUtils::addPlot(const Value& data)
{
    add(ModuleType::PLOT, data);
}

void SetModuleUtils::addFriendsRecommend()
{
    add(ModuleType::FRIENDS_RECOMMEND);
}

void SetModuleUtils::addClub(const ToClubData& toData)
{
    if (toData.panelType == ToClubData::PT_DETAIL_PANEL && toData.data.isNothing())
        return GetClubDetailHandler::send(toData.clubID);
    add(ModuleType::CLUB, openData(toData));
}

void SetModuleUtils::addClubBattle(std::optional<ToClubBattleData> toData)
{
    add(ModuleType::CLUB_BATTLE, toData ? openData(*toData) : Value());
}

void SetModuleUtils::addGuildBattle()
{
    add(ModuleType::GUILD_BATTLE);
}

void SetModuleUtils::addCulvitation(const Value&)
{
    later("SetModuleUtils::addCulvitation");
}

void SetModuleUtils::addVip(const Value& data)
{
    if (const auto& modules = api().moduleManager) modules->addModule(ModuleType::VIP, data);
}

void SetModuleUtils::addJJC()
{
    EnterJJCSocketHandler::send();
}

void SetModuleUtils::addGod(const Value& data)
{
    add(ModuleType::GOD, data);
}

void SetModuleUtils::addBattleField(bool showLoading)
{
    add(ModuleType::BATTLE_FIELD, {}, showLoading);
}

void SetModuleUtils::addGodsBf(const Ref<ToMultiPlayerBfData>& data)
{
    add(ModuleType::GODS_BATTLE_FIELD, data);
}

void SetModuleUtils::addBattle()
{
    add(ModuleType::BATTLE);
}

void SetModuleUtils::addMarry(const ToMarryData& toData)
{
    add(ModuleType::MARRY, openData(toData));
}

void SetModuleUtils::addMultiInstance(const Value& data)
{
    if (const auto& modules = api().moduleManager)
        modules->addModule(ModuleType::MULTI_INSTANCE, data, {.loadAssets = !data["id"].same(-1)});
}

void SetModuleUtils::addMultiAthletics(const Value& data)
{
    add(ModuleType::MULTI_ATHLETICS, data);
}

void SetModuleUtils::addMatrix(bool openExercise)
{
    add(ModuleType::MATRIX, openExercise);
}

void SetModuleUtils::addFumozhen(bool showLoading)
{
    add(ModuleType::FUMOZHEN, {}, showLoading);
}

void SetModuleUtils::addSoul(const ToSoulData& toData)
{
    if (CommonConfig::isBanShuVersion) return;
    if (!game().soulInfo) return GetSoulInfoHandler::send(toData);
    add(ModuleType::SOUL, openData(toData));
}

void SetModuleUtils::addTower(bool checkReborn, std::optional<ToTowerData> toData)
{
    const auto open = [&] {
        if (!game().towerInfo()) return GetTowerInfoHandler::send();
        add(ModuleType::TOWER, openData(toData.value_or(ToTowerData{.panelType = ToTowerData::TOWER})));
    };
    if (toData && toData->panelType == ToTowerData::SHOP) return open();

    const auto& modules = api().moduleManager;
    if (auto* jumpPoint = modules ? modules->getModule(ModuleType::JUMP_POINT) : nullptr) {
        if (jumpPoint->getModuleData()["isWipeOutOn"].truth()) return notice("qorv.core.utils.SetModuleUtils.lan0");
        jumpPoint->dispose();
    }
    if (checkReborn) {
        if (!game().towerInfo()) GetTowerInfoHandler::send(true);
        return;
    }
    if (selfPlayer().transportInfo.isTransporting()) return notice("tarne.tower.tip_cannotOpenTowerPanle1");
    if (selfPlayer().dreamLakeInfo.isTransporting) return notice("qorv.scene.dreamLake.notAssetInTransport");
    open();
}

void SetModuleUtils::addEquip(const Value& data)
{
    // By panel. One that has none comes with the module's own.
    constexpr std::string_view packages[]{
        "furnace.swf",    "mix.swf", "mix.swf", "equipShop.swf", "up.swf",       "gemRefine.swf", "up.swf", "",
        "mutiRandom.swf", "mix.swf", "up.swf",  "gemForge.swf",  "equipSoul.swf"};

    const auto& modules = api().moduleManager;
    if (CommonConfig::isBanShuVersion || !modules) return;
    IModuleManager::AddOptions options;
    const int panel = data["id"].isWhole() ? data["id"].toInt() : -1;
    if (panel >= 0 && panel < std::ssize(packages) && !packages[panel].empty())
        options.assetNeeds = {api().pathManager->getUiPath(packages[panel])};
    modules->addModule(ModuleType::EQUIP, data, std::move(options));
}

Value equipWork(std::initializer_list<std::pair<int, int>> materials, int reelId, int64_t itemId)
{
    const auto needed = record();
    for (const auto& [templateId, count] : materials) needed->set(std::to_string(templateId), count);
    return record({{"meterials", needed}, {"reelTemplateId", reelId}, {"oldEquipId", itemId}});
}
