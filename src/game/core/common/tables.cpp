/*
 * Reads tables from a byte stream and hands each row to the caller's reader. Both forms start with
 * the same head and share readRows, which catches and traces an Error from a row.
 */
#include "game/core/common/tables.h"

#include "game/core/app/GlobalData.h"
#include "game/core/common/notice.h"
#include "runtime/host/errors.h"

namespace {

bool readHead(ByteReader& in, AlertTitle title)
{
    const bool ok = in.flag();
    // The text must be read even when the flag is true, because the rest of the table follows it.
    const std::string text = in.text();
    if (!ok) alertTableError(text, title);
    return ok;
}

bool readRows(ByteReader& in, int32_t count, const RowReader& row)
{
    try {
        for (; count > 0; --count) row(in);
        return true;
    } catch (const Error& error) {
        trace(error.what());
        return false;
    }
}

} // namespace

bool readTable(ByteReader& in, AlertTitle title, const RowReader& row)
{
    if (!readHead(in, title)) return false;
    readRows(in, in.i32(), row);
    return true;
}

bool readVersionedTable(ByteReader& in, const RowReader& row)
{
    constexpr int blocks = 4;
    if (!readHead(in, AlertTitle::none)) return false;
    for (int version = 0; version < blocks && in.available() > 0; ++version) {
        const int32_t count = in.i32();
        const int32_t length = std::max(in.i32(), 0);
        const bool wanted = version == 0 || version == game().clientVersion;
        if (static_cast<size_t>(length) > in.available() && !wanted) break;
        // The block gets a reader of its own, so the stream stands at the next block however many
        // bytes the rows use. This also skips unwanted blocks.
        ByteReader block(in.bytes(static_cast<size_t>(length)));
        if (wanted && !readRows(block, count, row)) break;
    }
    return true;
}

int64_t tableNumber(ByteReader& in)
{
    in.skip(2);
    const int64_t high = in.i16();
    // The high part carries the sign: -1 and 4294967295 give -4294967296 + 4294967295 = -1.
    return high * (int64_t{1} << 32) + in.u32();
}

Date tableDate(ByteReader& in)
{
    // Date takes milliseconds. The factor is a double because the product would soon overflow an
    // int.
    return Date(1000.0 * in.i32());
}
