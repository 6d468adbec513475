#include "engine/core/Memory.h"

#include <malloc.h>

#include "engine/core/Stage.h"

#ifdef __GLIBC__

namespace {

int framesLeft = 0;

OnStage giveBack(Stage::FrameEnd, [] {
  if (framesLeft > 0 && --framesLeft == 0) malloc_trim(0);
});

}  // namespace

// Else the allocator keeps the place of ever larger pictures and tracks, once for every thread, and memory
// grows with every song.
void Memory::KeepLittle() {
  mallopt(M_MMAP_THRESHOLD, 1 << 22);
  // What a frame frees, the next one needs: to give it back in between takes longer than all drawing.
  mallopt(M_TRIM_THRESHOLD, 1 << 21);
  mallopt(M_ARENA_MAX, 2);
}

void Memory::GiveBack() { framesLeft = 3; }

#else

void Memory::KeepLittle() {}
void Memory::GiveBack() {}

#endif
