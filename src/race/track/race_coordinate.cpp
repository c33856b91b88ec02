/*
 * Converts world positions into path coordinates and compares them. The closest point on the path
 * supplies the axes: the offset is measured along its right, the height along its normal, and the
 * distance is the path length up to it.
 */
#include "race/track/race_coordinate.h"

#include <functional>

#include "engine/core/describe.h"
#include "race/track/race_path_extension.h"

namespace race {

DESCRIBE(RaceCoordinate, FIELD(Offset), FIELD(Height), FIELD(Distance));
DESCRIBE(LaneBounds, FIELD(Position), FIELD(Extents));

RaceCoordinate::RaceCoordinate(Vector3 position, const RacePath& path) {
    const TimeOnPathData place = path.CalculateClosestPointOnPathData(position);
    const DirectionalPoint point = path.GetDirectionalPoint(place);
    // The dot product keeps just the sideways part: 3 metres right and 1 up of the point gives
    // Offset 3 and Height 1.
    Offset = Dot(position - point.Position, point.Right());
    Height = Dot(position - point.Position, point.Normal);
    Distance = path.GetDistance(place);
}

RaceCoordinate::RaceCoordinate(Vector3 position, const Shared<RacePath>& path)
    : RaceCoordinate(RacePathExtension::IsValid(path) ? RaceCoordinate(position, *path) : RaceCoordinate(1, 1, 1)) {}

bool RaceCoordinate::operator==(const RaceCoordinate& other) const {
    return Math::Approximately(Offset, other.Offset) && Math::Approximately(Height, other.Height) &&
           Math::Approximately(Distance, other.Distance);
}

std::size_t RaceCoordinate::GetHashCode() const {
    std::size_t hash = 0;
    for (const float part : {Offset, Height, Distance}) hash = hash * 31 + std::hash<float>()(part);
    return hash;
}

}  // namespace race
