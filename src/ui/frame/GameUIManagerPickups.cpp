#include <algorithm>
#include <optional>

#include "battle/field/Positions.h"
#include "battle/field/ZTObjectPool.h"
#include "core/NumberText.h"
#include "data/ZTSound.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Resources.h"
#include "events/model/SeasonSpecs.h"
#include "events/season/PopupSeasonEvent.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/TopBar.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/CanvasExtensions.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

namespace {

constexpr double kUnit = 40;  // of a flight's swerve, in units of the canvas
constexpr double kFlight = 1;

// Where a flight goes before it turns to its goal.
struct Swerve {
    Vec2 place;
    double secondsX;
};

struct Pickup {
    std::string_view effect;
    Node* target;  // null: it is not on the screen
    std::function<void()> arrived;
    Sprite sprite;
    Vec2 glow{95, 87.5};
};

Node* CounterIcon(TopBar::Counter counter) { return TopBar::ins ? TopBar::ins->tsCurruncy.at(counter) : nullptr; }
Node* HeroTabIcon() { return BottomBar::ins ? BottomBar::ins->bottomTabImages.at(BottomBar::kHero)->node : nullptr; }

std::function<void()> Hit(Node* icon, double pulse = 1.25) {
    return [icon = Ref(icon), pulse] {
        if (icon) Pulse(icon.Get(), pulse, 0.05, 0.05);
    };
}

Pickup ToIcon(std::string_view effect, Node* icon, Sprite sprite, double pulse = 1.25) {
    return {effect, icon, Hit(icon, pulse), sprite};
}

std::optional<Pickup> PickupOf(std::string_view key, int id) {
    using Pictures = GameResourceManager;
    const auto icon = Pictures::GetCurrencyIcon;
    if (key == "gold") return ToIcon("FXGet", CounterIcon(TopBar::kGold), icon(CurrencyType::GOLD));
    if (key == "gem") return ToIcon("FXGet", CounterIcon(TopBar::kGem), icon(CurrencyType::GEM));
    if (key == "gem_chest") return ToIcon("FXGet2", CvsInGame::SeasonPassButton(), icon(CurrencyType::GEM), 1.08);
    if (key == "equipment") return ToIcon("FXGet", HeroTabIcon(), Pictures::GetEquipmentIcon(id));
    if (key == "skill_point") {
        Pickup stone = ToIcon("FXGet", HeroTabIcon(), icon(CurrencyType::SKILL_STONE));
        stone.glow = {38, 35};
        return stone;
    }
    if (key == "dice")
        return {{"FXGetDice", PopupSeasonEvent::DiceIcon(), PopupSeasonEvent::DoubleDiceFlyComplete,
                 Pictures::GetSeasonEventSprite(SeasonAutomationType::dice_image)}};
    return {};
}

// Flights hang on the middle of their root.
Vec2 Middle() { return GameUIManager::Instance->FXRoot->Bounds().Center(); }

Vec2 PlaceOf(const Node& node) {
    if (node.box) return node.Bounds().Center();
    return Middle() + CanvasExtensions::WorldToCanvas(*GameUIManager::Instance->FXRoot, node.WorldPosition());
}

Node* Fly(std::string_view effect, Vec2 from, Swerve swerve, Vec2 to, std::function<void()> arrived) {
    Node* flyer = ZTObjectPool::PopFromPool(effect, GameUIManager::Instance->FXRoot);
    if (!flyer) return nullptr;
    Node* picture = flyer->Find("picture");
    const Vec2 turn = swerve.place - Middle(), goal = to - Middle();
    flyer->position = from - Middle();
    flyer->SetActive(true);
    picture->SetActive(true);

    Sequence(flyer)
        .Then(MoveXTo(flyer, turn.x, swerve.secondsX).Curve(Ease::OutSine))
        .Then(MoveXTo(flyer, goal.x, 1 - swerve.secondsX).Curve(Ease::InBack))
        .Real();
    Sequence(flyer)
        .Then(MoveYTo(flyer, turn.y, 0.4).Curve(Ease::OutCirc))
        .Then(MoveYTo(flyer, goal.y, 0.6).Curve(Ease::InExpo))
        .Call([picture, arrived = std::move(arrived)] {
            picture->SetActive(false);
            ZTSound::PlaySingleSound("sfx_coin_get");
            if (arrived) arrived();
        })
        .Wait(1)
        .OnEnd([flyer] { ZTObjectPool::PushToPool(flyer); })
        .Real();
    return flyer;
}

void Launch(const Pickup& pickup, const Node& from) {
    if (!pickup.target) return;
    Node* flyer = GameUIManager::CreateGetFX(PlaceOf(from), PlaceOf(*pickup.target), pickup.arrived, pickup.effect);
    if (!flyer) return;
    flyer->Find("icon")->Get<Image>()->sprite = pickup.sprite;
    flyer->Find("glow")->SetSize(pickup.glow);
}

}  // namespace

Node* GameUIManager::CreateGetFX(Vec2 from, Vec2 to, std::function<void()> arrived, std::string_view effect) {
    if (!Instance) return nullptr;
    const Vec2 way = Utils::Rotate2D((to - from).Unit(), Random::Real(-90, 90) * kDegrees);
    const Vec2 turn = from + way * (Random::Real(-4, 4) * kUnit);
    return Fly(effect, from, {turn, Random::Real(0.35, 0.45)}, to, std::move(arrived));
}

void GameUIManager::CreateSkillGetFX(Vec2 viewport) {
    if (!Instance || !HeroTabIcon() || PopupManager::IsAnyOpened()) return;
    const Vec2 from = Middle() + CanvasExtensions::ViewportToCanvas(*Instance->FXRoot, viewport);
    const Vec2 to = PlaceOf(*HeroTabIcon());
    const Vec2 turn{to.x + Random::Real(-4, 4) * kUnit, from.y + Random::Real(1, 3) * kUnit};
    Fly("Drop", from, {turn, Random::Real(0.5, 0.6)}, to, Hit(HeroTabIcon()));
    Instance->NotePickups(kFlight);
}

void GameUIManager::SpawnFXGet(std::string key, int count, Node* from, int id) {
    constexpr double kInterval = 0.048;
    if (!Instance) return;
    Instance->NotePickups((count - 1) * kInterval + kFlight);
    const auto spawn = [key = std::move(key), start = Ref(from), id] {
        ZTSound::PlaySingleSound("sfx_etc_get_soul");
        if (const auto pickup = PickupOf(key, id); pickup && start) Launch(*pickup, *start);
    };
    for (int i = 0; i < count; i++) After(i * kInterval, spawn).Real().For(Instance.Get());
}

void GameUIManager::NotePickups(double seconds) { pickupsLanded = std::max(pickupsLanded, Clock::real + seconds); }

bool GameUIManager::ArePickupsFlying() { return Instance && Clock::real < Instance->pickupsLanded; }
