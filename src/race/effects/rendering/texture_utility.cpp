#include "race/effects/rendering/texture_utility.h"

#include <utility>

#include "engine/render/picture.h"
#include "engine/render/render_texture.h"
#include "engine/text/base64.h"

namespace race {

Weak<Texture> TextureUtility::GetScreenShotTexture(Camera& camera, int width, int height, Backdrop clearFlags,
                                                   Color backgroundColor, int antiAliasing) {
    camera.Behind = clearFlags;
    camera.Background = backgroundColor;
    const auto canvas = RenderTexture::Create(width, height, antiAliasing);
    const auto target = std::exchange(camera.Target, canvas);
    camera.Render();
    camera.Target = target;

    const auto shot = Texture::Create(canvas->ReadPixels());
    Destroy(canvas);
    return shot;
}

Weak<Sprite> TextureUtility::StringToSprite(std::string_view base64) {
    return Sprite::Create(Texture::Create(Picture::Decode(FromBase64(base64))));
}

}  // namespace race
