// keywords: STARS AURORA SMOOTH
// depth: read
// include: corners
BETWEEN vec3 farAway;
#ifdef SMOOTH
BETWEEN vec3 air; // its colour, which needs to be known at corners only
#else
BETWEEN vec2 fromSun; // or moon, in the picture, where it is round even at the sides; 1 at its edge
#endif

// How much of the sun or the moon clouds leave.
float Free() { return Square(seenDisc); }

// The sky without what has edges.
vec3 AirLight(vec3 direction) {
    float near = max(dot(direction, sunwards), 0.0);
    float low = clamp(1.0 - 2.0 * sunwards.y, 0.0, 1.0); // then the air around it glows
    float halo = Square(Square(Square(near))) * (0.1 + 0.25 * Square(Square(near))) * low;
    halo += 0.0016 / (1.0025 - near) * (1.0 - 0.3 * low);
#ifdef STARS
    halo += 0.003 / (1.008 - near) * nightfall;
#endif
    return SkyLight(direction) + sunColour * (halo * Free());
}

#ifdef VERTEX
void main() {
    vec2 corner = Corner() * 2.0 - 1.0;
    farAway = cameraAhead.xyz + toRightEdge.xyz * corner.x + toTopEdge.xyz * corner.y;
#ifdef SMOOTH
    air = sqrt(AirLight(normalize(farAway)));
#else
    vec4 sun = worldToClip * vec4(sunwards, 0.0);
    fromSun = (corner - sun.xy / max(sun.w, 0.01)) * vec2(length(toRightEdge.xyz), length(toTopEdge.xyz)) * 30.0;
    fromSun.x += 1e4 * step(sun.w, 0.01); // behind the eye
#endif
    gl_Position = vec4(corner, 1.0, 1.0);
}
#else
uniform sampler2D aurora;

#ifdef STARS
// A pale band right across the sky.
float MilkyWay(vec3 direction) {
    float aside = dot(direction, vec3(0.62, 0.58, -0.52)) + 0.3 * direction.x * direction.y;
    return Square(max(1.0 - aside * aside * 14.0, 0.0));
}

// From 0 to 1 how deep the place lies in one of its seas.
float MoonSea(vec2 at, vec2 middle, float radius) {
    vec2 way = (at - middle) / radius;
    return Fade(0.2, 1.7, dot(way, way));
}

// Its seas run into each other, and towards its edge it is a little darker.
vec3 Moon(vec2 at) {
    float open = 1.0 - MoonSea(at, vec2(-0.3, 0.3), 0.42);
    open *= 1.0 - 0.8 * MoonSea(at, vec2(0.2, 0.38), 0.26);
    open *= 1.0 - 0.7 * MoonSea(at, vec2(-0.42, -0.2), 0.24);
    open *= 1.0 - 0.6 * MoonSea(at, vec2(0.42, -0.1), 0.16);
    return vec3(0.95, 0.97, 0.95) - vec3(0.2, 0.17, 0.11) * (1.0 - open) - 0.12 * dot(at, at);
}

// The denser, the more of them there are.
float Stars(vec2 overhead, float dense) {
    overhead *= 200.0;
    vec2 cell = fract(floor(overhead) * 0.1031);
    cell += dot(cell, cell.yx + 33.33);
    float chance = fract((cell.x + cell.y) * cell.x);
    float brightness = step(0.975 - 0.06 * dense, chance) * (0.22 + 1.2 * step(0.993, chance));
    return brightness * Fade(0.03, 0.25, length(fract(overhead) - 0.5));
}
#endif

#if defined(SMOOTH) && !defined(STARS) && !defined(AURORA)
void main() { shown = vec4(air, 1.0); }
#else
void main() {
    vec3 direction = normalize(farAway);
#ifdef SMOOTH
    vec3 light = air * air;
#else
    vec3 light = AirLight(direction);
    float disc = Fade(0.9, 1.0, dot(fromSun, fromSun)) * Free();
    light += sunColour * (2.0 * disc);
#endif
#ifdef STARS
    float milky = MilkyWay(direction), high = clamp(direction.y * 9.0, 0.0, 1.0) * (1.0 - cloudCover) * nightfall;
    light += (Stars(direction.xz / (1.0 + abs(direction.y)), milky) + vec3(0.045, 0.045, 0.08) * milky) * high;
#ifndef SMOOTH
    light = mix(light, Moon(fromSun), disc * nightfall);
#endif
#endif
#ifdef AURORA
    light += vec3(0.1, 0.6, 0.35) * (texture(aurora, gl_FragCoord.xy * pixel.xy).r * direction.y);
#endif
    shown = vec4(sqrt(light), 1.0);
}
#endif
#endif
