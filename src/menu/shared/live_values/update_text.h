#pragma once

#include <optional>

#include "data/records/enums/economy_enums.h"
#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// On a text: the player's gold, cash or showroom money. A change counts up or down in a second. An income waits for
/// the icons that fly to it, if whatever has shown it to the player sends any.
class UpdateTextCurrency : public Component {
public:
    DESCRIBED(UpdateTextCurrency);

    void OnChange(int change, std::int64_t total, bool isWaitItemFly);
    void SetText(float amount);
    /// Counts to the last total.
    void DoSetValue();

    Event<std::string, std::string> OnTextChange;       ///< The present text, and the one that comes.
    Event<std::int64_t, std::int64_t> OnDoTextChanged;  ///< It has counted from the one to the other.

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Show(std::int64_t amount);
    void ShowAgain();  ///< With the marks of the present language.
    Routine CountWithoutIcons();

    CurrencyId _currency = CurrencyId::Gold;
    int _extraValue = 0;
    std::int64_t _newValue = 0;
    std::int64_t _shown = 0;
    Tween _tween;
    RoutineHandle _lateCount;
};

/// On a text: the race energy and its maximum. It lets the energy recover while it is in view.
class UpdateTextEnergy : public Component {
public:
    DESCRIBED(UpdateTextEnergy);

private:
    void EachFrame() override;

    std::optional<std::pair<int, int>> _shown;
};

/// The player's level, and the way to the next.
class UpdateLevelBar : public Component {
public:
    DESCRIBED(UpdateLevelBar);

private:
    void WhenEnabled() override;
    void WhenDisabled() override;
    void Redraw();

    Weak<Image> bar;  ///< Its fill amount is the share of the experience that the next level takes.
    Weak<Text> levelTextObj;
    Weak<Text> percentTextObj;
};

}  // namespace menu
