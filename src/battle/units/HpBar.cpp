#include "battle/units/HpBar.h"

#include <algorithm>

#include "battle/hits/CCEntity.h"
#include "battle/units/Entity.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/world/Visual.h"

COMPONENT(HpBar)

static void Fill(Node* bar, double share) {
    Tweens::KillAll(bar);
    ScaleXTo(bar, std::clamp(share, 0.0, 1.0), 0.1);
}

void HpBar::Init(Entity* entity) {
    _entity = entity;
    tsHpBar->sprite = entity->teamType == eTeamType::My ? sprMyHP : sprEnemyHP;
    RefreshHpBar();
}

void HpBar::RefreshHpBar() {
    if (!_entity || _entity->GetMaxHp() == 0) return;
    if (!RefreshShield()) Fill(tsHpBar->node, _entity->GetHpPer());
}

bool HpBar::RefreshShield() {
    if (!tsShieldBar) return false;
    const CCEntity* holder = _entity->_ccEntity;
    const bool shielded = holder && holder->_curShieldHp != 0 && holder->_maxShieldHp != 0;
    if (shielded) Fill(tsShieldBar.Get(), double(holder->_curShieldHp) / double(holder->_maxShieldHp));
    tsShieldBar->SetActive(shielded);
    return shielded;
}
