// The first run: the story, the walk into the village, and the lesson in aiming a skill.
#include "analytics/NewAppEvent.h"
#include "battle/field/ScreenEffects.h"
#include "battle/field/SpeechBubble.h"
#include "battle/field/ZTEntity.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/EnemyKinds.h"
#include "battle/units/HeroEntity.h"
#include "core/GameEventManager.h"
#include "data/Localize.h"
#include "data/ZTSound.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "engine/base/Random.h"
#include "engine/scene/Resources.h"
#include "progression/tutorial/StoryImage.h"
#include "progression/tutorial/TutorialImage.h"
#include "progression/tutorial/TutorialLevelSet.h"
#include "progression/tutorial/TutorialManager.h"
#include "progression/tutorial/TutorialUIElement.h"
#include "stage/loop/ZTGame.h"
#include "stage/scenery/Follower.h"
#include "ui/frame/GameUIManager.h"
#include "ui/widgets/Motions.h"

namespace {

constexpr int kStageMusic = 0, kStoryMusic = 3;
constexpr int kLessonMonsters = 6;
constexpr const char* kSkippable = "first_tutorial";  // the id of all that the skip button cuts short

HeroEntity& Hero() { return *ZTEntity::GetHeroEntity(); }

// From one share of the player's volume to another, with all other music silent. The setting itself stays as it is.
void FadeMusic(int music, double from, double to, double seconds) {
    Progress(ZTSound::ins->node, seconds, [=](double share) {
        for (AudioSource* source : ZTSound::ins->bgmList) source->volume = 0;
        ZTSound::ins->bgmList.at(size_t(music))->volume =
            std::lerp(from, to, share) * PlayerDataManager::GetOption().bgm;
    });
}

Tween& PanCamera(double x, double seconds) {
    const auto get = [] { return Follower::ins->forceCorrectOffSet.x; };
    const auto set = [](double now) { Follower::ins->forceCorrectOffSet.x = now; };
    return Change(Follower::ins->node, get, set, x, seconds).Curve(Ease::OutSine);
}

void Exclaim(Node* speaker, std::string text) {
    auto* balloon = ZTObjectPool::Take<SpeechBubble>("SpeechBubble");
    balloon->follower = speaker;
    balloon->transformModifier = {0, 2.5};
    balloon->Show(std::move(text), float(Random::Real(1, 2)), 1);
}

}  // namespace

Tween& TutorialManager::Later(double seconds, std::function<void()> call) {
    return After(seconds, std::move(call)).For(this);
}

// ---- The story

void TutorialManager::StartStorySequence() {
    NewAppEvent::InitialLaunchFunnel(eFunnel::FIRST_CUTSCENE_STARTED, -1);
    isTutorialMode = true;
    ZTSound::PlayBgm(kStoryMusic);
    storyImage = Resources::Build("tutorial/Story", *tutorialUIElement->stageRoot)->Get<StoryImage>();
    storyImage->OnStoryEnd = [this] { OnStoryEnd(); };
    storyImage->node->SetActive(true);
    Follower::ins->forceCorrectMode = true;
    Follower::ins->forceCorrectOffSet = {10, 0};
    Hero()._updateLock = true;
}

void TutorialManager::OnStoryEnd() {
    NewAppEvent::InitialLaunchFunnel(eFunnel::FIRST_CUTSCENE_ENDED, -1);
    storyImage->node->Destroy();
    FadeMusic(kStoryMusic, 1, 0, 1);
    introBlocker->SetActive(true);
    introText->color.a = 0;
    Sequence(node)
        .Then(FadeTo(introText, 1, 2).Curve(Ease::Linear))
        .Wait(1)
        .Then(FadeTo(introText, 0, 2).Curve(Ease::Linear))
        .Call([this] { EnterLevel(); })
        .Wait(1)
        .Call([this] { RevealLevel(); });
}

// The HUD is shrunk only now: it gives its buttons their sizes a moment after the story has begun.
void TutorialManager::EnterLevel() {
    for (Node* element : hideOnTutorial) hideOnTutorialScales.push_back(std::exchange(element->scale, {}));
    tutorialLevelSet = Resources::Build("tutorial/Village", *node)->Get<TutorialLevelSet>();
    tutorialLevelSet->node->SetWorldPosition({15.5, 1.3});
    tutorialLevelSet->node->SetActive(true);
    ZTGame::ins->StartTutorialLevel();
    FadeMusic(kStoryMusic, 0, 0, 0.9);
}

void TutorialManager::RevealLevel() {
    ZTGame::ins->InGameFade(0, 3);
    introBlocker->SetActive(false);
    ZTSound::StopBgm();
    FadeMusic(kStageMusic, 0, 1, 2);
    ZTSound::PlayBgm(kStageMusic, true);
}

// ---- In the village

void TutorialManager::AddFirstRunEvents(int step) {
    constexpr int kMasterLeavesRow = 6;
    switch (step) {
        case Dialogue::kArrival:
            buttonSkipFirstTutorial->node->SetActive(true);
            return AtEnd([this] { Later(1, [] { StartDialogue(Dialogue::kRumble); }).Id(kSkippable); });
        case Dialogue::kRumble:
            return AtEnd([this] { BringMaster(); });
        case Dialogue::kMaster:
            buttonSkipFirstTutorial->node->SetActive(false);
            return AtEnd([this] { StartSkillUseTutorial(); });
        case Dialogue::kSkillLesson:
            return AtEnd([this] { ShowSkillDrag(); });
        case Dialogue::kFarewell:
            tutorialUIElement->OnDialogueEvent.push_back([this](int row) {
                if (row == kMasterLeavesRow && npc) ZTObjectPool::PushToPool(std::exchange(npc, nullptr).Get());
            });
            return AtEnd([this] { Later(1, [] { ZTGame::ins->ExitTutorial(); }); });
    }
}

void TutorialManager::BringMaster() {
    const auto shake = [](double) { Utils::shake = {Random::Real(-0.3, 0.3), Random::Real(-0.3, 0.3)}; };
    Progress(node, 0.15, shake).OnEnd([] { Utils::shake = {}; });
    SpawnNpc();
    Later(0.7, [] {
        PanCamera(12, 1).Id(kSkippable);
        Hero().SetDirection(-1);
    }).Id(kSkippable);
    Later(1.7, [] { StartDialogue(Dialogue::kMaster); }).Id(kSkippable);
}

void TutorialManager::SpawnNpc() {
    npc = ZTObjectPool::PopFromPool("NPC");
    npc->SetWorldPosition(Hero().GetPosition() - Vec3(3, 0));
    npc->SetActive(true);
}

void TutorialManager::OnSkipFirstTutorial() {
    if (std::exchange(skipFirstTutorial, true)) return;
    buttonSkipFirstTutorial->node->SetActive(false);
    if (!npc) SpawnNpc();
    Tweens::Kill(kSkippable);
    tutorialUIElement->OnDialogueEvent.clear();
    dialogueReserved.clear();
    CancelDialogue(0);
    StartSkillUseTutorial();
}

// ---- The skill lesson

void TutorialManager::StartSkillUseTutorial() {
    levelBgFade->node->SetActive(true);
    FadeTo(levelBgFade, 0.5, 2).Curve(Ease::Linear);
    GameEventManager::RegisterEventHandler(GameEventManager::EnemyEvent::Dead, this,
                                           [this](auto&) { OnTutorialEnemyDead(); });
    PanCamera(15, 0.5);
    Hero().SetDirection(1);
    AlertMonsters();
    Later(1, [this] { tutorialLevelSet->figure->deadFlag = true; });
    Later(5, [] { StartDialogue(Dialogue::kSkillLesson); });
}

// They stop, notice the hero, come closer, and then wait for the player.
void TutorialManager::AlertMonsters() {
    for (const Ref<Entity>& unit : ZTEntity::ins->_enemyTeamList) {
        Entity* monster = unit.Get();
        const auto halt = [monster] {
            monster->_updateLock = true;
            monster->SetAnimation(eState::Idle, true);
        };
        After(Random::Real(0, 0.4), halt).For(monster);
        After(Random::Real(0.5, 1.25), [monster] {
            monster->SetDirection(-1);
            Exclaim(monster->node, "!");
        }).For(monster);
        After(3, [monster] { monster->_updateLock = false; }).For(monster);
        After(5, halt).For(monster);
    }
}

void TutorialManager::ShowSkillDrag() {
    GameUIManager::Instance->gameUICanvas->enabled = true;
    GameUIManager::Instance->gameUICanvas->LayOut();
    PanCamera(12.5, 1);
    tutorialUIElement->ShowLesson(ToLocalizedString(TextKey::kDragTheSkill),
                                  TutorialImage::Find("btn_skill_1")->node->Bounds().Center());
    tutorialLevelSet->BlinkArrows();
}

// The dash frees the hero, who then finishes by himself whatever it has missed.
void TutorialManager::OnTutorialEnemyDead() {
    tutorialLevelSet->HideArrows();
    if (++tempEnemyDeadCount != kLessonMonsters) return;
    GameEventManager::UnRegisterEventHandler(GameEventManager::EnemyEvent::Dead, this);
    tutorialUIElement->HideLesson();
    Exclaim(npc.Get(), ToLocalizedString("master_speech_1"));
    levelBgFade->node->SetActive(false);
    Later(1.5, [] {
        HideCanvas();
        Hero()._updateLock = true;
        Hero().SetDirection(-1);
        StartDialogue(Dialogue::kFarewell);
    });
}

// ---- The screen around the stage

void TutorialManager::SetCanvases(bool on) {
    if (!ins) return;
    for (Canvas* canvas : ins->hideOnDialogue) canvas->enabled = on;
}

void TutorialManager::FadeIn() {
    if (ins) ins->tutorialUIElement->FadeIn();
}

void TutorialManager::FadeOut() {
    if (ins) ins->tutorialUIElement->FadeOut();
}

void TutorialManager::ShowCurtain() {
    ZTGame::ins->RefreshBgm(eStageType::Tutorial);
    if (ins) ins->tutorialUIElement->ShowCurtain();
}

void TutorialManager::RestoreHiddenElements() {
    if (!ins) return;
    for (size_t i = 0; const Vec3 scale : std::exchange(ins->hideOnTutorialScales, {}))
        ins->hideOnTutorial.at(i++)->scale = scale;
}

void TutorialManager::OnTutorialEnd() {
    Utils::shake = {};
    ZTGame::ins->RefreshBgm(eStageType::Wave);
    isTutorialMode = false;
    if (!ins) return;
    ins->tutorialUIElement->HideCurtain();
    if (ins->tutorialLevelSet) ins->tutorialLevelSet->node->Destroy();
}
