#include <gtest/gtest.h>

#include <cstdio>

#ifdef __SANITIZE_ADDRESS__
#include <sanitizer/lsan_interface.h>

// The graphics driver keeps a little of every program with loops, and so does the desktop's message bus.
extern "C" const char* __lsan_default_suppressions() { return "leak:_dri.so\nleak:libgallium\nleak:libdbus"; }
// The search for leaks now and then crashes in what it has noted of the driver's threads.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
#endif

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    const int result = RUN_ALL_TESTS();
    // Leaks are looked for while the graphics driver is still loaded: it leaves some behind when it goes.
#ifdef __SANITIZE_ADDRESS__
    __lsan_do_leak_check();
#endif
    // What games keep to the end of the process isn't taken apart, here as in the game.
    std::fflush(nullptr);
    std::_Exit(result);
}
