// Foam on the sea around a hull and behind it.
// blend: alpha
// queue: 2460
// depth: read
// sides: both
// keywords: _FOGOFF
// textures: _WaveMask _DLC1WaveMask _FoamMask
// include: placed water white_water
BETWEEN vec3 light;
BETWEEN vec3 airy; // light from bubbles below the surface
BETWEEN vec4 foam; // its place in the mask, how thick it lies, and how much of it is there

#ifdef VERTEX
void main() {
    vec3 position = PlacedPosition();
    float day = smoothstep(0.1, 0.5, sunwards.y);
    foam = vec4(vertexUv, vertexColour.r * mostFoam, vertexColour.a * mix(0.9, 1.0, day));
    position.y += SurfaceAt(position.xz);
    position += normalize(cameraPosition - position) * 0.15; // none sinks into the sea's flat faces
    vec3 below = mix(vec3(0.35, 0.42, 0.6), vec3(0.3, 0.8, 0.85), day);
    light = WhiteWaterLight(position) * (1.0 + 0.12 * (1.0 - day));
    airy = light * mix(below, vec3(0.4, 0.62, 0.65), darkClouds) * vertexColour.g;
    light = mix(airy, light, vertexColour.g);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() {
    vec2 froth = Foam(foam.xy, foam.z, foam.z + 0.1);
    float opacity = froth.x + min(1.3 * froth.y, 0.5) * (1.0 - froth.x);
    shown = vec4(mix(airy, light, froth.x / (opacity + 0.001)), opacity * foam.w);
}
#endif
