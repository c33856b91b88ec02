#include "menu/stand/cameras/view_texture.h"

#include <algorithm>
#include <cmath>

#include "engine/render/graphics.h"
#include "services/user/user_data.h"

namespace menu {

Weak<RenderTexture> FitViewTexture(Weak<Image> image, Weak<RenderTexture> last, float scale) {
    const auto area = image->GetRectTransform()->ScreenRect().Size() * scale;
    const int width = std::max(static_cast<int>(std::nearbyint(area.x)), 1);
    const int height = std::max(static_cast<int>(std::nearbyint(area.y)), 1);
    if (last && last->Width() == width && last->Height() == height) return last;

    if (last) Destroy(last);
    return RenderTexture::Create(width, height, Graphics::IsSoftware() ? 1 : UserData::GetSettingQuality());
}

}  // namespace menu
