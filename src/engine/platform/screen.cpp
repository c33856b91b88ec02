#include "engine/platform/screen.h"

#include <utility>

#include "engine/core/global.h"

namespace engine::Screen {

namespace {

struct Surface {
    Vector2 Size{540, 960};
    Vector4 Insets;  ///< Left, bottom, right, top.
    Event<> Resized;
};

}  // namespace

int Width() {
    return static_cast<int>(Size().x);
}
int Height() {
    return static_cast<int>(Size().y);
}
Vector2 Size() {
    return Global<Surface>().Size;
}

Rect SafeArea() {
    const auto insets = Global<Surface>().Insets;
    return Rect::FromMinMax({insets.x, insets.y}, Size() - Vector2(insets.z, insets.w));
}

Event<>& OnResized() {
    return Global<Surface>().Resized;
}

void Resize(int width, int height) {
    if (width <= 0 || height <= 0) return;

    const Vector2 size(width, height);
    if (std::exchange(Global<Surface>().Size, size) != size) OnResized().Raise();
}

void SetSafeInsets(int left, int bottom, int right, int top) {
    const Vector4 insets(left, bottom, right, top);
    if (std::exchange(Global<Surface>().Insets, insets) != insets) OnResized().Raise();
}

}  // namespace engine::Screen
