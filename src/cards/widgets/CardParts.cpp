/*
 * Draws a synergy's icon, a card's stat line and the filter of weapon and land. The icon remembers
 * the id it last showed and hands that on when tapped. The stat line hides itself when the card
 * has no such stat, and the upgrade view builds on the plain one by adding the old value. The
 * filter bar translates between positions in its lists and synergy ids, in both directions.
 */
#include "cards/widgets/CardParts.h"

#include "cards/model/CardOptions.h"
#include "cards/model/CardRecords.h"
#include "data/Localize.h"
#include "engine/scene/Template.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/Motions.h"

COMPONENT(SynergyIcon)
COMPONENT(MonsterCardStatRect)
COMPONENT(CardFilterBar)

// ---- SynergyIcon

void SynergyIcon::TemplateFilled() {
    node->Get<Button>()->onClick += [this] { onClick(Current); };
}

void SynergyIcon::UpdateView(int synergyId) {
    Current = synergyId;
    icon->sprite = GameResourceManager::GetMonsterCardSynergyIcon(synergyId);
}

void SynergyIcon::ShowCount(Synergy& synergy) {
    UpdateView(synergy.Id);
    const bool activated = synergy.Count >= CardOptions::CountMin(synergy.Id);
    textBoxRoot->node->SetActive(true);
    textBoxRoot->style = activated ? "tabSelected" : "pill";
    count->text = Format("<color={0}>{1}</color>/{2}", activated ? "#f9f871" : "#fff3eb", synergy.Count,
                         CardOptions::CountMax(synergy.Id));
    particleRoot->SetActive(false);
    // Stores the count as seen and compares the old one: going from 2 to 3 pulses, showing 3 again
    // does not. That is why the synergy is taken by reference and changed.
    if (std::exchange(synergy.LastCount, synergy.Count) >= synergy.Count) return;
    Pulse(textBoxRoot->node, 1.2, 0.1, 0.1);
    // A rise that stays below the minimum pulses without particles.
    particleRoot->SetActive(activated);
}

void SynergyIcon::ShowState(bool isNew, bool isLocked) {
    newTag->SetActive(isNew);
    locker->SetActive(isLocked);
    icon->look = isLocked ? Look::Grey : Look::Normal;
}

// ---- MonsterCardStatRect

static bool IsLeaderLine(const MonsterCard& card, int line) { return line == 2 && card.IsLeaderCard(); }

// Empty: the card has no such line.
static std::string TextOfLine(const MonsterCard& card, int line) {
    const MonsterCardSpecData* row = card.SpecData();
    if (!row) return "";
    const std::string& key = line == 0 ? row->stat_key_1 : line == 1 ? row->stat_key_2 : row->stat_key_3;
    const float value = line == 0 ? row->stat_value_1 : line == 1 ? row->stat_value_2 : row->stat_value_3;
    // A key of "0" or a value of 0 also means that the line is absent.
    if (key.empty() || key == "0" || value == 0) return "";
    return DescribeWith("stat_" + key, Utils::GetStatUI(key, value, true));
}

void MonsterCardStatRect::Show(const MonsterCard& card, int line, bool inLeaderSlot) {
    // Only a leader effect depends on the slot; the other lines count anywhere.
    const bool counts = inLeaderSlot || !IsLeaderLine(card, line);
    desc->text = TextOfLine(card, line);
    desc->color = counts ? activeColor : inactiveColor;
    leaderEffectTag->node->SetActive(IsLeaderLine(card, line));
    leaderEffectTag->look = counts ? Look::Normal : Look::Grey;
    node->SetActive(!desc->text.empty());
}

void MonsterCardStatRect::ShowUpgrade(const MonsterCard& card, const MonsterCard& next, int line) {
    // The next card is shown as if in the leader slot, so its leader effect is not greyed. This
    // must run first, because desc is compared below.
    Show(next, line, true);
    before->text = TextOfLine(card, line);
    beforeRoot->SetActive(!before->text.empty() && before->text != desc->text);
    // New is a line that the card lacked, or a third line that becomes a leader effect through the
    // upgrade.
    newTag->SetActive(before->text.empty() || (IsLeaderLine(next, line) && !card.IsLeaderCard()));
}

// ---- CardFilterBar

static constexpr int kWeapons = int(eSynergy::staff);  // the ids of the lands follow theirs

static std::vector<DropDownOption> Choices(std::string_view keyOfAll, eSynergy first, eSynergy last) {
    // The entry for all comes first, so index 0 means no filter and the ids start at index 1.
    std::vector<DropDownOption> choices{
        {ToLocalizedString(keyOfAll), GameResourceManager::GetMonsterCardSynergyIcon(0)}};
    for (int id = int(first); id <= int(last); id++)
        choices.push_back(
            {ToLocalizedString(Format("synergy_name_{0}", id)), GameResourceManager::GetMonsterCardSynergyIcon(id)});
    return choices;
}

void CardFilterBar::TemplateFilled() {
    // A change in either list reports both choices.
    const auto tell = [this](int) {
        const int land = dropdownAreas->Index();
        // Land 2 becomes kWeapons + 2. Index 0 needs its own case, since kWeapons + 0 is the id of
        // the staff.
        onChange(Cards::Filter{dropdownWeapons->Index(), land == 0 ? 0 : kWeapons + land});
    };
    dropdownWeapons->onChange += tell;
    dropdownAreas->onChange += tell;
}

void CardFilterBar::Show(Cards::Filter filter) {
    dropdownWeapons->options = Choices("synergy_all_2", eSynergy::sword, eSynergy::staff);
    dropdownAreas->options = Choices("synergy_all_1", eSynergy::area_2, eSynergy::area_7);
    // The indexes point into the options, which therefore have to be filled before.
    dropdownWeapons->SetIndex(filter.weapon);
    dropdownAreas->SetIndex(filter.area == 0 ? 0 : filter.area - kWeapons);
}
