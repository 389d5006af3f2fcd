// Plays the game through by itself, by clicks and keys, and saves what the stage shows at the end. A first, shorter run
// visits only the stations of the map, with the GPU map and in a window of another shape; the second visits all. The
// program fails at the first station that it can't reach, or at which an error is traced or the site lacks something.
//     road SITE-FOLDER FILE.png [FOLDER [FRAMES]]
// FOLDER gets a picture of each station. With FRAMES it also gets a picture of every so many frames on the way there.

#include "Visitor.h"
#include "atlas.h"
#include "bagStations.h"
#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/core/module/SetModuleUtils.h"
#include "game/core/module/openData.h"
#include "game/features/chat/ChatItemInfo.h"
#include "game/features/chat/ChatMessages.h"
#include "game/features/player/SelfPlayerInfo.h"
#include "game/world/scene/objects/BaseRoleInfo.h"
#include "game/world/scene/objects/BaseSceneObj.h"
#include "hudStations.h"
#include "runtime/base/numbers.h"
#include "runtime/host/errors.h"
#include "runtime/text/TextField.h"

#include <span>

namespace {

void logIn(Visitor& v)
{
    v.click("S1 Vila das Lanternas");
    v.click("S2 Ponte de Jade");
    v.write("Digite seu login", "visita");
    v.write("Digite sua senha", "lanterna");
    v.click("JOGAR!");
    v.click("female");
    v.write("nick", v.nick);
    v.wait("festival"); // the background loads at the same time as the role view
}

void enter(Visitor& v)
{
    v.click("create");
    v.wait("progressBar");
    if (v.find("progressBar")->parent()->width() < v.find("festival")->width())
        throw Error("Without its background the loading bar lies outside the window");
    v.wait("the game login", [&] { return v.servers.world->gameLogins == 1; });
    for (const auto& seen : {v.nick, std::string("Lin Feng"), std::string("Menu")}) v.wait(seen);
    v.pass(2000); // land and figures arrive
}

void chat(Visitor& v)
{
    v.say("Olá, vila!");
    v.wait("[Mundo]♀" + v.nick + ": Olá, vila!");
}

void getInvited(Visitor& v)
{
    v.say("Um grupo?");
    for (const auto* caption : {"Recusar(10)", "Recusar(7)"}) v.wait(caption);
}

void buy(Visitor& v)
{
    v.wait("Recusar(1)");
    v.waitGone("Recusar(1)"); // the invitation expires
    v.click("Loja");
    v.clickWhenStill("Comprar");
    v.wait("Compra feita!");
    v.pass(500); // the notice fades in
}

void talk(Visitor& v)
{
    v.click("Ancião Wen");
    v.wait("Sem paz no lago não há festa. Você nos ajuda?");
    v.pass(600);
}

void walkRoundPond(Visitor& v)
{
    const Point beyond{atlas::pond.right() + 30, 860};
    v.clickMap(beyond);
    v.wait("the other side of the pond", [&] {
        if (atlas::pond.contains(v.place())) throw Error("The player walks on water");
        return v.place() == beyond;
    });
}

void fight(Visitor& v)
{
    v.click("Javali Sombrio");
    v.wait("the battle", [] { return game().isInBattleScene; });
    v.wait("a wound", [&] { return v.find("damage") != nullptr; });
    v.pass(120);
}

void win(Visitor& v)
{
    v.wait("Clique para fechar");
    v.pass(1500); // the title arrives
    v.point("2"); // the number on the reward
    v.wait("Presa de javali");
    if (selfPlayer().userMoney->copper == Player().copper) throw Error("The victory brings no coins");
}

void goThroughDoor(Visitor& v)
{
    v.click("Clique para fechar");
    if (game().isInBattleScene) throw Error("The battle stays after its result");
    v.click("Bosque da Névoa");
    v.wait("the way to the door", [] { return game().currentMapId() == atlas::woods; });
    const Point door = v.place();
    v.clickMap(door - Point{300, 0});
    v.pass(40);
    const std::string back = "Vila das Lanternas";
    if (!v.find(back) && v.place() != door) throw Error("The player walks on while the next map loads");
    v.wait(back);
    v.clickMap({1100, 720});
    v.wait("the way into the fog", [&] { return v.place() == Point{1100, 720}; });
}

// --- On the GPU map ---

void choosePreset(Visitor& v)
{
    v.wait("JOGAR!");
    v.stage.click(v.stage->stageWidth() - 205, 45); // the button of the settings
    v.clickWhenStill("Padrao 1600x900");
    v.clickWhenStill("FECHAR");
    v.pass(400);
}

// Clicks on players go to the ground behind them.
void clickPlayers(Visitor& v)
{
    const Point chest = v.place() - Point{0, 60};
    v.clickMap(chest);
    v.wait("the way behind oneself", [&] { return v.place() == chest; });
    v.click("Lin Feng");
    const Point clicked = v.place() + game().selfScenePlayer->pointer();
    v.wait("the way to the rider", [] { return game().selfScenePlayerInfo->moveType() == MoveType::STAND; });
    if ((v.place() - clicked).length() > 100) throw Error("The player doesn't go to the rider that was clicked");
}

// As the core does at the next map after a scene that has failed.
void makeSceneAnew(Visitor& v)
{
    const Point at = v.place();
    api().moduleManager->getModule(ModuleType::SCENE)->dispose();
    SetModuleUtils::setToScene({.id = atlas::village, .bornX = toInt32(at.x), .bornY = toInt32(at.y)});
    v.wait("Ancião Wen");
    const Point aside = at + Point{60, 0};
    v.clickMap(aside);
    v.wait("a step in the new scene", [&] { return v.place() == aside; });
}

void openSheet(Visitor& v)
{
    v.click("Equipamento");
    v.wait("Personagem");
    if (cast<TextField>(v.find("EXPplayerName"))->text() != v.nick) throw Error("The sheet has another name");
    v.pass(1500);
}

void getKickedInFight(Visitor& v)
{
    v.stage.key(key::escape);
    v.stage.key(key::escape);
    fight(v);
    ChatSockethandler::sendMessage(ChannelType::WORLD, "/sair"); // the battle covers the chat
    v.wait(bagStations::kicked);
    v.wait("the end of the fight", [] { return !game().isInBattleScene; });
    v.wait(bagStations::kicked);
    v.pass(600);
}

// --- The stations ---

// Each station begins where the one before has ended.
struct Station {
    std::string_view name;
    void (*reach)(Visitor&);
};
constexpr Station gpuStations[]{
    {"preset", choosePreset},
    {"role", logIn},
    {"village", enter},
    {"chat", chat},
    {"players", clickPlayers},
    {"npc", talk},
    {"walk", walkRoundPond},
    {"fight", fight},
    {"victory", win},
    {"woods", goThroughDoor},
    {"home", hudStations::returnToElder},
    {"anew", makeSceneAnew},
    {"sheet", openSheet},
    {"kick", getKickedInFight},
    {"login", bagStations::leave},
    {"again", bagStations::enterAgain},
};
constexpr Station stations[]{
    {"role", logIn},
    {"village", enter},
    {"chat", chat},
    {"invitation", getInvited},
    {"purchase", buy},
    {"npc", talk},
    {"walk", walkRoundPond},
    {"fight", fight},
    {"victory", win},
    {"woods", goThroughDoor},
    {"home", hudStations::returnToElder},
    {"quest", hudStations::takeQuest},
    {"link", hudStations::followLink},
    {"second-result", hudStations::winTwice},
    {"report", hudStations::reportBack},
    {"reward", hudStations::handIn},
    {"folded", hudStations::foldActivities},
    {"unfolded", hudStations::unfoldActivities},
    {"skill", hudStations::pointAtSkill},
    {"cooldown", hudStations::useSkill},
    {"buff", hudStations::pointAtBuff},
    {"request", hudStations::openFriendRequest},
    {"friend", hudStations::acceptFriend},
    {"timers", hudStations::foldTimers},
    {"name", hudStations::fillInName},
    {"age", hudStations::proveAge},
    {"peace", hudStations::walkOn},
    {"bag", bagStations::open},
    {"comparison", bagStations::compare},
    {"drag", bagStations::drag},
    {"worn", bagStations::putOn},
    {"tea", bagStations::drinkTea},
    {"faces", bagStations::askRider},
    {"item-link", bagStations::openItemLink},
    {"menu", bagStations::openPlayerMenu},
    {"lost", bagStations::loseLine},
    {"back", bagStations::recover},
    {"kick", bagStations::getKicked},
    {"login", bagStations::leave},
    {"again", bagStations::playAgain},
};

// Visits the stations in their order. `last` is the file for the final picture, which is saved also when a station
// fails.
void walk(Visitor& visitor, std::span<const Station> stations, const std::string& last,
          const std::filesystem::path& folder, int filmStep)
{
    if (!folder.empty()) std::filesystem::create_directories(folder);
    try {
        int number = 10;
        for (const auto& [name, reach] : stations) {
            const std::string file = folder / (std::to_string(++number) + "-" + std::string(name));
            if (filmStep > 0)
                visitor.watcher = [&visitor, file, filmStep, frame = 0]() mutable {
                    if (frame++ % filmStep == 0)
                        visitor.stage.save(file + "-" + std::to_string(10'000 + frame) + ".png");
                };
            reach(visitor);
            visitor.checkFaults();
            if (!folder.empty()) visitor.stage.save(file + ".png");
        }
    } catch (...) {
        visitor.stage.save(last);
        throw;
    }
    visitor.stage.save(last);
}

} // namespace

int main(int count, char** arguments)
{
    if (count < 3 || count > 5) return 2;
    try {
        const std::filesystem::path folder = count > 3 ? arguments[3] : "";
        const int filmStep = count > 4 ? toInt(arguments[4]) : 0;
        {
            Visitor visitor(arguments[1], {{"GPU_MAP", "true"}}, 1000, 800);
            visitor.nick = "Luna<b>";
            walk(visitor, gpuStations, arguments[2], folder.empty() ? folder : folder / "gpu", filmStep);
        }
        Visitor visitor(arguments[1]);
        walk(visitor, stations, arguments[2], folder, filmStep);
    } catch (const std::exception& error) {
        trace(error.what());
        return 1;
    }
}
