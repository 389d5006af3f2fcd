/*
 * Binds an attribute panel to its skin layout. configChildren() looks up the labels by name,
 * builds the painter for the team's battle power, and gives the numbered container areas a hit
 * shape and a hover tip. The other methods work on what it has bound, so setTeamBattlePowerNum()
 * needs it to have run. dispose() drops the hover objects first, since their callbacks refer to
 * this panel.
 */
#include "game/features/player/sheet/RolePropertyPanel.h"

#include "game/core/common/display.h"
#include "game/core/service/LanguageManager.h"
#include "game/widgets/ui/label/BaseNumberPainter.h"
#include "runtime/base/numbers.h"

namespace {

std::string areaName(int number)
{
    return "container" + std::to_string(number);
}

// Areas 1 to 5 use keys lan0 to lan4, and areas 8 to 14 use lan5 to lan11, so the two areas
// without a fixed text leave no gap in the keys.
std::string tipOfArea(int number)
{
    if (number == 6 || number == 7) return {};
    return LanguageManager::getWord("qorv.core.view.role.RolePropertyPanel.lan"
                                    + std::to_string(number < 6 ? number - 1 : number - 3));
}

} // namespace

RolePropertyPanel::RolePropertyPanel() = default;
RolePropertyPanel::~RolePropertyPanel() = default;

void RolePropertyPanel::configChildren()
{
    Panel::configChildren();
    const auto label = [this](std::string_view name) { return skin::child<skin::Label>(*this, name); };
    lifeLabel_ = label("EXPlife");
    powerLabel_ = label("EXPpower");
    magicLabel_ = label("EXPmagic");
    defendLabel_ = label("EXPdefend");
    speedLabel_ = label("EXPspeed");
    hourLabel_ = label("EXPhour");
    pAttackLabel_ = label("EXPpAttack");
    pDefendLabel_ = label("EXPpDefend");
    mDefendLabel_ = label("EXPmDefend");
    attactDes_ = getContainerLabel(7);
    insistLabel_ = label("EXPinsist");
    criLabel_ = label("EXPCritical");
    hitLabel_ = label("EXPhit");
    throwLabel_ = label("EXPthrow");
    cutDownLabel_ = label("EXPcutDown");
    levLabel_ = label("EXPlevLabel");
    careerLabel_ = label("EXPcareer");
    clubLabel_ = label("EXPclub");

    teamPowerImg_ = skin::part<skin::Image>(*this, "EXPteamBattlePower");
    teamPowerText_ = create<ui::BaseNumberPainter>();
    // The digits start at the image's right edge. For an image 30 high they are placed
    // halfDown(20) below its top.
    teamPowerText_->move(teamPowerImg_->x() + teamPowerImg_->width(),
                         teamPowerImg_->y() + halfDown(teamPowerImg_->height() - 10));
    add(teamPowerText_);

    for (int i = 0; i < AREAS; ++i) {
        auto* area = skin::part<skin::Component>(*this, areaName(i + 1));
        area->setHandCursor(true);
        // The area holds only a text, which lets the pointer through.
        hitArea(area->graphics(), area->bounds());
        attriDescribes_[i] = area;
        propertyTips_[i] = tipOfArea(i + 1);
        // The callback reads the text by index whenever it is called, so a subclass can change
        // `propertyTips_` later without making a new tip.
        hovers_.push_back(textTip(*area, [this, i] { return propertyTips_[i]; }));
    }
}

void RolePropertyPanel::setTeamBattlePowerNum(int value)
{
    using Painter = ui::BaseNumberPainter;
    teamPowerText_->render(std::to_string(value), Painter::PRE_FIX_1, Painter::ONE_NUMBER_SIZE_1, 0, 0,
                           NUM_RENDER_GRAP);
}

void RolePropertyPanel::setTextAutoSize(const Ref<skin::Label>& label, std::string_view text)
{
    // A layout may lack this label, so a null one is skipped.
    if (label) label->setText(text);
}

skin::Label* RolePropertyPanel::getContainerLabel(int index) const
{
    const auto* area = skin::child<rt::Container>(*this, areaName(index));
    return area && area->count() > 0 ? cast<skin::Label>(area->child(0)) : nullptr;
}

void RolePropertyPanel::dispose()
{
    hovers_.clear();
    Panel::dispose();
}
