// When each special offer is made: docs/offers.md.
#pragma once

namespace OfferRules {

// Starts every offer that is due. The caller chooses a moment at which a window may open.
void CheckPackageShow();
void CheckPackageExpireShow();  // its first step: unbought gear and pet offers come back

// The summer promotion's first showing is held back until the old summer window closes after a throw of the dice.
bool HoldBackSummerPromotion();  // true once on a device
void TellSummerPromotion();      // the window has closed
void SettleSummerPromotion();    // it does not open by itself any more

}  // namespace OfferRules
