#pragma once

#include "engine/core/string.h"
#include "engine/scene/scene.h"
#include "services/layer.h"

namespace engine {
class Sprite;
}

namespace services {

/// Asks the loading screen for a scene.
struct LoadSceneData {
    Weak<Sprite> LoadingImage{};  ///< None keeps the picture that is showing.
    String SceneName{};
    String Tip{};  ///< A term, and also the key of an optional picture.
    LoadMode LoadSceneMode = LoadMode::Single;
    bool UnLoadMainMenu = true;
};

}  // namespace services
