// For light that lies on the water, somewhat before the sea's own faces.
BETWEEN float ahead; // metres to the water

#ifdef VERTEX
// The sea's faces are others: light comes nearer, so that none of it sinks in. strength is that of the waves.
vec3 BeforeWater(vec3 position, float strength) {
    ahead = dot(position - cameraPosition.xyz, cameraAhead.xyz);
    return position + normalize(cameraPosition.xyz - position) * (0.2 + 0.7 * strength * HighestWave());
}
#else
uniform highp sampler2D sceneDepth;

// Whether a hull or a pile stands before the water.
bool IsHidden() {
    float solid = texelFetch(sceneDepth, ivec2(gl_FragCoord.xy), 0).r * 2.0 - 1.0;
    return (clipToWorld[2].w * solid + clipToWorld[3].w) * ahead > 1.0;
}
#endif
