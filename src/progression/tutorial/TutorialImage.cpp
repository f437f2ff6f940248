#include "progression/tutorial/TutorialImage.h"

#include <map>

#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "ui/stack/Navigation.h"
#include "ui/stack/PopupModel.h"

COMPONENT(TutorialImage)

static std::map<std::string, Ref<TutorialImage>, std::less<>> tutorialImageDic;

// The first of a key wins.
void TutorialImage::TemplateFilled() {
    if (Ref<TutorialImage>& known = tutorialImageDic[tutorialEventKey]; !known) known = this;
}

TutorialImage* TutorialImage::Find(std::string_view key) {
    if (const auto known = tutorialImageDic.find(key); known != tutorialImageDic.end() && known->second)
        return known->second.Get();
    const Navigation* control = NavigationHelper::Find(key);
    return control ? Attach(*control->node, std::string(key)) : nullptr;
}

TutorialImage* TutorialImage::Attach(Node& holder, std::string key) {
    const std::vector<Button*> buttons = holder.GetBelow<Button>();
    Ref<TutorialImage>& known = tutorialImageDic[key];
    if (known) known->Destroy();
    known = (buttons.empty() ? &holder : buttons.front()->node)->Add<TutorialImage>();
    known->tutorialEventKey = std::move(key);
    return known.Get();
}

void TutorialImage::AttachInView(Node& cell, std::string_view key) {
    if (const TutorialImage* known = Find(key); !known || !known->node->Active()) Attach(cell, std::string(key));
}

std::string TutorialImage::PopupDependency() const {
    std::string key;
    for (const Node* above = node; above; above = above->Parent())
        if (const auto* window = above->Get<PopupModel>()) key = window->PopupKey();
    return key;
}

bool TutorialImage::IsFocused() const { return TutorialUIElement::focus.Get() == this; }

// Not at the click: a control that hides itself, or one that repeats while it is held, tells none.
void TutorialImage::Released(Vec2 screen) {
    if (const Touchable* below = Input::At(screen); below && below->node == node) OnClickNext();
}

void TutorialImage::OnClickNext() {
    if (IsFocused()) TutorialManager::NextPage();
}
