#pragma once

#include "engine/gui/canvas.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"

// Each of these does nothing when its widget is absent.
namespace data::QuorUtils {

inline Weak<Text> TrySetText(Weak<Text> text, std::string content) {
    if (text) text->SetText(std::move(content));
    return text;
}
/// An absent sprite leaves the image as it is, and gives nothing.
inline Weak<Image> TrySetSprite(Weak<Image> image, Weak<Sprite> sprite) {
    if (!image || !sprite) return nullptr;

    image->SetSprite(sprite);
    return image;
}
inline void TrySetActive(Weak<SceneMember> member, bool isActive) {
    if (member) member->GetObject()->SetActive(isActive);
}
inline void TrySetInteractable(Weak<Control> host, bool isOn) {
    if (host) host->SetInteractable(isOn);
}
inline void TryAddListener(Weak<Button> host, Action<> action) {
    if (host) host->OnClick += std::move(action);
}
inline void TryEnable(Weak<Image> host, bool isEnable) {
    if (host) host->SetEnabled(isEnable);
}
inline void TrySetAlpha(Weak<CanvasGroup> host, float value) {
    if (host) host->SetAlpha(value);
}

/// Locks the button for a second. It stays locked unless `mono` is active and enabled all that time.
void PreventDoubleClick(Weak<Component> mono, Weak<Button> btn);
/// Locks it for so many scaled seconds, and needs no host.
Task<> PreventDoubleClickAsync(Weak<Button> btn, int sec);

}  // namespace data::QuorUtils
