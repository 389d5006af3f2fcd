#pragma once

// Answers the links to items and immortal weapons in texts, "showItemTip" and "showStWeaponTip", with their tips.
void listenToTipLinks();
