/*
 * Postpones destruction to the end of the frame. `Destroy` queues a handle with its due time,
 * `FinishDestruction` tears down those that are due, and the memory handed to `Bury` is released
 * only after that, when no teardown from the queue is still running.
 */
#include "engine/core/object.h"

#include <vector>

#include "engine/core/describe.h"
#include "engine/core/frame_time.h"

namespace engine {
namespace {

struct Graveyard {
    struct Sentence {
        Weak<Object> Victim;
        double Due = 0;
    };

    std::vector<Sentence> Sentences;
    std::vector<std::shared_ptr<Object>> Remains;
};

}  // namespace

DESCRIBE(Object);

const ClassInfo& Object::Class() const {
    return ClassInfo::Of(typeid(*this));
}

void Object::Bury(std::shared_ptr<Object> object) {
    Global<Graveyard>().Remains.push_back(std::move(object));
}

void Destroy(Weak<Object> object, float delaySeconds) {
    if (object) Global<Graveyard>().Sentences.push_back({object, Time::PreciseNow() + delaySeconds});
}

void DestroyNow(Weak<Object> object) {
    if (object) object->TearDown();
}

void FinishDestruction() {
    auto& graveyard = Global<Graveyard>();
    for (std::size_t index = 0; index < graveyard.Sentences.size(); ++index) {  // Destroying one may sentence others.
        // A copy, because a teardown that calls `Destroy` may reallocate the vector.
        const auto sentence = graveyard.Sentences[index];
        if (sentence.Due <= Time::PreciseNow()) Guarded("Destroy", [&] { DestroyNow(sentence.Victim); });
    }
    // Keeps what is not yet due, and drops victims that died some other way.
    std::erase_if(graveyard.Sentences, [](const Graveyard::Sentence& sentence) { return !sentence.Victim; });

    while (!graveyard.Remains.empty()) {  // A destructor may bury more.
        // Moved out first, so the destructor runs after `pop_back` and finds the vector
        // consistent.
        const auto last = std::move(graveyard.Remains.back());
        graveyard.Remains.pop_back();
    }
}

}  // namespace engine
