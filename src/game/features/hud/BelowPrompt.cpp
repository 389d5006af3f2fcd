/*
 * Listens for the player's progress and tells of it with texts from a table, whose rows are found
 * by a type and a value. An event ends in one of three ways: `say` shows a big line, `write` fills
 * the columns, `play` starts a story. A missing row means silence. The public functions at the end
 * pass their calls to the one narrator of the game, and only `setup` makes it listen.
 */
#include "game/features/hud/BelowPrompt.h"

#include "game/core/app/GlobalData.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/SystemOpenTemplateList.h"
#include "game/features/hud/prompts/BelowTexttemplateList.h"
#include "game/features/hud/prompts/promptViews.h"
#include "game/features/partner/PartnerEvents.h"
#include "game/features/partner/PartnerInfo.h"
#include "game/features/partner/PartnerTables.h"
#include "game/features/player/PlayerEvents.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/quest/PlotTables.h"
#include "game/features/quest/TaskItemList.h"
#include "runtime/base/numbers.h"

namespace {

using Row = BelowTexttemplateInfo;

class Narrator : public Object {
public:
    ~Narrator() override
    {
        line->dispose();
        columns_->dispose();
    }

    void listen()
    {
        auto& player = selfPlayer();
        player.on(SelfPlayerInfoUpdateEvent::PROPERTY_UPDATE, this, &Narrator::playerUpdated);
        player.on(SelfPlayerInfoUpdateEvent::TASK_ACCEPT, this, &Narrator::questAccepted);
        bus::task().on(TaskModuleEvent::TASK_STATE_UPDATE, this, &Narrator::questChanged);
        player.on(SelfPlayerInfoUpdateEvent::TASK_SUBMIT, this, &Narrator::questHandedIn);
        bus::common().on(CommonModuleEvent::SYSTEM_OPEN, this, &Narrator::systemOpened);
        bus::common().on(CommonModuleEvent::FINISH_GUIDETIP, this, &Narrator::guideEnded);
        bus::partner().on(PartnerModuleEvent::PARTNER_ADD, this, &Narrator::partnerJoined);
        bus::plot().on(PlotModuleEvent::PLOT_PLAY_PROCESS, this, &Narrator::storyStepped);
        bus::plot().on(PlotModuleEvent::PLOT_PLAY_END, this, &Narrator::storyEnded);
    }

    // Unlike `say`, this neither checks nor sets the row's state, so the same text can appear
    // again.
    void write(int type, int value)
    {
        if (const auto* row = BelowTexttemplateList::find(type, value)) columns_->initUI(*row);
    }

    const Ref<BlowPromptSpt> line = create<BlowPromptSpt>();

private:
    // Level rows are shown once. `playerUpdated` runs at every property change, so without the
    // mark the line would return each time: at level 10 the first update shows the row for 10 and
    // sets its state to 1, and the next one stops at the check. Other types aren't marked and may
    // repeat.
    void say(int type, int value)
    {
        auto* row = BelowTexttemplateList::find(type, value);
        if (!row || row->state == 1) return;
        line->show(row->text);
        if (type == Row::LV_TYPE) row->state = 1;
    }

    void play(int type, int value)
    {
        const auto* row = BelowTexttemplateList::find(type, value);
        if (!row) return;
        const int plotId = toInt(row->other);
        // Set before the story starts, so that `storyEnded` can recognise it. A story of another
        // type clears the value, and its end then closes nothing.
        partnerStory_ = type == Row::PLOT_ADDPARTNER_TYPE ? std::optional(plotId) : std::nullopt;
        SetModuleUtils::addPlot(record({{"plotId", plotId}}));
    }

    void playerUpdated() { say(Row::LV_TYPE, selfPlayer().level()); }
    void questAccepted(DataEvent& event) { say(Row::ACCEPT_TASK, event.data.toInt()); }
    void questHandedIn(DataEvent& event) { say(Row::SUBMIT_TASK, event.data.toInt()); }

    void questChanged(DataEvent& event)
    {
        const auto quest = game().taskInfo->getTask(event.data.toInt64());
        // Quests change state for other reasons too; only one that is finished but not yet handed
        // in is told.
        if (quest && quest->state() == TaskStateType::FINISHNOTSUBMIT) say(Row::FINISH_TASK, event.data.toInt());
    }

    void systemOpened(DataEvent& event)
    {
        if (const auto system = event.data[0].as<SystemOpenTemplate>()) say(Row::OPEN_TYPE, system->systemId);
    }

    void guideEnded(DataEvent& event)
    {
        // One guide can have both a line and a story, as the two are looked up under separate
        // types.
        say(Row::GUILD_TYPE, event.data.toInt());
        play(Row::PLOT_FINISHGUIDE_TYPE, event.data.toInt());
    }

    void partnerJoined(DataEvent& event)
    {
        const auto* partner = game().partnerList->getPartnerById(event.data.toInt64());
        const auto* kind = partner ? partner->templateInfo() : nullptr;
        // A partner with a nonzero `isRecruit` starts no story.
        if (kind && kind->isRecruit == 0) play(Row::PLOT_ADDPARTNER_TYPE, kind->partnerId);
    }

    void storyStepped(DataEvent& event)
    {
        // Story and step form one key: story 12, step 3 gives 1203. Steps have to stay below 100,
        // or they would run into the next story's keys. The product is worked out in 64 bits, so
        // it can't overflow before it is narrowed.
        if (const auto step = event.data.as<PlotTemplateInfo>())
            write(Row::PLOT_TYPE, toInt32(int64_t{step->plotId} * 100 + step->plotIndex));
    }

    void storyEnded(DataEvent& event)
    {
        // An empty `partnerStory_` equals no number, so other stories end without the event.
        if (partnerStory_ == event.data.toInt()) bus::partner().emit(PartnerModuleEvent::RECRUIT_PARTNER_CLOSE);
    }

    const Ref<VerticalText> columns_ = create<VerticalText>();
    std::optional<int> partnerStory_; // the last story that a row began, if it was about a new partner
};

PerGame<Narrator> narrator;

} // namespace

void BelowPrompt::setup()
{
    narrator->listen();
}

void BelowPrompt::firstEnterMap(int mapId)
{
    narrator->write(Row::PLOT_ENTERMAP_TYPE, mapId);
}

// Uses the same view as `say`, so each replaces the other's line.
void BelowPrompt::addMes(std::string_view text)
{
    narrator->line->show(text);
}

// Leaves the columns and a running story alone.
void BelowPrompt::removeMes()
{
    narrator->line->dispose();
}
