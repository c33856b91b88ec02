/*
 * Puts a sprite on an image, given directly or loaded from a path, and reports it through the same
 * delegate either way.
 */
#include "ui/setters/image_setters.h"

#include "common/loading/loading_helper.h"
#include "engine/core/describe.h"
#include "ui/icons/assets_manager.h"

namespace ui {

DESCRIBE(UpdateImage, FIELD(imageObj), METHOD(SetSprite));

void UpdateImage::SetSprite(Weak<Sprite> sprite) {
    if (!imageObj) return;
    imageObj->SetSprite(sprite);
    OnImageChange(sprite);
}

void UpdateImage::Load(std::string path) {
    LoadingHelper::LoadSpriteAsync(imageObj, std::move(path),
                                   Bind(this, [this] { OnImageChange(imageObj->GetSprite()); }));
}

}  // namespace ui
