// Base of the gauges that show how far the player is from a bonus reward, and let them claim it. A subclass says what
// is counted and how it is paid: <use template="ui/MileageGauge" is="PetSummonUI"/>.
#pragma once

#include "engine/canvas/Widgets.h"

class MilageUI : public Component {
public:
    virtual void UpdateView();
    virtual void OnClickReward();  // claims the reward, or explains it
    virtual void ShowAlert() { ShowDetail(true, "sfx_click"); }
    virtual void HideAlert() { ShowDetail(false, "sfx_close"); }

    void Created() override;
    SCENE(Component, hideOnRewardable, showOnRewardable, detailPopupRoot, desc, descReward, buttonReward,
          buttonCloseDetail, slider)

protected:
    virtual float Current() const = 0;
    virtual float Target() const = 0;
    virtual bool IsRewardable() const = 0;
    virtual void ProcessReward() = 0;
    virtual std::string alertOnRewardable() const { return ""; }  // the key of the label on a full gauge

    OptionalList<Node> hideOnRewardable, showOnRewardable;
    Optional<Node> detailPopupRoot;
    Text* desc{};
    Optional<Text> descReward;
    Optional<Button> buttonReward, buttonCloseDetail;
    Slider* slider{};

private:
    // A target of 0 is an option that is missing, not a reward for nothing.
    bool CanClaim() const { return Target() > 0 && IsRewardable(); }
    void FillBar(double share);
    void ShowProgress(bool full);
    void ShowDetail(bool shown, std::string_view sound);
};
