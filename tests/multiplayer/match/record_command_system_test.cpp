#include "multiplayer/match/record_command_system.h"

#include <gmock/gmock.h>

#include "spare/common/collections/circular_buffer.h"
#include "tests/support/content/content_test.h"

namespace multiplayer {
namespace {

using testing::ElementsAre;
using Record = RecordCommandSystem;

class RecordCommandSystemTest : public test::ContentTest {
protected:
    Weak<Record> Log = SceneObject::Create("Log")->Add<Record>();
};

TEST_F(RecordCommandSystemTest, KeepsClearChangesOfLaneAndFindsThemByTick) {
    for (const auto& [tick, offset] : {std::pair(10, 0.3f), {11, 0.33f}, {12, 0.4f}, {12, 1.0f}, {15, 2.5f}}) {
        Log->AddChangeOffsetCommand(tick, 3, offset);
    }
    EXPECT_THAT(Log->GetCommandsFromTick(0), ElementsAre("12,3,OFFSET,0.4", "12,3,OFFSET,1", "15,3,OFFSET,2.5"));
    EXPECT_THAT(Log->GetCommandsFromTick(13), ElementsAre("15,3,OFFSET,2.5"));
    EXPECT_THAT(Log->GetCommandsFromTick(16), ElementsAre());
}

TEST_F(RecordCommandSystemTest, ReadsBackWhatItWrites) {
    Log->AddReceiveAbilityCommand(2, Ability::Identity::Rocket, 7);
    Log->AddIteractWithItemCommand(1, 4, MultiplayerInteractType::Oil);
    Log->AddUseNitroCommand(1);
    const auto lines = Log->GetCommandsFromTick(0);
    ASSERT_THAT(lines, ElementsAre("0,2,RECEIVE_ABILITY,2,7", "0,1,INTERACT,4,Oil", "0,1,NITRO"));

    EXPECT_EQ(Record::GetIdFromRecordCommand(lines[0]), 2);
    EXPECT_EQ(Record::GetAbilityFromRecordCommand(lines[0])->Id, Ability::Identity::Rocket);
    EXPECT_EQ(Record::GetAbilityFromRecordCommand(lines[0])->Level, 7);
    EXPECT_FALSE(Record::GetAbilityFromRecordCommand(lines[1]));
    EXPECT_EQ(Record::GetInteractableItemFromRecordCommand(lines[1]).Id, 4);
    for (const auto& [line, type] : {std::pair("0,1,INTERACT,4,Oil", MultiplayerInteractType::Oil),
                                     {"0,1,INTERACT,4,3", MultiplayerInteractType::Rocket},
                                     {"0,1,INTERACT,4,Glue", MultiplayerInteractType::Spike},
                                     {"0,1,INTERACT,4,77", MultiplayerInteractType::Spike}}) {
        EXPECT_EQ(Record::GetInteractableItemFromRecordCommand(line).Type, type) << line;
    }
    EXPECT_THROW(Record::GetTickFromRecordCommand("soon,1,NITRO"), FormatError);
}

TEST(CircularBuffer, PutsEachValueInThePlaceOfTheOneThatIsItsSizeOlder) {
    CircularBuffer<float> buffer(1024);
    buffer.Add(1, 6);
    buffer.Add(2, 1030);
    buffer.Add(3, -1);
    EXPECT_EQ(buffer[6], 2);
    EXPECT_EQ(buffer[1030], 2);
    EXPECT_EQ(buffer[-1], 0);
    buffer.Clear();
    EXPECT_EQ(buffer[6], 0);
}

}  // namespace
}  // namespace multiplayer
