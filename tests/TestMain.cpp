#include "tests/support/TestLog.hpp"

#include <gtest/gtest.h>

#include <filesystem>

#ifdef SANITIZERS
// The graphics driver keeps some memory to the end. The leak check can tell it from ours only while it stays loaded.
extern "C" int dlclose(void*)
{
    return 0;
}
#endif

int main(int count, char** arguments)
{
    std::filesystem::current_path(REPOSITORY);
    testing::InitGoogleTest(&count, arguments);
    HearLogInTests();
    return RUN_ALL_TESTS();
}
