#pragma once

#include <string>
#include <vector>

#include "common/components/singleton.h"
#include "data/records/enums/return_code.h"
#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "engine/tasks/task.h"
#include "tools/layer.h"

namespace tools {

/// A line of text that hides itself.
class DeviceAccountTool_NotiItem : public Component {
public:
    DESCRIBED(DeviceAccountTool_NotiItem);

    void Show(const std::string& content);

private:
    void EachFrame() override;

    Weak<Text> textContent;
    float timeToHide = 3;
    float timeHide = 0;
};

/// The testers' panel, in every scene. F12 or five fingers open it.
class DeviceAccountTool : public MonoSingleton<DeviceAccountTool> {
public:
    DESCRIBED(DeviceAccountTool);

    void ShowNotification(const std::string& content);
    /// The panel's own button. Ends the game instead once the account has been changed.
    void HidePanel();
    /// For a tool that opens something behind the panel.
    void StepAside();

    /// Has the server change the account. Once it has, closing the panel ends the game, since only the next start loads
    /// the change. A refusal is shown, and frees the button. A second press within a second is ignored.
    Task<> RunServerAction(Weak<Button> pressed, Handler<Task<ReturnCode>()> action);

private:
    void WhenStarted() override;
    void EachFrame() override;

    void UnlockAllMapPvp();
    Task<> ShowCashGoldChange();
    void LoadTutorial();

    Weak<SceneObject> toolPanel;
    Weak<SceneObject> cashAndGoldText;
    Weak<Transform> _notices;
    Weak<DeviceAccountTool_NotiItem> _notiItemSource;

    std::vector<Weak<DeviceAccountTool_NotiItem>> _instanceNotiItems;
    float _nextAllowClickTime = 0;
    bool _hasChangedAccount = false;
};

/// "/Root/Child/Grandchild".
std::string GetFullPath(Weak<SceneObject> object);

}  // namespace tools
