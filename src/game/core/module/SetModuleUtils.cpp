/*
 * Opens modules by handing the module manager an id, the open data and the options for loading.
 * The plain functions go straight through add(), while the parts of the game's frame that no click
 * opens use addForGame(), which asks again when art fails to load. Where a module needs data from
 * the server that aren't there yet, a request is sent and the call returns without opening
 * anything. Whether a feature is unlocked isn't tested here, though a few functions have refusals
 * of their own, the tower above all.
 */
#include "game/core/module/SetModuleUtils.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/core/loader/ILoaderApi.h"
#include "game/core/loader/untilLoaded.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/busy.h"
#include "game/core/module/modules.h"
#include "game/core/net/messages/SettingMessages.h"
#include "game/core/service/PathManager.h"
#include "game/features/arena/JJCMessages.h"
#include "game/features/friend/flowers.h"
#include "game/features/guild/ClubMessages.h"
#include "game/features/soul/SoulMessages.h"
#include "game/features/tower/TowerMessages.h"

using namespace ModuleType;

namespace {

void add(int moduleId, const Value& data = {}, IModuleManager::AddOptions options = {})
{
    api().moduleManager->addModule(moduleId, data, std::move(options));
}

// Tells whether art is missing for a module that is installed. An empty list stands for the module's own art.
bool lacksArt(int moduleId, const Texts& art)
{
    const auto& paths = *api().pathManager;
    const auto& loaders = *api().loaderAPI;
    // A module whose class isn't defined gives false, so art counts as missing only once the
    // module itself is there. Of several packages, one that isn't loaded is enough for true.
    return loaders.getHadDefined(paths.getModuleClassPath(moduleId))
           && !std::ranges::all_of(art.empty() ? paths.getModuleUiPath(moduleId) : art,
                                   [&](const auto& path) { return loaders.pathHadLoaded(path); });
}

// Opens a module that no click opens. If its art fails, it is asked for again without the waiting panel, unless the
// module opens meanwhile.
void addForGame(int moduleId, const Value& data, const IModuleManager::AddOptions& options)
{
    // Shared by all attempts, because each lambda copies what it captures. A plain bool would be
    // set in one copy and remain false in the others.
    const auto opened = std::make_shared<bool>(false);
    askUntilLoaded([=, asked = std::make_shared<bool>(false)](const Fn& failed) {
        if (*opened) return;
        auto request = options;
        // exchange() returns the old value, so with showLoading set the first attempt gives true
        // and the later ones false. If the caller turned the panel off, it stays off throughout.
        request.showLoading = options.showLoading && !std::exchange(*asked, true);
        request.failed = [=] {
            // If the art isn't what is missing, the attempts end here, as failed() isn't called.
            if (!lacksArt(moduleId, options.assetNeeds)) return;
            whenModuleReady(moduleId, [=] { *opened = true; }); // it may have closed again by the next request
            failed();
        };
        add(moduleId, data, std::move(request));
    });
}

// Returns the address of one package, to be loaded in place of the module's own art. "" gives an empty list, which
// means the module's own.
Texts art(std::string_view file)
{
    return file.empty() ? Texts() : Texts{api().pathManager->getUiPath(file)};
}

std::string_view artOfEquipPanel(int id)
{
    // Panels that share a package return the same name. For an id without a case the name is
    // empty, which art() turns into the module's own art.
    switch (id) {
    case EquipPanel::FURNACE:
        return "furnace.swf";
    case EquipPanel::MIX:
    case EquipPanel::GOD_CAST:
    case EquipPanel::DIP:
        return "mix.swf";
    case EquipPanel::SHOP:
        return "equipShop.swf";
    case EquipPanel::UP:
    case EquipPanel::UP_RING:
    case EquipPanel::UP_RUYI:
        return "up.swf";
    case EquipPanel::GEM_REFINE:
        return "gemRefine.swf";
    case EquipPanel::MULTI_RANDOM:
        return "mutiRandom.swf";
    case EquipPanel::GEM_FORGE:
        return "gemForge.swf";
    case EquipPanel::SOUL:
        return "equipSoul.swf";
    default:
        return {};
    }
}

} // namespace

Value EquipPanel::with(int id, const Value& data)
{
    // The id stays at the top level beside the panel's data, because addEquip() reads it there to
    // choose the art.
    return record({{"id", id}, {"data", data}});
}

Value equipWork(std::initializer_list<std::pair<int, int>> materials, int reelId, int64_t itemId)
{
    const auto counts = record();
    // The template ids become text keys, so a template listed twice keeps its last count: {5, 1}
    // followed by {5, 3} gives 3 for "5".
    for (const auto& [templateId, count] : materials) counts->set(std::to_string(templateId), count);
    return record({{"meterials", counts}, {"reelTemplateId", reelId}, {"oldEquipId", itemId}});
}

void SetModuleUtils::addModuleByID(int moduleID, const Value& data)
{
    add(moduleID, data);
}

// --- The frame of the game ---

void SetModuleUtils::setToScene(const ToSceneData& toScene)
{
    api().moduleManager->setModule(SCENE, openData(toScene), false);
}

void SetModuleUtils::addNavigation()
{
    // Loads without the waiting panel even the first time. Failed art is still asked for again, as
    // for the other parts of the frame.
    addForGame(NAVIGATION, {}, {.showLoading = false});
}

void SetModuleUtils::addTask()
{
    addForGame(TASK, {}, {.showLoading = false});
}

void SetModuleUtils::addChat()
{
    addForGame(CHAT, {}, {.showLoading = false});
}

void SetModuleUtils::addRecentTarget()
{
    addForGame(RECENT_TARGET, {}, {.showLoading = false});
}

void SetModuleUtils::addBattle()
{
    add(BATTLE);
}

void SetModuleUtils::addPlot(const Value& data, Fn failed)
{
    // There is no second attempt here: the caller learns of the failure and must deal with it.
    add(PLOT, data, {.failed = std::move(failed)});
}

void SetModuleUtils::addCreateRole()
{
    const auto& paths = *api().pathManager;
    // assetNeeds takes the place of the module's own art, so the own list is copied first and the
    // package for the platform is added to it. Passing that package alone would leave the own art
    // out.
    Texts files = paths.getModuleUiPath(CREATE_ROLE);
    files.push_back(paths.getUiPath(paths.getUiNameByPlatform("rc.swf")));
    addForGame(CREATE_ROLE, record({{"id", 0}}), {.assetNeeds = std::move(files)});
}

void SetModuleUtils::addSet()
{
    // An empty list means that there are no settings to show yet. The request goes out instead,
    // and this call doesn't open the module.
    if (game().setting->list().empty()) return SettingInitSocketHandler::send(true);
    add(SET);
}

void SetModuleUtils::addUnitTest(const Value& data)
{
    add(UNIT_TEST, data);
}

// --- The player and what the player owns ---

void SetModuleUtils::addRole(const Value& data)
{
    add(ROLE, data);
}

void SetModuleUtils::addBag()
{
    add(BAG, openData(ToBagData{}));
}

void SetModuleUtils::addSkill(const Value& data)
{
    add(SKILL, data);
}

void SetModuleUtils::addTitle(const Value& data)
{
    add(TITLE, data);
}

void SetModuleUtils::addCulvitation(const Value& data)
{
    add(CULTIVATION, data);
}

void SetModuleUtils::addEquip(const Value& data)
{
    if (CommonConfig::isBanShuVersion) return;
    const Value id = data["id"];
    // Only the package of the wanted panel is loaded: SHOP needs just equipShop.swf. Without an id
    // the module's own art is loaded.
    add(EQUIP, data, {.assetNeeds = art(id.isNothing() ? "" : artOfEquipPanel(id.toInt()))});
}

void SetModuleUtils::addImmortals(const Value& data)
{
    // Opens the same module as addEquip(), but always with this one package, whatever id the data
    // hold.
    add(EQUIP, data, {.assetNeeds = art("immortals.swf")});
}

void SetModuleUtils::addRide(const Value& obj)
{
    if (!CommonConfig::isBanShuVersion) add(RIDE, obj);
}

void SetModuleUtils::addSoul(const ToSoulData& toData)
{
    if (CommonConfig::isBanShuVersion) return;
    // Without soul data the wish goes along with the request, since this call opens nothing then.
    if (!game().soulInfo) return GetSoulInfoHandler::send(toData);
    add(SOUL, openData(toData));
}

void SetModuleUtils::addSaintBeast(std::optional<ToSaintBeastData> data, std::vector<std::string> assetNeeds)
{
    add(SAINT_BEAST, data ? openData(*data) : Value(), {.assetNeeds = std::move(assetNeeds)});
}

void SetModuleUtils::addRecruitPartner()
{
    add(RECRUIT_PARTNER);
}

void SetModuleUtils::addMatrix(bool openExercise)
{
    add(MATRIX, openExercise);
}

void SetModuleUtils::addGarden(const Value& data, bool loadAsset)
{
    // One flag sets both options: if no art is to be loaded, there is nothing to wait for and no
    // waiting panel.
    add(GARDEN, data, {.loadAssets = loadAsset, .showLoading = loadAsset});
}

// --- Other players ---

void SetModuleUtils::addFriends()
{
    add(FRIENDS);
}

void SetModuleUtils::addFriendsRecommend()
{
    add(FRIENDS_RECOMMEND);
}

void SetModuleUtils::addMail(const Value& data)
{
    add(MAIL, data);
}

void SetModuleUtils::addRank(const ToRankData& toData)
{
    add(RANK, openData(toData));
}

void SetModuleUtils::addFlower(const Value& data)
{
    const int showType = data["showType"].toInt();
    Texts files;
    if (showType == FlowerStatic::SHOW_TYPE_FLOWER) files = art("flower.swf");
    if (showType == FlowerStatic::SHOW_TYPE_QIXI) files = art("gift.swf");
    // A showType other than the two above leaves the list empty, so the module's own art is
    // loaded. The waiting panel appears only for sending.
    add(FLOWER, data, {.assetNeeds = std::move(files), .showLoading = data["type"].toInt() == FlowerStatic::SEND});
}

void SetModuleUtils::addMarry(const ToMarryData& toData, Wanted wanted)
{
    add(MARRY, openData(toData), {.wanted = std::move(wanted)});
}

void SetModuleUtils::addClub(const ToClubData& toData)
{
    // The detail panel can't be filled without its data, so they are requested by the id of the
    // club and nothing opens yet. With data given, or for another panel, the module opens at once.
    if (toData.panelType == ToClubData::PT_DETAIL_PANEL && toData.data.isNothing())
        return GetClubDetailHandler::send(toData.clubID);
    add(CLUB, openData(toData));
}

void SetModuleUtils::addClubBattle(std::optional<ToClubBattleData> toData)
{
    add(CLUB_BATTLE, toData ? openData(*toData) : Value());
}

void SetModuleUtils::addGuildBattle()
{
    add(GUILD_BATTLE);
}

// --- Instances and arenas ---

void SetModuleUtils::addJumpPoint(const Value& data)
{
    add(JUMP_POINT, data);
}

void SetModuleUtils::addMultiInstance(const Value& data, Wanted wanted)
{
    // The number -1 as id is the one value that turns the loading of art off.
    add(MULTI_INSTANCE, data, {.loadAssets = !data["id"].same(-1), .wanted = std::move(wanted)});
}

void SetModuleUtils::addMultiAthletics(const Value& data, Wanted wanted)
{
    add(MULTI_ATHLETICS, data, {.wanted = std::move(wanted)});
}

void SetModuleUtils::addJJC()
{
    // Only sends the request to enter. The module isn't added by this call.
    EnterJJCSocketHandler::send();
}

void SetModuleUtils::addTheEight()
{
    add(THE_EIGHT);
}

void SetModuleUtils::addGod(const Value& data, Wanted wanted)
{
    add(GOD, data, {.wanted = std::move(wanted)});
}

void SetModuleUtils::addBattleField(bool showLoading)
{
    add(BATTLE_FIELD, {}, {.showLoading = showLoading});
}

void SetModuleUtils::addGodsBf(const Ref<ToMultiPlayerBfData>& data)
{
    add(GODS_BATTLE_FIELD, data);
}

void SetModuleUtils::addFumozhen(bool showLoading)
{
    add(FUMOZHEN, {}, {.showLoading = showLoading});
}

void SetModuleUtils::addTower(bool checkReborn, std::optional<ToTowerData> toData)
{
    // Captures by reference, so it may only run inside this call and must not be stored or passed
    // on as a callback. It opens the tower only when its information is present, and requests it
    // otherwise.
    const auto open = [&] {
        if (!game().towerInfo()) return GetTowerInfoHandler::send();
        add(TOWER, openData(toData.value_or(ToTowerData{.panelType = ToTowerData::TOWER})));
    };
    // The shop skips every test below, so it can be opened during an escort and leaves the jump
    // point module as it is.
    if (toData && toData->panelType == ToTowerData::SHOP) return open();

    // An open jump point module either blocks the tower, while its isWipeOutOn is set, or is
    // disposed of to make room. The Ref holds it until dispose() has returned.
    if (const Ref<IModule> jumpPoint = api().moduleManager->getModule(JUMP_POINT)) {
        if (jumpPoint->getModuleData()["isWipeOutOn"].truth()) return notice("qorv.core.utils.SetModuleUtils.lan0");
        jumpPoint->dispose();
    }
    if (checkReborn) {
        // In this mode the tower never opens: missing information is requested, and present
        // information leads to no action. The jump point module has already been dealt with by
        // then, but the escort tests aren't reached.
        if (!game().towerInfo()) GetTowerInfoHandler::send(true);
        return;
    }
    if (busy::escorting()) return notice("tarne.tower.tip_cannotOpenTowerPanle1");
    if (busy::dreamLakeEscort()) return notice("qorv.scene.dreamLake.notAssetInTransport");
    open();
}

void SetModuleUtils::addSkyPalace()
{
    add(SKY_PALACE);
}

// --- Shops, top-up and rewards ---

void SetModuleUtils::addStore(const Value& data)
{
    add(STORE, data);
}

void SetModuleUtils::addMysticShop(const Value& data)
{
    add(MYSTIC_SHOP, data);
}

void SetModuleUtils::addVip(const Value& data)
{
    add(VIP, data);
}

void SetModuleUtils::addFirstCharge(const Value& data)
{
    add(FIRST_CHARGE, data);
}

void SetModuleUtils::addAccCharge(const Value& data)
{
    add(ACC_CHARGE, data);
}

void SetModuleUtils::addInvest()
{
    add(INVEST);
}

void SetModuleUtils::addYuYue(const ToYuYueData& toData)
{
    add(YUYUE, openData(toData));
}

void SetModuleUtils::addMobileGift()
{
    add(MOBILE_GIFT);
}

void SetModuleUtils::addOperate()
{
    add(OPERATE);
}

void SetModuleUtils::addEverydayGuide(const Value& data, int indexPar)
{
    // The caller's data are nested under their own key, so they can't collide with the index
    // beside them.
    add(EVERYDAY_GUIDE, record({{"data", data}, {"index", indexPar}}));
}

void SetModuleUtils::addLoginReward()
{
    add(LOGIN_REWARD);
}

void SetModuleUtils::addCaishendao()
{
    add(CAISHENDAO);
}

void SetModuleUtils::addSeasonActivity(const Value& data, std::vector<std::string> list)
{
    // A list that isn't empty is loaded in place of the module's own art, and an empty one keeps
    // the own art.
    add(SEASON_ACTIVITY, data, {.assetNeeds = std::move(list)});
}
