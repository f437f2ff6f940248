#include "equipment/hero/SetBuffPanel.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "equipment/model/EquipmentSpecs.h"
#include "ui/widgets/GameResourceManager.h"
#include "ui/widgets/PopInPanel.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(SetBuffPanel)

static std::string BonusText(const EquipmentBuffSpecData& row) {
    constexpr std::string_view kInPercent[] = {"hp_per",         "hp_recover_rate_per", "defense_per",
                                               "critical_power", "critical_rate",       "skill_cooltime_reduce",
                                               "skill_damage",   "attack_damage_per"};
    return Format("+{0:N0}{1}", row.buff_value, std::ranges::count(kInPercent, row.buff_type) > 0 ? "%" : "");
}

void SetBuffPanel::Created() {
    node->Get<Button>()->onClick += [this] { rectBuffDetail->Open(); };
}

void SetBuffPanel::UpdateEquipmentBuffUI(int setGrade) {
    const auto& rows = SpecDataManager::GetEquipmentBuffSpecDatas();
    BindCells(badge, rows, [&](Node& cell, const EquipmentBuffSpecData& row) {
        cell.Find("lit")->SetActive(row.grade <= setGrade);
        cell.Find("lit")->Get<Image>()->sprite = GameResourceManager::GetGradeIcon(row.grade);
    });
    const auto reached = std::ranges::count_if(rows, [&](const auto& row) { return row.grade <= setGrade; });
    summary->text = reached > 0 ? Format(ToLocalizedString("ui_eq_set_active"), reached, rows.size())
                                : ToLocalizedString("ui_eq_set_none");
    // The gauge ends below the middle of the last bonus reached, and is full with all.
    detailPopupGauge->SetValue(reached == std::ssize(rows) ? 1 : (double(reached) - 0.5) / double(rows.size()));
    UpdateDetail(setGrade);
}

void SetBuffPanel::UpdateDetail(int setGrade) {
    BindCells(step, SpecDataManager::GetEquipmentBuffSpecDatas(), [&](Node& cell, const EquipmentBuffSpecData& row) {
        const bool reached = row.grade <= setGrade;
        cell.Get<Group>()->look = reached ? Look::Normal : Look::Grey;
        cell.Find("reached")->SetActive(reached);
        cell.Find("gem")->Get<Image>()->sprite = GameResourceManager::GetGradeBgIcon(row.grade);
        cell.Find("letter")->Get<Image>()->sprite = GameResourceManager::GetGradeAlfabatIcon(row.grade);
        cell.Find("stat")->Get<Text>()->text = ToLocalizedString(row.buff_type);
        cell.Find("bonus")->Get<Text>()->text = BonusText(row);
    });
}
