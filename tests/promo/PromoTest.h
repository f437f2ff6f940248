// The public cross-promotion client against the local service, whose answers a test may replace.
#pragma once

#include <filesystem>

#include "GameTest.h"
#include "engine/io/Storage.h"
#include "promo/crosspromotion/CrossPromotionResources.h"
#include "promo/crosspromotion/CrossPromotionSdk.h"
#include "server/LocalServer.h"
#include "server/PromotionService.h"

namespace Client = Quarix::CrossPromotion;
namespace Sdk = Quarix::CrossPromotion::CrossPromotionSdk;
using Lines = std::vector<std::string>;

// Connects the client to PromotionService within the process and writes down both sides: the
// requests it sends and the events it raises. Start and LoadAndShow empty both lists, so a test
// sees what happens after them.
class PromoTest : public GameTest {
protected:
    static inline const std::string kRoot = "http://127.0.0.1:8787/promotion/", kKey = "secret-key-1234";

    PromoTest() {
        // A request is recorded before its answer is chosen, so replaced answers show up in
        // TakeSteps too. The key is the last step of the path: answers["request"] serves any
        // address that ends in that step.
        Web::AnswerLocally(LocalServer::kAddress, [this](const WebRequest& request) {
            requests.push_back(request);
            if (const auto replaced = answers.find(StepOf(request)); replaced != answers.end()) return replaced->second;
            // Cuts off the query and the host, so that ".../promotion/media/clip.mp4?a=b" becomes
            // "/promotion/media/clip.mp4". The address must contain "/promotion", or substr
            // throws.
            const std::string path =
                request.url.substr(0, request.url.find('?')).substr(request.url.find("/promotion"));
            return PromotionService::Answer(request, path);
        });
        Listen();
    }
    // The handler holds this, so it is taken out before the members it uses are destroyed.
    ~PromoTest() override { Web::AnswerLocally(LocalServer::kAddress, {}); }

    static WebAnswer Answer(std::string body, int status = 200, double delay = 0) {
        return {WebState::Finished, status, {}, std::move(body), "", delay};
    }
    static std::string Media(const std::string& file) { return Files::ReadAsset("promo/media/" + file); }

    // The service names this one ad from now on.
    void Offer(int id, const std::string& type, const std::string& kind, const std::string& file, int skippable = 0) {
        // The values go into the JSON unescaped, so they must not contain quotes or backslashes.
        // The offer holds until answers["request"] is set again or erased.
        answers["request"] = Answer(R"({"data":{"banner":{"ad_id":)" + std::to_string(id) + R"(,"placement_type":")" +
                                    type + R"(","resource_type":")" + kind + R"(","resource_url":")" + kRoot +
                                    "media/" + file + R"(","skippable_after":)" + std::to_string(skippable) + "}}}");
    }

    void Start() {
        Sdk::Initialize(kKey, true);
        // Lets the initialization finish, so that its own events and requests are dropped below.
        Run(0.1);
        events.clear();
        requests.clear();
    }
    void LoadAndShow(Client::AdType type) {
        Sdk::Load(type);
        RunUntil([&] { return Sdk::IsLoaded(type); });
        // Requests sent on loading may still be under way; they have to arrive before the lists
        // are emptied, or they would be taken for part of the show.
        Run(0.1);
        events.clear();
        requests.clear();
        Sdk::Show(type);
    }

    Lines TakeEvents() { return std::exchange(events, {}); }
    Lines TakeSteps() {  // of the requests, once those on their way have arrived
        Run(0.1);
        Lines steps;
        for (const WebRequest& request : std::exchange(requests, {})) steps.push_back(StepOf(request));
        return steps;
    }
    Lines StoredFiles() const {
        Lines names;
        // Names come without their folders and in no fixed order, so compare them with Contains
        // rather than as a list.
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.is_regular_file()) names.push_back(entry.path().filename());
        return names;
    }

    std::map<std::string, WebAnswer> answers;  // by the last step of the path
    std::vector<WebRequest> requests;
    Lines events;

private:
    static std::string StepOf(const WebRequest& request) {
        // The empty step appended gives the path a final slash, which parent_path removes again,
        // so "a/request" and "a/request/" both yield "request". The query goes first, as it may
        // hold slashes of its own.
        return (std::filesystem::path(request.url.substr(0, request.url.find('?'))) / "").parent_path().filename();
    }

    void Listen() {
        auto& all = Client::CrossPromotionCallbacks;
        Mortal* owner = Make<Component>();
        // Takes whatever arguments an event passes, so one helper fits them all. The text is
        // copied, since the listener outlives this call.
        const auto tell = [this](std::string text) { return [=, this](const auto&...) { events.push_back(text); }; };
        const auto tellError = [this](const auto& error) {
            events.push_back(std::string(NameOf(error.ErrorType)) + ": " + error.Message);
        };
        all.OnInitializedEvent.Add(owner, tell("initialized"));
        all.OnInitializeFailedEvent.Add(owner, tellError);
        // The three types write the same words, so a test that uses two types at once can't tell
        // their events apart.
        for (Client::AdEvents* type : {&all.Banner, &all.Interstitial, &all.Reward}) {
            type->OnLoadedEvent.Add(owner, tell("loaded"));
            type->OnLoadFailedEvent.Add(owner, tellError);
            type->OnDisplayFinishedEvent.Add(owner, tell("finished"));
            type->OnDisplayClosedEvent.Add(owner, tell("closed"));
            type->OnFallbackEvent.Add(owner, tell("fallback"));
        }
    }
};
