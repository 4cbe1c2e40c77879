#ifdef VERTEX
uniform float _SceneLightness; // 1 while lamps burn

// People light their rooms before it is dark.
float Evening() { return max(_SceneLightness, Fade(0.12, 0.16, zenith.g)); }
#endif
