#ifdef FRAGMENT
uniform highp sampler2D picture; // else what is worked out from it would be rounded

// Green alone tells edges apart.
float Exactly(ivec2 at) { return texelFetch(picture, clamp(at, ivec2(0), ivec2(pixel.zw) - 1), 0).g; }
bool IsEdge(float lowest, float highest) { return highest - lowest > max(0.04, highest * 0.12); }
#endif
