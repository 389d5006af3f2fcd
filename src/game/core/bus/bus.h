#pragma once

#include "game/core/bus/DataEvent.h"

// The channels on which features announce what happens in the game. The event types of a channel are in
// <Feature>ModuleEvent.
namespace bus {

Model& module();
Model& common();
Model& cell();
Model& navigation();
Model& scene();
Model& task();
Model& friends();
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
Model& mall();
Model& battleField();
Model& fumozhen();
Model& arena();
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
Model& season();
Model& marry();
Model& clubBattle();
Model& flower();
Model& createRole();
Model& saintBeast();

} // namespace bus
