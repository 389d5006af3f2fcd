/*
 * Queues notes and hands them to all senders from the frame tick, one note at a time. log() starts
 * the ticking, and update() stops it once it finds the queue empty.
 */
#include "game/core/service/LoggerManager.h"

#include "game/core/app/GlobalAPI.h"
#include "runtime/host/errors.h"

// Bits without a name are skipped: 5 gives the names of RESOURCE and SOCKET, while 0 gives the
// fallback text.
std::string LoggerType::getName(int type)
{
    constexpr std::pair<int, std::string_view> names[] = {{MODULE, "模块日志"},  {SCENE, "场景日志"},
                                                          {BATTLE, "战斗日志"},  {RESOURCE, "资源日志"},
                                                          {LOADING, "加载日志"}, {SOCKET, "通讯日志"}};
    std::string all;
    for (const auto& [flag, name] : names) {
        if (!(type & flag)) continue;
        if (!all.empty()) all += ',';
        all += name;
    }
    return all.empty() ? "未确定因素" : all;
}

void LoggerType::test(int type, std::string_view text)
{
    trace("#>>" + getName(type) + std::string(text));
}

void LoggerManager::add(Sender sender)
{
    if (sender) senders_.push_back(std::move(sender));
}

void LoggerManager::log(std::string_view text, int kind, Bytes bytes)
{
    notes_.push_back({kind, std::string(text), std::move(bytes)});
    api().tickManager->addTick(this);
}

// A note goes out once `pause_` exceeds 3. With a dt of 40 the first call raises it to 40 and the
// second one sends and resets it.
void LoggerManager::update(int, double dt)
{
    constexpr double shortest = 3;
    if (notes_.empty()) {
        api().tickManager->removeTick(this);
        pause_ = 0;
    } else if (pause_ > shortest) {
        // Taken off the queue first, so a sender that logs again just adds to the end.
        const Note note = std::move(notes_.front());
        notes_.pop_front();
        pause_ = 0;
        for (const auto& send : senders_) send(note.kind, note.text, note.bytes);
    } else {
        pause_ += dt;
    }
}
