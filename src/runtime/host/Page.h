#pragma once

#include "runtime/base/Value.h"

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace rt {

enum class OpenIn { sameWindow, newWindow };

// Hands an absolute http or https address to the system's browser; ignores anything else. A failure is silent.
void openAddress(std::string_view address, OpenIn window = OpenIn::newWindow);

// Bridge to a page that holds the program. The native program has none: calls do nothing, texts are "".
class Page {
public:
    using Arguments = std::vector<Value>;
    // A function that the page may call. Its result is the answer to the page.
    using Call = std::function<Value(const Arguments&)>;

    static bool available();
    // Calls a function of the page. An answer comes later, as a call to an exposed function.
    template <class... Args> static void call(std::string_view function, Args&&... arguments)
    {
        send(function, {Value(std::forward<Args>(arguments))...});
    }
    static void expose(std::string_view name, Call call);
    // Lets pages of that domain call the program.
    static void allow(std::string_view domain);
    // A part of the page's own address, such as "href".
    static std::string location(std::string_view name);

private:
    static void send(std::string_view function, Arguments arguments);
};

// Replaces the page, for one test at a time. It keeps what the program calls, exposes and allows, and the addresses
// that would otherwise open in the browser.
struct FakePage {
    FakePage();
    ~FakePage();
    FakePage(const FakePage&) = delete;
    FakePage& operator=(const FakePage&) = delete;

    std::vector<std::pair<std::string, Page::Arguments>> calls;
    std::map<std::string, Page::Call, std::less<>> exposed;
    std::vector<std::string> allowed;
    std::map<std::string, std::string, std::less<>> location;
    std::vector<std::pair<std::string, OpenIn>> opened;
};

} // namespace rt
