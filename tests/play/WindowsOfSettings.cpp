// The panels of the settings, and the battery saver.
#include "Windows.h"

namespace {

void TapInSettings(const std::string& lines) { Script::Run("open Settings\nrun 1\n" + lines + "\nrun 1"); }

const Views views{
    {"Settings_Sync", [] { TapInSettings("tap buttonSync"); }},
    {"Settings_SyncKey", [] { TapInSettings("tap buttonGetSyncKey"); }},
    {"DeleteAccount_Input", [] { TapInSettings("tap buttonDeleteAccount\nrun 1\ntap buttonOpenInputRect"); }},
    {"SafeMode", [] { TapInSettings("tap buttonSafeMode"); }},
};

}  // namespace
