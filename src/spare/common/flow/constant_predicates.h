#pragma once

// Conditions that always give the same answer, for wherever a `Handler<bool()>` is wanted.

namespace common::Library {

constexpr bool TrueFunc() {
    return true;
}
constexpr bool FalseFunc() {
    return false;
}

}  // namespace common::Library

namespace common::Method {

constexpr auto True = &Library::TrueFunc;
constexpr auto False = &Library::FalseFunc;

}  // namespace common::Method
