// What the battle pays: experience and levels, gold, skill stones, and the rewards of the dungeons.
#include "analytics/NewAppEvent.h"
#include "analytics/QuarixAnalyticsManagerWrapper.h"
#include "battle/units/Entity.h"
#include "cards/screens/MonsterCardSetRewardUI.h"
#include "core/GameEventManager.h"
#include "data/GameSession.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "dungeons/model/DungeonEntry.h"
#include "dungeons/model/MasterTrial.h"
#include "engine/scene/Tween.h"
#include "engine/world/Camera.h"
#include "growth/mastery/MasterySettings.h"
#include "progression/model/Deeds.h"
#include "rules/RewardFormulas.h"
#include "shop/model/ShopCounter.h"
#include "shop/screens/PopupShop.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "ui/frame/BottomBar.h"
#include "ui/frame/FreeMoment.h"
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

std::function<void()> ToShow(RewardShowing paid) {
    return [paid = std::move(paid)] {
        GameUIManager::ShowReward(paid);
        ZTSound::PlaySound("sfx_victory");
    };
}

std::function<void()> Pay(eStageType stageType, const ZTGame& game) {
    switch (stageType) {
        case eStageType::Gold:
            return ToShow(Dungeons::PayGold(game._diff, game._goldStageCount));
        case eStageType::Stone:
            return ToShow(Dungeons::PayGems(game._diff));
        case eStageType::Eq:
            return ToShow(Dungeons::PayEquipment(game._diff));
        case eStageType::Relics:
            return ToShow(Dungeons::PayScrolls(game._diff));
        case eStageType::Master:
            if (const auto* title = GameSession::_sellectedMasterDungeonTitleSpec) return MasterTrial::PayTitle(*title);
            [[fallthrough]];
        default:
            return [] {};
    }
}

}  // namespace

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

// They fly in real time, or the slow motion of the boss's fall would hold them back until its reward shows.
void ZTGame::AddSkillPoint(Entity* killed) {
    constexpr int kPickups = 7;
    Player::AddSkillStone(Utils::GetSkillPoint(Player::GetStage()), "none", "boss_kill");
    for (int i = 0; i < kPickups; i++)
        Later(i * 0.048, [place = killed->GetCenterPos()] {
            GameUIManager::CreateSkillGetFX(Camera::Main()->ToViewport(place));
            ZTSound::PlaySingleSound("sfx_etc_get_soul");
        }).Real();
}

std::function<void()> ZTGame::PayClear(eStageType stageType, int state, int amount) {
    std::function<void()> show = Pay(stageType, *this);
    OnEventClearStage();
    if (stageType == eStageType::Wave || stageType == eStageType::Tutorial) return show;
    Deeds::Count(Deed::dungeon_clear_count);
    QuarixAnalyticsManagerWrapper::LogDungeonClear();
    ReportDungeonEnd(stageType, "clear", state, amount);
    ActionArcadeSystem::ForceSaveUserData();
    return show;
}

Routine ZTGame::ShowRewardByWaiting() {
    auto& waiting = GameSession::cardSetRewards;
    while (!waiting.empty()) {
        co_await Seconds(0.3);
        co_await FreeMoment(Speaker::CardSet);
        const auto [set, level] = waiting.front();
        waiting.pop_front();
        ShowCardSet(*set, level);
    }
}

void ZTGame::RefreshShopNoti() { ShopCounter::RefreshRedDots(); }
