#include "ui/chests/chest_cells.h"

#include <algorithm>

#include "engine/core/describe.h"
#include "engine/scene/instantiate.h"
#include "engine/tasks/wait.h"
#include "ui/rewards/reward_items.h"

namespace ui {
namespace {

constexpr Vector2 LargeCell{246, 314};
constexpr Vector2 SmallCell{148, 188};
constexpr int MostLargeCells = 9;
constexpr Vector2 RoomForCards{820, 1110};  // What a narrow screen, or one with a notch, leaves them.
constexpr float WidestCard = 560;

/// By how much so many columns and rows can grow.
float ScaleToFit(Vector2 cells, const GridLayout& grid) {
    const Vector2 scale = RoomForCards / (cells * (grid.CellSize() + grid.Spacing()) - grid.Spacing());
    return std::min({scale.x, scale.y, WidestCard / grid.CellSize().x});
}

int RowsFor(int count, int columns) {
    return (count + columns - 1) / columns;
}

/// Gives the grid the columns that make its cells the largest.
void FitCells(Weak<GridLayout> grid) {
    const int count = std::max(static_cast<int>(grid->PlacedChildren().size()), 1);
    float largest = 0;
    for (int columns = 1; columns <= count; ++columns) {
        const float scale = ScaleToFit(Vector2(columns, RowsFor(count, columns)), *grid);
        if (scale <= largest) continue;
        largest = scale;
        grid->SetFixedColumns(columns);
    }
    grid->GetTransform()->SetLocalScale(Vector3(largest));
}

}  // namespace

DESCRIBE(RewardCellPool, FIELD(Template));
DESCRIBE(ChestCells, FIELD(accessories), FIELD(cars), FIELD(blueprints), FIELD(others),
         FIELD(itemRewardAccessoryContent), FIELD(itemRewardBlueprintContent), FIELD(itemRewardOtherContent),
         FIELD(itemRewardsCarContent), FIELD(cellLimit), FIELD(mostTemplateCells));

Weak<RewardItemView> RewardCellPool::GetInstance(Weak<SceneMember> parent) {
    if (InUse.size() == Pool.size()) Pool.push_back(Instantiate(Template, parent));

    const auto cell = InUse.emplace_back(Pool.at(InUse.size()));
    cell->GetObject()->SetParent(parent);
    cell->GetObject()->SetAsLastSibling();
    cell->GetObject()->SetActive(true);
    return cell;
}

void RewardCellPool::DisableAllItemsInPool() {
    for (const auto& cell : InUse) cell->GetObject()->SetActive(false);
    InUse.clear();
}

void ChestCells::Clear() {
    for (auto* const kind : {&accessories, &cars, &blueprints, &others}) kind->DisableAllItemsInPool();
    countReward = 0;
}

template <class Cell, class Data>
Task<> ChestCells::ProcessRewardType(RewardCellPool ChestCells::* kind, List<Shared<Data>> dataList,
                                     Weak<SceneMember> content) {
    for (const auto& data : dataList) {
        if (countReward >= cellLimit) break;

        ++countReward;
        co_await NextFrame(DestructionToken());
        (this->*kind).GetInstance(content).template As<Cell>()->Setup(data);
    }
}

Task<> ChestCells::InitData(ChestRewardData rewards) {
    Clear();
    ProcessCarRewards(rewards.CarDatas);
    co_await WhenAll({
        ProcessRewardType<RewardItemAccessory>(&ChestCells::accessories, rewards.AccessoryDatas,
                                               itemRewardAccessoryContent),
        ProcessRewardType<RewardItemBlueprint>(&ChestCells::blueprints, rewards.BlueprintDatas,
                                               itemRewardBlueprintContent),
    });
    FitCells(itemRewardBlueprintContent);
}

Task<> ChestCells::InitFreeChestData(ChestRewardData rewards) {
    Clear();
    const auto grid = itemRewardOtherContent;
    co_await ProcessRewardType<RewardItemAccessory>(&ChestCells::accessories, rewards.AccessoryDatas, grid);
    co_await ProcessRewardType<RewardItemBlueprint>(&ChestCells::blueprints, rewards.BlueprintDatas, grid);
    co_await ProcessRewardType<IRewardItemOther>(&ChestCells::others, rewards.RewardItems, grid);
    co_await ProcessRewardType<RewardItemCar>(&ChestCells::cars, rewards.CarDatas, grid);
}

void ChestCells::ProcessCarRewards(const List<Shared<CarData>>& carDatas) {
    const auto columns = static_cast<int>(itemRewardsCarContent.size());
    int next = 0;
    for (int column = 0; column < columns; ++column) {
        const int amount = CalculateColumnAmount(column, columns, carDatas.Count());
        itemRewardsCarContent.at(column)->SetActive(amount > 0);
        for (int left = amount; left > 0; --left)
            cars.GetInstance(itemRewardsCarContent.at(column)).As<RewardItemCar>()->Setup(carDatas[next++]);
    }
    if (next > 0) FitCars(next, columns);
}

void ChestCells::FitCars(int count, int columns) const {
    const auto& grid = *itemRewardsCarContent.front()->Find<GridLayout>();
    const Vector2 cells(std::min(count, columns), RowsFor(count, columns));
    itemRewardsCarContent.front()->Parent()->GetTransform()->SetLocalScale(Vector3(ScaleToFit(cells, grid)));
}

int ChestCells::CalculateColumnAmount(int index, int columns, int carCount) {
    const int remainder = carCount % columns;
    const int firstLonger = (columns - remainder) / 2;
    const bool isLonger = index >= firstLonger && index < firstLonger + remainder;
    return carCount / columns + (isLonger ? 1 : 0);
}

ChestCells::Cells ChestCells::All() const {
    Cells all;
    for (const auto* const kind : {&accessories, &blueprints, &others, &cars})
        all.insert(all.end(), kind->InUse.begin(), kind->InUse.end());
    return all;
}

void ChestCells::SetAccessoriesSmall(bool areSmall) const {
    itemRewardAccessoryContent->SetCellSize(areSmall ? SmallCell : LargeCell);
    FitCells(itemRewardAccessoryContent);
}

void ChestCells::FitFreeGrid() const {
    const auto count = std::ssize(All());
    if (count > mostTemplateCells) itemRewardOtherContent->SetCellSize(count > MostLargeCells ? SmallCell : LargeCell);
    FitCells(itemRewardOtherContent);
}

void ChestCells::TriggerEffect() const {
    for (const auto* const kind : {&cars, &accessories, &blueprints}) {
        for (const auto& cell : kind->InUse) cell->TriggerEffect();
    }
}

}  // namespace ui
