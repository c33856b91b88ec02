#pragma once

#include <vector>

#include "data/records/enums/car_enums.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

struct ColorByQuality {
    DESCRIBED(ColorByQuality);

    data::Quality Quality = data::Quality::None;
    engine::Color Color;
};

struct SpriteByQuality {
    DESCRIBED(SpriteByQuality);

    data::Quality Quality = data::Quality::None;
    Weak<engine::Sprite> Sprite;
};

/// Gives a chest's artwork the look of a quality. A table that lacks the quality leaves its images alone.
class ChestVisualChangerBase : public Component {
public:
    DESCRIBED(ChestVisualChangerBase);

    virtual void ApplyQualitySettings(Quality quality) = 0;

protected:
    using Images = std::vector<Weak<Image>>;

    static void ApplyColorToImages(const std::vector<ColorByQuality>& colorOptions, Quality quality,
                                   const Images& images);
    static void ApplySpriteToImages(const std::vector<SpriteByQuality>& spriteOptions, Quality quality,
                                    const Images& images);
};

class AccessoryChestVisualChanger : public ChestVisualChangerBase {
public:
    DESCRIBED(AccessoryChestVisualChanger);

    void ApplyQualitySettings(Quality quality) override;

private:
    std::vector<ColorByQuality> colorOptionsForPart;
    std::vector<SpriteByQuality> spriteOptions;
    Images imagesToChangeByColor;
    Images imagesToChangeBySprite;
};

/// A free chest has the same parts.
class FreeChestVisualChanger : public AccessoryChestVisualChanger {
public:
    DESCRIBED(FreeChestVisualChanger);
};

class CarChestVisualChanger : public ChestVisualChangerBase {
public:
    DESCRIBED(CarChestVisualChanger);

    void ApplyQualitySettings(Quality quality) override;

private:
    std::vector<ColorByQuality> colorOptionsForPart1;
    std::vector<ColorByQuality> colorOptionsForPart2;
    std::vector<SpriteByQuality> spriteOptions;
    Images imagesToChangeByColor1;
    Images imagesToChangeByColor2;
    Images imagesToChangeBySprite;
};

}  // namespace menu
