/*
 * Keeps a mesh of the text in the object's own plane and hands it to the render queue. The setters
 * only mark the mesh dirty, and CurrentMesh rebuilds it when bounds, size or drawing next ask for
 * it. A new setter for anything that shapes the mesh has to set _isMeshDirty too.
 */
#include "engine/gui/text/world_text.h"

#include <utility>

#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/math/rotation.h"
#include "engine/scene/transform.h"

namespace engine {

DESCRIBE(WorldText, FIELD(_text), FIELD(_font).Optional(), FIELD(_size), FIELD(_align), FIELD(_color), FIELD(_outline),
         FIELD(_outlineColor), FIELD(_facesCamera), METHOD(SetText));

namespace {

/// The steps from a text to its mesh, kept for their memory.
struct WorldTextSteps {
    ShapedText Shaped;
    TextLayout Layout;
    std::vector<GlyphQuad> Quads;
};

}  // namespace

void WorldText::SetText(std::string text) {
    if (text == _text) return;
    _text = std::move(text);
    _isMeshDirty = true;
}

void WorldText::SetColor(Color color) {
    if (std::exchange(_color, color) != color) _isMeshDirty = true;
}

Bounds WorldText::WorldBounds() const {
    const Rect area = CurrentMesh().CalculateBounds();
    Bounds local{Vector3(area.Center(), 0), Vector3(area.Size(), 0)};
    // A text that faces the camera may turn any way, so its bounds are a cube around the origin:
    // an area of 3 by 4 centred 1 away gives a side of 5 + 2.
    if (_facesCamera) local = {{}, Vector3(Length(area.Size()) + 2 * Length(area.Center()))};
    return local.Transformed(GetTransform()->LocalToWorld());
}

void WorldText::Submit(RenderQueue& queue, const RenderQueue::Placement& place) {
    const View& view = queue.CurrentView();
    const auto pose = GetTransform();
    RenderQueue::Placement turned = place;
    if (_facesCamera) turned.LocalToWorld = Trs(pose->Position(), LookRotation(view.Forward, view.Up), pose->Scale());

    _list.Clear();
    DrawState state{.Look = SharedMaterial()};
    CurrentMesh().AppendTo(_list, state, Matrix4(), Colors::White);
    queue.Add(_list, turned);
}

const GuiMesh& WorldText::CurrentMesh() const {
    if (!std::exchange(_isMeshDirty, false)) return _mesh;

    _mesh.Clear();
    auto& [shaped, layout, quads] = Global<WorldTextSteps>();
    // Source is moved out first, because `shaped` itself is given away in the next step.
    StyledText styled = ParseRichText(_text, _size, std::move(shaped.Source));
    shaped = ShapeText(std::move(styled), _font ? *_font : *Font::Default(), 0, std::move(shaped));
    layout.Arrange(shaped, {.Size = _size, .Align = _align, .Wraps = false}, {});
    MakeGlyphQuads(quads, shaped, layout, {}, _color, {});
    AddGlyphQuads(_mesh, quads, {.Outline = _outline, .OutlineColor = _outlineColor}, _size);
    return _mesh;
}

}  // namespace engine
