/*
 * Points standard error at a device that refuses each write and expects logging an error not to
 * throw.
 */
#include <fcntl.h>
#include <gtest/gtest.h>
#include <unistd.h>

#include "platform/Log.h"

TEST(Log, ThatCantBeWrittenEndsNothing) {
    const int before = dup(STDERR_FILENO), full = open("/dev/full", O_WRONLY);
    dup2(full, STDERR_FILENO);
    EXPECT_NO_THROW(Log::Error("the disk is full"));
    dup2(before, STDERR_FILENO);
    close(full);
    close(before);
}
