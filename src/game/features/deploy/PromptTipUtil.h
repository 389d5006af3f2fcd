#pragma once

#include "game/core/common/game.h"

// Prompts that point the player to something that has become possible.
namespace PromptTipUtil {

enum : int { MIX = 10, CLUB_HUNT = 17, CLUB_PEARL = 26, MIX_EXTRA = 27 };

// Raises or withdraws a prompt at once.
void openOne(int id, const Value& data = nullptr);
void cancelOne(int id, const Value& data = nullptr);
// One of these two, as soon as the scene module is there.
void waitSceneModule(int id, void (*callBack)(int, const Value&), const Value& data = nullptr);

// Those that belong to reaching that level.
void judgeLv(int level);
// That worn piece can be combined now.
void judgeMix(int64_t itemId, int type = MIX);
// Skill books in the bag that a saint beast can learn. Only the first call of a game acts.
void judgeSBSkillBookAll();
// After the login: tells of full stamina, as soon as the player's VIP state has come.
void loginPhysical();
// Raise and withdraw the prompt of an activity, if it has one.
void judgeActivity(int moduleId = 185);
void closeActivity(int moduleId = 185);

} // namespace PromptTipUtil
