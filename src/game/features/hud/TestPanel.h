#pragma once

#include "game/widgets/ui/panel/MPanel.h"

// An empty window in which developers try things out.
class TestPanel : public ui::MPanel {
public:
    TestPanel() : MPanel(nullptr, true, -1) {}

protected:
    void configUI() override
    {
        MPanel::configUI();
        setContentSize(700, 450);
    }
};
