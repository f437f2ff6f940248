// The story's captions and the dialogue box.
#include "Windows.h"
#include "data/spec/GameSpec.h"
#include "data/spec/SpecDataManager.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"

namespace {

void ShowFirstLine() {
    TutorialUIElement& box = *TutorialManager::ins->node->GetBelow<TutorialUIElement>().front();
    box.ShowDialogue({SpecDataManager::Spec().spec_dialogue.front()}, 0);
    Script::Run("until tapHint 20");
}

const Views views{
    {"Dialogue", ShowFirstLine, View::kNewRecord},
    {"Story", [] { Script::Run("show tutorial/Story\nrun 3"); }, View::kNewRecord},
};

}  // namespace
