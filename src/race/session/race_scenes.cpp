#include "race/session/race_scenes.h"

#include "engine/content/scene_loading.h"
#include "engine/core/log.h"

namespace race {

void RaceScenes::Abandon(Weak<Component> caller, std::string_view reason) {
    if (!caller) return;

    caller->GetObject()->SetActive(false);
    Log::Error("The race cannot start: {}", reason);
    Scenes::LoadAsync(std::string(Menu));
}

}  // namespace race
