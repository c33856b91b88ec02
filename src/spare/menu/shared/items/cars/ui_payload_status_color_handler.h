#pragma once

#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// The same bar for a load that the screen works out itself.
class UIPayloadStatusColorHandler : public Component {
public:
    DESCRIBED(UIPayloadStatusColorHandler);

    /// The load as a part of the capacity.
    void SetPayloadUIStatus(float progress);
    void SetPayloadProgressUI(float progress) { payloadInnerImg->SetFillAmount(progress); }

private:
    Weak<Text> payloadCapacityTxt;
    Weak<Image> payloadInnerImg;
    Weak<Image> payloadOuterImg;
    Color normalColorTxt = Colors::White;
    Color overloadColorTxt = Colors::Red;
    Color normalColorInner = Colors::White;
    Color overloadColorInner = Colors::Red;
    Color normalColorOuter = Colors::White;
    Color overloadColorOuter = Colors::Red;
};

}  // namespace menu
