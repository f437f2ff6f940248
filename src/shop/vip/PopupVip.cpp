#include "shop/vip/PopupVip.h"

#include <algorithm>
#include <cmath>

#include "core/Lists.h"
#include "data/Localize.h"
#include "data/player/PassRecords.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Layout.h"
#include "equipment/model/EquipmentRecords.h"
#include "equipment/model/Wearing.h"
#include "rules/SkinFormulas.h"
#include "shop/vip/VipIcon.h"
#include "ui/rewards/PassBoard.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/HeroPreview.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupVipButton)
COMPONENT(CellDesc)
COMPONENT(PopupVip)

using VipRules::Perk;

namespace {

constexpr std::string_view kNoAds = "ad_remove", kNoAdsLater = "desc_preview_ad";

int32_t MaxVip() { return SpecDataManager::GetVipSpecDataLength(); }

eWeaponClass WornWeaponClass() {
    for (const int slot : {0, 1})
        if (const auto weapon = Equipment::WornAt(eEquipType::Weapon, slot)) return weapon->weaponClass;
    return eWeaponClass::Greatsword;
}

}  // namespace

void PopupVipButton::SettingVip(int32_t vip, bool selected, bool isMax) {
    icon->Init(vip);
    selector->SetActive(selected);
    nextTerm->SetActive(!isMax);
    starIcon->SetActive(vip == VipRules::Level());
    dot->SetKey(VipRules::DotOf(vip));
    dot->CheckEnabled();
}

void CellDesc::Show(const Perk& perk) {
    txtDesc->text = VipRules::PerkText(perk);
    goNew->SetActive(perk.isNew);
    goPreview->SetActive(perk.key == kNoAdsLater);
    icon->sprite = GameResourceManager::GetSprite("vip_perk_" + perk.key.substr(0, perk.key.rfind("_vip")));
}

void PopupVip::Created() {
    buttonInfo->onClick += [this] { info->Open(); };
    // A level may be bought in an offer above it.
    VipInfo::OnShowPoint.Add(this, [this] {
        if (Active()) ShowOwnLevel();
    });
}

void PopupVip::OnOpened() {
    PopupModel::OnOpened();
    levelButtons = ShowCells(levelButton, size_t(MaxVip()));
    ShowOwnLevel();
}

void PopupVip::ShowOwnLevel() {
    if (levelButtons.empty()) return;
    OnClickVip(std::clamp(VipRules::Level(), 1, MaxVip()));
    LayoutNow(*node);
    levelScroll->Center(*levelButtons[size_t(std::min(vip, MaxVip() - 1))]->node);
}

void PopupVip::OnClosed() {
    PopupModel::OnClosed();
    VipInfo::NotiCheck();
}

void PopupVip::OnClickVip(int32_t level) {
    vip = level;
    RefreshPerks();
    RefreshTail();
    RefreshRewards();
    RefreshText();
    RefreshLevelButtons();
}

void PopupVip::OnClickBackKey() {
    if (info->IsOpen()) info->Close();
    else Close();
}

// A few perks spread over the room that many need.
void PopupVip::RefreshPerks() {
    constexpr double kRoom = 330, kLeast = 62;
    auto [general, tail] = VipRules::PerksUpTo(vip);
    if (!FindBy(general, &Perk::key, kNoAds)) general.insert(general.begin(), {std::string(kNoAdsLater), 1});
    BindCells(cellDesc, general, std::mem_fn(&CellDesc::Show));
    const double rows = std::ceil(double(general.size()) / perkGrid->columns);
    perkGrid->cell.y = std::max((kRoom + perkGrid->gap.y) / rows - perkGrid->gap.y, kLeast);
    BindCells(cellTailDesc, tail, std::mem_fn(&CellDesc::Show));
    goTailRoot->SetActive(!tail.empty());
    perkScroll->SetPosition({0, 1});
}

void PopupVip::RefreshTail() {
    const eWeaponClass weaponClass = WornWeaponClass();
    figure->ShowOwn(weaponClass);
    Utils::SetSkin(weaponClass, *figure, Utils::GetVipTailCnt(vip));
    tailDesc->text = Format(ToLocalizedString(TextKey::kTailRank), Utils::GetVipTailGrade(vip));
}

void PopupVip::RefreshRewards() {
    size_t next = 0;
    BindCells(cellReward, VipRules::GetRewardDatas(vip), [&](ClaimCell& cell, const RewardData& reward) {
        cell.Show(reward, VipRules::RewardState(vip, reward));
        cell.button->onClick.Set([this, place = next++] {
            if (VipRules::Claim(vip, place)) OnClickVip(vip);
        });
    });
}

PopupVip::Standing PopupVip::ViewedStanding() const {
    if (vip < VipRules::Level()) return Standing::Passed;
    if (vip > VipRules::Level()) return Standing::Later;
    return vip >= MaxVip() ? Standing::Top : Standing::Own;
}

void PopupVip::RefreshText() {
    const int32_t points = PlayerDataManager::GetVipPoint(), need = VipRules::Need(vip);
    ShowOnly(goRoot, int(ViewedStanding()));
    txtMyVip->text = Format("VIP {0}", vip);
    txtMyPoint->text = DescribeWith("vip_points_needed", need - points);
    txtSldPoint->text = Format("{0:,} / {1:,}", points, need);
    sldPoint->SetValue(Ratio(points, need));
    vipIconNow->Init(vip);
    vipIconNext->Init(VipRules::Level() + 1);
}

void PopupVip::RefreshLevelButtons() {
    for (int32_t level = 1; PopupVipButton * button : levelButtons) {
        button->SettingVip(level, level == vip, level == MaxVip());
        button->myButton->onClick.Set([this, level] { OnClickVip(level); });
        level++;
    }
}

// It stands over its level's button, and waits at the edge while that is scrolled away.
void PopupVip::PlaceNoAdBadge() {
    goNoAd->SetActive(std::ssize(levelButtons) >= VipRules::kLevelWithoutAds);
    if (!goNoAd->ActiveSelf()) return;
    Vec3 place = goNoAdRightPos->WorldPosition();
    const double ofButton = levelButtons[VipRules::kLevelWithoutAds - 1]->node->WorldPosition().x;
    place.x = std::min(place.x, std::max(ofButton, goNoAdLeftPos->WorldPosition().x));
    goNoAd->SetWorldPosition(place);
}
