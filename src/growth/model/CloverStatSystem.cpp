/*
 * Rebuilds the stat total from zero out of the rows of the active clover slots, then hands over to
 * the base update.
 */
#include "growth/model/CloverStatSystem.h"

#include "growth/model/Clovers.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/CloverFormulas.h"

void CloverStatSystem::UpdateValue() {
    value = Stat::zero;
    for (int32_t slot = 0; slot < Clovers::kCount; slot++) {
        const CloverSpecData* row = Clovers::Row(slot);
        if (row && Utils::IsCloverActive(slot)) value.SetValueByKey(row->stat_key, row->stat_value);
    }
    StatSystem::UpdateValue();
}
