#define CLEARED
#include "solid.frag"
