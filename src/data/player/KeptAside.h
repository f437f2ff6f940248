// The date decides which season or event runs, and it may be wrong for once. So what the player had in one that the
// date has left is kept aside under its number, and comes back when the date leads to that number again. The last four
// are kept, whatever was played since: one that is really over does not come back anyway.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Fields.h"

struct KeptPart {
    int32_t number = 0;
    RawJson record;
    FIELDS(number, record)
};

class KeptAside {
public:
    std::vector<KeptPart> parts;
    FIELDS(parts)

    // Moves the record from the season or event `from` on to `to`; numbers below 1 stand for none. `startAnew` clears
    // the record, and pays out what has to be. True: what was kept of `to` has come back.
    template <class Part, class StartAnew>
    bool Change(Part& record, int32_t from, int32_t to, StartAnew startAnew) {
        const RawJson kept = from == to ? RawJson() : Take(to);
        if (from >= 1 && from != to) Keep({from, {ToJson(record)}});
        startAnew();
        return !kept.text.empty() && GoOn(kept.text, RecordOf<Part>(), &record);
    }

private:
    RawJson Take(int32_t number);  // empty: nothing is kept
    void Keep(KeptPart part);
    static bool GoOn(const std::string& kept, const RecordType& type, void* record);
};
