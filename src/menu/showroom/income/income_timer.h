#pragma once

#include <vector>

#include "common/components/singleton.h"
#include "data/records/cars/car_data.h"
#include "data/records/showroom/showroom_config.h"
#include "data/records/showroom/showroom_data.h"
#include "engine/animation/tween.h"
#include "engine/gui/rect_transform.h"
#include "engine/gui/text/text.h"
#include "menu/layer.h"

namespace menu {

/// Counts up what one slot earns in its period, and shows it. The server decides what can be claimed and what is paid;
/// this reckons by the same rules, on the server's clock.
class ShowRoomIncome : public Component {
public:
    DESCRIBED(ShowRoomIncome);

    /// What shows only in one state.
    struct IncomeUIData {
        DESCRIBED(IncomeUIData);

        ShowRoomSlotState State{};
        std::vector<Weak<SceneObject>> ActiveObjects;
    };

    ShowRoomSlotState CurrentState() const { return _state; }
    int IncomePerHour() const { return _incomePerHour; }
    /// Of a whole period.
    int PeriodReward() const { return _periodReward; }
    int CurrentIncome() const;
    /// How much of the period has passed, from 0 to 1.
    float Progress() const;

    /// After the server has activated or paid the slot: a whole period begins now.
    void ResetTimer();
    void ChangeState(ShowRoomSlotState state);
    /// Called about once a second.
    void UpdateTimer();

    bool IsUIUpdate = true;  ///< Off while nobody sees it: then only the state goes on.
    Event<> OnClaimable;     ///< The state has become `Claimable`.

protected:
    void Begin(const Shared<ShowRoomData>& showRoom, const ShowRoomSlot& slot);

private:
    virtual int IncomePerHourAt(int showRoomLevel) const = 0;
    virtual int PeriodRewardAt(const ShowRoomlevel& level) const = 0;

    void WhenDestroyed() override { _progressTween.Kill(); }

    void Reckon(int showRoomLevel);
    double MinutesLeft() const;
    void MoveFill(float from, float to, float seconds, Ease ease);
    void ShowState();
    void ShowProgress();

    Weak<Text> currentIncomeText;
    Weak<Text> incomePerHourText;  ///< The reward, once that waits.
    Weak<RectTransform> progressFillTrans;
    Weak<Text> progressTimerText;
    std::vector<IncomeUIData> IncomeButtonDatas;

    ShowRoomSlotState _state = ShowRoomSlotState::Locked;
    Shared<ShowRoomSlot> _period = New<ShowRoomSlot>();  ///< Only its start counts.
    Shared<ShowRoomData> _showRoom;
    Shared<ShowRoomlevel> _level;
    int _incomePerHour = 0;
    int _periodReward = 0;
    Tween _progressTween;
};

/// The showroom money of the car on a slot.
class ShowRoomCoinIncome : public ShowRoomIncome {
public:
    DESCRIBED(ShowRoomCoinIncome);

    /// Without a car the slot earns nothing.
    void Init(const Shared<ShowRoomData>& showRoom, const Shared<ShowRoomSlot>& slot, Shared<CarData> car);

private:
    int IncomePerHourAt(int showRoomLevel) const override;
    int PeriodRewardAt(const ShowRoomlevel& level) const override;

    Shared<CarData> _car;
};

/// The gold of the showroom as a whole.
class GoldIncome : public ShowRoomIncome {
public:
    DESCRIBED(GoldIncome);

    void Init(const Shared<ShowRoomData>& showRoom, const Shared<ShowRoomSlot>& slot) { Begin(showRoom, *slot); }

private:
    int IncomePerHourAt(int showRoomLevel) const override;
    int PeriodRewardAt(const ShowRoomlevel& level) const override;
};

/// Lets the timers go on, about once a second.
class ShowRoom_IncomeJobManager : public MonoSingleton<ShowRoom_IncomeJobManager> {
public:
    DESCRIBED(ShowRoom_IncomeJobManager);

    /// One that is there already stays once.
    void Add(Weak<ShowRoomIncome> income);
    void Remove(const Weak<ShowRoomIncome>& income) { std::erase(_incomeItems, income); }
    void ClearAll() { _incomeItems.clear(); }

private:
    void EachFrame() override;

    std::vector<Weak<ShowRoomIncome>> _incomeItems;
    float _elapsedTime = 0;
};

}  // namespace menu
