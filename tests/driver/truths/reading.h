#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "app/layer.h"
#include "engine/scene/scene_object.h"

// What truths read on the screen. Unlike the `ScreenReader` this is cheap, and does not ask what clips or covers it.
namespace driver {

using namespace app;

/// Whether the object is switched on, and not in a group that has faded.
bool IsShown(const Weak<SceneObject>& object);

/// The text of that name below, as it reads. Empty when it is missing or not shown.
std::string Read(const SceneMember& above, std::string_view name);

/// The whole numbers of a text: 1 and 24 of "01m:24s", 1150 of "+ 1,150".
std::vector<int> NumbersIn(std::string_view text);

}  // namespace driver
