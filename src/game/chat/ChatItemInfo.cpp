/*
 * Carries chat lines from the game to the chat module. A line either goes out on the chat bus at
 * once or waits in a shared list until something else takes it from there.
 */
#include "game/chat/ChatItemInfo.h"

#include "game/app/GlobalAPI.h"
#include "game/bus/bus.h"
#include "game/chat/ChatModuleEvent.h"
#include "game/common/PerGame.h"
#include "game/module/IModuleManager.h"
#include "game/module/ModuleType.h"

Value ChatItemInfo::property(std::string_view name) const
{
    // The record is built anew for this lookup, so it shows the fields as they are now, and
    // writing to it wouldn't change the line.
    return record({{"type", type},
                   {"fromId", fromId},
                   {"fromNick", fromNick},
                   {"fromSex", fromSex},
                   {"toId", toId},
                   {"toNick", toNick},
                   {"message", message}})
        ->get(name);
}

std::vector<Ref<ChatItemInfo>>& chatInfoList()
{
    static PerGame<std::vector<Ref<ChatItemInfo>>> lines;
    return lines();
}

void chatModuleLine(int type, std::string_view text, bool hold)
{
    const auto line = create<ChatItemInfo>();
    line->type = type;
    line->message = text;
    const auto& modules = api().moduleManager;
    // A missing module manager counts as a missing chat module. Without hold, the line is emitted
    // even if no chat module is there.
    if (hold && !(modules && modules->getModule(ModuleType::CHAT)))
        chatInfoList().push_back(line);
    else
        bus::chat().emit(ChatModuleEvent::APPEND_MESSAGE, line);
}
