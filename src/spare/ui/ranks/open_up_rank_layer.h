#pragma once

#include "data/records/rank/rank_config.h"
#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "ui/layer.h"

namespace ui {

/// The plain form of the same: a dimmed screen that waits for a tap.
class OpenUpRankLayer : public Component {
public:
    DESCRIBED(OpenUpRankLayer);

    void Init(Shared<RankTypeConverter> rank, Action<> callBack);

private:
    void WhenCreated() override;

    Weak<Button> dimButton;
    Weak<CanvasGroup> canvasGroup;
};

}  // namespace ui
