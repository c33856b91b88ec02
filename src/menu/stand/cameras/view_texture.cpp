#include "menu/stand/cameras/view_texture.h"

#include <cmath>

#include "engine/platform/screen.h"
#include "engine/render/graphics.h"
#include "engine/render/picture_scale.h"
#include "services/user/user_data.h"

namespace menu {

Vector2 ViewSizeOf(Weak<Image> image, float scale) {
    const auto area = image->GetRectTransform()->ScreenRect().Size() * scale * SharpPictureScale(Screen::Size());
    return {std::max(std::nearbyint(area.x), 1.0f), std::max(std::nearbyint(area.y), 1.0f)};
}

Weak<RenderTexture> NewViewTexture(Vector2 size) {
    return RenderTexture::Create(static_cast<int>(size.x), static_cast<int>(size.y),
                                 Graphics::IsSoftware() ? 1 : UserData::GetSettingQuality());
}

Weak<RenderTexture> FitViewTexture(Weak<Image> image, Weak<RenderTexture> last) {
    const Vector2 size = ViewSizeOf(image);
    if (last && last->Size() == size) return last;

    if (last) Destroy(last);
    return NewViewTexture(size);
}

}  // namespace menu
