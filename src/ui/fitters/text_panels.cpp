#include "ui/fitters/text_panels.h"

#include <algorithm>

#include "engine/core/describe.h"

namespace ui {

DESCRIBE(TextPanelFitter, FIELD(_addSpace), FIELD(_left), FIELD(_right), FIELD(_option1), FIELD(_option2),
         FIELD(_option3), FIELD(_limitWidth), FIELD(_multiplication), FIELD(_isCheckRealTime),
         METHOD(SetSizePanelSyncText));
DESCRIBE(Text2, FIELD(_rectTransform).Optional(), FIELD(_textRect).Optional());
DESCRIBE(TextAndSize, FIELD(_panelRect).Optional(), FIELD(_text).Optional(), FIELD(_minWidth));
DESCRIBE(ChatUpdateSizeChatItem, FIELD(_textReferent).Optional(), FIELD(_minimumHeight), FIELD(_addHeight),
         METHOD(SetText));

namespace {

void HangAt(RectTransform& panel, float x) {
    panel.SetPivot({x, panel.Pivot().y});
    panel.SetAnchors({x, panel.AnchorMin().y}, {x, panel.AnchorMax().y});
}

}  // namespace

void TextPanelFitter::Fit(Weak<RectTransform> panel, Vector2 textSize, float narrowWidth) const {
    const bool isTooWide = textSize.x >= _limitWidth;
    const float textHeight = textSize.y * _multiplication;
    Vector2 size(textSize.x, panel->SizeDelta().y);
    if (_option1 && (_left || _right) && isTooWide) size = {_limitWidth, textHeight};
    if (_option2) {
        size.x = textSize.x;
        HangAt(*panel, 0.5f);
    }
    if (_option3) {
        size = {isTooWide ? _limitWidth : narrowWidth, textHeight};
    } else if (_left || _right) {
        HangAt(*panel, _left ? 0 : 1);
    }
    panel->SetSizeDelta({size.x + _addSpace, size.y});
}

void TextPanelFitter::EachFrame() {
    if (_isCheckRealTime) SetSizePanelSyncText();
}

void Text2::SetSizePanelSyncText() {
    if (!_rectTransform || !_textRect) return;
    Layout::FlushFor(_textRect);
    Fit(_rectTransform, _textRect->Size(), _textRect->Width());
}

void TextAndSize::SetSizePanelSyncText() {
    if (_panelRect && _text) Fit(_panelRect, {_text->PreferredWidth(), _text->PreferredHeight()}, _minWidth);
}

void ChatUpdateSizeChatItem::SetText() {
    RectTransform::Of(this)->SetHeight(std::max(_textReferent->PreferredHeight() + _addHeight, _minimumHeight));
}

}  // namespace ui
