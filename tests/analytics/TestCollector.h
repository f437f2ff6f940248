// Takes the place of every server, notes what reaches it, and answers as it is told.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Clock.h"
#include "engine/io/Web.h"
#include "server/LocalServer.h"

struct TestCollector {
    struct Received : WebRequest {
        double gameTime;
    };

    TestCollector() {
        Web::AnswerLocally(LocalServer::kAddress, [this](const WebRequest& request) {
            received.push_back({request, Clock::game});
            WebAnswer answer;
            answer.state = WebState::Finished;
            answer.status = status;
            answer.body = request.url.ends_with("/spec.php") ? settings : reply;
            answer.delay = delay;
            return answer;
        });
    }
    ~TestCollector() {
        Web::CancelAll();
        Web::AnswerLocally(LocalServer::kAddress, {});
    }

    // The bodies that hold this text, of the requests to an address that ends so.
    std::vector<std::string> Bodies(std::string_view path, std::string_view holding = "") const {
        std::vector<std::string> bodies;
        for (const Received& request : received)
            if (request.url.ends_with(path) && request.body.find(holding) != std::string::npos)
                bodies.push_back(request.body);
        return bodies;
    }

    int status = 200;
    double delay = 0;
    std::string settings = "{}", reply = "{}";  // to the request for the settings, and to all others
    std::vector<Received> received;
};
