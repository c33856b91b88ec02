#include "spare/menu/pvp/rooms/slots/client_in_loading.h"

#include "common/loading/loading_helper.h"
#include "data/config/car_queries.h"
#include "data/display/icon_keys.h"
#include "data/records/lobby/lobby_room.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"

namespace menu {

DESCRIBE(ClientInLoading, FIELD(indexText), FIELD(portrait), FIELD(nickName), FIELD(rankIcon), FIELD(rankValue),
         FIELD(carIcon), FIELD(carName));

void ClientInLoading::Init(int index, const ClientData& member) {
    indexText->SetText(std::to_string(index));
    nickName->SetText(EscapeRichText(member.NickName));
    portrait->Show(member.AvatarId, member.BorderId, member.RegionId);
    rankValue->SetText(std::to_string(member.RankPoint));
    LoadingHelper::LoadSpriteAsync(rankIcon, fmt::format("Sprite/RankType/RankType_{}", member.RankType));

    const auto car = ConfigData::GetCarById(member.CarId);
    if (!car) return;
    carName->SetText(car->Name.Str());
    LoadingHelper::LoadSpriteAsync(carIcon, IconKeys::OfCar(*car));
}

}  // namespace menu
