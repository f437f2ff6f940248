/*
 * Shows the hero of a weapon class in a looped clip and a set of costumes; ShowOwn looks up the
 * worn ones and leaves the rest to ShowDressed.
 */
#include "ui/widgets/HeroPreview.h"

#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "growth/model/SkinRecords.h"
#include "rules/SkinFormulas.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(HeroPreview)

void HeroPreview::ShowOwn(eWeaponClass weaponClass, std::string_view loopedClip) {
    ShowDressed(weaponClass, PlayerDataManager::GetSkinDataSet().GetEqSkinIdxList(int(weaponClass)), -1, loopedClip);
}

void HeroPreview::ShowDressed(eWeaponClass weaponClass, std::span<const int32_t> costumes, int32_t tail,
                              std::string_view loopedClip) {
    const std::string figure = GameResourceManager::GetSkeletonDataAsset(int(weaponClass));
    if (figure.empty()) return;
    // Figure and clip are set only when they differ, so changing a costume does not restart the
    // running motion.
    if (figure != DataName()) SetData(figure);
    if (Clip() != loopedClip) Play(loopedClip, true);
    Utils::SetSkin(costumes, *this, tail);
}
