#include "services/events/slots.h"

#include <fmt/core.h>

namespace services {

void ThrowNoProvider(const std::source_location& declaration) {
    throw MissingError(fmt::format("Nothing provides the slot at {}:{}", declaration.file_name(), declaration.line()));
}

}  // namespace services
