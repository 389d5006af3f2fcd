#pragma once

// The rules for who hasn't proved to be of age.
namespace playTime {

// The values of game().enthralType: how an unregistered player is asked to register.
enum Mode : int { unregulated = 1, byPrompt = 2, byChat = 3 };

// The server has told the time online, in seconds.
void report(int seconds);
// That, and what has passed since; without a report, since the login.
int secondsOnline();

// The operator's page for it, or else the web form.
void openRegistration();

} // namespace playTime
