#pragma once

#include "game/core/common/game.h"
#include "runtime/display/Container.h"

// A page of the gallery: 1200 × 675 pixels in a running game, with the sample world's art and texts but without a
// server. To add a page, write a function in a file of this folder and list it in main.cpp.
using Page = void (*)(Container& page);

// Adds an empty place with a heading above it, and returns it.
Container& section(Container& page, double x, double y, std::string_view title);

// Loads a package of the site's interface art.
void loadArt(const std::string& package);

// Puts a window on a page that several windows share. The window's shade is left out.
void arrange(Container& page, double x, double y, const Ref<Container>& window);

template <class T> Ref<T> place(Container& parent, double x, double y, Ref<T> object)
{
    object->move(x, y);
    parent.add(object);
    return object;
}

void showActivityBar(Container& page);
void showRewardNotices(Container& page);
void showWeekly(Container& page);
void showEscort(Container& page);
void showControls(Container& page);
void showDialogs(Container& page);
void showMall(Container& page);
void showCells(Container& page);
void showHud(Container& page);
void showHudWindows(Container& page);
void showRealNameForms(Container& page);
void showResults(Container& page);
void showResultQueue(Container& page);
void showRoleSheet(Container& page);
void showItemTips(Container& page);
void showSuitTips(Container& page);
void showOtherTips(Container& page);
void showMenus(Container& page);
void showViews(Container& page);
