#include "game/hostile/MadeUpTables.h"

extern "C" size_t LLVMFuzzerMutate(uint8_t* data, size_t size, size_t maxSize);

namespace {

using Mood = Dice::Mood;

// What an input can aim at: first the tables in their order, then the message handlers by their codes. So neighbours
// mostly belong to one feature.
struct Targets {
    Targets()
    {
        HostileGame trial(1);
        site.fill(trial, Mood::plausible);
        trial.enter();
        codes = trial.codes;
        std::ranges::sort(codes);
        for (const int code : codes) {
            const auto send = [&](const std::string& bytes) { return trial.receive(code, bytes); };
            for (auto& payload : payloads[code]) payload = grown({}, trial.dice, send);
        }
    }

    size_t count() const { return files.size() + codes.size(); }
    bool isTable(size_t target) const { return target < files.size(); }
    int codeOf(size_t target) const { return codes[target - files.size()]; }

    // Makes up bytes that the target reads to the end.
    std::string makeUp(size_t target, Dice& dice) const
    {
        const Mood mood = dice.pick({Mood::plausible, Mood::odd, Mood::extreme});
        if (isTable(target)) return site.make(files[target], dice, mood).bytes();
        const auto& among = payloads.at(codeOf(target));
        return dice.changed(among[dice.below(among.size())], mood).bytes() + std::string(dice.pick({0, 40}), '\0');
    }

    MadeUpTables site;
    Texts files = HostileGame::tableFiles();
    std::vector<int> codes;
    // Each code has several payloads, because a kind or a result decides which fields follow.
    std::map<int, std::array<Payload, 6>> payloads;
};

const Targets& targets()
{
    static const Targets all;
    return all;
}

// An input consists of one byte that picks the game, followed by pieces. Each piece has a 16-bit target, a 16-bit
// length and the bytes.
struct Script {
    struct Piece {
        size_t target;
        std::string bytes;
    };

    Script(const uint8_t* data, size_t size)
    {
        ByteReader in{Bytes(std::vector<uint8_t>(data, data + size))};
        if (in.available() > 0) seed = in.u8();
        while (in.available() >= 4) {
            const size_t target = in.u16() % targets().count();
            const size_t length = in.u16();
            pieces.push_back({target, std::string(in.bytes(std::min(length, in.available())).view())});
        }
    }

    size_t write(uint8_t* data, size_t room) const
    {
        std::string all(1, static_cast<char>(seed));
        for (const auto& [target, bytes] : pieces)
            all += Payload::number(Payload::half, static_cast<int>(target)).bytes + Payload::words(bytes).bytes;
        return all.copy(reinterpret_cast<char*>(data), room);
    }

    uint8_t seed = 1; // a multiple of 4 gives a game without tables, guild and scene
    std::vector<Piece> pieces;
};

void addPiece(Script& script, Dice& dice)
{
    auto& pieces = script.pieces;
    const size_t count = targets().count();
    const size_t target = pieces.empty() || dice.oneIn(3)
                              ? dice.below(count)
                              : (pieces[dice.below(pieces.size())].target + count + dice.below(13) - 6) % count;
    pieces.insert(pieces.begin() + dice.below(pieces.size() + 1), {target, targets().makeUp(target, dice)});
}

void changeBytes(std::string& bytes)
{
    const size_t size = bytes.size();
    bytes.resize(size + 16);
    bytes.resize(LLVMFuzzerMutate(reinterpret_cast<uint8_t*>(bytes.data()), size, bytes.size()));
}

} // namespace

// Plays the trial game before the first input, so that its coverage isn't counted as the input's.
extern "C" int LLVMFuzzerInitialize(int*, char***)
{
    targets();
    return 0;
}

// Changes an input piece by piece, so that a change in one piece leaves the others whole. Starting a game costs more
// than its pieces, so several pieces change at once.
extern "C" size_t LLVMFuzzerCustomMutator(uint8_t* data, size_t size, size_t room, unsigned seed)
{
    constexpr size_t mostPieces = 24;
    Dice dice(seed);
    Script script(data, size);
    auto& pieces = script.pieces;
    if (dice.oneIn(20)) script.seed = dice.below(256);
    for (int left = 1 + dice.below(6); left > 0; --left) {
        if (pieces.empty() || dice.oneIn(4)) addPiece(script, dice);
        const auto chosen = pieces.begin() + dice.below(pieces.size());
        if (pieces.size() > mostPieces || dice.oneIn(10))
            pieces.erase(chosen);
        else if (dice.oneIn(10))
            pieces.push_back(Script::Piece(*chosen));
        else
            changeBytes(chosen->bytes);
    }
    return script.write(data, room);
}

// Each input gets a new game, so that a finding can be repeated. The tables are loaded before the game is entered, as
// in the program.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const Targets& all = targets();
    const Script script(data, size);
    const bool full = script.seed % 4 != 0;

    HostileGame hostile(script.seed);
    if (full) all.site.fill(hostile, Mood::odd);
    for (const auto& [target, bytes] : script.pieces)
        if (all.isTable(target)) hostile.load(all.files[target], bytes);
    hostile.enter();
    if (full) hostile.furnish();

    for (const auto& [target, bytes] : script.pieces) {
        if (!all.isTable(target)) hostile.receive(all.codeOf(target), bytes);
        if (hostile.dice.oneIn(3)) hostile.live();
    }
    hostile.live();
    return 0;
}
