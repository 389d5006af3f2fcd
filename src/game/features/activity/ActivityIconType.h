#pragma once

// Systems that show as icons of the activity bar.
namespace ActivityIconType {

// The icon under which the reward icons are gathered.
inline constexpr int GET_REWARD = 63;
inline constexpr int BRIDGE_DEFENSE = 7416;

// Type of the rows of reward icons.
inline constexpr int REWARD_TYPE = 41;

// Open whatever the player has opened.
inline constexpr int alwaysOpens[] = {142,  7404, 7405, 7406, 7407, 7408, 7409, 7410, 7412, 7413,
                                      7414, 7415, 7416, 7418, 7419, 7420, 7421, 7422, 7423, 7424,
                                      7425, 7426, 7431, 7432, 7433, 7434, 7435, 7437, 7439, 7443,
                                      7449, 7452, 7453, 7457, 7458, 7462, 7463, 7470, 7471, 7472};

} // namespace ActivityIconType
