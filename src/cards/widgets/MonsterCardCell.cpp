/*
 * Fills a card's cell with the pictures for its grade, portrait, stars and synergies. The card it
 * holds is also what a tap reports to onClickCell.
 */
#include "cards/widgets/MonsterCardCell.h"

#include "cards/model/CardRecords.h"
#include "engine/scene/Template.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(MonsterCardCell)

using Pictures = GameResourceManager;

void MonsterCardCell::TemplateFilled() {
    // The button is optional: a template without one shows the card and takes no taps.
    if (Button* button = node->Get<Button>()) button->onClick += [this] { onClickCell(Data); };
}

void MonsterCardCell::SetSample(const MonsterCard& card) { SetData(std::make_shared<MonsterCard>(card)); }

void MonsterCardCell::SetData(Cards::CardPtr card) {
    Data = std::move(card);
    node->SetActive(Data != nullptr);
    // An empty cell keeps its old pictures, unseen until the next card replaces them.
    if (!Data) return;
    background->sprite = Pictures::GetMonsterCardBackgroundSprite(Data->grade);
    outline->sprite = Pictures::GetMonsterCardOutlineSprite(Data->grade);
    underBackground->sprite = Pictures::GetMonsterCardUnderBackgroundSprite(Data->grade);
    gradeIcon->sprite = Pictures::GetGradeAlfabatIcon(Data->grade);
    potrait->sprite = Pictures::GetMonsterCardPortraitSprite(Data->SpriteKey());
    leaderMark->SetActive(Data->IsLeaderCard());
    LightStars(stars, Data->star);

    const std::vector<Synergy> synergies = Data->Synergies();
    for (size_t i = 0; i < synergyIcons.size(); i++) {
        // Spare icons are hidden; synergies beyond the number of icons are left out.
        synergyIcons[i]->node->SetActive(i < synergies.size());
        if (i < synergies.size()) synergyIcons[i]->sprite = Pictures::GetMonsterCardSynergyIcon(synergies[i].Id);
    }
}

void LightStars(const std::vector<Image*>& stars, int lit) {
    // With 3 lit, the stars 0 to 2 shine and the rest are empty.
    for (int i = 0; Image * star : stars) star->sprite = Sprite(i++ < lit ? "reward_star" : "card_star_empty");
}
