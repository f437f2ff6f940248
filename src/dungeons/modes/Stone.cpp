/*
 * Keeps the HUD slider and the cracked look of the stone in step with its health. A natural death
 * plays the break effect and tells the CallBackDeath listeners before the stone leaves the field;
 * a forced one skips both.
 */
#include "dungeons/modes/Stone.h"

#include <algorithm>

#include "battle/field/ScreenEffects.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTMonsterPool.h"
#include "core/NumberText.h"
#include "engine/scene/Template.h"
#include "rules/MonsterFormulas.h"
#include "stage/hud/CvsInGame.h"

COMPONENT(Stone)

void Stone::ResetEntity() {
    Entity::ResetEntity();
    hpBar->node->SetActive(false);
}

void Stone::RefreshHpBar() {
    using Utils::GetThousandCommaText;
    Entity::RefreshHpBar();
    CvsInGame::ValueChangeSlider(
        eInGameSliderType::Stone, std::clamp(GetHpPer(), 0.0f, 1.0f),
        GetThousandCommaText(std::max<int64_t>(GetHp(), 0)) + " / " + GetThousandCommaText(GetMaxHp()));
    RefreshStone();
}

void Stone::RefreshStone() {
    // Both limits are strict: a share of exactly 0.7 already shows Cracked, and one of 0.3 Broken.
    Utils::SetMonsterSkin(GetHpPer() > 0.7f ? "Whole" : GetHpPer() > 0.3f ? "Cracked" : "Broken", *spine);
}

bool Stone::BeHit(HitInfo& hit) {
    // A stone that is dead or hidden takes no hit and shows no effect.
    if (IsDeath() || !node->ActiveSelf()) return false;
    Utils::CreateFxAt("FX_Stone_Hit", GetPosition());
    return Entity::BeHit(hit);
}

void Stone::Death(bool force) {
    if (!force) {
        Utils::CreateFxAt("FX_Stone_Break", GetPosition());
        CallBackDeath(*this);
    }
    RemoveObject();
}

void Stone::RemoveObject() {
    if (ZTEntity::ins) ZTEntity::ins->PopEntity(this);
    ZTMonsterPool::PushToPool(node);
}
