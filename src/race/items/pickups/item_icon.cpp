#include "race/items/pickups/item_icon.h"

#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "engine/render/camera.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/transform.h"
#include "race/vehicle/car_operations.h"

namespace race {

DESCRIBE(ItemMoving, FIELD(_image), FIELD(timeFirstMove), FIELD(TimeLastMove), FIELD(_maxScale));
DESCRIBE(ItemCanvasController, FIELD(startImage), FIELD(_itemMoving));

void ItemMoving::WhenCreated() {
    constexpr Vector3 overTallCab{0, 0.5f, -0.25f};
    const auto car = FindInParents<BaseCarController>();
    if (car && BaseCarControllerExtensions::IsMonsterTruck(car)) {
        GetTransform()->SetLocalPosition(GetTransform()->LocalPosition() + overTallCab);
    }
}

void ItemMoving::WhenEnabled() {
    constexpr float rollSeconds = 1;
    constexpr float holdSeconds = 0.2f;
    const Action<float> show = Bind(this, &ItemMoving::SetShown);
    SetShown(0);
    _sequence = Tweens::Sequence(this)
                    .Wait(rollSeconds)
                    .Append(Tweens::Value(0, 1, timeFirstMove, show))
                    .Wait(holdSeconds)
                    .Append(Tweens::Value(1, 0, TimeLastMove, show).With(Ease::Linear))
                    .Call(Bind(this, [this] { SetEnabled(false); }));
}

void ItemMoving::LateInFrame() {
    if (const auto camera = Camera::Main()) GetTransform()->SetRotation(camera->GetTransform()->Rotation());
}

void ItemMoving::WhenDisabled() {
    _sequence.Kill();
    _image->SetEnabled(false);
}

void ItemMoving::SetShown(float share) {
    GetTransform()->SetLocalScale(Vectors::One * (_maxScale * share));
    _image->Tint.a = share;
}

void ItemCanvasController::DefaultSetup() {
    startImage->Tint.a = 0;
    _itemMoving->SetEnabled(false);
}

void ItemCanvasController::WhenStarted() {
    FindInParents<BaseCarController>()->OnAbilityChange += Bind(this, &ItemCanvasController::ShowItem);
}

void ItemCanvasController::ShowItem(Weak<Sprite> icon) {
    DefaultSetup();
    startImage->SetSprite(icon);
    startImage->SetEnabled(true);
    _itemMoving->SetEnabled(true);
}

}  // namespace race
