/*
 * Gives camera tests a car that does nothing by itself, so the cameras react only to what a test
 * writes into it. A derived fixture loads its cameras first and then calls HandOverCar, which
 * makes the puppet the player's car and passes it to RacerCamera. Live, Eye and Lens then read the
 * outcome from the active brain and the main camera.
 */
#pragma once

#include "engine/cameras/camera_brain.h"
#include "engine/render/camera.h"
#include "race/camera/racer_camera.h"
#include "race/vehicle/base_car_controller.h"
#include "tests/support/content/render_test.h"

namespace race {

class PuppetMachine : public BaseCarMachine {
    Weak<VirtualBody> Rb() const override { return nullptr; }
    float NitroConsumeSpeed() const override { return 0; }
    void SetStats(float, float, float, float, std::vector<Vector2>, float, float) override {}
    void SetNitroSpeedStats(float, float) override {}
    void OnRecoverSpeed(bool) override {}
};

/// A car that stays where a test puts it.
class PuppetCar : public BaseCarController {
public:
    // Computer hands out this object, so whatever a test sets here is what the car reports.
    LocalCarComputer Place;

private:
    const BaseCarComputer& Computer() const override { return Place; }
    void StartRev() override {}
    void StartRacing() override {}
    void ChangeLap() override {}
    void StopRacing() override {}
    void Eliminated() override {}
    void Respawn_RocketMode() override {}
    void Blink(const DirectionalPoint&) override {}
};

class CameraTest : public test::RenderTest {
protected:
    static Weak<PuppetCar> MakeCar(std::string name) {
        const auto car = Spawn<PuppetCar>(std::move(name));
        car->Machine = car->GetObject()->Add<PuppetMachine>();
        return car;
    }

    /// Gives the loaded cameras the player's car.
    void HandOverCar() {
        Car = MakeCar("Car");
        Car->IsPlayerCar = true;
        Spawn<Player>()->Car = Car;
        // Init comes after the player flag and the Player are set, so both are in place when the
        // cameras receive the car.
        RacerCamera::Ins()->Init(Car);
        RunFrames(2);
    }

    // The full path includes the parents' names, so tests match a part of it.
    static std::string Live() { return CameraBrain::Active()->LiveCamera()->GetObject()->Path(); }
    static Vector3 Eye() { return Camera::Main()->GetTransform()->Position(); }
    static float Lens() { return Camera::Main()->FieldOfView; }

    Weak<PuppetCar> Car;
};

}  // namespace race
