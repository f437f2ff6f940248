// What the battle pays: experience and levels, gold, skill stones, and the rewards of the dungeons.
#include <algorithm>

#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "battle/units/Entity.h"
#include "cards/screens/MonsterCardSetRewardUI.h"
#include "core/GameEventManager.h"
#include "core/Timer.h"
#include "core/Truncate.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/FixedTables.h"
#include "data/spec/SpecDataManager.h"
#include "dungeons/model/GameSession.h"
#include "engine/base/Random.h"
#include "engine/scene/Tween.h"
#include "engine/world/Camera.h"
#include "events/model/PassPoints.h"
#include "events/model/SeasonEventSystem.h"
#include "growth/mastery/MasterySettings.h"
#include "growth/model/GrowthSpecs.h"
#include "growth/model/TitleSystem.h"
#include "progression/tutorial/TutorialManager.h"
#include "rules/GameConfiguration.h"
#include "rules/RewardFormulas.h"
#include "rules/Rewards.h"
#include "shop/model/ShopCounter.h"
#include "shop/screens/PopupShop.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/GameUIManager.h"
#include "ui/frame/TopBar.h"
#include "ui/rewards/PopupReward.h"
#include "ui/stack/PopupManager.h"

namespace {

using Player = PlayerDataManager;

bool AtMaxLevel() { return Player::GetLevel() >= KZ::PlayerData::MaxHeroLevel(); }

PopupReward& RewardWindow() { return *PopupManager::GetPopup<PopupReward>(PopupType::PopupReward); }

void ShowCardSet(const MonsterCardSetSpecData& set, int level) {
    GameUIManager::ShowReward({.type = eRewardPopupType::MonsterCard,
                               .title = ToLocalizedString("card_set_reward_title"),
                               .panel = MonsterCardSetRewardUI::PanelOf(set, level)});
}

// What a dungeon has paid, as its window shows it.
struct Payment {
    std::vector<RewardData> rewards;
    std::function<void()> onClose{};
    std::function<void()> tell = [] {};  // of what has a window of its own
};

RewardData Shown(eItemType type, uint64_t amount) { return {type, int32_t(std::min<uint64_t>(amount, INT32_MAX))}; }

void NoteClearedLevel(int32_t slot, int level) {
    if (Player::GetClearDiff(slot) <= level) Player::SetClearDiff(slot, level);
}

Payment PayGoldDungeon(int level, int progress) {
    NoteClearedLevel(0, level);
    const uint64_t gold = Utils::GetDungeonGold(uint64_t(progress));
    Player::AddGold(gold, "dungeon_clear", "Gold");
    Player::GetGamePlayData().repeatAbleGoldDungeonClearCount++;
    return {.rewards = {Shown(eItemType::Gold, gold)}};
}

Payment PayStoneDungeon(int level) {
    NoteClearedLevel(1, level);
    const int32_t gems = Utils::GetStoneDungeonReward(level - 1);
    Player::AddGem(uint64_t(gems), "main", "jewel_dungeon_reward");
    Player::GetGamePlayData().repeatAbleJewelDungeonClearCount++;
    return {.rewards = {RewardData(eItemType::Jewel, gems)}};
}

Payment PayEquipmentDungeon(int level) {
    const auto option = [level](std::string key) { return SpecDataManager::GetOptionValue(key + NumberText(level)); };
    NoteClearedLevel(2, level);
    Payment paid;
    const int32_t pieces = option("DUNGEON_EQ_REWARD_CNT_");
    for (int32_t i = 0; i < pieces; i++) {
        const int series = Random::Within(1, GameConfiguration::EQUIPMNET_SERIES), draw = Random::Within(1, 100);
        const int grade = draw <= option("DUNGEON_EQ_GRADE_A_PER_")   ? 3
                          : draw <= option("DUNGEON_EQ_GRADE_B_PER_") ? 2
                                                                      : 1;
        if (const auto piece = Utils::GiveEquipment(series, grade, "main", "equipment_dungeon"))
            paid.rewards.push_back(*piece);
    }
    const auto taken = int32_t(paid.rewards.size());  // a posted piece earns its pass points when it is claimed
    if (level > Utils::EQ_DUNGEON_DICE_START) {
        const int32_t dice = option("DUNGEON_EQ_REWARD_DICE_CNT_");
        Player::AddTranscendenceDice(uint64_t(dice), "main", "equipment_dungeon");
        paid.rewards.emplace_back(eItemType::TranscendenceDice, dice);
    }
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::EquipmentSummon, taken);
    Player::GetGamePlayData().repeatAbleEquipmentDungeonClearCount++;
    return paid;
}

Payment PayScrollDungeon(int level, EnhanceDungeonData* floor) {
    const uint64_t scrolls = Utils::GetEnhanceScroll(level - 1);
    Player::AddEquipmentStone(scrolls, "dungeon_clear", "Relics");
    if (floor) floor->ResetData();
    GamePlayData& play = Player::GetGamePlayData();
    play.repeatAbleScrollDungeonClearCount++;
    return {.rewards = {Shown(eItemType::EnhanceScroll, scrolls)},
            .onClose = play.scrollDungeonClearCount++ == 0 ? ZTGame::AnnounceScrolls : nullptr};
}

Payment PayMasterDungeon() {
    const TitleSpecData* title = GameSession::_sellectedMasterDungeonTitleSpec;
    if (!title) return {};
    const bool first =
        Player::GetTitleDataSet().TitleDatas().empty() && !Player::CheckDialogueHistory(Dialogue::kFirstTitle);
    Player::GetMasterDungeonDataSet().DungeonClearLevelUp(title->weapon_class);
    return {.tell = [first, tellOfTitle = TitleSystem::Grant(title->id)] {
        if (first) After(3.5, [] { GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstGetTitle); });
        tellOfTitle();
    }};
}

Payment Pay(eStageType stageType, const ZTGame& game) {
    const int level = game._diff + 1;
    switch (stageType) {
        case eStageType::Gold:
            return PayGoldDungeon(level, game._goldStageCount);
        case eStageType::Stone:
            return PayStoneDungeon(level);
        case eStageType::Eq:
            return PayEquipmentDungeon(level);
        case eStageType::Relics:
            return PayScrollDungeon(level, game._selectEnhanceData);
        case eStageType::Master:
            return PayMasterDungeon();
        default:
            return {};
    }
}

}  // namespace

void ZTGame::AnnounceScrolls() {
    After(3, [] { GameEventManager::SendEvent(GameEventManager::TriggerEvent::FirstCurrencyAcquisition, "scroll"); });
}

void ZTGame::AddExp(int addExp) {
    if (_stageType == eStageType::Tutorial || AtMaxLevel()) return;
    while (!AtMaxLevel() && Player::AddExp(std::exchange(addExp, 0))) {
        MasterySettings::RefreshPointUI();
        LevelUp();
        OnEventLevelUp();
    }
    TopBar::RefreshExp();
}

void ZTGame::LevelUp() {
    const int32_t level = Player::GetLevel();
    PopupShop::LevelPackRefresh();
    RefreshShopNoti();
    CvsInGame::RefreshUnlockSkill();
    const std::vector<RewardData> rewards = Utils::GetLevelUpReward(level);
    ZTSound::PlaySound("sfx_hero_levelup");
    _levelUpJewel += rewards.at(0).cnt;
    _levelUpPoint++;
    if (_levelUpStartLv != 0) {
        if (PopupManager::IsOpened(PopupType::PopupReward)) RewardWindow().RefreshLevelUpUI();
    } else {
        _levelUpStartLv = level - 1;
        GameUIManager::ShowReward(eRewardPopupType::LevelUp,
                                  ToLocalizedString(AtMaxLevel() ? "PopupLevelUpMaxLevel" : TextKey::kLevelUp),
                                  NumberText(level), rewards,
                                  ForThisLife(this, [this] { _levelUpStartLv = _levelUpJewel = _levelUpPoint = 0; }));
    }
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::HeroLevelUp, level);
    BottomBar::UpdateTabs();
    TopBar::UpdateUserProfile();
    NewAppEvent::HeroLevelUp();
}

// Each of the first four levels teaches the next skill of the class.
void ZTGame::OnWeaponLevelUp(const WeaponProficiency& proficiency) {
    constexpr int32_t kSkillsOfClass = 4;
    ZTSound::PlaySound("sfx_hero_levelup");
    if (proficiency.level > kSkillsOfClass) return;
    Player::TryLevelupSkill(
        *Player::GetSkill((int32_t(proficiency.weaponClass) - 1) * kSkillsOfClass + proficiency.level));
    CvsInGame::RefreshUnlockSkill();
}

void ZTGame::AddGold(Entity* killed) {
    const uint64_t stage = Player::GetStage();
    if (killed->IsBoss()) Player::AddGold(Utils::GetBossGold(stage), "main", "boss_kill");
    else Player::AddGold(Utils::GetWaveGold(stage), "main", "enemy_kill");
}

void ZTGame::AddSkillPoint(Entity* killed) {
    constexpr int kPickups = 7;
    Player::AddSkillStone(Utils::GetSkillPoint(Player::GetStage()), "none", "boss_kill");
    for (int i = 0; i < kPickups; i++)
        Later(i * 0.048, [place = killed->GetCenterPos()] {
            GameUIManager::CreateSkillGetFX(Camera::Main()->ToViewport(place));
            ZTSound::PlaySingleSound("sfx_etc_get_soul");
        });
}

std::function<void()> ZTGame::PayClear(eStageType stageType, int state, int amount) {
    Payment paid = Pay(stageType, *this);
    OnEventClearStage();
    if (stageType == eStageType::Wave || stageType == eStageType::Tutorial) return [] {};
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::DungeonClear, 1);
    SeasonEventSystem::OnDungeonClearCountAdded(1);
    Utils::TryAddSeasonEventPassPoint(SeasonEventPassPointType::dungeon_clear_count, 1);
    QuarixAnalyticsManagerWrapper::LogDungeonClear();
    ReportDungeonEnd(stageType, "clear", state, amount);
    ActionArcadeSystem::ForceSaveUserData();
    return [paid = std::move(paid), title = StageTitle(stageType, _diff + 1)] {
        paid.tell();
        if (paid.rewards.empty()) return;
        GameUIManager::ShowReward(eRewardPopupType::Dungeon, ToLocalizedString("reward_1"), title, paid.rewards,
                                  paid.onClose);
        ZTSound::PlaySound("sfx_victory");
    };
}

Routine ZTGame::ShowRewardByWaiting() {
    auto& waiting = GameSession::cardSetRewards;
    while (!waiting.empty()) {
        co_await Seconds(0.3);
        if (RewardWindow().IsOpened() && !RewardWindow().ShowsBand()) continue;
        const auto [set, level] = waiting.front();
        waiting.pop_front();
        ShowCardSet(*set, level);
    }
}

void ZTGame::RefreshShopNoti() { ShopCounter::RefreshRedDots(); }
