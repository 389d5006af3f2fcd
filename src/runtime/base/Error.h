#pragma once

#include <stdexcept>

namespace rt {

// The base of all that the runtime throws. Its subclasses stand for errors that a caller may want to answer.
struct Error : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Somebody read past the end. Nothing was read.
struct EndOfData : Error {
    EndOfData() : Error("end of data") {}
};

// Some content isn't what it claims to be.
struct BadData : Error {
    using Error::Error;
};

} // namespace rt
