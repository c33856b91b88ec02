#pragma once

#include <string>
#include <vector>

#include "engine/core/asset.h"
#include "engine/core/dictionary.h"
#include "engine/gui/controls/input_field.h"
#include "engine/gui/controls/toggle.h"
#include "engine/math/color.h"
#include "engine/math/spline.h"
#include "engine/render/mesh.h"
#include "race/basics/ability.h"
#include "race/track/race_boundary.h"
#include "tools/layer.h"

// What the makers of maps and cars note down in a scene. Their authoring programs read it, and the game does not.

namespace tools {

/// Changes of a car's stats for a while.
struct ScaleStats {
    DESCRIBED(ScaleStats);

    float From = 0;
    float Duration = 0;
    float MaxSpeedScale = 1;
    float MaxAccelerationScale = 1;
};

/// A curve of a graph.
struct GraphCurve {
    DESCRIBED(GraphCurve);

    Color Tint = Colors::White;
    float Thickness = 1;
    float Scale = 1;
};

/// A car to draw graphs of.
struct ConfigSet {
    DESCRIBED(ConfigSet);

    GraphCurve Velocity;
    GraphCurve Acceleration;
    GraphCurve Distance;
    float MaxAcceleration = 0;
    float MaxSpeed = 0;
    float Power = 0;
    std::vector<ScaleStats> StatChanges;
};

class CheckCarStats : public Component {
public:
    DESCRIBED(CheckCarStats);

    Vector2 GraphSize;
    Vector2 GraphMaxValues;
    Vector2 GraphLineDistances;
    int FontSize = 0;
    float DeltaTime = 0.02f;
    float Thickness = 1;
    std::vector<ConfigSet> Sets;
};

class CarRankTester : public Component {
public:
    DESCRIBED(CarRankTester);

    float _checkDistancePercent = 0.05f;
    int _actualPlayerRank = 0;
    int _directorPlayerRank = 0;
};

class PerformanceTestTool : public Component {
public:
    DESCRIBED(PerformanceTestTool);

    Weak<Toggle> _toggleTool;
    Weak<SceneObject> _botCountContainer;
    Weak<InputField> _inputField;
    int _botCount = 6;
};

/// A place on the track.
class RaceTrackSnap : public Component {
public:
    DESCRIBED(RaceTrackSnap);

    float _percent = 0;
    float _offset = 0;
    float _height = 0;
};

/// The same, by distance.
class RaceSnapper : public Component {
public:
    DESCRIBED(RaceSnapper);

    float Distance = 0;
    float Offset = 0;
    float Height = 0;
};

/// A row of equal pieces, each a step further and turned a little more.
class Ramp : public Component {
public:
    DESCRIBED(Ramp);

    int _count = 0;
    Vector3 _offset;
    Vector3 _rotationOffset;
    Weak<Mesh> _mesh;
    int _layerId = 0;
    std::vector<Weak<SceneObject>> _rampObjects;
};

class TransformLinkDebugger : public Component {
public:
    DESCRIBED(TransformLinkDebugger);

    Weak<Transform> Target;
};

class DrawMapLines : public Component {
public:
    DESCRIBED(DrawMapLines);

    Weak<MapLimitInfoSO> mapLimitInfoSO;
    Spline splineComputer;
    int sampleCount = 200;
};

class AlignInEditor : public Component {
public:
    DESCRIBED(AlignInEditor);

    bool align = false;
    bool showLineToSurface = false;
};

class SimplifyPerformanceTool : public Component {
public:
    DESCRIBED(SimplifyPerformanceTool);

    bool _isEnableTool = false;
    bool _isExplanToolBox = false;
    std::vector<Weak<SceneObject>> _skillEffects;
};

class DebugItemRate : public Component {
public:
    DESCRIBED(DebugItemRate);

    List<Dictionary<Ability::Identity, float>> ItemsRatesDebug;
};

class DefineSymbolPool : public Asset {
public:
    DESCRIBED(DefineSymbolPool);

    std::vector<std::string> DefineSymbolNames;
};

}  // namespace tools
