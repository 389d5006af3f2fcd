#pragma once

#include "game/core/module/openData.h"

#include <optional>

// The launchers of the modules.
namespace SetModuleUtils {

void addEverydayGuide(const Value& data, int indexPar = -1);
void addOperate();
void addMysticShop(const Value& data = {});
void addCaishendao();
void addLoginReward();
void addTheEight();
void addJumpPoint(const Value& data);
void addFirstCharge(const Value& data = {});
void addAccCharge(const Value& data = {});
void addYuYue(const ToYuYueData& toData);
void addInvest();
void addMobileGift();
// With these art addresses; without any, with the module's own files.
void addSeasonActivity(const Value& data = {}, std::vector<std::string> list = {});
// At once, without the fade.
void setToScene(const ToSceneData& toScene);
void addMail(const Value& data = {});
// The story {plotId}.
void addPlot(const Value& data);
void addFriendsRecommend();
// The detail panel without its record asks the server, whose answer opens it.
void addClub(const ToClubData& toData = {});
void addClubBattle(std::optional<ToClubBattleData> toData = {});
void addGuildBattle();
void addCulvitation(const Value& data = {});
// Asks for the arena's state; the reply opens it.
void addJJC();
void addVip(const Value& data = {});
void addGod(const Value& data);
void addBattleField(bool showLoading = true);
void addGodsBf(const Ref<ToMultiPlayerBfData>& data = {});
void addBattle();
void addMarry(const ToMarryData& toData = {});
// The team rooms, on the view {id}. A dungeon's view −1 is that of a running game, and comes without art.
void addMultiInstance(const Value& data = {});
void addMultiAthletics(const Value& data = {});
// True opens the training house.
void addMatrix(bool openExercise = false);
void addFumozhen(bool showLoading = true);
// Asks the server first when there is no soul model yet.
void addSoul(const ToSoulData& toData);
// Asks the server first when there is no tower model yet. `checkReborn`: only that, and the tower opens only for who
// left the game dead in it.
void addTower(bool checkReborn = false, std::optional<ToTowerData> toData = {});

// The panels of the equipment's workshop. `up` has the first three tabs of upgrading.
enum class EquipPanel {
    furnace = 0,
    mix = 1,
    godcast = 2,
    shop = 3,
    up = 4,
    gemRefine = 5,
    ringUp = 6,
    immortals = 7,
    multiRandom = 8,
    dip = 9,
    ruyiUp = 10,
    gemForge = 11,
    equipSoul = 12
};
// {id: an EquipPanel, data}. It loads that panel's art alone.
void addEquip(const Value& data);

} // namespace SetModuleUtils

// The data of mixing, god-casting and dipping: materials by template id with their counts, of which the later wins.
Value equipWork(std::initializer_list<std::pair<int, int>> materials, int reelId, int64_t itemId);
