#pragma once

#include <string>
#include <string_view>

#include "common/components/singleton.h"
#include "data/records/player/player_data.h"
#include "engine/gui/controls/toggle.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "tools/layer.h"

namespace tools {

/// Warns when the player's cash or gold stays different from the server's. It looks after each change of either, from
/// the first time that the main menu has loaded.
class CheckCashGoldRunTime : public MonoSingleton<CheckCashGoldRunTime> {
public:
    DESCRIBED(CheckCashGoldRunTime);

    /// A preference. It is 1 by default, and 0 switches the comparison off.
    static constexpr std::string_view PreferenceKey = "CheckCashAndGold";

    static void SetActive(bool isActive);

private:
    void WhenCreated() override;
    void WhenStarted() override;
    void EachFrame() override;

    /// The tester's own choice, which lasts.
    void Watch(bool isOn);

    Task<> OnCashGoldChange();
    /// False when the server could not be asked.
    Task<bool> Compare();
    Task<> CountDown(std::string text, std::string_view line, int seconds);

    Weak<SceneObject> checkPopup;
    Weak<Text> content;
    Weak<Toggle> _switch;

    std::int64_t _cash = 0;
    std::int64_t _gold = 0;
    bool _isActive = false;
    bool _isWatching = false;
    bool _isChecking = false;
};

}  // namespace tools
