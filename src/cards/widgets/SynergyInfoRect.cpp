/*
 * Opens a panel that compares a preset's number of cards with the steps of one synergy. Open
 * counts the cards once, and each step's line is then coloured, checked or locked by that number.
 */
#include "cards/widgets/SynergyInfoRect.h"

#include "cards/model/CardOptions.h"
#include "cards/model/MonsterCardSystem.h"
#include "data/Localize.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(SynergyStep)
COMPONENT(SynergyInfoRect)

void SynergyStep::Show(const MonsterCardSynergyInfo& step, bool ofWeapon, bool reached) {
    // For a weapon the first value is a skill's id, used for its text and icon. For a land it is a
    // plain number in the text.
    const int skill = int(step.values[0]);
    need->text = Format(ToLocalizedString("ui_synergy_active_count"), step.count);
    effect->text = ofWeapon ? ToLocalizedString(Format("skill_{0}", skill))
                            : Format(ToLocalizedString(step.key), step.values[0], step.values[1]);
    need->color = effect->color = reached ? reachedColor : missingColor;
    skillIcon->node->SetActive(ofWeapon);
    if (ofWeapon) skillIcon->sprite = GameResourceManager::GetSkillIcon(skill);
    skillIcon->look = reached ? Look::Normal : Look::Grey;
    check->SetActive(reached);
    lock->SetActive(!reached);
}

void SynergyInfoRect::Open(int synergyId, int presetId) {
    const int cards = MonsterCardSystem::GetMonsterCardSynergyCount(synergyId, presetId);
    synergyIcon->sprite = GameResourceManager::GetMonsterCardSynergyIcon(synergyId);
    synergyTitleText->text = ToLocalizedString(Format("synergy_name_{0}", synergyId));
    synergyDescText->text = ToLocalizedString(Format("synergy_desc_{0}", synergyId));
    countText->text = Format("{0}/{1}", cards, CardOptions::CountMax(synergyId));
    BindCells(step, CardOptions::SynergyInfos(synergyId), [&](SynergyStep& line, const MonsterCardSynergyInfo& info) {
        // Ids up to the staff are weapons. With 3 cards, steps that need 2 or 3 are reached and
        // one that needs 4 is locked.
        line.Show(info, synergyId <= int(eSynergy::staff), cards >= info.count);
    });
    PopInPanel::Open();
}
