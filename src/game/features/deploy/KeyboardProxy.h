#pragma once

// The shortcuts: letters open features, digits fire the skill bar, Esc goes to the topmost panel. What is typed into an
// input field is none.
namespace KeyboardProxy {

// A module calls it when the scene is there.
void setup();

// For modules that need the keyboard themselves. The lock stops all that acts when a key goes down; skills act when it
// comes up, and go on.
bool lockKeyBoard();
void setLockKeyBoard(bool locked);
// Stops the letters only.
void setShieldFunctionKeys(bool shielded);

} // namespace KeyboardProxy
