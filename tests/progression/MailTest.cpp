// Claiming posts and notices, and the single request behind the claims.
#include "PlayerTest.h"
#include "net/protocol/PostPackets.h"
#include "net/protocol/SingleRequest.h"
#include "progression/model/Notes.h"
#include "progression/model/PostHandler.h"
#include "progression/model/ProgressionSpecs.h"
#include "rules/Rewards.h"

namespace {

class Mail : public PlayerTest {
protected:
    static uint64_t Gems() { return Player::GetCurrency(CurrencyType::GEM); }
};

TEST_F(Mail, ALocalPostAndANoticePayOnce) {
    Player::GetPlayerData().AddLocalPost("gem", 70, "gift");
    const Post post = PostHandler::GetPosts().back();
    NoteSpecData note;
    note.id = 9;
    note.reward = 300;
    const uint64_t before = Gems();
    for (int taps = 0; taps < 2; taps++) {
        PostHandler::Claim(post);
        Notes::Claim(note);
    }
    EXPECT_EQ(Gems(), before + 370);
}

TEST_F(Mail, WithAFullBagAPieceStaysAndALotBecomesItsPieces) {
    while (Utils::GiveEquipment(1, 1, "", "")) continue;
    const Post piece = PostHandler::GetPosts().back();
    PostHandler::Claim(piece);
    EXPECT_EQ(PostHandler::GetPosts().back(), piece);

    const size_t before = PostHandler::GetPosts().size();
    Player::GetPlayerData().AddLocalPost("random_equipment_a", 3, "gift");
    PostHandler::Claim(PostHandler::GetPosts().back());
    EXPECT_EQ(PostHandler::GetPosts().size(), before + 3);

    auto& bag = Player::GetEquipmentInventory().itemList;
    bag.resize(bag.size() - 4);  // the last piece takes the last place
    for (const Post& post : PostHandler::GetPosts())
        if (post->message == "bag_full_post") PostHandler::Claim(post);
    EXPECT_EQ(bag.size(), size_t(EquipmentInventory::Capacity));
}

TEST_F(Mail, ARequestEndsAtItsTimeLimitAndItsLateAnswerDoesNotEndTheNext) {
    SingleRequest request;
    std::vector<bool> answered;
    const auto note = [&](const ResPacketSetPost* res) { answered.push_back(res != nullptr); };
    const auto first = request.Begin<ResPacketSetPost>(note);
    Run(SingleRequest::kTimeLimit + 0.5);
    EXPECT_FALSE(request.Busy());

    const auto second = request.Begin<ResPacketSetPost>(note);
    ResPacketSetPost answer;
    first(&answer);
    EXPECT_TRUE(request.Busy());
    second(&answer);
    Run(SingleRequest::kTimeLimit + 0.5);
    EXPECT_EQ(answered, (std::vector{false, true}));
}

}  // namespace
