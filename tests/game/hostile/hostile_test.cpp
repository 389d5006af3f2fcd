#include "MadeUpTables.h"

#include "support/allocations.h"

#include <gtest/gtest.h>

#include <csignal>
#include <unistd.h>

namespace {

using Mood = Dice::Mood;

// Usually three games are played, with the seeds 1 to 3. The environment variable HOSTILE_SEEDS=100-199 chooses others.
std::vector<uint64_t> seeds()
{
    const char* wanted = std::getenv("HOSTILE_SEEDS");
    const Texts ends = split(wanted ? wanted : "1-3", "-");
    std::vector<uint64_t> all;
    for (uint64_t seed = std::stoull(ends.front()); seed <= std::stoull(ends.back()); ++seed) all.push_back(seed);
    return all;
}

std::string hex(std::string_view bytes)
{
    std::string digits;
    for (const unsigned char byte : bytes.substr(0, 400))
        for (const int digit : {byte >> 4, byte & 15}) digits += "0123456789abcdef"[digit];
    return digits;
}

// Fails when a step allocates far more than its bytes can explain, and ends the program when a step hangs.
void watch(const std::string& name, const std::string& bytes, const std::function<void()>& run)
{
    constexpr unsigned patience = 30; // seconds; enough for a busy machine with sanitizers
    // Even a message of one byte may open a panel, and a frame draws all open panels.
    const size_t allowed = (name == "frame" ? 64 << 20 : 1 << 20) + 2000 * bytes.size();

    std::signal(SIGALRM, [](int) { std::abort(); });
    alarm(patience);
    allocationBudget = allowed;
    run();
    allocationBudget = SIZE_MAX;
    alarm(0);
    EXPECT_FALSE(std::exchange(allocationRefused, false)) << name << " allocates without measure for " << hex(bytes);
}

const MadeUpTables& tables()
{
    static const MadeUpTables made;
    return made;
}

// Sends payloads to one handler: empty, cut, whole, changed and random ones.
void attack(HostileGame& hostile, int code, int changes)
{
    Dice& dice = hostile.dice;
    const auto send = [&](const std::string& bytes) { return hostile.receive(code, bytes); };
    send("");
    Payload whole = grown({}, dice, send);
    for (int i = 1; i <= changes; ++i) {
        // The zeros serve a changed count that asks for more fields. Some faults show only at a repetition.
        const auto bytes = dice.changed(whole, i % 2 ? Mood::odd : Mood::extreme).bytes();
        send(bytes);
        send(bytes + std::string(200, '\0'));
        if (i % 8 != 0 || whole.fields.empty()) continue;
        // Another kind or result may have other fields behind it, so those are grown anew.
        whole.fields.resize(1 + dice.below(std::min<size_t>(whole.fields.size(), 4)));
        whole.fields.back() = dice.field(whole.fields.back().kind, dice.pick({Mood::plausible, Mood::odd}));
        whole = grown(whole, dice, send);
    }
    for (const char filler : {'\x00', '\x01', '\x7f', '\x80', '\xff'}) send(std::string(300, filler));
    send(dice.noise(dice.below(300)));
    // The last payload stays in the game's models, where the next messages and frames meet it.
    send(dice.changed(whole, dice.pick({Mood::plausible, Mood::odd, Mood::extreme})).bytes());
}

// Each game has its own order of messages, since a handler may stumble over what another one has left.
void attackAll(HostileGame& hostile, int changes, bool settled)
{
    for (auto left = hostile.codes; !left.empty();) {
        std::swap(left[hostile.dice.below(left.size())], left.back());
        if (settled) hostile.settle();
        attack(hostile, left.back(), changes);
        left.pop_back();
        if (hostile.dice.oneIn(3)) hostile.live();
    }
}

TEST(Hostile, messagesInAFullGame)
{
    const auto& site = tables();
    for (const uint64_t seed : seeds()) {
        std::cout << "seed " << seed << std::endl;
        HostileGame hostile(seed, watch);
        site.fill(hostile, Mood::odd);
        hostile.enter();
        hostile.furnish();
        attackAll(hostile, 20, true);
    }
}

TEST(Hostile, messagesWithoutTablesGuildOrScene)
{
    for (const uint64_t seed : seeds()) {
        std::cout << "seed " << seed << std::endl;
        HostileGame hostile(seed, watch);
        hostile.enter();
        attackAll(hostile, 12, false);
    }
}

TEST(Hostile, tables)
{
    const auto& site = tables();
    for (const uint64_t seed : seeds()) {
        std::cout << "seed " << seed << std::endl;
        HostileGame hostile(seed, watch);
        Dice& dice = hostile.dice;
        for (const auto& file : HostileGame::tableFiles()) {
            const Payload whole = site.make(file, dice, Mood::odd);
            const std::string bytes = whole.bytes();
            for (size_t length = 0; length < 12; ++length) hostile.load(file, bytes.substr(0, length));
            hostile.load(file, bytes.substr(0, dice.below(bytes.size())));
            for (const char filler : {'\x00', '\x01', '\x7f', '\x80', '\xff'})
                hostile.load(file, std::string("\1\0\0\x7f\xff\xff\xff", 7) + std::string(300, filler));
            hostile.load(file, dice.noise(300));
            hostile.load(file, bytes.substr(0, 7) + dice.noise(300));
            for (int i = 0; i < 3; ++i) {
                hostile.load(file, site.make(file, dice, Mood::extreme).bytes());
                hostile.load(file, dice.changed(whole, Mood::extreme).bytes());
            }
        }
    }
}

// A bad row does its harm mostly when it is used, not when it is loaded.
TEST(Hostile, messagesThatMeetBadRows)
{
    const auto& site = tables();
    for (const uint64_t seed : seeds()) {
        std::cout << "seed " << seed << std::endl;
        HostileGame hostile(seed, watch);
        site.fill(hostile, Mood::extreme);
        hostile.enter();
        hostile.furnish();
        attackAll(hostile, 0, true);
    }
}

// With the wrong fields, the attacks would miss most of the code.
TEST(Hostile, findsTheFieldsOfTablesAndMessages)
{
    EXPECT_EQ(tables().shapeOf("MapTemplateList.txt"), "iiisbbsisiib");
    for (const auto& file : HostileGame::tableFiles()) EXPECT_NE(tables().shapeOf(file), "") << file;

    HostileGame hostile(1);
    for (const auto& file : HostileGame::tableFiles()) {
        const std::string bytes = tables().make(file, hostile.dice, Mood::plausible, 1).bytes();
        EXPECT_EQ(hostile.load(file, bytes).taken, bytes.size()) << file;
    }
    hostile.enter();
    size_t whole = 0;
    for (const int code : hostile.codes) {
        const auto send = [&](const std::string& bytes) { return hostile.receive(code, bytes); };
        whole += !send(grown({}, hostile.dice, send).bytes()).wantsMore;
    }
    EXPECT_GT(whole, hostile.codes.size() * 9 / 10);
}

} // namespace
