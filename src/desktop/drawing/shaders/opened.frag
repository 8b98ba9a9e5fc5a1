#define OPENED
#include "solid.frag"
