#pragma once

#include "engine/platform/device.h"
#include "engine/platform/files.h"
#include "engine/platform/platform.h"
#include "tests/net/support/scripted_server.h"
#include "tests/support/game/root_test.h"

namespace test {

/// The game up to the net layer, talking to a scripted server; also after `RestartGame`.
class ApiTest : public WithRoot<ContentTest, services::RootLayer::Net> {
protected:
    ApiTest() {
        const engine::Json settings = engine::Json::Members{{"ServerUrl", Server.Url()}};
        engine::Files::Write(engine::Platform::PersistentFolder() / "settings.json", settings.ToString());
    }

    static void SetOnline(bool isOnline) {
        engine::Device::SetNetworkReachability(isOnline ? engine::Reachability::Lan : engine::Reachability::None);
    }

    ScriptedServer Server;
};

}  // namespace test
