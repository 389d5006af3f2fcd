#pragma once

// Makes the message handlers of all features. Called once, before the connection is taken over.
namespace SetSocketHandler {

void add();

} // namespace SetSocketHandler
