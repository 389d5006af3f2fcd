#pragma once

#include "game/core/common/game.h"

#include <vector>

// Questions that the player doesn't want to hear again. The key is a text of the feature's choice, or the number of a
// setting in decimal; then the setting decides.
namespace MentionCacheManager {

// Kept on this machine. The first flag of a key stays.
void notMention(const std::string& key, int flag = -1);
void deleteNotMention(const std::string& key);
bool isNotMention(const std::string& key);
// 0 when there is none.
int getMentionFlag(const std::string& key);

// Until the game ends.
void setLoginCache(const std::string& key, bool value);
bool getLoginMenetion(const std::string& key);

struct MentionOptions {
    // Unasked, the first action runs, or else the one of the button that the key's flag names.
    bool always = true;
    double mode = 0; // opacity of the shade behind the box
    // However the box closes, its end counts as an answer; with needMetionParam the tick counts then too.
    bool closeFunc = false;
    bool needMetionParam = false;
};
// Asks with the box for not asking again, which counts together with the first button. `buttons` are MAlertFlags,
// `actions` belong to them by place; there may be fewer.
void mentionWarn(std::string_view html, const std::string& key, std::vector<int> buttons,
                 std::vector<std::function<void()>> actions, MentionOptions options = {});

} // namespace MentionCacheManager
