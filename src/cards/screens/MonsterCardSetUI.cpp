/*
 * Shows the card sets with their portraits, level lines and folding details, and the banner for a
 * set that has gained a level. SetData fills one element from the SSS history, asking
 * MonsterCardSystem which stars each monster type has had. The list binds one element to each set
 * and lets at most one stand open after a press. The reward banner uses the same element, filled
 * first and then cut down to a single level line.
 */
#include "cards/screens/MonsterCardSetUI.h"

#include "cards/model/MonsterCardSystem.h"
#include "cards/screens/MonsterCardSetRewardUI.h"
#include "cards/widgets/MonsterCardCell.h"
#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Layout.h"
#include "engine/canvas/Theme.h"
#include "engine/scene/Tween.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(MonsterCardSetElementPortrait)
COMPONENT(MonsterCardSetLevel)
COMPONENT(MonsterCardSetElement)
COMPONENT(MonsterCardSetUI)
COMPONENT(MonsterCardSetRewardUI)

static constexpr int kCardsInSet = 3;

// Searches from the top star down, so the first hit is the highest; 0 means that no SSS card of
// this type was held.
static int HighestStar(int monsterType) {
    for (int star = MonsterCard::MAX_STAR; star > 0; star--)
        if (MonsterCardSystem::WasHeldAsSSS(monsterType, star)) return star;
    return 0;
}

void MonsterCardSetElementPortrait::SetData(int cardType, int cardLevel) {
    // A type never held still needs a card for its picture and name, so its level 0 becomes star 1
    // here. The colour below then turns the picture black.
    const MonsterCard card(cardType, MonsterCard::MAX_GRADE, std::max(cardLevel, 1));
    imagePortrait->sprite = GameResourceManager::GetMonsterCardPortraitSprite(card.SpriteKey());
    imagePortrait->color = Theme::Colour(cardLevel > 0 ? "white" : "black");
    nameText->text = card.Name();
    goLevelZero->SetActive(cardLevel == 0);
    goStarRoot->SetActive(cardLevel > 0);
    LightStars(stars, cardLevel);
}

void MonsterCardSetLevel::Show(int level, std::string effect, int cardsThere, bool isNext) {
    const bool complete = cardsThere == kCardsInSet;
    // The line of level 2 shows two stars whatever is held; they are lit only once all three cards
    // are there.
    for (int i = 0; Image * star : stars) star->node->SetActive(i++ < level);
    LightStars(stars, complete ? level : 0);
    textBuff->text = std::move(effect);
    textBuff->color = complete ? completeColor : missingColor;
    textStarCount->text = Format("{0}/{1}", cardsThere, kCardsInSet);
    // The next level's colour wins over the colour of the effect text, so the line to work on
    // stands out.
    textStarCount->color = isNext ? nextColor : textBuff->color;
    goStarWarningIcon->SetActive(isNext);
}

// ---- A set

void MonsterCardSetElement::SetData(const MonsterCardSetSpecData& set) {
    const int reached = MonsterCardSystem::CheckMonsterCardSetLevelCondition(set);
    const std::vector<std::string> effects = set.Desc();
    textTitle->text = ToLocalizedString(Format("card_set_name_{0}", set.id));
    textSummary->text = set.Total(reached);
    imageBG->style = reached > 0 ? "selected" : "card";
    LightStars(imageCurStar, reached);

    std::vector<int> highest;
    for (const int type : {set.card_1_type, set.card_2_type, set.card_3_type}) {
        highest.push_back(HighestStar(type));
        // The type was pushed just before, so size minus one gives places 0, 1 and 2 in turn.
        cardPortrait.at(highest.size() - 1)->SetData(type, highest.back());
    }
    for (int level = 1; level <= MonsterCard::MAX_STAR; level++) {
        // With highest stars 3, 1 and 2, level 1 counts 3 cards, level 2 counts 2 and level 3
        // counts 1. The lowest is 1, so level 2 is marked as next. When all have the top star, no
        // line is marked.
        const auto there = std::ranges::count_if(highest, [&](int star) { return star >= level; });
        levels.at(size_t(level - 1))
            ->Show(level, effects.at(size_t(level - 1)), int(there), level == std::ranges::min(highest) + 1);
    }
}

void MonsterCardSetElement::ShowOnlyLevel(int level) {
    for (int each = 1; MonsterCardSetLevel * line : levels) line->node->SetActive(each++ == level);
    rootSlider->SetActive(true);
    // The height of levelRoot depends on the lines just hidden, so the layout must run before it
    // is read.
    LayoutNow(*node);
    rootSlider->SetHeight(levelRoot->Size().y);
    textSummary->node->SetActive(false);
    foldArrow->SetActive(false);
}

void MonsterCardSetElement::Fold(bool folded) {
    // A set already in the wanted state is left alone, so folding the whole list moves only the
    // open one.
    if (std::exchange(_isSliderFolded, folded) == folded) return;
    // Switched on even for folding, so that it is there to shrink; OnEnd switches it off again.
    rootSlider->SetActive(true);
    LayoutNow(*node);
    const double height = folded ? 0 : levelRoot->Size().y;
    // A quick second press would otherwise leave two changes pulling at the height, and the older
    // one's end could hide a slider that is opening.
    Tweens::KillAll(rootSlider);
    Change(
        rootSlider, [this] { return rootSlider->Size().y; }, [this](double now) { rootSlider->SetHeight(now); }, height,
        0.3)
        .Real()
        .OnEnd([this, folded] { rootSlider->SetActive(!folded); });
    foldArrow->turn = folded ? 0 : 180;
}

// ---- The list, and the banner in the reward window

void MonsterCardSetUI::UpdateElements() {
    listElement = BindCells(element, SpecDataManager::GetMonsterCardSetSpecDataAll(),
                            [this](MonsterCardSetElement& shown, const MonsterCardSetSpecData& set) {
                                shown.SetData(set);
                                shown.buttonBanner->onClick.Set([this, &shown] { OnClickBanner(shown); });
                            });
}

void MonsterCardSetUI::OnClickBanner(MonsterCardSetElement& pressed) {
    // Read before the loop, because Fold changes the pressed element's state. Pressing an open set
    // leaves all folded.
    const bool unfolds = pressed.IsFolded();
    for (MonsterCardSetElement* each : listElement) each->Fold(!(unfolds && each == &pressed));
    // Waits the 0.3 seconds that folding takes, so the element is centred by its final place and
    // height.
    if (unfolds) After(0.3, [this, &pressed] { node->Get<ScrollView>()->Center(*pressed.node, 0.2); }).For(this).Real();
}

void MonsterCardSetRewardUI::Show(const CardSetGain& gain) {
    // Needs a set: a gain made by default has a null one, while PanelOf fills it in.
    cardSetElement->SetData(*gain.set);
    cardSetElement->ShowOnlyLevel(gain.level);
}
