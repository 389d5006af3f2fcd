#pragma once

#include "game/core/module/openData.h"

#include <optional>
#include <utility>

// The panels of the equipment module. Its open parameter is a record {id, data} with one of these ids.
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

// Returns the open parameter {id, data}.
Value with(int id, const Value& data);
} // namespace EquipPanel

// Returns the `data` with which the panels MIX, GOD_CAST and DIP are opened. `materials` holds pairs of template id and
// count; of two pairs with one id the second counts.
Value equipWork(std::initializer_list<std::pair<int, int>> materials, int reelId, int64_t itemId);

// Each function opens a module with the parameter and the art that it needs. None of them checks whether the system is
// open for the player; ModuleOpenUtil does.
namespace SetModuleUtils {

// Called when the module's art is loaded. The module opens only if this returns true.
using Wanted = std::function<bool()>;

void addModuleByID(int moduleID, const Value& data = {});

// --- The frame of the game ---

// Shows the scene at once, without a fade.
void setToScene(const ToSceneData& toScene);
// These show no waiting panel.
void addNavigation();
void addTask();
void addChat();
void addRecentTarget();

void addBattle();
// `data` is a record {plotId}. `failed` is called when the module that plays the story can't be opened.
void addPlot(const Value& data, Fn failed = {});
void addCreateRole();
// As long as no settings are known, asks the server for them; the answer opens the module.
void addSet();
void addUnitTest(const Value& data);

// --- The player and what the player owns ---

void addRole(const Value& data);
void addBag();
void addSkill(const Value& data = {});
void addTitle(const Value& data = {});
void addCulvitation(const Value& data = {});
// addEquip() and addImmortals() take the result of EquipPanel::with() and load only the art of that panel.
void addEquip(const Value& data);
void addImmortals(const Value& data);
void addRide(const Value& obj = {});
// As long as the player's souls aren't known, asks the server for them; the answer opens the module.
void addSoul(const ToSoulData& toData);
// `assetNeeds` are addresses of art to load in place of the module's own files.
void addSaintBeast(std::optional<ToSaintBeastData> data, std::vector<std::string> assetNeeds = {});
void addRecruitPartner();
// Opens the training house instead if `openExercise` is true.
void addMatrix(bool openExercise = false);
// Without `loadAsset` the module opens without art and without the waiting panel.
void addGarden(const Value& data, bool loadAsset = true);

// --- Other players ---

void addFriends();
void addFriendsRecommend();
void addMail(const Value& data = {});
void addRank(const ToRankData& toData = {});
// `data` is a FlowerData. The waiting panel shows only when the player is the sender.
void addFlower(const Value& data);
void addMarry(const ToMarryData& toData = {}, Wanted wanted = {});
// If the detail panel is asked for without `data`, asks the server for the details; the answer opens the panel.
void addClub(const ToClubData& toData = {});
void addClubBattle(std::optional<ToClubBattleData> toData = {});
void addGuildBattle();

// --- Instances and arenas ---

void addJumpPoint(const Value& data);
// `data` is a record {id} that names the view of the team rooms. The view −1 stands for a running game and loads no
// art.
void addMultiInstance(const Value& data = {}, Wanted wanted = {});
void addMultiAthletics(const Value& data = {}, Wanted wanted = {});
// Asks the server for the state of the arena; the answer opens the module.
void addJJC();
void addTheEight();
void addGod(const Value& data, Wanted wanted = {});
void addBattleField(bool showLoading = true);
void addGodsBf(const Ref<ToMultiPlayerBfData>& data = {});
void addFumozhen(bool showLoading = true);
// As long as the tower's state isn't known, asks the server for it; the answer opens the module. With `checkReborn` the
// module opens only by that answer, and only if the player left the game dead in the tower.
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
// `list` holds addresses of art to load in place of the module's own files.
void addSeasonActivity(const Value& data = {}, std::vector<std::string> list = {});

} // namespace SetModuleUtils
