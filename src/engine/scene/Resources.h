// Things by name from assets/: records (assets/resources/usr_config.json), texts, templates.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Fields.h"
#include "engine/scene/Node.h"

namespace Resources {

std::optional<std::string> Text(std::string_view name);  // assets/resources/NAME, or with .json or .txt

// False: there is none, and the record is as it was. A malformed one throws with the file and the field.
template <Record T>
bool Load(std::string_view name, T& record) {
    const auto text = Text(name);
    if (text) Within(name, [&] { FromJson(*text, record); });
    return text.has_value();
}

// The one resource of this type: loaded at its first use, and again while it is missing. Null: there is none.
template <Record T>
T* Loaded(std::string_view name) {
    static std::optional<T> instance;
    if (!instance)
        if (T read{}; Load(name, read)) instance = std::move(read);
    return instance ? &*instance : nullptr;
}

// A template of assets/templates/ ("ui/Ask", "units/Enemy1"), added below `parent` and still hidden.
Node* Build(std::string_view name, Node& parent);
bool HasTemplate(std::string_view name);

// Opens a page or a mail address outside the game; the clipboard; facts about the device.
void OpenAddress(const std::string& address);
inline std::vector<std::string> addressesAskedFor;  // under a driven clock they are only listed here
void SetClipboard(const std::string& text);
std::string Clipboard();
struct DeviceFacts {
    std::string system, model, language = "en", appVersion = "1.0.0";
    double battery = -1;  // 0 to 1; -1: unknown
};
DeviceFacts Device();  // under a driven clock always the same, so that a run ends alike on every machine

}  // namespace Resources
