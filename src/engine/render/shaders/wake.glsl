// Foam on the sea around a hull and behind it.
// blend: alpha
// queue: 2460
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// include: placed water white_water
BETWEEN vec3 light;
BETWEEN vec3 airy; // light from bubbles below the surface
BETWEEN vec4 foam; // its place in the mask, how thick it lies, and how much of it is there

#ifdef VERTEX
const float mostFoam = 1.6; // that a colour can tell

void main() {
    vec3 position = PlacedPosition();
    float day = smoothstep(0.1, 0.5, sunwards.y);
    foam = vec4(vertexUv, vertexColour.r * mostFoam, vertexColour.a * mix(0.9, 1.0, day));
    position.y += Swell(position.xz).x * Chart(position.xz).x;
    position += normalize(cameraPosition.xyz - position) * 0.15; // none sinks into the sea's flat faces
    vec3 below = mix(vec3(0.35, 0.42, 0.6), vec3(0.3, 0.8, 0.85), day);
    light = WhiteWaterLight(position) * vertexColour.g;
    airy = light * mix(below, vec3(0.4, 0.62, 0.65), lowLight.a);
    gl_Position = worldToClip * vec4(position, 1.0);
}
#else
uniform sampler2D _FoamMask; // how thick foam must lie to whiten a place

void main() {
    float froth = texture(_FoamMask, foam.xy * 2.7).r;
    float spare = foam.z - 0.8 * texture(_FoamMask, foam.xy).r - 0.2 * froth;
    float white = clamp(spare * 14.0, 0.0, 1.0);
    float bubbles = clamp(spare * 2.2 + 0.9, 0.0, 1.0) * min(foam.z * 1.3, 0.5);
    float low = clamp((froth - 0.55) * 9.0, 0.0, 1.0) * clamp(spare * 3.0, 0.0, 1.0); // its edges are the brightest
    vec3 thick = light * (1.0 - vec3(0.22, 0.11, 0.07) * low);
    shown = vec4(mix(airy, thick, white), max(white, bubbles) * foam.w);
}
#endif
