#pragma once

#include "game/core/clock/ITick.h"
#include "game/core/service/ILoggerApi.h"

#include <deque>
#include <vector>

// Kinds of notes, as flags.
namespace LoggerType {

enum : int { NONE = 0, SOCKET = 1, LOADING = 2, RESOURCE = 4, BATTLE = 8, SCENE = 16, MODULE = 32 };

// Returns the names of all set flags, separated by commas, the highest flag first.
std::string getName(int type);
// Traces the names of the kinds, followed by the text.
void test(int type, std::string_view text);

} // namespace LoggerType

// Sends one note every second frame, so that many notes at once don't delay a frame.
class LoggerManager : public ILoggerApi, public ITick {
public:
    void add(Sender sender) override;
    void log(std::string_view text, int kind = LoggerType::NONE, Bytes bytes = {}) override;

    void update(int times, double dt) override;

private:
    struct Note {
        int kind;
        std::string text;
        Bytes bytes;
    };

    std::vector<Sender> senders_;
    std::deque<Note> notes_;
    double pause_ = 0;
};
