#include "growth/clovers/PopupCloverBuff.h"

#include "engine/scene/Template.h"
#include "growth/clovers/CellClover.h"
#include "growth/model/Clovers.h"
#include "stage/hud/CvsInGame.h"

COMPONENT(PopupCloverBuff)

void PopupCloverBuff::Created() {
    for (int32_t slot = 0; CellClover * cell : cells) cell->Init(slot++);
}

void PopupCloverBuff::OnOpened() {
    PopupModel::OnOpened();
    bubbleAds->SetActive(!Clovers::AreEndless());
    bubbleEndless->SetActive(Clovers::AreEndless());
}

void PopupCloverBuff::OnClosed() {
    PopupModel::OnClosed();
    CvsInGame::ClearInput();  // which gives the fight the chosen speed, without waiting for the next stage
}
