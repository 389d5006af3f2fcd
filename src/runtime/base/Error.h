#pragma once

#include <stdexcept>

namespace rt {

// What the runtime throws. Its subclasses tell apart what a caller may want to answer.
struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Read past the end; nothing was read.
struct EndOfData : Error {
    EndOfData() : Error("end of data") {}
};

// Content that isn't what it claims to be.
struct BadData : Error {
    using Error::Error;
};

} // namespace rt
