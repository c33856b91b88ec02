#include "menu/tutorial/workshop/workshop_tutorial_manager.h"

#include <algorithm>

#include "data/records/player/player_data.h"
#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "menu/tutorial/events.h"
#include "net/store/player.h"
#include "services/cache/workshop_tutorial_data.h"

namespace menu {
namespace {

bool CheckRequireTut(WSTutType type) {
    return type == WSTutType::Fuse && DataManagerStatic::PlayerData()->TutorialWorkShopFuseCompleted.IsEmpty();
}

}  // namespace

DESCRIBE_ENUM(WSTutType, Fuse, Schematic);
DESCRIBE(WSTutBase);
DESCRIBE(WSTutGO, FIELD(Type), FIELD(Template));
DESCRIBE(WorkShopTutorialManager, FIELD(workShopTutorials));

void WorkShopTutorialManager::WhenCreated() {
    WSTutorialData::Current() = {};
    EventManager::OnPlayWorkShopFuseTutorial.Set(Bind(this, [this] { PlayTutorial(WSTutType::Fuse); }));
}

void WorkShopTutorialManager::WhenDestroyed() {
    WSTutorialData::Current() = {};
    EventManager::OnPlayWorkShopFuseTutorial.Clear();
}

void WorkShopTutorialManager::PlayTutorial(WSTutType type) {
    const auto tutorial = GetWorkShopTutorial(type);
    if (tutorial && CheckRequireTut(type)) tutorial->Play();
}

Weak<WSTutBase> WorkShopTutorialManager::GetWorkShopTutorial(WSTutType type) {
    auto& tutorial = _wsTutHolder[type];
    const auto found = std::ranges::find(workShopTutorials, type, &WSTutGO::Type);
    if (!tutorial && found != workShopTutorials.end()) tutorial = Instantiate(found->Template, GetObject());
    return tutorial;
}

}  // namespace menu
