// The near end of the road that a low sun or the moon lays on the water: thin glints, where the sea's own faces are too
// large to glitter.
// blend: alpha
// queue: 2455
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// include: placed water water_light
BETWEEN vec4 road; // its place in the world, from -1 to 1 across, and how much it lies from east to west
BETWEEN vec4 colour;

#ifdef VERTEX
void main() {
    float onward = vertexPosition.z + 0.5, metres = mix(12.0, 130.0, onward * onward);
    vec2 sunAway = normalize(sunwards.xz), aside = vec2(sunAway.y, -sunAway.x);
    vec2 middle = cameraPosition.xz + sunAway * metres + aside * (vertexPosition.x * (3.0 + 0.27 * metres));
    float strength = Chart(middle).x;
    vec3 position = BeforeWater(vec3(middle.x, Swell(middle).x * strength, middle.y), strength);
    float shines = sunColour.a * Fade(0.3, 0.55, sunwards.y) * smoothstep(0.0, 0.06, sunwards.y) * (1.0 - lowLight.a);
    float share = smoothstep(0.0, 0.65, onward) * Fade(0.6, 1.0, onward) * (1.0 - Fog(position));
    colour = vec4(mix(sqrt(sunColour.rgb / Brightest(sunColour.rgb)), vec3(1.0), 0.45), shines * share);
    road = vec4(middle, vertexPosition.x * 2.0, smoothstep(-0.3, 0.3, abs(sunAway.x) - abs(sunAway.y)));
    gl_Position = worldToClip * vec4(position, 1.0) * step(0.01, shines);
}
#else
uniform sampler2D _FoamMask;

void main() {
    // Glints lie across the road.
    vec2 drift = Turns() * vec2(0.04, -0.03) + 0.15 * sin(road.yx * 0.35);
    float lengthways = texture(_FoamMask, road.xy * vec2(0.13, 0.43) + drift).r;
    float fleck = mix(lengthways, texture(_FoamMask, road.xy * vec2(0.43, 0.13) + drift).r, road.w);
    float density = IsHidden() ? 0.0 : colour.a * (1.0 - road.z * road.z);
    shown = vec4(colour.rgb, clamp((0.6 * density - fleck) * 9.0, 0.0, 1.0) * min(density * 2.0, 0.9));
}
#endif
