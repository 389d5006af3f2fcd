#pragma once

#include "game/core/common/game.h"

// What the frame of the core shows of the HUD.
class IHud : public Object {
public:
    // The caption of a map that the player enters for the first time, if it has one.
    virtual void firstEnterMap(int mapId) = 0;
    // After the login: tells of full stamina, as soon as the player's VIP state has come.
    virtual void loginPhysical() = 0;
    // An icon of the activity bar, in place of the one with that id.
    virtual void addIcon(int id, int count) = 0;
    // The form for the real name.
    virtual void showRegistration() = 0;
    // The panel that sells stamina, with this offer.
    virtual void showBuyVigour(std::string_view html, std::function<void()> buy) = 0;
    virtual void hideBuyVigour() = 0;
    // Asks whether to open the top-up page.
    virtual void gotoCharge() = 0;
};
