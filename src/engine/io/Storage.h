// What stays on the device. Every write goes to a new file that is flushed and then renamed; a text that makes no sense
// is kept aside, never overwritten. An error while reading is not damage: it throws, and the file stays where it is.
// Files are written in the order of the calls, and whoever touches one that is still to be written waits for it.
#pragma once

#include <cstdint>
#include <future>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Files {
void SetDataFolder(const std::string& folder);  // client/, server/ and the device id stand in it
// For this process alone, until it ends. Both throw when another has the folder, or when it cannot be written.
void ClaimDataFolder(const std::string& folder);  // sets it, too
void Lock(const std::string& folder);
std::string DataFolder();  // …/client
std::string Root();
std::string Asset(std::string_view name);      // the full path of a file in assets/
std::string ReadAsset(std::string_view name);  // a missing one throws
bool Exists(const std::string& path);
std::optional<std::string> Read(const std::string& path);     // none: there is no such file; any other error throws
std::optional<std::string> TryRead(const std::string& path);  // none on any error: for caches and the like
bool Write(const std::string& path, std::string_view text);   // false: the old file is as it was; the reason is logged
// On a thread, for those whom a slow disk must not hold up. A failure is not logged: write again where it can be told.
std::shared_future<bool> WriteLater(std::string path, std::string text);
void Delete(const std::string& path);
void DeleteFolder(const std::string& path);
std::string KeepAside(const std::string& path);  // renames it; returns the new name
std::string DeviceId();  // read once a run; throws when it cannot be read, or a new one cannot be stored
}  // namespace Files

// Texts by key in one file. A value is visible at once; the file follows at a flush, at a pause and at quit.
class KeyStore {
public:
    KeyStore(std::string file, bool encrypted) : file(std::move(file)), encrypted(encrypted) {}

    bool Has(std::string_view key) const;
    std::string Text(std::string_view key, std::string_view missing = "") const;  // an empty text reads as missing
    int32_t Int(std::string_view key, int32_t missing = 0) const;
    double Double(std::string_view key, double missing = 0) const;
    void Set(std::string_view key, std::string_view text);
    void Set(std::string_view key, const char* text) { Set(key, std::string_view(text)); }
    void Set(std::string_view key, int32_t value);
    void Set(std::string_view key, float value);
    void Set(std::string_view key, double value);
    void Delete(std::string_view key);
    void DeleteAll();
    bool Flush();       // false: the file is as it was
    void FlushLater();  // nobody waits for the disk, and `HasFailed` tells of an error
    bool HasFailed();   // the last flush that has ended; the next one repeats it
    void Load();        // again from the file

private:
    void Ready() const;
    std::string Path() const;
    std::string Written() const;
    const std::string file;
    const bool encrypted;
    mutable std::map<std::string, std::string, std::less<>> values;
    mutable bool loaded = false;
    bool changed = false, failed = false;
    std::shared_future<bool> later;  // until its outcome is known
};

KeyStore& Preferences();           // plain
KeyStore& EncryptedPreferences();  // AES-GCM; the key in a file that only the user can read
