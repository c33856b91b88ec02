#pragma once

#include <string>

#include "engine/gui/canvas.h"
#include "engine/gui/text/text.h"
#include "ui/layer.h"

namespace ui {

/// The base of panels that take their width from a text: once when they start, or in every frame.
class TextPanelFitter : public Component {
public:
    DESCRIBED(TextPanelFitter);

    virtual void SetSizePanelSyncText() = 0;

protected:
    /// `narrowWidth` is what `Option3` makes of a text below the limit.
    void Fit(Weak<RectTransform> panel, Vector2 textSize, float narrowWidth) const;

private:
    void WhenStarted() override { SetSizePanelSyncText(); }
    void EachFrame() override;

    float AddSpace = 80;
    bool Left = false;  ///< The edge that stays where it is.
    bool Right = false;
    bool Option1 = false;  ///< A panel that hangs on an edge stops at the limit, and then follows the text's height.
    bool Option2 = false;  ///< Centred, with no limit.
    bool Option3 = false;  ///< Always limited and following the height, and hung on no edge.
    float LimitWidth = 0;
    float Multiplication = 1;  ///< The panel's height for each unit of the text's.
    bool IsCheckRealTime = false;
};

/// Goes by the size of the text's rectangle.
class Text2 : public TextPanelFitter {
public:
    DESCRIBED(Text2);

    void SetSizePanelSyncText() override;

private:
    Weak<RectTransform> rectTransform;
    Weak<RectTransform> textRect;
};

/// Goes by the size that the text would like.
class TextAndSize : public TextPanelFitter {
public:
    DESCRIBED(TextAndSize);

    void SetSizePanelSyncText() override;

private:
    Weak<RectTransform> panelRect;
    Weak<Text> text;
    float MinWidth = 0;
};

/// Keeps a panel around a label. If the panel can fade, it may be shown on demand, and the next press hides it.
class PanelSizeController : public Component {
public:
    DESCRIBED(PanelSizeController);

    /// After the label's text has changed. It takes a frame.
    void SetSizePanel();
    /// Shows it, or hides it.
    void SetActivePanel();
    void HidePanel();

private:
    void WhenCreated() override { SetSizePanel(); }
    void EachFrame() override;

    Weak<RectTransform> panel;
    Weak<CanvasGroup> panelGroup;
    Weak<RectTransform> textRect;
    Vector2 padding;
};

/// Makes a chat item as high as its message.
class ChatUpdateSizeChatItem : public Component {
public:
    DESCRIBED(ChatUpdateSizeChatItem);

    /// Call it when the label has its text.
    void SetText();

private:
    void WhenCreated() override { SetEnabled(IsEnabled() && textReferent && RectTransform::Of(this)); }

    Weak<Text> textReferent;
    float minimumHeight = 140;
    float addHeight = 40;
};

}  // namespace ui
