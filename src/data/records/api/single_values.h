#pragma once

#include "data/records/record.h"

// Requests and replies that are one plain value. A request and its reply differ only in name.

namespace data {

struct IntegerRequestData {
    DESCRIBED(IntegerRequestData);

    int Value{};
};

struct IntegerResponseData {
    DESCRIBED(IntegerResponseData);

    int Value{};
};

struct StringRequestData {
    DESCRIBED(StringRequestData);

    String Value{};
};

struct StringResponseData {
    DESCRIBED(StringResponseData);

    String Value{};
};

struct BooleanRequestData {
    DESCRIBED(BooleanRequestData);

    bool Value{};
};

struct BooleanResponseData {
    DESCRIBED(BooleanResponseData);

    bool Value{};
};

struct FloatRequestData {
    DESCRIBED(FloatRequestData);

    float Value{};
};

struct FloatResponseData {
    DESCRIBED(FloatResponseData);

    float Value{};
};

struct ListIntRequestData {
    DESCRIBED(ListIntRequestData);

    List<int> Value{};
};

struct ListIntResponseData {
    DESCRIBED(ListIntResponseData);

    List<int> Value{};
};

}  // namespace data
