#include "menu/shared/locks/lock_tab.h"

#include <chrono>
#include <map>

#include "common/events/static_event_broker.h"
#include "common/text/text_extensions.h"
#include "common/text/ui_text_content.h"
#include "data/config/unlock_queries.h"
#include "engine/core/date_time.h"
#include "engine/core/describe.h"
#include "engine/core/global.h"
#include "engine/platform/preferences.h"
#include "menu/shared/events/tutorial_events.h"
#include "net/store/player.h"
#include "net/store/progress/tutorials.h"
#include "services/events/store_events.h"
#include "ui/popups/popup_feedback.h"
#include "ui/setters/safe_setters.h"

namespace menu {
namespace {

using Tab = LockTab::Tab;

constexpr const char* PlainLevelTerm = "Lv.{0}";
constexpr const char* FallbackMessage = "<color=#FFB300>{0}</color> will be unlocked after stage {1}";

std::string_view NameTermOf(Tab tab) {
    switch (tab) {
        case Tab::Shop: return "ui_main_bottom_shop";
        case Tab::Workshop: return "ui_workshop_tittle";
        case Tab::Showroom: return "ui_showroom_showroom";
        case Tab::Chat: return "ui_main_sidebar_friend_chat";
        case Tab::Garage: return "ui_main_bottom_garage";
        case Tab::Chest: return "ui_main_bottom_chest";
        case Tab::Market: return "ui_market_marketplace";
        case Tab::MarketSell: return "ui_garage_upgrade_sell_title";
        case Tab::DailyQuest: return "ui_main_sidebar_mission";
        case Tab::Collection: return "ui_profile_collection";
        case Tab::PvP: return {};
    }
    return {};
}

std::string DisplayName(Tab tab) {
    const auto name = UITextContent::GetI2(NameTermOf(tab));
    return name.empty() ? EnumName(tab) : TorvicExtensions::ToUpperFirst(name);
}

bool IsByLevel(const Shared<UnlockObject>& rule) {
    return rule && rule->UnlockMethod == UnlockMethod::Level;
}

/// The level or stage to reach. Other kinds of rule have no number.
std::optional<int> RequirementOf(const Shared<UnlockObject>& rule) {
    if (!IsByLevel(rule) && !(rule && rule->UnlockMethod == UnlockMethod::Progression)) return std::nullopt;
    return ConfigData::GetUnlockRequirement(rule);
}

void ShowRequirement(Tab tab, std::string_view messageTerm) {
    const auto requirement = RequirementOf(LockTab::RuleOf(tab));
    if (!requirement) return;

    const auto message = UITextContent::GetI2(messageTerm);
    ShowPopupFeedback(
        UITextContent::StringFormat(message.empty() ? FallbackMessage : message, DisplayName(tab), *requirement));
}

template <class T>
void SetEnabledIfAny(Weak<T> component, bool isEnabled) {
    if (component) component->SetEnabled(isEnabled);
}

}  // namespace

DESCRIBE_ENUM(LockTab::Tab, Shop, Workshop, Showroom, Chat, Garage, Chest, Market, MarketSell, DailyQuest, Collection,
              PvP);
DESCRIBE(LockTab, FIELD(_tab), FIELD(_toggle).Optional(), FIELD(_button).Optional(), FIELD(_grayIcon).Optional(),
         FIELD(_lock).Optional(), FIELD(_name).Optional(), FIELD(_requirementTxt).Optional(),
         FIELD(_unlockAnim).Optional(), FIELD(_enablePopUp), FIELD(_popUpFeedbackBtn).Optional(),
         FIELD(_unlockAnimOnEnable), FIELD(_progression_require_I2), FIELD(_level_require_I2), FIELD(_popUpI2),
         FIELD(_popUpLvI2), FIELD(OnStartUnlocked), FIELD(OnStartLocked));

Shared<UnlockObject> LockTab::RuleOf(Tab tab) {
    return ConfigData::GetUnlockObject(EnumName(tab));
}

bool LockTab::IsUnlocked(Tab tab) {
    return ConfigData::IsUnlocked(RuleOf(tab), DataManagerStatic::PlayerData());
}

bool LockTab::TellIfLocked(Tab tab) {
    if (IsUnlocked(tab)) return false;

    ShowRequirement(tab, IsByLevel(RuleOf(tab)) ? "ui_feedback_unlockfeature_2" : "ui_feedback_unlockfeature");
    return true;
}

void LockTab::WhenCreated() {
    if (!_unlockAnimOnEnable) Broker().OnCompleteLoadingMainMenu += Bind(this, &LockTab::PlayAnim);
    EventManager::CallUnlockFeature += Bind(this, &LockTab::OnLevelChange);
    // Another device may have opened it.
    EventManager::UpdateLocalDataDone += Bind(this, [this] {
        if (!IsActiveAndEnabled() || IsUnlocked(_tab) == _isUnlocked) return;
        HandleState();
        PlayAnim();
    });
    if (_popUpFeedbackBtn) _popUpFeedbackBtn->OnClick += Bind(this, &LockTab::PopUpFeedback);
}

void LockTab::WhenDestroyed() {
    Broker().OnCompleteLoadingMainMenu -= Bind(this, &LockTab::PlayAnim);
    EventManager::CallUnlockFeature -= Bind(this, &LockTab::OnLevelChange);
}

void LockTab::HandleState() {
    const auto rule = RuleOf(_tab);
    if (!rule || rule->UnlockMethod == UnlockMethod::None) return Unlock();

    _isUnlocked = IsUnlocked(_tab);
    _isAnimPlayed = Preferences::GetInt(EnumName(_tab)) != 0;
    (_isUnlocked ? OnStartUnlocked : OnStartLocked).Raise();

    SetEnabledIfAny(_grayIcon, !_isUnlocked);
    QuorUtils::TrySetActive(_lock, !_isUnlocked);
    QuorUtils::TrySetActive(_name, !_isUnlocked);
    SetEnabledIfAny(_toggle, _isUnlocked);
    SetEnabledIfAny(_button, _isUnlocked);
    QuorUtils::TrySetActive(_popUpFeedbackBtn, _enablePopUp && !_isUnlocked);
    QuorUtils::TrySetActive(_unlockAnim, !_isUnlocked || !_isAnimPlayed);

    if (!_isUnlocked) WriteRequirement(rule);
    if (_unlockAnimOnEnable) PlayAnim();
}

void LockTab::WriteRequirement(const Shared<UnlockObject>& rule) {
    const auto requirement = RequirementOf(rule);
    if (!_requirementTxt || !requirement) return;

    const std::string term = _tab == Tab::Chat ? PlainLevelTerm
                             : IsByLevel(rule) ? _level_require_I2
                                               : _progression_require_I2;
    _requirementTxt->SetText(UITextContent::StringFormat(UITextContent::GetI2(term), *requirement));
}

void LockTab::Unlock() {
    QuorUtils::TrySetActive(_lock, false);
    QuorUtils::TrySetActive(_name, false);
    QuorUtils::TrySetActive(_unlockAnim, false);
    QuorUtils::TrySetActive(_popUpFeedbackBtn, false);
    SetEnabledIfAny(_toggle, true);
    SetEnabledIfAny(_button, true);
}

void LockTab::PlayAnim() {
    if (_isAnimPlayed || !_isUnlocked) return;

    Preferences::SetInt(EnumName(_tab), 1);
    _isAnimPlayed = true;
    if (_unlockAnim) {
        QuorUtils::TrySetActive(_unlockAnim, true);
        _unlockAnim->Play();
    }
    DataManagerStatic::UnlockTabAnim(EnumName(_tab));
}

void LockTab::OnLevelChange() {
    if (IsByLevel(RuleOf(_tab))) {
        HandleState();
        PlayAnim();
    }
    EventManager::EndUnlockFeature.Raise();
}

void LockTab::PopUpFeedback() {
    ShowRequirement(_tab, IsByLevel(RuleOf(_tab)) ? _popUpLvI2 : _popUpI2);
}

bool FlagHelper::CheckFlag(const Component& mono, std::string_view method) {
    struct LastRuns {
        std::map<std::pair<std::uint64_t, std::string>, DateTime> Times;
    };
    auto& times = Global<LastRuns>().Times;

    const auto now = DateTime::UtcNow();
    const auto [run, isFirst] = times.try_emplace({mono.GetIdentity().Number(), std::string(method)}, now);
    const bool isRecent = isFirst || now - run->second < TimeSpan::FromMilliseconds(500);
    run->second = now;
    return isRecent;
}

}  // namespace menu
