// What hides the place that the camera keeps clear is left out, with a fine grain where it begins.
#ifdef FRAGMENT
#ifdef YIELDING
uniform vec4 _Clearing; // a: metres around it

// From 0 to 1, another one for each of 16 neighbours.
float Grain() {
    ivec2 at = ivec2(gl_FragCoord.xy), mixed = at ^ at.yx;
    int rank = (mixed.x & 1) << 3 | (at.y & 1) << 2 | (mixed.x & 2) | (at.y & 2) >> 1;
    return (float(rank) + 0.5) / 16.0;
}

void GiveWay() {
    vec4 kept = worldToClip * vec4(_Clearing.xyz, 1.0);
    vec2 aside = (gl_FragCoord.xy * pixel.xy * 2.0 - 1.0) * kept.w - kept.xy;
    aside *= vec2(length(toRightEdge.xyz), length(toTopEdge.xyz)) / _Clearing.w;
    float before = max(kept.w - _Clearing.w, 0.01), away = 1.0 / gl_FragCoord.w;
    float nearest = min(0.4 * before, 0.8 * _Clearing.w); // what is nearer hides everything
    float left = max(smoothstep(0.9 * before, before, away), smoothstep(0.45, 0.6, dot(aside, aside)));
    if (min(left, smoothstep(0.8 * nearest, nearest, away)) < Grain()) discard;
}
#else
void GiveWay() {}
#endif
#endif
