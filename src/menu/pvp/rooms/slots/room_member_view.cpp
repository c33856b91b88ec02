/*
 * Fills in what players and bots have in common in a room: name, portrait, rank, car and state.
 * Derived views enter through ShowMember, which passes each piece of data to its own method. Where
 * the profile or the car is absent, those widgets are left as they were.
 */
#include "menu/pvp/rooms/slots/room_member_view.h"

#include "data/config/rank_queries.h"
#include "data/display/names.h"
#include "engine/core/describe.h"
#include "engine/gui/text/rich_text.h"
#include "engine/text/format.h"

namespace menu {
namespace {

// The values are passed to PlayEffect as indices, so their order must match the effects set up in
// stateTxt and stateBG.
enum StateLook { InRaceLook, ReadyLook };

}  // namespace

DESCRIBE(RoomMemberView, FIELD(nickName), FIELD(portrait), FIELD(rankIconSO), FIELD(rankIcon), FIELD(rankName),
         FIELD(rankValue), FIELD(carIcon), FIELD(carName), FIELD(readyNotify), FIELD(stateTxt), FIELD(stateBG));

void RoomMemberView::ShowMember(const MatchParticipantData& member, MemberState state) {
    SetActive(true);
    SetupState(state);
    if (const auto& profile = member.ProfileData) {
        nickName->SetText(EscapeRichText(profile->Name));
        portrait->Show(profile->AvatarId, profile->BorderId, profile->RegionId);
        ShowRank(profile->RankPoint);
    }
    if (member.VehicleData) ShowCar(*member.VehicleData);
}

void RoomMemberView::ShowCar(const NetVehicleInfo& car) {
    carName->SetText(EscapeRichText(car.VehicleName));
    carIcon->Show(car);
}

void RoomMemberView::ShowRank(int rankPoint) {
    const int rank = ConfigData::GetRankIdByScore(rankPoint);
    const auto step = ConfigData::GetRankTypeConverterById(rank);
    rankValue->SetText(ToText(rankPoint, "N0"));
    // An unknown rank empties the name, so the rank of a member shown earlier does not stay.
    rankName->SetText(step ? TUtilitis::GetRankName(step) : "");
    rankIconSO->SetupRankIcon(rankIcon, rank);
}

void RoomMemberView::SetupState(MemberState state) {
    readyNotify->SetActive(state != MemberState::NotReady);
    if (state == MemberState::NotReady) return;
    // Whatever is neither NotReady nor Ready looks like being in the race, so InGame and
    // Summarizing share one look.
    const int look = state == MemberState::Ready ? ReadyLook : InRaceLook;
    stateTxt->PlayEffect(look);
    stateBG->PlayEffect(look);
}

}  // namespace menu
