/*
 * Picks the picture and label by whether the player is free of advertisements, and sets them anew
 * when shown and whenever the open windows change.
 */
#include "ads/AdSign.h"

#include "ads/AdNetworkManager.h"
#include "data/Localize.h"
#include "engine/canvas/Widgets.h"
#include "engine/scene/Template.h"
#include "ui/stack/PopupManager.h"

COMPONENT(AdSign)

std::string_view AdSign::Picture() { return AdNetworkManager::IsAdFree() ? "mileage_gift" : "ad_screen"; }

// What is bought over an open window may end the advertisements.
void AdSign::Created() {
    PopupManager::OnChanged.Add(this, [this] { Refresh(); });
}

void AdSign::Refresh() {
    // The node may carry a picture, a button or both, and what is absent is skipped.
    if (Image* picture = node->Get<Image>()) picture->sprite = Sprite(Picture());
    Button* button = node->Get<Button>();
    if (!button) return;
    button->icon = Sprite(Picture());
    button->text = ToLocalizedString(AdNetworkManager::IsAdFree() ? "shop_free" : "ad_watch");
}
