/*
 * Counts clicks by button, category and subcategory in one list for the whole program, whether a
 * component's click handler or other code reports them. Taking the counts turns them into JSON and
 * empties the list, so each click is handed out once.
 */
#include "analytics/AppEventButton.h"

#include <algorithm>
#include <utility>

#include "analytics/Parameters.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"

COMPONENT(AppEventButton)

namespace {

struct ButtonInteractionDataDetail {
    std::string BUTTON_DESC, CATEGORY, SUB_CATEGORY;
    // A new entry stands for its own first click, so adding one sets no count.
    int32_t COUNT = 1;
    FIELDS(BUTTON_DESC, CATEGORY, SUB_CATEGORY, COUNT)
};

struct ButtonInteractionData {
    std::vector<ButtonInteractionDataDetail> datas;  // in the order of their first clicks
    FIELDS(datas)
} buttonInteractionData;

}  // namespace

void AppEventButton::FirstFrame() {
    auto* button = node->Get<Button>();
    if (buttonDesc.empty() || !button) return;
    button->onClick += [this] {
        // The option is read at the click, so a later change also reaches buttons that are already
        // set up.
        if (eventEnabled) AppEventDataContainer::LogButtonInteractionDetail(buttonDesc, category, subCategory);
    };
}

void AppEventDataContainer::LogButtonInteractionDetail(Analytics::Text buttonDesc, Analytics::Text category,
                                                       Analytics::Text subCategory) {
    Analytics::OnRaised("BUTTON_INTERACTION",
                        {{"BUTTON_DESC", buttonDesc}, {"CATEGORY", category}, {"SUB_CATEGORY", subCategory}});
    auto& datas = buttonInteractionData.datas;
    // All three texts must match: the same button under another category gets its own entry.
    const auto counted = std::ranges::find_if(datas, [&](const ButtonInteractionDataDetail& entry) {
        return entry.BUTTON_DESC == buttonDesc && entry.CATEGORY == category && entry.SUB_CATEGORY == subCategory;
    });
    if (counted != datas.end()) counted->COUNT++;
    else datas.push_back({std::string(buttonDesc), std::string(category), std::string(subCategory)});
}

std::string AppEventDataContainer::TakeButtonInteractions() {
    return buttonInteractionData.datas.empty() ? "" : ToJson(std::exchange(buttonInteractionData, {}));
}
