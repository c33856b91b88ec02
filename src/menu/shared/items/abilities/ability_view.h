#pragma once

#include "data/display/ability_pages.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"
#include "ui/pools/mono_pool.h"

namespace engine {
class VideoPlayer;
}

namespace menu {

/// One line for each effect. Those that only higher levels bring are dimmed.
void ShowEffects(MonoPool<Text>& lines, const AbilityPage& page);

/// Plays the page's clip in a loop. A page without one leaves the last clip.
void PlayPreview(Weak<VideoPlayer> player, const AbilityPage& page);

}  // namespace menu
