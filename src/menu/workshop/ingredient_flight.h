#pragma once

#include "engine/animation/tween.h"
#include "engine/audio/audio_clip.h"
#include "engine/gui/canvas.h"
#include "menu/layer.h"
#include "ui/items/accessory_data_item_origin.h"
#include "ui/pools/mono_pool.h"

namespace menu {

/// An ingredient in the grid. It flies into the accessory that is being fused, or falls to dust.
class IngredientFuseAnim : public Component {
public:
    DESCRIBED(IngredientFuseAnim);

    void Place(Vector2 position) { body->ParentRect()->SetAnchoredPosition(position); }
    /// `index` is its column and row.
    void SetData(const Shared<AccessoryData>& ingredient, Vector2 index);
    void PlayAnim(float delayToFly, Weak<Transform> target, Action<> startAction, Action<> onDone);
    void Crumble(float delay);
    void StopAnim();

private:
    void ShakeAnim();
    Tween FlyToTarget(float delayToFly, Vector2 target);

    Weak<AccessoryDataItemOrigin> accessoryDataItemOrigin;
    Weak<RectTransform> body;  ///< What moves. Its parent keeps the place in the grid.
    Weak<CanvasGroup> itemCanvas;
    Weak<CanvasGroup> lightCanvas;
    float shakeDuration = 0.1f;
    float angle = 10;
    float flyDuration = 0.6f;
    Ease ease = Ease::Linear;
    float moveDuration = 0.5f;  ///< This and the next are parts of the flight's time.
    float moveDuration2 = 0.5f;
    float downTarget = 100;          ///< How far below the target the last turn may lie.
    Vector2 lightPoint{0.5f, 0.8f};  ///< When the light comes, as parts of that time.
    float blurPoint = 0.8f;          ///< When the picture begins to go.

    Vector2 itemIndex;
    Tween _mainSequence;
};

/// The ingredients of a fusion.
class IngredientFuseAnimManager : public Component {
public:
    DESCRIBED(IngredientFuseAnimManager);

    /// Shows the first sixteen.
    void InitData(const List<Shared<AccessoryData>>& ingredients);
    /// They leave one after the other, the first two ahead of the rest.
    void PlayAnim(float delayToFly);
    void PlayFailure();
    void StopAnim();

private:
    Weak<IngredientFuseAnim> ingredientFuseAnimPF;
    Weak<SceneObject> ingredientContainer;
    Weak<Transform> target;
    int columns = 8;
    Vector2 step{106, 142};  ///< From one to the next.
    Weak<AudioClip> flyingSound;
    Weak<AudioClip> flyCompleteSound;
    int stepSound = 3;  ///< Every third is heard as it arrives.
    float delay = 0.01f;
    float delay2 = 0.1f;  ///< Added for every second one.
    std::optional<MonoPool<IngredientFuseAnim>> _pool;
    List<Weak<IngredientFuseAnim>> _items;
};

}  // namespace menu
