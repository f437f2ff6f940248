#include "stage/loop/Gimmick.h"

#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "engine/canvas/TextLayout.h"
#include "engine/scene/Template.h"
#include "engine/world/Camera.h"
#include "rules/Bonus.h"
#include "rules/Relic.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/WaveDungeon.h"
#include "stage/loop/ZTGame.h"
#include "ui/widgets/CanvasExtensions.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"
#include "ui/windows/SafeMode.h"

COMPONENT(FX_GimmickUse)
COMPONENT(Gimmick)
COMPONENT(GimmickFinder)
COMPONENT(GimmickText)

namespace {

constexpr double kReach = 2.5, kPullSpeed = 30.5;
constexpr double kRise = 50;  // of the words

Sprite PictureOf(int type) { return GameResourceManager::GetSprite(Format("charm_{0}", type + 1)); }

// With the HUD they lie behind a tab's window, and leave a scene of the story its picture.
template <class Part>
Part* TakeOntoCanvas(std::string_view name) {
    Node* item = CvsInGame::ins ? ZTObjectPool::PopFromPool(name, CvsInGame::ins->allButBoss) : nullptr;
    return item ? item->Get<Part>() : nullptr;
}

}  // namespace

void Gimmick::Drop(int type, double delay, Vec3 place) {
    if (Gimmick* gimmick = ZTObjectPool::Take<Gimmick>("Gimmick")) gimmick->Init(type, delay, place);
}

void Gimmick::Init(int type, double delay, Vec3 place) {
    _type = type;
    _endMove = false;
    look->sprite = PictureOf(type);
    goShadow->SetActive(false);
    node->scale = {};
    if (!finder) finder = TakeOntoCanvas<GimmickFinder>("GimmickFinder");
    if (finder) finder->Init(type);
    node->SetActive(true);
    After(delay, [this, place] { Jump(place); }).For(this);
}

void Gimmick::Jump(Vec3 place) {
    constexpr double kSecondsPerUnit = 0.15;
    node->SetWorldPosition(ZTEntity::GetHeroEntity()->GetPosition());
    node->scale = {1, 1, 1};
    JumpTo(node, place, 1.8, kSecondsPerUnit * Vec2(place - node->WorldPosition()).Length()).OnEnd([this] {
        goShadow->SetActive(true);
        _endMove = true;
    });
}

void Gimmick::EveryFrame() {
    if (!ZTGame::ins) return;
    if (!ZTGame::ins->_isPlaying) {
        ZTObjectPool::PushToPool(node);
        return;
    }
    const Vec3 hero = ZTEntity::GetHeroEntity()->GetPosition();
    if (_endMove && Bonus::Cached().auto_gimmick > 0) {
        const Vec2 way = hero - node->WorldPosition();
        node->position += Vec3(way.Unit() * std::min(way.Length(), kPullSpeed * Clock::gameFrame), 0);
    }
    UpdateFinder(hero);
    if (_endMove && Vec2(hero - node->WorldPosition()).Length() < kReach) Collect();
}

void Gimmick::Hidden() {
    if (finder) finder->node->SetActive(false);
}

void Gimmick::UpdateFinder(Vec3 hero) {
    if (!finder) return;
    const Vec3 place = node->WorldPosition();
    const bool sought = node->scale.x > 0 && !SafeMode::safeMode && !Camera::Main()->Sees(place);
    finder->node->SetActive(sought);
    if (sought) finder->PointAt(place, hero.x > place.x);
}

void Gimmick::Collect() {
    _endMove = false;
    goShadow->SetActive(false);
    if (auto* effect = ZTObjectPool::Take<FX_GimmickUse>("FX_GimmickUse", node->WorldPosition())) effect->Init(_type);
    PushBuff(_type);
    if (!SafeMode::safeMode)
        if (auto* text = TakeOntoCanvas<GimmickText>("GimmickText")) text->Init(_type, node->WorldPosition());
    ScaleTo(node, 0, 0.1).OnEnd([this] { ZTObjectPool::PushToPool(node); });
}

void Gimmick::PushBuff(int type) {
    HeroEntity* hero = ZTEntity::GetHeroEntity();
    const float longer = Bonus::Of(Relic::BossTimePickup).value;
    if (type == kHeal) return hero->Heal(Truncate<int64_t>(float(hero->GetMaxHp()) * 0.3f));
    if (type == kBossTime) return ZTGame::ins->Mode<WaveDungeon>()->AddBossTimer(10 + longer);
    if (!hero->_ccEntity) return;
    hero->_ccEntity->PushBuff({._rNo = Buff::Pickup + type,
                               ._ccType = eCCType(int(eCCType::GimmickCool) + type),
                               ._duration = ZTGame::ins->_stageType == eStageType::Master ? 10 : 30 + longer});
}

void GimmickFinder::Init(int type) {
    icon->sprite = PictureOf(type);
    node->SetActive(false);
}

void GimmickFinder::PointAt(Vec3 place, bool toTheLeft) {
    const Node& canvas = *node->Parent();
    const Rect gap = CvsInGame::ins->gapsAtEdges.at(toTheLeft ? 0 : 1)->Bounds();
    const double height = CanvasExtensions::WorldToCanvas(canvas, place).y + canvas.Size().y / 2;
    node->position = Vec2(gap.x, std::clamp(height, gap.y, gap.y + gap.height)) - canvas.Size() / 2;
    node->scale = {toTheLeft ? -1.0 : 1.0, 1, 1};
}

void FX_GimmickUse::Init(int type) {
    ShowOnly(goFx, type);
    node->SetActive(true);
    ZTSound::PlaySingleSound("sfx_buff");
}

void GimmickText::Init(int type, Vec3 place) {
    txtDesc->text = ToLocalizedString(Format("gimmick_{0}", type + 1));
    KeepBetweenButtons(CanvasExtensions::WorldToCanvas(*node->Parent(), place));
    cg->alpha = 1;
    node->SetActive(true);
    // In real time: a boss who falls slows the game down, and the words would stand over the next stage's number.
    FadeTo(cg, 0, 0.45).Delay(1.4).Real();
    MoveYTo(node, node->position.y + kRise, 2).Real().OnEnd([this] { ZTObjectPool::PushToPool(node); });
}

// The hero may stand close to the stage's panels or beside a button.
void GimmickText::KeepBetweenButtons(Vec2 place) {
    const Vec2 words = TextLayout::Measure(txtDesc->text, txtDesc->Style()), canvas = node->Parent()->Size();
    const Rect room = CvsInGame::Room();
    const double middle = room.Center().x - canvas.x / 2, side = std::max(0.0, (room.width - words.x) / 2);
    const double top = room.y + room.height - canvas.y / 2;
    node->position = {std::clamp(place.x, middle - side, middle + side),
                      std::min(place.y, top - kRise - txtDesc->node->position.y - words.y / 2)};
}
