// Claiming posts and notices, and the single request behind the claims.
#include "PlayerTest.h"
#include "net/protocol/PostPackets.h"
#include "net/protocol/SingleRequest.h"
#include "progression/model/Notes.h"
#include "progression/model/PostHandler.h"
#include "progression/model/ProgressionSpecs.h"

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
