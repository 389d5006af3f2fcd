/*
 * Reads a packet's header and inflates its payload where needed, so that the field readers work
 * the same on both kinds.
 */
#include "game/core/net/PackageIn.h"

#include "game/core/net/mask.h"
#include "runtime/base/text.h"

namespace {

// A packet of 64 KB may claim a thousand times as much; real ones grow less than sixteenfold.
constexpr size_t largestPayload = size_t{1} << 20;

Bytes unmasked(std::vector<uint8_t> packet)
{
    mask(packet);
    return Bytes(std::move(packet));
}

// The old header stays in front, so positions mean the same as in a plain packet. Its length field
// still tells the packed size.
Bytes inflated(const Bytes& packet)
{
    const Bytes payload = inflate(packet.slice(CommonConfig::PACKAGE_HEAD_SIZE), Packing::zlib, largestPayload);
    ByteWriter plain;
    plain.raw(packet.slice(0, CommonConfig::PACKAGE_HEAD_SIZE));
    plain.raw(payload);
    return plain.take();
}

} // namespace

PackageIn::PackageIn(std::vector<uint8_t> packet, bool autoDecode)
    : in_(autoDecode ? unmasked(std::move(packet)) : Bytes(std::move(packet)))
{
    in_.skip(2);
    const bool compressed = in_.flag();
    code_ = in_.i32();
    if (!compressed) return;
    in_ = ByteReader(inflated(in_.all()));
    // The new reader has to be moved past the header, which is already read.
    in_.setPosition(CommonConfig::PACKAGE_HEAD_SIZE);
}

std::string PackageIn::readId()
{
    std::string id = in_.text(32);
    // For an id of nothing but zeros the search returns `npos`; adding 1 wraps to 0 and leaves an
    // empty text.
    id.resize(id.find_last_not_of('\0') + 1);
    return id;
}

std::string PackageIn::readMultiByte(size_t length, std::string_view charset)
{
    return decode(in_.bytes(length), charset);
}
