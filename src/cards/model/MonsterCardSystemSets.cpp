// The card sets: three monster types whose SSS cards the player has held.
#include "cards/model/CardRecords.h"
#include "cards/model/MonsterCardSystem.h"
#include "data/GameSession.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"

namespace {

MonsterCardDataSet& Collection() { return PlayerDataManager::GetMonsterCardDataSet(); }

// Any level but 1 and 2 is read as the third, so level 0 must be kept out by the caller. A set
// applies the buff of its reached level alone, not those below it.
MonsterCardSetBuffStore BuffAt(const MonsterCardSetSpecData& set, int level) {
    if (level == 1) return {set.StatBuff1(), set.star_1_stat_value_1, set.star_1_stat_value_2};
    if (level == 2) return {set.StatBuff2(), set.star_2_stat_value_1, set.star_2_stat_value_2};
    return {set.StatBuff3(), set.star_3_stat_value_1, set.star_3_stat_value_2};
}

// True: the set has never stood so high.
bool RecordLevel(int setId, int level) {
    MonsterCardSet* reached = FindBy(Collection().monsterCardSetList, &MonsterCardSet::id, setId);
    // An equal level counts as known, so a reward is not queued again each time the sets are
    // checked.
    if (reached && reached->level >= level) return false;
    if (reached) reached->level = level;
    else Collection().monsterCardSetList.push_back({setId, level});
    return true;
}

}  // namespace

bool MonsterCardSystem::WasHeldAsSSS(int monsterType, int star) {
    const auto* row = SpecDataManager::GetMonsterCardSpecData(monsterType, MonsterCard::MAX_GRADE, star);
    return row && Contains(Collection().sssCardHistory, row->id);
}

void MonsterCardSystem::AddSSSCardHistory(const MonsterCard& card) {
    if (card.grade == MonsterCard::MAX_GRADE && card.SpecData())
        AddUnique(Collection().sssCardHistory, card.SpecData()->id);
}

int MonsterCardSystem::CheckMonsterCardSetLevelCondition(const MonsterCardSetSpecData& set) {
    // Stars are tried upwards and the first gap ends the search: if all three types have had star
    // 1 but one lacks star 2, the result is 1, even if star 3 was held.
    for (int star = 1; star <= MonsterCard::MAX_STAR; star++)
        for (const int type : {set.card_1_type, set.card_2_type, set.card_3_type})
            if (!WasHeldAsSSS(type, star)) return star - 1;
    return MonsterCard::MAX_STAR;
}

void MonsterCardSystem::CheckAllMonsterCardSet() {
    // The history keeps ids of cards seen here, so a set does not lose its level when a card is
    // later consumed.
    for (const auto& card : Collection().monsterCardList) AddSSSCardHistory(*card);
    listAppliedCardSetBuff.clear();
    for (const MonsterCardSetSpecData& set : SpecDataManager::GetMonsterCardSetSpecDataAll()) {
        const int level = CheckMonsterCardSetLevelCondition(set);
        if (level == 0) continue;
        // A set that jumps from level 0 to 2 queues one reward, for level 2.
        if (RecordLevel(set.id, level)) ShowRewardMonsterCard(set, level);
        listAppliedCardSetBuff.push_back(BuffAt(set, level));
    }
    // Comes after the loop because the stats read the finished buff list.
    Recompute();
}

void MonsterCardSystem::ShowRewardMonsterCard(const MonsterCardSetSpecData& spec, int levelToReward) {
    // Only the address of the set is queued, so spec must be a lasting row of the table, not a
    // temporary.
    GameSession::cardSetRewards.push_back({&spec, levelToReward});
    OnSetRewardWaiting();
}

void MonsterCard::CheckAndAddSSSHistory() const {
    if (grade != MAX_GRADE) return;
    MonsterCardSystem::AddSSSCardHistory(*this);
    MonsterCardSystem::CheckAllMonsterCardSet();
}
