#pragma once

#include "tests/driver/driver.h"

namespace driver {

/// The words that a conductor and its players exchange, a line each. Other lines of a player are its own output.
namespace Baton {
inline constexpr std::string_view Turn = "\tturn";         ///< From a player: it stands before its next frame.
inline constexpr std::string_view Done = "\tdone";         ///< It has carried out the command.
inline constexpr std::string_view Failed = "\tfailed ";    ///< And why.
inline constexpr std::string_view Frame = "frame";         ///< To a player: take it.
inline constexpr std::string_view Account = "\taccount ";  ///< To a player: say what you hold. From it: that, in JSON.
inline constexpr std::string_view Do = "do ";              ///< A command of the script language.
}  // namespace Baton

/// Plays under a `Conductor`, which is at the other end of the standard streams, until it hangs up.
void PlayConducted(DriverOptions options);

}  // namespace driver
