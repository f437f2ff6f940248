/*
 * Turns a change of standing into an animated count. FollowRecord compares the subclass's current
 * standing with `last`, and a gain starts ShowIncrease, which runs UpdateUI for the old grade at
 * once and for each later one after a delay. UpdateUI and Close read the goal from `last`, so it
 * must be set before a show begins. The tweens have ids made of a part's name and the node's id,
 * which lets a new show or Close stop them part by part.
 */
#include "ui/widgets/PointGauge.h"

#include "data/Localize.h"
#include "rules/PassSteps.h"
#include "ui/widgets/Motions.h"
#include "ui/widgets/TweenEx.h"

static constexpr double kGradeSeconds = 0.5, kPauseAfterFirstGrade = 0.1, kStaySeconds = 2.5, kStayWhenClosed = 1;
static constexpr std::string_view kGrades = "grades", kBar = "bar", kHide = "hide";

void PointGauge::Created() {
    node->Get<Button>()->onClick += [this] { Close(); };
}

std::string PointGauge::EarnedBy(std::string_view deed) {
    return Format(ToLocalizedString("biweekly_event_pass_point_earned_by"), deed);
}

void PointGauge::NoteStart() {
    // A standing that is already noted stays, or the gains since then would be lost to the next
    // show.
    if (!last) last = Current();
}

void PointGauge::FollowRecord() {
    const Standing now = Current();
    const std::optional<Standing> before = std::exchange(last, now);
    if (before && GetAccumulated(now) > GetAccumulated(*before)) ShowIncrease(*before);
}

// Makes standings of different grades comparable: if grade 0 needs 100 and grade 1 needs 200,
// grade 2 with 30 points is 330.
int64_t PointGauge::GetAccumulated(Standing standing) const {
    int64_t points = standing.point;
    for (int32_t grade = 0; grade < standing.grade; grade++) points += Need(grade);
    return points;
}

double PointGauge::Proportion(Standing standing) const {
    return IsTop(standing.grade) ? 1 : Ratio(standing.point, Need(standing.grade));
}

void PointGauge::ShowIncrease(Standing from) {
    animating = true;
    if (!node->ActiveSelf()) {
        node->SetActive(true);
        PopIn(node, 0.15).Real();
    }
    Tweens::KillAll(increasedText->node);
    const auto withPlus = [](int64_t gain) { return "+" + Utils::GetThousandCommaText(gain); };
    TweenEx::DOTextLong(increasedText, 0, GetAccumulated(*last) - GetAccumulated(from), duration, withPlus)
        .Curve(Ease::OutCirc)
        .Real();
    OnShowBegins();

    // Grades still waiting from an earlier show would otherwise break into this one.
    Tweens::Kill(IdOf(kGrades));
    UpdateUI(from, true);
    for (int32_t grade = from.grade + 1; grade <= last->grade; grade++) {
        // From grade 2 to 4, grade 3 starts after 0.6 s and grade 4 after 1.1 s: the pause is
        // added once, not for each grade.
        const double delay = kGradeSeconds * (grade - from.grade) + kPauseAfterFirstGrade;
        Own(After(delay, [=, this] { UpdateUI({grade, 0}, false); }), kGrades);
    }
}

// Runs the counter and the bar through one grade.
void PointGauge::UpdateUI(Standing from, bool firstTween) {
    const bool filled = from.grade < last->grade;
    // A grade that the gain crosses runs to its full need, and the last one stops at the points
    // reached.
    const Standing to = filled ? Standing{from.grade, Need(from.grade)} : *last;
    ShowGrade(from.grade, !firstTween);
    if (!firstTween) fxLevelUp->Play();

    Tweens::Kill(IdOf(kBar));
    Tweens::Kill(IdOf(kHide));
    const auto count = [=, this](double share) {
        ShowPoints(int32_t(std::lround(std::lerp(from.point, to.point, share))), to.grade);
    };
    const double start = Proportion(from), end = Proportion(to);
    const auto fill = [=, this](double share) { gaugeBar->SetValue(std::lerp(start, end, share)); };
    count(0);
    fill(0);
    Own(Progress(nullptr, kGradeSeconds, count), kBar).Curve(Ease::Linear);
    // A bar that starts nearly full gets a negative time from BarSeconds, hence the lower limit of
    // 0.
    Own(Progress(nullptr, std::max(BarSeconds(start, end), 0.0), fill), kBar).Curve(Ease::Linear);
    if (!filled) HideAfter(kStaySeconds);
}

double PointGauge::BarSeconds(double from, double) const { return (1 - 0.9 * from) * kGradeSeconds - 0.1; }

void PointGauge::ShowPoints(int32_t point, int32_t grade) {
    pointValueText->text = Format("{0:N0}/{1:N0}", point, Need(grade));
}

void PointGauge::ShowPassStep(int32_t step, int32_t lastStep, int32_t chestReward) {
    const bool atChest = step >= lastStep;
    fromText->text = atChest ? "Max" : NumberText(step);
    toText->text = atChest ? "" : NumberText(step + 1);
    showOnMax->SetActive(atChest);
    jewelText->text = Format("+{0:,}", chestReward);
}

void PointGauge::Close() {
    // During a show, the first call jumps to the result and leaves it up for a moment. Another
    // call in that time, or one without a show, hides the gauge at once.
    if (!std::exchange(animating, false)) return node->SetActive(false);
    for (const std::string_view part : {kGrades, kBar, kHide}) Tweens::Kill(IdOf(part));
    ShowGrade(last->grade, false);
    ShowPoints(last->point, last->grade);
    gaugeBar->SetValue(Proportion(*last));
    HideAfter(kStayWhenClosed);
}

void PointGauge::HideAfter(double seconds) {
    const auto hide = [this] {
        animating = false;
        node->SetActive(false);
    };
    Own(After(seconds, hide), kHide);
}

std::string PointGauge::IdOf(std::string_view part) const { return Format("gauge_{0}_{1}", part, node->id); }

Tween& PointGauge::Own(Tween& tween, std::string_view part) { return tween.Id(IdOf(part)).For(this).Real(); }
