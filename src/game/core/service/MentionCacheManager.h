#pragma once

#include "game/core/common/game.h"

#include <vector>

// Remembers the questions that the player doesn't want to be asked again. A key is any text that a feature chooses, or
// the number of a setting in decimal; then the setting decides whether to ask.
namespace MentionCacheManager {

// Marks a question as not to be asked again, on this machine. `flag` is the button that counts as pressed from then on
// if MentionOptions::always is false. If the key has a flag already, that flag stays.
void notMention(const std::string& key, int flag = -1);
void deleteNotMention(const std::string& key);
bool isNotMention(const std::string& key);
// Returns 0 for a key without a flag.
int getMentionFlag(const std::string& key);

// Sets or removes a mark that lasts until the game ends.
void setLoginCache(const std::string& key, bool value);
bool getLoginMenetion(const std::string& key);

struct MentionOptions {
    // What happens when the question isn't asked: with true the action of the first button runs, with false the action
    // of the button that the key's flag names.
    bool always = true;
    double mode = 0; // opacity of the shade behind the box
    // With `closeFunc` a box that closes without an answer counts as answered, too. With `needMetionParam` as well, the
    // tick for not asking again counts however the box closes.
    bool closeFunc = false;
    bool needMetionParam = false;
};
// Asks a question, with a tick box for not asking again. The tick counts only together with the first button. `buttons`
// are MAlertFlags. Each button runs the action at the same place in `actions`, which may be shorter.
void mentionWarn(std::string_view html, const std::string& key, std::vector<int> buttons,
                 std::vector<std::function<void()>> actions, MentionOptions options = {});

} // namespace MentionCacheManager
