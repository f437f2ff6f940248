// The weapon swap, with its cooldown and what relics add to it.
#include <algorithm>

#include "battle/field/ZTEntity.h"
#include "battle/hits/CCEntity.h"
#include "battle/units/HeroEntity.h"
#include "core/NumberText.h"
#include "core/UserConfiguration.h"
#include "data/AutoPlay.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "engine/base/Random.h"
#include "engine/canvas/Widgets.h"
#include "equipment/model/EquipmentRecords.h"
#include "rules/Bonus.h"
#include "rules/HeroStatSystem.h"
#include "rules/Relic.h"
#include "rules/SkillFormulas.h"
#include "skills/caster/SkillEntity.h"
#include "stage/hud/CvsInGame.h"
#include "ui/frame/GameUIManager.h"

using Player = PlayerDataManager;

void CvsInGame::UpdateSwap() {
    const bool free = UserConfiguration::CoolTimeCheat();
    const bool hasOneWeapon = InStage(eStageType::Master);  // there the cooldown stands still, unseen
    if (!hasOneWeapon) _swapCoolTime = free ? 0 : std::max(0.0, _swapCoolTime - Clock::gameFrame);
    const bool cooling = _swapCoolTime > 0 && !hasOneWeapon;
    imgSwapCool->fill = cooling ? _swapCoolTime / Utils::GetSwapCoolTime() : 0;
    txtSwapCool->text = cooling ? NumberText(int(_swapCoolTime)) : "";
    // Free swaps are left to the player: automatic play would make one in every frame, and never strike.
    if (cooling || free || !IsPlaying() || !MayPlayByItself()) return;

    const int inHand = int(ZTEntity::GetHeroEntity()->_weaponType);
    if (AutoPlay::Allows(AutoPlay::SwapKey(inHand))) OnClickChangeWeapon(true);
}

void CvsInGame::OnClickChangeWeapon(bool isAuto) {
    if (!ins || bool(Player::Weapon1()) != bool(Player::Weapon2())) return;
    if (ins->_swapCoolTime <= 0) ins->Swap();
    else if (!isAuto) GameUIManager::ShowAlert("swap_cool_desc");
}

void CvsInGame::Swap() {
    _swapCoolTime = Utils::GetSwapCoolTime();
    ZTSound::PlaySingleSound("sfx_swap");
    SwapRelicSkill();
    const auto first = Player::Weapon1(), second = Player::Weapon2();
    if (!first || !second) return;

    HeroEntity& hero = *ZTEntity::GetHeroEntity();
    hero.RefreshWeaponType((hero._weaponType == second->weaponClass ? first : second)->weaponClass);
    RefreshSkill();
    RefreshUnlockSkill();
    Player::AddWeaponSwapCount();
    HeroEntity::OnWeaponChanged();
    for (Particles* effect : fxSkillUnlock) effect->node->SetActive(false);
    if (HeroStatSystem::Instance) HeroStatSystem::Instance->UpdateEquipmentStatSystem();
}

void CvsInGame::ForceMissionWeaponChange(eWeaponClass weaponClass) {
    if (!ins || weaponClass == eWeaponClass::Bow || Player::GetLevel() > 4) return;
    ins->_swapCoolTime = 0;
    if (weaponClass != ZTEntity::GetHeroEntity()->_weaponType) OnClickChangeWeapon(true);
}

void CvsInGame::SwapRelicSkill() {
    const auto roll = [] { return float(Random::Within(1, 1000)); };
    const auto strengthen = [](int source, float share) {
        if (CCEntity* holder = ZTEntity::GetHeroEntity()->_ccEntity)
            holder->PushBuff({._rNo = source, ._ccType = eCCType::DamagePerUp, ._duration = 10, ._value1 = share});
    };
    if (const auto relic = Bonus::Of(Relic::SwapDamageChance); relic && roll() < std::trunc(relic.value * 10))
        strengthen(Buff::SwapDamageChance, 0.1f);
    if (const auto relic = Bonus::Of(Relic::SwapDamageBonus); relic && roll() <= 99)
        strengthen(Buff::SwapDamageBonus, relic.Share());
    if (!_skillEntity) return;
    if (const auto relic = Bonus::Of(Relic::SwapStun); relic && roll() < relic.value * 10)
        _skillEntity->RelicsSkillAroundStun();
    if (const auto relic = Bonus::Of(Relic::SwapPull); relic && roll() < relic.value * 10)
        _skillEntity->RelicsSkillBring();
}
