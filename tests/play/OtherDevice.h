#pragma once

#include <gtest/gtest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <functional>
#include <stdexcept>
#include <string>

/// A second device, on which somebody plays at the same time: a process of its own. The two tell each other lines. It
/// has to begin before this device's Player, whose threads it wouldn't have.
class OtherDevice {
public:
    explicit OtherDevice(const std::function<void(OtherDevice& thisOne)>& play) {
        int there[2], back[2];
        if (pipe(there) != 0 || pipe(back) != 0) throw std::runtime_error("no pipes");
        process = fork();
        const bool isOther = process == 0;
        close(isOther ? there[1] : there[0]);
        close(isOther ? back[0] : back[1]);
        in = fdopen(isOther ? there[0] : back[0], "r");
        out = fdopen(isOther ? back[1] : there[1], "w");
        if (!isOther) return;
        try {
            play(*this);
        } catch (const std::exception& fault) {
            ADD_FAILURE() << fault.what();
        }
        std::fflush(nullptr);
        std::_Exit(testing::Test::HasFailure() ? 1 : 0);
    }
    ~OtherDevice() {
        std::fclose(out);
        int status = 0;
        waitpid(process, &status, 0);
        EXPECT_EQ(status, 0) << "what went wrong on the other device stands above";
        std::fclose(in);
    }
    OtherDevice(const OtherDevice&) = delete;
    OtherDevice& operator=(const OtherDevice&) = delete;

    void Tell(const std::string& line) {
        std::fputs((line + '\n').c_str(), out);
        std::fflush(out);
    }
    /// Waits for the next line.
    std::string Hear() {
        std::string line;
        for (int sign; (sign = std::getc(in)) != '\n'; line += static_cast<char>(sign))
            if (sign == EOF) throw std::runtime_error("the other device has ended");
        return line;
    }

private:
    pid_t process = 0;
    std::FILE *in = nullptr, *out = nullptr;
};
