// Pieces of foam on the sea around a hull and behind it.
// blend: alpha
// queue: 2460
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask
// include: placed water white_water
BETWEEN vec3 light;
BETWEEN vec3 foam; // how far inside its piece it lies, how much of it is there, and how white it is

#ifdef VERTEX
void main() {
    vec3 position = PlacedPosition();
    float day = smoothstep(0.1, 0.5, sunwards.y);
    foam = vec3(vertexUv.x, vertexUv.y * mix(0.75, 1.0, day), vertexColour.r);
    position.y += Swell(position.xz).x * Chart(position.xz).x;
    position += normalize(cameraPosition.xyz - position) * 0.15; // none sinks into the sea's flat faces
    vec3 below = mix(vec3(0.7, 0.65, 0.8), vec3(0.3, 0.8, 0.85), day);
    below = mix(below, vec3(0.4, 0.62, 0.65), lowLight.a);
    light = WhiteWaterLight(position) * mix(below, vec3(1.0), vertexColour.r) * vertexColour.g;
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
void main() {
    float softness = max(fwidth(foam.x), 0.7 * (1.0 - foam.z)); // bubbles below the surface are blurred
    shown = vec4(light, clamp(foam.x / max(softness, 0.001), 0.0, 1.0) * foam.y);
}
#endif
