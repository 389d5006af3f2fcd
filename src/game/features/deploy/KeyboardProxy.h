#pragma once

// The shortcuts: letters open features, digits fire the skill bar, Esc goes to the topmost panel. Typing into an input
// field triggers none.
namespace KeyboardProxy {

// Begins to listen to the keys. A module calls this when the scene is there.
void setup();

// For modules that need the keyboard themselves. The lock stops the shortcuts that act when a key goes down. Skills act
// when a key comes up, so they still work.
bool lockKeyBoard();
void setLockKeyBoard(bool locked);
// Stops only the shortcuts on letters.
void setShieldFunctionKeys(bool shielded);

} // namespace KeyboardProxy
