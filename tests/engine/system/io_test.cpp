/*
 * Tests the loop that waits for descriptors and for work done beside it, with a pipe and short
 * sleeps in place of real traffic.
 */
#include "engine/system/io.h"

#include <unistd.h>

#include <thread>

#include "engine/network.h"

namespace lumora {
namespace {

using namespace std::chrono_literals;

using io_test = network;

TEST_F(io_test, watches_a_descriptor_until_let_go) {
    int ends[2];
    ASSERT_EQ(::pipe(ends), 0);
    std::string heard;
    std::shared_ptr<void> watch = loop.watch(ends[0], [&] {
        char byte;
        ASSERT_EQ(::read(ends[0], &byte, 1), 1);
        heard += byte;
        // Dropping the handle ends the watch from within its own call. One byte is read a call, so
        // d stays in the pipe.
        if (byte == 'c') watch.reset();
    });
    pass();
    EXPECT_EQ(heard, "");
    ASSERT_EQ(::write(ends[1], "abcd", 4), 4);
    pass();
    EXPECT_EQ(heard, "abc");
    ::close(ends[0]);
    ::close(ends[1]);
}

TEST_F(io_test, sleeps_until_something_happens) {
    auto start = std::chrono::steady_clock::now();
    loop.wait(0.03);
    EXPECT_GE(std::chrono::steady_clock::now() - start, 30ms);

    bool came = false;
    loop.beside([&] {
        std::this_thread::sleep_for(5ms);
        return [&] { came = true; };
    });
    // Has to return as soon as the work is done and its returned function has run, not after 60 s.
    loop.wait(60);
    EXPECT_TRUE(came);
}

TEST_F(io_test, drains_what_goes_on_beside_the_sockets) {
    bool came = false;
    loop.beside([&] {
        std::this_thread::sleep_for(20ms);
        return [&] { came = true; };
    });
    loop.drain();
    EXPECT_TRUE(came);
}

}  // namespace
}  // namespace lumora
