#pragma once

#include <limits>
#include <vector>

#include "data/rules/chests/chest_reward_data.h"
#include "engine/gui/layout/layout_group.h"
#include "engine/tasks/task.h"
#include "ui/layer.h"
#include "ui/rewards/reward_item_view.h"

namespace ui {

/// The cells of one kind of reward. They are kept from one opening to the next.
struct RewardCellPool {
    DESCRIBED(RewardCellPool);

    /// A cell for this opening, as the last child of `parent`.
    Weak<RewardItemView> GetInstance(Weak<SceneMember> parent);
    void DisableAllItemsInPool();

    Weak<RewardItemView> Template;
    std::vector<Weak<RewardItemView>> Pool;
    std::vector<Weak<RewardItemView>> InUse;
};

/// Makes a cell for each thing that a chest gave, unseen until it is dealt. Most cells take a frame each.
class ChestCells : public Component {
public:
    DESCRIBED(ChestCells);
    using Cells = std::vector<Weak<RewardItemView>>;

    /// Each kind goes to its own place. Other rewards get no cell.
    Task<> InitData(ChestRewardData rewards);
    /// Everything goes into one grid.
    Task<> InitFreeChestData(ChestRewardData rewards);

    const Cells& Accessories() const { return accessories.InUse; }
    const Cells& Cars() const { return cars.InUse; }
    const Cells& Blueprints() const { return blueprints.InUse; }
    /// In the order of a free chest's grid.
    Cells All() const;

    void SetAccessoriesSmall(bool areSmall) const;
    /// Makes the cells as large as lets all be in view.
    void FitFreeGrid() const;
    /// Sends the cars, the accessories and the blueprints to the garage.
    void TriggerEffect() const;

    /// How many of the cars go into a column. What does not share out evenly goes to those nearest the middle.
    static int CalculateColumnAmount(int index, int columns, int carCount);

private:
    void Clear();
    template <class Cell, class Data>
    Task<> ProcessRewardType(RewardCellPool ChestCells::* kind, List<Shared<Data>> dataList, Weak<SceneMember> content);
    void ProcessCarRewards(const List<Shared<CarData>>& carDatas);
    void FitCars(int count, int columns) const;

    RewardCellPool accessories;
    RewardCellPool cars;
    RewardCellPool blueprints;
    RewardCellPool others;
    Weak<GridLayout> itemRewardAccessoryContent;
    Weak<GridLayout> itemRewardBlueprintContent;
    Weak<GridLayout> itemRewardOtherContent;
    std::vector<Weak<SceneObject>> itemRewardsCarContent;  ///< The columns.
    int cellLimit = std::numeric_limits<int>::max();       ///< The most in one opening, not counting cars in columns.
    int mostTemplateCells = 0;  ///< Up to so many in a free chest keep the size that the template gives them.

    int countReward = 0;
};

}  // namespace ui
