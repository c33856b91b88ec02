/*
 * Exercises the types that hold or refer to objects: weak references, shared lists and
 * dictionaries, strings, bound handlers and events. The common theme is what happens when
 * something changes or dies in the middle of its use, such as a list cleared during a walk or an
 * event destroyed by its own listener. Null lists and strings read as empty but can still be told
 * apart.
 */
#include <gmock/gmock.h>

#include "engine/core/dictionary.h"
#include "engine/core/event.h"
#include "engine/core/list.h"
#include "engine/core/string.h"

namespace engine {
namespace {

using testing::ElementsAre;

struct ICounter {
    virtual ~ICounter() = default;
    virtual void Add(int amount) = 0;
};

// Tracked comes first and the interface second, so a Weak<ICounter> points into another part of
// the object than a Weak<Counter>.
struct Counter : Tracked, ICounter {
    void Add(int amount) override { Total += amount; }
    void Bump() { ++Total; }

    int Total = 0;
};

TEST(Weak, TurnsFalseAndThrowsButKeepsItsIdentity) {
    auto counter = New<Counter>();
    const Weak<Counter> weak = counter;
    const Weak<ICounter> byInterface = weak;
    const Dictionary<Weak<Counter>, int> scores{{weak, 3}};
    byInterface->Add(2);
    EXPECT_EQ(weak->Total, 2);

    counter = nullptr;
    const auto successor = New<Counter>();  // Takes over the slot.

    EXPECT_FALSE(weak);
    EXPECT_FALSE(byInterface);
    EXPECT_TRUE(weak == nullptr);
    EXPECT_THROW(weak->Bump(), MissingError);
    // Here the owning pointer itself is null, and using it throws the same error as a dead weak
    // one.
    EXPECT_THROW(counter->Bump(), MissingError);
    // A dead reference still works as a key. It must not match the successor either, though that
    // has taken the same slot.
    EXPECT_EQ(scores[weak], 3);
    EXPECT_FALSE(scores.ContainsKey(successor));
}

TEST(List, NullReadsAsEmptyAndCopiesShare) {
    List<int> list;
    EXPECT_TRUE(list.IsNull());
    EXPECT_THAT(list, ElementsAre());
    EXPECT_THROW(list[0], RangeError);
    EXPECT_FALSE(List<int>::New().IsNull());

    list.Add(1);
    auto other = list;
    // Both names share one list, so it is appended to itself. The length has to be fixed
    // beforehand, or the copying would chase its own end.
    other.AddRange(list);
    EXPECT_THAT(list, ElementsAre(1, 1));
    EXPECT_THROW(list[-1], RangeError);
    // The list has two items, so inserting at 2 would append and 3 is beyond the end.
    EXPECT_THROW(list.Insert(3, 0), RangeError);
}

TEST(List, SurvivesAnyChangeWhileWalked) {
    // At 40 characters the text is too long for the usual in-place buffer, so a reference left
    // dangling by growth would read freed memory.
    const std::string longText(40, 'x');
    List<std::string> list{longText, "b"};
    std::vector<std::string> seen;
    for (const auto& item : list) {
        if (seen.empty()) {
            // Growing by 100 forces the storage to move while item still refers to the first
            // element, which is read again below.
            for (int i = 0; i < 100; ++i) list.Add("grown");
        }
        // At the third item the list is emptied and dropped. That item must stay readable for the
        // push_back, and the walk then ends.
        if (seen.size() == 2) {
            list.Clear();
            list = nullptr;
        }
        seen.push_back(item);
    }
    EXPECT_THAT(seen, ElementsAre(longText, "b", "grown"));
}

TEST(List, SortsStably) {
    using Entry = std::pair<int, char>;
    const List<Entry> list{{2, 'a'}, {1, 'b'}, {2, 'c'}, {1, 'd'}};
    // Entries with equal keys keep their order, b before d and a before c, and sorting downwards
    // must not reverse them.
    EXPECT_THAT(list.OrderBy(&Entry::first).Select(&Entry::second), ElementsAre('b', 'd', 'a', 'c'));
    EXPECT_THAT(list.OrderByDescending(&Entry::first).Select(&Entry::second), ElementsAre('a', 'c', 'b', 'd'));
}

TEST(Dictionary, KeepsOrderRefusesBadKeysAndSurvivesChangeWhileWalked) {
    Dictionary<String, int> laps{{"c", 1}, {"a", 2}, {"b", 3}};
    // Setting an existing key keeps its place, while removing and adding a key moves it to the
    // end, hence c, b, a.
    laps.Set("c", 4);
    laps.Remove("a");
    laps.Add("a", 5);
    EXPECT_THAT(laps.Keys(), ElementsAre("c", "b", "a"));
    EXPECT_THROW(laps["z"], KeyError);
    EXPECT_THROW(laps.Add("b", 0), KeyError);

    int sum = 0;
    for (const auto& [name, count] : laps) {
        // Clears the dictionary before count is read. The first entry must still give 4, and no
        // second step follows.
        laps.Clear();
        sum += count;
    }
    EXPECT_EQ(sum, 4);
}

TEST(String, NullReadsAsEmptyButCanBeToldFromIt) {
    const String none;
    EXPECT_TRUE(none.IsNull());
    EXPECT_FALSE(String("").IsNull());
    EXPECT_EQ(none, "");
    EXPECT_EQ(fmt::format("[{}{}]", none, String("a") + "b"), "[ab]");
    EXPECT_TRUE(std::string("a") == String("a"));
}

TEST(Handler, IsEqualByObjectAndOperationAndSkippedOnceTheObjectHasGone) {
    auto first = New<Counter>();
    const auto second = New<Counter>();
    // Equality looks at the object and the operation, so two separate bindings of the same pair
    // are equal. That is what lets a listener be removed later.
    const Action<int> add = Bind(first, &Counter::Add);
    EXPECT_EQ(add, Action<int>(Bind(first, &Counter::Add)));
    EXPECT_NE(add, Action<int>(Bind(second, &Counter::Add)));
    EXPECT_NE(add, Action<int>(Bind(first, &Counter::Bump)));

    const Handler<int()> answer = Bind(first, [] { return 42; });
    add(5);
    EXPECT_EQ(first->Total, 5);
    EXPECT_EQ(answer(), 42);

    first = nullptr;
    add(5);
    EXPECT_FALSE(add);
    // With its object gone the call is skipped, and a handler with a result gives the default
    // value, 0.
    EXPECT_EQ(answer(), 0);
}

TEST(Event, RunsASnapshotWhateverItsListenersDo) {
    // Held by pointer so that a listener can destroy the event while it is being raised.
    auto event = std::make_unique<Event<int>>();
    const auto counter = New<Counter>();
    std::vector<std::string> calls;
    // The first Raise runs once and the counter, but not the listener added on the way. The second
    // runs the counter and late, since once has removed itself, which brings the total to 1 + 10 =
    // 11.
    Action<int> once = [&](int) {
        calls.push_back("once");
        event->Remove(once);
        event->Add([&](int) { calls.push_back("late"); });
    };
    event->Add(once);
    event->Add(Bind(counter, &Counter::Add));
    event->Raise(1);
    event->Raise(10);
    EXPECT_THAT(calls, ElementsAre("once", "late"));

    event->RemoveAll();
    // The event is gone after this listener, yet the next one in the snapshot still runs and adds
    // 100, for 111.
    event->Add([&](int) { event.reset(); });
    event->Add(Bind(counter, &Counter::Add));
    event->Raise(100);
    EXPECT_EQ(counter->Total, 111);
}

}  // namespace
}  // namespace engine
