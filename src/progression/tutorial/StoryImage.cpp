#include "progression/tutorial/StoryImage.h"

#include <array>

#include "core/UserConfiguration.h"
#include "data/Localize.h"
#include "engine/canvas/IgnorePresses.h"
#include "engine/canvas/Input.h"
#include "engine/scene/Template.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(StoryImage)

static constexpr int LAST_CUT = 7;
static constexpr std::array<int, LAST_CUT + 1> kPages = {0, 2, 1, 1, 2, 2, 2, 3};  // by cut

static bool ReadsChinese() {
    using namespace Languages;
    const int language = UserConfiguration::CurrentLanguage();
    return language == kChinese || language == kChineseSimplified || language == kChineseTraditional;
}

void StoryImage::Created() {
    Input::IgnorePresses();  // one may come before the first frame
    touchAlert->scale = {};
    ScaleTo(touchAlert, 1, 0.25).Delay(1.75);
    buttonSkipStory->onClick += [this] { End(); };
    skeleton->onComplete.Add(this, [this](const std::string& clip) {
        if (const std::string sequel = clip + "_Loop"; skeleton->Length(sequel) > 0) skeleton->Play(sequel, false);
    });
}

void StoryImage::EveryFrame() {
    if (Input::EnterPressed()) Pressed({});
}

void StoryImage::Pressed(Vec2) {
    touchAlert->SetActive(false);
    if (subIndex < kPages.at(size_t(cutIndex))) {
        subIndex++;
    } else {
        if (cutIndex == LAST_CUT) return End();
        cutIndex++;
        subIndex = 1;
    }
    UpdateView();
}

void StoryImage::End() const {
    if (const auto onEnd = OnStoryEnd) onEnd();
}

void StoryImage::UpdateView() {
    Node* caption = storyText->node;
    Tweens::KillAll(caption);
    storyText->style = ReadsChinese() ? "storyUnshrunk" : "story";  // small, its dense letters would blur
    storyText->text = ToLocalizedString(Format("story_seq_{0}_{1}", cutIndex, subIndex));
    storyText->color.a = 0;
    caption->position.y = 155;
    MoveYTo(caption, 165, 2).Curve(Ease::Linear);
    FadeTo(storyText, 1, 2).Curve(Ease::Linear);

    if (subIndex != 1) return;
    Input::IgnorePresses();
    skeleton->Play(Format("{0:00}", cutIndex), false);
    ShowOnly(cuts, cutIndex - 1);
}
