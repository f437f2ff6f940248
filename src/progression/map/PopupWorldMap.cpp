/*
 * Draws the world map and keeps the markers of the current and the best stage in place over a
 * scrolling strip of areas. The list fills its cells by index from the map made in Created, and
 * reports each change through onChange, so that PlaceMarkers can move the markers and choose the
 * edge buttons. A wave that starts while the window is open refreshes texts, cells and markers
 * together. The quick buttons only scroll the list; the markers follow from that.
 */
#include "progression/map/PopupWorldMap.h"

#include "core/GameEventManager.h"
#include "core/NumberText.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "engine/canvas/Layout.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "progression/map/WorldMapUIElement.h"
#include "rules/HeroStatSystem.h"
#include "ui/widgets/HeroPreview.h"

COMPONENT(PopupWorldMap)
COMPONENT(WorldMapQuickButton)

using Player = PlayerDataManager;

static std::string Highlighted(uint64_t stage) { return Format("<size=26><color=#F9F871>{0:,}</color></size>", stage); }

// In one area with the best stage, the hero's marker stands for both.
static std::string CurrentMarkerText(uint64_t stage, uint64_t best, bool sameArea) {
    // For stage 120 and best 150 in one area, this gives a large 120 and a small /150. At 150 of
    // 150 only the large number is left, and in different areas the text is a plain 120.
    if (!sameArea) return NumberText(stage, ",");
    if (stage >= best) return Highlighted(stage);
    return Highlighted(stage) + Format("/<size=18><color=#FFFFFF>{0:,}</color></size>", best);
}

void PopupWorldMap::Created() {
    // The map must exist before the list asks for its count or cells, as both callbacks read it.
    map.emplace();
    list->count = [this] { return int(map->areas.size()); };
    list->bind = [this](Node& cell, int index) {
        cell.Get<WorldMapUIElement>()->SetData(map->areas.at(size_t(index)), index + 1 == std::ssize(map->areas));
    };
    list->onChange += [this](Vec2) { PlaceMarkers(); };
    quickButtonPlayer->onClick += [this] { ScrollTo(Player::GetStage()); };
    quickButtonBest->onClick += [this] { ScrollTo(Player::GetBestStage()); };
    GameEventManager::RegisterEventHandler(GameEventManager::WaveEvent::WaveStart, this, [this](auto&) {
        if (IsOpened()) UpdateView();
    });
}

void PopupWorldMap::OnOpened() {
    PopupModel::OnOpened();
    // Laid out at once, because the marker positions below are worked out from the list's size.
    LayoutNow(*node);
    list->Reload();
    list->ShowItem(map->DefaultIndex());
    UpdateView();
    // The first weapon counts, then the second; with neither, the hero is shown with weapon class
    // 1.
    const auto weapon = Player::Weapon1() ? Player::Weapon1() : Player::Weapon2();
    hero->ShowOwn(weapon ? weapon->weaponClass : eWeaponClass(1), "Move");
}

void PopupWorldMap::UpdateView() {
    const uint64_t stage = Player::GetStage(), best = Player::GetBestStage();
    const bool sameArea = map->IndexOf(stage) == map->IndexOf(best);
    markerCurrentWaveText->text = CurrentMarkerText(stage, best, sameArea);
    markerBestWaveText->text = Highlighted(best);
    markerBest->SetActive(!sameArea);
    iconStar->SetActive(sameArea);
    quickButtonPlayer->SetStage(stage);
    quickButtonBest->SetStage(best);
    heroForceText->text = NumberText(HeroStatSystem::Instance->GetHeroForce(), "N0");
    // Only the cells the list has now need this; one bound later gets its state through SetData.
    for (Node* cell : list->Cells()) cell->Get<WorldMapUIElement>()->UpdateState();
    PlaceMarkers();
}

// Of two markers that are out of view on one side, only the nearer one has a button.
void PopupWorldMap::PlaceMarkers() {
    const double current = markerCurrent->position.x = PlaceInView(Player::GetStage());
    const double best = markerBest->position.x = PlaceInView(Player::GetBestStage());
    const double width = list->node->Size().x;
    // This takes the best stage to lie at or to the right of the current one, so one comparison
    // tells for both. In a view 1000 wide, markers at -300 and -50 leave only the best button,
    // 1200 and 1500 only the player's, and -300 and 1500 show both. If both are out on the left at
    // the same place, the player's button is the one shown.
    const bool bothLeft = best<0, bothRight = current> width;
    quickButtonPlayer->node->SetActive(bothRight || (current < 0 && (!bothLeft || current == best)));
    quickButtonBest->node->SetActive(bothLeft ? current != best : best > width && !bothRight);
    quickButtonPlayer->PointTo(current, width);
    quickButtonBest->PointTo(best, width);
}

double PopupWorldMap::PlaceInView(uint64_t stage) const {
    if (map->areas.empty()) return 0;
    const int index = map->IndexOf(stage);
    // With padding 20, areas 400 wide and a way of 300, a stage halfway through the third area
    // lies at 20 + 800 + 150 = 970 on the strip. Content moved to -600 puts it at 370 in the view.
    const double onStrip = list->padding.left + index * areaWidth + map->areas[size_t(index)].Share(stage) * wayLength;
    return list->Content()->position.x + onStrip;
}

// Brings the stage's area to the middle.
void PopupWorldMap::ScrollTo(uint64_t stage) {
    const double view = list->node->Size().x, range = list->Content()->Size().x - view;
    // The list's position is a share of the range it can scroll. With a view of 1000, content of
    // 3000 and an area's middle at 1400, the target is (1400 - 500) / 2000 = 0.45.
    const double middle = list->padding.left + (map->IndexOf(stage) + 0.5) * areaWidth;
    const auto get = [this] { return list->Position().x; };
    const auto set = [this](double share) { list->SetPosition({share, 1}); };
    // An earlier scroll is stopped first, or the two would pull the list to different places.
    Tweens::KillAll(list->node);
    Change(list->node, get, set, (middle - view / 2) / range, 0.2).Curve(Ease::OutBack).Real();
}

// ---- A quick button

void WorldMapQuickButton::SetStage(uint64_t number) { stage->text = NumberText(number, "N0"); }

// The half of the view that the marker is nearer to picks the edge. For a view of 1000 and a
// button 80 wide, a marker at 1200 puts the button at 960, and one at -50 puts it at 40.
void WorldMapQuickButton::PointTo(double markerX, double viewWidth) {
    const bool right = markerX > viewWidth / 2;
    const double inset = node->box->size.x / 2;
    node->position.x = right ? viewWidth - inset : inset;
    flip->scale.x = right ? -1 : 1;
}
