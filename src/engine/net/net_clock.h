#pragma once

namespace engine {

/// The seconds by which everything on the network is timed: real ones, or the virtual clock's when there is one.
double NetClockSeconds();

}  // namespace engine
