#pragma once

#include "data/records/record.h"

namespace data {

/// An envelope for one or two values. The client's own requests go without one.
template <class T, class SubData = void>
struct HttpRequest {
    T data{};
    SubData subData{};
};

template <class T>
struct HttpRequest<T, void> {
    T data{};
};

/// Asks whether a nickname is banned.
struct CheckBanRequestData {
    DESCRIBED(CheckBanRequestData);

    String NickName{};
    String Code{};
};

}  // namespace data
