#pragma once

#include <cstdint>
#include <vector>

#include "common/loops/game_loop.h"
#include "engine/cameras/impulse_source.h"
#include "engine/core/asset.h"
#include "engine/effects/particle_system.h"
#include "engine/scene/component.h"
#include "engine/scene/transform.h"
#include "engine/tasks/routine.h"
#include "race/basics/interaction.h"
#include "race/layer.h"
#include "race/vehicle/base_car_controller.h"

namespace race {

/// The world poses of some objects, frame by frame, and their packed form.
///
/// That is little-endian: the counts of frames and objects as int32; the first frame's positions and then the x, y and
/// z of its rotations as float32; and for each later frame the changes of the same, as int16 in 1/1024.
class AnimationCacheData : public Asset {
public:
    DESCRIBED(AnimationCacheData);

    struct FrameData {
        std::vector<Vector3> position;
        std::vector<Quaternion> rotation;
    };
    static constexpr float QUANTIZE_SCALE = 1024;

    int FrameCount() const { return static_cast<int>(_data.size()); }
    const FrameData& GetFrameData(int index) const { return _data.at(index); }
    void AddFrameData(FrameData frameData) { _data.push_back(std::move(frameData)); }
    void ClearData() { _data.clear(); }

    /// A move of more than 32 units in a frame is cut to that.
    void CompressData();
    /// Throws `FormatError`, and leaves no frames, when the counts do not match the size.
    void DecompressData();

    std::vector<std::uint8_t> CompressedData;

private:
    std::vector<FrameData> _data;
};

/// Records the motion of some objects, and plays it back at a fixed rate.
class AnimationBaker : public Component, public INode {
public:
    DESCRIBED(AnimationBaker);

    /// Drops the old clip, and takes a frame in each pass of the loop until `StopRecord`.
    void StartRecord();
    void StopRecord();
    void StartPlay();
    void StopPlay() { _isPlaying = false; }
    void Process(float dt) override;

    Event<> OnStartRecord;

private:
    void WhenCreated() override;
    void Record();
    void Play();

    Weak<AnimationCacheData> _animationCacheData;
    std::vector<Weak<Transform>> _objectsToRecord;
    float _frameRate = 30;
    float _frameTimeAccumulator = 0;
    int _currentFrame = 0;
    bool _isRecording = false;
    bool _isPlaying = false;
};

/// A road block that bursts apart, once, when a car touches it.
class RoadBreaker : public Component, public IInteractable {
public:
    DESCRIBED(RoadBreaker);

    void Interact(Weak<BaseCarController> vehicle) override;

private:
    Routine Land();

    Weak<AnimationBaker> _animationBaker;
    Weak<ImpulseSource> _impulseSource;
    Weak<ParticleSystem> _explosionEffect;
    Weak<ParticleSystem> _colliderEffect;
    int _delayTime = 1000;  ///< Milliseconds until the pieces land.
    bool _isPlayed = false;
};

}  // namespace race
