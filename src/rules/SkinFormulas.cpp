/*
 * Turns a VIP level into its row's values, and a set of costumes into the skin names a puppet
 * wears. Both ways of dressing end in one function, which adds the tail to the three parts and
 * hands the puppet the whole list at once.
 */
#include "rules/SkinFormulas.h"

#include <array>

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/world/Puppet.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/SkinRecords.h"
#include "shop/model/ShopSpecs.h"

namespace {

constexpr std::array kPartCodes = {3, 1, 2};  // how the puppet's skins name the costume parts 1 to 3

// The player's level is stored one lower than it is shown: stored 4 reads row 5.
int32_t ShownVipLevel(int32_t vip) { return vip == -1 ? PlayerDataManager::GetVipLevel() + 1 : vip; }

int32_t OfVipRow(int32_t vip, int32_t VipSpecData::*column) {
    const VipSpecData* row = SpecDataManager::GetVipSpecData(ShownVipLevel(vip));
    // A level without a row gives 1 for whichever column was asked.
    return row ? row->*column : 1;
}

}  // namespace

int32_t Utils::GetVipTailGrade(int32_t vip) { return OfVipRow(vip, &VipSpecData::tail_grade); }
int32_t Utils::GetVipTailCnt(int32_t vip) { return OfVipRow(vip, &VipSpecData::tail_skin); }
int32_t Utils::GetVipIcon(int32_t vip) { return OfVipRow(vip, &VipSpecData::vip_icon); }
bool Utils::IsTailVip(int32_t vip) { return ShownVipLevel(vip) % 4 == 0; }

void Utils::SetSkin(std::span<const int32_t> skinIdxList, Puppet& puppet, int32_t tailCnt) {
    // A part without a costume keeps 0, so every part still gets a name. Of two costumes with the
    // same type, the later one wins.
    std::array<int32_t, kPartCodes.size()> parts{};
    for (const int32_t id : skinIdxList)
        if (const SkinSpecData* row = SpecDataManager::GetSkinSpecData(id))
            parts.at(size_t(row->type - 1)) = row->spine_skin_name;

    std::vector<std::string> skins;
    // Part 1 with costume 7 becomes "03/03-07".
    for (size_t i = 0; i < parts.size(); i++) skins.push_back(Format("{0:D2}/{0:D2}-{1:D2}", kPartCodes[i], parts[i]));
    skins.push_back(Format("Tail/Tail_{0:D2}", tailCnt == -1 ? GetVipTailCnt(-1) : tailCnt));
    puppet.SetSkins(std::move(skins));
}

void Utils::SetSkin(eWeaponClass weaponClass, Puppet& puppet, int32_t tailCnt) {
    SetSkin(PlayerDataManager::GetSkinDataSet().GetEqSkinIdxList(int(weaponClass)), puppet, tailCnt);
}
