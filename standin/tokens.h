#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>

#include "common/time/pace.h"
#include "engine/core/date_time.h"
#include "standin/layer.h"

namespace standin {

/// 128 random bits, in hexadecimal digits.
std::string NewSecret();

/// Whom a token was issued to.
struct Bearer {
    std::string AccountId;
    std::string DeviceId;
};

/// The tokens in use. They are secrets, so they are never written down: after a restart each client asks for a new one.
class Tokens {
public:
    static constexpr int LifeHours = 24;

    /// Only the latest few of a device count.
    std::string Issue(Bearer bearer);
    /// Counts a new account for a device at that address, unless too many have just been made there. Each fills the
    /// disk a little, and costs nothing.
    bool AdmitsNewcomer(const std::string& address);
    /// Absent for an unknown or expired token.
    std::optional<Bearer> Find(const std::string& token) const;

private:
    struct Issued {
        Bearer To;
        DateTime Expires;
    };

    void ForgetExpired();

    std::map<std::string, Issued> _issued;
    std::map<std::string, std::deque<std::string>> _ofDevices;  ///< The oldest first.
    std::map<std::string, Pace> _newcomers;                     ///< By address.
    DateTime _nextSweep;
};

}  // namespace standin
