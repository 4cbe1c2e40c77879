// Foam that a hull leaves on the sea.
// blend: alpha
// queue: 2460
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// include: placed water white_water
BETWEEN vec3 light;
BETWEEN vec4 foam; // its place in the mask, how thick it lies, and how much of it is left

#ifdef VERTEX
// High waves tear gaps into the foam.
float Torn(vec2 place) {
    float gaps = sin(place.x * 1.1 + 1.5 * sin(place.y * 0.8)) * sin(place.y * 1.3 + 1.5 * sin(place.x * 0.7));
    return min(HighestWave() * 0.25, 0.5) * smoothstep(-0.3, 0.5, gaps);
}

void main() {
    vec3 position = PlacedPosition();
    foam = vec4(position.xz * 0.3, vertexUv.x * (1.0 - Torn(position.xz)), min(vertexUv.y * 3.0, 1.0));
    position.y += Swell(position.xz).x * Chart(position.xz).x;
    position += normalize(cameraPosition.xyz - position) * 0.15; // none sinks into the sea's flat faces
    light = WhiteWaterLight(position);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D _FoamMask; // how thick foam must lie to whiten a place

void main() {
    float holes = texture(_FoamMask, foam.xy).r;
    float white = clamp((foam.z - holes) * 7.0, 0.0, 1.0);
    float bubbles = clamp(foam.z * 1.5 - 0.4 * holes, 0.0, 1.0) * 0.4;
    shown = vec4(light * mix(vec3(0.5, 0.85, 0.9), vec3(1.0), white), max(white, bubbles) * foam.w);
}
#endif
