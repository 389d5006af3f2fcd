/*
 * Plays the later part of the road, one function for each station. The stations build on each
 * other: each starts from the windows, the pointer and the chat that the one before it left. They
 * find objects by the Portuguese text on show, and wait for the visible result before they return.
 * Where the screen alone proves too little, they look into the game's data or the server's counts.
 */
#include "bagStations.h"

#include "Visitor.h"
#include "game/core/app/GlobalData.h"
#include "game/features/item/BagInfo.h"
#include "gear.h"

namespace {

const std::string reconnecting = "A conexão caiu. Reconectando...";

bool wears(int templateId)
{
    return game().bagInfo->getMixEquip(templateId) != nullptr;
}

} // namespace

namespace bagStations {

void open(Visitor& v)
{
    v.click("Equipamento");
    for (const auto* seen : {"Personagem", "Mochila", "Chá de jasmim", "Presa de javali"}) v.wait(seen);
    v.pass(1500); // the windows move to their places
}

void compare(Visitor& v)
{
    // Pointing at the new weapon also brings up the worn one to compare. The pointer stays there
    // for drag().
    v.point("Arma do luar");
    v.wait("Arma de treino");
    v.pass(400);
}

void drag(Visitor& v)
{
    // Presses where compare() left the pointer, on the new weapon. The button stays down until
    // putOn().
    v.stage.press();
    v.point("Mochila");
    v.pass(80);
    v.point("figure");
    v.pass(80);
}

void putOn(Visitor& v)
{
    v.stage.release();
    // Asks the data of the bag, as the name of a weapon may also be on show elsewhere.
    v.wait("the new weapon on the sheet", [] { return wears(atlas::fineWeapon); });
    v.wait("Arma de treino"); // the old weapon is in the bag now
    v.pass(400);
}

void drinkTea(Visitor& v)
{
    v.click("Chá de jasmim");
    // Two frames between the clicks.
    v.pass(80);
    v.click("Chá de jasmim");
    v.wait("O chá aquece a alma.");
    if (game().bagInfo->getItemCountById(atlas::tea) != 0) throw Error("The tea stays in the bag");
    v.pass(1000);
}

void askRider(Visitor& v)
{
    v.stage.key(key::escape);
    v.waitGone("Mochila");
    v.click("Equipamento"); // opens the window that isn't open
    v.wait("Mochila");
    v.wait("Personagem");
    v.stage.key(key::escape);
    v.waitGone("Mochila");
    v.click("Loja"); // the shop takes the place of the sheet
    v.waitGone("Personagem");
    v.wait("Comprar");
    v.stage.key(key::escape);
    v.waitGone("Comprar");
    v.waitGone("O chá aquece a alma.");
    v.say("Lin, achou algo? {F2}");
    v.wait("Amuleto da lua");
    v.pass(200);
}

void openItemLink(Visitor& v)
{
    v.click("Amuleto da lua");
    v.wait("Brilha nas noites de festa.");
    v.pass(400);
}

void openPlayerMenu(Visitor& v)
{
    v.click("Lin Feng");
    v.wait("Copiar");
    v.waitGone("Brilha nas noites de festa.");
    v.pass(400);
}

void loseLine(Visitor& v)
{
    v.click("Copiar");
    v.waitGone("Copiar");
    // A chat line that makes the sample's server drop the connection.
    v.say("/queda");
    v.wait(reconnecting);
}

void recover(Visitor& v)
{
    v.waitGone(reconnecting);
    v.say("Voltei!");
    v.wait("[Mundo]♀Luna: Voltei!");
}

void getKicked(Visitor& v)
{
    v.say("/sair");
    v.wait(kicked);
    v.pass(6000); // no second box appears when the client gives up the line
}

void leave(Visitor& v)
{
    v.click("OK");
    v.wait("JOGAR!");
    v.pass(1000);
}

void enterAgain(Visitor& v)
{
    v.click("JOGAR!"); // the form is still filled in
    // The server counts logins over its whole life, so this works for one second login only.
    v.wait("the second login", [&] { return v.servers.world->gameLogins == 2; });
    v.wait("Lin Feng");
    v.pass(2000);
}

void playAgain(Visitor& v)
{
    enterAgain(v);
    v.click("Equipamento");
    v.wait("Personagem");
    // The weapon has to come back from the server, while the chat must not outlive its game.
    if (!wears(atlas::fineWeapon)) throw Error("The second game has forgotten the weapon");
    if (v.find("[Mundo]♀Luna: Voltei!")) throw Error("The second game shows the chat of the first");
    v.pass(1500);
}

} // namespace bagStations
