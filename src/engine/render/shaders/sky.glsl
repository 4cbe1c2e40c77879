// keywords: STARS AURORA
// depth: read
BETWEEN vec3 farAway;

#ifdef VERTEX
void main() {
    vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 4.0 - 1.0;
    farAway = cameraAhead.xyz + toRightEdge.xyz * corner.x + toTopEdge.xyz * corner.y;
    gl_Position = vec4(corner, 1.0, 1.0);
}
#else
uniform sampler2D aurora;

#ifdef STARS
float Stars(vec2 overhead) {
    overhead *= 200.0;
    vec2 cell = fract(floor(overhead) * 0.1031);
    cell += dot(cell, cell.yx + 33.33);
    float chance = fract((cell.x + cell.y) * cell.x);
    float brightness = step(0.975, chance) * (0.12 + 0.88 * step(0.993, chance));
    return brightness * Fade(0.1, 0.35, length(fract(overhead) - 0.5));
}
#endif

void main() {
    vec3 direction = normalize(farAway);
    vec3 light = SkyLight(direction);
    float near = max(dot(direction, sunwards.xyz), 0.0);
    float low = clamp(1.0 - 2.0 * sunwards.y, 0.0, 1.0); // then the air around it glows
    float halo = Square(Square(Square(near))) * (0.1 + 0.25 * Square(Square(near))) * low;
    light += sunColour.rgb * ((smoothstep(0.9993, 0.9996, near) * 2.0 + halo) * Square(sunColour.a));

#ifdef STARS
    light += Stars(direction.xz / (1.0 + abs(direction.y))) * (clamp(direction.y * 9.0, 0.0, 1.0) * (1.0 - zenith.w));
#endif
#ifdef AURORA
    light += vec3(0.1, 0.6, 0.35) * (texture(aurora, gl_FragCoord.xy * pixel.xy).r * direction.y);
#endif
    shown = vec4(sqrt(light), 1.0);
}
#endif
