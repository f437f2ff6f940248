/*
 * Looks up a costume by its number among those owned.
 */
#include "growth/model/SkinRecords.h"

#include "core/Lists.h"

bool SkinDataSet::IsHaveSkin(int id) const { return Contains(_skinDataList, id); }
