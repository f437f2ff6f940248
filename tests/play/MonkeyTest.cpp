// The monkey in the real game, launch after launch on one phone, under the eyes of the onlooker: docs/tests.md.
#include <gmock/gmock.h>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <deque>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>

#include "AdvancedRecord.h"
#include "FirstLaunch.h"
#include "Onlooker.h"
#include "ads/StandInMediation.h"
#include "app/Application.h"
#include "battle/field/ZTEntity.h"
#include "core/GameEventManager.h"
#include "data/player/GamePlayData.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/ContentFolder.h"
#include "debug/DebugOptions.h"
#include "engine/base/Random.h"
#include "engine/canvas/Input.h"
#include "engine/io/Web.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Resources.h"
#include "engine/script/Monkey.h"
#include "engine/script/Script.h"
#include "engine/world/Camera.h"
#include "equipment/model/Wearing.h"
#include "progression/model/MissionSystem.h"
#include "server/LocalServer.h"
#include "shop/store/StandInStore.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"

namespace {

using testing::HasSubstr;

constexpr double kFirstDate = 1767614400;  // 2026/01/05 12:00:00: a festival and a biweekly event are running
constexpr double kHour = 3600, kDay = 24 * kHour;

// These part the game from its record, or would end most launches at once.
const std::vector<std::string> kSpared = {"buttonExitGame", "exitButton", "buttonConfirmSync", "buttonLogOut",
                                          "buttonSwitchAccount"};

// These lead out of a window, or nowhere.
const std::vector<std::string> kWaysOut = {"close",   "backBlocker", "betweenBlocker",  "tabBackdrop",  "popupRect",
                                           "buttons", "menuButton",  "currencyButtons", "profileButton"};

// The ways to places that the monkey seldom finds by itself: a window, and then the controls to tap in it.
constexpr std::string_view kErrands[] = {
    "Dungeon cells buttonStart",
    "Dungeon cells buttonStart",
    "Dungeon cells buttonStart",
    "Dungeon classButtons readyButton piece equipButton close enterButton",
    "Dungeon classButtons readyButton piece equipButton close enterButton",
    "Dungeon classButtons readyButton",
    "Hero tabEquipment btnEq",
    "Hero tabEquipment btnEq piece gradeupButton",
    "Hero tabSkill runeSlots",
    "Hero tabRelic",
    "Hero tabSkin",
    "Pet tabTeam pet buttonUpgrade",
    "Pet tabExpeditions",
    "MonsterCard tabInventory card upgradeButton",
    "MonsterCard tabSets",
    "Settings",
    "Settings buttonSkillPosChange",
    "PopupInbox tabNotes buttonView",
    "PopupInbox",
    "PopupDailyReward",
    "Quest",
    "StagePass",
    "Relic",
};

struct Quit {};  // thrown when the monkey has left the game by its own door

int Setting(const char* name, int usual) {
    const char* value = std::getenv(name);
    return value ? std::stoi(value) : usual;
}

// What outlives a launch. It lies in memory that the test shares with the processes of its launches.
struct Phone {
    double date = kFirstDate;
    double secondsPlayed = 0;
    int launches = 0;
    uint64_t kills = 0;  // of the record at the last sign-in
    char failure[2000] = "";
};

// One launch of the game, in a process that is killed afterwards.
class Launch {
public:
    Launch(Phone& phone, const std::string& folder, uint64_t seed)
        : onlooker(seed, kSpared),
          monkey(seed, kSpared),
          phone(phone),
          folder(folder),
          server(folder + "/server", PackedContent::OfFolder(ContentFolder::Shipped())),
          dice(seed),
          diary(folder + "/diary", std::ios::app) {
        Application::ConnectEngine();
        Files::ClaimDataFolder(folder + "/phone");
        Random::Seed(seed);
        Clock::Drive(phone.date);
        Web::AnswerLocally(LocalServer::kAddress, [this](const WebRequest& request) { return Answer(request); });
        Resources::Build("scenes/Title", Scenes::Root())->SetActive(true);
        monkey.waysOut = kWaysOut;
        onlooker.afterFrame = [this] { TakeNotes(); };
    }

    void SignIn() {
        onlooker.SignIn();
        const uint64_t kills = PlayerDataManager::GetPlayerData().monsterKillCnt;
        if (kills < phone.kills) throw std::runtime_error("the record is lost");
        phone.kills = kills;
    }

    // Money and offers, so that there is always something to buy.
    void Spoil() {
        for (const char* entry : {"CurrencyCheat", "AddBiweeklyCurrency100", "AddSeasonEventDice10",
                                  "AddTranscendenceDice10", "SendNewItemEvent", "Quest10C"})
            DebugOptions::Press(entry);
        for (const DebugEntry& entry : DebugOptions::Entries())
            if (entry.name.starts_with("StartSpecial") && OneIn(10)) entry.run();
    }

    // It ends in the middle of the monkey's play.
    void Play(double seconds) {
        for (const double end = Clock::real + seconds;; Interrupt()) {
            const double pause = std::min(end, Clock::real + Between(2, 45));
            for (; Clock::real < pause; onlooker.Frame()) monkey.BeforeFrame();
            if (Clock::real >= end) return;
        }
    }

    double Between(double least, double most) { return least + (most - least) * double(dice() % 1000) / 1000; }
    bool OneIn(uint64_t count) { return dice() % count == 0; }

    std::string LastTouches() const {
        std::string text;
        for (const std::string& touch : touches) text += " " + touch;
        return text;
    }

    Onlooker onlooker;
    bool runsErrands = false;

private:
    void Interrupt() {
        constexpr const char* kLanguages[] = {"en", "de", "ko", "es", "pt", "ru", "zh", "zh_TW", "ja", "vi"};
        Web::SetReachable(Reachability::LocalNetwork);
        if (OneIn(8)) Script::Run("away " + std::to_string(OneIn(2) ? Between(1, 600) : Between(kHour, kDay)));
        if (OneIn(20)) Script::Run(std::string("language ") + kLanguages[dice() % std::size(kLanguages)]);
        if (OneIn(3)) {  // long enough for an advertisement to pay, or for a dungeon to end
            Monkey::LetGo();
            onlooker.Run(Between(5, 40));
        }
        if (!OneIn(3)) {
            onlooker.FindWayBackToTheFight();
            if (runsErrands && ZTGame::ins->_stageType == eStageType::Wave) RunErrand();
        }
        if (OneIn(20)) Web::SetReachable(Reachability::None);
        if (OneIn(30)) Script::Run("shot " + folder + "/last.png");  // nothing else draws
        SetTroubled(OneIn(3));
    }

    void SetTroubled(bool on) {
        troubled = on;
        for (StandInStore* store : Scenes::Root().GetBelow<StandInStore>()) {
            store->paymentSeconds = Between(0.1, on ? 15 : 0.5);
            store->declines = on && OneIn(4);
        }
        for (StandInMediation* ads : Scenes::Root().GetBelow<StandInMediation>())
            ads->trouble = StandInMediation::Trouble(on ? dice() % 4 : 0);
    }

    WebAnswer Answer(const WebRequest& request) {
        WebAnswer answer = server.Answer(request, Clock::Date());
        if (troubled && OneIn(8)) answer = WebAnswer();  // lost on its way back
        if (troubled) answer.delay = Between(0, OneIn(4) ? 20 : 3);
        return answer;
    }

    // Of several controls of a name it takes any. One that is not there is passed over.
    void RunErrand() {
        const auto words = Split(kErrands[dice() % std::size(kErrands)], ' ');
        PopupManager::Open(ValueNamed<PopupType>(words.front()));
        for (const std::string_view name : std::span(words).subspan(1)) {
            onlooker.Run(0.5);
            Input::Wheel(Screen::Pixels() * 0.6, {0, OneIn(2) ? -Between(0, 60) : 0});
            onlooker.Run(0.2);
            std::vector<Probe::Spot> spots = Probe::Spots();
            std::erase_if(spots, [&](const Probe::Spot& spot) { return spot.control->name != name; });
            if (Node* control = spots.empty() ? Probe::FindControl(name) : spots[dice() % spots.size()].control)
                Probe::Tap(*control);
        }
        if (OneIn(2)) onlooker.Run(Between(1, 20));
    }

    void TakeNotes() {
        constexpr size_t kTouchesKept = 25;
        phone.date = Clock::Date();
        phone.secondsPlayed += Clock::realFrame;
        if (Loop::Quitting()) throw Quit();
        if (!ActionArcadeSystem::Initialized) return;

        const PopupModel* window = PopupManager::LastOpened();
        if (Input::selected && Input::selected.Get() != lastTouched) {
            lastTouched = Input::selected.Get();
            touches.push_back(place + "/" + lastTouched->name);
            if (touches.size() > kTouchesKept) touches.pop_front();
            Note("touched " + touches.back());
        }
        place = window ? window->PopupKey() : "";
        if (window) Note("window " + place);
        if (ZTGame::ins->_isPlaying) Note("mode " + std::string(NameOf(ZTGame::ins->_stageType)));
    }

    void Note(const std::string& line) {
        if (noted.insert(line).second) diary << line << std::endl;
    }

    Monkey monkey;
    Phone& phone;
    const std::string folder;
    LocalServer server;
    bool troubled = false;  // the server, the store and the advertisements are slow, and fail at times
    std::mt19937_64 dice;
    std::ofstream diary;
    std::set<std::string> noted;
    std::deque<std::string> touches;
    const Node* lastTouched = nullptr;
    std::string place;  // the window that was on top in the last frame
};

class MonkeyPlay : public testing::Test {
protected:
    MonkeyPlay() { std::filesystem::create_directories(folder); }
    ~MonkeyPlay() override {
        munmap(&phone, sizeof phone);
        if (HasFailure() || std::getenv("EMBERWAKE_MONKEY_KEEP")) std::cout << "see " << folder << std::endl;
        else std::filesystem::remove_all(folder);
    }

    // Answers what went wrong; empty: nothing.
    std::string LaunchAndKill(const std::function<void(Launch&)>& play) {
        phone.launches++;
        phone.failure[0] = 0;
        std::fflush(nullptr);
        const pid_t game = fork();
        if (game == 0) Live(play);
        int status = 0;
        waitpid(game, &status, 0);
        const bool killed = WIFSIGNALED(status) && WTERMSIG(status) == SIGKILL;
        return killed ? phone.failure : "a crash, with status " + std::to_string(status);
    }

    // The phone rests between two launches: mostly for minutes, at times until another event runs.
    void PlayLaunchAfterLaunch(const std::function<void(Launch&)>& afterSignIn) {
        const double seconds = 60.0 * Setting("EMBERWAKE_MONKEY_MINUTES", 10);
        while (phone.secondsPlayed < seconds && !HasFailure()) {
            const std::string failure = LaunchAndKill([&](Launch& launch) {
                Clock::Sleep(launch.OneIn(4) ? launch.Between(kHour, 30 * kDay) : launch.Between(1, kHour));
                launch.SignIn();
                afterSignIn(launch);
                launch.Play(std::min(launch.Between(5, launch.OneIn(2) ? 120 : 900), seconds - phone.secondsPlayed));
            });
            EXPECT_EQ(failure, "") << "seed " << seed << ", launch " << phone.launches;
        }
        if (HasFailure()) return;
        const auto playOn = [](Launch& launch) {
            launch.SignIn();
            launch.onlooker.FindWayBackToTheFight();
        };
        EXPECT_EQ(LaunchAndKill(playOn), "") << "seed " << seed << ", after the last kill";
    }

    // Writes how far the monkey came, and answers the number of windows that it was in.
    size_t Report() const {
        const std::string diary = Files::Read(folder + "/diary").value_or("");
        size_t windows = 0;
        std::cout << int(phone.secondsPlayed / 60) << " minutes in " << phone.launches << " launches; never in:";
        for (const auto& [name, value] : NamesOf(PopupType()).entries) {
            if (diary.find("window " + std::string(name) + "\n") != diary.npos) windows++;
            else if (!PopupManager::TemplateOf(PopupType(value)).empty()) std::cout << ' ' << name;
        }
        std::cout << std::endl;
        return windows;
    }

    const int seed = Setting("EMBERWAKE_MONKEY_SEED", 1);
    const std::string folder = testing::TempDir() + "emberwake-monkey-" + std::to_string(getpid());
    Phone& phone = *new (mmap(nullptr, sizeof(Phone), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0)) Phone;

private:
    [[noreturn]] void Live(const std::function<void(Launch&)>& play) noexcept {
        Launch launch(phone, folder, uint64_t(seed) * 1000 + uint64_t(phone.launches));
        try {
            play(launch);
        } catch (const Quit&) {
        } catch (const std::exception& error) {
            std::snprintf(phone.failure, sizeof phone.failure, "%s; after%s", error.what(),
                          launch.LastTouches().c_str());
            Script::Run("shot " + folder + "/failure.png");
        }
        raise(SIGKILL);
        std::abort();
    }
};

// With an even seed the lessons are still to come, and break into the monkey's play.
TEST_F(MonkeyPlay, OnAFarAdvancedRecordNothingBreaksOrSticks) {
    ASSERT_EQ(LaunchAndKill([](Launch& launch) { MakeAdvancedRecord(launch.onlooker); }), "");
    phone.secondsPlayed = 0;
    PlayLaunchAfterLaunch([this](Launch& launch) {
        if (seed % 2 == 0) Script::Run("tutorial on");
        launch.Spoil();
        launch.runsErrands = true;
    });
    EXPECT_GE(Report(), 15u) << "something keeps the monkey out of the windows";
}

TEST_F(MonkeyPlay, FromTheStoryOnNothingBreaksOrSticks) {
    PlayLaunchAfterLaunch([](Launch&) {});
    Report();
}

// Features open, and their lessons begin, in the middle of whatever the monkey does.
TEST_F(MonkeyPlay, WhileARichNewPlayerHurriesAheadNothingBreaksOrSticks) {
    PlayLaunchAfterLaunch([](Launch& launch) {
        launch.onlooker.FindWayBackToTheFight();
        launch.Spoil();
        DebugOptions::Press("EXP10000");
        for (int tens = int(launch.Between(1, 6)); tens > 0; tens--) DebugOptions::Press("StageUp10");
    });
    Report();
}

TEST_F(MonkeyPlay, TheOnlookerNoticesWhatSticks) {
    const std::pair<std::string, void (*)()> mishaps[] = {
        {"a fault", [] { Faults::Log("on purpose"); }},
        {"a dead screen", [] { ActionArcadeSystem::SetInputLock(true); }},
        {"the time scale", [] { TimeScale::Hold(ZTGame::ins.Get()); }},
        {"the hero is held", [] { GameEventManager::SendEvent(GameEventManager::WorldEvent::UpdateLock); }},
        {"neither won nor lost", [] { ZTGame::ins->StopDungeon(), ZTEntity::ins->enabled = false; }},
    };
    for (const auto& [finding, mishap] : mishaps) {
        const auto play = [mishap = mishap](Launch& launch) {
            Script::Run("tutorial off");
            launch.SignIn();
            launch.onlooker.Run(4);
            mishap();
            launch.onlooker.FindWayBackToTheFight();
        };
        EXPECT_THAT(LaunchAndKill(play), HasSubstr(finding));
    }
}

}  // namespace
