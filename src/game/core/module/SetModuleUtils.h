#pragma once

#include "game/core/module/openData.h"

#include <optional>
#include <utility>

// The panels of the equipment module: the `id` of its open parameter {id, data}.
namespace EquipPanel {
enum : int {
    FURNACE = 0,
    MIX = 1,
    GOD_CAST = 2,
    SHOP = 3,
    UP = 4, // tabs 0 to 2
    GEM_REFINE = 5,
    UP_RING = 6,
    IMMORTALS = 7,
    MULTI_RANDOM = 8,
    DIP = 9,
    UP_RUYI = 10,
    GEM_FORGE = 11,
    SOUL = 12
};

// That open parameter.
Value with(int id, const Value& data);
} // namespace EquipPanel

// The `data` of mixing, god-casting and dipping. Materials are template id and count; of two equal ids the second count
// wins.
Value equipWork(std::initializer_list<std::pair<int, int>> materials, int reelId, int64_t itemId);

// The launchers of the modules: each knows its module's open parameter and art. They don't ask whether the system is
// open for the player; ModuleOpenUtil does.
namespace SetModuleUtils {

// Asked when the module's art is in: false, and it doesn't open any more.
using Wanted = std::function<bool()>;

void addModuleByID(int moduleID, const Value& data = {});

// --- The frame of the game ---

// At once, without the fade.
void setToScene(const ToSceneData& toScene);
// These four without the waiting panel.
void addNavigation();
void addTask();
void addChat();
void addRecentTarget();

void addBattle();
// The story {plotId}. `failed`: the module that plays it can't be opened.
void addPlot(const Value& data, Fn failed = {});
void addCreateRole();
// Asks the server first when it has no settings yet.
void addSet();
void addUnitTest(const Value& data);

// --- The player and what the player owns ---

void addRole(const Value& data);
void addBag();
void addSkill(const Value& data = {});
void addTitle(const Value& data = {});
void addCulvitation(const Value& data = {});
// Both take EquipPanel::with(…), and load the art of that panel alone.
void addEquip(const Value& data);
void addImmortals(const Value& data);
void addRide(const Value& obj = {});
// Asks the server first when there is no soul model yet.
void addSoul(const ToSoulData& toData);
// With these art addresses; without any, with the module's own files.
void addSaintBeast(std::optional<ToSaintBeastData> data, std::vector<std::string> assetNeeds = {});
void addRecruitPartner();
// True opens the training house.
void addMatrix(bool openExercise = false);
// False: without art, and unseen.
void addGarden(const Value& data, bool loadAsset = true);

// --- Other players ---

void addFriends();
void addFriendsRecommend();
void addMail(const Value& data = {});
void addRank(const ToRankData& toData = {});
// A FlowerData. Only who sends sees the waiting panel.
void addFlower(const Value& data);
void addMarry(const ToMarryData& toData = {}, Wanted wanted = {});
// The detail panel without its record asks the server, whose answer opens it.
void addClub(const ToClubData& toData = {});
void addClubBattle(std::optional<ToClubBattleData> toData = {});
void addGuildBattle();

// --- Instances and arenas ---

void addJumpPoint(const Value& data);
// The team rooms, on the view {id}. A dungeon's view −1 is that of a running game, and comes without art.
void addMultiInstance(const Value& data = {}, Wanted wanted = {});
void addMultiAthletics(const Value& data = {}, Wanted wanted = {});
// Asks for the arena's state; the reply opens it.
void addJJC();
void addTheEight();
void addGod(const Value& data, Wanted wanted = {});
void addBattleField(bool showLoading = true);
void addGodsBf(const Ref<ToMultiPlayerBfData>& data = {});
void addFumozhen(bool showLoading = true);
// Asks the server first when there is no tower model yet. `checkReborn`: only that, and the tower opens only for who
// left the game dead in it.
void addTower(bool checkReborn = false, std::optional<ToTowerData> toData = {});
void addSkyPalace();

// --- Shops, top-up and rewards ---

void addStore(const Value& data);
void addMysticShop(const Value& data = {});
void addVip(const Value& data = {});
void addFirstCharge(const Value& data = {});
void addAccCharge(const Value& data = {});
void addInvest();
void addYuYue(const ToYuYueData& toData);
void addMobileGift();
void addOperate();
void addEverydayGuide(const Value& data, int indexPar = -1);
void addLoginReward();
void addCaishendao();
// With these art addresses; without any, with the module's own files.
void addSeasonActivity(const Value& data = {}, std::vector<std::string> list = {});

} // namespace SetModuleUtils
