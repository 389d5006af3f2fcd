#include "game/hostile/HostileGame.h"

// One game for each input, so that a finding repeats. The first byte says whether it is a full one. Then come pieces: a
// 16-bit number that picks a table or a handler, a 16-bit length, and the bytes. A frame passes after each.
extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const MadeUpTables site;
    static const Texts files = HostileGame::tableFiles();
    if (size == 0) return 0;

    ByteReader in{Bytes(std::vector<uint8_t>(data, data + size))};
    HostileGame hostile(1);
    const bool full = in.u8() % 2 != 0;
    if (full) site.fill(hostile, Dice::Mood::odd);
    hostile.enter();
    if (full) hostile.furnish();

    while (in.available() >= 4) {
        const size_t target = in.u16() % (files.size() + hostile.codes.size());
        const size_t length = in.u16();
        const std::string bytes(in.bytes(std::min(length, in.available())).view());
        if (target < files.size())
            hostile.load(files[target], bytes);
        else
            hostile.receive(hostile.codes[target - files.size()], bytes);
        hostile.live();
    }
    return 0;
}
