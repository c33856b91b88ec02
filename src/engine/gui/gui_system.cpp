#include "engine/gui/gui_system.h"

#include "engine/core/global.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/graphic.h"
#include "engine/gui/input/pointer_router.h"
#include "engine/gui/plane_geometry.h"
#include "engine/platform/screen.h"
#include "engine/render/camera.h"

namespace engine {
namespace {

/// Of the sheet. A software rasteriser reads every texture of a batch at every pixel, so that a graphic which covers
/// more than this is cheaper in a batch with no textures but its own.
constexpr float LargeShare = 0.05f;

}  // namespace

GuiSystem::GuiSystem() : FrameSystem({FramePhase::PointerEvents, FramePhase::Layout}) {
    Screen::OnResized() += Bind(this, &GuiSystem::FitCanvases);
    Graphics::OnCollectDrawLists() += Bind(this, &GuiSystem::CollectDrawLists);
}

void GuiSystem::CollectDrawLists(std::vector<PlacedDrawList>& lists) {
    // A picture may be asked for in the middle of a frame.
    Run(FramePhase::Layout);
    _visible.Collect(VisibleGraphics::Purpose::Drawing);

    std::size_t used = 0;
    for (const auto& sheet : _visible.Sheets()) {
        if (used == _lists.size()) _lists.emplace_back();
        Fill(_lists[used], sheet);
        if (_lists[used].IsEmpty()) continue;

        const Canvas& root = *sheet.Root;
        lists.push_back(
            {.List = &_lists[used++],
             .Space = root.Space(),
             .Transform = root.Space() == DrawSpace::World ? root.GetTransform()->LocalToWorld() : Matrix4(),
             .SortingOrder = sheet.Order,
             .Layer = root.GetObject()->Layer(),
             .Viewer = root.GetCamera(),
             .PlaneDistance = root.PlaneDistance()});
    }
}

void GuiSystem::Run(FramePhase phase) {
    if (phase == FramePhase::PointerEvents) return PointerRouter::Dispatch();

    FitCanvases();
    Layout::Flush();
}

void GuiSystem::FitCanvases() {
    std::erase_if(_canvases, [](const auto& canvas) { return !canvas; });
    for (const auto& canvas : _canvases) canvas->FitToScreen();
}

void GuiSystem::Fill(DrawList& list, const VisibleGraphics::Sheet& sheet) {
    list.Clear();
    const auto items = _visible.ItemsOf(sheet);

    // Starting with the textures that will be needed first lets the plain shapes before them share their batch.
    DrawState state;
    for (const auto& item : items) item.Source->CurrentMesh().SuggestTextures(state);

    const Vector2 sheetSize = sheet.Root->GetRectTransform()->Size() * sheet.Root->ScaleFactor();
    const float largeArea = LargeShare * sheetSize.x * sheetSize.y;
    for (const auto& item : items) {
        Graphic& graphic = *item.Source;
        const GuiMesh& mesh = graphic.CurrentMesh();
        const Rect bounds = BoundsOf(graphic.MeshBounds(), item.ToSheet);
        if (mesh.IsEmpty() || !bounds.Overlaps(item.Window)) continue;

        state.Clip = item.IsClipped ? std::optional(item.Window) : std::nullopt;
        DrawState ownState{.Look = graphic.GetMaterial(), .Clip = state.Clip};
        const Vector2 shown = bounds.Intersection(item.Window).Size();
        const bool isAlone = ownState.Look || shown.x * shown.y > largeArea;
        mesh.AppendTo(list, isAlone ? ownState : state, item.ToSheet, item.Tint);
    }
}

}  // namespace engine
