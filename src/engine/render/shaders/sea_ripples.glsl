// Ripples are too small for faces. Their backs mirror more than the water around them: pale strokes of sky, and glints
// on the road that a low sun or the moon lays on the sea.
BETWEEN vec4 rippleTurns;      // of two trains: along the way of each, then along its crests
BETWEEN vec4 rippleLight;      // a: from 0 to 1 how large they are
flat BETWEEN vec2 rippleShares; // how much smaller those of each train look

#ifdef VERTEX
// Trains run in eight directions. The eye sees those two whose crests lie most across its way.
void PlaceRipples(vec2 place) {
    const float between = 0.3926991; // radians
    float look = atan(toRightEdge.x, -toRightEdge.z + 1e-6) / between;
    vec2 train = 2.0 * round((look - vec2(0.0, 1.0)) * 0.5) + vec2(0.0, 1.0), angle = mod(train, 8.0) * between;
    rippleShares = smoothstep(0.2, 1.0, abs(train - look));
    vec2 along = place.x * cos(angle) + place.y * sin(angle), across = place.y * cos(angle) - place.x * sin(angle);
    vec2 bent = 0.4 * sin(across * 0.43 + along * 0.37) + 0.25 * sin(across * 0.97 - along * 0.61);
    rippleTurns = vec4(along * 0.9 + bent + 0.6 * sin(cameraPosition.w * 0.7 + along * 0.3), across * 0.36);
}

// From 0 to 1 on the way to the sun or the moon, or to the gap in dark clouds.
float Road(vec3 ray, float away) {
    vec2 ahead = normalize(ray.xz), towards = normalize(mix(sunwards.xz, clearing.xz, lowLight.a) + 1e-5);
    float aside = (ahead.x * towards.y - ahead.y * towards.x) / (0.075 + 0.09 * lowLight.a + 0.8 / away);
    float shines = sunColour.a * Fade(0.3, 0.6, sunwards.y) * smoothstep(0.0, 0.06, sunwards.y);
    shines = mix(shines, 0.75 * clearing.w, lowLight.a * lowLight.a);
    return shines * exp(-aside * aside) * step(0.0, dot(ahead, towards)) * smoothstep(6.0 + 14.0 * lowLight.a, 40.0 + 20.0 * lowLight.a, away);
}

// slope is that of the waves below.
vec4 RippleLight(vec3 position, vec2 slope) {
    vec3 ray = position - cameraPosition.xyz;
    float away = length(ray);
    ray /= away;
    float backs = -dot(slope, ray.xz), road = Road(ray, away) * smoothstep(-0.4, -0.05, backs);
    float breeze = sin(position.x * 0.13 + position.z * 0.05) * sin(position.z * 0.17 - position.x * 0.04 + cameraPosition.w * 0.1);
    vec3 sky = SkyLight(vec3(ray.x, 0.12 - 0.4 * ray.y, ray.z)) * 0.11 * (1.0 - 0.7 * lowLight.a);
    vec3 shine = mix(sunColour.rgb + 1e-4, lowLight.rgb, lowLight.a);
    shine = mix(shine / Brightest(shine), mix(vec3(1.0, 0.95, 0.3), vec3(0.7, 0.9, 0.9), skyLight.a), 0.45 - 0.3 * lowLight.a) * (1.0 - 0.2 * skyLight.a);
    float size = 0.46 + 0.2 * breeze + clamp(2.5 * backs, -0.2, 0.15) + 0.6 * road;
    return vec4((sky + shine * smoothstep(0.03, 0.8, road)) * Fade(65.0, 120.0, away) * (1.0 - Fog(position)), size);
}
#else
// From -1 to 1.
float Ripples() { return dot(1.0 - 4.0 * abs(fract(rippleTurns.xy) - 0.5), 1.0 - rippleShares); }

// Each crest is cut into strokes that end in points, and no two beside each other are alike.
float OnBack() {
    vec2 crest = floor(rippleTurns.xy), aside = rippleTurns.zw + crest * 0.382, stroke = floor(aside);
    vec2 own = fract(fract(crest * 0.7549 + stroke * 0.5698) * fract(crest * 0.31) * 7.0);
    vec2 chance = abs(fract(own * 5.0 + Turns() * 1.3) - 0.5);
    vec2 toEnd = aside - stroke - 0.5;
    vec2 width = 0.24 * (min(rippleLight.a + 1.6 * chance - 0.7 - rippleShares, 1.0) - 4.0 * toEnd * toEnd);
    vec2 blur = fwidth(rippleTurns.xy), covered = min(width - abs(rippleTurns.xy - crest - 0.3 - 0.4 * own) + 0.5 * blur, 2.0 * width) / blur;
    return clamp(max(covered.x, covered.y), 0.0, 1.0);
}
#endif
