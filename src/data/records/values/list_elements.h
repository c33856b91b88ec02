#pragma once

#include "data/records/record.h"

// Small records whose job is to be the elements of a list.

namespace data {

/// Lets a list hold dictionaries.
struct DictionaryIntWrapper {
    DESCRIBED(DictionaryIntWrapper);

    engine::Dictionary<int, int> Dictionary{};
};

/// A key and its value, held by value. Unlike a dictionary, a list of these may repeat a key.
struct StringPair {
    DESCRIBED(StringPair);

    bool operator==(const StringPair&) const = default;

    String Key{};
    String Value{};
};

/// Two texts, held by value.
struct StringTuple {
    DESCRIBED(StringTuple);

    bool operator==(const StringTuple&) const = default;

    String Item1{};
    String Item2{};
};

}  // namespace data
