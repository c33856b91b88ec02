/*
 * Shows a toast of one or two lines that goes away by itself. `ShowPopupFeedback` opens the layer
 * and hands the texts to `SetupData`, which fills the labels and starts a sequence that ends by
 * hiding the layer.
 */
#include "ui/popups/popup_feedback.h"

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "ui/layers/open_layer.h"

namespace ui {

DESCRIBE(PopupFeedback, FIELD(_textContent1), FIELD(_textContent2), FIELD(panel), FIELD(fadeDuration),
         FIELD(showDuration));

void PopupFeedback::WhenCreated() {
    LayerBase::WhenCreated();
    GetObject()->SetActive(false);
}

void PopupFeedback::SetupData(PopupFeedBackData data) {
    const bool hasTwoLines = !data.SubContent.empty();
    // A single text goes into the second label, and the first is switched off.
    _textContent1->GetObject()->SetActive(hasTwoLines);
    _textContent1->SetText(hasTwoLines ? data.Content : "");
    _textContent2->SetText(hasTwoLines ? data.SubContent : data.Content);

    // A sequence left from an earlier toast would otherwise run on and hide the new text too soon.
    sequence.Kill();
    // With the default durations this takes 0.5 + 2 + 0.5 = 3 seconds, as the scaling runs
    // alongside the first fade.
    sequence = Tweens::Sequence(this)
                   .Append(Tweens::Fade(Group(), 1, fadeDuration).From(0))
                   .Join(Tweens::Scale(panel, 1, fadeDuration).From(0))
                   .Wait(showDuration)
                   .Append(Tweens::Fade(Group(), 0, fadeDuration))
                   .OnComplete(Bind(this, [this] { SetShowOrHide(false, true); }));
}

Task<> ShowPopupFeedback(std::string content, std::string subContent, Action<> onDone) {
    const auto setUp = [content, subContent](PopupFeedback& layer) { layer.SetupData({content, subContent}); };
    return OpenLayer<PopupFeedback>(ShowLayerData::Build(LayerType::PopupFeedback, ShowLayerType::PopupNotStack), setUp,
                                    std::move(onDone));
}

}  // namespace ui
