/*
 * Moves children after their parents by stored links instead of the scene hierarchy. Setup records
 * who belongs to whom, Split flattens the hierarchy, and PrepareDataForJob turns the records into
 * links that are applied each frame. Setup must come before Split, because it reads the parents
 * that Split removes.
 */
#include "spare/race/effects/scenery/position_sync_manager.h"

#include "engine/content/scene_loading.h"
#include "engine/core/describe.h"
#include "engine/gui/canvas.h"

namespace race {

DESCRIBE(PositionSyncManager, FIELD(positionSyncs), METHOD(Setup), METHOD(Split), METHOD(Merge),
         METHOD(PrepareDataForJob));

void PositionSyncManager::Setup() {
    positionSyncs = Scenes::FindAll<PositionSync>();
    for (const auto& sync : positionSyncs) {
        const auto above = sync->GetObject()->Parent();
        // An object directly below one with a canvas gets no link.
        sync->Parent = above && !above->Find<Canvas>() ? above->Find<PositionSync>() : nullptr;
    }
}

void PositionSyncManager::Split() {
    for (const auto& sync : positionSyncs) {
        if (sync) sync->GetObject()->SetParent(nullptr);
    }
}

void PositionSyncManager::Merge() {
    for (const auto& sync : positionSyncs) {
        if (sync) sync->GetObject()->SetParent(sync->Parent);
    }
}

void PositionSyncManager::PrepareDataForJob() {
    // Starting afresh lets this run again without doubling links.
    _links.clear();
    for (const auto& sync : positionSyncs) {
        if (sync && sync->Parent)
            _links.push_back({sync->GetTransform(), sync->Parent->GetTransform(), sync->GetTransform()->Position()});
    }
}

void PositionSyncManager::EachFrame() {
    for (const Link& link : _links) {
        // An offset of (0, 2, 0) under an unturned, unscaled parent at (5, 0, 0) puts the child at
        // (5, 2, 0). Links with a destroyed end are skipped.
        if (link.Child && link.Parent) link.Child->SetPosition(link.Parent->TransformPoint(link.Offset));
    }
}

}  // namespace race
