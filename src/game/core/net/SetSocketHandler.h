#pragma once

// Makes every feature's message handlers, once, before the connection is taken over.
namespace SetSocketHandler {

void add();

} // namespace SetSocketHandler
