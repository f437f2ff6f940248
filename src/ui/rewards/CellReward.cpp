#include "ui/rewards/CellReward.h"

#include <array>

#include "cards/model/CardRecords.h"
#include "cards/widgets/MonsterCardCell.h"
#include "data/Localize.h"
#include "data/Stat.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/TextLayout.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "growth/model/Costumes.h"
#include "growth/model/GrowthSpecs.h"
#include "rules/SkinFormulas.h"
#include "stage/host/ActionArcadeSystem.h"
#include "ui/rewards/RewardFace.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/HeroPreview.h"

COMPONENT(CellReward)

// A count that would have to shrink beyond reading is shortened: "88.8K", "888M".
static std::string Legible(std::string text, int32_t count, const Text& label, double scale) {
    constexpr int32_t kAlwaysWhole = 9999;
    const std::string whole = Utils::GetThousandCommaText(count);
    if (count <= kAlwaysWhole || !text.ends_with(whole)) return text;
    TextStyle smallest = label.Style();
    smallest.size = std::ceil(TextLayout::kSmallest / scale);
    LayoutNow(*label.node);
    if (TextLayout::Measure(text, smallest).x <= label.node->Size().x) return text;

    std::string brief = Utils::GetDamageText(count);
    std::erase(brief, ' ');
    if (brief.find('.') == 3) brief.erase(3, 2);
    return text.substr(0, text.size() - whole.size()) + brief;
}

static void Restart(Optional<Node> effect) {
    if (!effect) return;
    effect->SetActive(false);
    effect->SetActive(true);
}

void CellReward::Init(const RewardData& reward, bool tween, bool normalFx, bool showGradeFx) {
    StopEffects();
    data = reward;
    showPopupFx = showGradeFx;
    node->SetActive(true);
    ShowFace();
    txtCnt->text = Legible(CountText(), data.cnt, *txtCnt, originalScale > 0 ? originalScale : 1);
    textTag->text = data.tag;
    goTag->SetActive(!data.tag.empty());
    if (goSkinType1) RefreshSkin();

    if (normalFx && data.itemType != eItemType::Eq && data.itemType != eItemType::MonsterCard) Restart(goNormal);
    if (!tween) return;
    Restart(goRewardFx);
    if (!skipInitScale) PopIn();
    const bool isOwnedEquipment = data.itemType == eItemType::Eq && !data.IsRandomEquipment();
    if (isOwnedEquipment || data.itemType == eItemType::Pet || data.itemType == eItemType::MonsterCard) GradeFx();
}

void CellReward::InitEventCoin(const RewardData& reward, bool tween, bool normalFx, bool showGradeFx,
                               double wantScale) {
    Init(reward, tween, normalFx, showGradeFx);
    if (data.itemType == eItemType::EventCoin) imgIcon->node->scale = {wantScale, wantScale, wantScale};
}

void CellReward::SetDayUI(int day, bool today) {
    if (!txtDay) return;
    txtDay->text = today ? ToLocalizedString("daily_today") : Format(ToLocalizedString("daily_reward_day"), day);
    txtDay->color = today ? colorToday : colorDay;
}

void CellReward::ShowFace() {
    const bool isCard = ShowCard();
    const RewardFace face = isCard ? RewardFace() : RewardFace::Of(data);
    mainImage->SetActive(!isHideRootSlot && !face.frame && !isCard);
    imgBg->sprite = face.frame;
    imgIcon->sprite = face.icon;
    imgIcon->node->scale = {1, 1, 1};
    imgGrade->sprite = face.letter;
    imgRegion->sprite = face.region;
    imgElement->sprite = face.element;
    txtName->text = face.name;
    ShowCells(star, size_t(std::max(face.stars, 0)));
}

bool CellReward::ShowCard() {
    const bool isCard = data.itemType == eItemType::MonsterCard && data.star > 0;
    if (isCard && !card) {
        card = Resources::Build("cards/RewardCard", *node)->Get<MonsterCardCell>();
        card->node->SetIndex(mainImage->Index());
    }
    if (isCard) card->SetSample({data.itemIdx, data.grade, data.star});
    else if (card) card->SetData(nullptr);
    return isCard;
}

std::string CellReward::CountText() const {
    const int32_t cnt = data.cnt;
    if (data.DrawsEquipment()) return NumberText(cnt, ",");
    if (data.IsRandomEquipment()) {
        if (oneCntShow) return NumberText(cnt, ",");
        return isSeason || cnt > 1 ? Format("x{0:,}", cnt) : "";
    }
    if (data.itemType == eItemType::MasteryPoint) return "1";
    if (data.itemType == eItemType::Cage || data.itemType == eItemType::OpenCage) return CageCountText();
    // The Gold Vault may end without a coin gathered.
    const int32_t least = data.itemType == eItemType::Gold ? 0 : data.itemType == eItemType::Pet ? 2 : 1;
    return cnt >= least ? Utils::GetThousandCommaText(cnt) : "";
}

std::string CellReward::CageCountText() const {
    constexpr int32_t kStarterCage = 9999;
    const std::string count = Utils::GetThousandCommaText(data.cnt);
    if (oneCntShow) return NumberText(data.cnt, ",");
    if (isSeason || isVip) return count;
    if (isQuestReward) return "x" + count;
    if (data.cnt == 1 && data.itemIdx == kStarterCage) return count;
    if (data.cnt <= 1) return "";
    return isWaveInfo ? count : "x" + count;
}

static void ShowStatLine(Optional<Text> line, const std::string& key, float value) {
    line->node->SetActive(!key.empty());
    line->text = Costumes::EffectText(key, value, "#FFF770");
}

void CellReward::RefreshSkin() {
    const bool wanted = data.itemType == eItemType::Skin && data.showSkinType == 0 && ActionArcadeSystem::Initialized;
    const SkinSpecData* spec = wanted ? SpecDataManager::GetSkinSpecData(data.itemIdx) : nullptr;
    goSkinType1->SetActive(spec != nullptr);
    if (!spec) return;

    txtCnt->text.clear();
    txtSkinName->text = ToLocalizedString(spec->key);
    ShowStatLine(txtSkinStats1, spec->stat_key_1, spec->stat_value_1);
    ShowStatLine(txtSkinStats2, spec->stat_key_2, spec->stat_value_2);

    skinFigure->ShowDressed(eWeaponClass(spec->weapon_type), std::array{spec->id});
}
