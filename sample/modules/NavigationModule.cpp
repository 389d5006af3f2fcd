/*
 * Puts together the bar that stays on screen during the game: timers, quest tracker, one skill and
 * the age button. setup() creates the state once, and the listeners of initEvent() call the same
 * small methods again when the window size, the skills or the real-name state change. Quest
 * dialogs come and go by a task event, with at most one kept open from here. Positions are worked
 * out anew in resized() and depend on nothing but the current size.
 */
#include "questViews.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/app/SystemDateInfo.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/notice.h"
#include "game/core/loader/untilLoaded.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/libraries.h"
#include "game/core/service/PathManager.h"
#include "game/features/activity/SetActivityIcon.h"
#include "game/features/activity/bar/OneActivityIcon.h"
#include "game/features/hud/SceneCDGlobal.h"
#include "game/features/hud/SetBuffIcon.h"
#include "game/features/hud/SetIconBar.h"
#include "game/features/hud/playtime/enthralPanels.h"
#include "game/features/skill/SkillItemList.h"
#include "game/widgets/cell/skillCells.h"
#include "game/widgets/ui/button/buttons.h"
#include "runtime/base/numbers.h"
#include "runtime/event/types.h"

namespace {

// Answers clicks on activities and timers, whose modules the sample doesn't have.
void tellClosed()
{
    noticeText("Isto ainda não abriu nesta vila.");
}

void setUpTimers(ILoader*)
{
    // The global timer list is prepared before the first entry goes into it.
    SceneCDGlobal::setup();
    SceneCDGlobal::addCD({.id = SceneCDId::EXERCISE_ROOM, .textArr = {"Sala de treino"}, .clickHandler = tellClosed});
    SceneCDGlobal::addCD({.id = SceneCDId::GARDEN,
                          .textArr = {"Colher o chá", "Horta"},
                          .time = 600,
                          .clickHandler = tellClosed,
                          .clearCDHandler = tellClosed});
}

// The main bar. It sets up the core's HUD, and adds the quest tracker, a skill, and the button of the real-name form.
class NavigationModule : public BaseModule {
public:
    void setup(IModule* previous, const Value& data) override
    {
        BaseModule::setup(previous, data);
        SetActivityIcon::inst().setup();
        SetIconBar::setup();
        SetBuffIcon::setup(*this);
        // The timers wait for this file, because they are set up in the callback and not here.
        loadUiForGame(api().pathManager->getUiPath("coolDown.swf"), setUpTimers);

        add(tracker_);
        skill_->setName("skill");
        skill_->on(ev::click, this, &NavigationModule::useSkill);
        add(skill_);
        // Shows a skill that was learned before the module opened. ADD_SKILL covers those that
        // come later.
        showSkill();
        age_->on(ev::click, [] { EnthralInPanel::getInstance().show(); });
        add(age_);
        showAgeButton();
        resized();
    }

protected:
    void initEvent() override
    {
        bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &NavigationModule::resized);
        bus::common().on(CommonModuleEvent::ADD_ACTIVITY_ICON, [](DataEvent& added) {
            // Each icon gets its click handler as it is announced, so this listener must be in
            // place before icons are added.
            added.data["icon"].as<OneActivityIcon>()->handler.click = [](auto&) { tellClosed(); };
        });
        bus::task().on(TaskModuleEvent::SHOW_NPCTASKPANEL, this, &NavigationModule::talk);
        bus::enthral().on(EnthralModuleEvent::REMOVE_ENTHRAL_ICON, this, &NavigationModule::showAgeButton);
        game().skillInfo->on(SkillListUpdateEvent::ADD_SKILL, this, &NavigationModule::showSkill);
    }

private:
    void resized()
    {
        const double right = config().GAME_WIDTH - 10;
        // The top right corner stays free for the launcher, which shows a guest's buttons there.
        tracker_->move(right - QuestTracker::trackerWidth, config().GAME_HEIGHT - QuestTracker::trackerHeight - 48);
        // The button is aligned by its right edge. With a width of 1000, `right` is 990, and a
        // button 60 wide starts at 930.
        age_->move(right - age_->width(), 76);
        // Centred at the bottom: a screen of 1000 by 600 puts the cell at (473, 534).
        skill_->move(halfDown(config().GAME_WIDTH) - 27, config().GAME_HEIGHT - 66);
    }

    void talk(DataEvent& event)
    {
        // The weak reference is empty when the player has already closed the dialog, so only one
        // that still exists is disposed of here.
        if (const auto open = dialog_.lock()) open->dispose();
        const auto dialog = QuestDialog::at(event.data.toInt());
        if (dialog) addPanel(dialog.get());
        // Also stored when there is no dialog for this NPC, which clears the reference to the
        // earlier one.
        dialog_ = dialog;
    }

    void showSkill()
    {
        const auto& learned = game().skillInfo->getSkills();
        // Only the first learned skill has a place on the bar. With none learned, the cell stays
        // as it is.
        if (!learned.empty()) skill_->setSkillInfo(learned.front());
    }

    // Outside a battle the skill hits nobody, but it still cools down.
    void useSkill()
    {
        const auto& skill = skill_->skillInfo();
        // Leaves before the time is written, so clicking during the cooldown doesn't start it
        // over.
        if (!skill || skill->isInCooldown()) return;
        skill->setLastUseTime(game().systemDate->getSystemDate().milliseconds);
        skill->setInCooldown(true);
    }

    void showAgeButton() { age_->setVisible(!game().isEnthral); }

    // These exist from the module's construction on, so a listener can use them whenever it is
    // called.
    const Ref<QuestTracker> tracker_ = create<QuestTracker>();
    const Ref<BaseSkillItemCell> skill_ = create<BaseSkillItemCell>();
    const Ref<ui::MCacheAsset1Btn> age_ = create<ui::MCacheAsset1Btn>(1, "Idade");
    // Weak, since the bar only needs to find an open dialog again and must not keep a closed one
    // alive.
    Weak<QuestDialog> dialog_;
};

} // namespace

extern "C" void registerModule1(Registrar& add)
{
    add.type<NavigationModule>("qorv.navigation.NavigationModule");
}
