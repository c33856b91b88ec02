#include "spare/ui/fitters/text_panels.h"

#include <algorithm>

#include "common/time/delays.h"
#include "engine/core/describe.h"
#include "engine/platform/input.h"
#include "ui/setters/safe_setters.h"

namespace ui {

DESCRIBE(TextPanelFitter, FIELD(AddSpace), FIELD(Left), FIELD(Right), FIELD(Option1), FIELD(Option2), FIELD(Option3),
         FIELD(LimitWidth), FIELD(Multiplication), FIELD(IsCheckRealTime), METHOD(SetSizePanelSyncText));
DESCRIBE(Text2, FIELD(rectTransform).Optional(), FIELD(textRect).Optional());
DESCRIBE(TextAndSize, FIELD(panelRect).Optional(), FIELD(text).Optional(), FIELD(MinWidth));
DESCRIBE(PanelSizeController, FIELD(panel), FIELD(panelGroup).Optional(), FIELD(textRect), FIELD(padding),
         METHOD(SetSizePanel), METHOD(SetActivePanel), METHOD(HidePanel));
DESCRIBE(ChatUpdateSizeChatItem, FIELD(textReferent).Optional(), FIELD(minimumHeight), FIELD(addHeight),
         METHOD(SetText));

namespace {

void HangAt(RectTransform& panel, float x) {
    panel.SetPivot({x, panel.Pivot().y});
    panel.SetAnchors({x, panel.AnchorMin().y}, {x, panel.AnchorMax().y});
}

}  // namespace

void TextPanelFitter::Fit(Weak<RectTransform> panel, Vector2 textSize, float narrowWidth) const {
    const bool isTooWide = textSize.x >= LimitWidth;
    const float textHeight = textSize.y * Multiplication;
    Vector2 size(textSize.x, panel->SizeDelta().y);
    if (Option1 && (Left || Right) && isTooWide) size = {LimitWidth, textHeight};
    if (Option2) {
        size.x = textSize.x;
        HangAt(*panel, 0.5f);
    }
    if (Option3) {
        size = {isTooWide ? LimitWidth : narrowWidth, textHeight};
    } else if (Left || Right) {
        HangAt(*panel, Left ? 0 : 1);
    }
    panel->SetSizeDelta({size.x + AddSpace, size.y});
}

void TextPanelFitter::EachFrame() {
    if (IsCheckRealTime) SetSizePanelSyncText();
}

void Text2::SetSizePanelSyncText() {
    if (!rectTransform || !textRect) return;
    Layout::FlushFor(textRect);
    Fit(rectTransform, textRect->Size(), textRect->Width());
}

void TextAndSize::SetSizePanelSyncText() {
    if (panelRect && text) Fit(panelRect, {text->PreferredWidth(), text->PreferredHeight()}, MinWidth);
}

void PanelSizeController::SetSizePanel() {
    Helper::DelayFrame(this, 1, [this] {
        Layout::FlushFor(textRect);
        panel->SetSize(textRect->Size() + padding);
    });
}

void PanelSizeController::SetActivePanel() {
    QuorUtils::TrySetAlpha(panelGroup, panelGroup && panelGroup->Alpha() == 0 ? 1 : 0);
}

void PanelSizeController::HidePanel() {
    QuorUtils::TrySetAlpha(panelGroup, 0);
}

void PanelSizeController::EachFrame() {
    if (panelGroup && panelGroup->Alpha() == 1 && Input::PointerWentDown()) HidePanel();
}

void ChatUpdateSizeChatItem::SetText() {
    RectTransform::Of(this)->SetHeight(std::max(textReferent->PreferredHeight() + addHeight, minimumHeight));
}

}  // namespace ui
