#pragma once

#include "game/core/bus/SceneModuleEvent.h"
#include "game/core/common/game.h"
#include "runtime/storage/Store.h"

// A switch. update() remembers its value, and reset() goes back to the remembered one.
struct SharedObjectInfo {
    std::string_view key;
    bool value = false;
    bool record = false;

    void reset() { value = record; }
    void update() { record = value; }
};

// What the player hides in the scene. Most setters emit an event for the scene module. Some switches are kept on this
// machine.
class SharedObjectManager : public Object {
public:
    static SharedObjectManager& instance();
    void init() override;

    SharedObjectInfo hidePlayer{"hidePlayer"};
    SharedObjectInfo hidePartner{"hidePartner"};
    SharedObjectInfo hideCar{"hideCar"};
    SharedObjectInfo hideBfCar{"hideBfCar"};
    SharedObjectInfo hideDLCar{"hideDLCar"};
    SharedObjectInfo hidePlayerCharacter{"hidePlayerCharacter"};
    SharedObjectInfo hidePlayerName{"hidePlayerName"};
    SharedObjectInfo hidePlayerTitle{"hidePlayerTitle"};
    SharedObjectInfo hideMonsterCharacter{"hideMonsterCharacter"};
    // Set once the player has opened the application for the reservation.
    SharedObjectInfo shouFuYuYueShenQing{"shouFuYuYueShenQing"};

    void setHidePlayer(bool hide) { set(hidePlayer, hide, SceneModuleEvent::UPDATE_PLAYER_FIGURE); }
    void setHidePartner(bool hide) { set(hidePartner, hide, SceneModuleEvent::UPDATE_PARTNER_FIGURE); }
    void setHideCar(bool hide) { set(hideCar, hide, SceneModuleEvent::UPDATE_CAR_FIGURE); }
    void setHideBfCar(bool hide) { set(hideBfCar, hide, SceneModuleEvent::UPDATE_BFCAR_FIGURE); }
    void setHideDLCar(bool hide) { set(hideDLCar, hide, SceneModuleEvent::UPDATE_DLCAR_FIGURE); }
    void setHidePlayerCharacter(bool hide)
    {
        set(hidePlayerCharacter, hide, SceneModuleEvent::UPDATE_PALYER_CHARACTER_FIGURE);
    }
    void setHidePlayerName(bool hide) { set(hidePlayerName, hide, SceneModuleEvent::UPDATE_PLAYER_NAME_FIGURE); }
    void setHidePlayerTitle(bool hide) { hidePlayerTitle.value = hide; }
    void setHideMonsterCharacter(bool hide)
    {
        set(hideMonsterCharacter, hide, SceneModuleEvent::UPDATE_MONSTER_FIGURE);
    }
    void resetSystemSetting();

    // Also writes the switch to the disk at once.
    void setShouFuYuYueShenQing(bool opened);
    // Puts the switches for hidden figures into the store, which is written when the program ends.
    void save();

private:
    static void set(SharedObjectInfo& flag, bool value, std::string_view event);

    // None when the store can't be opened.
    Ref<Store> store_;
};
