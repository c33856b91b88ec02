/*
 * Describes the start-up records by field name alone, without the wire numbers that the market
 * records have. SeatToken and ItemPace are the elements of the lists in SeatTokens and RaceRules.
 */
#include "data/records/match/start_up.h"

#include "engine/core/describe.h"

namespace data::StartUp {

DESCRIBE(ConnectionInfo, FIELD(IpAddress), FIELD(MirrorPort), FIELD(ListenAddress));
DESCRIBE(LobbyData, FIELD(ClientCount), FIELD(BotCount), FIELD(LobbyId));
DESCRIBE(AllocInfo, FIELD(AllocPort), FIELD(AllocKey));
DESCRIBE(SeatToken, FIELD(NetworkId), FIELD(Token));
DESCRIBE(SeatTokens, FIELD(Seats));
DESCRIBE(ItemPace, FIELD(Item), FIELD(Uses), FIELD(Cooldown));
DESCRIBE(RaceRules, FIELD(LapLength), FIELD(LapCount), FIELD(BoxRows), FIELD(TopSpeeds), FIELD(Items));

}  // namespace data::StartUp
