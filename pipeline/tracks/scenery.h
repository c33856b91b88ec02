#pragma once

#include "pipeline/tracks/centre_line.h"

namespace pipeline {

class Land;

/// Appends to `siblings` an object for each prop of the rows in `scenery`, standing upright on the land. One that would
/// stand on the road, in the water or on a plot that an earlier row keeps clear is left out.
void ScatterScenery(const Node& scenery, const CentreLine& line, const Land& land, float boundary, Node& siblings);

}  // namespace pipeline
