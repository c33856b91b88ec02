/*
 * Measures how long the collection takes to go from an empty list to the full one. It sets up an
 * engine, sample designs, an empty player record and the layer, which is shown on its accessories.
 * Then it switches between the owned and the complete list, and only the second switch is timed.
 */
#include <benchmark/benchmark.h>

#include "engine/content/content.h"
#include "engine/content/scene_loading.h"
#include "engine/platform/platform.h"
#include "engine/scene/engine.h"
#include "engine/scene/instantiate.h"
#include "menu/progression/collection/gallery_items.h"
#include "menu/progression/collection/gallery_layer.h"
#include "net/store/player.h"
#include "tests/support/game/sample_design.h"
#include "ui/layers/layer_manager.h"

namespace menu {
namespace {

/// All accessories of the game, which is the longest list, after none of them; and the frame that shows them.
void FilterOfTheLongestCollection(benchmark::State& state) {
    Log::SetLevel(LogLevel::Warning);
    Engine engine({.VirtualStart = DateTime()});
    for (const char* const folder : {"content", "test_content"}) Content::Mount(Platform::ReadOnlyFolder() / folder);
    test::InstallSampleDesign();
    DataManagerStatic::SetPlayerData(New<PlayerData>());
    Scenes::Activate("gallery/layers", LoadMode::Additive, Scenes::Build("gallery/layers"));
    // The scene activated just before has to be there first, since the layer is placed under the
    // LayerManager's transform.
    const auto collection = Instantiate(Content::Load<GalleryLayer>("Prefabs/Layers/GalleryLayer"),
                                        LayerManager::Instance()->GetTransform());
    collection->SetShowOrHide(true, true);
    collection->InitLayer();
    collection->ShowAccessories(true);
    // The frame belongs to the filter, so that work put off until the next frame is counted as
    // well.
    const auto filter = [&](FilterOwn own) {
        collection->OnFilterOwn(static_cast<int>(own));
        engine.RunFrame(1.0 / 60);
    };
    for (auto _ : state) {
        state.PauseTiming();
        // The new player owns nothing, so this empties the list. Without it the next filter would
        // find its result already in place.
        filter(FilterOwn::Owner);
        state.ResumeTiming();
        filter(FilterOwn::All);
    }
    state.counters["cells"] = static_cast<double>(collection->FindAllInChildren<GalleryAccessoryDataItem>().size());
}
BENCHMARK(FilterOfTheLongestCollection)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace menu
