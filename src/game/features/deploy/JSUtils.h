#pragma once

#include "game/core/common/game.h"

// The page around the game in a browser, and the operator's pages on the web. The native program has no page around
// it: there nothing is called, and only gotoPage2 opens anything.
namespace JSUtils {

// Lets the page, and nobody else, call getCloseInfo, closeGame and topVipCallBack.
void setup();

// --- Calls to the page ---
void updateViewSize();
// Reloads the page. Without a page, calls the function that was given to onRefresh(), soon after this call has
// returned.
void F5();
// Sets what F5() does without a page. The launcher sets a function that returns to its login.
void onRefresh(Fn refresh);
// Leaves a game that is over. Opens the operator's page in its place or, without a page around the game, returns to the
// launcher's login.
void leaveGame();
// Sets whether closing the page asks first.
void setCloseState(bool ask = true);
void setFavoriteState(bool favorite = true);
void addFavorite();
// The answer comes later, through topVipCallBack().
void checkTopVip();
// Returns a part of the page's address: "PathAndName", "query", "url", or a property of its location like "hostname".
std::string getUrlParams(std::string_view part);

// --- Calls from the page ---
// Returns what the player can still do today, a line each, for the question before the page closes.
std::string getCloseInfo();
void closeGame();
void topVipCallBack(int state);

// --- Pages on the web: absolute http and https addresses only. `self` is the game's own window ---
void gotoPage(std::string_view address, bool self = false);
// Opens the address even without a page around the game.
void gotoPage2(std::string_view address, bool self = false);
void gotoOffical(bool self = false);
// Opens the top-up page.
void gotoFill();
void gotoYuYue();
void gotoMobile();
void gotoXsk();
void gotoLuckCode();
void gotoLuckCodeTwo();

} // namespace JSUtils

namespace StatUtils {

// Reports to the operator's statistics. Ignores the answer, and also a failure.
void doStat(int type);

} // namespace StatUtils
