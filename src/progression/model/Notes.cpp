/*
 * Picks a note's title and text in the player's language, and keeps track of which notes have been
 * claimed. A claim is stored by note id in the player's record, and both the red dot and the
 * one-time gift rest on it. Claiming works out the dot again, as this may have been the last
 * unread note.
 */
#include "progression/model/Notes.h"

#include <algorithm>

#include "core/UserConfiguration.h"
#include "data/Announce.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/SpecDataManager.h"
#include "progression/model/ProgressionSpecs.h"
#include "rules/Rewards.h"

namespace {

using Note = NoteSpecData;

struct Columns {
    int language;
    std::string Note::*title, Note::*desc;
};

// Searches the table for the current language and falls back to its first row, so English has to
// stay first. kChinese and kChineseSimplified share the cn_s columns.
const Columns& CurrentColumns() {
    using namespace Languages;
    static constexpr Columns kColumns[] = {
        {kEnglish, &Note::en_title, &Note::en_desc},
        {kChinese, &Note::cn_s_title, &Note::cn_s_desc},
        {kChineseSimplified, &Note::cn_s_title, &Note::cn_s_desc},
        {kChineseTraditional, &Note::cn_t_title, &Note::cn_t_desc},
        {kGerman, &Note::de_title, &Note::de_desc},
        {kJapanese, &Note::jp_title, &Note::jp_desc},
        {kKorean, &Note::kr_title, &Note::kr_desc},
        {kPortuguese, &Note::pt_title, &Note::pt_desc},
        {kRussian, &Note::ru_title, &Note::ru_desc},
        {kSpanish, &Note::es_title, &Note::es_desc},
        {kVietnamese, &Note::vn_title, &Note::vn_desc},
    };
    const auto found = std::ranges::find(kColumns, UserConfiguration::CurrentLanguage(), &Columns::language);
    return found != std::end(kColumns) ? *found : kColumns[0];
}

}  // namespace

const std::string& Notes::GetTitle(const Note& note) { return note.*CurrentColumns().title; }

const std::string& Notes::GetDesc(const Note& note) { return note.*CurrentColumns().desc; }

bool Notes::IsClaimed(const Note& note) { return PlayerDataManager::GetPlayerData().IsNoteClaimed(note.id); }

void Notes::Claim(const Note& note) {
    if (IsClaimed(note)) return;
    // The mark is set before the gift is paid, so a second call stops at the check above and pays
    // nothing.
    PlayerDataManager::GetPlayerData().AddNoteClaimed(note.id);
    if (note.GetReward() != 0)
        Announce::Reward(eRewardPopupType::Shop, ToLocalizedString("notice_reward"), "",
                         Utils::RewardPayments({eItemType::Jewel, note.GetReward()}, "mailbox_notice", "NoticeReward"));
    NoteViewCheck();
}

void Notes::NoteViewCheck() {
    const auto unread = [](const Note* note) { return !IsClaimed(*note); };
    GameHost::SetNotification("MainMenu/Posts/Note", std::ranges::any_of(SpecDataManager::GetNoteSpecDatas(), unread));
}
