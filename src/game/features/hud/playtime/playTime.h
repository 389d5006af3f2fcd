#pragma once

// The rules for players who haven't proved to be of age.
namespace playTime {

// The values of game().enthralType: how an unregistered player is asked to register.
enum Mode : int { unregulated = 1, byPrompt = 2, byChat = 3 };

// Notes the time online that the server has told, in seconds.
void report(int seconds);
// Returns the reported time and what has passed since the report; without a report, since the login.
int secondsOnline();

// Opens the operator's page for the registration, or CmInfoPanel when there is no such page.
void openRegistration();

} // namespace playTime
