/*
 * Turns the server's account of a fight into a played scene. BATTLE_INIT fills the queue of turns
 * and loads the battleground; when that is ready, the two fighters are placed and nextTurn takes
 * one blow after another, each started by the end of the one before. After the last blow
 * nextResult recalls held messages until one brings a panel, and closing that panel asks for the
 * next. When nothing is left, the module disposes of itself, which also gives the HUD back. A
 * single timer, pause_, carries the fight from step to step.
 */
#include "Fighter.h"
#include "map/MapView.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/art/BloodMoviePool.h"
#include "game/core/bus/ModuleEvents.h"
#include "game/core/bus/bus.h"
#include "game/core/clock/timers.h"
#include "game/core/module/BaseModule.h"
#include "game/core/module/libraries.h"
#include "game/core/net/Handler.h"
#include "game/core/net/ISocketManager.h"
#include "game/core/net/ProtocolCaches.h"
#include "game/core/service/ILayerManager.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/features/result/ResultPanel.h"
#include "game/world/battle/SkillTables.h"
#include "game/world/effect/MovieTemplateList.h"
#include "game/world/figure/CharacterManager.h"
#include "game/world/scene/MapTemplateList.h"
#include "game/world/scene/MonsterTables.h"
#include "runtime/event/types.h"

#include <list>

namespace {

// The middle of the battleground's picture.
constexpr Point middle{1280, 768};
// Both stand 300 from the middle's x of 1280, one on each side. addFighters derives the direction
// they face from this, so the two must stay on opposite sides.
constexpr Point playerPlace{980, 880};
constexpr Point monsterPlace{1580, 880};

// Plays the fight between the player and one monster, whose course the server has decided, and then shows the results
// that were held back meanwhile. Each fight has a module of its own.
class BattleModule : public BaseModule {
public:
    void dispose() override
    {
        // Keeps the module alive to the end of this method, even if the steps below drop the last
        // other reference.
        const Ref held(this);
        // Otherwise a pending step could still reach fighters that are disposed of below.
        cancel(pause_);
        if (panel_) panel_->dispose();
        // Both are null when begin has given up or the battleground has not called back yet.
        for (const auto& fighter : {player_, monster_})
            if (fighter) fighter->dispose();
        ground_->dispose();
        // Lowered before the exit event and the recall below, so that whatever they set off finds
        // the fight over.
        game().isInBattleScene = false;
        api().layerManager->getModuleLayer().setVisible(true);
        BaseModule::dispose();
        bus::battle().emit(BattleModuleEvent::BATTLE_SCENE_EXIT);
        // The call itself does the work, so the body is empty; it repeats until the call returns
        // false.
        while (api().socketManager->recallBattleCache(ProtocolCaches::DISCONFIG_AND_CALL)) {
        }
    }

protected:
    void initEvent() override
    {
        bus::battle().on(BattleModuleEvent::BATTLE_INIT, this, &BattleModule::begin);
        bus::battle().on(BattleModuleEvent::BATTLE_RESULT, this, &BattleModule::keepResult);
        bus::battle().on(BattleModuleEvent::BATTLE_CHECK_NEXT_CACHE, this, &BattleModule::nextCache);
        bus::common().on(CommonModuleEvent::GAME_SIZE_CHANGE, this, &BattleModule::placePanel);
    }
    void removeEvent() override
    {
        bus::battle().off(BattleModuleEvent::BATTLE_INIT, this, &BattleModule::begin);
        bus::battle().off(BattleModuleEvent::BATTLE_RESULT, this, &BattleModule::keepResult);
        bus::battle().off(BattleModuleEvent::BATTLE_CHECK_NEXT_CACHE, this, &BattleModule::nextCache);
        bus::common().off(CommonModuleEvent::GAME_SIZE_CHANGE, this, &BattleModule::placePanel);
    }

private:
    struct Turn {
        bool byPlayer = false;
        Fighter::Blow blow;
    };

    // --- Setting out ---

    void begin(DataEvent& event)
    {
        // The flag belongs to the whole game, so an opening that arrives during a fight is ignored
        // before anything is read from it.
        if (game().isInBattleScene) return;
        PackageIn& in = *event.data.as<PackageIn>();
        // The order of the reads is the packet's format: monster, player's life, number of turns,
        // then for each turn who strikes, skill, damage and whether it is critical. A count of 0
        // leaves the queue empty, and the fight goes straight to its end.
        const Ref monster = MonsterBattleList::getBattleMonsterTemplate(in.readInt());
        const int life = in.readInt();
        for (int left = in.readShort(); left > 0; --left) {
            Turn& turn = turns_.emplace_back();
            turn.byPlayer = in.readBoolean();
            turn.blow.skill = in.readInt();
            turn.blow.damage = in.readInt();
            turn.blow.critical = in.readBoolean();
            fetchEffects(turn.blow.skill);
        }
        const auto* map = MapTemplateList::getMapTemplate(game().currentMapId());
        // Even here dispose emits the exit event and recalls held messages, so the game goes on
        // without the fight.
        if (!monster || !map) return dispose();

        game().isInBattleScene = true;
        api().layerManager->getModuleLayer().setVisible(false); // hides the HUD and its panels
        api().layerManager->getBattleTip().setVisible(true); // stays visible: a box on this layer may outlast the fight
        sendPacket(ProtocolType::BATTLE_LOAD_FIN);           // from now on the client holds results back
        ScenePoolManager::setup();
        add(ground_);
        // player_ and monster_ stay null until this callback runs.
        ground_->enter(map->battleBgId, middle, {}, [this, monster, life] { addFighters(monster, life); });
    }

    // Loads the art of a skill's effects ahead, so that an effect begins without a delay.
    void fetchEffects(int skillId)
    {
        const auto* skill = SkillActionTemplateList::getSkillActionInfo(skillId);
        if (!skill) return;
        for (const int id : skill->effectIdList) {
            const auto* movie = MovieTemplateList::getMovie(id);
            effects_.emplace_back().load(movie->packagePath(), movie->packageClass(), [](const auto&) {});
        }
    }

    void addFighters(const Ref<MonsterBattleInfo>& monster, int playerLife)
    {
        const auto fighter = [this](const Ref<CreatureInfo>& info, Point at, double life, const Actor::Look& look) {
            info->setScenePos(at.x, at.y);
            // Life must be set before the fighter is made, because Fighter::build sizes its bar by
            // the total.
            info->updateHP(life, life);
            // The player at 980 gets 1 and the monster at 1580 gets -1; Fighter uses this sign for
            // distances and mirrored effects.
            auto made = create<Fighter>(info, look, at.x < middle.x ? 1 : -1);
            ground_->scene().addChild(made.get());
            return made;
        };
        const auto& figures = *api().characterManager;
        const Ref self = &selfPlayer();
        player_ = fighter(create<CreatureInfo>(MapElementType::PLAYER, self->userId, self->nick, true), playerPlace,
                          playerLife, {figures.createBattleSceneCharacter(self), 0xB8F58C});
        monster_ = fighter(
            create<CreatureInfo>(MapElementType::MONSTER, monster->monsterTempId, monster->monsterName, true),
            monsterPlace, static_cast<double>(monster->monsterHp), {figures.createBattleMonster(monster), 0xFF9A80});
        // The first blow waits for the tiles, so the fight doesn't start on an unfinished ground.
        ground_->tiles().once(ev::complete, [this] { after(700, &BattleModule::nextTurn); });
    }

    // --- The fight ---

    void after(int milliseconds, void (BattleModule::*step)())
    {
        // Only the latest timer is remembered, and dispose cancels only that one, so steps must
        // follow one another and never be scheduled side by side.
        pause_ = afterInGame(milliseconds, Callback<>(this, step));
    }

    void nextTurn()
    {
        if (turns_.empty()) return after(600, &BattleModule::finish);
        // A copy, since pop_front destroys the element.
        const Turn turn = turns_.front();
        turns_.pop_front();
        Fighter& actor = turn.byPlayer ? *player_ : *monster_;
        actor.strike(turn.byPlayer ? *monster_ : *player_, turn.blow, [this] { after(200, &BattleModule::nextTurn); });
    }

    void finish()
    {
        if (player_->isAlive()) player_->celebrate({});
        after(800, &BattleModule::nextResult);
    }

    // --- Its results ---

    void keepResult(DataEvent& event) { result_ = event.data.toInt(); }

    // Shows the next result that was held back, and ends the module after the last one. Messages without a panel are
    // skipped.
    void nextResult()
    {
        // panel_ has to be empty before the loop, which runs until nextCache fills it while a
        // message is being recalled. If the first message brings no panel and the second does, the
        // loop turns twice and stops.
        if (const auto closed = std::exchange(panel_, nullptr)) closed->removeFromParent();
        while (!panel_)
            if (!api().socketManager->recallBattleCache(ProtocolCaches::CLICK_AND_DISCONFIG)) return dispose();
    }

    // The event brings the panel to show, or no panel when the last one has been closed.
    void nextCache(DataEvent& event)
    {
        const auto panel = event.data.as<ResultPanel>();
        if (!panel) return nextResult();
        add(panel_ = panel);
        panel->setResult(result_);
        placePanel();
    }

    void placePanel()
    {
        // A change of size during the fight finds no panel and does nothing.
        if (panel_) panel_->gameSizeChange();
    }

    const Ref<MapView> ground_ = create<MapView>(MapView::battleground);
    Ref<Fighter> player_;
    Ref<Fighter> monster_;
    std::deque<Turn> turns_;
    // Holds the loaded packages for as long as the module lives. A list doesn't move its entries
    // as it grows, so each stays at one address from its load on.
    std::list<PackageRef> effects_;
    TimerId pause_ = 0;
    // The latest BATTLE_RESULT, handed to each panel that is shown; 0 until one arrives.
    int result_ = 0;
    Ref<ResultPanel> panel_;
};

} // namespace

extern "C" void registerModule1(Registrar& add)
{
    add.type<BattleModule>("qorv.moduleBattle.BattleModule");
}
