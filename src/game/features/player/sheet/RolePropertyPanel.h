#pragma once

#include "game/widgets/skin/Panel.h"

namespace ui {
class BaseNumberPainter;
}
class PartnerInfo;

// Base of the modules' panels of attributes: finds the labels, explains them under the pointer, and paints the team's
// battle power. The layout must have "container1" to "container14" and "EXPteamBattlePower"; a label may be missing.
class RolePropertyPanel : public skin::Panel {
public:
    static constexpr int AREAS = 14;
    static constexpr double NUM_RENDER_GRAP = -5; // space between digits

    RolePropertyPanel();
    ~RolePropertyPanel() override;

    // Subclasses fill the labels here.
    virtual void updatePropertyHandler(PartnerInfo*) {}
    void dispose() override;

    int64_t rolePlayerId = 0; // used by the module only

protected:
    void configChildren() override;

    // Shows the team's battle power. A negative value leaves the digits as they are.
    void setTeamBattlePowerNum(int value);
    static void setTextAutoSize(const Ref<skin::Label>& label, std::string_view text);
    // Returns the label that is the first child of "container<index>", or nullptr.
    skin::Label* getContainerLabel(int index) const;

    Ref<skin::Label> lifeLabel_;
    Ref<skin::Label> powerLabel_;
    Ref<skin::Label> magicLabel_;
    Ref<skin::Label> defendLabel_;
    Ref<skin::Label> speedLabel_;
    Ref<skin::Label> hourLabel_;
    Ref<skin::Label> pAttackLabel_;
    Ref<skin::Label> pDefendLabel_;
    Ref<skin::Label> mDefendLabel_;
    Ref<skin::Label> attactDes_; // names the kind of attack
    Ref<skin::Label> insistLabel_;
    Ref<skin::Label> criLabel_;
    Ref<skin::Label> hitLabel_;
    Ref<skin::Label> throwLabel_;
    Ref<skin::Label> cutDownLabel_;
    Ref<skin::Label> levLabel_;
    Ref<skin::Label> careerLabel_;
    Ref<skin::Label> clubLabel_;
    Ref<skin::Image> teamPowerImg_;
    Ref<ui::BaseNumberPainter> teamPowerText_;
    // By area, from 0. The tips of the sixth and the seventh area depend on the career, and are empty until a subclass
    // sets them.
    std::array<Ref<skin::Component>, AREAS> attriDescribes_;
    std::array<std::string, AREAS> propertyTips_;

private:
    std::vector<Ref<HoverTip>> hovers_;
};
