/*
 * Looks up the skins of the set given by stat_3_set_id.
 */
#include "growth/model/GrowthSpecs.h"

#include "data/spec/SpecDataManager.h"

Rows<SkinSpecData> SkinSpecData::GetSetSpecList() const { return SpecDataManager::GetSkinSetSpecDatas(stat_3_set_id); }
