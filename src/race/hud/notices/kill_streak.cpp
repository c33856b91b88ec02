/*
 * Turns the kills that the car's tracker records into banners shown one at a time. The controller
 * fills two caches with texts and sounds when it starts, then picks an entry for a kill and queues
 * a command that carries it. The command, when executed, fills the banner, starts its presentation
 * and waits. CompleteAnimation, called at the end of the presentation, leads back into the
 * command, which hides the banner and raises OnCompleteProcessed to end its turn.
 */
#include "race/hud/notices/kill_streak.h"

#include <algorithm>

#include "common/text/ui_text_content.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/text/strings.h"
#include "race/items/ability_core.h"
#include "race/tracking/vehicle_action_tracker.h"
#include "race/vehicle/base_car_controller.h"
#include "race/vehicle/player.h"
#include "services/sound/sound_manager.h"

namespace race {

DESCRIBE(KillStreakUi, FIELD(_iconImg), FIELD(_killContentTxt), FIELD(_continuounNumberTxt), FIELD(_canvasGroup),
         FIELD(_onPlayAnimation), FIELD(_onPlayTextAnimation), FIELD(_onPlayEffect), FIELD(OnCompleteAnimation),
         METHOD(CompleteAnimation));
DESCRIBE(KillStreakAnnouncementsController, FIELD(_killStreakUi), FIELD(_combatItemIcon_SO), FIELD(_i2KillKeys),
         FIELD(_audioClipsKill), FIELD(_i2KillAbilityKeys), FIELD(_audioClipsAbilityKill));

namespace {

// A term without text yields a message that names its key, so the gap shows on the banner instead
// of an empty line.
std::string Shouted(const TermKey& term) {
    const std::string text = UITextContent::GetI2(term.Key);
    return Strings::ToUpper(text.empty() ? "Lỗi i2: key " + term.Key : text);
}

}  // namespace

void KillStreakUi::SetInfor(Weak<Sprite> icon, const std::string& content, int comboContinuouns) {
    _iconImg->SetSprite(icon);
    _killContentTxt->SetText(content);
    _continuounNumberTxt->GetObject()->SetActive(comboContinuouns > 0);
    // The fifth kill itself counts as one: six kills arrive as 1 and read X2. Up to five kills the
    // value is 0 or less, and the text stays hidden.
    _continuounNumberTxt->SetText(Format("X{0}", comboContinuouns + 1));
}

void KillStreakUi::PlayAnimation(int comboCount) {
    IsPlayingAnimation = true;
    _onPlayAnimation.Raise();
    _onPlayTextAnimation.Raise(comboCount);
    _onPlayEffect.Raise(comboCount);
}

void KillStreakUi::CompleteAnimation() {
    IsPlayingAnimation = false;
    OnCompleteAnimation.Raise();
}

void TriggerKillStreakCommand::SetDataUi(Weak<Sprite> sprite, const std::string& content, int combo,
                                         int comboContinuouns) {
    _iconSprite = sprite;
    _content = content;
    _combo = combo;
    _comboContinuouns = comboContinuouns;
}

void TriggerKillStreakCommand::Execute() {
    // Subscribed before the animation starts, so that a presentation that completes at once still
    // reaches End.
    _receiver->OnCompleteAnimation += Bind(this, &TriggerKillStreakCommand::End);
    _receiver->SetInfor(_iconSprite, _content, _comboContinuouns);
    _receiver->ActiveVisual(true);
    _receiver->PlayAnimation(_combo);
    if (_audioClip && SoundManager::Instance()) SoundManager::Instance()->PlayOneShotFx(_audioClip);
}

// The receiver is kept, as KillStreakHandler sets it anew on each command it queues.
void TriggerKillStreakCommand::Reset() {
    SetDataUi(nullptr, "", 0, 0);
    _audioClip = nullptr;
}

void TriggerKillStreakCommand::End() {
    // Unsubscribing and hiding come before the event: the next command may start inside it on the
    // same banner, and would otherwise be ended or hidden by this one.
    _receiver->OnCompleteAnimation -= Bind(this, &TriggerKillStreakCommand::End);
    _receiver->ActiveVisual(false);
    OnCompleteProcessed.Raise();
}

void KillStreakAnnouncementsController::KillStreakHandler(Ability::Identity identityType,
                                                          Weak<BaseCarController> attacker,
                                                          Weak<BaseCarController> carTarget, int comboCount) {
    const int streak = std::min(comboCount, MAX_COMBO_COUNT);
    const bool isSingle = comboCount <= SINGLE_KILL;
    // Drops a car's kill of itself. The lookup uses contains, because operator[] below would add
    // an empty entry for a missing key.
    if (attacker == carTarget ||
        !(isSingle ? _killStreakAblilityContentCache.contains(identityType) : _killStreakContentCache.contains(streak)))
        return;

    const auto& [content, sound] =
        isSingle ? _killStreakAblilityContentCache[identityType] : _killStreakContentCache[streak];
    const auto icon =
        _combatItemIcon_SO->GetAchieveCombatIconSource(AbilityCore::ConvertToCombatItemType(identityType));
    const auto command = _killStreakQueue.GetCommand();
    command->SetReceiver(_killStreakUi);
    // The full count goes on, not the capped one: seven kills use the text of streak 5 but pass 7
    // and 2, which shows X3.
    command->SetDataUi(icon, content, comboCount, comboCount - MAX_COMBO_COUNT);
    command->SetAudioClip(sound);
    _killStreakQueue.AddCommand(command);
}

void KillStreakAnnouncementsController::WhenStarted() {
    // The first term belongs to a streak of 2, so four terms fill keys 2 to 5. A term without a
    // matching clip is announced silently.
    for (int index = 0; index < std::ssize(_i2KillKeys); ++index) {
        _killStreakContentCache[index + COMBO_LIST_INDEX_OFFSET] = {
            Shouted(_i2KillKeys[index]) + " !!",
            index < std::ssize(_audioClipsKill) ? _audioClipsKill[index] : nullptr};
    }
    for (const auto& [item, term] : _i2KillAbilityKeys)
        _killStreakAblilityContentCache[item].Content = Shouted(term) + "!!";
    for (const auto& [item, sound] : _audioClipsAbilityKill) {
        // A sound without a text is left out; adding it would create an entry with empty content
        // that passes the handler's check.
        if (_killStreakAblilityContentCache.contains(item)) _killStreakAblilityContentCache[item].Sound = sound;
    }

    const auto car = Player::CurrentCar();
    if (car && car->ActionTracker)
        car->ActionTracker->RegisterRecordKill(Bind(this, &KillStreakAnnouncementsController::KillStreakHandler));
}

}  // namespace race
