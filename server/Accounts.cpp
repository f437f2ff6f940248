/*
 * Keeps the players in one list, reads it from its file and finds accounts by number, token or
 * sign-in. Secrets are digested both when they are added and when they are looked for, so digests
 * are compared with digests. Accounts are handed out as pointers into the list, which hold only
 * until it grows or shrinks.
 */
#include "server/Accounts.h"

#include <cmath>

#include "engine/base/Codecs.h"
#include "engine/base/Faults.h"
#include "engine/io/Storage.h"

static std::string DigestOf(std::string_view secret) { return Codecs::Hex(Codecs::Sha256(secret)); }

void Secrets::Add(std::string_view secret) {
    // A known secret keeps its place, so its age counts from the first time it was added, not from
    // its last use.
    if (Has(secret)) return;
    if (digests.size() == kMost) digests.erase(digests.begin());
    digests.push_back(DigestOf(secret));
}

bool Secrets::Has(std::string_view secret) const { return std::ranges::count(digests, DigestOf(secret)) > 0; }

void Secrets::EndOlder(std::string_view secret) {
    // The named secret and the later ones stay. Were it absent, the search would give the end and
    // all would go.
    digests.erase(digests.begin(), std::ranges::find(digests, DigestOf(secret)));
}

void Account::Save(RawJson record, double now) {
    userData = std::move(record);
    // In whole milliseconds. With a last stamp of 100.000 and a clock at 100.0002 or earlier, the
    // result is 100.001.
    timeStamp = std::max(std::round(now * 1000), std::round(timeStamp * 1000) + 1) / 1000;
}

void Account::AddPost(ResPacketGetPostData post) {
    post.id = ++lastPostId;
    post.uid = uid;
    posts.push_back(std::move(post));
}

Accounts Accounts::Load(const std::string& file) {
    const auto text = Files::Read(file);
    if (!text && !Files::Exists(file)) return {};
    try {
        Accounts accounts;
        FromJson(text.value_or(""), accounts);
        return accounts;
    } catch (const std::exception& error) {
        Faults::Log(file + " cannot be read (" + error.what() + "): kept as " + Files::KeepAside(file));
        return {};
    }
}

Account& Accounts::Create(double now) {
    Account& account = list.emplace_back();
    account.uid = ++lastUid;
    account.nickname = "User" + std::to_string(account.uid);
    account.created = std::floor(now);
    return account;
}

Account* Accounts::WithUid(int32_t uid) {
    return Find([&](const Account& account) { return account.uid == uid; });
}

Account* Accounts::WithToken(std::string_view token) {
    return Find([&](const Account& account) { return account.tokens.Has(token); });
}

Account* Accounts::WithSignIn(const std::string& platform, std::string_view id) {
    // The platform is tested first, since at() throws for one that the account has never used.
    return Find(
        [&](const Account& account) { return account.keys.contains(platform) && account.keys.at(platform).Has(id); });
}
