#pragma once

#include "engine/gui/graphics/gui_mesh.h"
#include "engine/gui/gui_component.h"
#include "engine/gui/layout/alignment.h"
#include "engine/gui/layout/layout.h"

namespace engine {

/// On the object of a graphic: changes its vertices each time they have been made. An effect whose settings change, or
/// that is switched on or off, calls the graphic's `MarkMeshDirty`.
class IMeshEffect {
public:
    virtual void ModifyMesh(GuiMesh& mesh) = 0;

protected:
    ~IMeshEffect() = default;
};

/// Something that a canvas draws in a rectangle; an object has one at most. A new kind overrides `BuildMesh`.
class Graphic : public GuiComponent {
public:
    DESCRIBED(Graphic);

    Color GetColor() const { return _color; }
    void SetColor(Color color);
    float Alpha() const { return _color.a; }
    void SetAlpha(float alpha) { SetColor(_color.WithAlpha(alpha)); }

    /// Absent for the standard look. A material of its own costs the graphic a draw call.
    Weak<Material> GetMaterial() const { return _material; }
    void SetMaterial(Weak<Material> material) { SetMeshValue(_material, material); }

    /// Whether a press stops here, even where the graphic is transparent. At first true, but for text.
    bool CatchesTouches() const { return _catchesTouches; }
    void SetCatchesTouches(bool catches) { _catchesTouches = catches; }
    /// Shrinks the area that catches presses; negative distances enlarge it.
    Insets TouchPadding() const { return _touchPadding; }
    void SetTouchPadding(Insets padding) { _touchPadding = padding; }

    /// The room that it would like, for layouts. The height may depend on the rectangle's present width.
    virtual float ContentSize(Axis) { return 0; }

    void MarkMeshDirty() { _isMeshDirty = true; }
    /// Made again when the look or the rectangle has changed.
    const GuiMesh& CurrentMesh();
    /// Of `CurrentMesh`.
    const Rect& MeshBounds() const { return _meshBounds; }

protected:
    explicit Graphic(bool catchesTouches = true) : _catchesTouches(catchesTouches) {}

    /// Fills an empty mesh for the rectangle `area`, in the graphic's colour.
    virtual void BuildMesh(GuiMesh& mesh, const Rect& area) = 0;
    virtual void WhenColorChanged() {}

    void WhenEnabled() override;
    void WhenDisabled() override;

    template <class T>
    void SetMeshValue(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkMeshDirty();
    }

private:
    Color _color = Colors::White;
    Weak<Material> _material;
    bool _catchesTouches;
    Insets _touchPadding;

    GuiMesh _mesh;
    Rect _meshArea;
    Rect _meshBounds;
    bool _isMeshDirty = true;
};

/// Catches presses in its rectangle and draws nothing.
class TouchArea : public Graphic {
public:
    DESCRIBED(TouchArea);

private:
    void BuildMesh(GuiMesh& mesh, const Rect&) override { mesh.Clear(); }
};

}  // namespace engine
