#pragma once

#include <deque>

namespace engine {

/// A client's estimate of the server's clock, from questions that the server has answered with its time.
class ServerClock {
public:
    /// An answer that comes at `now`, by the client's own clock, to a question that was asked at `askedAt`.
    void Add(double askedAt, double serverTime, double now);

    bool IsSet() const { return !_answers.empty(); }
    /// Never runs backwards. 0 until the first answer.
    double At(double now);
    /// The average of the last answers.
    double RoundTripSeconds() const { return _roundTrip; }

private:
    struct Answer {
        double RoundTrip;
        double Lead;  ///< Of the server's clock over the client's, if the way there took as long as the way back.
        double At;
    };

    std::deque<Answer> _answers;
    double _roundTrip = 0;
    double _lead = 0;
    double _movedAt = 0;
    double _latest = 0;
};

}  // namespace engine
