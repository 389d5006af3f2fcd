/*
 * Unpacks the server's messages about skills, the skill bar and buffs. The handlers for the skill
 * list and the bar read their packet to the end before they touch the shared models in game(),
 * then replace the old content, and the models' events tell the listeners. Buffs go one by one to
 * the icon code and the common bus. In the other direction, a drag on the bar is checked and sent
 * as a packet.
 */
#include "game/features/skill/SkillMessages.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/Registrar.h"
#include "game/core/common/notice.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/skill/SkillItemList.h"
#include "game/features/skill/buffs.h"

namespace {

// Brings all learned skills. They replace the old ones, running cooldowns included.
struct SkillInitSocketHandler : Handler<ProtocolType::SKILL_INIT> {
    void handlePackage(PackageIn& in) override
    {
        const int points = in.readByte();
        const int scheme = in.readByte();
        SkillItemList::Skills learned;
        for (int count = in.readInt(); count > 0; --count) {
            // Read on its own line, because the order in which function arguments are evaluated
            // isn't fixed and the id precedes the level in the packet.
            const int templateId = in.readInt();
            learned.push_back(create<SkillItemInfo>(templateId, in.readShort()));
        }

        const Ref<SkillItemList> skills = game().skillInfo;
        // The removal events take their template ids from the old list, so they must go out before
        // the clear. Scheme and points are announced while the list is empty, and ADD_SKILL
        // follows once the new list is in place.
        skills->removeAllSkill();
        skills->skillList.clear();
        skills->setSkillScheme(scheme);
        skills->setRestSkillPoint(points);
        skills->skillList = std::move(learned);
        skills->addSkillDispatchEvent();

        // exchange returns the old flag, so this branch runs for the first list alone. If the
        // module isn't open yet, the glow is left to onNewButtons and the bar isn't refreshed.
        if (!std::exchange(skills->isFirstLogin, true)) {
            if (!isOpen()) return waitForButton();
            skills->showPointsEffect();
        }
        refreshBar();
    }

    void dispose() override
    {
        bus::navigation().off(NavigationModuleEvent::APPEND_NEW_BTNS, this, &SkillInitSocketHandler::onNewButtons);
    }

private:
    static bool isOpen() { return SystemOpenTemplateList::isOpen(ModuleType::SKILL); }

    // The glow has to wait until its button exists.
    void waitForButton()
    {
        bus::navigation().on(NavigationModuleEvent::APPEND_NEW_BTNS, this, &SkillInitSocketHandler::onNewButtons);
    }

    void onNewButtons(Event&)
    {
        // The new buttons may belong to other modules, so the listener stays until the skill
        // module is open. dispose then removes it, and the glow is shown once.
        if (!isOpen()) return;
        dispose();
        game().skillInfo->showPointsEffect();
    }

    // Announces the first places of the bar, because their cells still hold skills from the replaced list.
    static void refreshBar()
    {
        constexpr int skillPlaces = 5;
        for (int place = 0; place < skillPlaces; ++place)
            if (game().skillShortCut->getItemIdByPlace(place)) game().skillShortCut->announce(place, 0);
    }
};

struct SkillBarInitSocketHandler : Handler<ProtocolType::SKILL_BAR_INIT> {
    void handlePackage(PackageIn& in) override
    {
        constexpr int barPlaces = 8;
        std::vector<std::pair<int, SkillShortCutList::Entry>> entries;
        for (int count = in.readInt(); count > 0; --count) {
            auto& [place, entry] = entries.emplace_back();
            place = in.readShort();
            entry.type = in.readByte();
            entry.id = in.readInt();
        }

        const Ref<SkillShortCutList> bar = game().skillShortCut;
        // Empties places 0 to 7 first, so that a place the packet leaves out doesn't keep its old
        // entry.
        for (int place = 0; place < barPlaces; ++place) bar->updateShortCut(place, 0, -1);
        for (const auto& [place, entry] : entries) bar->updateShortCut(place, entry.type, entry.id);
    }
};

} // namespace

void PlayerDragSkillSocketHandler::send(int type, int id, int fromPlace, int toPlace)
{
    // The default −1 passes this check: a drag from outside the bar to place 2 sends −1 and 2.
    if (fromPlace == 0 || toPlace == 0)
        return notice("qorv.core.socketHandlers.skill.PlayerDragSkillSocketHandler.lan0");
    sendPacket(code, i8(type), id, i16(fromPlace), i16(toPlace));
}

void BuffUpdataSocketHandler::handlePackage(PackageIn& in)
{
    for (int count = in.readShort(); count > 0; --count) {
        const auto buff = create<BuffItemInfo>();
        buff->readBuff(in);
        SetBuffIcon::addIcon(buff);
        bus::common().emit(CommonModuleEvent::BUFF_DATA_UPDATE, buff);
    }
}

void addSkillHandlers(Registrar& add)
{
    add.handler<BuffUpdataSocketHandler>();
    add.handler<SkillLearnOrUpdateSocketHandler>();
    add.handler<SkillInitSocketHandler>();
    add.handler<SkillBarInitSocketHandler>();
    add.handler<PlayerDragSkillSocketHandler>();
}
