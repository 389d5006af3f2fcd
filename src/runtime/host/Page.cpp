/*
 * Opens web addresses in the system's browser, and stands in for the bridge to a page. While a
 * FakePage lives, fakePage points to it: opened addresses, calls, exposed functions and allowed
 * domains are recorded there, and parts of the address are read from it. Otherwise addresses go to
 * xdg-open, and the methods of Page do nothing.
 */
#include "runtime/host/Page.h"

#include "runtime/net/address.h"

#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace rt {

namespace {

FakePage* fakePage = nullptr;

void openWithSystem(std::string address)
{
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // The browser outlives this program and must not hold its connections.
    posix_spawn_file_actions_addclosefrom_np(&actions, 3);
    char program[] = "xdg-open";
    char* const arguments[] = {program, address.data(), nullptr};
    pid_t child;
    const int error = posix_spawnp(&child, program, &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    // The process id is valid only when the start succeeded. The detached thread collects the
    // ended child, which would otherwise stay as a zombie, and the caller needn't wait for it.
    if (error == 0) std::thread([child] { waitpid(child, nullptr, 0); }).detach();
}

} // namespace

void openAddress(std::string_view address, OpenIn window)
{
    const auto checked = webAddress(address);
    if (!checked) return;
    if (fakePage)
        fakePage->opened.emplace_back(*checked, window);
    else
        openWithSystem(*checked);
}

bool Page::available()
{
    return fakePage != nullptr;
}

void Page::send(std::string_view function, Arguments arguments)
{
    if (fakePage) fakePage->calls.emplace_back(function, std::move(arguments));
}

void Page::expose(std::string_view name, Call call)
{
    // Exposing a name again replaces its function.
    if (fakePage) fakePage->exposed.insert_or_assign(std::string(name), std::move(call));
}

void Page::allow(std::string_view domain)
{
    if (fakePage) fakePage->allowed.emplace_back(domain);
}

std::string Page::location(std::string_view name)
{
    if (!fakePage) return {};
    const auto it = fakePage->location.find(name);
    return it == fakePage->location.end() ? std::string() : it->second;
}

FakePage::FakePage()
{
    fakePage = this;
}

FakePage::~FakePage()
{
    fakePage = nullptr;
}

} // namespace rt
