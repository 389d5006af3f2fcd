/*
 * Forwards buff calls to one BuffIconView, which setup() creates and which is kept in the PerGame
 * state beside a flag for the talents' icon. Until then the calls for buffs do nothing and the
 * queries answer with -1, nullptr or false, while the wish for the talents' icon is stored. The
 * VIP buff is made here from the player's own VIP data instead of being passed in.
 */
#include "game/features/hud/SetBuffIcon.h"

#include "game/core/common/PerGame.h"
#include "game/core/common/characters.h"
#include "game/core/net/whenConnected.h"
#include "game/features/hud/buffs/BuffIconView.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/skill/SkillMessages.h"
#include "game/features/skill/buffs.h"

namespace SetBuffIcon {

namespace {

struct BuffBar {
    Ref<BuffIconView> view;
    bool talents = false; // whether the icon of the guild's talents is wanted
};
PerGame<BuffBar> bar;

} // namespace

void setup(Container& parent)
{
    if (bar->view) return;
    bar->view = create<BuffIconView>();
    bar->view->move(60, 137);
    parent.add(bar->view);
    atEachConnection([] {
        // The answer would announce the world's experience buff to the player once more.
        if (!hasWorldEXPBuff()) BuffUpdataSocketHandler::send();
    });
    // This has to follow the creation of the view, because addIcon() drops a buff while there is
    // none.
    showVipBuff();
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

void showVipBuff()
{
    struct DungeonBuff {
        int vipType;
        int templateId;
    };
    constexpr DungeonBuff buffs[]{{VipType::VIP, BuffTemplateInfo::VIP_DUP_BUFF_1},
                                  {VipType::BETTERVIP, BuffTemplateInfo::VIP_DUP_BUFF_2},
                                  {VipType::BESTVIP, BuffTemplateInfo::VIP_DUP_BUFF_3}};
    const auto& vip = selfPlayer().vipPlayerInfo;
    // The icons of the three kinds go first, so a changed or lapsed VIP leaves none behind.
    // removeIcon() compares records by identity, hence the icon's own record is passed.
    for (const auto& buff : buffs)
        if (const auto* icon = getIconById(buff.templateId)) removeIcon(icon->data);
    for (const auto& buff : buffs) {
        // A player of type BETTERVIP passes here just for VIP_DUP_BUFF_2; without VIP no entry
        // passes.
        if (!vip.isVip || buff.vipType != vip.type) continue;
        const auto shown = create<BuffItemInfo>();
        shown->templateId = buff.templateId;
        shown->type = BuffItemInfo::ACTIVE;
        shown->lv = 1;
        addIcon(shown);
    }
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
