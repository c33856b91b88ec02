#pragma once

#include "data/records/enums/return_code.h"
#include "engine/core/errors.h"
#include "engine/core/string.h"
#include "engine/json/json.h"
#include "standin/layer.h"

namespace standin {

/// For what the stand-in has no state for yet. The game knows no name for it, and takes it as any other refusal.
inline constexpr auto NotImplemented = static_cast<ReturnCode>(501);

/// Ends a call with a return code, and undoes whatever it has changed.
class Refusal : public Error {
public:
    explicit Refusal(ReturnCode code, Json data = {})
        : Error("The call was refused"), Code(code), Data(std::move(data)) {}

    ReturnCode Code;
    Json Data;  ///< Most refusals need none.
};

inline void Require(bool condition, ReturnCode otherwise) {
    if (!condition) throw Refusal(otherwise);
}

/// For the checks of `Rules`.
inline void RequireOk(ReturnCode code) {
    Require(code == ReturnCode::OK, code);
}

// Whatever a route keeps of a request has a limit.

inline constexpr std::size_t MostNameBytes = 200;  ///< Of a name or an id.
inline constexpr std::size_t MostTextBytes = 1000;

inline void RequireShort(const String& text, std::size_t mostBytes = MostTextBytes) {
    Require(text.Str().size() <= mostBytes, ReturnCode::OutOfRange);
}

/// Refuses an absent record with `NotFound`.
template <class Record>
Record Found(Record record) {
    Require(static_cast<bool>(record), ReturnCode::NotFound);
    return record;
}

}  // namespace standin
