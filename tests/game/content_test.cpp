#include "support/drive.h"

// Whatever is wrong in /content is logged as an error when the game starts, and fails this.
TEST(Content, HasNoFaults) { Drive game; }
