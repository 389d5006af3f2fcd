#pragma once

#include "game/core/common/IAlerts.h"
#include "game/core/common/tables.h"
#include "game/core/service/LanguageManager.h"

#include <span>

// --- Floating notices ---

// Shows a text with markup. Texts that come from other people must be escaped in it.
void noticeText(std::string_view html);
template <class... Args> void notice(std::string_view key, const Args&... arguments)
{
    noticeText(LanguageManager::getWord(key, arguments...));
}

// The language key for each result of the server that has a notice.
struct ResultText {
    int result;
    std::string_view key;
};
using ResultTexts = std::span<const ResultText>;
template <class... Args> void noticeByResult(int result, ResultTexts texts, const Args&... arguments)
{
    for (const auto& [code, key] : texts)
        if (code == result) return notice(key, arguments...);
}

// --- Message boxes ---

Ref<Container> alert(AlertOptions options);

// Shows the error text that a table holds in place of its rows.
void alertTableError(std::string_view text, AlertTitle title);
// Reports a file that couldn't be loaded. `whenGone` is called when the box has closed.
void alertFileError(std::string_view path, std::function<void()> whenGone = {});

struct ConfirmOptions {
    std::string_view titleKey = "qorv.common.alertTitle";
    AlertText textType = AlertText::indented;
    std::string textAlign = "center";
};
// Shows a box with OK and CANCEL, and calls `onOk` only for OK. `onOk` must hold its own copies of ids and counts,
// because menus, rows and icons may be replaced while the box is open.
void confirm(std::string_view html, std::function<void()> onOk, const ConfirmOptions& options = {});

enum class Remember { whenDone, always };
// Calls `act` at once when the setting is 0. Otherwise asks first, in a box with a tick box for not asking again. When
// `act` has returned true, the setting becomes 0 if that box is ticked, else 1. With Remember::always this happens
// after any answer. `act` must look up price and target anew.
void confirmBySetting(int settingId, std::string_view html, std::function<bool()> act,
                      Remember remember = Remember::whenDone, const ConfirmOptions& options = {});

// Returns the parent for boxes that must be seen in a battle: the battle-tip layer while a battle is shown, else
// nullptr, which stands for the default layer.
Container* alertLayer();

// --- The scene's event list ---

void sceneLine(std::string_view html);
