// What is seen of a unit: its facing, clips, colours and speech.
#include "battle/field/SpeechBubble.h"
#include "battle/field/StageOnField.h"
#include "battle/field/ZTMonsterPool.h"
#include "battle/field/ZTObjectPool.h"
#include "battle/units/Entity.h"
#include "core/Truncate.h"
#include "core/UserConfiguration.h"
#include "ui/stack/PopupManager.h"

// ---- Facing

int Entity::GetDirection() const { return spine->node->mirrored ? -1 : 1; }

void Entity::SetDirection(int direction) {
    if (!updateDirectionLock) spine->node->mirrored = direction < 1;
}

void Entity::UpdateTargetLook(Vec3 targetPos) { SetDirection(targetPos.x < GetPosition().x ? -1 : 1); }

void Entity::UpdateTargetLook(const Entity* target) {
    if (!target) target = _target.Get();
    if (target) Entity::UpdateTargetLook(target->GetPosition());
}

// By the feet: the hit box of a tall figure would put it behind those that it stands in front of.
void Entity::RefreshOrder() { spine->order = -Truncate<int>(GetPosition().y * 1000); }

// ---- Clips

void Entity::Play(eState state, bool loop) {
    _state = state;
    spine->Play(NameOf(state), loop);
}

void Entity::SetAnimation(eState state, bool loop, float timeScale, bool force) {
    using enum eState;
    if (state == Idle && UserConfiguration::MonsterTestMode())
        state = FromName<eState>(UserConfiguration::Instance()->heroState).value_or(Idle);
    if (animationLock && state != Death) return;
    if (state != Return_Loop && (_state == Return || _state == Return_Loop)) return;
    if (state == Return || state == Return_Loop) {
        spine->speed = 1;
        return Play(state, loop);
    }

    const bool dies = state == Death || state == Death2;
    if (!dies && GetCnt(eCCType::Stun) != 0) {
        if (state == Stun) return;
        _state = state;
        if (spine->Clip() != NameOf(Stun)) spine->Play(NameOf(Stun), true);
        return;
    }

    if (state == Death && _state == Death) return;
    if (IsDeath() && !dies) return;
    spine->speed = timeScale == -1 ? 1 : timeScale;
    if (state != _state || force) Play(state, loop);
}

void Entity::EndSpine(eState finished) {
    switch (finished) {
        case eState::Spell_1_Success:
        case eState::Spell_3:
            animationLock = false;
            return SetAnimation(eState::Idle, true);
        case eState::Attack:
            return SetAnimation(eState::Idle, true);
        case eState::Spell_1_Fail: {
            const bool locked = std::exchange(animationLock, false);
            SetAnimation(eState::Stun, true);
            animationLock = locked;
            return;
        }
        case eState::Death:
            if (teamType == eTeamType::Enemy) ZTMonsterPool::PushToPool(node);
            else if (StageOnField::current) StageOnField::current->HeroHasFallen();
            return;
        default:
            return;
    }
}

// ---- Colours

void Entity::SetSpineColor(Color color) { spine->color = color; }

void Entity::SetSpineColorShader(Color color) { spine->flash = color; }

// Two pulses of white. A hit during them starts no others.
void Entity::BeHitEffect() {
    constexpr double kPulse = 0.2;
    if (Clock::game < flashEnd - 1e-6) return;
    flashEnd = Clock::game + 2 * kPulse;
    const auto fill = [this](double strength) { SetSpineColorShader(Color().WithAlpha(strength * flashStrength)); };
    const auto full = [] { return 1; };
    fill(1);
    Sequence(node).Then(Change(node, full, fill, 0.7, kPulse)).Then(Change(node, full, fill, 0, kPulse));
}

Tween& Entity::FadeSpine(double from, double to, double seconds) {
    const auto tint = [=, this](double share) { SetSpineColor(Color().WithAlpha(std::lerp(from, to, share))); };
    return Progress(node, seconds, tint).Id(fadeId);
}

void Entity::StopFading() { Tweens::Kill(fadeId); }

void Entity::SpineFadeOut(float duration) {
    FadeSpine(1, 0, duration);
    After(0.4 * duration, [this] { hpBar->node->SetActive(false); }).For(this).Id(fadeId);
}

// ---- Speech

void Entity::Speech(std::string text, float duration, float scale, bool overwrite) {
    if (!node->Active()) return;
    if (overwrite) StopSpeech();
    speeches.push_back({std::move(text), duration});
    if (!speechCoroutine) speechCoroutine = ShowSpeech(scale);
}

void Entity::Shout(std::string text, float duration, float scale) {
    if (speechCoroutine || !node->Active() || PopupManager::IsAnyOpened()) return;
    speeches.push_back({std::move(text), duration, true});
    speechCoroutine = ShowSpeech(scale);
}

bool Entity::IsSpeeching() const { return bool(lastSpeech); }

void Entity::StopSpeech() {
    speechCoroutine.Stop();
    speeches.clear();
    if (!lastSpeech) return;
    std::exchange(lastSpeech, nullptr)->Hide();
    wasCutShort = true;
}

Routine Entity::ShowSpeech(float scale) {
    while (!speeches.empty()) {
        if (PopupManager::IsAnyOpened()) co_await Until([] { return !PopupManager::IsAnyOpened(); });
        SpeechBubble* bubble = ZTObjectPool::Take<SpeechBubble>("SpeechBubble");
        if (!bubble) co_return;
        lastSpeech = bubble;
        wasCutShort = false;
        bubble->follower = spine->node;
        bubble->transformModifier = hpBar->node->position + Vec3(0, 1.5);
        const Line& line = speeches.front();
        shouts = line.isShout;
        bubble->Show(line.text, line.seconds, scale, !shouts);
        speeches.pop_front();
        bubble->OnClose = [speaker = Ref(this), bubble] {
            if (speaker && speaker->lastSpeech.Get() == bubble) speaker->lastSpeech = nullptr;
        };
        co_await Until([this] { return !lastSpeech; });
    }
}
