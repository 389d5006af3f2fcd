/*
 * Decides whether a question is shown or answered at once, and remembers the player's choice not
 * to be asked again. The flags by key are written to a cache file after each change, while the
 * login marks stay in memory. mentionWarn() first brings the flag in line with the game setting of
 * that key, if there is one, then either runs an action directly or opens a box. The box reports
 * back through answered(), which stores the tick in both the setting and the flags.
 */
#include "game/core/service/MentionCacheManager.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/app/GlobalData.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/notice.h"
#include "game/core/loader/ICacheApi.h"
#include "game/core/service/LanguageManager.h"
#include "game/core/service/settings.h"
#include "runtime/base/numbers.h"
#include "runtime/host/errors.h"

#include <algorithm>
#include <map>
#include <set>

namespace {

constexpr auto fileName = "mentionCaches";

struct Reminders {
    void init();
    void save() const;

    std::map<std::string, int> flags;
    std::set<std::string> untilGameEnds;
    // Weak, so that remembering the box doesn't keep it alive after it closes.
    Weak<Container> taskPopTip; // there is one at a time
};

// Reads a count, then keys and flags. If the file is damaged, everything before the damage counts. Without a cache the
// flags are forgotten when the game ends.
void Reminders::init()
{
    const Bytes file = api().cacheManager ? api().cacheManager->getFile(fileName) : Bytes();
    if (file.empty()) return;
    ByteReader in(file);
    try {
        for (int32_t count = in.i32(); count > 0; --count) {
            // Read in a statement of its own, because in an assignment the right side is evaluated
            // first and would take the flag before the key. For the same reason a flag that is cut
            // off leaves no entry for its key.
            const std::string key = in.text();
            flags[key] = in.i32();
        }
    } catch (const Error& error) {
        trace(error);
    }
}

void Reminders::save() const
{
    if (!api().cacheManager) return;
    ByteWriter out;
    // Same layout as init() reads. The count tells it where the pairs end, so it doesn't take the
    // padding for entries.
    out.i32(static_cast<int64_t>(flags.size()));
    for (const auto& [key, flag] : flags) {
        out.text(key);
        out.i32(flag);
    }
    out.raw(std::string(51, '\0')); // the cache never finds smaller files
    api().cacheManager->saveFile(fileName, out.take());
}

PerGame<Reminders> reminders;

// Returns nullptr when the key isn't the number of a setting.
SettingInfo* settingOf(const std::string& key)
{
    // "12" counts as a number; "", "-1" and "12a" don't.
    const bool number = !key.empty() && key.find_first_not_of("0123456789") == std::string::npos;
    return number ? game().setting->getById(toInt(key)) : nullptr;
}

bool isTaskPopTip(const std::string& key)
{
    return key == std::to_string(SettingType::TASK_POP_TIP);
}

void answered(const std::string& key, bool ticked)
{
    if (ticked) {
        if (auto* setting = settingOf(key)) {
            setting->setParam(0);
            game().setting->setById(*setting);
        }
        MentionCacheManager::notMention(key, 1);
    }
    if (isTaskPopTip(key)) reminders().taskPopTip = nullptr;
}

} // namespace

void MentionCacheManager::notMention(const std::string& key, int flag)
{
    // Saves only when the key is new. To change a flag, call deleteNotMention() first.
    if (reminders().flags.try_emplace(key, flag).second) reminders().save();
}

void MentionCacheManager::deleteNotMention(const std::string& key)
{
    if (reminders().flags.erase(key)) reminders().save();
}

bool MentionCacheManager::isNotMention(const std::string& key)
{
    return reminders().flags.contains(key);
}

int MentionCacheManager::getMentionFlag(const std::string& key)
{
    // A stored flag can be 0 as well, so use isNotMention() to tell whether there is one.
    const auto found = reminders().flags.find(key);
    return found == reminders().flags.end() ? 0 : found->second;
}

void MentionCacheManager::setLoginCache(const std::string& key, bool value)
{
    if (value)
        reminders().untilGameEnds.insert(key);
    else
        reminders().untilGameEnds.erase(key);
}

bool MentionCacheManager::getLoginMenetion(const std::string& key)
{
    return reminders().untilGameEnds.contains(key);
}

void MentionCacheManager::mentionWarn(std::string_view html, const std::string& key, std::vector<int> buttons,
                                      std::vector<std::function<void()>> actions, MentionOptions options)
{
    // While a task box is open, a second one is dropped without running any action.
    if (isTaskPopTip(key) && reminders().taskPopTip) return;
    // Done on every call, so a change in the settings takes effect at the next question. A flag
    // that answered() stored as 1 isn't overwritten by the 0 here.
    if (const auto* setting = settingOf(key)) {
        if (setting->param() == 0)
            notMention(key, 0);
        else
            deleteNotMention(key);
    }

    // Fills up a shorter list with empty functions, which are skipped below. With buttons {1, 2}
    // and one action, button 2 finds an empty place and does nothing; a button not in the list
    // gives place 2, past the end, and does nothing either.
    actions.resize(buttons.size());
    const auto act = [buttons, actions = std::move(actions)](int button) {
        const auto place = static_cast<size_t>(std::ranges::find(buttons, button) - buttons.begin());
        if (place < actions.size() && actions[place]) actions[place]();
    };
    if (isNotMention(key)) {
        act(options.always && !buttons.empty() ? buttons.front() : getMentionFlag(key));
        return;
    }

    AlertOptions box;
    box.text = html;
    box.title = LanguageManager::getWord("qorv.core.manager.MentionCacheManager.lan0");
    box.flags = 0;
    for (const int button : buttons) box.flags |= button;
    box.showTip = true;
    box.mode = options.mode;
    box.close = [=](CloseResult answer) {
        // Comes before the action, because it clears `taskPopTip`; otherwise an action that asks
        // the task question again would be turned away.
        answered(key, !buttons.empty() && answer.detail == buttons.front() && answer.noShowAngin == 1);
        act(answer.detail);
    };
    if (options.closeFunc) {
        box.needMetionParam = options.needMetionParam;
        box.clickClose = [key, counts = options.needMetionParam](int ticked) { answered(key, counts && ticked == 1); };
    }
    const auto shown = alert(std::move(box));
    if (isTaskPopTip(key)) reminders().taskPopTip = shown;
}
