#include "engine/base/Memory.hpp"

#include <cstdlib>
#ifdef __GLIBC__ // which it defines itself
#include <malloc.h>
#endif

void KeepFreedMemory()
{
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
#endif
}

std::function<void()> WarmMemory(std::size_t bytes)
{
    constexpr std::size_t PageSize = 4096;
    return [bytes, memory = static_cast<volatile char*>(std::malloc(bytes))] {
        for (std::size_t at = 0; memory && at < bytes; at += PageSize)
            memory[at] = 0;
        std::free(const_cast<char*>(memory));
    };
}
