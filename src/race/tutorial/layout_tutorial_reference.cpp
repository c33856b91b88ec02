#include "race/tutorial/layout_tutorial_reference.h"

#include "engine/core/describe.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/transform.h"
#include "race/blackboard/blackboard_keys.h"
#include "race/blackboard/game_world.h"
#include "race/hazards/props/stone_arch.h"
#include "race/track/park_points.h"

namespace race {

DESCRIBE(LayoutTutorialReference, FIELD(_stoneArch), FIELD(_parkPoints), FIELD(_itemObjs), FIELD(_BB1).Optional(),
         FIELD(_BB2).Optional(), FIELD(_obstacleObj));

void LayoutTutorialReference::WhenCreated() {
    auto obstacleVisible = List<Weak<MeshRenderer>>::New();
    for (const auto& obstacle : _obstacleObj) {
        if (const auto renderer = obstacle->Find<MeshRenderer>()) obstacleVisible.Add(renderer);
    }

    auto& world = GameWorld::Data();
    world.SetValue(BlackboardKeys::StoneArch, _stoneArch);
    world.SetValue(BlackboardKeys::ParkPointBotTut, _parkPoints);
    world.SetValue(BlackboardKeys::ItemLayoutTutorial, _itemObjs);
    world.SetValue(BlackboardKeys::BB1Ref, _BB1);
    world.SetValue(BlackboardKeys::BB2Ref, _BB2);
    world.SetValue(BlackboardKeys::ObstacleLayoutTutorial, _obstacleObj);
    world.SetValue(BlackboardKeys::ObstacleMeshRendererTutorial, obstacleVisible);
}

}  // namespace race
