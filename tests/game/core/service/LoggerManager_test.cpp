/*
 * Checks that queued log notes reach the listener one by one as frames pass, and that the logger
 * stops ticking once its queue has run out.
 */
#include "game/core/service/LoggerManager.h"

#include "support/TickingGame.h"

using ClientLog = TickingGame;

TEST_F(ClientLog, SendsOneNoteInEverySecondFrame)
{
    const auto logger = create<LoggerManager>();
    std::vector<std::string> sent;
    // A null listener must do no harm to the sending.
    logger->add(nullptr);
    logger->add([&](int kind, const std::string& text, const Bytes& bytes) {
        sent.push_back(std::to_string(kind) + text + std::string(bytes.view()));
    });
    logger->log("a");
    logger->log("b", LoggerType::MODULE, Bytes("bytes"));
    logger->log("c");
    std::vector<size_t> counts;
    for (int i = 0; i < 6; ++i) {
        frame();
        counts.push_back(sent.size());
    }
    // Notes leave in frames 2, 4 and 6. The logger still ticks after the last one and signs off in
    // the frame that finds nothing.
    EXPECT_EQ(counts, (std::vector<size_t>{0, 1, 1, 2, 2, 3}));
    EXPECT_EQ(sent, (std::vector<std::string>{"0a", "32bbytes", "0c"}));
    EXPECT_TRUE(ticks->inTick(logger.get()));
    frame();
    EXPECT_FALSE(ticks->inTick(logger.get()));
}

TEST(LoggerType, NamesItsFlags)
{
    // The names come in the class's own order, joined by commas; bits without a name give the
    // fallback text.
    EXPECT_EQ(LoggerType::getName(LoggerType::SOCKET | LoggerType::MODULE), "模块日志,通讯日志");
    for (const int unknown : {0, 64}) EXPECT_EQ(LoggerType::getName(unknown), "未确定因素");
}
