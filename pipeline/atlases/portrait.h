#pragma once

#include <map>
#include <string>

#include "engine/render/models/model_data.h"
#include "engine/render/picture.h"
#include "pipeline/layer.h"

namespace pipeline {

/// How a model sits for its picture.
struct Portrait {
    Vector2 From{35, 12};                ///< Where it is seen from: degrees to the right of its front, and above.
    std::map<std::string, Color> Tints;  ///< By material, over the colours of the model.
    std::string Only;  ///< The one material that shows, if any. The others still hide what they cover.
};

/// Draws a model, as large as fits the picture, in the light of a studio. Where it is not, the picture is clear.
Picture PaintPortrait(const ModelData& model, const Portrait& portrait, int width, int height);

/// Lays one picture over another of the same size.
void LayOver(Picture& below, const Picture& above);

}  // namespace pipeline
