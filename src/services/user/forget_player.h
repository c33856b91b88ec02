#pragma once

namespace services::UserData {

/// Deletes the preferences of whoever has played. The device's own stay: the settings, and answers that were given once
/// and for all. So does what each player has read.
void ForgetPlayer();

}  // namespace services::UserData
