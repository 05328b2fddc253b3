#include "engine/base/Memory.hpp"

#include <cstdlib>
#ifdef __GLIBC__ // which it defines itself
#include <malloc.h>
#endif

void KeepFreedMemory()
{
#ifdef __GLIBC__
    mallopt(M_TRIM_THRESHOLD, 32 << 20);
    mallopt(M_MMAP_THRESHOLD, 4 << 20); // larger pieces come and go by themselves
#endif
}
