/*
 * Accepts a notice row only when AllTextsFilled holds for it.
 */
#include "progression/ProgressionSpecs.h"

bool NoteSpecData::IsValid() const { return AllTextsFilled(*this); }
