// The transport of the cross-promotion client: one web request for each call, and nothing is tried again.
#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/io/Web.h"

namespace Quarix::CrossPromotion {

using Parameters = std::vector<std::pair<std::string, std::string>>;  // in the order in which they are sent

namespace ServerNetwork {

// Exactly one of the two is called. No connection, no answer in time and a status from 400 on are failures.
struct Callbacks {
    std::function<void(const std::string& body)> success;
    std::function<void(const std::string& error, const std::string& body)> failure;
};

// `timeOut` is in seconds. The log never shows the whole value of the parameter "key".
void GetRequest(const std::string& url, const Parameters& parameters, int timeOut, Callbacks callbacks);
// As a JSON object of texts; `nested`, if there are any, follow as its member "params".
void PutRequest(const std::string& url, const Parameters& parameters, const Parameters& nested, int timeOut,
                Callbacks callbacks);
void PostRequest(const std::string& url, const Parameters& parameters, int timeOut, Callbacks callbacks);  // as a form
void SendWebRequest(WebRequest webRequest, Callbacks callbacks);

}  // namespace ServerNetwork
}  // namespace Quarix::CrossPromotion
