/*
 * Finds a file of the table archive by name among the registered tables, then loads it at once or
 * queues it by slot in ParseData.
 */
#include "game/core/app/ParseTemplate.h"

#include "game/core/app/ParseData.h"
#include "runtime/host/errors.h"

void ParseTemplate::parse(const Zip::Entry& file, const Registrar& from)
{
    const auto it = from.tables().find(file.name);
    if (it == from.tables().end()) return trace(file.name + " is no table");
    trace(file.name);
    const auto& table = it->second;
    if (table.slot > 0) return ParseData::add(file, table);
    ByteReader in(file.bytes());
    table.load(in);
}
