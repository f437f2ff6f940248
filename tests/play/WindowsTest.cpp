// Opens every window in the real game, on the shipped content, and inspects each of its tabs in several languages on
// three screens.
#include <iterator>
#include <numeric>
#include <set>
#include <sstream>

#include "AdvancedRecord.h"
#include "FirstLaunch.h"
#include "GameTest.h"
#include "LongestTexts.h"
#include "Windows.h"
#include "battle/field/ZTEntity.h"
#include "data/player/PlayerDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/scene/Resources.h"
#include "engine/script/Inspection.h"
#include "engine/script/Probe.h"
#include "engine/world/Camera.h"
#include "equipment/model/Wearing.h"
#include "events/model/SeasonRecords.h"
#include "server/LocalServer.h"
#include "ui/frame/GameUIManager.h"
#include "ui/stack/NotificationUI.h"
#include "ui/widgets/PointGauge.h"
#include "ui/widgets/PowerTextUI.h"
#include "ui/widgets/SelectGroup.h"

namespace {

void Advance() {
    PlayerDataManager::GetDynamicSeasonEventData().IsShowAlert = true;
    Script::Run(AdvancedRecord());
    Equipment::AutoEquip();
}

struct Record {
    std::string name;
    void (*make)();  // of a new player's, in the running game
    bool advanced = false;
};

const Record kRecords[] = {
    {"New", [] {}},
    {"Advanced", Advance, true},
};
constexpr Vec2 kScreens[] = {{1024, 768}, {2400, 1080}, {1280, 720}};

// Those that EMBERWAKE_LANGUAGES names ("ru vi", or "all"). Without it three for every visit, and one of the other
// seven, chosen by the visit's name so that a new window moves no other.
std::vector<std::string> LanguagesOf(const std::string& visit) {
    constexpr size_t kAlways = 3;
    std::vector<std::string> all{"en", "de", "ko", "es", "pt", "ru", "zh", "zh_TW", "ja", "vi"};
    if (const char* named = std::getenv("EMBERWAKE_LANGUAGES")) {
        std::istringstream words(named);
        return words.str() == "all" ? all : std::vector<std::string>(std::istream_iterator<std::string>(words), {});
    }
    const size_t turn = std::accumulate(visit.begin(), visit.end(), size_t(0)) % (all.size() - kAlways);
    return {all[0], all[1], all[2], all[kAlways + turn]};
}

struct Visit {
    View view;
    Record record;
    std::string language;

    std::string Name() const { return view.name + "_" + record.name + "_" + language; }
};
void PrintTo(const Visit& visit, std::ostream* out) { *out << visit.Name(); }

std::map<std::string, View> AllViews() {
    std::map<std::string, View> views = Views::All();
    for (const auto& [name, value] : NamesOf(PopupType()).entries)
        if (const auto type = PopupType(value); !PopupManager::TemplateOf(type).empty())
            views.emplace(name, View{std::string(name), [type] { PopupManager::Open(type); }});
    return views;
}

std::vector<Visit> AllVisits() {
    std::vector<Visit> visits;
    for (const auto& [name, view] : AllViews())
        for (const Record& record : kRecords) {
            if (view.needs != View::kAnyRecord && record.advanced != (view.needs == View::kAdvancedRecord)) continue;
            for (const std::string& language : LanguagesOf(name + record.name))
                visits.push_back({view, record, language});
        }
    return visits;
}

template <class T>
std::vector<Ref<T>> OnScreen() {
    std::vector<Ref<T>> found;
    for (const Node* node : Probe::Visible())
        if (T* component = node->Get<T>()) found.emplace_back(component);
    return found;
}

// What is closed or covered would pass any inspection.
bool IsInReach(const Node& node) {
    return std::ranges::any_of(Probe::Spots(), [&](const auto& spot) { return Probe::Holds(node, spot.control); });
}

bool HasTabInReach(const SelectGroup& group) {
    return std::ranges::any_of(group.selectButtonRects, [](const auto& tab) { return IsInReach(*tab); });
}

class Windows : public GameTest, public testing::WithParamInterface<Visit> {
protected:
    void StartGame(const Visit& visit) {
        if (visit.record.advanced) DebugOptions::Offer();
        LocalServer::ConnectGame("");
        Resources::Build("scenes/Title", root)->SetActive(true);
        Play("until guestButton 10\nlanguage " + visit.language);
        if (visit.view.needs == View::kTitleScreen) return;
        Play(kFirstLaunch + "reach 1 10\nrun 1");
        if (visit.language != "en") UseLongestTexts();  // the English pictures show the game as it is
        visit.record.make();
        ZTEntity::ins->enabled = false;  // the fight stands still, so that no level or reward comes in between
        Play("run 1\nclose");
        // What the record has earned is shown in free moments. It would come into a long visit, so it comes before.
        for (const PointGauge* gauge : root.GetBelow<PointGauge>()) gauge->node->SetActive(false);
        Play("run 3\nclose");
    }

    // `outer`: the groups whose tabs are being walked already. Those that a tab brings along are walked within it.
    void WalkTabs(const std::string& place, std::vector<Ref<SelectGroup>> outer = {}) {
        if (GetParam().language != "en") LightDots();
        Run(0.6);
        std::vector<Ref<SelectGroup>> groups = OnScreen<SelectGroup>();
        std::erase_if(
            groups, [&](const auto& group) { return std::ranges::count(outer, group) > 0 || !HasTabInReach(*group); });
        InspectOnEachScreen(place);
        InspectLists(place);
        if (groups.empty()) return;

        const Ref<SelectGroup> group = groups.front();
        outer.push_back(group);
        for (int tab = 1; group && tab <= int(group->selectButtonRects.size()); tab++) {
            const Node& button = *group->selectButtonRects[size_t(tab - 1)];
            if (!button.Active() || (group->IsLocked && group->IsLocked(tab))) continue;
            if (button.Get<Button>()) button.Get<Button>()->Click();
            else group->OnPressTabButton(tab);
            WalkTabs(place + "-" + std::to_string(tab), outer);
        }
    }

    // Wherever a red dot may light one day, it must leave the texts alone.
    static void LightDots() {
        for (const Ref<NotificationUI>& dot : OnScreen<NotificationUI>()) dot->UpdateView(true);
    }

    void InspectOnEachScreen(const std::string& place) {
        for (const Vec2 pixels : kScreens) {
            Screen::SetPixels(pixels);
            Run(0.05);  // lists measure their lines again
            const std::string where = place + "-" + std::to_string(int(pixels.x));
            Inspect(where);
            if (const char* shots = std::getenv("EMBERWAKE_SHOTS"); shots && pixels.x == 1280)
                Play("shot " + std::string(shots) + "/" + where + ".png");
        }
    }

    // A long list has cells only for what is in view.
    void InspectLists(const std::string& place) {
        constexpr int kStops = 6;
        for (const Ref<RecyclingList>& list : OnScreen<RecyclingList>())
            for (int stop = kStops; list && stop >= 0; stop--) {
                list->SetPosition({double(stop) / kStops, 1 - double(stop) / kStops});
                Frame();
                Inspect(place + ", scrolled");
            }
    }

    // What answers a touch, and what a touch has brought about, must leave the window's words in view.
    void InspectAnswers(const std::string& place) {
        constexpr const char* kRefusal = "Not enough of whatever it is that this would cost you";
        const std::pair<const char*, void (*)()> speakers[] = {
            {"alert", [] { GameUIManager::ShowAlert(kRefusal, false); }},
            {"missionAlert", GameUIManager::ShowMissionAlert},
            {"PowerText", [] {
                 PowerTextUI::LastValue = 1;
                 PowerTextUI::Show();
             }}};
        for (const auto& [name, speak] : speakers) {
            speak();
            RunUntil([&] { return Visible(name); }, 5);
            Run(0.4);
            InspectOnEachScreen(place + "-" + name);
        }
        RunUntil([] { return !GameUIManager::IsAnswering(); });
    }

    void Inspect(const std::string& where) {
        for (const std::string& flaw : InspectScreen())
            if (known.insert(flaw).second) flaws += where + ": " + flaw + "\n";
    }

    std::set<std::string> known;
    std::string flaws;  // each where it was first seen
};

TEST_P(Windows, Pass) {
    const Visit& visit = GetParam();
    StartGame(visit);
    visit.view.open();
    Run(0.8);
    if (visit.language == "en" && PopupManager::IsAnyOpened()) InspectAnswers(visit.Name());
    WalkTabs(visit.Name());
    EXPECT_TRUE(flaws.empty()) << flaws;
    for (const auto& [name, value] : NamesOf(PopupType()).entries)
        if (name == visit.view.name)
            EXPECT_TRUE(IsInReach(*PopupManager::GetPopup(PopupType(value))->node)) << "it has closed, or is covered";
}

INSTANTIATE_TEST_SUITE_P(All, Windows, testing::ValuesIn(AllVisits()),
                         [](const auto& each) { return each.param.Name(); });

// Many people double-click whatever they see.
class DoubleClick : public Windows {
protected:
    DoubleClick() { StartGame({{}, kRecords[1], "en"}); }

    void ClickTwice(std::string_view control) {
        const Vec2 point = Screen::FromCanvas(Find(control).Bounds().Center());
        for (int click = 0; click < 2; click++) {
            Drag(point, point);
            Run(0.1);
        }
    }

    // What the window says and shows, and where.
    std::string Look(std::string_view window) {
        std::string look;
        for (Node* node : Probe::Visible()) {
            if (!Probe::Holds(Find(window), node)) continue;
            const Image* image = node->Get<Image>();
            const Vec2 at = node->Bounds().Center();
            look += Format("{0} {1} {2} {3} {4}\n", node->name, int(at.x), int(at.y), Probe::OwnText(*node),
                           image && image->sprite ? image->sprite.Name() : "");
        }
        return look;
    }
};

TEST_F(DoubleClick, OnWhatTogglesIsOne) {
    struct Case {
        std::string window, way, control;
    };
    const Case cases[] = {
        {"EquipmentDetail", "tap piece 2", "equipButton"},
        {"EquipmentSell", "", "piece"},
        {"EquipmentSell", "", "gradeButtons"},
        {"Transcendence", "", "lockButton"},
        {"Rune", "", "equipButton"},
        {"Hero", "tap tabMastery", "buttonSummary"},
        {"Hero", "tap tabSkin", "buttonOrder"},
        {"MonsterCard", "tap tabSets", "buttonBanner"},
        {"Settings", "tap tabSound", "toggles"},
        {"Settings", "tap tabAuto", "skillSlots"},
        {"Settings", "tap tabAuto", "buttonSwap"},
        {"PopupAutoSetting", "", "skillThumImageList"},
    };
    for (const auto& [window, way, control] : cases) {
        AllViews().at(window).open();
        Run(1);
        const std::string click = "\ntap " + control + "\nrun 1";
        Play(way + "\nrun 1" + click + click);  // which puts out the red dots
        const std::string before = Look(window);
        ClickTwice(control);
        Run(1);
        EXPECT_TRUE(Look(window) != before) << window << "/" << control;
        Play("close");
    }
}

}  // namespace
