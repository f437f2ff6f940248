/*
 * Shows the size of a download and hands the player's choice back as a reply that a routine can
 * await. Ask stores a new reply and opens the window; either button closes it and gives that reply
 * its answer.
 */
#include "net/content/PopupAddressableUpdate.h"

#include "core/NumberText.h"
#include "core/UserConfiguration.h"
#include "data/spec/SpecDataManager.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

COMPONENT(PopupAddressableUpdate)

void PopupAddressableUpdate::Created() {
    okButton->onClick += [this] { Answer(true); };
    cancelButton->onClick += [this] { Answer(false); };
}

Reply<bool> PopupAddressableUpdate::Ask(int64_t size) {
    const int language = UserConfiguration::DeviceLanguage();
    sizeText->text = SpecDataManager::GetLocalizedText("download_ask", language) + "\n(" + FormatBytes(size) + ")";
    cancelButton->text = SpecDataManager::GetLocalizedText("download_cancel", language);
    okButton->text = SpecDataManager::GetLocalizedText("download_confirm", language);
    node->SetActive(true);
    return answer = Reply<bool>();
}

void PopupAddressableUpdate::Answer(bool download) {
    node->SetActive(false);
    answer.Give(download);
}

// Goes from the largest unit down and takes the first that is below the count: 1536 passes over GB
// and MB, is divided by 1024 and gives "1.5 KB".
std::string PopupAddressableUpdate::FormatBytes(int64_t bytes) {
    constexpr std::pair<int64_t, const char*> kUnits[] = {
        {1 << 30, "GB"}, {1 << 20, "MB"}, {1 << 10, "KB"}, {1, "Bytes"}};
    for (const auto& [divisor, unit] : kUnits)
        if (divisor < bytes) return Format("{0:##.##} {1}", double(bytes) / double(divisor), unit);
    return "0 Bytes";
}
