/*
 * Dresses the sheet for the height it is given and puts the player's figure on it, facing the
 * viewer, with an empty cell on top that receives what is dragged there, while the filling of the
 * equipment cells is left to subclasses.
 */
#pragma once

#include "sheetLayout.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/player/sheet/RoleCell.h"
#include "game/features/player/sheet/RoleCellEmpty.h"
#include "game/features/player/sheet/RoleCharacterPanel.h"
#include "game/features/vip/VipIcon.h"
#include "game/world/figure/CharacterManager.h"

// A role sheet with the player's figure, onto which equipment can be dragged. Subclasses fill the cells.
class FigureSheet : public RoleCharacterPanel {
public:
    explicit FigureSheet(double height) : sheetHeight_(height) {}

    void init() override
    {
        RoleCharacterPanel::init();
        setSkin(layout::sheet(sheetHeight_));
        initialEvents();
        resetVipBrennBtn();

        character_ = api().characterManager->createShowCharacter(game().selfPlayer.get());
        character_->move(-101, -8);
        character_->setMouseEnabeld(false);
        character_->show(DirectType::BOTTOM);
        // Index 1 keeps the sheet's lowest child beneath the figure. The empty cell follows at 2,
        // directly above it.
        addAt(character_, 1);
        roleCellEmptyDrag_ = create<RoleCellEmpty>();
        roleCellEmptyDrag_->setName("figure");
        addAt(roleCellEmptyDrag_, 2);
    }

private:
    const double sheetHeight_;
};
