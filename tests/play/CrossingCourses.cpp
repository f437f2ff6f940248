// Plays courses, each in a process of its own.
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "AdvancedRecord.h"
#include "Crossing.h"
#include "Onlooker.h"
#include "app/Application.h"
#include "battle/field/ZTEntity.h"
#include "core/Timer.h"
#include "data/player/PlayerData.h"
#include "data/player/PlayerDataManager.h"
#include "data/spec/ContentFolder.h"
#include "data/spec/SpecDataManager.h"
#include "debug/DebugOptions.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/io/Storage.h"
#include "engine/io/Web.h"
#include "engine/platform/Loop.h"
#include "engine/scene/Resources.h"
#include "engine/script/Script.h"
#include "equipment/model/EquipmentRecords.h"
#include "events/model/SeasonRecords.h"
#include "progression/model/OfflineRewardSystem.h"
#include "progression/model/PostHandler.h"
#include "progression/model/TutorialProgress.h"
#include "server/LocalServer.h"
#include "shop/model/ShopRecords.h"
#include "stage/host/ActionArcadeSystem.h"
#include "stage/loop/ZTGame.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/OutsideScreen.h"

namespace {

constexpr double kFirstDate = 1767614400;  // 2026/01/05 12:00:00: a festival and a biweekly event are running
constexpr double kHour = 3600, kDay = 24 * kHour;

enum class Line { Sound, LosesAnswers, Dead } toServer;  // to the server, which has worked when only its answer is lost
double lateness = 0;                                     // of the server's answers
bool heroStands = false;                                 // in the stages, so that the fight pays nothing in between
bool stageIsToFall = false;                              // as soon as the hero stands in one
uint64_t stageToReach = 0;                               // until then, each wave falls by itself
std::vector<EquipmentInventory::Item> fillers;           // they only take up room in the bag

// Until midnight, as under a game that plays on: a long step would be an absence.
void PassTheDay() {
    constexpr double kStep = 50;
    for (double left = kDay - std::fmod(Clock::Date(), kDay) - 0.1; left > 0; left -= kStep) {
        Clock::Sleep(std::min(left, kStep));
        Loop::Frame(0);
    }
}

void AddCommands() {
    Script::Add("network", [](std::string_view state) {  // or the seconds by which its answers are late
        const bool off = state == "off", lossy = state == "lossy", dead = state == "dead";
        Web::SetReachable(off ? Reachability::None : Reachability::LocalNetwork);
        toServer = lossy ? Line::LosesAnswers : dead ? Line::Dead : Line::Sound;
        lateness = off || lossy || dead ? 0 : std::stod(std::string(state));
    });
    Script::Add("background", [](std::string_view) { Loop::Pause(); });
    Script::Add("midnight", [](std::string_view) { PassTheDay(); });
    Script::Add("newmonth", [](std::string_view) {
        const DateTime today = Timer::Time().Date();
        Clock::Sleep(Timer::GetRemained(today.AddDays(1 - today.Day()).AddMonths(1)) - 0.1);
    });
    Script::Add("nextstage", [](std::string_view) { stageIsToFall = true; });
    Script::Add("fullbag", [](std::string_view) {
        auto& bag = PlayerDataManager::GetEquipmentInventory().itemList;
        while (bag.size() < EquipmentInventory::Capacity)
            bag.push_back(fillers.emplace_back(std::make_shared<EquipmentItem>(1, 1, 0)));
    });
}

// And what had to be posted comes into it.
void MakeRoomInBag() {
    for (const auto& filler : std::exchange(fillers, {})) PlayerDataManager::GetEquipmentInventory().Remove(filler);
    for (const Post& post : PostHandler::GetPosts())
        if (post->message == "bag_full_post") PostHandler::Claim(post);
}

void HoldTheFight() {
    if (!ActionArcadeSystem::Initialized) return;
    const bool inStage = ZTGame::ins->_isPlaying && ZTGame::ins->_stageType == eStageType::Wave;
    ZTEntity::ins->enabled = !heroStands || !inStage;
    if (inStage && std::exchange(stageIsToFall, false)) stageToReach = PlayerDataManager::GetStage() + 1;
    if (inStage && PlayerDataManager::GetStage() < stageToReach) ZTEntity::ins->EnemyAllKill();
}

// Shows the title screen. The phone lies in the folder where the process works, so that a copy needs no other paths.
void Launch(uint64_t dice, double date) {
    Application::ConnectEngine();
    AddCommands();
    DebugOptions::Offer();
    Files::ClaimDataFolder("phone");
    Random::Seed(dice);
    Clock::Drive(date);
    const auto server =
        std::make_shared<LocalServer>("phone/server", PackedContent::OfFolder(ContentFolder::Shipped()));
    Web::AnswerLocally(LocalServer::kAddress, [server](const WebRequest& request) {
        if (toServer == Line::Dead) return WebAnswer();
        WebAnswer answer = server->Answer(request, Clock::Date());
        if (toServer == Line::LosesAnswers) return WebAnswer();
        answer.delay = lateness;
        return answer;
    });
    Loop::laysOut = false;
    Resources::Build("scenes/Title", Scenes::Root())->SetActive(true);
}

void WriteRecord(const std::string& file) { Files::Write(file, ToJson(*PlayerDataManager::playerData)); }

class Player {
public:
    Player(const Action& action, uint64_t dice) : action(action), onlooker(dice, {}) {
        heroStands = true;
        onlooker.afterFrame = HoldTheFight;
    }

    void ComeIn() {
        onlooker.SignIn();
        Leave();
    }

    void Play(const std::string& script) {
        for (const std::string_view line : Split(script, '\n')) PlayLine(line);
    }

    void Play(const Course& course) {
        interrupted = !course.before.empty();
        interruption = course.interruption;
        interruptionAt = Clock::real + course.moment;
        Play(course.script);
        if (!interruption.empty()) Run(interruptionAt + 1 - Clock::real);
    }

    void End(const Course& course) {
        constexpr double kEntrance = 6;  // of the guardian that an action or an interruption has led to
        Play("network 0");
        AwaitControls();
        if (stageToReach > 0) Run(kEntrance);
        Leave();
        MakeRoomInBag();
        WriteRecord("after");
        heroStands = false;
        if (course.fightsOn) onlooker.FindWayBackToTheFight();
    }

private:
    // The reward for the time away holds the clock. The back key would lead out, but not every player knows it. Another
    // program's screen above it has its own buttons.
    void AwaitControls() {
        constexpr double kLongestFlight = 45;
        const auto isDead = [] {
            const bool isOnTop = PopupManager::IsOpened(PopupType::OfflineProgress) &&
                                 PopupManager::LastOpened() == PopupManager::GetPopup(PopupType::OfflineProgress);
            return isOnTop && !OutsideScreen::IsAnyShown() && !Probe::FindControl("normalRewardButton");
        };
        for (const double end = Clock::real + kLongestFlight; isDead(); onlooker.Run(0.5))
            if (Clock::real > end) throw std::runtime_error("a dead screen: the reward for the time away is covered");
    }

    void PlayLine(std::string_view line) {
        if (line == kKill) {
            Files::Write("date", std::to_string(Clock::Date()));
            raise(SIGKILL);
        }
        if (line == kLeave) return Leave();
        if (line.starts_with("run ")) return Run(std::stod(std::string(line.substr(4))));
        if (line == kAgain) {
            interrupted = true;
            return Play(action.touch);
        }
        try {
            Script::Run(line);
        } catch (const std::exception&) {
            if (!interrupted) throw;
        }
    }

    void Run(double seconds) {
        for (const double end = Clock::real + seconds; Clock::real < end; onlooker.Frame()) {
            if (interruption.empty() || Clock::real < interruptionAt) continue;
            interrupted = true;
            Play(std::exchange(interruption, ""));
        }
    }

    // Its reward has nothing to do with the action.
    static void ForgetTimeAway() {
        PlayerDataManager::GetPlayerData().lastLoginTimeStr = Timer::TextAfter(0);
        OfflineRewardSystem::ProcessReward();
        PopupManager::Close(PopupType::OfflineProgress);
    }

    void Leave() {
        constexpr double kLongestRun = 300;  // in a dungeon
        constexpr double kQuiet = 6;         // offers come one by one, each in a free moment
        for (const double end = Clock::real + kLongestRun; Clock::real < end;) {
            ForgetTimeAway();
            onlooker.LeaveWindows();
            onlooker.Run(kQuiet);
            if (ZTGame::ins->_stageType == eStageType::Wave && !PopupManager::IsAnyOpened()) return;
        }
        throw std::runtime_error("a stopped clock: no way back into the stages");
    }

    const Action& action;
    Onlooker onlooker;
    std::string interruption;  // that is still to come
    double interruptionAt = 0;
    bool interrupted = false;
};

// It begins where this one stands, works in the folder, and is killed in the end. Waits for that.
void InAnotherProcess(const std::filesystem::path& folder, const std::function<void()>& play) {
    std::fflush(nullptr);
    const pid_t process = fork();
    if (process == 0) {
        std::filesystem::current_path(folder);
        try {
            play();
        } catch (const std::exception& error) {
            Files::Write("failure", error.what());
            Script::Run("shot failure.png");
        }
        raise(SIGKILL);
    }
    int status = 0;
    waitpid(process, &status, 0);
    if (!WIFSIGNALED(status) || WTERMSIG(status) != SIGKILL) Files::Write(folder / "failure", "a crash");
}

}  // namespace

void MakePhone(const std::filesystem::path& folder) {
    InAnotherProcess(folder, [] {
        Launch(1, kFirstDate);
        Onlooker onlooker(1, {});
        MakeAdvancedRecord(onlooker);
        PlayerDataManager::GetPlayerData().vipInfo = {};  // its level frees from advertisements
        const auto guardian = SpecDataManager::GetWaveReward(int32_t(PlayerDataManager::GetStage()));
        PlayerDataManager::SetStageCheat(uint64_t(guardian->wave - 1));
        // Or some courses would meet the festival's announcement or the lesson on merging, and others not.
        PlayerDataManager::GetDynamicSeasonEventData().IsShowAlert = true;
        PlayerDataManager::AddDialogueHistory(Dialogue::kGradeUp);
        PlayerDataManager::Save();
    });
}

void PlayCourses(const Action& action, const std::vector<Course>& courses, uint64_t dice,
                 const std::filesystem::path& folder) {
    InAnotherProcess(folder, [&] {
        Launch(dice, kFirstDate + kHour);
        Player player(action, dice);
        player.ComeIn();
        OfflineRewardSystem::Take(false);  // or it would come back after the shortest absence
        PlayerDataManager::GetShopProduct()._freeAdsTime = 0;
        player.Play(action.lead);
        PlayerDataManager::Save();
        for (size_t i = 0; const Course& course : courses) {
            std::filesystem::create_directory(course.name);
            std::filesystem::copy("phone", course.name + "/phone", std::filesystem::copy_options::recursive);
            Random::Seed(dice * courses.size() + i++);
            InAnotherProcess(course.name, [&] {
                WriteRecord("before");
                player.Play(course.before);
                player.Play(course);
                player.End(course);
            });
        }
    });
    for (const Course& course : courses) {
        const std::filesystem::path place = folder / course.name;
        if (const auto date = Files::Read(place / "date"))
            InAnotherProcess(place, [&] {
                Launch(dice, std::stod(*date));
                Player player(action, dice);
                player.ComeIn();
                player.End(course);
            });
        std::filesystem::remove_all(place / "phone");
    }
}
