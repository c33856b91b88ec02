#pragma once

#include <string>

#include "engine/gui/text/font.h"
#include "engine/gui/text/text_mesh.h"
#include "engine/render/renderer.h"

namespace engine {

/// Rich text in the 3D world, in its object's x-y plane. It reads the right way round when seen along the object's z.
class WorldText : public Renderer {
public:
    DESCRIBED(WorldText);

    const std::string& GetText() const { return _text; }
    void SetText(std::string text);
    /// What it covers, in metres.
    Vector2 TextSize() const { return CurrentMesh().CalculateBounds().Size(); }
    Color GetColor() const { return _color; }
    void SetColor(Color color);
    void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }

    Bounds WorldBounds() const override;
    void Submit(RenderQueue& queue, const RenderQueue::Placement& place) override;

private:
    const GuiMesh& CurrentMesh() const;

    std::string _text;
    Weak<Font> _font;
    float _size = 1;                       ///< In metres.
    Alignment _align = Alignment::Center;  ///< The point of the text that is at the object's origin.
    Color _color = Colors::White;
    float _outline = 0;  ///< In ems.
    Color _outlineColor = Colors::Black;
    bool _facesCamera = false;

    mutable GuiMesh _mesh;
    mutable bool _isMeshDirty = true;
    DrawList _list;
};

}  // namespace engine
