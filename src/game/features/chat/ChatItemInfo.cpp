#include "game/features/chat/ChatItemInfo.h"

#include "game/core/app/GlobalAPI.h"
#include "game/core/bus/bus.h"
#include "game/core/common/PerGame.h"
#include "game/core/common/later.h"
#include "game/core/module/IModuleManager.h"
#include "game/core/module/ModuleType.h"
#include "game/features/chat/ChatModuleEvent.h"

Value ChatItemInfo::property(std::string_view name) const
{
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

void historyLine(int, std::string_view)
{
    later("historyLine");
}

void chatModuleLine(int type, std::string_view text, bool hold)
{
    const auto line = create<ChatItemInfo>();
    line->type = type;
    line->message = text;
    const auto& modules = api().moduleManager;
    if (hold && !(modules && modules->getModule(ModuleType::CHAT)))
        chatInfoList().push_back(line);
    else
        bus::chat().emit(ChatModuleEvent::APPEND_MESSAGE, line);
}
