// The near end of the road that a low sun or the moon lays on the water: thin glints, where the sea's own faces are too
// large to glitter.
// blend: alpha
// queue: 2455
// depth: read
// sides: both
// keywords: _FOGOFF _DLC1_WAVEMASK
// textures: _WaveMask _FoamMask
// include: placed water water_light
BETWEEN vec4 road; // its place in the mask, from -1 to 1 across, and from 0 to 1 how far away
BETWEEN vec4 colour;

#ifdef VERTEX
void main() {
    float onward = vertexPosition.z + 0.5, metres = mix(12.0, 160.0, onward * onward);
    vec2 sunAway = lowLight.a > 0.5 ? clearing.xz : normalize(sunwards.xz), aside = vec2(sunAway.y, -sunAway.x);
    float width = 3.0 + (0.25 + 0.1 * lowLight.a) * metres;
    vec2 middle = cameraPosition.xz + sunAway * metres + aside * (vertexPosition.x * width);
    float strength = Chart(middle).x, height = Swell(middle).x * strength;
    vec3 position = BeforeWater(vec3(middle.x, height, middle.y), strength);
    float shines = sunColour.a * Fade(0.3, 0.55, sunwards.y) * smoothstep(0.0, 0.06, sunwards.y) * (1.0 - lowLight.a);
    float gap = (0.62 - 0.3 * skyLight.a) * clearing.w; // below dark clouds that shines
    shines = mix(shines, gap, smoothstep(0.5, 1.0, lowLight.a));
    shines *= 1.0 + 0.35 * lowLight.a * clamp(2.0 * Crest(height), -1.0, 1.0);
    float busy = StormyDay(); // when the boat is not to drown in glints
    float share = smoothstep(0.25 * busy, 0.6 + 0.2 * busy, onward) * Fade(0.75, 1.0, onward) * (1.0 - Fog(position));
    vec3 light = mix(sunColour.rgb, lowLight.rgb, step(0.5, lowLight.a));
    colour = vec4(mix(sqrt(light / Brightest(light)), vec3(1.0), 0.3 - 0.2 * lowLight.a), shines * share);
    // Glints lie across the road, which leads from east to west, or to the south.
    float eastwards = abs(sunAway.x) - abs(sunAway.y);
    colour.a *= smoothstep(0.0, 0.05, abs(eastwards));
    road = vec4(middle * (eastwards > 0.0 ? vec2(0.43, 0.13) : vec2(0.13, 0.43)), vertexPosition.x * 2.0, onward);
    gl_Position = worldToClip * vec4(position, 1.0) * step(0.01, shines);
}
#else
uniform sampler2D _FoamMask;

void main() {
    // They grow with the distance, else they would melt into one.
    vec2 drift = Turns() * vec2(0.04, -0.03);
    float near = texture(_FoamMask, road.xy + drift + 0.15 * sin(road.yx)).r;
    float fleck = mix(near, texture(_FoamMask, road.xy * 0.23 + drift).r, smoothstep(0.45, 0.75, road.w));
    float density = IsHidden() ? 0.0 : colour.a * (1.0 - road.z * road.z);
    shown = vec4(colour.rgb, clamp((0.6 * density - fleck) * 9.0, 0.0, 1.0) * min(density * 2.0, 0.9));
}
#endif
