#include "menu/shared/red_dots/notification_node.h"

#include "data/config/unlock_queries.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/platform/preferences.h"
#include "engine/text/strings.h"
#include "menu/shared/events/tutorial_events.h"
#include "menu/shared/red_dots/notification_system.h"
#include "net/store/player.h"

namespace menu {
namespace {

constexpr const char* QuestFeature = "DailyQuest";

}  // namespace

DESCRIBE(NotificationAnimation, FIELD(_minScale), FIELD(_duration));
DESCRIBE(NotificationNode, FIELD(configuration), FIELD(notificationIcon).Optional(), FIELD(animationScaler).Optional(),
         FIELD(iconTransform).Optional());

void NotificationAnimation::WhenCreated() {
    _baseScale = GetTransform()->LocalScale();
}

void NotificationAnimation::WhenEnabled() {
    GetTransform()->SetLocalScale(_baseScale);
    _sequence = Tweens::Scale(GetTransform(), _baseScale * _minScale, _duration).Repeat(Tween::Forever, Loop::Yoyo);
}

void NotificationNode::WhenCreated() {
    if (!notificationIcon) notificationIcon = Find<Image>();
    if (!animationScaler) animationScaler = Find<NotificationAnimation>();
    if (!iconTransform && notificationIcon) iconTransform = notificationIcon->GetTransform();

    EventManager::EndUnlockFeature += Bind(this, &NotificationNode::CheckUnlockMission);
    RegisterWithNotificationSystem();
    SetVisibility(false);
}

void NotificationNode::WhenDestroyed() {
    EventManager::EndUnlockFeature -= Bind(this, &NotificationNode::CheckUnlockMission);
    UnregisterFromNotificationSystem();
}

void NotificationNode::SetId(std::string_view id) {
    SetId(id, configuration.ParentId);
}

void NotificationNode::SetId(std::string_view id, std::string_view parentId) {
    const bool showsOtherItem = !Id().empty() && Id() != id;
    UnregisterFromNotificationSystem();
    configuration = {std::string(id), std::string(parentId)};
    if (const auto system = NotificationSystem::Instance())
        showsOtherItem ? system->TakeOver(this) : system->Register(this);
}

void NotificationNode::SetState(bool isActive) {
    if (const auto system = NotificationSystem::Instance()) system->SetState(Id(), isActive);
}

void NotificationNode::RegisterWithNotificationSystem() {
    if (const auto system = NotificationSystem::Instance()) system->Register(this);
}

void NotificationNode::UnregisterFromNotificationSystem() {
    const auto system = NotificationSystem::Instance();
    if (system && system->IsRegistered(*this)) system->Unregister(Id());
}

void NotificationNode::SetVisibility(bool isVisible) {
    if (notificationIcon) GetObject()->SetActive(isVisible);
    CheckUnlockMission();
}

void NotificationNode::SetScale(Vector3 scale) {
    if (iconTransform) iconTransform->SetLocalScale(scale);
}

void NotificationNode::SetAnimationEnabled(bool isEnabled) {
    if (animationScaler) animationScaler->SetEnabled(isEnabled);
}

void NotificationNode::CheckUnlockMission() {
    if (Id().find("MISSION") == std::string::npos || Preferences::GetInt(QuestFeature) != 0) return;
    GetObject()->SetActive(ConfigData::IsUnlocked(QuestFeature, DataManagerStatic::PlayerData()));
}

std::string NotificationNodeHelper::GenerateId(std::string_view key) {
    return Strings::ToUpper(key);
}

}  // namespace menu
