#pragma once

#include <string_view>

#include "engine/core/event.h"
#include "engine/tasks/routine.h"
#include "race/basics/ability.h"
#include "race/layer.h"

namespace race {

class BaseCarController;

/// Counts what one combat item achieves for a car, from the car's start to its finish.
class ItemRecorderBase : public Tracked {
public:
    using CarHandle = Weak<BaseCarController>;

    ItemRecorderBase(CarHandle car, Ability::Identity abilityType);

    Ability::Identity AbilityType() const { return _abilityType; }
    int UseItemCount() const { return _useItemCount; }
    virtual void Update(float /*dt*/) {}

    Event<Ability::Identity, int> OnRecord;                             ///< A success, with the length of its streak.
    Event<Ability::Identity, std::string_view> OnRecordAchivementKill;  ///< With one of `VehicleAction::KillIds`.

protected:
    /// Books whatever is still under way.
    virtual void FinishRecord() {}

    CarHandle _car;
    int _useItemCount = 0;
    bool _isRacing = false;

private:
    void CarStartRacingHandler() { _isRacing = true; }
    void CarFinishHandler();

    Ability::Identity _abilityType;
};

/// For an item that hits other cars. Hits that follow each other closely make a streak.
class ItemInteractRecorder : public ItemRecorderBase {
public:
    ItemInteractRecorder(CarHandle car, Ability::Identity abilityType, Event<CarHandle>& hit);

    /// The attacker, the car that was touched, which may be the same, and the length of the streak.
    Event<Ability::Identity, CarHandle, CarHandle, int> OnRecordKill;

private:
    static constexpr float TimeResetCountDown = 5;

    void RecordInteract(CarHandle carInteract);
    void ExtendStreak();
    void FinishRecord() override;

    int _recordCountTemp = 0;
    RoutineHandle _streakTimer;
};

/// For an item that succeeds by itself: a blink, or a shield that stops an attack.
class ItemNoneInteractRecorder : public ItemRecorderBase {
public:
    ItemNoneInteractRecorder(CarHandle car, Ability::Identity abilityType, Event<>& success);

protected:
    virtual void StartRecord();
};

/// Counts and times the burns. They are not among the items used.
class NitroRecorder : public ItemNoneInteractRecorder {
public:
    explicit NitroRecorder(CarHandle car);

    void Update(float dt) override;

    Event<float> OnSaveTime;  ///< The seconds of a burn that has ended.

private:
    void StartRecord() override;
    void FinishRecord() override;

    float _time = 0;
    bool _recording = false;
};

}  // namespace race
