/*
 * Shows the result panels of battles, six on one page or one after another. Both pages call
 * prepare first, which loads the art, the positions and the items that the rewards name by id. The
 * queue page runs on events: one that carries a panel puts it on the page, and one without a panel
 * removes the last and queues its successor.
 */
#include "widgets/pages.h"
#include "widgets/rows.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/features/result/resultPanels.h"
#include "game/widgets/view/IUiPostionManager.h"

namespace {

// Loads what the battle module would bring along, and makes up a few items to win.
void prepare()
{
    loadArt("battleResult.swf");
    api().uiPostionManager->parserUiPos("battleResult.swf", {});

    loadItemTable({{1, "Cobre", 1, 1},
                   {4, "Exp", 4, 4},
                   {8, "Fama", 6, 1},
                   {902, "Jade", 2, 2},
                   {903, "Safira", 3, 3},
                   {904, "Ametista", 4, 4}});
}

RewardList loot()
{
    return {{903, 2}, {4, 1200}, {902, 15}, {1, 350}, {904, 1}};
}

// The fragment brings its own preposition: "perdeu para" gives "Você perdeu para Lin Feng na
// arena."
Ref<ResultPanel> arenaPanel(std::string_view how)
{
    return create<PvpBattleResultPanel>("Você " + std::string(how)
                                        + " <font color='#00e900'>Lin Feng</font> na arena.");
}

} // namespace

void showResults(Container& page)
{
    prepare();
    int shown = 0;
    const auto show = [&](std::string_view title, const Ref<ResultPanel>& panel, int result, RewardList rewards) {
        // Worked out before shown goes up in the next line. The fifth panel, with shown = 4, lands
        // in row 1 at x 400, y 365.
        const int row = shown / 3;
        auto& here = section(page, shown++ % 3 * 400, 30 + row * 335, title);
        panel->setData(std::move(rewards));
        panel->setResult(result);
        // Keeps the countdown from running out while the page is open.
        panel->setLastTime(INT32_MAX);
        here.add(panel);
    };
    show("Victory", create<PveBattleResultPanel>(), 1, loot());
    show("Defeat at the world boss", create<PveBattleResultPanel>("worldBoss"), 0, {{1, 90}, {902, 1}});
    show("Defeat", create<PveBattleResultPanel>(), 0, {});
    show("Victory over a player", arenaPanel("venceu"), 1, {{1, 500}, {8, 20}});
    // Item -998 is not in the made-up table, so the entry brings its own name.
    show("Defeat by a player", arenaPanel("perdeu para"), 0, {{-998, 5, "Honra"}});
    show("The title alone", create<SimpleResultPanel>(), 1, {});
}

// Shows the results as after a battle: each one that closes is followed by the next.
void showResultQueue(Container& page)
{
    prepare();
    // Registered before the first queueResult at the end, so that its event finds a listener.
    bus::battle().on(BattleModuleEvent::BATTLE_CHECK_NEXT_CACHE, [&page](DataEvent& event) {
        const auto panel = event.data.as<ResultPanel>();
        if (!panel) {
            // The last child is the panel shown before, so nothing else may be added on top of it.
            // Its type decides the next one, and monster and arena results alternate without end.
            const bool afterMonsters = cast<PveBattleResultPanel>(page.removeAt(page.count() - 1));
            return queueResult(afterMonsters ? arenaPanel("venceu") : create<PveBattleResultPanel>(), loot());
        }
        page.add(panel);
        panel->setResult(1);
        panel->gameSizeChange();
    });
    queueResult(create<PveBattleResultPanel>(), loot());
}
