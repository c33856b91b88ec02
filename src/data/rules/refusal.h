#pragma once

#include "data/records/enums/return_code.h"
#include "engine/core/errors.h"

namespace data::Rules {

/// An account does not allow what is asked of it.
class Refusal : public Error {
public:
    explicit Refusal(ReturnCode code) : Error("The account does not allow it"), Code(code) {}

    ReturnCode Code;
};

inline void Require(bool condition, ReturnCode otherwise) {
    if (!condition) throw Refusal(otherwise);
}

/// For a check that answers with a code.
inline void RequireOk(ReturnCode code) {
    Require(code == ReturnCode::OK, code);
}

/// Refuses an absent record with `NotFound`.
template <class Record>
Record Found(Record record) {
    Require(static_cast<bool>(record), ReturnCode::NotFound);
    return record;
}

}  // namespace data::Rules
