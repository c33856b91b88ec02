#pragma once

#include "data/records/rank/rank_messages.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/cancellation.h"
#include "menu/layer.h"

namespace menu {

/// Has the text say how long the season goes on, until the token is cancelled. Without a season it says that nobody
/// knows. `onNext` runs once the store has fetched the next season.
void CountSeasonDown(Weak<Text> text, const Shared<PVPSeasonInfo>& season, Action<> onNext, CancellationToken token);

}  // namespace menu
