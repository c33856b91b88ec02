/*
 * Records object poses, packs them into bytes and plays them back, here to break up a road block.
 * AnimationBaker unpacks the asset's bytes when it is created, and from then on its Process either
 * records a frame or advances playback. Stopping a recording packs the frames again. RoadBreaker
 * starts the playback on the first touch and lets the landing effects follow after a delay.
 * Packing and unpacking must agree on the order and width of each number.
 */
#include "spare/race/effects/scenery/animation_baker.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <span>
#include <utility>

#include "engine/core/describe.h"
#include "engine/core/errors.h"
#include "engine/math/rotation.h"
#include "engine/tasks/wait.h"

namespace race {

DESCRIBE(AnimationCacheData, FIELD(CompressedData));
DESCRIBE(AnimationBaker, FIELD(_animationCacheData), FIELD(_objectsToRecord), FIELD(_frameRate), FIELD(OnStartRecord),
         METHOD(StartRecord), METHOD(StopRecord), METHOD(StartPlay), METHOD(StopPlay));
DESCRIBE(RoadBreaker, FIELD(_animationBaker), FIELD(_impulseSource).Optional(), FIELD(_explosionEffect),
         FIELD(_colliderEffect), FIELD(_delayTime));

namespace {

template <class Number>
void PutNumber(std::vector<std::uint8_t>& bytes, Number number) {
    // The buffer grows first, and memcpy then fills the new tail, which need not be aligned for
    // the number's type.
    bytes.resize(bytes.size() + sizeof number);
    std::memcpy(&bytes[bytes.size() - sizeof number], &number, sizeof number);
}

/// The caller has checked the size.
template <class Number>
Number TakeNumber(std::span<const std::uint8_t>& bytes) {
    // Copying avoids a misaligned read; the span then shrinks, so successive calls walk through
    // the data.
    Number number;
    std::memcpy(&number, bytes.data(), sizeof number);
    bytes = bytes.subspan(sizeof number);
    return number;
}

void PutTriple(std::vector<std::uint8_t>& bytes, Vector3 triple, bool isDelta) {
    for (const float number : {triple.x, triple.y, triple.z}) {
        // A change of 0.5 is stored as 512. Truncation drops what is smaller than 1/1024, and
        // int16 ends near 32 * 1024, hence the limit on a move.
        isDelta ? PutNumber(bytes, Math::TruncateToInt<std::int16_t>(number * AnimationCacheData::QUANTIZE_SCALE))
                : PutNumber(bytes, number);
    }
}

Vector3 TakeTriple(std::span<const std::uint8_t>& bytes, bool isDelta) {
    const auto take = [&] {
        return isDelta ? TakeNumber<std::int16_t>(bytes) / AnimationCacheData::QUANTIZE_SCALE
                       : TakeNumber<float>(bytes);
    };
    // Braces fix the order of evaluation from left to right, so x, y and z are read as they were
    // written. Parentheses would not promise that.
    return {take(), take(), take()};
}

/// Of the two forms of a rotation, the one whose w is not negative.
Vector3 WithoutW(Quaternion rotation) {
    // A quaternion and its negation are the same rotation, so flipping the sign lets w be dropped
    // and later rebuilt as a positive root.
    return Vector3(rotation.x, rotation.y, rotation.z) * Math::Sign(rotation.w);
}

Quaternion WithW(Vector3 xyz) {
    // A unit quaternion has w² = 1 - x² - y² - z². Rounding can push that slightly below 0, where
    // the root would be NaN, so it is held at 0.
    return {std::sqrt(std::max(1 - SqrLength(xyz), 0.0f)), xyz.x, xyz.y, xyz.z};
}

}  // namespace

void AnimationCacheData::CompressData() {
    // Clearing comes first, so a recording without frames leaves no old clip behind.
    CompressedData.clear();
    if (_data.empty()) return;

    const std::size_t objects = _data.front().position.size();
    PutNumber<std::int32_t>(CompressedData, FrameCount());
    PutNumber(CompressedData, static_cast<std::int32_t>(objects));
    // Measured against zero positions and no rotation, the first frame comes out as absolute
    // values through the same code as the changes.
    const FrameData origin{std::vector<Vector3>(objects), std::vector(objects, NoRotation)};
    for (std::size_t index = 0; index < _data.size(); ++index) {
        const bool isDelta = index > 0;
        const FrameData& frame = _data[index];
        const FrameData& base = isDelta ? _data[index - 1] : origin;
        // All positions of a frame come before its rotations, the order in which DecompressData
        // reads them.
        for (std::size_t i = 0; i < objects; ++i)
            PutTriple(CompressedData, frame.position.at(i) - base.position[i], isDelta);
        for (std::size_t i = 0; i < objects; ++i)
            PutTriple(CompressedData, WithoutW(Inverse(base.rotation.at(i)) * frame.rotation.at(i)), isDelta);
    }
}

void AnimationCacheData::DecompressData() {
    // An object takes six int16 in a delta, 12 bytes, and six floats in the first frame, 24 bytes.
    constexpr std::size_t HeaderBytes = 8, DeltaBytes = 12;  // The first frame takes twice a delta's.
    _data.clear();
    std::span<const std::uint8_t> bytes = CompressedData;
    if (bytes.empty()) return;
    if (bytes.size() < HeaderBytes) throw FormatError("A baked animation is cut short");

    const std::int64_t frames = TakeNumber<std::int32_t>(bytes);
    const std::int64_t objects = TakeNumber<std::int32_t>(bytes);
    // The first frame counts double, hence frames + 1. Two objects over three frames need 2 * 4 =
    // 8 units of 12 bytes, or 96 after the header. The int64 counts keep the product from
    // overflowing.
    if (frames < 1 || objects < 0 || bytes.size() % DeltaBytes != 0 ||
        objects * (frames + 1) != static_cast<std::int64_t>(bytes.size() / DeltaBytes))
        throw FormatError("A baked animation's counts do not match its size");
    // Without objects the size says nothing about the frame count, so a huge count could pass the
    // check and fill memory with empty frames.
    if (objects == 0) return;

    FrameData frame{std::vector<Vector3>(objects), std::vector(objects, NoRotation)};
    for (int index = 0; index < frames; ++index) {
        // The one frame carries over between passes, so each change adds to the pose before it.
        for (Vector3& position : frame.position) position += TakeTriple(bytes, index > 0);
        // The change goes on the right, because packing formed it as Inverse(base) * frame.
        for (Quaternion& rotation : frame.rotation) rotation = rotation * WithW(TakeTriple(bytes, index > 0));
        _data.push_back(frame);
    }
}

void AnimationBaker::StartRecord() {
    _animationCacheData->ClearData();
    _isRecording = true;
    OnStartRecord.Raise();
}

void AnimationBaker::StopRecord() {
    _isRecording = false;
    _animationCacheData->CompressData();
}

void AnimationBaker::StartPlay() {
    _currentFrame = 0;
    _isPlaying = true;
}

void AnimationBaker::Process(float dt) {
    // Recording takes precedence over playback, and takes one frame a pass whatever _frameRate is.
    if (_isRecording) return Record();
    if (!_isPlaying || _frameRate <= 0) return;
    // At 30 frames a second a dt of 0.05 plays one frame and carries about 0.017 s over. Play may
    // end the clip, so _isPlaying is tested again before each step.
    for (_frameTimeAccumulator += dt; _isPlaying && _frameTimeAccumulator >= 1 / _frameRate;
         _frameTimeAccumulator -= 1 / _frameRate)
        Play();
}

void AnimationBaker::WhenCreated() {
    GameLoop::Add(this);
    _animationCacheData->DecompressData();
}

void AnimationBaker::Record() {
    // Ends a playback that was running, so that it does not resume when the recording stops.
    StopPlay();
    AnimationCacheData::FrameData frame;
    for (const auto& object : _objectsToRecord) {
        frame.position.push_back(object->Position());
        frame.rotation.push_back(object->Rotation());
    }
    _animationCacheData->AddFrameData(std::move(frame));
}

void AnimationBaker::Play() {
    // The objects keep the last pose when the clip ends.
    if (_currentFrame >= _animationCacheData->FrameCount()) return StopPlay();
    const auto& frame = _animationCacheData->GetFrameData(_currentFrame++);
    // The clip may hold a different number of objects than the list; the surplus on either side is
    // left alone.
    for (std::size_t i = 0; i < std::min(_objectsToRecord.size(), frame.position.size()); ++i)
        _objectsToRecord[i]->SetPositionAndRotation(frame.position[i], frame.rotation[i]);
}

void RoadBreaker::Interact(Weak<BaseCarController>) {
    // The flag is set in the same step as it is read, so later touches do nothing.
    if (std::exchange(_isPlayed, true)) return;
    _animationBaker->StartPlay();
    _explosionEffect->Play();
    StartRoutine(Land());
}

Routine RoadBreaker::Land() {
    co_await WaitSeconds(static_cast<float>(_delayTime) / 1000);
    _colliderEffect->Play();
    if (_impulseSource) _impulseSource->Generate();
}

}  // namespace race
