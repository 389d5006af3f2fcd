#pragma once

#include "game/core/common/game.h"

class ItemInfo;

// Prompts that point the player to something that has become possible. The scene module shows them.
namespace PromptTipUtil {

enum : int {
    // After a lost battle.
    STRENGTH = 1,
    GEM = 2,
    SOUL = 3,
    RIDE = 4,
    PARNTER = 5,
    CULTIVATION = 6,

    GARDEN = 7,
    MATRIX = 8,
    PARTNER_NEW = 9,
    MIX = 10, // with the id of the piece
    TRANSPORT = 11,
    WORLDBOSS = 12,
    MUTIATH = 13,
    BATTLE_FIELD = 14,
    SPA = 15,
    TRANS = 16,
    CLUB_HUNT = 17,
    EXTRA_PHYSICAL = 18,
    LEVEL_GIFT = 19,
    FULL_PHYSICAL = 20,
    RIDE_LV_UP = 21,
    GARDEN_UP_LAND = 22,
    GODCAST = 23,
    CLUB_BATTLE = 24,
    GEM_REFINE = 25,
    CLUB_PEARL = 26,
    MIX_EXTRA = 27, // with the id of the piece
    GODS_BF = 28,
    SB_SKILL_BOOK = 29,      // with the book
    SAINT_BEAST_GROWTH = 30, // with the {id} of the beast
    GOD = 31
};

// Begins to watch the player, the bag, the guild war and the clock.
void setUp();

// Raises or withdraws a prompt at once.
void openOne(int id, const Value& data = nullptr);
void cancelOne(int id, const Value& data = nullptr);
// Calls openOne or cancelOne, whichever is given, as soon as the scene module is there.
void waitSceneModule(int id, void (*callBack)(int, const Value&), const Value& data = nullptr);

// Raises the prompts that belong to reaching a level.
void judgeLv(int level);
// Takes the result of a fight; 2 is a defeat. The first defeat in a dungeon, the tower or an arena raises a prompt that
// names a way to get stronger.
void judgeFight(int result = 1);
bool& hasShowBattleLose();
// Raises the prompt that a worn piece can be combined now.
void judgeMix(int64_t itemId, int type = MIX);

// After the login, raises the prompt for full stamina as soon as the player's VIP state has come.
void loginPhysical();
// Raises the prompt for the stamina that is handed out every evening.
void judgeExtraPhysical();

// Raise and withdraw the prompt of an activity, if it has one.
void judgeActivity(int moduleId = 185);
void closeActivity(int moduleId = 185);
// True while the guild war has opened and its prompt waits for the bracket.
bool& needClubInfo();

void judgeGarden();
void judgeGardenLv();

// When the saint beasts have come: looks through the bag for their books and food. Only the first call acts.
void judgeSBSkillBookAll();
void judgeSBSKillBookOne(ItemInfo& info);

} // namespace PromptTipUtil
