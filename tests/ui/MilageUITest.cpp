/*
 * Drives a progress gauge through a sample subclass whose points, target and payouts are plain
 * fields. Reach sets the points, has the view redrawn and lets a tenth of a second pass, after
 * which the tests read the slider, the texts and the paid counter. The same button explains the
 * gauge while it is short of its target and claims the reward once it is full.
 */
#include "WindowTest.h"
#include "engine/io/Web.h"
#include "engine/scene/Template.h"
#include "ui/widgets/MilageUI.h"
#include "ui/windows/PopupNetWorkError.h"

namespace {

struct SampleGauge : MilageUI {
    float Current() const override { return points; }
    float Target() const override { return needed; }
    bool IsRewardable() const override { return points >= needed; }
    std::string alertOnRewardable() const override { return "claim"; }
    void ProcessReward() override {
        // The surplus is kept: 120 points less 100 leave 20 for the next round.
        points -= needed;
        paid++;
    }

    float points = 0, needed = 100;
    int paid = 0;
};
COMPONENT(SampleGauge)

class MilageUITest : public WindowTest {
protected:
    void Reach(float points) {
        gauge.points = points;
        gauge.UpdateView();
        Run(0.1);
    }
    double Fill() { return Find("slider").Get<Slider>()->Value(); }

    SampleGauge& gauge =
        *ShowXml("<use template='ui/MileageGauge' is='SampleGauge'><text text='Why'/></use>")->Get<SampleGauge>();
};

}  // namespace

TEST_F(MilageUITest, FillsUpExplainsItselfAndPaysWhenFull) {
    Reach(0);
    EXPECT_EQ(Find("desc").Get<Text>()->text, "<color=#fff3eb>0</color>/100");
    Reach(30);
    EXPECT_EQ(Find("desc").Get<Text>()->text, "<color=#f9f871>30</color>/100");
    EXPECT_NEAR(Fill(), 0.3, 1e-6);
    Tap("buttonReward");
    EXPECT_EQ(TextOf("detailPopupRoot"), "Why");
    Tap("buttonCloseDetail");
    EXPECT_FALSE(Visible("detailPopupRoot"));

    Reach(120);
    const Node& label = Find("descReward");
    // 120 / 100 is cut to 1.
    EXPECT_EQ(Fill(), 1);
    EXPECT_EQ(TextOf("descReward"), "claim");
    EXPECT_GT(label.scale.x, 1);

    gauge.OnClickReward();
    EXPECT_EQ(gauge.paid, 1);
    EXPECT_NEAR(Fill(), 0.2, 1e-6) << "it drops at once";
    Run(0.25);
    EXPECT_EQ(TextOf("desc"), "20/100");
    EXPECT_EQ(label.scale.x, 1);
}

TEST_F(MilageUITest, PaysNothingWithoutATarget) {
    // 5 >= 0 makes IsRewardable true, so the gauge itself must refuse a target of 0 and keep 5 / 0
    // away from the slider.
    gauge.needed = 0;
    Reach(5);
    Tap("buttonReward");
    EXPECT_EQ(gauge.paid, 0);
    EXPECT_EQ(Fill(), 0);
    EXPECT_FALSE(Visible("descReward"));
}

TEST_F(MilageUITest, PaysNothingWithoutANetwork) {
    Add("ui/NetWorkError");
    Web::SetReachable(Reachability::None);
    // 100 of 100 points would pay, so the missing network alone holds the reward back.
    Reach(100);
    Tap("buttonReward");
    EXPECT_EQ(gauge.paid, 0);
    EXPECT_TRUE(PopupNetWorkError::IsActive());
}
