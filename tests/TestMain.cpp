#include <gtest/gtest.h>

#include <filesystem>

int main(int count, char** arguments)
{
    std::filesystem::current_path(REPOSITORY);
    testing::InitGoogleTest(&count, arguments);
    return RUN_ALL_TESTS();
}
