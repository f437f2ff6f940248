#include "engine/script/Script.h"

#include <malloc.h>

#include <iostream>
#include <map>

#include "engine/base/Clock.h"
#include "engine/canvas/TextLayout.h"
#include "engine/canvas/Widgets.h"
#include "engine/platform/Loop.h"
#include "engine/platform/Window.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Tween.h"
#include "engine/script/Census.h"
#include "engine/script/Inspection.h"
#include "engine/script/Monkey.h"
#include "engine/script/Probe.h"

namespace {

constexpr int kFramesPerSecond = 60;

// What follows a command's name, word by word.
class Words {
public:
    explicit Words(std::string_view text) : rest(Trim(text)) {}

    std::string Next(std::string_view what) {
        if (rest.empty()) throw std::runtime_error(std::string(what) + " is missing");
        const std::string_view word = rest.substr(0, rest.find_first_of(" \t"));
        rest = Trim(rest.substr(word.size()));
        return std::string(word);
    }
    double Number() {
        double number = 0;
        Parse(Next("a number"), number);
        if (!std::isfinite(number)) throw std::runtime_error("a number is endless");
        return number;
    }
    int64_t Frames() {
        const double seconds = Number();
        if (seconds < 0 || seconds > 1e9) throw std::runtime_error("no such time can be played");
        return std::llround(seconds * kFramesPerSecond);
    }
    int Nth() {
        int nth = 1;
        if (!rest.empty()) ParseValue(Next(""), nth);
        return nth;
    }
    std::string Rest() { return std::string(std::exchange(rest, {})); }
    void End() const {
        if (!rest.empty()) throw std::runtime_error("'" + std::string(rest) + "' is too much");
    }

private:
    std::string_view rest;
};

// In a window the run keeps the pace of real time, so that it can be watched.
void PlayFrame() {
    if (Window::IsOpen()) Window::Feed();
    Loop::Frame(1.0 / kFramesPerSecond);
    if (Window::IsOpen()) Window::Present();
}

void Play(Words& words) {
    for (int64_t frames = words.Frames(); frames > 0 && !Loop::Quitting(); frames--) PlayFrame();
}

void PlayAtRandom(Words& words) {
    int64_t frames = words.Frames();
    const auto seed = uint64_t(std::abs(words.Number()));
    const std::string rest = words.Rest();
    const auto spared = Split(rest, ' ');
    for (Monkey monkey(seed, {spared.begin(), spared.end()}); frames > 0 && !Loop::Quitting(); frames--) {
        monkey.BeforeFrame();
        PlayFrame();
    }
}

void StayAway(Words& words) {
    const double seconds = double(words.Frames()) / kFramesPerSecond;
    Loop::Pause();
    Clock::Sleep(seconds);
    Loop::Resume();
    PlayFrame();
}

// As a computer whose lid is closed: the game hears nothing of it.
void Sleep(Words& words) {
    Clock::Sleep(double(words.Frames()) / kFramesPerSecond);
    PlayFrame();
}

void PlayUntil(Words& words, const std::function<bool()>& holds, const std::string& failure) {
    for (int64_t frames = words.Frames(); !holds(); PlayFrame())
        if (frames-- == 0 || Loop::Quitting()) throw std::runtime_error(failure);
}

void WaitFor(Words& words, bool visible) {
    const std::string name = words.Next("a name");
    const auto holds = [&] { return (Probe::FindVisible(name) != nullptr) == visible; };
    PlayUntil(words, holds, "'" + name + (visible ? "' did not appear" : "' is still visible"));
}

size_t CountNodes(const Node& node) {
    size_t count = 1;
    for (const auto& child : node.children) count += CountNodes(*child);
    return count;
}

void TakeCensus(Words&) {
    TextLayout::Forget();  // they fill two megabytes and are dropped, over and over, which would hide a leak
    const struct mallinfo2 heap = mallinfo2();
    std::cout << "census " << CountNodes(Scenes::Root()) << " nodes " << Tweens::Count() << " tweens "
              << Census::OfRoutines() << " routines " << Census::OfListeners() << " listeners " << Census::OfRequests()
              << " requests " << heap.uordblks + heap.hblkhd << " bytes " << Clock::scale << " speed" << std::endl;
}

Node& Control(const std::string& name, int nth) {
    if (Node* control = Probe::FindControl(name, nth)) return *control;
    Probe::GetVisible(name, nth);  // says when there is none
    const std::string window = Script::openWindow ? Script::openWindow() : "";
    throw std::runtime_error("'" + name + "' " + Probe::Obstacle(name) +
                             (window.empty() ? "" : ", and " + window + " is open"));
}

void Tap(Words& words) {
    const std::string name = words.Next("a name");
    const int nth = words.Nth();
    while (!Probe::Tap(Control(name, nth))) PlayFrame();
    PlayFrame();
}

void Type(Words& words) {
    Node& node = Control(words.Next("a name"), 1);
    const TextInput* input = node.Get<TextInput>();
    if (!input) throw std::runtime_error("'" + node.name + "' is no input");
    Probe::Tap(node);
    Input::Edit(EditKey::SelectAll);
    Input::Letters("\b" + words.Rest());
    Input::Key("Return", true);
    Input::Key("Return", false);
    PlayFrame();
}

void HoldStick(Words& words) {
    const double x = words.Number();
    Input::HoldAxis({x, words.Number()});
}

void Back(Words&) {
    Input::Back();
    PlayFrame();
}

void Print(Words& words) {
    const std::string name = words.Next("a name");
    Node& node = Probe::GetVisible(name, words.Nth());
    const std::string text = Probe::TextOf(node);
    const Image* image = node.Get<Image>();
    std::cout << (text.empty() && image && image->sprite ? image->sprite.Name() : text) << std::endl;
}

void Shot(Words& words) {
    const std::string file = words.Rest();
    if (file.empty() || !Window::Shot(file)) throw std::runtime_error("cannot write '" + file + "'");
}

void ListNodes(Words&) {
    for (const Node* node : Probe::Visible()) {
        if (node->name.empty() || !node->Parent()) continue;
        for (const Node* above = node->Parent(); above->Parent(); above = above->Parent())
            if (!above->name.empty()) std::cout << "  ";
        std::cout << node->name;
        if (const Rect area = node->Bounds(); node->box)
            for (const double number : {area.x, area.y, area.width, area.height})
                std::cout << ' ' << std::lround(number);
        else std::cout << " at " << node->WorldPosition().x << ' ' << node->WorldPosition().y;
        if (Probe::IsControl(*node)) std::cout << " control";
        if (const std::string text = Probe::OwnText(*node); !text.empty()) std::cout << " \"" << text << '"';
        std::cout << std::endl;
    }
}

void Inspect(Words&) {
    std::string flaws;
    for (const std::string& flaw : InspectScreen()) flaws += "\n  " + flaw;
    if (!flaws.empty()) throw std::runtime_error("the screen has flaws" + flaws);
}

using Command = std::function<void(Words&)>;

std::map<std::string, Command>& Commands() {
    static std::map<std::string, Command> commands = {
        {"run", Play},
        {"monkey", PlayAtRandom},
        {"away", StayAway},
        {"asleep", Sleep},
        {"until", [](Words& words) { WaitFor(words, true); }},
        {"gone", [](Words& words) { WaitFor(words, false); }},
        {"tap", Tap},
        {"stick", HoldStick},
        {"type", Type},
        {"back", Back},
        {"print", Print},
        {"shot", Shot},
        {"nodes", ListNodes},
        {"inspect", Inspect},
        {"census", TakeCensus},
        {"show", [](Words& words) { Script::Show(words.Next("a template")); }},
    };
    return commands;
}

void Do(std::string_view line) {
    if (Loop::Quitting()) throw std::runtime_error("the game has quit");
    Words words(line);
    const auto command = Commands().find(words.Next("a command"));
    if (command == Commands().end()) throw std::runtime_error("there is no such command");
    command->second(words);
    words.End();
}

}  // namespace

void Script::Run(std::string_view text) {
    int number = 0;
    for (const std::string_view line : Split(text, '\n')) {
        number++;
        if (line.empty() || line.starts_with('#')) continue;
        try {
            Do(line);
        } catch (const std::exception& error) {
            throw std::runtime_error("line " + std::to_string(number) + ": " + std::string(line) + ": " + error.what());
        }
    }
}

void Script::Add(const std::string& name, std::function<void(std::string_view rest)> carryOut) {
    Commands()[name] = [carryOut = std::move(carryOut)](Words& words) { carryOut(words.Rest()); };
}

void Script::AddWait(const std::string& name, std::function<bool(double number)> holds) {
    Commands()[name] = [holds = std::move(holds)](Words& words) {
        const double number = words.Number();
        PlayUntil(
            words, [&] { return holds(number); }, "it did not come about in that time");
    };
}

Node* Script::Show(std::string_view name) {
    static Ref<Node> shown;
    if (shown) shown->Destroy();
    Node* built = Resources::Build(name, Scenes::Root());
    shown = built;
    if (built->box && !built->Get<Canvas>()) {
        built->Destroy();
        shown = Resources::Build("engine/Showcase", Scenes::Root());
        built = Resources::Build(name, *shown);
        built->SetActive(true);
    }
    shown->SetActive(true);
    PlayFrame();
    return built;
}
