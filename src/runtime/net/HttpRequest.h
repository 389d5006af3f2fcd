#pragma once

#include "runtime/base/Bytes.h"
#include "runtime/base/text.h"
#include "runtime/event/Dispatcher.h"

#include <memory>

namespace rt {

// One web request, usable again for the next attempt. Takes http, https and files:/name (shipped files).
//
// Emits ev::open, ev::status, ev::progress, and at its end exactly one of "complete", ev::ioError (a status of 400 or
// more too, and 30 s without a sign of life) and ev::securityError (certificate, refused address).
class HttpRequest : public Dispatcher {
public:
    enum class Method { get, post };

    HttpRequest();
    ~HttpRequest() override;

    // Ordered form fields, encoded into the query or the body.
    TextPairs fields;
    Method method = Method::get;
    bool noCache = false;

    // Throws Error when it can't even begin: control characters, another scheme. An earlier attempt is dropped.
    void load(std::string_view address);
    // Nothing more is emitted.
    void close();
    bool loading() const;

    Bytes bytes() const;
    std::string text() const;
    // URL-encoded variables.
    TextPairs variables() const;

    int status() const;
    // Announced length, else the bytes received once complete.
    double total() const;
    // 0 when none was announced.
    double announced() const;
    // After redirects.
    std::string finalAddress() const;
    // The connection was encrypted and its certificate checked.
    bool verified() const;

    // One cookie store for the program, off at first.
    static void enableCookies();

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace rt
