/*
 * Formats the messages of two common failures and throws them, so that callers pass only the bare
 * facts.
 */
#include "engine/core/errors.h"

#include <fmt/core.h>

namespace engine {

void ThrowMissing(std::string_view typeName) {
    throw MissingError(fmt::format("The {} is absent or has been destroyed", typeName));
}

void ThrowBadIndex(std::ptrdiff_t index, std::size_t count) {
    throw RangeError(fmt::format("Index {} is outside a list of {}", index, count));
}

}  // namespace engine
