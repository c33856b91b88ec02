#pragma once

#include <string>
#include <vector>

#include "engine/gui/controls/button.h"
#include "engine/gui/text/text.h"
#include "tools/layer.h"

// A trial of a panel that explains what a car's golden accessories give.
namespace tools {

struct BuffData {
    std::string Name;
    std::string Description;
};

/// An accessory. Whether it is a golden one is up to chance, and only those show.
class BuffCellController : public Component {
public:
    DESCRIBED(BuffCellController);

    void SetArrowActive(bool isActive);

    bool IsGoldAccessory = false;
    Event<Weak<BuffCellController>> OnCellClicked;

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    void OnClickCellButton();

    Weak<Button> _cellButton;
    Weak<SceneObject> _arrow;
};

class BuffDetailCell : public Component {
public:
    DESCRIBED(BuffDetailCell);

    void Init(const BuffData& data);

private:
    Weak<Text> _text;
};

/// What the chosen accessory gives. It is empty until `ShowDetailExternal`.
class BuffDetailController : public Component {
public:
    DESCRIBED(BuffDetailController);

    void ShowDetailExternal(const BuffData& data);

private:
    void WhenEnabled() override;
    void ShowParts(bool isActive);

    Weak<Text> _headerText;
    std::vector<Weak<BuffDetailCell>> BuffDetailCells;
};

class BuffCellsController : public Component {
public:
    DESCRIBED(BuffCellsController);

    void SetAllArrowActive(bool active);
    void HideBuffAndArrow();

private:
    void WhenCreated() override { GenerateBuffDatas(); }
    void WhenEnabled() override;

    void GenerateBuffDatas();
    void HandleCellClicked(Weak<BuffCellController> cellClicked);

    std::vector<Weak<BuffCellController>> BuffCellControllers;
    Weak<tools::BuffDetailController> BuffDetailController;
    std::vector<BuffData> BuffDatas;
};

}  // namespace tools
