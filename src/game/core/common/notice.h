#pragma once

#include "game/core/common/IAlerts.h"
#include "game/core/common/tables.h"
#include "game/core/service/LanguageManager.h"

#include <span>

// --- Floating notices ---

// Marked up; other people's texts in it are escaped.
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

// The box of a table that carries an error text in place of its rows.
void alertTableError(std::string_view text, AlertTitle title);
// Of a file that can't be had.
void alertFileError(std::string_view path, std::function<void()> whenGone = {});

struct ConfirmOptions {
    std::string_view titleKey = "qorv.common.alertTitle";
    AlertText textType = AlertText::indented;
    std::string textAlign = "center";
};
// OK and CANCEL; only OK acts. Let the closure hold its own copies of ids and counts: menus, rows and icons are
// replaced while the box is open.
void confirm(std::string_view html, std::function<void()> onOk, const ConfirmOptions& options = {});

enum class Remember { whenDone, always };
// Setting 0 acts at once. Otherwise asks, with the box for not asking again. When `act` returns true the setting
// becomes 0 (ticked) or 1; with Remember::always it does so whatever the answer. `act` looks price and target up again.
void confirmBySetting(int settingId, std::string_view html, std::function<bool()> act,
                      Remember remember = Remember::whenDone, const ConfirmOptions& options = {});

// The battle-tip layer while a battle is shown, else null (the default layer). Parent of boxes that must be seen in a
// battle.
Container* alertLayer();

// --- The scene's event list ---

void sceneLine(std::string_view html);
