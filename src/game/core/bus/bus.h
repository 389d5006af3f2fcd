#pragma once

#include "game/core/bus/DataEvent.h"

// The channels on which features announce what happens in the game. The event types of a channel are in
// <Feature>ModuleEvent, or in the struct that is named behind it.
namespace bus {

Model& module(); // ModuleEvent
Model& common();
Model& cell(); // CellEvent
Model& navigation();
Model& scene();
Model& task();
Model& friends(); // FriendModuleEvent
Model& mail();
Model& club();
Model& chat();
Model& enthral();
Model& partner();
Model& battle();
Model& role();
Model& tower();
Model& ride();
Model& soul();
Model& mall(); // ShopModuleEvent
Model& battleField();
Model& fumozhen();
Model& arena(); // JJCModuleEvent
Model& equip();
Model& jumpPoint();
Model& matrix();
Model& setting();
Model& operate();
Model& mysticShop();
Model& cultivation();
Model& plot();
Model& sign();
Model& title();
Model& garden();
Model& theEight();
Model& firstCharge();
Model& accCharge();
Model& accConsume();
Model& season(); // SeasonActivityModuleEvent
Model& marry();
Model& clubBattle();
Model& flower();
Model& createRole();
Model& saintBeast();

} // namespace bus
