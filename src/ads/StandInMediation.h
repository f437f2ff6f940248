// The mediation service of the desktop: its one advertisement is a picture with a countdown, which earns the reward
// when it has run out. Like the real one it needs the network, and a moment, to load.
#pragma once

#include "ads/MediationService.h"
#include "engine/scene/Routine.h"
#include "engine/scene/Scene.h"

class Button;
class OutsideScreen;
class Slider;
class Text;

class StandInMediation : public MediationService {
public:
    static constexpr double kLoadSeconds = 0.2, kPlaySeconds = 5;

    // What can go wrong with the real one, for tests and the debug menu.
    enum class Trouble { None, NoFill, FailsToDisplay, RewardsLate };
    Trouble trouble = Trouble::None;
    double lateSeconds = 0.5;  // from the close to a late reward

    void Start(const std::string& sdkKey) override;
    void Load(const std::string& unit) override;
    bool IsReady(const std::string& unit) const override { return !unit.empty() && unit == loadedUnit; }
    void Show(const std::string& unit, int showing) override;

    void CreateBanner(const std::string& unit, Color background) override;
    void SetBannerShown(const std::string& unit, bool shown) override;
    void DestroyBanner(const std::string& unit) override;

    void Created() override;

private:
    Routine Fetch(std::string unit);
    Routine Play();
    void ShowTimeLeft(double seconds);
    void Close();

    OutsideScreen* adScreen{};
    Slider* adProgress{};
    Text* adStatus{};
    Button *skipAd{}, *closeAd{};
    SCENE(Component, adScreen, adProgress, adStatus, skipAd, closeAd)

    std::string loadedUnit;
    AdImpression impression;
    Routine fetching, playing;
};
