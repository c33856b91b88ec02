#include "spare/ui/motion/arrow_effect_sequence.h"

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"

namespace ui {

DESCRIBE(ArrowEffectSequence, FIELD(images), FIELD(timeSequence), FIELD(timeDelay));

void ArrowEffectSequence::WhenCreated() {
    if (images.empty()) return;

    const float step = timeSequence / static_cast<float>(images.size());
    const float fadeSeconds = step / 2;
    const Tween pass = Tweens::Sequence(this).Repeat(Tween::Forever);
    float start = 0;
    for (const auto& image : images) {
        // The fade out is no part of the pass, so it runs on into the rest.
        const auto fadeOut = Bind(image, [image, fadeSeconds] { Tweens::Fade(image, 0, fadeSeconds); });
        pass.Insert(start, Tweens::Fade(image, 1, fadeSeconds).From(0).OnComplete(fadeOut));
        start += step / 3;
    }
    pass.Wait(timeDelay);
}

}  // namespace ui
