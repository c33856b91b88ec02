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
constexpr Vector2 RoomForCars{822, 1110};  // What a narrow screen, or one with a notch, leaves them.
constexpr float LargestCar = 1.7f;

/// Gives the grid no more columns than it has cells, so that a few lie in the middle.
void CentreCells(Weak<GridLayout> grid) {
    constexpr float NarrowestWidth = 822;
    const float gap = grid->Spacing().x;
    const int fitting = Math::FloorToInt((NarrowestWidth + gap) / (grid->CellSize().x + gap));
    grid->SetFixedColumns(std::clamp(static_cast<int>(grid->PlacedChildren().size()), 1, fitting));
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
    CentreCells(itemRewardBlueprintContent);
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

/// A few cars are as large as the screen allows, and many leave its title free.
void ChestCells::FitCars(int count, int columns) const {
    const auto& grid = *itemRewardsCarContent.front()->Find<GridLayout>();
    const Vector2 size(std::min(count, columns), (count + columns - 1) / columns);
    const Vector2 scale = RoomForCars / (size * (grid.CellSize() + grid.Spacing()) - grid.Spacing());
    const auto all = itemRewardsCarContent.front()->Parent()->GetTransform();
    all->SetLocalScale(Vector3(std::min({scale.x, scale.y, LargestCar})));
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
    CentreCells(itemRewardAccessoryContent);
}

void ChestCells::FitFreeGrid() const {
    const auto count = std::ssize(All());
    if (count > mostTemplateCells) itemRewardOtherContent->SetCellSize(count > MostLargeCells ? SmallCell : LargeCell);
    CentreCells(itemRewardOtherContent);
}

void ChestCells::TriggerEffect() const {
    for (const auto* const kind : {&cars, &accessories, &blueprints}) {
        for (const auto& cell : kind->InUse) cell->TriggerEffect();
    }
}

}  // namespace ui
