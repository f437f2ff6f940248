/*
 * Makes new player records, completes stored ones and holds rules for presets, levels and posts.
 * `CreatePlayerData` gives a new record its first contents; `Init` fills gaps in the record that
 * is played, and `ConvertObscured` then moves older values into the present fields. Steps meant to
 * run once leave a marker in the saved record, so a later start skips them. The game's own posts
 * are added to `localPostList` and can be withdrawn from it.
 */
#include "data/player/PlayerData.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "core/Lists.h"
#include "core/NumberText.h"
#include "core/Timer.h"
#include "data/GameHost.h"
#include "data/spec/SpecDataManager.h"
#include "shop/model/ShopSpecs.h"

using KZ::PlayerData;

namespace {

constexpr int32_t kDone = -1;  // in the marker of a step that runs once for each record

template <class Kind>
std::vector<Kind> NewPresets(int32_t count) {
    std::vector<Kind> made;
    for (int32_t id = 1; id <= count; id++) made.emplace_back(id);
    return made;
}

template <class Kind>
void AddPreset(std::vector<Kind>& list, int32_t id) {
    // A preset that exists stays untouched, so a group missing in only one of the three lists can
    // be completed.
    if (!FindBy(list, &Kind::presetId, id)) list.emplace_back(id);
}

// The old stage is cut to 10000 first, then the higher one wins: 12000 against 1 gives 10000, 300
// against 450 leaves 450.
void TakeOverStage(uint64_t& old, uint64_t& present) {
    old = std::min<uint64_t>(old, 10000);
    present = std::max(present, old);
}

int32_t NeedExpPerLevel(int32_t level) {
    static constexpr struct {
        int32_t below, exp;
    } kBands[] = {{2, 78},   {5, 60},   {6, 150},  {10, 60},  {16, 100}, {20, 160}, {30, 220},
                  {40, 260}, {50, 300}, {60, 350}, {70, 400}, {80, 450}, {90, 500}, {100, 550}};
    // The first band above the level counts, so their order matters: level 4 gets 60, level 5 gets
    // 150, level 10 gets 100.
    for (const auto& band : kBands)
        if (level < band.below) return band.exp;
    // From level 100 the tables decide, in steps of ten: 137 reads the option ending in 130, and
    // from 140 on it is the one ending in 140.
    return SpecDataManager::GetOptionValue(Format("HERO_LEVEL_UP_NEED_EXP_MULT_{0}", std::min(level / 10 * 10, 140)));
}

void AnnouncePost() { GameHost::SetNotification(kInboxDot, true); }

}  // namespace

// ---- Making and preparing

void PlayerData::CreatePlayerData() {
    currency._goldObscuredULong = 1000;
    currency.convertObscured = Currency::kConverted;
    InitPreset();
    InitPetPreset();
    InitMonsterCardPreset();
    skillDataSet.Init();
    masteryDataSet.Init();
    clover.Init();
    monsterCardDataSet.Init();
    FirstUserJewel();
}

void PlayerData::Init() {
    if (petDataSet.slotCapacity == 0) petDataSet.Init();
    petDataSet.CheckUID();
    monsterCardDataSet.CheckUID();
    monsterCardDataSet.InitStats();
    CompletePresets();
    if (rushCoolStartTime.empty()) StartRushTimes();

    gamePlayData.InitializeGamePlayData();
    equipmentInventory.InitializeInventory();
    skillDataSet.InitializeDataSet();
    relicsDataSet.RefreshStatData();
    shopProduct.FirstUserSetting();
    masteryDataSet.InitializeDataCheck();
    smithyDataSet.InitializeDataSet();
    clover.Init();
    DynamicSeasonEvent.UpdateDynamicSpecData();

    isValid = true;
    syncCompleted = false;
    // The cap of 40 applies once; floors cleared after that are kept, since the marker stops a
    // second cut.
    if (enhanceStageFix2 == 0) {
        enhanceStageFix2 = kDone;
        enhanceStage = std::min(enhanceStage, 40);
    }
    vipInfo.InitAccumulated();
}

void PlayerData::ConvertObscured() {
    if (_converObscuredStage == 0) {
        _converObscuredStage = kDone;
        TakeOverStage(stage, _stageObscured);
        TakeOverStage(bestStage, _bestStageObscured);
        TakeOverStage(nowBestStage, _nowBestStageObscured);
    }
    currency.ConvertObscured();
    reinforceDataSet.ConvertObscured();
    vipInfo.ConvertObscured();
    vipInfo.InitAccumulated();  // `Init` did not see the level that was just taken over
    seasonPassInfo.ConvertObscured();
    // The exchange leaves -1 in `level`, so a later start does not overwrite what was gained
    // since. An old 35 becomes `obscuredlevel` 35, if the cap allows it.
    if (level != kDone) obscuredlevel = std::min(std::exchange(level, kDone), MaxHeroLevel());
    // `GetNeedExp` throws at level 0.
    obscuredlevel = std::max(obscuredlevel, 1);
}

void PlayerData::CompletePresets() {
    if (presets.empty()) InitPreset();
    if (petPresets.empty()) InitPetPreset();
    if (cardPresets.empty()) InitMonsterCardPreset();
    for (MonsterCardPreset& preset : cardPresets) preset.CheckUid();
    // A slot whose pet `uidDic` does not know is emptied, not removed, so the other slots keep
    // their places. The dictionary has to be filled by then.
    for (PetPreset& preset : petPresets)
        for (int32_t& uid : preset.equippedPetUIDs)
            if (!PetDataSet::uidDic.contains(uid)) uid = 0;
}

void PlayerData::InitPreset() { presets = NewPresets<Preset>(kOwnPresets); }

void PlayerData::InitPetPreset() { petPresets = NewPresets<PetPreset>(kAllPresets); }

void PlayerData::InitMonsterCardPreset() {
    cardPresets = NewPresets<MonsterCardPreset>(kAllPresets);
    // Cards equipped before there were presets go to the first one; the shorter of both lists sets
    // how many are copied, so neither is overrun.
    std::vector<int32_t>& first = cardPresets.front().equippedCardUIDs;
    std::copy_n(equippedMonsterCardUIDs.begin(), std::min(equippedMonsterCardUIDs.size(), first.size()), first.begin());
}

void PlayerData::AddPresetGroup(int32_t groupId) {
    AddPreset(presets, groupId);
    AddPreset(petPresets, groupId);
    AddPreset(cardPresets, groupId);
}

// ---- Level and times

// Tables without the option must not take the hero's levels away.
int32_t PlayerData::MaxHeroLevel() {
    const int32_t cap = SpecDataManager::GetOptionValue("MAX_HERO_LEVEL");
    return cap >= 1 ? cap : INT32_MAX;
}

int64_t PlayerData::GetNeedExp() const {
    if (obscuredlevel == 0) throw std::logic_error("player level must be larger then 0");
    // Widened before multiplying, so that high levels do not overflow 32 bits. Level 50: 350 * 50
    // = 17500.
    return int64_t(NeedExpPerLevel(obscuredlevel)) * obscuredlevel;
}

void PlayerData::SetReturnTime(int32_t addTime) { returnTime = Timer::TextAfter(addTime); }

DateTime PlayerData::GetReturnTime() const { return Utils::DateOf(returnTime); }

bool PlayerData::IsFreeAds() const { return shopProduct._freeAdsTime > Timer::TimeSecond(); }

// ---- Posts and what was claimed

void PlayerData::AddLocalPost(std::string_view itemType, int32_t count, std::string_view message, int32_t itemIdx) {
    ResPacketGetPostData& post = *localPostList.emplace_back(std::make_shared<ResPacketGetPostData>());
    post.item_type = itemType;
    post.item_idx = itemIdx;
    post.item_count = count;
    post.message = message;
    post._isLocal = true;
}

bool PlayerData::WithdrawLocalPost(int32_t count, std::string_view message) {
    // The item type is not compared: the first local post with this count and message goes, and a
    // second like it stays.
    const auto waits = [&](const auto& post) {
        return post->_isLocal && post->item_count == count && post->message == message;
    };
    const auto post = std::ranges::find_if(localPostList, waits);
    if (post == localPostList.end()) return false;
    localPostList.erase(post);
    return true;
}

void PlayerData::FirstUserJewel() { AddLocalPost("gem", 1000, "firstuser_reward"); }

void PlayerData::OnFirstMonsterCardGet() {
    AddLocalPost("cardPoint1", 500, "first_monster_card_reward");
    AnnouncePost();
}

void PlayerData::AddDailyCardPointReward(int32_t packIndex) {
    constexpr int32_t kFirstPackRow = 65;
    // Pack 0 is row 65, and its message ends in 1. An unknown row throws before a post is made.
    const ShopSpecData* pack = SpecDataManager::GetShoptSpecData(kFirstPackRow + packIndex);
    if (!pack) throw std::out_of_range(Format("the shop has no daily card point pack {0}", packIndex));
    AddLocalPost("cardPoint3", pack->item_cnt_1, Format("card_daily_pack_reward_{0}", packIndex + 1));
    AnnouncePost();
}

void PlayerData::TestMonsterCard() { AddLocalPost("monsterCard", 0, "TEST", 10); }

bool PlayerData::DeepLinkRewarded(const std::string& id) const { return Contains(deepLinkRwdList, id); }

void PlayerData::AddNoteClaimed(int32_t noteId) { AddUnique(noteClaimedList, noteId); }

bool PlayerData::IsNoteClaimed(int32_t noteId) const { return Contains(noteClaimedList, noteId); }
