// Another program, killed at the end of its scope or with the test.
#pragma once

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <filesystem>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Text.h"

// Owns the child and the reading end of a pipe that receives its standard output.
class Process {
public:
    explicit Process(std::vector<std::string> words) {
        int ends[2];
        if (pipe(ends) != 0 || (id = fork()) < 0) throw std::runtime_error("cannot start " + words[0]);
        if (id == 0) Become(words, ends[1]);
        // While the parent held this end open, reading would never meet the end of the output,
        // even after the child's death.
        close(ends[1]);
        output = fdopen(ends[0], "r");
    }
    ~Process() {
        // An id of 0 means that Wait has already collected the child; kill would take 0 for the
        // test's own process group.
        if (id != 0 && kill(id, SIGKILL) == 0) Wait();
        fclose(output);
    }

    // The path of a program of this build.
    static std::string Built(std::string_view name) {
        return std::filesystem::read_symlink("/proc/self/exe").replace_filename(name);
    }

    int Wait() {  // for its end; -1: by a signal
        int status = 0;
        // Clears the id, so that the destructor does not signal a number that may by then belong
        // to another process.
        waitpid(std::exchange(id, 0), &status, 0);
        return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
    }

    std::string RestOfLineAfter(std::string_view start) {
        // Blocks until a line matches, and discards those before it. After "port " the line "port
        // 80" gives "80".
        for (char line[1000]; fgets(line, sizeof line, output);)
            if (std::string_view(line).starts_with(start)) return std::string(Trim(line + start.size()));
        throw std::runtime_error("the program ended before it was ready");
    }

private:
    [[noreturn]] static void Become(std::vector<std::string>& words, int output) {
        // Has the kernel kill the child when its parent dies; the setting outlasts execvp.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        dup2(output, STDOUT_FILENO);
        std::vector<char*> arguments;
        for (std::string& word : words) arguments.push_back(word.data());
        arguments.push_back(nullptr);
        execvp(arguments[0], arguments.data());
        // Reached only if execvp fails. Unlike exit, it does not run the handlers or flush the
        // buffers inherited from the test.
        _exit(127);
    }

    pid_t id = 0;
    FILE* output = nullptr;
};
