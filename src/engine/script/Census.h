// How many there are now of the things that could pile up unseen. The script command `census` writes them.
#pragma once

#include <cstddef>

namespace Census {
size_t OfRoutines();
size_t OfListeners();  // of all notices
size_t OfRequests();   // to servers, still unanswered
}  // namespace Census
