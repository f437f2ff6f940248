/*
 * The check is left whole to AllTextsFilled, which gets the row itself.
 */
#include "data/spec/TextSpecs.h"

bool LocalizedTextSpecData::IsValid() const { return AllTextsFilled(*this); }
