// The table rows that are read by name: texts and options.
#pragma once

#include "engine/base/Fields.h"

struct LocalizedTextSpecData {
    std::string key;
    std::string en, kr, de, es, pt, ru, cn_s, cn_t, jp, vn;
    FIELDS(key, en, kr, de, es, pt, ru, cn_s, cn_t, jp, vn)

    bool IsValid() const;  // key and all languages are filled
};

inline constexpr std::array kLanguageColumns = {
    &LocalizedTextSpecData::en, &LocalizedTextSpecData::kr, &LocalizedTextSpecData::de,   &LocalizedTextSpecData::es,
    &LocalizedTextSpecData::pt, &LocalizedTextSpecData::ru, &LocalizedTextSpecData::cn_s, &LocalizedTextSpecData::cn_t,
    &LocalizedTextSpecData::jp, &LocalizedTextSpecData::vn};

struct OptionSpecData {
    int32_t id = 0;
    std::string option_id;
    int32_t option_value = 0;  // a whole number; readers that need a fraction divide it
    FIELDS(id, option_id, option_value)
};
