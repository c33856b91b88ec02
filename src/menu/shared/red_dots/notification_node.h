#pragma once

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "menu/shared/red_dots/notification_tree.h"

namespace menu {

/// The pulse of a red dot, for as long as it is shown.
class NotificationAnimation : public Component {
public:
    DESCRIBED(NotificationAnimation);

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override { _sequence.Kill(); }

    float _minScale = 0.8f;
    float _duration = 1;
    Vector3 _baseScale;
    Tween _sequence;
};

/// A red dot. It lies on the dot's own object, registers itself and starts hidden; `SetState` lights it:
///
///     mailDot->SetState(hasNewMail);
///
/// In a list's cell its template has no id. The screen gives it one each time that it fills the cell, with `SetId`.
class NotificationNode : public Component {
public:
    DESCRIBED(NotificationNode);

    const std::string& Id() const { return configuration.Id; }
    const NodeConfiguration& Configuration() const { return configuration; }
    /// Leaves the former id, and registers under this one. A parent that is left out stays as it is.
    void SetId(std::string_view id);
    void SetId(std::string_view id, std::string_view parentId);

    /// Lights or clears the dot through the tree. A dot that is not registered stays as it is.
    void SetState(bool isActive);

    void RegisterWithNotificationSystem();
    void UnregisterFromNotificationSystem();
    void SetVisibility(bool isVisible);
    void SetScale(Vector3 scale);
    void SetAnimationEnabled(bool isEnabled);

private:
    void WhenCreated() override;
    void WhenDestroyed() override;
    /// Until the player has seen the quests open, their dots show whether they are.
    void CheckUnlockMission();

    NodeConfiguration configuration;
    Weak<Image> notificationIcon;  ///< On the same object. A dot without one never shows or hides itself.
    Weak<NotificationAnimation> animationScaler;
    Weak<Transform> iconTransform;
};

namespace NotificationNodeHelper {

/// An id from any text: a mail's id, a friend's account.
std::string GenerateId(std::string_view key);

}  // namespace NotificationNodeHelper

}  // namespace menu
