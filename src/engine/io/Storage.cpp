#include "engine/io/Storage.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <charconv>
#include <chrono>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <memory>
#include <mutex>
#include <system_error>

#include "engine/base/Clock.h"
#include "engine/base/Codecs.h"
#include "engine/base/Faults.h"
#include "engine/base/Fields.h"
#include "engine/base/Text.h"
#include "engine/io/JobThread.h"

namespace fs = std::filesystem;
using namespace std::chrono_literals;

static std::string root;
static std::string deviceId;  // empty until it is first asked for

static std::string DefaultRoot() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder == '/')
        return folder + std::string("/emberwake");
    const char* home = std::getenv("HOME");
    return std::string(home ? home : ".") + "/.local/share/emberwake";
}

// Closes a file descriptor at the end of its scope.
struct OpenFile {
    explicit OpenFile(const std::string& path, int flags, mode_t mode = 0600)
        : number(open(path.c_str(), flags | O_CLOEXEC, mode)) {}
    ~OpenFile() {
        if (number >= 0) close(number);
    }
    bool WriteAll(std::string_view text) const {
        while (!text.empty()) {
            const ssize_t count = write(number, text.data(), text.size());
            if (count < 0 && errno == EINTR) continue;
            if (count <= 0) return false;
            text.remove_prefix(size_t(count));
        }
        return fsync(number) == 0;
    }
    const int number;
};

// ---- Writes that nobody waits for

struct LateWrite {
    std::string path;
    std::shared_future<bool> done;
};
static std::mutex lateWritesLock;  // other threads read files, too
static std::vector<LateWrite> lateWrites;

static bool IsDone(const std::shared_future<bool>& write) { return write.wait_for(0s) == std::future_status::ready; }

static void Note(LateWrite write) {
    const std::lock_guard lock(lateWritesLock);
    std::erase_if(lateWrites, [](const LateWrite& earlier) { return IsDone(earlier.done); });
    lateWrites.push_back(std::move(write));
}

// `place` is a file, or a folder with all that it holds; "" is everywhere.
static void AwaitWritesTo(std::string_view place) {
    std::vector<LateWrite> awaited;
    {
        const std::lock_guard lock(lateWritesLock);
        std::ranges::copy_if(lateWrites, std::back_inserter(awaited),
                             [&](const LateWrite& write) { return write.path.starts_with(place); });
    }
    for (const LateWrite& write : awaited) write.done.wait();
}

// ---- Files

void Files::SetDataFolder(const std::string& folder) {
    umask(0077);  // whoever could read the device's id in one of the game's files could sign in with it
    root = folder;
    deviceId.clear();
    Preferences().Load();
    EncryptedPreferences().Load();
}

// The system lets go of the lock however the process ends, so a kill leaves nothing to clear away.
void Files::Lock(const std::string& folder) {
    static std::map<std::string, OpenFile> locks;
    fs::create_directories(folder);
    locks.erase(folder);
    const OpenFile& lock = locks.try_emplace(folder, folder + "/lock", O_WRONLY | O_CREAT).first->second;
    if (lock.number >= 0 && flock(lock.number, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK)
        throw std::runtime_error("another game or server is already running on " + folder);
    if (lock.number < 0 || !lock.WriteAll("\n"))
        throw std::runtime_error("cannot save in " + folder + ": " + std::strerror(errno));
}

void Files::ClaimDataFolder(const std::string& folder) {
    Lock(folder);
    SetDataFolder(folder);
    DeviceId();
}

std::string Files::Root() {
    if (root.empty()) root = DefaultRoot();
    return root;
}

std::string Files::DataFolder() { return Root() + "/client"; }

std::string Files::Asset(std::string_view name) {
    static const std::string folder = [] {
        if (const char* set = std::getenv("EMBERWAKE_ASSETS")) return std::string(set);
        std::error_code error;  // beside the program, or above it (build/release/emberwake)
        for (fs::path at = fs::read_symlink("/proc/self/exe", error).parent_path(); at.has_relative_path();
             at = at.parent_path())
            if (fs::is_directory(at / "assets", error)) return (at / "assets").string();
        return std::string("assets");
    }();
    return folder + "/" + std::string(name);
}

std::string Files::ReadAsset(std::string_view name) {
    if (auto text = Read(Asset(name))) return std::move(*text);
    throw std::runtime_error("cannot read " + Asset(name));
}

bool Files::Exists(const std::string& path) {
    AwaitWritesTo(path);
    std::error_code error;
    return fs::exists(path, error);
}

std::optional<std::string> Files::Read(const std::string& path) {
    AwaitWritesTo(path);
    const auto failure = [&] { return std::system_error(errno, std::generic_category(), "cannot read " + path); };
    const OpenFile file(path, O_RDONLY);
    if (file.number < 0 && (errno == ENOENT || errno == ENOTDIR)) return std::nullopt;
    if (file.number < 0) throw failure();
    std::string text;
    for (char block[16384];;) {
        const ssize_t count = read(file.number, block, sizeof block);
        if (count == 0) return text;
        if (count > 0) text.append(block, size_t(count));
        else if (errno == EISDIR) return std::nullopt;
        else if (errno != EINTR) throw failure();
    }
}

std::optional<std::string> Files::TryRead(const std::string& path) try {
    return Read(path);
} catch (const std::system_error&) {
    return std::nullopt;
}

// Answers the reason of a failure, or 0. Safe on any thread.
static int Replace(const std::string& path, std::string_view text) {
    const fs::path folder = fs::path(path).parent_path();
    const std::string fresh = path + ".new";
    std::error_code error;
    if (!folder.empty()) fs::create_directories(folder, error);
    {
        const OpenFile file(fresh, O_WRONLY | O_CREAT | O_TRUNC);
        if (file.number < 0 || !file.WriteAll(text) || std::rename(fresh.c_str(), path.c_str()) != 0) {
            const int reason = errno != 0 ? errno : EIO;
            fs::remove(fresh, error);
            return reason;
        }
    }
    const OpenFile directory(folder.empty() ? "." : folder.string(), O_RDONLY | O_DIRECTORY);
    if (directory.number >= 0) fsync(directory.number);  // or the new name may be lost with the power
    return 0;
}

bool Files::Write(const std::string& path, std::string_view text) {
    AwaitWritesTo("");
    const int reason = Replace(path, text);
    if (reason != 0) Faults::Log("cannot write " + path + ": " + std::strerror(reason));
    return reason == 0;
}

// Under a driven clock the write ends within the call, so that each run of a script finds the same files.
std::shared_future<bool> Files::WriteLater(std::string path, std::string text) {
    static JobThread thread;
    const auto write = std::make_shared<std::packaged_task<bool()>>(
        [path, text = std::move(text)] { return Replace(path, text) == 0; });
    const std::shared_future<bool> done = write->get_future();
    Note({std::move(path), done});
    if (Clock::Driven()) (*write)();
    else thread.Add([write] { (*write)(); });
    return done;
}

void Files::Delete(const std::string& path) {
    AwaitWritesTo(path);
    std::error_code error;
    fs::remove(path, error);
}

void Files::DeleteFolder(const std::string& path) {
    AwaitWritesTo(path);
    std::error_code error;
    fs::remove_all(path, error);
}

std::string Files::KeepAside(const std::string& path) {
    AwaitWritesTo(path);
    std::string aside;
    for (int i = 1; aside.empty() || Exists(aside); i++) aside = path + ".damaged" + std::to_string(i);
    std::error_code error;
    fs::rename(path, aside, error);
    return aside;
}

// The id is the only way back to a guest's account, so it stands in two places, and each restores the other. The sealed
// copy is believed first: it cannot have been altered.
static std::string LoadDeviceId() {
    constexpr std::string_view kCopyKey = "device_id";
    constexpr size_t kLongest = 64;
    const std::string path = Files::Root() + "/device";
    const std::string inFile = Files::Read(path).value_or(""), copy = EncryptedPreferences().Text(kCopyKey);
    const std::string named(Trim(inFile));  // an editor may have ended the line
    const bool isNamed = !named.empty() && named.size() <= kLongest;
    const std::string id = !copy.empty() ? copy : isNamed ? named : Codecs::Hex(Codecs::RandomBytes(16));
    if (id != inFile) {
        if (Files::Exists(path)) Files::KeepAside(path);
        if (!Files::Write(path, id) && copy.empty()) throw std::runtime_error("cannot store the device id in " + path);
    }
    if (id != copy) EncryptedPreferences().Set(kCopyKey, id);
    return id;
}

std::string Files::DeviceId() {
    if (deviceId.empty()) deviceId = LoadDeviceId();
    return deviceId;
}

// ---- Preferences

struct StoredTexts {
    std::map<std::string, std::string> values;
    FIELDS(values)
};

// The key of the encrypted preferences: made at the first use, readable only by the user.
static std::string PreferencesKey() {
    const std::string path = Files::Root() + "/key";
    if (const auto key = Files::Read(path); key && key->size() == 32) return *key;
    if (Files::Exists(path)) Files::KeepAside(path);
    const std::string key = Codecs::RandomBytes(32);
    if (!Files::Write(path, key)) throw std::runtime_error("a key that is not stored opens nothing later");
    return key;
}

// A read that fails throws and leaves the store unloaded, so that nothing is written over a file that may be intact.
void KeyStore::Load() {
    values.clear();
    changed = failed = loaded = false;
    later = {};
    const std::string path = Path();
    std::optional<std::string> text = Files::Read(path);
    const std::string key = text && encrypted ? PreferencesKey() : "";
    loaded = true;
    if (!text && !Files::Exists(path)) return;
    try {
        if (!text) throw std::runtime_error("it is no file");
        if (encrypted) text = Codecs::Open(*text, key);
        if (!text) throw std::runtime_error("not written with this device's key, or torn");
        StoredTexts stored;
        FromJson(*text, stored);
        values.insert(stored.values.begin(), stored.values.end());
    } catch (const std::exception& error) {
        Faults::Log(path + " cannot be read (" + error.what() + "): kept as " + Files::KeepAside(path));
    }
}

void KeyStore::Ready() const {
    if (!loaded) const_cast<KeyStore*>(this)->Load();
}

std::string KeyStore::Path() const { return Files::DataFolder() + "/" + file; }

std::string KeyStore::Written() const {
    StoredTexts stored;
    stored.values.insert(values.begin(), values.end());
    const std::string text = ToJson(stored);
    return encrypted ? Codecs::Seal(text, PreferencesKey()) : text;
}

bool KeyStore::Flush() {
    if (later.valid()) later.wait();
    if (!HasFailed() && !changed) return true;
    failed = true;
    Faults::Guard(file, "Flush", [this] { failed = changed = !Files::Write(Path(), Written()); });
    return !failed;
}

void KeyStore::FlushLater() {
    if (!HasFailed() && !changed) return;
    failed = true;
    Faults::Guard(file, "FlushLater", [this] {
        later = Files::WriteLater(Path(), Written());
        failed = changed = false;
    });
}

bool KeyStore::HasFailed() {
    if (later.valid() && IsDone(later)) failed = !std::exchange(later, {}).get();
    return failed;
}

bool KeyStore::Has(std::string_view key) const {
    Ready();
    return values.find(key) != values.end();
}

std::string KeyStore::Text(std::string_view key, std::string_view missing) const {
    Ready();
    const auto found = values.find(key);
    return std::string(found == values.end() || found->second.empty() ? missing : std::string_view(found->second));
}

template <class T>
static T ReadNumber(const std::string& text, T missing) {
    T value{};
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && !text.empty() ? value : missing;
}

int32_t KeyStore::Int(std::string_view key, int32_t missing) const { return ReadNumber(Text(key), missing); }
double KeyStore::Double(std::string_view key, double missing) const { return ReadNumber(Text(key), missing); }

void KeyStore::Set(std::string_view key, std::string_view text) {
    Ready();
    std::string& value = values[std::string(key)];
    value = text;
    changed = true;
}

template <class T>
static std::string WriteNumber(T value) {
    char text[32];
    return std::string(text, std::to_chars(text, text + sizeof text, value).ptr);
}

void KeyStore::Set(std::string_view key, int32_t value) { Set(key, WriteNumber(value)); }
void KeyStore::Set(std::string_view key, float value) { Set(key, WriteNumber(value)); }
void KeyStore::Set(std::string_view key, double value) { Set(key, WriteNumber(value)); }

void KeyStore::Delete(std::string_view key) {
    Ready();
    if (const auto found = values.find(key); found != values.end()) {
        values.erase(found);
        changed = true;
    }
}

void KeyStore::DeleteAll() {
    Ready();
    changed = changed || !values.empty();
    values.clear();
}

KeyStore& Preferences() {
    static KeyStore store("preferences", false);
    return store;
}

KeyStore& EncryptedPreferences() {
    static KeyStore store("records", true);
    return store;
}
