// Each test gets a process of its own, since a process plays one game: much in it exists once, and remembers. A program
// with several tests to run starts itself again for each of them, so only a test that was chosen alone can be debugged.
#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <iostream>
#include <string>
#include <vector>

namespace {

class OneTestAProcess : public testing::EmptyTestEventListener {
public:
    explicit OneTestAProcess(std::vector<std::string> words) : words(std::move(words)) {}

private:
    void OnTestProgramStart(const testing::UnitTest& all) override {
        if (all.test_to_run_count() <= 1 && GTEST_FLAG_GET(repeat) == 1) return;
        std::vector<std::string> failed;
        for (int round = 0; round != GTEST_FLAG_GET(repeat); round++)
            for (const std::string& test : Chosen(all))
                if (!Passes(test)) failed.push_back(test);
        for (const std::string& test : failed) std::cout << "FAILED: " << test << '\n';
        std::cout << failed.size() << " of " << all.test_to_run_count() << " tests failed" << std::endl;
        std::exit(failed.empty() ? 0 : 1);
    }

    static std::vector<std::string> Chosen(const testing::UnitTest& all) {
        std::vector<std::string> names;
        for (int i = 0; i < all.total_test_suite_count(); i++) {
            const testing::TestSuite& suite = *all.GetTestSuite(i);
            for (int j = 0; j < suite.total_test_count(); j++)
                if (const testing::TestInfo& test = *suite.GetTestInfo(j); test.should_run())
                    names.push_back(std::string(suite.name()) + "." + test.name());
        }
        return names;
    }

    bool Passes(const std::string& test) const {
        std::cout << test << std::endl;
        std::vector<std::string> all = words;
        for (const std::string& word :
             {"--gtest_filter=" + test, std::string("--gtest_repeat=1"), std::string("--gtest_brief=1")})
            all.push_back(word);
        std::vector<char*> arguments;
        for (std::string& word : all) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        pid_t id = 0;
        int status = 1;
        if (posix_spawn(&id, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) == 0)
            waitpid(id, &status, 0);
        return status == 0;
    }

    const std::vector<std::string> words;  // with which this program was started
};

}  // namespace

int main(int count, char** words) {
    const std::vector<std::string> given(words, words + count);
    testing::InitGoogleTest(&count, words);
    testing::UnitTest::GetInstance()->listeners().Append(new OneTestAProcess(given));
    // Tests read the project's files, wherever the program was started.
    std::filesystem::current_path(std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../..");
    return RUN_ALL_TESTS();
}
