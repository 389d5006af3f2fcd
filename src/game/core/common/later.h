#pragma once

#include <string_view>

// What a body that waits gives back: the empty value of its type.
struct NotYet {
    template <class T> operator T() const { return T{}; }
};

// The whole body of a function whose feature is still to come. Traces its name, once.
NotYet later(std::string_view function);
