// What the local server remembers of its players.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "net/protocol/PostPackets.h"
#include "net/protocol/RankingPackets.h"

// Texts that prove who is asking. Only their digests are kept, so the state file gives none of them away.
struct Secrets {
    static constexpr size_t kMost = 16;  // then the oldest one ends

    void Add(std::string_view secret);
    bool Has(std::string_view secret) const;
    void EndOlder(std::string_view secret);  // than this one, which is there

    std::vector<std::string> digests;
    FIELDS(digests)
};

struct Account {
    int32_t uid = 0;
    std::map<std::string, Secrets> keys;  // the sign-ins, by platform
    Secrets tokens;                       // of the sign-in that is served, and of later ones
    Secrets devices, syncKeys;
    std::string nickname, teamname;
    double created = 0;
    int32_t level = 0;
    RawJson userData;  // the saved record as it came
    double timeStamp = 0;
    std::vector<ResPacketGetPostData> posts;
    int32_t lastPostId = 0;
    std::vector<std::string> usedCoupons;
    int32_t score = 0;
    EquipmentData equipments;
    int32_t closedRankingDays = 0;
    FIELDS(uid, keys, tokens, devices, syncKeys, nickname, teamname, created, level, userData, timeStamp, posts,
           lastPostId, usedCoupons, score, equipments, closedRankingDays)

    bool HasSave() const { return userData.text.starts_with('{'); }
    void Save(RawJson record, double now);  // with a time stamp that is greater than the last one
    void AddPost(ResPacketGetPostData post);
};

struct Accounts {
    int32_t lastUid = 1000000;
    std::vector<Account> list;
    FIELDS(lastUid, list)

    static Accounts Load(const std::string& file);  // a damaged file is kept aside; a failed read throws
    Account& Create(double now);

    // Null: there is none.
    template <class Test>
    Account* Find(Test test) {
        const auto found = std::ranges::find_if(list, test);
        return found == list.end() ? nullptr : &*found;
    }
    Account* WithUid(int32_t uid);
    Account* WithToken(std::string_view token);
    Account* WithSignIn(const std::string& platform, std::string_view id);
};
