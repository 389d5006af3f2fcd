#include "game/features/hud/SetBuffIcon.h"

#include "game/core/common/PerGame.h"
#include "game/features/hud/buffs/BuffIconView.h"
#include "game/features/skill/SkillMessages.h"
#include "game/features/skill/buffs.h"

namespace SetBuffIcon {

namespace {

struct BuffBar {
    Ref<BuffIconView> view;
    bool talents = false; // their icon is wanted
};
PerGame<BuffBar> bar;

} // namespace

void setup(Container& parent)
{
    if (bar->view) return;
    bar->view = create<BuffIconView>();
    bar->view->move(60, 137);
    parent.add(bar->view);
    BuffUpdataSocketHandler::send();
    if (bar->talents) bar->view->addTalentSkillIcon();
}

void addIcon(const Ref<BuffItemInfo>& buff)
{
    if (bar->view) bar->view->addData(buff);
}

void removeIcon(const Ref<BuffItemInfo>& buff)
{
    if (bar->view) bar->view->removeData(buff);
}

void addClubTalentSkillIcon()
{
    bar->talents = true;
    if (bar->view) bar->view->addTalentSkillIcon();
}

void removeClubTalentSkillIcon()
{
    bar->talents = false;
    if (bar->view) bar->view->removeTalentSkillIcon();
}

int getById(int templateId)
{
    return bar->view ? bar->view->getById(templateId) : -1;
}

OneBuffIcon* getIconById(int templateId)
{
    return bar->view ? bar->view->getIconById(templateId) : nullptr;
}

bool hasWorldEXPBuff()
{
    return bar->view && bar->view->hasWorldEXPBuff();
}

void setBuffVisible(bool visible)
{
    if (bar->view) bar->view->setVisible(visible);
}

} // namespace SetBuffIcon
