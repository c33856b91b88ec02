#pragma once

/// Shares the two camera views of the A/B test out evenly among new accounts.
namespace data::DistributionCamView {

/// One less than the accounts served in this run.
int& UserThisSessionCounter();

/// Either view for the first account; after that -1 and -2 in turn.
int GetNewAccountCamView();

/// False for every negative number.
constexpr bool IsOddNumber(int target) {
    return target % 2 == 1;
}

}  // namespace data::DistributionCamView
