#include "engine/netplay/network_session.h"

#include <vector>

#include "engine/core/global.h"
#include "engine/netplay/network_time.h"

namespace engine {
namespace {

struct Sessions {
    std::vector<NetworkSession*> All;
};

}  // namespace

NetworkSession::NetworkSession() : FrameSystem({FramePhase::Input, FramePhase::Sound}) {
    Global<Sessions>().All.push_back(this);
}

NetworkSession::~NetworkSession() {
    std::erase(Global<Sessions>().All, this);
}

NetworkSession* NetworkSession::Current() {
    const auto& all = Global<Sessions>().All;
    return all.empty() ? nullptr : all.back();
}

double NetworkTime::Now() {
    const auto* const session = NetworkSession::Current();
    return session ? session->Now() : 0;
}

double NetworkTime::RoundTripSeconds() {
    const auto* const session = NetworkSession::Current();
    return session ? session->RoundTripSeconds() : 0;
}

}  // namespace engine
