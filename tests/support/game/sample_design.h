#pragma once

#include <string>

#include "engine/core/string.h"
#include "tests/support/engine_test.h"

namespace test {

/// "shared_data.bytes", "battle_data.bytes" or "meta_collection.bytes", compiled from content/design.
const engine::Bytes& SampleDesignFile(const std::string& name);

/// Installs a fresh copy of the sample configuration in `ConfigData`, as start-up would. A test may change it.
void InstallSampleDesign();

/// A headless engine with the sample configuration installed.
class GameTest : public EngineTest {
protected:
    GameTest() { InstallSampleDesign(); }
};

}  // namespace test
