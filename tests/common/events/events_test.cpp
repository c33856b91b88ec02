/*
 * Pins down in which order the event types call their handlers, and what happens when handlers are
 * added, removed, destroyed or throw during a raise. Most handlers are witnesses that append their
 * letter to a shared trace, so an expected string is simply the order of calls. A witness notes
 * its letter first and then runs its Then action, which is how the tests change an event in the
 * middle of a raise. Taking the trace also empties it, so each expectation covers only the calls
 * since the last one.
 */
#include "common/events/channels.h"
#include "common/events/delegates.h"
#include "common/events/event_object.h"
#include "common/events/ordered_event.h"
#include "common/events/static_event_broker.h"
#include "spare/common/events/event_object_listeners.h"
#include "tests/common/trace.h"
#include "tests/support/content/content_test.h"

namespace common {
namespace {

struct EventsTest : test::ContentTest {
    // Declared before the witnesses so that it outlives them, as they write to it.
    Trace Seen;
    Witness A{Seen, "a"}, B{Seen, "b"}, C{Seen, "c"};
};

TEST_F(EventsTest, ASlotRemovesTheOldestHandlerOfTheSameObjectAndOperation) {
    DelegateCollection<> slot;
    for (auto* witness : {&A, &B, &A, &C}) slot += witness->Hear;
    // A freshly bound handler matches A.Hear because object and operation are compared. The oldest
    // A goes, leaving b, a, c: Raise runs newest first and gives "cab", Invoke(false) gives "bac".
    // The handler of the destroyed witness is passed over.
    slot -= Bind(&A, &Witness::Run);
    slot += New<Witness>(Seen, "gone")->Hear;
    slot.Raise();
    slot.Invoke(false);
    EXPECT_EQ(Seen.Take(), "cabbac");
}

TEST_F(EventsTest, ASlotIsWalkedByPositionWhileItChanges) {
    const auto raise = [&](bool filo, Witness& actor, Witness& removed) {
        DelegateCollection<> slot;
        for (auto* witness : {&A, &B, &C}) slot += witness->Hear;
        actor.Then = [&] { slot -= removed.Hear; };
        slot.Invoke(filo);
        // The action refers to the local slot, while the witness lives on in the fixture.
        actor.Then = nullptr;
        return Seen.Take();
    };
    EXPECT_EQ(raise(true, B, B), "cba");
    // Removing A at position 2 shifts C down to position 1, so C is called again before B.
    EXPECT_EQ(raise(true, C, A), "ccb");
    // Going forwards, removing A moves B into the position already done, so B is missed.
    EXPECT_EQ(raise(false, A, A), "ac");

    DelegateCollection<> slot;
    slot += A.Hear;
    slot += [&] { slot.Clear(); };
    // The newest handler empties the slot, and the walk then asks for position 0, which no longer
    // exists.
    EXPECT_THROW(slot.Raise(), RangeError);
}

TEST_F(EventsTest, AnyStopsAtTheFirstMatchingAnswer) {
    DelegateCollection<bool()> questions;
    EXPECT_FALSE(questions.Any(false, true));
    for (const char name : {'n', 'y', 'Y'}) {
        questions += [&, name] {
            Seen.Text += name;
            return name != 'n';
        };
    }
    // The first argument is the answer looked for, the second asks for newest first. This call
    // hears n, then stops at y; the next starts at Y and stops there.
    EXPECT_TRUE(questions.Any(true, false));
    EXPECT_TRUE(questions.Any(true, true));
    EXPECT_EQ(Seen.Take(), "nyY");
}

TEST_F(EventsTest, AProviderSlotIsEmptiedByAnyRemovalOrByItsProvidersEnd) {
    DelegateObject<> slot(A.Hear);
    slot();
    // Removing B empties the slot although it holds A, so the next call does nothing.
    slot.Remove(B.Hear);
    slot();
    EXPECT_EQ(Seen.Take(), "a");
    slot.Set(New<Witness>(Seen, "gone")->Hear);
    EXPECT_FALSE(slot);
}

TEST_F(EventsTest, AnOrderedEventAppliesChangesAtItsNextRaise) {
    OrderedEvent<> event;
    event.AddListener(A.Hear, 10);
    event.AddListener(B.Hear, -5);
    event.AddListener(A.Hear);
    B.Then = [&] {
        B.Then = nullptr;
        event.RemoveListener(A.Hear);
        event.AddListener(C.Hear, -9);
        event.Invoke();
    };
    event.Invoke();
    // The nested raise still sees the old listeners and adds "baa" after the first b; the outer
    // raise then finishes with "aa". The removal and the addition wait for a later raise.
    EXPECT_EQ(Seen.Take(), "bbaaaa");

    C.Then = Explode;
    EXPECT_THROW(event.Invoke(), Error);
    event.RemoveAllListeners();
    event.AddListener(A.Hear);
    event.AddListener(B.Hear);
    event.Invoke();
    // The c comes from the raise that threw. A and B were then added with the same default
    // priority, and only the first of them is heard.
    EXPECT_EQ(Seen.Take(), "ca");
}

TEST_F(EventsTest, AChannelGoesOnPastFailuresAndChanges) {
    A.Then = [&] { ChannelCenter::RemoveListener("Go", Bind(&B, &Witness::Run)); };
    for (const auto& listener : {A.Hear, B.Hear, Action<>(Explode), C.Hear, B.Hear}) {
        ChannelCenter::AddListener("Go", listener);
    }
    ChannelCenter::Invoke("Go");
    ChannelCenter::Invoke("Go");
    // B is still heard in the pass that removes it, so the first pass gives "abcb". The second has
    // one B fewer and gives "acb", and each pass logs the failing listener once.
    EXPECT_EQ(Seen.Take(), "abcbacb");
    EXPECT_EQ(Errors.Expect("Error when invoke method"), 2);

    ChannelCenter::Invoke("Nowhere");
    EXPECT_EQ(Errors.CountMessages("Can't find listener on channel Nowhere"), 1);
}

TEST_F(EventsTest, AnAssetRaisesItsChannelAndThenItsListenersNewestFirst) {
    AddAssets("Lap: {EventObject: {}}");
    LoadObjects("[{repeat: 3, name: 'L${number}', EventObjectListener: {Event: Lap}}]");
    Named<EventObjectListener>("L1")->Response += A.Hear;
    Named<EventObjectListener>("L2")->Response += B.Hear;
    Named<EventObjectListener>("L3")->Response += C.Hear;
    ChannelCenter::AddListener("Lap", Seen.Note("!"));
    C.Then = [] { Named("L2")->SetActive(false); };
    Content::Load<EventObject>("Lap")->Raise();
    // The channel comes first, then the listeners from L3 down. C switches L2 off before its turn,
    // so b is missing.
    EXPECT_EQ(Seen.Take(), "!ca");
}

TEST_F(EventsTest, TheBrokerResetsOnlySomeEventsAndAHookAnswersWithItsLastHandler) {
    Broker().OnFinishRace += A.Hear;
    Broker().OnPauseGame += Bind(&B, &Witness::Run);
    Broker().HasChest += [] { return true; };
    const Handler<bool()> no = [] { return false; };
    Broker().HasChest += no;
    // Clears OnFinishRace but leaves OnPauseGame and the HasChest hook alone.
    Broker().ManualReload();

    Broker().OnFinishRace.Raise();
    Broker().OnPauseGame.Raise(true);
    EXPECT_EQ(Seen.Take(), "b");
    EXPECT_FALSE(Broker().HasChest());
    Broker().HasChest -= no;
    EXPECT_TRUE(Broker().HasChest());
    EXPECT_FALSE(Broker().GetRocketTarget(nullptr));

    Restart();
    // Without the call brackets this asks whether the hook has handlers at all; a restart removes
    // them.
    EXPECT_FALSE(Broker().HasChest);
}

}  // namespace
}  // namespace common
