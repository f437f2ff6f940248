// Table rows of tutorials, guide missions, quests, the daily reward and the notices.
#pragma once

#include <cstdint>
#include <string>

#include "engine/base/Fields.h"

struct DialogueSpecData {  // a line of a tutorial step
    int32_t id = 0;
    int32_t group = 0;             // the step
    std::string focus_element_id;  // "dim": a dimmed screen without a hole
    std::string content_key;
    std::string talker;
    int32_t curtain = 0;  // 1: with the cinematic curtain
    float pos_y = 0;
    FIELDS(id, group, focus_element_id, content_key, talker, curtain, pos_y)
};

struct TriggerSpecData {  // what starts a tutorial step or a line of the hero
    std::string action, action_param_1, action_param_2;
    std::string condition, condition_param_1, condition_param_2;
    FIELDS(action, action_param_1, action_param_2, condition, condition_param_1, condition_param_2)
};

struct MissionSpecData {  // the row's position is the step
    int32_t id = 0;
    std::string object_key;  // the kind of objective, and its text
    std::string object_param_1, object_param_2, object_param_3;
    std::string reward_key_1;  // "gold", "gem", "equipment", "vipPoint" or none
    std::string reward_param_1, reward_param_2;
    int32_t is_dialogue_exist = 0;
    FIELDS(id, object_key, object_param_1, object_param_2, object_param_3, reward_key_1, reward_param_1, reward_param_2,
           is_dialogue_exist)
};

ENUM(eQuestGroup, None, Daily, Weekly, Permanent, SeasonQuest)

struct QuestSpecData {
    int32_t id = 0;
    int32_t group = 0;       // an eQuestGroup
    std::string quest_type;  // the counted action, and the title's text
    int32_t target = 0;
    int32_t increase = 0;
    std::string reward_type;
    int32_t reward_id = 0;  // cage id or equipment grade
    int32_t reward_count = 0;
    FIELDS(id, group, quest_type, target, increase, reward_type, reward_id, reward_count)
};

struct DailyRewardSpecData {  // the row's position is the rung
    int32_t id = 0;
    int32_t day = 0;
    std::string item_1;
    int32_t item_cnt_1 = 0;  // for equipment its id
    FIELDS(id, day, item_1, item_cnt_1)
};

struct NoteSpecData {
    int32_t id = 0;
    std::string platform;  // shown: "all" and "google"
    std::string update_time;
    int32_t reward = 0;  // gems, given once
    std::string kr_title, en_title, de_title, es_title, pt_title, ru_title, cn_s_title, cn_t_title, jp_title, vn_title;
    std::string kr_desc, en_desc, de_desc, es_desc, pt_desc, ru_desc, cn_s_desc, cn_t_desc, jp_desc, vn_desc;
    FIELDS(id, platform, update_time, reward, kr_title, en_title, de_title, es_title, pt_title, ru_title, cn_s_title,
           cn_t_title, jp_title, vn_title, kr_desc, en_desc, de_desc, es_desc, pt_desc, ru_desc, cn_s_desc, cn_t_desc,
           jp_desc, vn_desc)

    int32_t GetReward() const { return reward; }
    bool IsValid() const;  // every text is filled; the table document is refused when the first row's are not
};
