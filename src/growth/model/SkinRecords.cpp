#include "growth/model/SkinRecords.h"

#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "core/Lists.h"
#include "data/spec/SpecDataManager.h"
#include "growth/model/GrowthSpecs.h"

bool SkinDataSet::IsHaveSkin(int id) const { return Contains(_skinDataList, id); }

void SkinDataSet::AddSkin(int id, int group, const std::string& at) {
    const auto grant = [&](const SkinSpecData& skin) {
        QuarixAnalyticsManagerWrapper::LogSkinEarned(skin.key, at);
        AddUnique(_skinDataList, skin.id);
    };
    if (group != 0)
        for (const SkinSpecData* skin : AllRows(SpecDataManager::GetAllSkins(), &SkinSpecData::group, group))
            grant(*skin);
    if (const SkinSpecData* skin = SpecDataManager::GetSkinSpecData(id)) grant(*skin);
    else Faults::Log(Format("there is no skin {0} to give", id));
}
