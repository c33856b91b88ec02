#pragma once

#include "data/rules/refusal.h"
#include "engine/core/string.h"
#include "engine/json/json.h"
#include "standin/layer.h"

namespace standin {

/// For what the stand-in has no state for yet. The game knows no name for it, and takes it as any other refusal.
inline constexpr auto NotImplemented = static_cast<ReturnCode>(501);

// A `Refusal` ends a call with its return code, and undoes whatever the call has changed.
using Rules::Found;
using Rules::Refusal;
using Rules::Require;
using Rules::RequireOk;

/// One whose reply has data all the same.
class RefusalWithData : public Refusal {
public:
    RefusalWithData(ReturnCode code, Json data) : Refusal(code), Data(std::move(data)) {}

    Json Data;
};

// Whatever a route keeps of a request has a limit.

inline constexpr std::size_t MostNameBytes = 200;  ///< Of a name or an id.
inline constexpr std::size_t MostTextBytes = 1000;

inline void RequireShort(const String& text, std::size_t mostBytes = MostTextBytes) {
    Require(text.Str().size() <= mostBytes, ReturnCode::OutOfRange);
}

}  // namespace standin
