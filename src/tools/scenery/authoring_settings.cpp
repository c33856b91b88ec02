/*
 * Describes the fields of the components, records and the one asset that hold authoring data; none
 * of them has behaviour here. The records nest: CheckCarStats holds ConfigSets, and each of these
 * holds three GraphCurves and a list of ScaleStats.
 */
#include "tools/scenery/authoring_settings.h"

#include "engine/core/describe.h"

namespace tools {

DESCRIBE(ScaleStats, FIELD(From), FIELD(Duration), FIELD(MaxSpeedScale), FIELD(MaxAccelerationScale));
DESCRIBE(GraphCurve, FIELD(Tint), FIELD(Thickness), FIELD(Scale));
DESCRIBE(ConfigSet, FIELD(Velocity), FIELD(Acceleration), FIELD(Distance), FIELD(MaxAcceleration), FIELD(MaxSpeed),
         FIELD(Power), FIELD(StatChanges));
DESCRIBE(CheckCarStats, FIELD(GraphSize), FIELD(GraphMaxValues), FIELD(GraphLineDistances), FIELD(FontSize),
         FIELD(DeltaTime), FIELD(Thickness), FIELD(Sets));
DESCRIBE(CarRankTester, FIELD(_checkDistancePercent), FIELD(_actualPlayerRank), FIELD(_directorPlayerRank));
// The three references are marked optional, while the bot count is not.
DESCRIBE(PerformanceTestTool, FIELD(_toggleTool).Optional(), FIELD(_botCountContainer).Optional(),
         FIELD(_inputField).Optional(), FIELD(_botCount));
// RaceTrackSnap and RaceSnapper differ in how they give the place along the track: the first by
// `_percent`, the second by `Distance`.
DESCRIBE(RaceTrackSnap, FIELD(_percent), FIELD(_offset), FIELD(_height));
DESCRIBE(RaceSnapper, FIELD(Distance), FIELD(Offset), FIELD(Height));
DESCRIBE(Ramp, FIELD(_count), FIELD(_offset), FIELD(_rotationOffset), FIELD(_mesh), FIELD(_layerId),
         FIELD(_rampObjects));
DESCRIBE(TransformLinkDebugger, FIELD(Target));
DESCRIBE(DrawMapLines, FIELD(mapLimitInfoSO).Optional(), FIELD(splineComputer), FIELD(sampleCount));
DESCRIBE(AlignInEditor, FIELD(align), FIELD(showLineToSurface));
DESCRIBE(SimplifyPerformanceTool, FIELD(_isEnableTool), FIELD(_isExplanToolBox), FIELD(_skillEffects));
DESCRIBE(DebugItemRate, FIELD(ItemsRatesDebug));
DESCRIBE(DefineSymbolPool, FIELD(DefineSymbolNames));

}  // namespace tools
