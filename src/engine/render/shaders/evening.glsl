#ifdef VERTEX
uniform float _SceneLightness; // 1 while lamps burn

// People light their rooms before it is dark.
float Evening() { return max(_SceneLightness, smoothstep(0.16, 0.12, zenith.g)); }
#endif
