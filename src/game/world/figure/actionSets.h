#pragma once

#include "game/world/figure/CharacterActionInfo.h"

// The actions of each kind of figure. Each function makes a new record, which belongs to the caller; the constants are
// shared by all figures. The frames that are set here serve packages without a frame table.

// Players and monsters; their frames always come from the package.
namespace SceneCharacterActions {

Ref<CharacterActionInfo> stand();
Ref<CharacterActionInfo> clubBossStand();
Ref<CharacterActionInfo> showPlayerStand();
Ref<CharacterActionInfo> battleStand();
Ref<CharacterActionInfo> wordBossStand();
Ref<CharacterActionInfo> walkStand();
Ref<CharacterActionInfo> walk();
Ref<CharacterActionInfo> battleWalk();
Ref<CharacterActionInfo> ready();
Ref<CharacterActionInfo> hit();
Ref<CharacterActionInfo> skill1();
Ref<CharacterActionInfo> skill2();
Ref<CharacterActionInfo> skill3();
Ref<CharacterActionInfo> behit();
Ref<CharacterActionInfo> hitDown();
Ref<CharacterActionInfo> victor();
Ref<CharacterActionInfo> jump();
Ref<CharacterActionInfo> flyDown();
Ref<CharacterActionInfo> standUp();
Ref<CharacterActionInfo> sitToStand();
// Returns one of the three skills for 2 to 4, and the plain hit for any other index.
Ref<CharacterActionInfo> getSkillAction(int index);

} // namespace SceneCharacterActions

namespace ScenePartnerActions {

extern const Ref<CharacterActionInfo> STAND, SHOW_STAND, WALK;
Ref<CharacterActionInfo> battleStand();
Ref<CharacterActionInfo> hit();
Ref<CharacterActionInfo> beHit();

} // namespace ScenePartnerActions

namespace SceneNpcCharacterActions {

extern const Ref<CharacterActionInfo> STAND, COMMON, HIT;

} // namespace SceneNpcCharacterActions

namespace SceneMonsterActionInfos {

extern const Ref<CharacterActionInfo> STAND, WALK;
Ref<CharacterActionInfo> hit();
Ref<CharacterActionInfo> beHit();

} // namespace SceneMonsterActionInfos

namespace SceneMountsActionInfo {

Ref<CharacterActionInfo> stand();
Ref<CharacterActionInfo> walk();

} // namespace SceneMountsActionInfo

namespace SceneSitActions {

Ref<CharacterActionInfo> sit();

} // namespace SceneSitActions

namespace SceneSpaActions {

extern const Ref<CharacterActionInfo> STAND, WALK, PLAY_LABBER, PLAY_COVER;

} // namespace SceneSpaActions

namespace SceneSwimActions {

extern const Ref<CharacterActionInfo> STAND, WALK;

} // namespace SceneSwimActions

namespace SceneCarActionInfo {

extern const Ref<CharacterActionInfo> STAND, WALK;

} // namespace SceneCarActionInfo

namespace SceneMarryWeddingActions {

Ref<CharacterActionInfo> stand();
Ref<CharacterActionInfo> walk();
Ref<CharacterActionInfo> hug();
Ref<CharacterActionInfo> baitang();
Ref<CharacterActionInfo> dongfang();
Ref<CharacterActionInfo> marryparade();
Ref<CharacterActionInfo> kiss();

} // namespace SceneMarryWeddingActions
