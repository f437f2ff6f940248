#include "data/StageType.h"

#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"

std::string StageTitle(eStageType type, int level) {
    const auto numbered = [](std::string_view key, auto number) { return ToLocalizedString(key) + NumberText(number); };
    switch (type) {
        case eStageType::Gold:
            return numbered("reward_2", level);
        case eStageType::Eq:
            return numbered("reward_7", level);
        case eStageType::Stone:
            return numbered("reward_3", level);
        case eStageType::Relics:
            return numbered("reward_4", level) + ToLocalizedString("reward_5");
        case eStageType::Master:
            return numbered("reward_8", level) + ToLocalizedString("reward_5");
        default:
            return numbered("local_6", PlayerDataManager::GetStage());
    }
}
