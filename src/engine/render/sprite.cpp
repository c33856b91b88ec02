/*
 * Makes sprites from whole textures, shortens the names of loaded ones and converts their pixel
 * areas to texture coordinates.
 */
#include "engine/render/sprite.h"

#include "engine/core/describe.h"

namespace engine {

DESCRIBE(Sprite, FIELD(Source), FIELD(Area), FIELD(Border), FIELD(Pivot), FIELD(PixelsPerUnit));

Weak<Sprite> Sprite::Create(Weak<Texture> texture) {
    const Rect area = Rect::FromMinMax({}, texture->Size());
    const auto sprite = Asset::Create<Sprite>();
    sprite->SetName(texture->Name());
    sprite->Source = texture;
    sprite->Area = area;
    return sprite;
}

void Sprite::WhenLoaded() {
    const auto bracket = Name().find('[');
    if (bracket != std::string::npos && Name().ends_with(']')) {
        // In `atlas[name]`, 11 characters with the bracket at 5, this takes 4 characters from 6
        // on.
        SetName(Name().substr(bracket + 1, Name().size() - bracket - 2));
    }
}

Rect Sprite::Uv() const {
    // Without a texture, or with one that has no size yet, the whole range stands in and nothing
    // is divided by zero.
    if (!Source || Source->Width() == 0 || Source->Height() == 0) return {0, 0, 1, 1};
    return Rect::FromMinMax(Area.Min() / Source->Size(), Area.Max() / Source->Size());
}

}  // namespace engine
