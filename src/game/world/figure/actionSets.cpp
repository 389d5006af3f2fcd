/*
 * Builds the action records that figures play. All of them go through action(), which turns an End
 * and a Start into constructor flags; attack() and constant() preset these for attacks and for
 * shared actions. The functions make a record per call, while the constants are made once during
 * static initialisation, so static initialisers in other files can't rely on them. Frame lists
 * have one entry per tick, and run() writes them out; an empty list leaves the frames to the
 * package.
 */
#include "game/world/figure/actionSets.h"

#include "game/core/common/characters.h"

namespace {

using namespace CharacterType;
using namespace DirectType;
using Action = Ref<CharacterActionInfo>;

// What follows the last step.
enum class End { repeat, hold, rest };
// Only atZero sets the constructor's last flag. The hits, the skills and victor() ask for it, so
// that they begin at their first step whatever was shown before.
enum class Start { carryStep, atZero };

Action action(int type, int sets, End end, std::vector<int> frames = {}, Start start = Start::carryStep)
{
    // End becomes two flags, hold and repeat. For `rest` both are false, so neither flag may be
    // read as the opposite of the other.
    return create<CharacterActionInfo>(type, std::move(frames), sets, end == End::hold, end == End::repeat, false,
                                       start == Start::atZero);
}

// Makes an action that all figures share. All such actions repeat.
Action constant(int type, int sets, std::vector<int> frames = {})
{
    // Since figures share this one record, a change to its frames for one of them would show in
    // the others too; isConstant marks such records.
    auto made = action(type, sets, End::repeat, std::move(frames));
    made->isConstant = true;
    return made;
}

// Returns the frames from `first` to `last`, each for that many ticks, behind the frames of `before`.
std::vector<int> run(int first, int last, size_t ticks, std::vector<int> before = {})
{
    // run(0, 3, 7) gives seven entries each of the frames 0, 1, 2 and 3, 28 in all. If `last` is
    // below `first`, `before` comes back unchanged.
    for (int frame = first; frame <= last; ++frame) before.insert(before.end(), ticks, frame);
    return before;
}

Action attack(int type)
{
    return action(type, DIRECT_1, End::rest, {}, Start::atZero);
}

} // namespace

// clang-format off
namespace SceneCharacterActions {

Action stand() { return action(STAND_TYPE, DIRECT_5, End::repeat); }
Action clubBossStand() { return battleStand(); }
Action showPlayerStand() { return battleStand(); }
// Has the same type as stand(), so a figure looks up both under the same key of a frame table;
// only the direction argument differs.
Action battleStand() { return action(STAND_TYPE, DIRECT_1, End::repeat); }
Action wordBossStand() { return action(COMMON_TYPE, DIRECT_1, End::repeat); }
Action walkStand() { return action(WALK_STAND, DIRECT_5, End::repeat); }
Action walk() { return action(WALK_TYPE, DIRECT_5, End::repeat); }
Action battleWalk() { return action(WALK_TYPE, DIRECT_1, End::repeat); }
Action ready() { return action(READY_TYPE, DIRECT_1, End::repeat); }
Action hit() { return attack(HIT_TYPE); }
Action skill1() { return attack(SKILL_TYPE_1); }
Action skill2() { return attack(SKILL_TYPE_2); }
Action skill3() { return attack(SKILL_TYPE_3); }
Action behit() { return action(BEHIT_TYPE, DIRECT_1, End::repeat); }
Action hitDown() { return action(HITDOWN_TYPE, DIRECT_1, End::hold); }
Action victor() { return action(VICTOR_TYPE, DIRECT_1, End::hold, {}, Start::atZero); }
Action jump() { return action(JUMP, DIRECT_5, End::hold); }
Action flyDown() { return action(FLY_DOWN, DIRECT_1, End::hold); }
Action standUp() { return action(STAND_UP, DIRECT_1, End::rest); }
Action sitToStand() { return action(SIT_TO_STAND, DIRECT_1, End::rest); }
// Index 2 gives SKILL_TYPE_1, 3 the value after it and 4 the next, so the three skill types must
// keep consecutive values.
Action getSkillAction(int index) { return index >= 2 && index <= 4 ? attack(SKILL_TYPE_1 + index - 2) : hit(); }

} // namespace SceneCharacterActions

namespace ScenePartnerActions {

const Action STAND = constant(STAND_TYPE, DIRECT_5);
const Action SHOW_STAND = constant(STAND_TYPE, DIRECT_1);
const Action WALK = constant(WALK_TYPE, DIRECT_5);
Action battleStand() { return SceneCharacterActions::battleStand(); }
Action hit() { return action(HIT_TYPE, DIRECT_5, End::rest, {}, Start::atZero); }
Action beHit() { return action(BEHIT_TYPE, DIRECT_5, End::rest); }

} // namespace ScenePartnerActions

namespace SceneNpcCharacterActions {

const Action STAND = constant(STAND_TYPE, DIRECT_1, run(0, 3, 7));
const Action COMMON = constant(COMMON_TYPE, DIRECT_2, run(0, 11, 3));
const Action HIT = constant(HIT_TYPE, DIRECT_1, run(12, 19, 3));

} // namespace SceneNpcCharacterActions

namespace SceneMonsterActionInfos {

// The four actions divide one numbering: frames 0 to 19 here, 20 to 54 for hit(), 55 to 74 for
// WALK and 75 to 79 for beHit().
const Action STAND = constant(STAND_TYPE, DIRECT_5, run(0, 19, 2));
const Action WALK = constant(WALK_TYPE, DIRECT_5, run(55, 74, 3));
Action hit() { return action(HIT_TYPE, DIRECT_5, End::rest, run(20, 54, 2), Start::atZero); }
Action beHit() { return action(BEHIT_TYPE, DIRECT_5, End::rest, run(75, 79, 2)); }

} // namespace SceneMonsterActionInfos

namespace SceneMountsActionInfo {

Action stand() { return action(STAND_TYPE, DIRECT_5, End::repeat, run(0, 29, 3)); }
Action walk() { return action(WALK_TYPE, DIRECT_5, End::repeat, run(30, 59, 2)); }

} // namespace SceneMountsActionInfo

namespace SceneSitActions {

Action sit() { return action(COMMON_TYPE, DIRECT_2, End::hold, run(1, 1, 5)); }

} // namespace SceneSitActions

namespace SceneSpaActions {

const Action STAND = constant(STAND_TYPE, DIRECT_5, run(0, 29, 3));
const Action WALK = constant(WALK_TYPE, DIRECT_5, run(30, 69, 2));
const Action PLAY_LABBER = constant(SPA_PLAY_LABBER, DIRECT_1);
const Action PLAY_COVER = constant(SPA_PLAY_COVER, DIRECT_1);

} // namespace SceneSpaActions

namespace SceneSwimActions {

const Action STAND = constant(STAND_TYPE, DIRECT_5, run(0, 19, 4));
const Action WALK = constant(WALK_TYPE, DIRECT_5, run(20, 59, 3));

} // namespace SceneSwimActions

namespace SceneCarActionInfo {

const Action STAND = constant(STAND_TYPE, DIRECT_5, {4, 12, 20, 28, 36});
const Action WALK = constant(WALK_TYPE, DIRECT_5, run(0, 39, 2));

} // namespace SceneCarActionInfo

namespace SceneMarryWeddingActions {

Action stand() { return action(STAND_TYPE, DIRECT_5, End::repeat, run(0, 29, 3)); }
Action walk() { return action(WALK_TYPE, DIRECT_5, End::repeat, run(30, 69, 2)); }
Action hug() { return action(HUG, DIRECT_5, End::repeat, run(60, 89, 3)); }
Action baitang() { return action(BAIT_TANG, DIRECT_5, End::rest, run(90, 119, 3)); }
Action dongfang() { return action(DONG_FANG, DIRECT_1, End::repeat, run(120, 125, 3)); }
Action marryparade() { return action(MARRY_PARADE, DIRECT_5, End::repeat, run(126, 155, 3)); }
// The inner run comes first: 156 and 157 for three ticks each, then 158 to 160 for four each, 18
// ticks in all.
Action kiss() { return action(KISS, DIRECT_1, End::repeat, run(158, 160, 4, run(156, 157, 3))); }

} // namespace SceneMarryWeddingActions
// clang-format on
