/*
 * Keeps the open stores in a map by name and saves each as one binary file. open() hands out the
 * store that is already in the map or constructs one, which loads its file through unpack().
 * flush() packs the record again and replaces the file when the hash differs from the last one
 * saved. write() and read() mirror each other with one tag byte for each kind, so a change to one
 * needs the same change in the other.
 */
#include "runtime/storage/Store.h"

#include "runtime/base/text.h"
#include "runtime/host/errors.h"
#include "runtime/storage/files.h"

#include <cstdlib>
#include <glib.h>
#include <map>

namespace rt {

namespace {

// A file is this mark, the content's checksum, and the record with all the store's values.
constexpr uint32_t mark = 0x54535431;

// Values with more levels hold themselves, or are meant to do harm.
constexpr int deepest = 200;

void write(ByteWriter& out, const Value& value, int depth);
Value read(ByteReader& in, int depth);

void writeText(ByteWriter& out, std::string_view text)
{
    out.i32(static_cast<int64_t>(text.size()));
    out.raw(text);
}

std::string readText(ByteReader& in)
{
    return in.text(in.u32());
}

void writeRecord(ByteWriter& out, const Record& record, int depth)
{
    out.i32(static_cast<int64_t>(record.size()));
    for (const auto& [key, value] : record) {
        writeText(out, key);
        write(out, value, depth);
    }
}

Ref<Record> readRecord(ByteReader& in, int depth)
{
    auto result = record();
    for (uint32_t left = in.u32(); left > 0; --left) {
        const std::string key = readText(in);
        result->set(key, read(in, depth));
    }
    return result;
}

void write(ByteWriter& out, const Value& value, int depth)
{
    // The store's own values have depth 0, and each list or record around a value adds one. A list
    // that holds itself thus ends with an Error at depth 201 instead of exhausting the stack.
    if (depth > deepest) throw Error("a store can't keep values nested this deeply");
    switch (value.kind()) {
    case Value::Kind::none:
        return out.i8('n');
    case Value::Kind::boolean:
        return out.i8(value.truth() ? 't' : 'f');
    case Value::Kind::integer:
        out.i8('i');
        return out.i64(value.toInt64());
    case Value::Kind::real:
        out.i8('r');
        return out.f64(value.real());
    case Value::Kind::text:
        out.i8('s');
        return writeText(out, value.text());
    case Value::Kind::point:
        out.i8('p');
        out.f64(value.point().x);
        return out.f64(value.point().y);
    case Value::Kind::date:
        out.i8('d');
        return out.f64(value.date().milliseconds);
    case Value::Kind::bytes:
        out.i8('b');
        return writeText(out, value.bytes().view());
    case Value::Kind::list:
        out.i8('l');
        out.i32(static_cast<int64_t>(value.list()->size()));
        for (const auto& item : *value.list()) write(out, item, depth + 1);
        return;
    case Value::Kind::record:
        out.i8('m');
        return writeRecord(out, *value.record(), depth + 1);
    default:
        // The kinds that aren't kept leave a mark that reads back as an empty Value, so the list
        // items behind one keep their places.
        return out.i8('-');
    }
}

Value read(ByteReader& in, int depth)
{
    if (depth > deepest) throw BadData("values nested too deeply");
    switch (in.u8()) {
    case 'n':
        return nullptr;
    case 't':
        return true;
    case 'f':
        return false;
    case 'i':
        return in.i64();
    case 'r':
        return in.f64();
    case 's':
        return readText(in);
    case 'p': {
        const double x = in.f64();
        return Point{x, in.f64()};
    }
    case 'd':
        return Date(in.f64());
    case 'b':
        return in.bytes(in.u32());
    case 'l': {
        auto items = list();
        for (uint32_t left = in.u32(); left > 0; --left) items->items.push_back(read(in, depth + 1));
        return items;
    }
    case 'm':
        return readRecord(in, depth + 1);
    case '-':
        return {};
    default:
        throw BadData("a value of no known kind");
    }
}

Bytes pack(const Record& data)
{
    ByteWriter out;
    out.i32(mark);
    // Holds the place of the checksum, which can be computed once the record is written. It covers
    // what follows the first 8 bytes, thus neither the mark nor itself.
    out.i32(0);
    writeRecord(out, data, 0);
    out.setPosition(4);
    out.i32(checksum(out.view().subspan(8)));
    return out.take();
}

Ref<Record> unpack(const Bytes& file)
{
    ByteReader in(file);
    // The order of the operands matters: the first four bytes are the mark, the next four the
    // checksum.
    if (in.u32() != mark || in.u32() != checksum(file.slice(8))) throw BadData("not a whole store");
    return readRecord(in, 0);
}

size_t hashOf(const Bytes& content)
{
    return std::hash<std::string_view>()(content.view());
}

std::map<std::string, Store*, std::less<>>& stores()
{
    // Allocated and not freed, so the map still exists when saveAll() runs at the program's end.
    // The pointers don't own their stores; the destructor takes them out.
    static auto& open = *new std::map<std::string, Store*, std::less<>>;
    return open;
}

std::filesystem::path& folder()
{
    static auto& path = *new std::filesystem::path(std::filesystem::path(g_get_user_data_dir()) / "tarne");
    return path;
}

// Returns the file name for a store of any name. Characters with a meaning in paths are escaped, and a name that is too
// long for a file system becomes a hash.
std::string fileName(std::string_view name)
{
    constexpr size_t longest = 200;
    std::string safe = encodeComponent(name);
    if (safe.size() > longest) {
        char* hash = g_compute_checksum_for_string(G_CHECKSUM_SHA256, name.data(), static_cast<gssize>(name.size()));
        safe = hash;
        g_free(hash);
    }
    return safe + ".store";
}

} // namespace

Ref<Store> Store::open(std::string_view name)
{
    [[maybe_unused]] static const int atEnd = std::atexit(saveAll);
    const auto it = stores().find(name);
    return it != stores().end() ? Ref<Store>(it->second) : Ref<Store>::adopt(new Store(name));
}

// The saved hash starts as that of an empty store, so a new store that stays empty gets no file.
Store::Store(std::string_view name)
    : name_(name), path_(folder() / fileName(name)), data_(record()), saved_(hashOf(pack(*data_)))
{
    // When it isn't even known whether the file exists, reading it tells why.
    std::error_code unknown;
    if (std::filesystem::exists(path_, unknown) || unknown) {
        const Bytes file = readFile(path_);
        try {
            data_ = unpack(file);
            saved_ = hashOf(file);
        } catch (const Error& error) {
            trace("store " + name_ + " is damaged: " + error.what());
        }
    }
    // Comes last: a constructor that throws runs no destructor, and the map would keep a dangling
    // pointer.
    stores()[name_] = this;
}

Store::~Store()
{
    // flush() can throw, and an exception that leaves a destructor ends the program.
    guarded([this] { flush(); });
    stores().erase(name_);
}

bool Store::flush(size_t)
{
    // A list got from the store can change without a call of set(), so once live_ is set, the
    // content is packed and compared at each flush.
    if (!changed_ && !live_) return true;
    const Bytes content = pack(*data_);
    const size_t hash = hashOf(content);
    if (hash != saved_) replaceFile(path_, content, lasting);
    // Reached only when the writing didn't throw, so after a failure the next flush tries again.
    saved_ = hash;
    changed_ = false;
    return true;
}

void Store::saveAll()
{
    for (const auto& [name, store] : stores()) guarded([store = store] { store->flush(); });
}

void Store::setFolder(std::filesystem::path path)
{
    folder() = std::move(path);
}

} // namespace rt
