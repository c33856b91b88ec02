#pragma once

#include "data/display/profile_views.h"
#include "data/records/values/reward_item.h"
#include "engine/gui/graphics/image.h"
#include "engine/tasks/task.h"
#include "services/events/slots.h"
#include "ui/layer.h"

/// The pictures of rewards and of a profile's decorations.
namespace ui::AssetsManager {

/// Draws a paint, tint or rim finish into the image. The garage fills it.
inline constexpr Provider<void(Shared<RewardItem>, Weak<Image>)> SetupSurfaceRewardIcon;

// Absent for a reward that has no picture.
Task<Weak<Sprite>> GetSpriteRewardIcon(Shared<RewardItem> reward);
Task<Weak<Sprite>> GetSpriteRewardIcon(RewardType type, int quantity, int id);

/// Unlike those it shows a car at full size, a surface, and for an unknown accessory the default one of its type.
Task<> SetSpriteByRewardIcon(Weak<Image> image, Shared<RewardItem> reward);

// Keys; empty when the design has none.
std::string GetSpriteAvatarPathById(int id);
std::string GetSpriteFramePathById(int id);
std::string GetSpriteRegionPathById(int id);
std::string GetSpritePathById(const DecorationItemData& decoration);

}  // namespace ui::AssetsManager
