/*
 * Keeps a per-game log of packets and passes each new line on to listeners. The two free functions
 * are the entry for the network code: they drop frequent codes, turn a packet into one line of
 * text and hand it to addMes(). Sent packets bring their noted fields along, while received ones
 * are logged without any. A separate set holds the codes to hide; it doesn't filter what is
 * stored.
 */
#include "game/core/net/DebugMessageList.h"

#include "game/core/app/CommonConfig.h"
#include "game/core/clock/GameTime.h"
#include "game/core/common/PerGame.h"
#include "game/core/net/PackageIn.h"
#include "game/core/net/PackageOut.h"
#include "game/core/net/ProtocolType.h"
#include "game/features/chat/ChatInfoUpdateEvent.h"

namespace {

constexpr size_t mostLines = 100;

bool logging()
{
    return config().ISDEBUG && config().SHOW_DEBUG;
}

std::string line(std::string_view direction, int code, size_t length)
{
    return GameTime::currServerDate().timeText() + "      [" + std::string(direction)
           + "]      CMD=" + std::to_string(code) + "      长度=" + std::to_string(length);
}

Value fieldRecords(const PackageOut& out)
{
    const auto fields = list();
    for (const auto& field : out.list())
        fields->items.emplace_back(record({{"type", field.type}, {"value", field.value}}));
    return fields;
}

} // namespace

DebugMessageList& DebugMessageList::ins()
{
    static PerGame<DebugMessageList> log;
    return log();
}

void DebugMessageList::addMes(std::string_view text, const Value& fields, int code)
{
    const Value added = list({text, fields, code});
    list_.push_back(added);
    // The 101st line pushes out the oldest.
    if (list_.size() > mostLines) list_.pop_front();
    emit(ChatInfoUpdateEvent::ADD_DEBUG_MESSAGE, added);
}

void DebugMessageList::addPingbi(int code)
{
    // A code that is hidden already isn't inserted again, so a repeat emits nothing.
    if (hidden_.insert(code).second) emit(ChatInfoUpdateEvent::ADD_PINGBI_CMD, code);
}

void logSent(const PackageOut& out)
{
    // Heartbeats and steps would otherwise fill the hundred lines.
    if (!logging() || out.code() == ProtocolType::ACCOUNT_HEARTBEAT || out.code() == ProtocolType::PLAYER_MOVE_STEP)
        return;
    DebugMessageList::ins().addMes(line("发送", out.code(), out.length()), fieldRecords(out), out.code());
}

void logReceived(const PackageIn& in)
{
    if (!logging() || in.code() == ProtocolType::ACCOUNT_HEARTBEAT
        || in.code() == ProtocolType::DYNAMIC_UPDATE_USER_INFO)
        return;
    DebugMessageList::ins().addMes(line("接收", in.code(), static_cast<size_t>(in.packageLen())), {}, in.code());
}
