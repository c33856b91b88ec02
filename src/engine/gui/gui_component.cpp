#include "engine/gui/gui_component.h"

#include "engine/core/describe.h"
#include "engine/gui/layout/layout.h"

namespace engine {

DESCRIBE(GuiComponent);

Weak<RectTransform> GuiComponent::GetRectTransform() const {
    const auto rect = GetTransform().As<RectTransform>();
    if (!rect) throw MissingError(fmt::format("{} has no RectTransform", Name()));
    return rect;
}

void GuiComponent::MarkLayoutDirty() const {
    Layout::MarkDirty(GetTransform().As<RectTransform>());
}

}  // namespace engine
