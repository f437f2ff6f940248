/*
 * Runs the mailbox window with its posts and its notices. Opening draws the posts already held and
 * then asks for an update; OnUpdatePosts leads back to UpdateView, which lifts the loading cover
 * and fills the cells again. A claimed post goes through PostHandler under the same cover. Notices
 * are refreshed on their own, at opening and when the notice window closes.
 */
#include "progression/mail/PopupInbox.h"

#include <algorithm>

#include "data/Localize.h"
#include "data/spec/SpecDataManager.h"
#include "net/protocol/PostPackets.h"
#include "net/protocol/SingleRequest.h"
#include "progression/mail/ContentNote.h"
#include "progression/model/Notes.h"
#include "progression/model/PostRewards.h"
#include "progression/model/ProgressionSpecs.h"
#include "rules/Online.h"
#include "ui/frame/CommonLoading.h"
#include "ui/rewards/CellReward.h"
#include "ui/stack/PopupManager.h"
#include "ui/widgets/SelectGroup.h"
#include "ui/widgets/UIExtensions.h"

COMPONENT(PopupInbox)
COMPONENT(CellPost)

// The post's flags take the places {0}, {1} and so on.
static std::string MessageOf(const ResPacketGetPostData& post) {
    return FormatList(ToLocalizedString(post.message), std::vector<TextValue>(post.flag.begin(), post.flag.end()), ",");
}

// ---- The window

void PopupInbox::Created() {
    PostHandler::OnUpdatePosts.Add(this, [this] { UpdateView(); });
    PopupManager::GetPopup(PopupType::PopupNoti)->OnPopupClosed.Add(this, [this] { RefreshNoteCells(); });
}

void PopupInbox::OnOpened() {
    PopupModel::OnOpened();
    // Tabs count from 1: an index of 0 becomes the first tab, and a tab chosen earlier is kept.
    selectGroup->ForceMove(std::max(1, selectGroup->CurrentSelectedTabIndex));
    UpdateView();
    RefreshNoteCells();
    // This must follow UpdateView, which would lift the cover again.
    if (PostHandler::UpdatePosts()) CommonLoading::SetActive(true, SingleRequest::kTimeLimit);
}

void PopupInbox::OnClosed() {
    PopupModel::OnClosed();
    CommonLoading::SetActive(false);
    Notes::NoteViewCheck();
    PostHandler::PostViewCheck();
}

void PopupInbox::UpdateView() {
    // The listener stays on while the window is shut. Such an update can be skipped, because
    // OnOpened draws everything anew.
    if (!IsOpened()) return;
    CommonLoading::SetActive(false);
    goNoMail->SetActive(!PostHandler::AnyWaiting());
    BindCells(cellPost, PostHandler::GetPosts(), [](CellPost& cell, const Post& post) { cell.Init(post); });
    PostHandler::PostViewCheck();
}

void PopupInbox::RefreshNoteCells() {
    // auto makes a copy, so reversing it leaves the source list in its own order.
    auto newestFirst = SpecDataManager::GetNoteSpecDatas();
    std::ranges::reverse(newestFirst);
    BindCells(cellNote, newestFirst, [](CellNote& cell, const NoteSpecData* note) { cell.Init(*note); });
    Notes::NoteViewCheck();
}

// ---- A post

void CellPost::Created() {
    buttonClaim->onClick += [this] { OnClickClaim(); };
}

void CellPost::Init(const Post& post) {
    postData = post;
    txtDesc->text = MessageOf(*post);
    const std::optional<RewardData> reward = PostRewards::RewardDataConvert(*post);
    // A post without a convertible reward, or with one of type None, shows the parcel instead. The
    // return below then keeps an empty reward from being read.
    const bool pictured = reward && reward->itemType != eItemType::None;
    cellReward->node->SetActive(pictured);
    parcel->SetActive(!pictured);
    if (!pictured) return;
    cellReward->Init(*reward, false, false, true);
    if (reward->itemType == eItemType::Eq) cellReward->txtCnt->text = "";
}

void CellPost::OnClickClaim() {
    if (!Utils::NetWorkCheck(true)) return;
    PostHandler::Claim(postData);
    // The cover goes up only if a claim is really under way after the call.
    if (PostHandler::IsClaiming()) CommonLoading::SetActive(true, SingleRequest::kTimeLimit);
}
