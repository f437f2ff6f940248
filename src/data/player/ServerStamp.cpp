#include "data/player/ServerStamp.h"

#include <algorithm>
#include <set>

namespace {

double stamp = ServerStamp::kNone;
int64_t lastSent = 0;
std::set<int64_t> underWay;

// Only a save after this one settles the debt: an earlier one may have reached the server before the one that failed.
std::optional<int64_t> owedSince;

}  // namespace

void ServerStamp::Begin(double seconds, bool unconfirmed) {
    stamp = seconds;
    underWay.clear();
    owedSince = unconfirmed ? std::optional(lastSent) : std::nullopt;
}

double ServerStamp::Seconds() { return stamp; }
void ServerStamp::Advance(double seconds) { stamp = std::max(stamp, seconds); }

int64_t ServerStamp::SaveSent() { return *underWay.insert(++lastSent).first; }

void ServerStamp::SaveEnded(int64_t save, std::optional<double> confirmedAt) {
    if (underWay.erase(save) == 0) return;  // it was of the record before this one
    if (!confirmedAt) {
        owedSince = lastSent;
        return;
    }
    Advance(*confirmedAt);
    if (owedSince && save > *owedSince) owedSince.reset();
}

bool ServerStamp::IsSaveOwed() { return owedSince.has_value(); }
bool ServerStamp::IsUnconfirmed() { return IsSaveOwed() || !underWay.empty(); }
