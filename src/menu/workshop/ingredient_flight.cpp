#include "menu/workshop/ingredient_flight.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/animation/tweens.h"
#include "engine/core/describe.h"
#include "services/sound/sound_manager.h"

namespace menu {
namespace {

constexpr int MostItems = 16;
constexpr float CrumbleSeconds = 0.7f;

}  // namespace

DESCRIBE(IngredientFuseAnim, FIELD(accessoryDataItemOrigin), FIELD(body), FIELD(itemCanvas), FIELD(lightCanvas),
         FIELD(shakeDuration), FIELD(angle), FIELD(flyDuration), FIELD(ease), FIELD(moveDuration), FIELD(moveDuration2),
         FIELD(downTarget), FIELD(lightPoint), FIELD(blurPoint));
DESCRIBE(IngredientFuseAnimManager, FIELD(ingredientFuseAnimPF), FIELD(ingredientContainer), FIELD(target),
         FIELD(columns), FIELD(step), FIELD(flyingSound), FIELD(flyCompleteSound), FIELD(stepSound), FIELD(delay),
         FIELD(delay2));

void IngredientFuseAnim::SetData(const Shared<AccessoryData>& ingredient, Vector2 index) {
    itemIndex = index;
    StopAnim();
    accessoryDataItemOrigin->Setup(ingredient);
    ShakeAnim();
}

void IngredientFuseAnim::StopAnim() {
    _mainSequence.Kill();
    Tweens::Kill(body);
    body->SetAnchoredPosition({});
    body->SetLocalEulerAngles({});
    body->SetLocalScale(Vector3(1));
    itemCanvas->SetAlpha(1);
    lightCanvas->SetAlpha(0);
}

void IngredientFuseAnim::ShakeAnim() {
    Tweens::RotateLocal(body, {0, 0, angle}, shakeDuration)
        .From(Vector3(0, 0, -angle))
        .With(ease)
        .Repeat(Tween::Forever, Loop::Yoyo);
}

void IngredientFuseAnim::PlayAnim(float delayToFly, Weak<Transform> target, Action<> startAction, Action<> onDone) {
    const auto place = body->Parent()->InverseTransformPoint(target->Position());
    _mainSequence =
        Tweens::Sequence(this)
            .Insert(0, FlyToTarget(delayToFly, Vector2(place)))
            .Insert(delayToFly + lightPoint.x * flyDuration,
                    Tweens::Fade(lightCanvas, 1, (lightPoint.y - lightPoint.x) * flyDuration))
            .Insert(delayToFly + blurPoint * flyDuration, Tweens::Fade(itemCanvas, 0, (1 - blurPoint) * flyDuration))
            .CallAt(delayToFly, std::move(startAction))
            .Append(Tweens::Fade(lightCanvas, 0, 0.1f))
            .OnComplete(std::move(onDone));
}

Tween IngredientFuseAnim::FlyToTarget(float delayToFly, Vector2 target) {
    constexpr float LastLeg = 0.15f;
    const Vector2 size = body->Size();
    const float row = std::floor(itemIndex.y < 2 ? itemIndex.y : itemIndex.y - 2);
    const bool isNear = std::abs(row) <= 1;
    const bool isOddPair = static_cast<int>(itemIndex.x / 2) % 2 == 1;
    const Vector2 swing(size.x * ((itemIndex.x - 2) * 0.125f + (isNear ? 0.125f : 0.25f)),
                        size.y * ((isOddPair ? 0.75f : 1) + (isNear ? 0.25f : 1)));
    const Vector2 below = target - Vector2(0, downTarget * std::fmod(itemIndex.x / 2, 2.0f));
    return Tweens::Sequence(this)
        .Wait(delayToFly)
        .Append(Tweens::Slide(body, swing, moveDuration * flyDuration).With(ease))
        .Append(Tweens::Slide(body, below, moveDuration2 * flyDuration).With(ease))
        .Append(Tweens::Slide(body, target, LastLeg * flyDuration).With(ease));
}

void IngredientFuseAnim::Crumble(float delay) {
    _mainSequence =
        Tweens::Sequence(this)
            .Insert(delay, Tweens::Slide(body, Along::Y, -body->Size().y, CrumbleSeconds).With(Ease::InQuad))
            .Insert(delay, Tweens::Scale(body, 0.4f, CrumbleSeconds).With(Ease::InQuad))
            .Insert(delay, Tweens::Fade(itemCanvas, 0, CrumbleSeconds));
}

void IngredientFuseAnimManager::InitData(const List<Shared<AccessoryData>>& ingredients) {
    if (!_pool) _pool.emplace(ingredientFuseAnimPF, ingredientContainer);
    _pool->BeginSetup();
    const int count = std::min(ingredients.Count(), MostItems);
    for (int index = 0; index < count; ++index) {
        const Vector2 place(index % columns, index / columns);
        const int rowLength = std::min(columns, count - index / columns * columns);
        const auto item = _pool->Get();
        item->Place(step * Vector2(place.x - static_cast<float>(rowLength - 1) / 2, -place.y));
        item->SetData(ingredients[index], place);
    }
    _pool->EndSetup();
    _items = _pool->Data();
}

void IngredientFuseAnimManager::PlayAnim(float delayToFly) {
    const int count = _items.Count();
    const auto fly = [&](int index, float at) {
        const auto sound = [](Weak<AudioClip> clip) {
            return [clip] { SoundManager::Instance()->PlayOneShotFx(clip); };
        };
        _items[index]->PlayAnim(at, target, index == 0 ? Action<>(sound(flyingSound)) : Action<>(),
                                index % stepSound == 0 ? Action<>(sound(flyCompleteSound)) : Action<>());
    };

    // The second half of the grid goes before the rest of the first.
    const int second =
        std::max(0, std::min(static_cast<int>(std::nearbyint(static_cast<float>(count) / 2)) + 2, count - 1));
    float next = delayToFly + 2 * delay + delay2;
    for (int index = second; index < count; ++index) {
        if (index % 2 == 1) next += delay2;
        fly(index, next);
        next += delay;
    }
    for (int index = 0; index < second; ++index) {
        if (index < 2) {
            fly(index, delayToFly + delay * static_cast<float>(index));
            continue;
        }
        fly(index, next);
        next += delay + (index % 2 == 1 ? delay2 : 0);
    }
}

void IngredientFuseAnimManager::PlayFailure() {
    float at = 0;
    for (const auto& item : _items) {
        item->Crumble(at);
        at += 0.05f;
    }
}

void IngredientFuseAnimManager::StopAnim() {
    for (const auto& item : _items) item->StopAnim();
}

}  // namespace menu
