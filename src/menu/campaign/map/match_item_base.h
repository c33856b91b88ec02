#pragma once

#include <vector>

#include "engine/gui/controls/toggle.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/campaign/map/match_item_animation.h"
#include "menu/campaign/map/match_item_data.h"
#include "menu/shared/tutorial_targets/target_ui_tutorial.h"
#include "services/events/slots.h"
#include "services/sound/sound_define.h"

namespace menu {

/// A picture for one state of a stage.
struct MatchStateSprite {
    DESCRIBED(MatchStateSprite);

    services::MatchState MatchState{};
    Weak<engine::Sprite> Sprite{};
    Vector3 Scale{1, 1, 1};
};

/// A cell of the campaign map. The first tap chooses it, and the second goes on to the race.
class MatchItem_Base : public Component, public IPressHandler, public IClickHandler {
public:
    DESCRIBED(MatchItem_Base);

    virtual void LoadMatchData(Shared<MatchItemData> match);

    Shared<MatchItemData> Data() const { return _matchItemData; }
    Weak<engine::Toggle> Toggle() const { return _toggle; }

    void OnPointerDown(const PointerEvent&) override { _wasOnAtPress = _toggle->IsOn() && _toggle->IsInteractable(); }
    void OnPointerClick(const PointerEvent&) override;

protected:
    void WhenCreated() override;
    void WhenStarted() override;
    void WhenDisabled() override;

    virtual void OnToggleValueChange(bool isOn);
    /// The cell has opened.
    virtual void OnShowPopupReady();
    virtual std::string PowerText() const;
    /// Lights the cell by its state. A stage that has been passed glows only while it is chosen.
    virtual void LoadGlowData();

    bool IsLocked() const { return _matchItemData->MatchState == MatchState::Locked; }
    bool IsUnlockedPass() const;
    /// That of its state, except that a stage which was lost still looks like the next to win.
    MatchState Look() const;
    void LoadMatchAnimation();
    void ShowState();
    Weak<MatchItemAnimation> Animation() const { return _matchItemAnimation; }
    SoundDefine UnlockSound() const { return _unlockSound; }
    Weak<Image> RootImage() const { return _rootImage; }
    Weak<Transform> Glow() const { return _glowParent; }

private:
    void OnDuringSelect(bool onDuringSelect) { _toggle->SetInteractable(!onDuringSelect); }
    void OnEquipedCarPowerChange(int value);
    void AnimateMatchItemScale(Vector3 targetScale, float duration);
    /// The slot through which the tutorials ask for this stage, if they do.
    const Provider<Weak<TargetUiTutorialTap>()>* TutorialSlot() const;

    Weak<TargetUiTutorialTap> _targetUiTutorial;
    Weak<Image> _rootImage;
    Weak<engine::Toggle> _toggle;
    Weak<Image> _matchItemImage;
    Weak<Sprite> _matchDefaultSprite;
    std::vector<MatchStateSprite> _matchStateSprites;
    Weak<Text> _powerText;
    // Each is in a row of its own. What wins the stage shows until there is a best time.
    Weak<Text> _raceTimeText;
    Weak<Text> _goalText;
    SoundDefine _openSound;
    SoundDefine _unlockSound;
    Weak<Material> _grayScaleMaterial;
    std::vector<Weak<Image>> _grayScaleImages;
    Weak<Transform> _glowParent;
    std::vector<Weak<Image>> _glowImages;
    std::vector<MatchStateSprite> _glowImageSprites;
    Weak<MatchItemAnimation> _matchItemAnimation;

    Shared<MatchItemData> _matchItemData;
    bool _currentToggleValue = false;
    bool _isOpen = false;  ///< By its last animation.
    bool _wasOnAtPress = false;
};

/// The entry for a state; the first when none matches.
template <class Entry>
const Entry& EntryFor(const std::vector<Entry>& entries, MatchState state) {
    const auto found = std::ranges::find(entries, state, &Entry::MatchState);
    return found == entries.end() ? entries.at(0) : *found;
}

}  // namespace menu
