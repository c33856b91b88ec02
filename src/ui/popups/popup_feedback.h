#pragma once

#include <string>

#include "engine/animation/tween.h"
#include "engine/gui/text/text.h"
#include "ui/layers/layer_base.h"

namespace ui {

struct PopupFeedBackData {
    std::string Content;
    std::string SubContent;
};

/// A short notice above the stack, which fades in, stays for a moment and closes itself.
class PopupFeedback : public LayerBase {
public:
    DESCRIBED(PopupFeedback);

    void SetupData(PopupFeedBackData data);

private:
    void WhenCreated() override;

    Weak<Text> _textContent1;
    Weak<Text> _textContent2;
    Weak<Transform> panel;
    float fadeDuration = 0.5f;
    float showDuration = 2;
    Tween sequence;
};

Task<> ShowPopupFeedback(std::string content, std::string subContent = {}, Action<> onDone = {});

namespace PopupFeedbackHelper {

/// One line of finished text.
inline void ShowPopupFeedback(std::string content) {
    ui::ShowPopupFeedback(std::move(content));
}

}  // namespace PopupFeedbackHelper

}  // namespace ui
