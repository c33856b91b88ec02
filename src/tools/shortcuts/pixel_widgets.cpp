#include "tools/shortcuts/pixel_widgets.h"

#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "engine/scene/instantiate.h"

namespace tools {

void PixelWidgets::Place(Weak<RectTransform> rect, Vector2 corner, Vector2 size) {
    const float unitsPerPixel = 1 / Canvas::RootOf(rect)->ScaleFactor();
    rect->SetPivot({0, 1});
    rect->SetAnchors({0, 1}, {0, 1});
    rect->SetSizeDelta(size);
    rect->SetLocalScale({unitsPerPixel, unitsPerPixel, 1});
    rect->SetAnchoredPosition(Vector2(corner.x, -corner.y) * unitsPerPixel);
}

Weak<Button> PixelWidgets::AddButton(Weak<Button> original, Weak<SceneMember> parent, Vector2 corner, Vector2 size,
                                     std::string label, Action<> click) {
    const auto button = Instantiate(original, parent);
    Place(RectTransform::Of(button), corner, size);
    button->FindInChildren<Text>()->SetText(std::move(label));
    button->OnClick += std::move(click);
    return button;
}

}  // namespace tools
