#include <gmock/gmock.h>

#include <thread>

#include "GameTest.h"
#include "engine/io/Worker.h"

using WorkerTest = GameTest;

TEST_F(WorkerTest, AnswersInALaterFrameUnlessTheOwnerIsGoneOrTheWorkFailed) {
    std::string trail;
    auto *stays = Make<Component>(), *goes = Make<Component>();
    Worker::Run(
        goes, [] {}, [&] { trail += "gone "; });
    Worker::Run(
        stays, [] { throw std::runtime_error("oops"); }, [&] { trail += "failed "; });
    Worker::Run(
        stays, [] {}, [&] { trail += "done "; });
    goes->node->Destroy();
    EXPECT_EQ(trail, "");
    Frame();
    EXPECT_EQ(trail, "done ");
    EXPECT_THAT(TakeFault(), testing::HasSubstr("oops"));
}

TEST_F(WorkerTest, WorksOnItsOwnThreadAndAnswersOnTheMainOne) {
    Clock::Drive(-1);  // the device's own clocks
    std::thread::id worked, answered;
    Worker::Run(
        nullptr, [&] { worked = std::this_thread::get_id(); }, [&] { answered = std::this_thread::get_id(); });
    while (answered == std::thread::id()) Frame();
    EXPECT_NE(worked, answered);
    EXPECT_EQ(answered, std::this_thread::get_id());
}
