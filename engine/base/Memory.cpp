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
