#include "spare/menu/shop/reveal/chest_visual_changers.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/render/sprite.h"

namespace menu {
namespace {

template <class Option, class Apply>
void ApplyOption(const std::vector<Option>& options, Quality quality, const std::vector<Weak<Image>>& images,
                 Apply apply) {
    const auto option = std::ranges::find(options, quality, &Option::Quality);
    if (option == options.end()) return;

    for (const auto& image : images) {
        if (image) apply(*image, *option);
    }
}

}  // namespace

DESCRIBE(ColorByQuality, FIELD(Quality), FIELD(Color));
DESCRIBE(SpriteByQuality, FIELD(Quality), FIELD(Sprite));
DESCRIBE(ChestVisualChangerBase, METHOD(ApplyQualitySettings));
DESCRIBE(AccessoryChestVisualChanger, FIELD(colorOptionsForPart), FIELD(spriteOptions), FIELD(imagesToChangeByColor),
         FIELD(imagesToChangeBySprite));
DESCRIBE(FreeChestVisualChanger);
DESCRIBE(CarChestVisualChanger, FIELD(colorOptionsForPart1), FIELD(colorOptionsForPart2), FIELD(spriteOptions),
         FIELD(imagesToChangeByColor1), FIELD(imagesToChangeByColor2), FIELD(imagesToChangeBySprite));

void ChestVisualChangerBase::ApplyColorToImages(const std::vector<ColorByQuality>& colorOptions, Quality quality,
                                                const Images& images) {
    ApplyOption(colorOptions, quality, images, [](Image& image, const auto& option) { image.SetColor(option.Color); });
}

void ChestVisualChangerBase::ApplySpriteToImages(const std::vector<SpriteByQuality>& spriteOptions, Quality quality,
                                                 const Images& images) {
    ApplyOption(spriteOptions, quality, images,
                [](Image& image, const auto& option) { image.SetSprite(option.Sprite); });
}

void AccessoryChestVisualChanger::ApplyQualitySettings(Quality quality) {
    ApplyColorToImages(colorOptionsForPart, quality, imagesToChangeByColor);
    ApplySpriteToImages(spriteOptions, quality, imagesToChangeBySprite);
}

void CarChestVisualChanger::ApplyQualitySettings(Quality quality) {
    ApplyColorToImages(colorOptionsForPart1, quality, imagesToChangeByColor1);
    ApplyColorToImages(colorOptionsForPart2, quality, imagesToChangeByColor2);
    ApplySpriteToImages(spriteOptions, quality, imagesToChangeBySprite);
}

}  // namespace menu
