// Ripples are too small for faces. Their backs mirror more than the water around them: pale strokes of sky, and glints
// on the road that a low sun or the moon lays on the sea.

// Where a face shows nothing but ripples, its corners know the colours of both.
#if defined(DULL) && defined(CALM) && !defined(LAMPS) && !defined(_REFLECTIONS)
#define BARE
#endif

BETWEEN vec4 rippleTurns; // of two trains: along the way of each, then along its crests
BETWEEN float rippleSize; // from 0 to 1
#ifdef BARE
FACE vec3 rippleLight;
#else
BETWEEN vec3 rippleLight;
#endif

// How far each train turns from the eye, the turns by which strokes come and go, and how sharp they are a metre ahead.
flat BETWEEN vec4 strokes;

#ifdef VERTEX
void PlaceTrains(vec2 place) {
    vec2 along = place.x * rippleWays.xy + place.y * rippleWays.zw;
    vec2 across = place.y * rippleWays.xy - place.x * rippleWays.zw;
    vec2 bent = 0.4 * sin(across * 0.43 + along * 0.37) + 0.25 * sin(across * 0.97 - along * 0.61);
    rippleTurns = vec4(along * 0.9 + bent + 0.6 * sin(time * 0.7 + along * 0.3), across * 0.36);
}

// From 0 to 1 on the way to the sun or the moon, or to the gap in dark clouds, whose road ends farther away.
float Road(vec3 ray, float away) {
    float storm = darkClouds;
    vec2 ahead = normalize(ray.xz + 1e-5), towards = normalize(mix(sunwards.xz, clearing.xz, storm) + 1e-5);
    float aside = (ahead.x * towards.y - ahead.y * towards.x) / (0.075 + 0.09 * storm + 0.8 / away);
    float shines = seenDisc * Fade(0.3, 0.6, sunwards.y) * smoothstep(0.0, 0.06, sunwards.y);
    shines = mix(shines, 0.75 * mirroredClearing, storm * storm) * step(0.0, dot(ahead, towards));
    return shines * exp(-aside * aside) * smoothstep(6.0 + 14.0 * storm, 40.0 + 20.0 * storm, away);
}

// Of gold by day, and of silver by night.
vec3 GlintLight() {
    vec3 own = mix(sunColour, lowLight, darkClouds) + 1e-4;
    vec3 metal = mix(vec3(1.0, 0.95, 0.3), vec3(0.7, 0.9, 0.9), nightfall);
    return mix(own / Brightest(own), metal, 0.45 - 0.3 * darkClouds) * (1.0 - 0.2 * nightfall);
}

// From -1 to 1: where the air stirs the water.
float Breeze(vec2 place) {
    return sin(dot(place, vec2(0.13, 0.05))) * sin(dot(place, vec2(-0.04, 0.17)) + time * 0.1);
}

// Points a turn that is a metre ahead. How steeply one looks at the water draws it together.
float Sharpness(float steep) {
    float pointsPerMetre = 0.5 * pixel.w * inversesqrt(dot(toTopEdge.xyz, toTopEdge.xyz));
    return pointsPerMetre * steep / (0.9 + 0.2 * steep);
}

// slope is that of the waves below, on whose backs they are larger.
void PlaceRipples(vec3 position, vec2 slope) {
    PlaceTrains(position.xz);
    float away = distance(position, cameraPosition);
    vec3 ray = (position - cameraPosition) / away;
    float back = -dot(slope, ray.xz);
    strokes = vec4(rippleLessening, Turns() * 1.3, Sharpness(max(-ray.y - back, 0.01)));
    float road = Road(ray, away) * smoothstep(-0.4, -0.05, back);
    vec3 light = SkyLight(vec3(ray.x, 0.12 - 0.4 * ray.y, ray.z)) * (0.11 - 0.08 * darkClouds);
    light *= 0.45 + 0.55 * smoothstep(12.0, 35.0, away); // one looks into those right below
    light += GlintLight() * smoothstep(0.03, 0.8, road);
    rippleLight = light * Fade(65.0, 120.0, away) * (1.0 - Fog(position));
    rippleSize = 0.46 + 0.2 * Breeze(position.xz) + clamp(2.5 * back, -0.2, 0.15) + 0.6 * road;
}
#else
// From -1 to 1, and 0 where the eye can't tell them apart.
float Ripples() {
    float near = clamp(gl_FragCoord.w * 100.0 - 1.3, 0.0, 1.0);
    return dot(1.0 - 4.0 * abs(fract(rippleTurns.xy) - 0.5), 1.0 - strokes.xy) * near;
}

// Each crest is cut into strokes that end in points, and each of these comes and goes by itself.
vec3 LightOfRipples() {
    vec2 crest = floor(rippleTurns.xy), aside = rippleTurns.zw + crest * 0.382, stroke = floor(aside);
    vec2 chance = fract(fract(crest * 0.7549 + stroke * 0.5698) * fract(crest * 0.31) * 7.0);
    vec2 size = rippleSize + 1.6 * abs(fract(chance * 5.0 + strokes.z) - 0.5) - 0.7;
    vec2 toEnd = aside - stroke - 0.5, width = 0.24 * min(size, 1.0) - 0.3 * strokes.xy - toEnd * toEnd;
    vec2 inside = width - abs(rippleTurns.xy - crest - 0.3 - 0.4 * chance);
    float sharpness = strokes.w * gl_FragCoord.w;
    vec2 covered = min(inside * sharpness + 0.5, width * (2.0 * sharpness));
    return rippleLight * clamp(max(covered.x, covered.y), 0.0, 1.0);
}
#endif
