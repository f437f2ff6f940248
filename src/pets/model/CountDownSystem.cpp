/*
 * Compares each purification slot with the reminder last scheduled for it, and reschedules or
 * cancels where the two differ. The same pass sets the red dots, for cages that are ready and for
 * free slots that a held cage could use. The reminders are kept in memory by slot, and slots count
 * from 1.
 */
#include "pets/model/CountDownSystem.h"

#include <array>

#include "analytics/notifications/NotificationManager.h"
#include "data/GameHost.h"
#include "data/Localize.h"
#include "data/player/PlayerDataManager.h"
#include "data/player/PlayerRecords.h"
#include "data/spec/SpecDataManager.h"
#include "pets/model/Purification.h"

namespace {

using Player = PlayerDataManager;

struct Reminder {
    int32_t id = NotificationManager::kNone;
    std::string target;  // the end that it was scheduled for
    std::string text;    // in the language of that moment
};
std::array<Reminder, Purification::kSlots> reminders;

// One that the device has refused is asked for again each time.
void KeepReminder(Reminder& reminder, const PetBoxItem* cage) {
    // An empty slot and a cage that isn't counting down both give 0, which cancels whatever was
    // scheduled.
    const double left = cage && cage->State() == CountDownState::UPDATE ? cage->RemainedTime().TotalSeconds() : 0;
    const bool wanted = left > 0 && left > SpecDataManager::GetOptionValue("LOCAL_PUSH_MIN_THRESHOLD");
    const std::string text = ToLocalizedString("purification_complete");
    if (reminder.id != NotificationManager::kNone) {
        // A shortened countdown changes the target and a switch of language changes the text;
        // either one leads to a new reminder. The cage can't be null here, because wanted needs
        // time left.
        if (wanted && reminder.target == cage->targetDateTimeString && reminder.text == text) return;
        NotificationManager::CancelNotificationId(reminder.id);
    }
    reminder = {};
    if (wanted)
        reminder = {NotificationManager::SendNotification("", text, int64_t(left)), cage->targetDateTimeString, text};
}

}  // namespace

void CountDownSystem::UpdateSystem() {
    // The slot number moves on only in the last statement, so the earlier calls see the same slot.
    for (int slot = 1; Reminder & reminder : reminders) {
        const auto cage = Player::GetPurifyingSlot(slot);
        KeepReminder(reminder, cage.get());
        GameHost::SetNotification(ReadyDot(slot++), cage && cage->State() == CountDownState::EXPIRE);
    }
    // Reminders and ready dots are kept up even before pets are opened; only the free dots wait
    // for that.
    if (!Player::GetOption().petOpened) return;
    const bool anyWaits = !Purification::HeldCages().empty();
    for (const int slot : Player::GetAvailablePurificationSlotIndexes())
        GameHost::SetNotification(FreeDot(slot), anyWaits);
}

std::string CountDownSystem::FreeDot(int slot) { return Format("pet/box/{0}", slot); }

std::string CountDownSystem::ReadyDot(int slot) { return Format("pet_check/box/{0}", slot); }
