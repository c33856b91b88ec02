#include "menu/shared/rewards/fly/item_reward_fly.h"

#include <cmath>

#include "engine/animation/gui_tweens.h"
#include "engine/core/describe.h"
#include "engine/math/random.h"
#include "engine/math/rotation.h"

namespace menu {

DESCRIBE_ENUM(InitialArrangement, Nomarl, Chaotic);
DESCRIBE(ItemRewardFly, FIELD(_itemsFly), FIELD(_speedItemOverlayMode), FIELD(_oneRotationTime), FIELD(_delayTime),
         FIELD(_point1Angle), FIELD(_point2Angle), FIELD(_ratioFadeCompareMoveTime), FIELD(_vanishSeconds));

namespace {

constexpr float PopUpSeconds = 0.15f;

Vector3 Turned(Vector3 direction, float mostDegrees) {
    return AngleAxis(Random::Range(-mostDegrees, mostDegrees), {0, 0, 1}) * direction;
}

}  // namespace

void ItemRewardFly::WhenCreated() {
    _parent = GetTransform()->Parent();
    _startSizeDelta = _itemsFly.at(0)->GetRectTransform()->SizeDelta();
    for (const auto& icon : _itemsFly) {
        _initialPos.push_back(icon->GetTransform()->LocalPosition());
        _initialRot.push_back(icon->GetTransform()->LocalEulerAngles());
    }
}

void ItemRewardFly::Apply(ItemFlyData data, bool isApplySizeDetal) {
    if (!data.Destination) return Log::Warning("Lỗi data item fly effect, effect sẽ không hoạt động!");

    for (const auto& tween : _tweens) tween.Kill();
    _tweens.clear();
    ReturnToParent();
    ResetItem(data.ArranType);
    SetImage(data);
    data.OnStartFly();
    CountItem(data, isApplySizeDetal);
}

void ItemRewardFly::ReturnToParent() {
    if (!_parent) return;  // The screen that the icons came from has gone.

    GetTransform()->SetParent(_parent, Keep::LocalPose);
    GetTransform()->SetLocalScale(Vectors::One);
    GetTransform()->SetLocalPosition({});
}

void ItemRewardFly::ResetItem(InitialArrangement arrangement) {
    const bool isScattered = arrangement == InitialArrangement::Chaotic;
    for (std::size_t index = 0; index < _itemsFly.size(); ++index) {
        const auto rect = _itemsFly[index]->GetRectTransform();
        rect->SetLocalPosition(isScattered ? _initialPos[index] : Vector3());
        rect->SetLocalEulerAngles(isScattered ? _initialRot[index] : Vector3());
        rect->SetSizeDelta(_startSizeDelta);
    }
}

void ItemRewardFly::SetImage(const ItemFlyData& data) {
    for (const auto& image : _itemsFly) {
        image->SetSprite(data.spriteSheetItem.empty() ? data.ItemImg : data.spriteSheetItem.front());
        image->SetAlpha(0);
    }
}

void ItemRewardFly::CountItem(const ItemFlyData& data, bool isApplySizeDetal) {
    const auto canvas = Canvas::RootOf(this);
    GetTransform()->SetParent(GetObject()->Root(), Keep::WorldPose);  // Above the screens, which may close meanwhile.

    const float unitsToGo = glm::distance(data.Destination->Position(), _itemsFly.at(0)->GetTransform()->Position()) /
                            (canvas ? canvas->ScaleFactor() : 1);
    const float flightSeconds = unitsToGo / _speedItemOverlayMode;
    const int available = static_cast<int>(_itemsFly.size());
    const int count = data.Quantity < 0 ? available : std::min(data.Quantity, available);
    for (int index = 0; index < count; ++index) FlyOne(index, data, flightSeconds, isApplySizeDetal);

    Tweens::Delay(flightSeconds + PopUpSeconds + _vanishSeconds, data.OnFistItemComplete).OwnedBy(this);
    const float lastDelay = static_cast<float>(count) * _delayTime;
    Tweens::Delay(flightSeconds + PopUpSeconds + lastDelay + _vanishSeconds,
                  Bind(this, [this, onDone = data.OnAllItemFlyComplete] {
                      ReturnToParent();
                      onDone();
                  }));
}

void ItemRewardFly::FlyOne(int index, const ItemFlyData& data, float flightSeconds, bool isApplySizeDetal) {
    const auto image = _itemsFly[index];
    const auto rect = image->GetRectTransform();
    const auto start = GetTransform()->Position();
    const auto end = data.Destination->Position();
    const float popsUpAt = static_cast<float>(index) * _delayTime;
    const float leavesAt = popsUpAt + PopUpSeconds;

    _tweens.push_back(Tweens::Scale(rect, 1, PopUpSeconds).After(popsUpAt).With(Ease::OutBack));
    _tweens.push_back(
        Tweens::Fade(image, 1, (flightSeconds + PopUpSeconds) * _ratioFadeCompareMoveTime).After(popsUpAt));
    _tweens.push_back(Tweens::Path(Tweens::PositionOf(rect),
                                   {CalcutaleMiddlePoint1(start, end), CalculateMiddlePoint2(start, end), end},
                                   flightSeconds)
                          .After(leavesAt)
                          .With(Ease::InSine)
                          .OnComplete(data.OnItemFlyComplete));
    DoRotateItem(image, data.spriteSheetItem, flightSeconds, leavesAt);
    if (isApplySizeDetal)
        _tweens.push_back(
            Tweens::Resize(rect, data.sizeDeltaIconDesti, flightSeconds).After(leavesAt).With(Ease::Linear));
    _tweens.push_back(Tweens::Fade(image, 0.3f, flightSeconds * 0.2f).After(leavesAt + flightSeconds * 0.8f));
    _tweens.push_back(Tweens::Scale(rect, 0, _vanishSeconds).After(leavesAt + flightSeconds).With(Ease::InOutBack));
}

void ItemRewardFly::DoRotateItem(Weak<Image> image, const std::vector<Weak<Sprite>>& frames, float flightSeconds,
                                 float delay) {
    const int turns = static_cast<int>(std::nearbyint(flightSeconds / _oneRotationTime));
    if (frames.empty() || turns < 1) return;

    const Action<std::int64_t> showFrame =
        Bind(image, [image, frames](std::int64_t frame) { image->SetSprite(frames[static_cast<std::size_t>(frame)]); });
    _tweens.push_back(Tweens::Count(0, std::ssize(frames) - 1, _oneRotationTime, showFrame)
                          .After(delay)
                          .With(Ease::Linear)
                          .Repeat(turns));
}

/// A short hop backwards.
Vector3 ItemRewardFly::CalcutaleMiddlePoint1(Vector3 start, Vector3 end) const {
    return start + Turned(start - end, _point1Angle) / 7.0f;
}

Vector3 ItemRewardFly::CalculateMiddlePoint2(Vector3 start, Vector3 end) const {
    return start + Turned(end - start, _point2Angle) / 3.0f;
}

}  // namespace menu
