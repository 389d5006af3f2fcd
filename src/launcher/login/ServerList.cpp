#include "launcher/login/ServerList.h"

#include "launcher/web.h"
#include "runtime/base/Json.h"
#include "runtime/event/types.h"

#include <algorithm>

namespace launcher {

namespace {

using Entries = std::vector<ServerEntry>;

void addParsedServer(Entries& list, const Value& item)
{
    const bool isId =
        item.kind() == Value::Kind::text || item.kind() == Value::Kind::integer || item.kind() == Value::Kind::real;
    const std::string id = isId ? item.text() : item["id"].text();
    if (id.empty() || id == "undefined" || id == "null") return;
    const std::string guarded = lower(item["protected"].text());
    list.emplace_back(id, item["name"].text(), guarded == "1" || guarded == "true" || guarded == "yes");
}

// Reads the older form of the list: a line "id=name" for each server. Web pages and damaged JSON can hold such lines
// too, so they are refused.
Entries readLines(std::string_view text)
{
    Entries list;
    if (trimmed(text).find_first_of("<{[") == 0) return list;
    for (const auto& line : split(replaceAll(text, "\r", ""), "\n")) {
        const auto fields = split(line, "=");
        if (fields.size() > 1 && !fields[0].empty()) list.emplace_back(trimString(fields[0]), trimString(fields[1]));
    }
    return list;
}

Entries readServers(const std::string& text)
{
    Value reply;
    try {
        reply = json::read(text);
    } catch (const BadData&) {
        return readLines(text);
    }
    Entries list;
    if (const auto items = reply.list() ? reply.list() : reply["servers"].list())
        for (const Value& item : *items) addParsedServer(list, item);
    return list;
}

} // namespace

ServerEntry::ServerEntry(std::string id, std::string_view name, bool isProtected)
    : id(std::move(id)), name(name.empty() ? "Orvandel - S" + this->id : std::string(name)), isProtected(isProtected)
{
}

std::string ServerEntry::label() const
{
    constexpr std::string_view mark = "[SENHA]";
    return isProtected && name.find(mark) == std::string::npos ? name + " " + std::string(mark) : name;
}

void ServerList::loadMobileServerList(const std::string& address)
{
    // Without an answer the list stays as it is.
    (void)askSite(withTime(address), {}, {this, &ServerList::loaded});
}

void ServerList::loaded(const std::string& reply)
{
    auto list = readServers(reply);
    if (list.empty()) return;
    servers = std::move(list);
    if (!find(selected)) select(servers.front().id);
    emit(ev::change);
}

void ServerList::select(const std::string& id)
{
    selected = id;
    password.clear();
}

const ServerEntry* ServerList::find(std::string_view id) const
{
    const auto found = std::find_if(servers.begin(), servers.end(), [&](const auto& entry) { return entry.id == id; });
    return found == servers.end() ? nullptr : &*found;
}

bool ServerList::isSelectedServerProtected() const
{
    const auto* entry = find(selected);
    return entry && entry->isProtected;
}

std::string ServerList::selectedLabel() const
{
    const auto* entry = find(selected);
    return entry ? entry->label() : ServerEntry(selected).label();
}

} // namespace launcher
