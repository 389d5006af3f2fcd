// Measures the whole program as a player has it: launcher, game and the sample's modules, with the sample's servers.
#include "Visitor.h"
#include "atlas.h"
#include "bagStations.h"
#include "crowd.h"
#include "hudStations.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/figure/CharacterManager.h"
#include "runtime/host/loop.h"

namespace {

void makeRole(Visitor& v)
{
    v.write("Digite seu login", "visita");
    v.write("Digite sua senha", "lanterna");
    v.click("JOGAR!");
    v.click("female");
    v.write("nick", "Luna");
    v.click("create");
}

void frame(Visitor& v)
{
    v.stage.time.advance(CommonConfig::tick);
    loop::turn();
    loop::frame();
}

// --- With the HUD up ---

// Fills the HUD: activities with effects and countdowns, timers, buffs, quest tracker, chat, a friend's request and a
// tip.
void raiseHud(Visitor& v)
{
    using namespace hudStations;
    makeRole(v);
    v.wait("Lin Feng");
    v.pass(2000);
    for (const auto reach : {returnToElder, takeQuest, followLink, winTwice, reportBack, handIn, foldActivities,
                             unfoldActivities, pointAtBuff})
        reach(v);
}

// While the player stands still, only figures, effects and countdowns should be drawn anew.
void standingPlayer(benchmark::State& state)
{
    Uploads uploads;
    Visitor v(SITE_FOLDER);
    raiseHud(v);
    v.stage->setScreen(&uploads);
    for (auto _ : state) frame(v);
    uploads.report(state);
    v.checkFaults();
}
BENCHMARK(standingPlayer)->Iterations(10'000)->Unit(benchmark::kMicrosecond);

// 300 walking players and 30 effects surround the player, who walks to and fro. A notice appears every second.
void busyTownWithHud(benchmark::State& state)
{
    Visitor v(SITE_FOLDER);
    raiseHud(v);
    const Point middle = v.place();
    const Rect inView{middle.x - 540, middle.y - 200, 1080, 500};
    auto& player = *cast<Actor>(game().selfScenePlayer.get());
    Crowd crowd;
    crowd.scene = cast<BaseMapScene>(player.scene());
    crowd.addRoles(300, inView, [](int) { return api().characterManager->createSceneCharacter(&selfPlayer()); });
    crowd.addEffects(30, inView, MovieTemplateList::getMovie(atlas::doorEffect));
    v.pass(2000);

    int count = 0;
    againstBare(state, *v.stage, [&] {
        if (count % 25 == 0) noticeText("Viajante " + std::to_string(count) + " chegou à vila.");
        if (count % 50 == 0) player.walk({middle + Point{count % 100 == 0 ? 200.0 : -200.0, 0}});
        ++count;
        frame(v);
    });
    crowd.clear();
    v.checkFaults();
}
BENCHMARK(busyTownWithHud)->Iterations(1000)->Unit(benchmark::kMillisecond)->UseManualTime();

// --- Memory ---

// Plays a round: the village with its HUD, a fight, the role sheet and the bag. Then it returns to the login.
void play(Visitor& v)
{
    v.wait("Lin Feng");
    v.pass(2000);
    v.click("Javali Sombrio");
    v.wait("Clique para fechar");
    v.pass(1500); // the title arrives
    v.click("Clique para fechar");
    v.click("Equipamento");
    v.wait("Personagem");
    v.pass(500);
    v.say("/sair");
    v.wait("O servidor encerrou a sua sessão.");
    bagStations::leave(v);
    v.checkFaults();
}

void twentyGames(benchmark::State& state)
{
    Visitor v(SITE_FOLDER);
    makeRole(v);
    double afterSecond = 0;
    for (auto _ : state)
        for (int number = 1; number <= 20; ++number) {
            if (number > 1) v.click("JOGAR!"); // the form is still filled in
            play(v);
            if (number == 2) afterSecond = heapMegabytes();
        }
    state.counters["MB after 2"] = afterSecond;
    state.counters["MB after 20"] = heapMegabytes();
    state.counters["ratio"] = heapMegabytes() / afterSecond;
}
BENCHMARK(twentyGames)->Iterations(1)->Unit(benchmark::kSecond)->UseRealTime();

} // namespace
