// The rows of a step, one after the other.
#include "progression/tutorial/TutorialUIElement.h"

#include <algorithm>

#include "core/GameEventManager.h"
#include "core/UserConfiguration.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/scene/Template.h"
#include "engine/sound/Sound.h"
#include "engine/world/Puppet.h"
#include "progression/model/LineReveal.h"
#include "progression/tutorial/TutorialImage.h"
#include "progression/tutorial/TutorialManager.h"
#include "stage/hud/CvsInGame.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/Follower.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/GuideHand.h"

COMPONENT(TutorialUIElement)

namespace {

constexpr double kSecondsPerLetter = 1 / 30.0;
constexpr double kSame = 1e-6;  // sums of frame times are never exact
constexpr double kAutoSkipSeconds = 5, kCurtainWait = 1.8;
constexpr size_t kLeft = 0, kRight = 1;

// In the order of their portraits. Any other talker stands on the left, without one.
constexpr std::string_view kPortrayed[] = {"fox",    "master", "boss_1", "boss_2",      "boss_3",          "boss_4",
                                           "boss_5", "boss_6", "boss_7", "elemental_1", "elemental_1_lock"};

}  // namespace

void TutorialUIElement::Created() {
    touchLock = cancel = false;
    Input::onPressAnywhere.Add(this, [this](Vec2 screen) { OnPress(screen); });
}

// A press on whatever lies above the box, or has taken its place, is not meant for it.
void TutorialUIElement::OnPress(Vec2 screen) {
    const Touchable* pressed = Input::At(screen);
    if (!touchLock && pressed && pressed->node->Parent() == shade->node) tapped = true;
}

bool TutorialUIElement::IsBoss(std::string_view talker) { return talker.find("boss") != talker.npos; }

void TutorialUIElement::SetRunning(bool on) {
    activeOnDialogue->SetActive(on);
    shade->takesTouches = on;
}

Routine TutorialUIElement::ShowDialogue(std::vector<DialogueSpecData> rows, int step) {
    autoSkip = std::ranges::any_of(rows, IsBoss, &DialogueSpecData::talker);
    if (!rows.empty()) {
        CvsInGame::ClearInput(nullptr);
        SetRunning(true);
        ShowPicture(step);
        iconHand->SetActive(false);
        if (!TutorialManager::isTutorialMode) TimeScale::Hold(this);
    }

    for (int index = 0; index < std::ssize(rows); index++) {
        if (CheckTutorialImageEvent)
            Faults::Guard(node->name, "preparing a row", [&] { CheckTutorialImageEvent(index); });
        if (std::exchange(cancel, false)) break;
        co_await ShowRow(rows[size_t(index)], index);
        co_await NextFrame;  // what a control has opened is laid out before the next row looks into it
        co_await AwaitRebirthLesson();
        const bool last = index + 1 == std::ssize(rows);
        if (!last) co_await Until([this] { return !IsPaused(); });  // what it has paid is seen
    }
    OnEndDialogue(step);
}

Routine TutorialUIElement::ShowRow(DialogueSpecData row, int index) {
    dialogueRect->position = {0, row.pos_y};
    if (ending->Length(row.content_key) > 0) ending->Play(row.content_key, false);
    if (row.curtain != 1) {
        HideCurtainWithoutTween();
    } else if (ShowCurtain()) {
        dialogueRect->SetActive(false);
        co_await RealSeconds(kCurtainWait);
    }

    ShowTalker(row.talker);
    tapped = next = touchLock = false;
    FocusOn(row.focus_element_id == "dim" ? "dim" : "");  // a control shows once the row is written
    for (const auto& listener : std::vector(OnDialogueEvent)) listener(index);

    co_await ShowText(row.content_key.empty() ? "" : ToLocalizedString(row.content_key));
    FocusOn(row.focus_element_id);
    co_await AwaitTap();
    if (focus) SetHoleImage(nullptr);
}

void TutorialUIElement::ShowTalker(const std::string& key) {
    const auto portrait = size_t(std::ranges::find(kPortrayed, key) - kPortrayed);
    const bool known = portrait < std::size(kPortrayed), boss = IsBoss(key), narration = key == "sfx";
    const size_t side = boss || narration || (known && key != "fox") ? kRight : kLeft;
    const size_t palette = boss || narration ? 0 : 1;

    for (const size_t each : {kLeft, kRight}) sides.at(each)->SetActive(each == side && !narration);
    dialogueBox->color = dialogueBoxColors.at(palette);
    talkerBackground.at(kRight)->color = talkerBackgroundColors.at(palette);
    talker.at(kRight)->color = talkerColors.at(palette);
    // The bosses' font has only the letters of English.
    const bool bossFont = boss && UserConfiguration::CurrentLanguage() == Languages::kEnglish;
    dialogueMain->style = bossFont ? "dialogueBoss" : "dialogue";
    talker.at(kRight)->style = bossFont ? "talkerBoss" : "subheading";
    talker.at(side)->text = ToLocalizedString(key);
    talkerPortrait.at(side)->sprite = known ? talkerPortraitSprites.at(portrait) : Sprite();

    sfxText.at(side)->volume = PlayerDataManager::GetOption().sfx;
    sfxText.at(side)->Play();
}

Routine TutorialUIElement::ShowText(std::string text) {
    dialogueRect->SetActive(!text.empty());
    tapHint->SetActive(false);
    double due = Clock::real;
    for (LineReveal line(std::move(text)); !line.IsDone() && !next; co_await NextFrame) {
        if (std::exchange(tapped, false)) line.Finish();
        for (; due <= Clock::real + kSame; due += kSecondsPerLetter) line.Step();
        dialogueMain->text = line.Shown();
    }
    StopTextSounds();
    while (IsPaused()) co_await NextFrame;
}

Routine TutorialUIElement::AwaitTap() {
    tapHint->SetActive(!touchLock);
    if (touchLock) tapped = false;
    for (double waited = 0; !next && !tapped; co_await NextFrame) {
        if (!IsPaused()) waited += Clock::realFrame;
        if (autoSkip && !touchLock && waited >= kAutoSkipSeconds) break;
    }
}

// The rebirth window opens its explanation by itself, and that must be read and closed first.
Routine TutorialUIElement::AwaitRebirthLesson() {
    const auto isOver = [] {
        const PopupModel* top = PopupManager::LastOpened();
        return !top || top->PopupKey() != NameOf(PopupType::PopupRebirthTutorial);
    };
    if (isOver()) co_return;
    SetHoleImage(nullptr);
    SetRunning(false);
    co_await Until(isOver);
    SetRunning(true);
}

void TutorialUIElement::StopTextSounds() {
    for (AudioSource* sound : sfxText) sound->Stop();
}

void TutorialUIElement::Close() {
    SetRunning(false);
    StopTextSounds();
    SetHoleImage(nullptr);
    ShowPicture(0);
    if (!TutorialManager::isTutorialMode) HideCurtain();
    TimeScale::Release(this);
    for (const auto& listener : std::exchange(OnDialogueEvent, {}))
        Faults::Guard(node->name, "the end of a step", [&] { listener(kEnd); });
}

void TutorialUIElement::OnEndDialogue(int group) {
    Close();
    GameEventManager::SendEvent(GameEventManager::TriggerEvent::DialogueEnd, group);
    TutorialManager::OnStepEnded();
}
