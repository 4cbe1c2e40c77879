// What stands in the way of the camera's look is left out, with a fine grain where it begins.
#ifdef FRAGMENT
#ifdef YIELDING
uniform float _Clearance; // metres from the camera

// From 0 to 1, another one for each of 16 neighbours.
float Grain() {
    ivec2 at = ivec2(gl_FragCoord.xy), mixed = at ^ at.yx;
    int rank = (mixed.x & 1) << 3 | (at.y & 1) << 2 | (mixed.x & 2) | (at.y & 2) >> 1;
    return (float(rank) + 0.5) / 16.0;
}

void GiveWay() {
    if (smoothstep(0.75 * _Clearance, _Clearance, 1.0 / gl_FragCoord.w) < Grain()) discard;
}
#else
void GiveWay() {}
#endif
#endif
