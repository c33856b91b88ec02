#pragma once

#include <cstddef>
#include <stdexcept>
#include <string_view>

namespace engine {

/// The base of everything that the engine and the game throw.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

/// An absent or destroyed object was used.
class MissingError : public Error {
public:
    using Error::Error;
};

/// An index or a number lies outside its range.
class RangeError : public Error {
public:
    using Error::Error;
};

/// A dictionary lacks a key, or already has one that is being added.
class KeyError : public Error {
public:
    using Error::Error;
};

/// An argument makes no sense for the operation.
class ArgumentError : public Error {
public:
    using Error::Error;
};

/// The object is in no state for the operation.
class InvalidOperationError : public Error {
public:
    using Error::Error;
};

/// Text or bytes do not have the expected form.
class FormatError : public Error {
public:
    using Error::Error;
};

/// A file could not be read or written.
class IoError : public Error {
public:
    using Error::Error;
};

/// A wait was cancelled. This is an ordinary way for a task to end, so nothing logs it.
class CancelledError : public Error {
public:
    CancelledError() : Error("The operation was cancelled") {}
};

[[noreturn]] void ThrowMissing(std::string_view typeName);
[[noreturn]] void ThrowBadIndex(std::ptrdiff_t index, std::size_t count);

}  // namespace engine
