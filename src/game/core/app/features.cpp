/*
 * Builds the program's one Registrar and hands out a reference to it. The first call to features()
 * runs the listed registration functions from top to bottom, then lets the module libraries add
 * theirs to the same object. Later calls return that object without registering anything again.
 * Since the libraries come last, what they add follows the built-in entries.
 */
#include "game/core/app/register.h"
#include "game/core/art/register.h"
#include "game/core/clock/register.h"
#include "game/core/common/Registrar.h"
#include "game/core/loader/register.h"
#include "game/core/module/libraries.h"
#include "game/core/module/register.h"
#include "game/core/net/register.h"
#include "game/core/service/register.h"
#include "game/features/activity/register.h"
#include "game/features/arena/register.h"
#include "game/features/battlefield/register.h"
#include "game/features/beast/register.h"
#include "game/features/boss/register.h"
#include "game/features/chat/register.h"
#include "game/features/deploy/register.h"
#include "game/features/dungeon/register.h"
#include "game/features/equip/register.h"
#include "game/features/friend/register.h"
#include "game/features/guild/register.h"
#include "game/features/hud/register.h"
#include "game/features/item/register.h"
#include "game/features/loot/register.h"
#include "game/features/mail/register.h"
#include "game/features/mall/register.h"
#include "game/features/marriage/register.h"
#include "game/features/mount/register.h"
#include "game/features/partner/register.h"
#include "game/features/player/register.h"
#include "game/features/quest/register.h"
#include "game/features/rank/register.h"
#include "game/features/result/register.h"
#include "game/features/reward/register.h"
#include "game/features/skill/register.h"
#include "game/features/soul/register.h"
#include "game/features/space/register.h"
#include "game/features/team/register.h"
#include "game/features/tips/register.h"
#include "game/features/tower/register.h"
#include "game/features/vip/register.h"
#include "game/features/weapon/register.h"
#include "game/widgets/cell/register.h"
#include "game/widgets/skin/register.h"
#include "game/widgets/ui/register.h"
#include "game/widgets/view/register.h"
#include "game/world/battle/register.h"
#include "game/world/effect/register.h"
#include "game/world/figure/register.h"
#include "game/world/scene/register.h"

#include <filesystem>

namespace {

// The start steps run, and the message handlers are made, in this order. The order matters for features that begin to
// work at once (heartbeat, bounty board, cultivation, saint beasts). It also matters for the items: of all handlers
// without a code of their own, only the first one is kept, and that must be theirs.
constexpr void (*doors[])(Registrar&) = {
    // Core
    registerApp, registerClock, registerModules, registerLoader, registerArt, registerNet, registerServices,
    // Widgets
    registerSkin, registerUi, registerCell, registerView,
    // World
    registerScene, registerFigure, registerBattle, registerEffect,
    // Features
    registerDeploy, registerItem, registerQuest, registerPlayer, registerTips, registerActivity, registerHud,
    registerSkill, registerEquip, registerLoot, registerMount, registerSoul, registerBeast, registerPartner,
    registerWeapon, registerGuild, registerChat, registerFriend, registerMail, registerTeam, registerMarriage,
    registerRank, registerSpace, registerArena, registerBattlefield, registerBoss, registerTower, registerDungeon,
    registerResult, registerMall, registerVip, registerReward};

// Each function in the list receives the same registrar by reference, so entries pile up in list
// order: registerApp adds before registerClock, and registerReward adds last. Moving a name in the
// list therefore changes the order of start steps and handlers, not just the layout of the source.
Registrar openDoors()
{
    Registrar registrar;
    for (const auto door : doors) door(registrar);
    // On Linux, /proc/self/exe is a link to the running program. Reading it finds the "modules"
    // folder beside the executable, whatever the working directory is. The libraries load after
    // the loop, so their entries cannot get ahead of the built-in ones. If the link cannot be
    // read, read_symlink throws and no registrar is returned.
    loadModuleLibraries(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "modules", registrar);
    return registrar;
}

} // namespace

// The reference stays valid until the program's static objects are destroyed, so callers may keep
// it. It is not const: what a caller changes is seen by later callers too.
Registrar& features()
{
    // C++ initialises a local static once, even when threads make the first call together. If
    // openDoors() throws, the object counts as not made and the next call tries again. A
    // registration function must not call features() itself, because it would re-enter this
    // initialisation, which is undefined behaviour.
    static Registrar registrar = openDoors();
    return registrar;
}
