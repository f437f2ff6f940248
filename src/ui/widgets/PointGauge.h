// Pops up when points come in: it counts the gain up, runs its bar through each grade that the gain crosses, and hides
// again. A subclass says which ladder it shows. All of it runs in real time. The template ui/PointGauge.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/canvas/Widgets.h"

class Tween;

class PointGauge : public Component {
public:
    void Close();      // ends a show early
    void NoteStart();  // what is gained from now on counts as new, whenever it is shown
    static std::string EarnedBy(std::string_view deed);
    int64_t turn = 0;  // of the last deed that waits to be shown

protected:
    struct Standing {
        int32_t grade = 0;
        int32_t point = 0;  // towards the next grade
        bool operator==(const Standing&) const = default;
    };

    // Shows what was gained since the last call, and takes the standing over. The first call shows nothing.
    void FollowRecord();

    // ---- The ladder
    virtual Standing Current() const = 0;
    virtual int32_t Need(int32_t grade) const = 0;
    virtual bool IsTop(int32_t /*grade*/) const { return false; }  // no points count there: the bar is full

    // ---- The show
    virtual void OnShowBegins() {}
    virtual void ShowGrade(int32_t grade, bool justReached) = 0;  // its labels, sounds and effects
    virtual double BarSeconds(double from, double to) const;
    void ShowPassStep(int32_t step, int32_t lastStep, int32_t chestReward);  // behind the last step comes the chest

    void Created() override;

    double duration = 1;  // of the count-up
    Text *increasedText{}, *pointValueText{}, *fromText{}, *toText{}, *questText{}, *jewelText{};
    Node* showOnMax{};
    Image *pointIcon{}, *chestIcon{};
    Slider* gaugeBar{};
    Particles* fxLevelUp{};
    SCENE(Component, duration, increasedText, pointValueText, fromText, toText, questText, jewelText, showOnMax,
          pointIcon, chestIcon, gaugeBar, fxLevelUp)

private:
    int64_t GetAccumulated(Standing standing) const;
    double Proportion(Standing standing) const;
    void ShowIncrease(Standing from);
    void UpdateUI(Standing from, bool firstTween);
    void ShowPoints(int32_t point, int32_t grade);
    void HideAfter(double seconds);
    std::string IdOf(std::string_view part) const;
    Tween& Own(Tween& tween, std::string_view part);

    std::optional<Standing> last;
    bool animating = false;
};
