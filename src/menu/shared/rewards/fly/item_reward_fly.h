#pragma once

#include <vector>

#include "engine/animation/tween.h"
#include "engine/gui/graphics/image.h"
#include "menu/layer.h"

namespace menu {

/// How the icons lie before they set off.
enum class InitialArrangement {
    Nomarl,   ///< On one spot.
    Chaotic,  ///< Scattered, as the template has them.
};
DESCRIBED_ENUM(InitialArrangement);

/// One flight of `ItemRewardFly`. It needs a destination.
struct ItemFlyData {
    Weak<RectTransform> Destination;
    Vector2 sizeDeltaIconDesti;  ///< The icons take this size on their way.
    Weak<Sprite> ItemImg;
    int Quantity = 1;  ///< Negative, or more than there are icons, stands for all.
    InitialArrangement ArranType = InitialArrangement::Nomarl;
    std::vector<Weak<Sprite>> spriteSheetItem;  ///< The frames of a spinning icon, in place of `ItemImg`.
    Action<> OnStartFly;
    Action<> OnFistItemComplete;    ///< The first has arrived: time for a counter to roll.
    Action<> OnItemFlyComplete;     ///< Each arrival.
    Action<> OnAllItemFlyComplete;  ///< The last has vanished.
};

/// Pops up a few icons one after the other and sends them along curved paths to another place of the screen.
class ItemRewardFly : public Component {
public:
    DESCRIBED(ItemRewardFly);

    /// A flight that is under way is dropped, but its last two callbacks still come.
    void Apply(ItemFlyData data, bool isApplySizeDetal);

private:
    void WhenCreated() override;
    void ResetItem(InitialArrangement arrangement);
    void SetImage(const ItemFlyData& data);
    void CountItem(const ItemFlyData& data, bool isApplySizeDetal);
    void FlyOne(int index, const ItemFlyData& data, float flightSeconds, bool isApplySizeDetal);
    void DoRotateItem(Weak<Image> image, const std::vector<Weak<Sprite>>& frames, float flightSeconds, float delay);
    void ReturnToParent();
    Vector3 CalcutaleMiddlePoint1(Vector3 start, Vector3 end) const;
    Vector3 CalculateMiddlePoint2(Vector3 start, Vector3 end) const;

    std::vector<Weak<Image>> _itemsFly;
    float _speedItemOverlayMode = 1500;  ///< Units a second.
    float _oneRotationTime = 0.5f;
    float _delayTime = 0.2f;  ///< Between one icon and the next.
    float _point1Angle = 15;  ///< By how many degrees the paths may stray, before and after the turn.
    float _point2Angle = 20;
    float _ratioFadeCompareMoveTime = 0.3f;
    float _vanishSeconds = 0.3f;  ///< On arrival.

    Weak<Transform> _parent;
    Vector2 _startSizeDelta;
    std::vector<Vector3> _initialPos;
    std::vector<Vector3> _initialRot;
    std::vector<Tween> _tweens;
};

}  // namespace menu
