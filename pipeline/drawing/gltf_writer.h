#pragma once

#include "engine/core/string.h"
#include "engine/render/models/model_data.h"
#include "pipeline/layer.h"

namespace pipeline {

/// The model without its clips as binary glTF: the `Payload` of an `EntryKind::Model`. Any thread may call it.
Bytes EncodeGltf(const ModelData& model);

}  // namespace pipeline
