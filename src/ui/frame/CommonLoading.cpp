#include "ui/frame/CommonLoading.h"

#include "core/NumberText.h"
#include "core/ServiceSettings.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"

COMPONENT(CommonLoading)

void CommonLoading::SetActive(bool active, double duration, std::function<void()> callBack) {
    if (!ins) return;
    ins->goLoading->SetActive(active);
    const std::string limitId = Format("COMMON_LOADING_{0}", ins->node->id);
    Tweens::Kill(limitId);
    if (duration == kNoLimit) return;

    const auto giveUp = [overlay = ins->goLoading, callBack = std::move(callBack)] {
        overlay->SetActive(false);
        if (callBack) callBack();
    };
    After(duration, giveUp).Real().Id(limitId).For(ins.Get());
}

void CommonLoading::CoverRequest(std::function<void()> callBack) {
    SetActive(true, ServiceSettings::Get().serverTimeLimit + 1, std::move(callBack));
}
