/*
 * Leaves the validity of a notice row to AllTextsFilled.
 */
#include "progression/model/ProgressionSpecs.h"

bool NoteSpecData::IsValid() const { return AllTextsFilled(*this); }
