#include "events/season/SeasonArt.h"

#include <map>

#include "core/ColorText.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/scene/Template.h"
#include "events/model/SeasonEventSystem.h"
#include "events/model/SeasonRecords.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(SeasonImage)
COMPONENT(SeasonEventLocalizer)

const SeasonAutomationSpecData& SeasonArt::Row() {
    static const SeasonAutomationSpecData none;
    const auto* row = SpecDataManager::GetCurSeasonAutomationSpecData();
    return row ? *row : none;
}

Color SeasonArt::ColorOf(const std::string& digits) {
    const Color color = Utils::GetColorToString(digits);
    return color.a > 0 ? color : Color{255, 255, 255, 255};
}

std::string SeasonArt::DatesText() {
    const DynamicSeasonEventData& event = PlayerDataManager::GetDynamicSeasonEventData();
    return Format(ToLocalizedSeasonString("event_info_desc"), event.endDate.Month(), event.endDate.Day(),
                  event.periodDate.Month(), event.periodDate.Day());
}

void SeasonArt::DressTitle(Text& title) {
    title.text = ToLocalizedSeasonString("event_name");
    title.color = ColorOf(Row().color_event_title_text);
}

void SeasonArt::DressTrail(Particles& trail) {
    trail.sprite = GameResourceManager::GetSeasonEventSprite(SeasonAutomationType::particle_move_image);
    trail.color = ColorOf(Row().color_particle_1_move);
    trail.endColor = ColorOf(Row().color_particle_2_move);
}

void SeasonArt::RefreshBelow(const Node& root) {
    for (SeasonImage* image : root.GetBelow<SeasonImage>()) image->Shown();
    for (SeasonEventLocalizer* label : root.GetBelow<SeasonEventLocalizer>()) label->Shown();
}

static const std::map<std::string, float SeasonAutomationSpecData::*> kSizeColumns = {
    {"left_top_event_coin_size", &SeasonAutomationSpecData::left_top_event_coin_size},
    {"exchange_event_coin_size", &SeasonAutomationSpecData::exchange_event_coin_size},
};

void SeasonImage::Shown() {
    sprite = GameResourceManager::GetSeasonEventSprite(art);
    const double share = sizedBy.empty() ? 0 : SeasonArt::Row().*kSizeColumns.at(sizedBy) * 0.01;
    if (share > 0) node->scale = {share, share, share};
}

void SeasonEventLocalizer::Shown() {
    if (const std::string shown = SeasonEventSystem::GetThemeKey(key); !shown.empty()) Localize(this, shown);
}
