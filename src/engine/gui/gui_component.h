#pragma once

#include "engine/gui/rect_transform.h"

namespace engine {

/// A component that belongs on an object with a `RectTransform`.
class GuiComponent : public Component {
public:
    DESCRIBED(GuiComponent);

    /// Throws `MissingError` when the object has a plain transform.
    Weak<RectTransform> GetRectTransform() const;

protected:
    GuiParts& Parts() const { return GetRectTransform()->Parts; }

    /// Has the layout that this object takes part in redone by the end of the frame.
    void MarkLayoutDirty() const;

    template <class T>
    void SetLayoutValue(T& field, const T& value) {
        if (field == value) return;
        field = value;
        MarkLayoutDirty();
    }
};

}  // namespace engine
