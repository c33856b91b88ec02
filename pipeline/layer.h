#pragma once

namespace engine {}

/// The content compiler.
namespace pipeline {
using namespace engine;
}
