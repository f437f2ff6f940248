// Requests and answers of the gem log, the periodic checker, notices and table versions.
#pragma once

#include <vector>

#include "net/protocol/AccountPackets.h"

// "logs/setCurrencyJewel"
ENUM(eJewelChangeLogType, Consume, Increase)
struct ReqPacketJewelChangeLog : ReqPacketBase {
    int32_t uid = 0;
    int32_t jewel = 0;  // the balance before
    // With the balance before, these give the balance after: jewel 100, spend 30 and gain 0 leave
    // 70.
    int32_t spend = 0, gain = 0;
    std::string desc;
    FIELDS_OF(ReqPacketBase, uid, jewel, spend, gain, desc)
};
// Adds no data of its own, so the code of the base answer is all there is to look at.
struct ResPacketJewelChangeLog : ResPacketBase {};

// "user/checker"
struct NetRequestCheckerData {
    int32_t newPostCount = 0;
    std::optional<ResOptionData> optionData;
    FIELDS(newPostCount, optionData)
};
struct ResPacketChecker : ResPacketBase {
    // Succeeded counts an answer without this as a failure, even when its code is kSuccess.
    std::optional<NetRequestCheckerData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "notice"
struct ReqPacketNotice : ReqPacketBase {
    // Plain text that starts empty, unlike the optional country of ReqRanking.
    std::string country;
    FIELDS_OF(ReqPacketBase, country)
};
struct NoticeData {
    int32_t id = 0;
    std::string posted, country, device, thumbnail, title, desc, link;
    int32_t type = 0;
    std::string start_date, end_date, created, modified;
    FIELDS(id, posted, country, device, thumbnail, title, desc, link, type, start_date, end_date, created, modified)
};
struct ResPacketNoticeData {
    // The list sits one level below data, so reach it through data->notice once data is known to
    // be there.
    std::vector<NoticeData> notice;
    FIELDS(notice)
};
struct ResPacketNotice : ResPacketBase {
    std::optional<ResPacketNoticeData> data;
    FIELDS_OF(ResPacketBase, data)
};

// "spec/getSpecDataVersion"
struct SpecDataVersion {
    int32_t seq = 0;
    std::string table_name;
    int32_t table_version = 0;
    std::string m_date;
    FIELDS(seq, table_name, table_version, m_date)
};
struct ResPacketGetSpecDataVersion : ResPacketBase {
    // A list directly under data, not an optional: Succeeded cannot test it, so check the code and
    // the list separately.
    std::vector<SpecDataVersion> data;
    FIELDS_OF(ResPacketBase, data)
};
