#include "battle/field/DamageText.h"

#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/HitInfo.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(DamageText)

static constexpr double kFadeSeconds = 0.25;
static constexpr int kFrontLayer = 30, kGroundLayer = -2;

static std::vector<Ref<DamageText>> front;  // those that were given a place in front of the units

DamageText* DamageText::CreateDamageText(int64_t amount, Color color, std::string_view damageStr, int fontSize,
                                         std::string_view text, int direction) {
    auto* number = ZTObjectPool::Take<DamageText>("DamageText");
    if (!number) return nullptr;
    number->Write(amount, color, damageStr, fontSize, text);
    number->shownAt = Clock::game;
    number->StandInFront(true);
    number->node->SetActive(true);
    Tween& motion = color == kHurt ? number->Swell() : number->Hop(direction);
    motion.OnEnd([number] { ZTObjectPool::PushToPool(number->node); });
    return number;
}

void DamageText::SetPosition(Vec3 position) {
    node->SetWorldPosition(position);
    origin = {position.x, position.y + root->node->position.y};
    std::erase_if(front, [this](const auto& other) { return !other || other.Get() == this || !other->InFront(); });
    if (HasRoomInFront()) front.emplace_back(this);
    else StandInFront(false);
}

bool DamageText::InFront() const { return Active() && txtMesh->layer == kFrontLayer; }

bool DamageText::HasRoomInFront() const {
    constexpr size_t kFew = 3, kMostInFront = 6;
    constexpr double kSecondsToLeave = 0.2;  // after which a number has made room for the next in its place
    constexpr Vec2 kNumberRoom{1.6, 0.8}, kHeroRoom{1.2, 1.0};
    const auto isWithin = [this](Vec2 room, Vec2 place) {
        return std::abs(place.x - origin.x) < room.x && std::abs(place.y - origin.y) < room.y;
    };
    for (const Ref<DamageText>& other : front)
        if (Clock::game - other->shownAt < kSecondsToLeave && isWithin(kNumberRoom, other->origin)) return false;
    if (txtMesh->color == kHurt) return true;  // the player must see his wounds
    if (front.size() < kFew) return true;      // in a duel every number counts, even where it lies on the hero
    const HeroEntity* hero = ZTEntity::GetHeroEntity();
    return front.size() < kMostInFront && !(hero && isWithin(kHeroRoom, hero->GetCenterPos()));
}

void DamageText::StandInFront(bool inFront) {
    constexpr int kOrders = 1'000'000;
    static int made = 0;
    made = (made + 1) % kOrders;  // the newest is on top
    txtMesh->layer = sprCritical->layer = inFront ? kFrontLayer : kGroundLayer;
    txtMesh->order = sprCritical->order = inFront ? made : made - kOrders;
    whole->alpha = inFront ? 1 : faintAlpha;
    const double scale = inFront ? 1 : faintScale;
    txtMesh->node->scale = {scale, scale, 1};
    sprCritical->enabled = inFront;
}

void DamageText::Write(int64_t amount, Color color, std::string_view damageStr, int fontSize, std::string_view text) {
    const bool critical = text.empty() && damageStr == "CRIT";
    txtMesh->style = critical ? "critical" : "damage";
    txtMesh->color = color == Color{0, 0, 0, 0} ? txtColor : color;
    if (critical && color == Color()) txtMesh->color = {248, 255, 56};
    else if (critical) fontSize = 50;
    txtMesh->height = (color == kHurt ? hurtHeight : usualHeight) * fontSize / HitInfo::kUsualFontSize;

    if (!text.empty()) txtMesh->text = text;
    else if (damageStr == "KILL") txtMesh->text = damageStr;
    else if (critical) txtMesh->text = Utils::GetDamageText(amount);
    else txtMesh->text = std::string(damageStr) + " " + Utils::GetDamageText(amount);

    sprCritical->node->SetActive(critical);
    sprCritical->color.a = 0;
    root->alpha = 1;
    root->node->scale = {1, 1, 1};
    root->node->position = {0, fontSize > HitInfo::kUsualFontSize ? 1.0 : 0.0};
}

Tween& DamageText::Swell() {
    Node* body = root->node;
    body->position = {Random::Real(-0.5, 0.5), Random::Real(-0.5, 0.5)};
    return Sequence(node)
        .Then(ScaleTo(body, 1.2, 0.15))
        .Wait(0.2)
        .Then(Fade())
        .With(MoveYTo(body, body->position.y - 0.3, kFadeSeconds).Curve(Ease::Linear))
        .With(ScaleTo(body, 0.5, kFadeSeconds));
}

Tween& DamageText::Hop(int direction) {
    Node* body = root->node;
    if (direction == 0) direction = Random::Coin() ? 1 : -1;
    const Vec3 landing = body->position + Vec3(Random::Real(0.6, 0.7) * direction, 0);
    const auto showBadge = [this](double alpha) { sprCritical->color = Color().WithAlpha(alpha); };
    return Sequence(node)
        .Then(JumpTo(body, landing, Random::Real(0.3, 0.5), 0.5))
        .With(Progress(node, 0.15, showBadge))
        .Then(Fade())
        .With(MoveYTo(body, landing.y - 0.1, kFadeSeconds).Curve(Ease::Linear));
}

Tween& DamageText::Fade() {
    return Progress(node, kFadeSeconds, [this](double share) { root->alpha = 1 - share; });
}
