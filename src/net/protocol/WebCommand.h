// One request on its way: it is packed for the web client, unpacks the answer and delivers it.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/io/Web.h"
#include "net/protocol/NetReqCompleteHandler.h"
#include "net/protocol/Routes.h"

class WebCommandBase {
public:
    WebCommandBase(std::string_view subUrl, unsigned rules);
    virtual ~WebCommandBase() = default;

    WebRequest Pack() const;                                   // throws when the request cannot be written
    virtual void Complete(std::string_view answer) const = 0;  // an empty or unreadable answer is delivered as none

protected:
    virtual std::string RequestString() const = 0;
    bool UnPack(std::string_view answer, const RecordType& type, void* res) const;
    bool StopsTheGame(const ResPacketBase& res) const;
    static void StopTheGame(const ResPacketBase& res);
    static void StopTheGame(const ResPacketVersionCheck& res);

private:
    void PackBody(WebRequest& request) const;

    const std::string subUrl;
    const unsigned rules;
    const std::string bearerToken;  // as it was when the command was made
};

template <class Req, class Res>
class WebCommand : public WebCommandBase {
public:
    WebCommand(Route<Req, Res> route, Req req, NetReqCompleteHandler<Res> onComplete)
        : WebCommandBase(route.subUrl, route.rules), req(std::move(req)), onComplete(std::move(onComplete)) {}

    void Complete(std::string_view answer) const override {
        Res res;
        if (!UnPack(answer, RecordOf<Res>(), &res)) onComplete(nullptr);
        else if (StopsTheGame(res)) StopTheGame(res);
        else onComplete(&res);
    }

private:
    std::string RequestString() const override { return ToJson(req); }

    const Req req;
    const NetReqCompleteHandler<Res> onComplete;
};
