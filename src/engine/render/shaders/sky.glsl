// keywords: STARS COVERED
// depth: read
BETWEEN vec3 farAway;

#ifdef VERTEX
void main() {
    vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 4.0 - 1.0;
    farAway = cameraAhead.xyz + toRightEdge.xyz * corner.x + toTopEdge.xyz * corner.y;
    gl_Position = vec4(corner, 1.0, 1.0);
}
#else
uniform sampler2D drifting; // see overcast
uniform float _CloudDarkness;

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
#ifdef COVERED
    vec4 cover = texture(drifting, gl_FragCoord.xy * pixel.xy);
#ifdef STARS
    light += vec3(0.1, 0.6, 0.35) * (cover.b * direction.y);
#endif
    vec3 cloud = skyLight.rgb * (0.75 + cover.r * 0.5) + sunColour.rgb * (0.2 + cover.r * 0.4);
    cloud *= mix(1.0, 0.19 + cover.r * 0.08, _CloudDarkness);
    float sunny = Square(0.5 + 0.5 * dot(direction.xz, sunwards.xz));
    cloud += lowLight.rgb * (cover.r * 0.3 * sunny * clamp(1.0 - direction.y * 3.0, 0.0, 1.0));
    light = mix(light, cloud, cover.g * zenith.w);
#endif
    shown = vec4(sqrt(light), 1.0);
}
#endif
