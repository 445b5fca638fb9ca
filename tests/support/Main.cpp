#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <gmock/gmock.h>

// What a graphics driver keeps for itself isn't ours to free.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libgallium";
}

// Each test program begins with empty folders of its own for data and cache, and reads English: what its user has played, and in
// which language, is none of its business.
int main(int count, char** arguments)
{
    testing::InitGoogleMock(&count, arguments);
    std::string home = testing::TempDir() + "home-XXXXXX";
    if (!mkdtemp(home.data())) return std::perror(home.c_str()), 1;
    setenv("XDG_DATA_HOME", (home + "/data").c_str(), 1);
    setenv("XDG_CACHE_HOME", (home + "/cache").c_str(), 1);
    setenv("LC_ALL", "C.UTF-8", 1);
    int result = RUN_ALL_TESTS();
    std::filesystem::remove_all(home);
    return result;
}
