#pragma once

#include <string_view>

namespace CharacterEvent {

// A record's look, sex, career or sit state has changed.
inline constexpr std::string_view CHARACTER_UPDATE = "characterUpdate";
// Kept for the modules; no figure emits it.
inline constexpr std::string_view CHARACTER_ACTIONCOMPLETE = "characterActionComplete";
// A figure shows the first step of an action.
inline constexpr std::string_view CHARACTER_ACTIONSTART = "characaterActionStart";
// A player's record has turned.
inline constexpr std::string_view DIR_UPDATE = "dirUpdate";

} // namespace CharacterEvent
