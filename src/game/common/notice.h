#pragma once

#include "game/common/tables.h"
#include "game/service/LanguageManager.h"
#include "game/ui/IAlerts.h"

// A notice that floats up and is gone.
void noticeText(std::string_view html);
template <class... Args> void notice(std::string_view key, const Args&... arguments)
{
    noticeText(LanguageManager::getWord(key, arguments...));
}

// One line in the scene's event list.
void sceneLine(std::string_view html);

// A message box, when there are any yet.
Ref<Container> alert(AlertOptions options);

// The box of a table that carries an error text in place of its rows.
void alertTableError(std::string_view text, AlertTitle title);

// The battle-tip layer while a battle is shown, else null (the default layer). Parent of boxes that must be seen in a
// battle.
Container* alertLayer();
