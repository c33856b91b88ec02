#pragma once

#include <map>
#include <string>
#include <vector>

#include "common/flow/commands.h"
#include "engine/audio/audio_clip.h"
#include "engine/content/terms.h"
#include "engine/core/dictionary.h"
#include "engine/core/event.h"
#include "engine/gui/canvas.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "engine/scene/component.h"
#include "race/basics/ability.h"
#include "race/layer.h"
#include "ui/icons/icon_tables.h"

namespace race {

class BaseCarController;

/// The banner of a kill. Content binds its events to the presentation, which must end with `CompleteAnimation`.
class KillStreakUi : public Component {
public:
    DESCRIBED(KillStreakUi);

    /// The multiplier shows when `comboContinuouns`, the kills beyond five, is above 0.
    void SetInfor(Weak<Sprite> icon, const std::string& content, int comboContinuouns);
    void PlayAnimation(int comboCount);
    void CompleteAnimation();
    void ActiveVisual(bool active) { _canvasGroup->SetAlpha(active ? 1 : 0); }

    Event<> OnCompleteAnimation;
    bool IsPlayingAnimation = false;

private:
    Weak<Image> _iconImg;
    Weak<Text> _killContentTxt;
    Weak<Text> _continuounNumberTxt;
    Weak<CanvasGroup> _canvasGroup;
    Event<> _onPlayAnimation;
    Event<int> _onPlayTextAnimation;
    Event<int> _onPlayEffect;
};

/// One announcement, from its turn in the queue until the banner has gone.
class TriggerKillStreakCommand : public Tracked, public ICommand, public ICommandQueue, public IReset {
public:
    void SetReceiver(Weak<KillStreakUi> receiver) { _receiver = receiver; }
    void SetDataUi(Weak<Sprite> sprite, const std::string& content, int combo, int comboContinuouns);
    void SetAudioClip(Weak<AudioClip> audioClip) { _audioClip = audioClip; }

    void Execute() override;
    /// An announcement cannot be taken back.
    void Undo() override {}
    void Reset() override;

private:
    void End();

    Weak<KillStreakUi> _receiver;
    Weak<Sprite> _iconSprite;
    std::string _content;
    int _combo = 0;
    int _comboContinuouns = 0;
    Weak<AudioClip> _audioClip;
};

/// Announces the player's kills, one after another. A kill that the tables have no text for is skipped.
class KillStreakAnnouncementsController : public Component {
public:
    DESCRIBED(KillStreakAnnouncementsController);

    static constexpr int MAX_COMBO_COUNT = 5;
    static constexpr int SINGLE_KILL = 1;
    static constexpr int COMBO_LIST_INDEX_OFFSET = 2;

    void KillStreakHandler(Ability::Identity identityType, Weak<BaseCarController> attacker,
                           Weak<BaseCarController> carTarget, int comboCount);

private:
    struct Announcement {
        std::string Content;
        Weak<AudioClip> Sound;
    };

    void WhenStarted() override;

    Weak<KillStreakUi> _killStreakUi;
    Weak<CombatItemIconSO> _combatItemIcon_SO;
    std::vector<TermKey> _i2KillKeys;  ///< For streaks of 2, 3, 4 and more, as are the next.
    std::vector<Weak<AudioClip>> _audioClipsKill;
    Dictionary<Ability::Identity, TermKey> _i2KillAbilityKeys;
    Dictionary<Ability::Identity, Weak<AudioClip>> _audioClipsAbilityKill;

    std::map<int, Announcement> _killStreakContentCache;
    std::map<Ability::Identity, Announcement> _killStreakAblilityContentCache;
    CommandQueue<TriggerKillStreakCommand> _killStreakQueue;
};

}  // namespace race
