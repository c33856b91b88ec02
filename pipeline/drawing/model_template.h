#pragma once

#include <string>

#include "engine/content/pack.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The template "model/KEY" that goes with a model: an object with the model's parts as its children. `model: KEY`
/// lays it over an object. `file` is the place that its faults are reported at. Throws when the model is damaged.
ContentEntry TemplateOfModel(const ContentEntry& model, const std::string& file);

}  // namespace pipeline
