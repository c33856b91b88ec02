#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "services/events/slots.h"
#include "ui/layer.h"

namespace ui {

/// The pulse of a button's highlight when a reward has flown into it.
class TakeItemEffector : public Component {
public:
    DESCRIBED(TakeItemEffector);

    /// A pulse that is under way is dropped, with its callback.
    void OnTakeItem(Action<> callBack = {});
    void ResetEffect();

private:
    Weak<Image> _imageEffect;
    float _duration = 0.3f;
    Ease _easeDo = Ease::Linear;

    Tween sequence;
};

}  // namespace ui
