/*
 * Exercises small interface parts one at a time: counting texts, buttons with states, squash and
 * long press, tab selector, switch, blinking, pulses, fitted pictures and edge insets. Each test
 * builds its widget from XML, feeds it pointer input and steps time in chosen slices, reading
 * position, scale or text in the middle of a motion as well as at its end. Several also stop or
 * slow the game's time scale to tell motions in game time from those in real time.
 */
#include "PlayerTest.h"
#include "ui/widgets/CommonButtonAnimation.h"
#include "ui/widgets/LongPressButton.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/SliderToggle.h"
#include "ui/widgets/SpareWidgets.h"
#include "ui/widgets/TweenEx.h"
#include "ui/widgets/UIExtensions.h"

namespace {

class SmallWidgets : public PlayerTest {
protected:
    // Press and Release each run one frame so that the widget notices the change. Kept apart, they
    // let a test hold the button for a chosen time or move the pointer before letting go.
    void Press(std::string_view name) {
        Input::Press(Find(name).Bounds().Center());
        Frame();
    }
    void Release() {
        Input::Release();
        Frame();
    }
    double MiddleOf(std::string_view name) { return Find(name).Bounds().Center().x; }
};

}  // namespace

TEST_F(SmallWidgets, TextsCountInGameTimeAndNeverPassTheirEnds) {
    Text* text = ShowXml("<text/>")->Get<Text>();
    // At half speed one real second is half of the tween. The default curve has covered 75 by
    // then, as 1 - 0.5 * 0.5 gives, where an even count would read 50.
    TimeScale::Set(0.5);
    TweenEx::DOTextInt(text, 0, 100, 1);
    Run(1);
    EXPECT_EQ(text->text, "75");
    Run(1);
    EXPECT_EQ(text->text, "100");

    // OutBack runs past its end before settling: at 0.6 it stands about 10 percent beyond, which
    // would be near -99 here, and an unsigned number cannot hold that. Real() matters too, since
    // the time scale is still 0.5.
    TweenEx::DOTextUInt(text, 1000, 0, 1).Curve(Ease::OutBack).Real();
    Run(0.6);
    EXPECT_EQ(text->text, "0");
}

TEST_F(SmallWidgets, AButtonTakesTheLookOfItsStateIfItHasOne) {
    TestTables::SetText("equip", "Equip");
    auto* button = ShowXml(R"(<button name="b" is="CommonButton">
                                <buttonStateOptions state="Enabled" style="good" key="equip"/>
                                <buttonStateOptions state="Negative" style="danger"/></button>)")
                       ->Get<CommonButton>();
    EXPECT_EQ(button->text, "Equip");
    button->SetText("Mine");
    // Negative brings a style but no key, so the text set by hand stays. Focused has no options at
    // all, so the look of the state before remains.
    for (const auto state : {CommonButton::State::Negative, CommonButton::State::Focused}) {
        button->SetState(state);
        EXPECT_EQ(button->style + button->text, "dangerMine");
    }

    std::string heard;
    button->AddListener([&] { heard += "first"; });
    button->AddListener([&] { heard += "second"; });
    Tap("b");
    // A second AddListener takes the place of the first instead of joining it.
    EXPECT_EQ(heard, "second");
}

TEST_F(SmallWidgets, APressedButtonIsSquashedAndAlwaysComesBack) {
    Node* button = ShowXml("<button name='b' text='b' with='CommonButtonAnimation' scale='2'/>");
    // Four ways for a press to end: the button is hidden, the pointer slides off, a plain release,
    // and a lock set during the press. After each, the scale must be back at its own 2 and not at
    // 1.
    const std::function<void()> endings[] = {[&] { button->SetActive(false); },
                                             [] {
                                                 Input::Move({1, 1});
                                             },
                                             [] {}, [&] { button->Get<CommonButtonAnimation>()->IsLocked = true; }};
    for (const auto& ending : endings) {
        Press("b");
        Run(0.1);
        // The squash is relative to the button's own scale: 2 * 0.95 and 2 * 1.05.
        EXPECT_EQ(Vec2(button->scale), Vec2(1.9, 2.1));
        ending();
        Release();
        Run(0.2);
        EXPECT_EQ(Vec2(button->scale), Vec2(2, 2));
        button->SetActive(true);
    }
    // The last ending left IsLocked set, so this press must not squash the button.
    Press("b");
    Run(0.1);
    EXPECT_EQ(Vec2(button->scale), Vec2(2, 2));
}

TEST_F(SmallWidgets, AHeldButtonRepeatsFasterAndFasterAndEndsWithoutAClick) {
    auto* button = ShowXml("<button name='b' text='b' is='LongPressButton' interval='0.05'/>")->Get<LongPressButton>();
    int raised = 0, clicks = 0;
    button->onLongPress += [&] { raised++; };
    button->onClick += [&] { clicks++; };

    Press("b");
    Run(0.35);
    // Reading through std::exchange also resets the count, so every later slice of 0.05 seconds is
    // counted by itself.
    EXPECT_EQ(std::exchange(raised, 0), 1);
    std::vector<int> repeats;
    for (int i = 0; i < 40; i++) {
        Run(0.05);
        repeats.push_back(std::exchange(raised, 0));
    }
    // The rate climbs from one raise per slice to two after seven slices and to three after
    // twelve. Slice 30 equals the last one, so the speed-up has reached its limit by then.
    EXPECT_EQ(std::vector(repeats.begin(), repeats.begin() + 13), (std::vector{1, 1, 1, 1, 1, 1, 1, 2, 2, 2, 2, 2, 3}));
    EXPECT_EQ(repeats[30], repeats.back());
    Release();
    Run(1);
    // A hold that has repeated must not end in a click, and nothing may be raised after the
    // release. The short tap below gives one of both.
    EXPECT_EQ(raised + clicks, 0);

    Tap("b");
    EXPECT_EQ(std::pair(raised, clicks), std::pair(1, 1));
}

TEST_F(SmallWidgets, AHeldButtonRepeatsAsOftenOnASlowMachine) {
    auto* button = ShowXml("<button name='b' text='b' is='LongPressButton'/>")->Get<LongPressButton>();
    int raised = 0;
    button->onLongPress += [&] { raised++; };
    const auto inFiveSeconds = [&](int framesPerSecond) {
        raised = 0;
        Press("b");
        // Five seconds are cut into frames of equal length, for example 50 frames of 0.1 seconds
        // at 10 a second. A long frame has to make up for all raises that fell due in it.
        for (int frames = 5 * framesPerSecond; frames > 0; frames--) Frame(1.0 / framesPerSecond);
        Release();
        return raised;
    };
    for (const double gameSpeed : {1, 3}) {
        TimeScale::Set(gameSpeed);
        const int asUsual = inFiveSeconds(60);
        // At 60 frames a second five seconds are 300 frames, so more than 1,000 raises already
        // need several in one frame.
        EXPECT_GT(asUsual, 1000);
        for (const int slow : {30, 15, 10}) EXPECT_EQ(inFiveSeconds(slow), asUsual) << slow << " frames a second";
    }
}

TEST_F(SmallWidgets, RepeatsEndWhenTheFingerSlidesOffOrTheButtonIsHidden) {
    auto* button = ShowXml("<button name='b' text='b' is='LongPressButton'/>")->Get<LongPressButton>();
    int raised = 0;
    // The handler hides the button on the hundredth raise. Others may be due in the same frame and
    // must be dropped, so the count stays at exactly 100.
    button->onLongPress += [&] { button->node->SetActive(++raised != 100); };
    Press("b");
    Input::Move({1, 1});
    Run(1);
    EXPECT_EQ(raised, 1);

    Press("b");
    Run(3);
    // The finger was not lifted, yet showing the button again must not resume the old hold.
    button->node->SetActive(true);
    Run(1);
    EXPECT_EQ(raised, 100);
}

TEST_F(SmallWidgets, TheSelectorSlidesToTheTappedTabUnlessThatIsLocked) {
    auto* tabs = ShowXml(R"(<use template="ui/TabGroup" width="600">
                              <use template="ui/Tab" name="tab{n}" repeat="3">
                                <text name="onIconImages" text="on{n}"/><text name="offIconImages" text="off{n}"/>
                              </use></use>)")
                     ->Get<SelectGroup>();
    std::string heard;
    // Tabs are numbered from 1, as their names are, so this locks the middle one.
    tabs->IsLocked = [](int tab) { return tab == 2; };
    tabs->OnSelectLocked += [&](int tab) { heard += Format("locked{0} ", tab); };
    tabs->OnEventChangeIndex += [&] { heard += Format("chose{0} ", tabs->CurrentSelectedTabIndex); };
    // With game time stopped, the selector can slide only if it moves in real time.
    TimeScale::Set(0);

    // ForceMove places the selector without a slide, but still reports the change, as the first
    // entry in the list of events shows.
    tabs->ForceMove(1);
    EXPECT_NEAR(MiddleOf("selectorRect"), MiddleOf("tab1"), 1e-6);
    Play("tap tab3\nrun 0.1");
    EXPECT_GT(MiddleOf("selectorRect"), MiddleOf("tab1"));
    EXPECT_LT(MiddleOf("selectorRect"), MiddleOf("tab3"));
    // The tap lands on the locked tab in the middle of the slide to tab3. It is reported as locked
    // and leaves both the slide and the selection alone.
    Play("tap tab2\nrun 0.2");
    EXPECT_NEAR(MiddleOf("selectorRect"), MiddleOf("tab3"), 1e-6);
    EXPECT_EQ(TextOf("tab1") + TextOf("tab2") + TextOf("tab3"), "off1off2on3");

    // Widening the group moves the tabs, and the selector has to follow them by the next frame.
    tabs->node->SetWidth(900);
    Frame();
    EXPECT_NEAR(MiddleOf("selectorRect"), MiddleOf("tab3"), 1e-6);
    tabs->OnPressTabButton(0);
    EXPECT_EQ(heard, "chose1 chose3 locked2 chose0 ");
}

TEST_F(SmallWidgets, ASwitchJumpsTheFirstTimeAndSlidesAfterwards) {
    auto* toggle = Show("ui/SliderToggle")->Get<SliderToggle>();
    const Node& knob = Find("buttonImage");
    // The knob's left end is at 0, so its right end is the track's width less its own.
    const double travel = Find("buttonBg").Size().x - knob.Size().x;
    std::vector<bool> heard;
    toggle->OnSetToggle += [&](bool on) { heard.push_back(on); };

    toggle->SetValue(true);
    EXPECT_EQ(knob.position.x, travel);
    // 0.05 seconds after the tap the knob is still on its way, which proves a slide where the
    // first SetValue jumped.
    Play("tap SliderToggle\nrun 0.05");
    EXPECT_GT(knob.position.x, 0);
    EXPECT_LT(knob.position.x, travel);
    // Turns the switch back in the middle of its slide. The knob and picture follow, but listeners
    // hear nothing, so the list ends with the tap's false.
    toggle->SetValueWithoutNotify(true);
    Run(0.2);
    EXPECT_EQ(knob.position.x, travel);
    EXPECT_EQ(knob.Get<Image>()->sprite.Name(), "toggle_on");
    EXPECT_EQ(heard, (std::vector{true, false}));
}

TEST_F(SmallWidgets, ABlinkingTextBlinksAgainWhenItIsShownAgain) {
    Node* text = ShowXml("<text text='Tap' with='Blink' endValue='0.2'/>");
    for (int time = 0; time < 2; time++) {
        text->SetActive(false);
        // Hiding has to end the tween, otherwise each new showing would add another one to the
        // same colour.
        EXPECT_EQ(Tweens::Count(), 0u);
        text->SetActive(true);
        // 0.2 * 255 is 51. Half a second leads down and the next half back up to 255.
        for (const int alpha : {51, 255, 51}) {
            Run(0.5);
            EXPECT_NEAR(text->Get<Text>()->color.a, alpha, 1);
        }
    }
}

TEST_F(SmallWidgets, AnIconBouncesUntilItsFirstTapAndNeverAgain) {
    // Builds a fresh icon on each call and watches it for 120 frames. The shared prefsID is what
    // connects the calls: the tap is remembered beyond the life of the widget.
    const auto largestScale = [&] {
        const Node& icon = *ShowXml(R"(<button name="b" size="80" with="IconBounceOnlyFirst" prefsID="seen">
                                         <image name="rect" sprite="lock"/></button>)")
                                ->Find("rect");
        double largest = 0;
        for (int frame = 0; frame < 120; frame++, Frame()) largest = std::max(largest, icon.scale.x);
        return largest;
    };
    EXPECT_NEAR(largestScale(), 1.2, 0.01);
    Play("tap b\nrun 0.25");
    EXPECT_EQ(Find("rect").scale.x, 1);
    EXPECT_EQ(largestScale(), 1);
}

TEST_F(SmallWidgets, APulseTakesThePlaceOfTheOneBefore) {
    Node* icon = ShowXml("<image sprite='lock'/>");
    Pulse(icon, 3, 1, 1);
    Run(0.5);
    // The first pulse would still be growing toward 3 at this point. If it went on beside the new
    // one, the scale would be neither 1.25 at the peak nor 1 at the end.
    Pulse(icon, 1.25, 0.05, 0.05);
    Run(0.05);
    EXPECT_NEAR(icon->scale.x, 1.25, 1e-6);
    Run(0.2);
    EXPECT_EQ(icon->scale.x, 1);
}

TEST_F(SmallWidgets, APictureIsShrunkToFitButNeverEnlarged) {
    Sprites::Load("name,size,picture\nlarge,400,disc\nwide,400 100,disc\nsmall,40,disc\n");
    auto* frame =
        ShowXml("<node is='PreferSizeRect' size='200 100'><image name='image'/></node>")->Get<PreferSizeRect>();
    // The frame is 200 by 100. The large picture is scaled by 100/400, bound by the height, and
    // the wide one by 200/400, bound by the width. The small one already fits and keeps its 40 by
    // 40.
    for (const auto& [name, size] : {std::pair{"large", Vec2(100, 100)}, {"wide", {200, 50}}, {"small", {40, 40}}}) {
        frame->image->sprite = Sprite(name);
        frame->UpdateSize();
        EXPECT_EQ(frame->image->node->Size(), size) << name;
    }
}

TEST_F(SmallWidgets, AnInsetMovesOnlyItsOwnEdge) {
    // The pivot is off centre on purpose: an inset has to move its own edge wherever the pivot
    // lies.
    const Rect outer = ShowXml("<node size='200 100'><node name='inner' pivot='0.25 1'/></node>")->Bounds();
    Node& inner = Find("inner");
    RectTransformExtensions::SetLeft(inner, 10);
    RectTransformExtensions::SetRight(inner, 30);
    RectTransformExtensions::SetTop(inner, 5);
    RectTransformExtensions::SetBottom(inner, 15);
    // Bounds start at the lower left, so y holds the bottom inset of 15. The size is what the
    // insets leave: 200 - 10 - 30 and 100 - 5 - 15.
    EXPECT_EQ(Vec2(inner.Bounds().x - outer.x, inner.Bounds().y - outer.y), Vec2(10, 15));
    EXPECT_EQ(inner.Size(), Vec2(160, 80));
}
