#include "menu/workshop/level_up_flash.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace menu {
namespace {

constexpr float BeatSeconds = 0.2f;

void Flash(Weak<Image> image, float scale, float delay) {
    const auto transform = image->GetTransform();
    Tweens::Kill(image);
    image->SetAlpha(0);
    transform->SetLocalScale(Vector3(0));
    Tweens::Sequence(image)
        .Wait(delay)
        .Append(Tweens::Fade(image, 1, BeatSeconds))
        .Join(Tweens::Scale(transform, scale, BeatSeconds))
        .Append(Tweens::Fade(image, 0.5f, BeatSeconds))
        .Call([image] { image->SetAlpha(0); });
}

}  // namespace

DESCRIBE(WSAnimLevelUp, FIELD(glowCircle), FIELD(flareStar));

void WSAnimLevelUp::PlayAnim() {
    Flash(glowCircle, 4, 0);
    Flash(flareStar, 2.5f, BeatSeconds);
}

}  // namespace menu
