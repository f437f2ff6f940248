/*
 * Dresses one shared layout in the running event's pictures, colours and words. The widgets name a
 * picture, a column or a text key in the template and look it up whenever they are shown. Since
 * those already on screen would keep the old event's look, RefreshBelow calls their Shown again.
 */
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
COMPONENT(SeasonGauge)
COMPONENT(SeasonTint)
COMPONENT(SeasonEventLocalizer)

const SeasonAutomationSpecData& SeasonArt::Row() {
    // Static, so that the returned reference stays valid when there is no row.
    static const SeasonAutomationSpecData none;
    const auto* row = SpecDataManager::GetCurSeasonAutomationSpecData();
    return row ? *row : none;
}

Color SeasonArt::ColorOf(const std::string& digits) {
    const Color color = Utils::GetColorToString(digits);
    // An alpha of 0 is taken as the sign of an unreadable colour, so a fully transparent one turns
    // white as well.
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

// The classes are dressed one after another in the order listed. A new kind of themed widget must
// be added to the list in RefreshBelow to follow a change of event.
template <class... Dressed>
static void DressBelow(const Node& root) {
    const auto dress = [](const auto& all) {
        for (auto* each : all) each->Shown();
    };
    (dress(root.GetBelow<Dressed>()), ...);
}

void SeasonArt::RefreshBelow(const Node& root) {
    DressBelow<SeasonImage, SeasonGauge, SeasonTint, SeasonEventLocalizer>(root);
}

// Maps a name in the template to a member of the row. A column has to be entered here before a
// template can use it, as at() throws for unknown names.
static const std::map<std::string, float SeasonAutomationSpecData::*> kSizeColumns = {
    {"left_top_event_coin_size", &SeasonAutomationSpecData::left_top_event_coin_size},
    {"exchange_event_coin_size", &SeasonAutomationSpecData::exchange_event_coin_size},
};

void SeasonImage::Shown() {
    sprite = GameResourceManager::GetSeasonEventSprite(art);
    // A column value of 80 scales the node to 0.8. Without a column, or with 0 in it, the node
    // keeps the scale it has.
    const double share = sizedBy.empty() ? 0 : SeasonArt::Row().*kSizeColumns.at(sizedBy) * 0.01;
    if (share > 0) node->scale = {share, share, share};
}

void SeasonGauge::Shown() { node->Get<Slider>()->bar = GameResourceManager::GetSeasonEventSprite(art); }

static const std::map<std::string, std::string SeasonAutomationSpecData::*> kColorColumns = {
    {"color_pass_today_text", &SeasonAutomationSpecData::color_pass_today_text},
    {"color_pass_ribbon_text", &SeasonAutomationSpecData::color_pass_ribbon_text},
    {"color_pass_reach_line", &SeasonAutomationSpecData::color_pass_reach_line},
    {"color_pass_free_line", &SeasonAutomationSpecData::color_pass_free_line},
};

void SeasonTint::Shown() {
    // The opacity comes from the template and replaces that of the table's colour.
    node->Get<Visual>()->color = SeasonArt::ColorOf(SeasonArt::Row().*kColorColumns.at(tint)).WithAlpha(alpha);
}

void SeasonEventLocalizer::Shown() {
    // When the event has no key for this text, the text stays as it is.
    if (const std::string shown = SeasonEventSystem::GetThemeKey(key); !shown.empty()) Localize(this, shown);
}
