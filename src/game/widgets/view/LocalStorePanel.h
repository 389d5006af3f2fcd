#pragma once

#include "game/widgets/ui/panel/MPanel.h"

namespace ui {
class MCacheAsset1Btn;
}

// Explains the file cache to the player. However it is closed, the cache is on afterwards.
class LocalStorePanel : public ui::MPanel {
public:
    LocalStorePanel();
    ~LocalStorePanel() override;

    void dispose() override;

protected:
    void configUI() override;

private:
    void centre();

    Ref<ui::MCacheAsset1Btn> confirm_; // nullptr after dispose()
};
