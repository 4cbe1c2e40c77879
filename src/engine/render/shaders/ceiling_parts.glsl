#ifdef VERTEX
// Leads from the eye to the corner, and to the middle of what moves along with it, after all the way that the clouds
// have drifted. They are there again and again.
vec3 TowardsCorner() {
    vec2 drift = vertexUv + instanceRow0.xz;
    drift = drift - instanceRow0.w * round(drift / instanceRow0.w) - vertexUv;
    return vertexPosition + vec3(drift.x, instanceRow0.y, drift.y);
}
#endif
