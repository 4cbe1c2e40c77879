// Known to all shaders. Positions are metres in the world; light is linear and shown colours are its square root.
layout(std140) uniform Frame {
    mat4 worldToClip;
    mat4 worldToShadow;
    vec4 cameraPosition; // w: seconds
    vec4 cameraAhead;
    vec4 clipping; // near, far, 1 / width, 1 / height
    vec4 sunwards; // w: how dark shadows are
    vec4 sunColour;
    vec4 skyLight;
    vec4 groundLight;
    vec4 fogColour;
    vec4 fog; // density, height, how much is removed
    vec4 fogCentre;
    vec4 lampPlaces[8]; // w: 1 / range²
    vec4 lampColours[8];
    vec4 lampDirections[8]; // w: cosine of half the cone, -1 for all around
    ivec4 lampCount;
};

#ifdef VERTEX
#define BETWEEN out
#else
#define BETWEEN in
out vec4 shown;
#endif

float Fog(vec3 position) {
#ifdef _FOGOFF
    return 0.0;
#else
    float away = distance(position.xz, fogCentre.xz) * fog.x;
    float low = exp(-max(position.y, 0.0) / max(fog.y, 0.001));
    return (1.0 - exp(-away * away)) * low * (1.0 - fog.z);
#endif
}
