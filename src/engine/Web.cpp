#include "engine/Web.h"

#include <algorithm>
#include <cctype>
#include <memory>

#include "engine/Faults.h"

std::string WebAnswer::Header(std::string_view name) const {
    for (const auto& [key, value] : headers)
        if (std::ranges::equal(key, name, {}, ::tolower, ::tolower)) return value;
    return "";
}

int Web::Send(WebRequest, Component*, std::function<void(const WebAnswer&)>) { return 0; }
int Web::Send(WebRequest, std::function<void(const WebAnswer&)>) { return 0; }
void Web::Cancel(int) {}
void Web::CancelAll() {}
Reachability Web::Reachable() { return Reachability::LocalNetwork; }
void Web::SetReachable(Reachability) {}
void Web::AnswerLocally(std::string, Answerer) {}
void Web::RunFrame() {}
