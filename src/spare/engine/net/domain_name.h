#pragma once

#include <string>

#include "engine/tasks/task.h"

namespace engine {

/// The first address of a name with ".com" in it. Any other name comes back as it is, and so does an unknown one.
Task<std::string> ConvertDomainToIp(std::string host);

}  // namespace engine
