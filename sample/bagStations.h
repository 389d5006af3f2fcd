#pragma once

class Visitor;

// The last stations of the road: the bag and the role sheet, links in the chat, the line to the server, and a second
// game.
namespace bagStations {

void open(Visitor& v);
void compare(Visitor& v);
void drag(Visitor& v);
void putOn(Visitor& v);
void drinkTea(Visitor& v);

void askRider(Visitor& v);
void openItemLink(Visitor& v);
void openPlayerMenu(Visitor& v);

inline constexpr auto kicked = "O servidor encerrou a sua sessão.";

void loseLine(Visitor& v);
void recover(Visitor& v);
void getKicked(Visitor& v);
void leave(Visitor& v);
void enterAgain(Visitor& v);
void playAgain(Visitor& v);

} // namespace bagStations
