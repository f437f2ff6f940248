/*
 * Fills an overlay with one row of text for each key of the hero's stat. An update event from
 * HeroStatSystem, or a call of SetActive, leads to SettingAll, which takes the stat once and gives
 * each row its position and value. The row looks up its caption and factor in a fixed table and
 * writes the number in short form. The positions are those of DebugStats, so rows and keys stay
 * matched without a list of their own.
 */
#include "debug/DebugStatUI.h"

#include <cstdio>

#include "debug/DebugOptions.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "rules/HeroStatSystem.h"

COMPONENT(DebugStatUI)
COMPONENT(DebugStatUIElement)

namespace {

// How one key is shown. The key has to be spelled as the field of Stat, or the line is not found.
// The factor is applied to the value just before it is printed, and the stat itself stays as it
// is.
struct Caption {
    std::string_view key, text;
    double factor = 1;
};
// For stats that are shown at a hundredth of their stored value: 1250 appears as 12.5. A % in the
// caption does not imply this factor; hp_per, for one, is shown as it is stored.
constexpr double kHundredths = 0.01;

// A key without a line is its own caption.
constexpr Caption kCaptions[] = {
    {"attack_damage", "공격력"},
    {"attack_speed", "공격속도%", kHundredths},
    {"defense", "방어력"},
    {"hp", "체력"},
    {"hp_recover_rate", "체력 회복"},
    {"hp_recover_rate_per", "체력 회복%"},
    {"skill_damage", "스킬 데미지%", kHundredths},
    {"critical_rate", "크리티컬 확률%", kHundredths},
    {"critical_power", "크리티컬 데미지%", kHundredths},
    {"skill_cooltime_reduce", "스킬 쿨타임 감소%", kHundredths},
    {"move_speed", "이동속도"},
    {"attack_damage_per", "공격력%"},
    {"defense_per", "방어력%"},
    {"hp_per", "체력%"},
    {"stage_gold_add_per", "스테이지 진행 시 획득하는 골드량%", kHundredths},
    {"rebirth_add_stone_per", "귀환 시 유물 획득량%", kHundredths},
    {"rebirth_add_stage", "귀환 시 시작 스테이지+"},
    {"rebirth_start_stage_per", "귀환 시 시작 스테이지 + best stage * n%", kHundredths},
    {"rush_add_stage", "돌파 스테이지 +"},
    {"rush_cooltime", "돌파 충전 속도 -n초"},
    {"rush_add_cnt", "돌파 횟수+"},
    {"mastery_add_point", "특성 포인트+"},
    {"add_gimmick_cnt", "에너지 구슬 등장 개수 +"},
    {"daily_quest_reward", "일일 퀘스트 보상량 N배"},
    {"week_quest_reward", "주간 퀘스트 보상량 N배"},
    {"skill_point_add_cnt", "중간 보스 처치 시 스킬 포인트 획득량+"},
    {"skill_level_price_per", "스킬 레벨업 비용 감소%", kHundredths},
    {"offline_ad_add_reward_per", "오프라인 전투 광고 보상량 추가%", kHundredths},
    {"offline_add_speed", "오프라인 진행 속도 -n초"},
    {"pet_cage_speed", "정령의 우리 정화 시간 감소%", kHundredths},
    {"pet_cage_add_cnt", "모든 정령의 우리에서 획득하는 정령 개수+"},
    {"normal_monster_damage_per", "일반 몬스터 추가 데미지%", kHundredths},
    {"boss_monster_damage_per", "보스 몬스터 추가 데미지%", kHundredths},
    {"skill_critical_per", "스킬 크리티컬 확률%", kHundredths},
    {"skill_critical_damage", "스킬 크리티컬 데미지%", kHundredths},
    {"sword_skill_damage_increase", "대검 스킬 데미지 증가%", kHundredths},
    {"bow_skill_damage_increase", "활 스킬 데미지 증가%", kHundredths},
    {"dagger_skill_damage_increase", "단검 스킬 데미지 증가%", kHundredths},
    {"staff_skill_damage_increase", "지팡이 스킬 데미지 증가%", kHundredths},
    {"sword_skill_cooltime_reduce", "대검 스킬 쿨타임 감소%", kHundredths},
    {"bow_skill_cooltime_reduce", "활 스킬 쿨타임 감소%", kHundredths},
    {"dagger_skill_cooltime_reduce", "단검 스킬 쿨타임 감소%", kHundredths},
    {"staff_skill_cooltime_reduce", "지팡이 스킬 쿨타임 감소%", kHundredths},
    {"pet_blood", "펫(정령) 흡혈%", kHundredths},
    {"buff_cnt_damage_per", "현재 버프수만큼 데미지 증가% (확인되지 않음)", kHundredths},
    {"training_damage_per", "훈련 공격력 증가%"},
    {"training_hp_per", "(유물1011) 훈련 체력 증가%"},
    {"training_hp_spd_per", "훈련 체력 회복 증가%"},
    {"skin_cnt_damage_per", "스킨 수 만큼 데미지 증가% (확인되지 않음)", kHundredths},
    {"bonus_synergy_area_2", "몬스터카드 - 사막 유적지 특성 N개 적용"},
    {"bonus_synergy_area_3", "몬스터카드 - 버섯 숲 특성 N개 적용"},
    {"bonus_synergy_area_4", "몬스터카드 - 얼어버린 구릉 특성 N개 적용"},
    {"bonus_synergy_area_5", "몬스터카드 - 마을 외곽 특성 N개 적용"},
    {"bonus_synergy_area_6", "몬스터카드 - 강가 특성 N개 적용"},
    {"bonus_synergy_area_7", "몬스터카드 - 공동묘지 특성 N개 적용"},
    {"ad_remove", "광고제거 (0이 아니면 광고제거 보유중)"},
    {"auto_gimmick", "보스전 구슬 자동 획득 (0보다 크면 보유중)"},
    {"gold_dungeon_skip", "골드던전 소탕 (0보다 크면 보유중)"},
    {"jewel_dungeon_skip", "보석던전 소탕 (0보다 크면 보유중)"},
    {"equipment_dungeon_skip", "장비던전 소탕 (0보다 크면 보유중)"},
    {"scroll_dungeon_skip", "스크롤던전 소탕 (0보다 크면 보유중)"},
    {"boss_fast_kill_jump", "N초 이내 보스 죽이면 스테이지 +5층 증가(바로 다음 보스 스테이지로 이동)"},
    {"add_pet_quest_count", "정령 탐험 수 증가(개)"},
};

// Prints two decimals and then takes off what says nothing: "12.50" becomes "12.5", and "100.00"
// becomes "100." and then "100". The point stops the removal of zeros, so those of the whole
// number remain. A small negative value such as -0.001 ends as "-0" and is returned as "0".
std::string AtMostTwoDecimals(double value) {
    // Wide enough for a float: the largest has 39 digits before the point, to which a sign, the
    // point and two decimals are added.
    char digits[64];
    std::snprintf(digits, sizeof digits, "%.2f", value);
    std::string text = digits;
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text == "-0" ? "0" : text;
}

}  // namespace

void DebugStatUIElement::Setting(size_t key, float value) {
    // Throws for a position beyond the list. The view stays valid because the list is static.
    const std::string_view name = DebugStats().at(key);
    const Caption* found = std::ranges::find(kCaptions, name, &Caption::key);
    // A stat that has no line in the table still gets a row, with its key as the caption and a
    // factor of 1.
    const Caption caption = found != std::end(kCaptions) ? *found : Caption{name, name};
    _nameText->text = caption.text;
    _valueText->text = AtMostTwoDecimals(value * caption.factor);
}

void DebugStatUI::Created() {
    Instance = this;
    // The handler stays registered while the overlay is hidden; SettingAll then returns at its
    // first line.
    HeroStatSystem::OnUpdatePowerUI.Add(this, [this] { SettingAll(); });
}

// The body has to be switched first, because SettingAll looks at its state. When shown, the rows
// are thus filled at once instead of at the next update of the stat; when hidden, the call does
// nothing.
void DebugStatUI::SetActive(bool on) {
    _bodyObj->SetActive(on);
    SettingAll();
}

void DebugStatUI::SettingAll() {
    if (!_bodyObj->ActiveSelf()) return;
    // One copy for the whole pass, so that the rows all show the same state of the stat.
    const Stat stat = HeroStatSystem::Instance->Value();
    const auto rows = ShowCells(_rowTemplate, DebugStats().size());
    // The index serves twice: it picks the row's caption in Setting, and here the key by which the
    // value is read.
    for (size_t key = 0; key < rows.size(); key++) rows[key]->Setting(key, stat.GetValueByKey(DebugStats()[key]));
}
