#pragma once

#include "engine/core/described.h"
#include "engine/core/handler.h"
#include "ui/layer.h"

namespace ui {

enum class EaseType { None, Linear, InOutSine, InQuad, OutQuad, OutCubic, InOutQuad, InQuart, AnimCurve };
DESCRIBED_ENUM(EaseType);

enum class PosType { Local, Global, Anchored };
DESCRIBED_ENUM(PosType);

/// The progress after the fraction `time` of a run. It is 1 for `None`, and for `AnimCurve`, which needs a curve.
float EaseProgress(EaseType easeType, float time);

/// The clock of an animation towards one of several stored values. It runs on `Updater`, so also on a hidden object.
class IndexedRun {
public:
    /// Has `step` called in every frame from now on. A run that is under way starts again.
    void Start(float& animTime, Action<> step);
    /// Counts this frame. Returns whether that has ended the run.
    bool Advance(float animTime);
    float Elapsed() const { return _countTime; }

private:
    Action<> _step;
    float _countTime = 0;
};

}  // namespace ui
