#include "menu/tutorial/tours/hand_tutorial_activator.h"

#include "common/events/static_event_broker.h"
#include "engine/core/describe.h"
#include "services/cache/game_cache.h"

namespace menu {

DESCRIBE(HandTutorialActivator, FIELD(_tutorialHand));

void HandTutorialActivator::WhenEnabled() {
    Broker().OnOpenTutPvP += Bind(this, &HandTutorialActivator::OpenHand);
    OpenHand(GameCache::Current().IsOpenTutPvP());
}

void HandTutorialActivator::WhenDisabled() {
    Broker().OnOpenTutPvP -= Bind(this, &HandTutorialActivator::OpenHand);
    OpenHand(false);
}

}  // namespace menu
