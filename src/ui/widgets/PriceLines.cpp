/*
 * Fills both lines from one currency type and lets CanPay choose the cost's colour. The texts are
 * set once, so Show must run again when the amount changes.
 */
#include "ui/widgets/PriceLines.h"

#include "core/NumberText.h"
#include "data/player/PlayerDataManager.h"
#include "engine/scene/Template.h"
#include "ui/widgets/CurrencyBox.h"
#include "ui/widgets/GameResourceManager.h"

COMPONENT(PriceLines)

void PriceLines::Show(CurrencyType type, uint64_t price) {
    for (Image* icon : icons) icon->sprite = GameResourceManager::GetCurrencyIcon(type);
    owned->text = Utils::GetThousandCommaText(PlayerDataManager::GetCurrency(type));
    cost->text = Utils::GetThousandCommaText(price);
    cost->color = CostColor(CanPay(type, price));
}
