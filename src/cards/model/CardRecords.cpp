/*
 * Keeps the player's cards and derives what a card can do from its table row. SpecData finds that
 * row by type, grade and star; stats, synergies and leadership come from it, so a card without a
 * row has none of them. MonsterStat is a stored result and goes stale unless UpdateStat follows a
 * change of grade or star. The collection holds a list and an index by uid, which Add and Remove
 * change together.
 */
#include "cards/model/CardRecords.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

int Synergy::GetSynergyId(std::string_view key) {
    const auto synergy = FromName<eSynergy>(key);
    return synergy ? int(*synergy) : -1;
}

// ---- A card

bool MonsterCard::IsEquipped(int presetId) const { return ValueOr(EquippedDic, presetId); }

bool MonsterCard::IsEquippedInLeaderCardSlot(int presetId) const {
    return ValueOr(EquippedInLeaderCardSlotDic, presetId);
}

void MonsterCard::SetEquipped(int presetId, bool equipped) { EquippedDic[presetId] = equipped; }

void MonsterCard::SetEquippedLeader(int presetId, bool leader) { EquippedInLeaderCardSlotDic[presetId] = leader; }

Stat MonsterCard::StatOfLines(bool withThird) const {
    Stat stat = Stat::zero;
    const MonsterCardSpecData* row = SpecData();
    if (!row) return stat;
    // The third line gives a bonus to the training as a factor.
    const std::string& third = row->stat_key_3;
    const bool isFactor =
        third == "training_damage_per" || third == "training_hp_per" || third == "training_hp_spd_per";
    stat.AddValueByKey(row->stat_key_1, row->stat_value_1);
    stat.AddValueByKey(row->stat_key_2, row->stat_value_2);
    // The values are summed, and a factor of 1 must add nothing: 1.25 goes in as 0.25.
    if (withThird) stat.AddValueByKey(third, isFactor ? row->stat_value_3 - 1 : row->stat_value_3);
    return stat;
}

std::shared_ptr<MonsterCard> MonsterCard::BlockingSSSCard() const {
    // Only a card of grade 5 with 3 stars is about to become SSS; others pass without a search.
    if (grade != MAX_GRADE - 1 || star != MAX_STAR) return nullptr;
    for (const auto& held : PlayerDataManager::GetMonsterCards())
        if (held->monsterType == monsterType && held->grade == MAX_GRADE) return held;
    return nullptr;
}

bool MonsterCard::Upgrade() {
    if (IsMaxValue() || !CanSSSGradeUp()) return false;
    if (star == MAX_STAR) {
        grade++;
        // UpgradeStar adds the first star of the new grade: grade 3 with 3 stars becomes grade 4
        // with 1. Left at 3, it would return at once and not refresh the stat.
        star = 0;
    }
    UpgradeStar();
    CheckAndAddSSSHistory();
    return true;
}

void MonsterCard::UpgradeStar() {
    if (star == MAX_STAR) return;
    star++;
    UpdateStat();
}

std::string MonsterCard::DicId() const { return Format("{0}_{1}_{2}", monsterType, grade, star); }

std::string MonsterCard::Name() const { return ToLocalizedString(Format("monster_card_name_{0}", monsterType)); }

std::string MonsterCard::SpriteKey() const { return Format("monster_card_{0}", monsterType); }

const MonsterCardSpecData* MonsterCard::SpecData() const {
    return SpecDataManager::GetMonsterCardSpecData(monsterType, grade, star);
}

std::vector<Synergy> MonsterCard::Synergies() const {
    const MonsterCardSpecData* row = SpecData();
    if (!row) return {};
    std::vector<Synergy> synergies;
    // A key that names no synergy is skipped, so the list may hold fewer than three.
    for (const std::string& key : {row->synergy_1, row->synergy_2, row->synergy_3})
        if (const int id = Synergy::GetSynergyId(key); id != -1) synergies.push_back({id});
    return synergies;
}

bool MonsterCard::HasSynergy(int id) const { return std::ranges::count(Synergies(), id, &Synergy::Id) > 0; }

bool MonsterCard::IsLeaderCard() const { return SpecData() && SpecData()->master == 1; }

// ---- The collection

void MonsterCardDataSet::Init() {
    monsterCardList.clear();
    InitSlot();
}

void MonsterCardDataSet::InitSlot() {
    monsterCardSlots.clear();
    // Slot n stands at position n - 1, which Cards::Slot relies on.
    for (int slot = 1; slot <= 8; slot++) monsterCardSlots.push_back({slot});
}

void MonsterCardDataSet::CheckUID() { uidDic = IndexByUid(monsterCardList); }

// Has to run after CheckUID, which builds the index anew and would bring the erased uids back.
void MonsterCardDataSet::InitStats() {
    for (const Card& card : monsterCardList) {
        if (card->SpecData()) card->UpdateStat();
        else uidDic.erase(card->uid);
    }
}

void MonsterCardDataSet::Add(const Card& card) {
    if (!card) return;
    EnterByUid(uidDic, card);
    monsterCardList.push_back(card);
    card->UpdateStat();
}

// Takes its own copy of the pointer: a reference into the list could change during the erase, and
// the uid is still needed after it.
void MonsterCardDataSet::Remove(Card card) {
    if (std::erase(monsterCardList, card) == 0) return;
    uidDic.erase(card->uid);
}

std::vector<MonsterCardSlot>& MonsterCardDataSet::GetMonsterCardSlots() {
    // Fills an empty list on demand, so callers find the eight slots even before Init.
    if (monsterCardSlots.empty()) InitSlot();
    return monsterCardSlots;
}
